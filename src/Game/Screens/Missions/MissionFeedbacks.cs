using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Missions.Sets;
using MAVRO.UI.Feedback;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Missions;

// Seconds of real time: the pause shows missions too.

/// <summary>The bar and the number grow to where the mission stands now.</summary>
public sealed class MissionProgressUIFeedback(MissionEntry mission, MissionDisplayWidget widget) : UIEnqueueFeedback
{
    private const float IntroSequenceDelay = 0.3f, ProgressBarDuration = 0.3f, CountTimePerThousand = 0.3f, MinCountTime = 0.3f, MaxCountTime = 1.5f;
    private Tween? _count;

    public override void Execute()
    {
        var counting = widget.ProgressText.TweenValueCountUp(mission.ClaimedProgress, mission.Progress, mission.Goal, CountTimePerThousand, MinCountTime, MaxCountTime, -1, 0, MissionDisplayWidget.ProgressFormat, null)!;
        _count = new Sequence(widget).Interval(IntroSequenceDelay).Call(GrowBar).Append(counting).Unscaled().OnComplete(Terminate);
    }

    public override void Dismiss() => _count?.Kill();

    private void GrowBar()
    {
        widget.ProgressBar.ForceAnimationTime(ProgressBarDuration);
        widget.ProgressBar.SetValueNormalized(MissionDisplayWidget.Share(mission.Progress, mission.Goal), updateImmediately: false);
        widget.ProgressBar.UpdateVisuals(updateImmediately: false);
    }
}

/// <summary>A postmark is struck on what is done.</summary>
public sealed class MissionCompletedUIFeedback(MissionDisplayWidget widget) : UIEnqueueFeedback
{
    private const float StartScale = 1.6f, CompletedDuration = 0.2f, RestDuration = 0.15f;
    private Tween? _strike;

    public override void Execute()
    {
        widget.InProgressGroupRoot.Active = false;
        widget.CompletedGroupRoot.Active = widget.Checkmark.Active = true;
        var mark = widget.Checkmark.Transform;
        mark.LocalScale = new(StartScale);
        _strike = new Sequence(widget).Append(mark.ScaleTo(1, CompletedDuration)).Interval(RestDuration).Unscaled().OnComplete(Terminate);
    }

    public override void Dismiss()
    {
        _strike?.Kill();
        widget.Checkmark.Transform.LocalScale = Vector3.One;
    }
}

/// <summary>The mission of the next set takes the place of the old one.</summary>
public sealed class MissionSwapUIFeedback(MissionDisplayWidget widget, MissionEntry next, Action? callback) : UIEnqueueFeedback
{
    private const float ScaleDownDelay = 0.1f, ScaleDownDuration = 0.2f, DisplayMinScale = 0.3f, RestoreDuration = 0.2f;
    private Tween? _swap;

    public override void Execute() => _swap = new Sequence(widget)
        .Interval(ScaleDownDelay).Append(widget.Transform.ScaleTo(DisplayMinScale, ScaleDownDuration))
        .Call(() => widget.InitDisplay(next))
        .Append(widget.Transform.ScaleTo(1, RestoreDuration)).Unscaled().OnComplete(Finish);

    public override void Dismiss() => _swap?.Kill();

    private void Finish()
    {
        callback?.Invoke();
        Terminate();
    }
}

/// <summary>The round is done: the kite comes forward, turns over to its new number, and flies back to its place.</summary>
public sealed class RoundFinishedUIFeedback(Rect kite, RichTextLocalized number, SceneObject? confetti, int reached) : UIEnqueueFeedback
{
    private const float Grown = 3.2f, ComeTime = 0.4f, TurnTime = 0.14f, RestTime = 0.75f, ReturnTime = 0.35f;
    private static readonly Vector2 _before = new(-204, -208);

    private readonly Vector2 _place = kite.AnchoredPosition;
    private Sequence? _flight;

    public override void Execute()
    {
        number.SetTextDirectly($"x{reached - 1}");
        var look = kite.Transform;
        _flight = new Sequence(kite)
            .Append(kite.MoveAnchoredTo(_place + _before, ComeTime)).Join(look.ScaleTo(Grown, ComeTime))
            .Append(look.ScaleTo(new Vector3(0, Grown, 1), TurnTime)).Call(Reveal)
            .Append(look.ScaleTo(Grown * 1.25f, TurnTime)).Append(look.ScaleTo(Grown, TurnTime)).Interval(RestTime)
            .Append(kite.MoveAnchoredTo(_place, ReturnTime)).Join(look.ScaleTo(1, ReturnTime));
        _flight.Unscaled().OnComplete(Terminate);
    }

    public override void Dismiss()
    {
        _flight?.Kill();
        (kite.AnchoredPosition, kite.Transform.LocalScale) = (_place, Vector3.One);
        if (confetti.IsAlive()) confetti.Active = false;
    }

    private void Reveal()
    {
        number.SetTextDirectly($"x{reached}");
        if (confetti.IsAlive()) confetti.Active = true;
    }
}
