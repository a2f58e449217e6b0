/*
 * Takes one group's milestones through waiting, sliding in and dropping away. UpdateNextMilestone
 * asks the scene for the next provider and lets it wait; OnUpdate slides it in once it is worth a
 * look. When the shown one is completed the drop runs, and its last step, BringNext, moves the
 * ticker aside and starts over. Hidden tells the layout whether the widget needs a place, and
 * OnVisibleStateChanged tells it to look again.
 */
using MAVRO.App;
using MAVRO.Base.Components;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Presentation.Effects;

namespace MAVRO.Run.Milestones;

/// <summary>Shows the next milestone of a group: the one reached drops away, the next slides in.</summary>
public sealed class MilestoneWidgetController : CacheBehavior
{
    [Authored] private string _groupId = "";
    [Authored] private MilestoneTickerWidget _ticker;
    [Authored] private CanvasGroup _canvasGroup;
    [Authored] private float _hideDuration = 0.75f, _hideEndY = -570, _showDuration = 0.5f, _showStartX = 420;
    [Authored] private float _bannerShowDuration = 0.75f, _bannerShowStartScale = 0.75f;
    [Authored] private KeyCurve _bannerAlphaCurve = KeyCurve.Linear, _bannerScaleCurve = KeyCurve.Linear;

    /// <summary>Seconds from one milestone to the next, and how long one must be in sight to be worth a look.</summary>
    [Authored] private float _pause = 6, _leastSight = 4;
    /// <summary>
    /// So far in the past that the first milestone doesn't have to sit out the pause.
    /// </summary>
    private double _lastShown = double.MinValue;
    private MilestoneProvider? _provider;

    /// <summary>Comes as soon as it is worth a look.</summary>
    private RunVariableMilestoneProvider? _waiting;
    private Vector2 _startPosition;
    private Tween? _slide, _drop;
    private readonly VantorDataDelegate<Milestone> _handleMilestoneCompleted;

    public MilestoneWidgetController() => _handleMilestoneCompleted = HandleMilestoneCompleted;

    public event Action? OnVisibleStateChanged;

    public bool Hidden { get; private set; } = true;

    private Rect TickerRect => (Rect)_ticker.Transform;

    public void UpdateNextMilestone()
    {
        CleanUp();
        if ((AppManagers.Scenes.Current as IMilestoneSource)?.GetMilestoneProvider(_groupId) is RunVariableMilestoneProvider next)
        {
            _provider = next;
            EventProvider.MilestoneCompleted.AddListener(_handleMilestoneCompleted);
            // A coins milestone is followed but not shown: the widget stays hidden until a
            // completion makes it look for the next one.
            if (next.Data.MilestoneType != MilestoneType.CoinsMilestone)
            {
                _waiting = next;
                OnUpdate();
                return;
            }
        }
        OnVisibleStateChanged.Raise();
    }

    public void CleanUp()
    {
        Hidden = true;
        if (_provider != null) EventProvider.MilestoneCompleted.RemoveListener(_handleMilestoneCompleted);
        (_provider, _waiting) = (null, null);
        _ticker.CleanUp();
        _ticker.SceneObject.Active = false;
    }

    /// <summary>Together with a banner that has made room.</summary>
    public Tween Show()
    {
        _canvasGroup.Alpha = 0;
        _ticker.Transform.LocalScale = new(_bannerShowStartScale);
        return new Sequence(this)
            .Append(_canvasGroup.FadeTo(1, _bannerShowDuration).With(_bannerAlphaCurve))
            .Join(_ticker.Transform.ScaleTo(1, _bannerShowDuration).With(_bannerScaleCurve))
            .Unscaled();
    }

    /// <summary>
    /// Leaves Hidden alone, so the layout still keeps the place, and Show can grow the ticker back
    /// to full size.
    /// </summary>
    public void Hide() => _ticker.Transform.LocalScale = Vector3.Zero;

    /// <summary>The run's milestones are set up by now.</summary>
    protected override void OnStarted()
    {
        // Read before anything moves: it is where each slide ends, and the height the ticker
        // returns to after a drop.
        _startPosition = TickerRect.AnchoredPosition;
        _slide = TickerRect.MoveAnchoredTo(_startPosition, _showDuration).Unscaled();
        _drop = new Sequence(this)
            .Append(TickerRect.MoveAnchoredTo(_startPosition with { Y = _hideEndY }, _hideDuration))
            .Join(_canvasGroup.FadeTo(0, _hideDuration))
            .Call(BringNext).Unscaled();
        // Both tweens are made ahead and stopped at once; they play when SlideIn or
        // HandleMilestoneCompleted restarts them.
        StopMoving();
        _ticker.Expect((AppManagers.Scenes.Current as IMilestoneSource)?.MilestoneProviders ?? []);
        UpdateNextMilestone();
    }

    protected override void OnUpdate()
    {
        // With a _leastSight of 4, a target speed of 20 and a multiplier of 5, at least 4 * 20 * 5
        // = 400 must be missing. The pause and an earlier run are needed as well, and the question
        // is put again at each update.
        if (_waiting != null && IsWorthALook(_waiting)) SlideIn(_waiting);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Before the clean-up, so that a drop under way can't go on to call BringNext on a widget
        // that is gone.
        StopMoving();
        CleanUp();
    }

    private void StopMoving()
    {
        _slide?.Kill();
        _drop?.Kill();
    }

    private void SlideIn(RunVariableMilestoneProvider next)
    {
        (_lastShown, _waiting) = (Stage.Current.Clock.Time, null);
        _ticker.Populate(next);
        (_ticker.SceneObject.Active, _canvasGroup.Alpha, Hidden) = (true, 1, false);
        OnVisibleStateChanged.Raise(); // the others make room
        _slide?.Restart();
    }

    /// <summary>Rivals close together are passed without a word: nobody could read them all. And whoever runs for the first time has enough to look at.</summary>
    private bool IsWorthALook(RunVariableMilestoneProvider next) =>
        Stage.Current.Clock.Time - _lastShown >= _pause && AppManagers.Profiles.Current.Stats.TotalRuns > 0 &&
        next.GetDifference() >= _leastSight * (RunCharacter.Motor?.ForwardSpeedTarget ?? 0) * AppManagers.CoreRunner.RunMultiplier.TotalValue;

    private void HandleMilestoneCompleted(Milestone milestone)
    {
        // While hidden, any completed milestone is a reason to look again, since the search skips
        // those already reached. While shown, just its own object counts; others finished during
        // the drop are skipped when BringNext asks.
        if (Hidden)
        {
            OnVisibleStateChanged.Raise();
            UpdateNextMilestone();
        }
        else if (milestone == _provider?.Data)
        {
            _slide?.Kill();
            _drop?.Restart();
        }
    }

    private void BringNext()
    {
        TickerRect.AnchoredPosition = _startPosition with { X = _showStartX };
        UpdateNextMilestone();
    }
}
