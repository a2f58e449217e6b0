using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Missions.Sets;
using MAVRO.UI.Feedback;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Missions;

/// <summary>How a mission tells what has happened, in seconds of real time: the pause shows missions too. Sizes are parts of the usual one.</summary>
[Authored]
public sealed class MissionDisplayFeedbackConfig
{
    public float IntroSequenceDelay = 0.3f, ProgressBarDuration = 0.3f, CountingUpDelay = 0.1f, CountTimePerThousand = 0.3f, MinCountTime = 0.2f, MaxCountTime = 1.5f;

    /// <summary>The progress, and what it counts towards.</summary>
    public string ProgressFormat = "{0}/{1}";

    /// <summary>The postmark comes down from the larger size.</summary>
    public float CheckmarkDelay = 0.1f, CompletedMaxScale = 1.6f, CompletedMinScale = 1, CompletedDuration = 0.2f;

    public float ScaleDownDelay = 0.1f, ScaleDownDuration = 0.2f, DisplayMinScale = 0.3f, RestoreDelay, RestoreDuration = 0.2f;
    public KeyCurve ScaleAnimationCurve = new((0, 0), (0.4f, 0.75f), (1, 1));
}

/// <summary>Something moves, and whoever doesn't wait for it ends it at once.</summary>
public abstract class MissionUIFeedback : UIEnqueueFeedback
{
    private Tween? _movement;

    public override void Execute() => _movement = Move().Unscaled().OnComplete(Terminate);
    public override void Dismiss() => _movement?.Kill();

    public override bool TryFinish()
    {
        if (_movement is not { IsPlaying: true }) return false;
        _movement.Complete();
        return true;
    }

    protected abstract Tween Move();
}

/// <summary>The bar and the number grow to where the mission stands now.</summary>
public sealed class MissionProgressUIFeedback(MissionEntry mission, MissionDisplayWidget widget, MissionDisplayFeedbackConfig config) : MissionUIFeedback
{
    protected override Tween Move()
    {
        var counting = widget.ProgressText.TweenValueCountUp(
            mission.ClaimedProgress, mission.Progress, mission.Goal,
            config.CountTimePerThousand, config.MinCountTime, config.MaxCountTime, -1, config.CountingUpDelay, config.ProgressFormat, null)!;
        return new Sequence(widget).Interval(config.IntroSequenceDelay).Call(StartProgress).Append(counting);
    }

    private void StartProgress()
    {
        widget.ProgressBar.ForceAnimationTime(config.ProgressBarDuration);
        widget.ProgressBar.SetValueNormalized(MissionDisplayWidget.Share(mission.Progress, mission.Goal), updateImmediately: false);
        widget.ProgressBar.UpdateVisuals(updateImmediately: false);
    }
}

/// <summary>A postmark is struck on what is done.</summary>
public sealed class MissionCompletedUIFeedback(MissionDisplayWidget widget, MissionDisplayFeedbackConfig config) : MissionUIFeedback
{
    private const float RestDuration = 0.15f;

    protected override Tween Move()
    {
        widget.InProgressGroupRoot.Active = false;
        widget.CompletedGroupRoot.Active = true;
        var mark = widget.Checkmark.Transform;
        mark.LocalScale = new(config.CompletedMaxScale);
        return new Sequence(widget).Interval(config.CheckmarkDelay).Call(ShowCheckmark)
            .Append(mark.ScaleTo(config.CompletedMinScale, config.CompletedDuration)).Interval(RestDuration);
    }

    public override void Dismiss()
    {
        base.Dismiss();
        widget.Checkmark.Transform.LocalScale = new(config.CompletedMinScale);
    }

    private void ShowCheckmark() => widget.Checkmark.Active = true;
}

/// <summary>The mission of the next set takes the place of the old one.</summary>
public sealed class MissionSwapUIFeedback(MissionDisplayWidget widget, MissionEntry next, MissionDisplayFeedbackConfig config, Action? callback) : MissionUIFeedback
{
    protected override Tween Move() => new Sequence(widget)
        .Interval(config.ScaleDownDelay).Append(widget.Transform.ScaleTo(config.DisplayMinScale, config.ScaleDownDuration).With(config.ScaleAnimationCurve)).Call(SwapInfo)
        .Interval(config.RestoreDelay).Append(widget.Transform.ScaleTo(1, config.RestoreDuration).With(config.ScaleAnimationCurve)).Call(() => callback?.Invoke());

    private void SwapInfo() => widget.InitDisplay(next);
}

/// <summary>The round is done: the kite comes forward, turns over to its new number, and flies back to its place.</summary>
public sealed class RoundFinishedUIFeedback(Rect kite, RichTextLocalized number, SceneObject? confetti, int reached) : MissionUIFeedback
{
    private const float Grown = 3.2f, ComeTime = 0.4f, TurnTime = 0.14f, RestTime = 0.75f, ReturnTime = 0.35f;
    private static readonly Vector2 _before = new(-204, -208);

    private readonly Vector2 _place = kite.AnchoredPosition;

    protected override Tween Move()
    {
        number.SetText(() => $"x{reached - 1}");
        var look = kite.Transform;
        return new Sequence(kite)
            .Append(kite.MoveAnchoredTo(_place + _before, ComeTime)).Join(look.ScaleTo(Grown, ComeTime))
            .Append(look.ScaleTo(new Vector3(0, Grown, 1), TurnTime)).Call(Reveal)
            .Append(look.ScaleTo(Grown * 1.25f, TurnTime)).Append(look.ScaleTo(Grown, TurnTime)).Interval(RestTime)
            .Append(kite.MoveAnchoredTo(_place, ReturnTime)).Join(look.ScaleTo(1, ReturnTime));
    }

    public override void Dismiss()
    {
        base.Dismiss();
        (kite.AnchoredPosition, kite.Transform.LocalScale) = (_place, Vector3.One);
        if (confetti.IsAlive()) confetti.Active = false;
    }

    private void Reveal()
    {
        number.SetText(() => $"x{reached}");
        if (confetti.IsAlive()) confetti.Active = true;
    }
}
