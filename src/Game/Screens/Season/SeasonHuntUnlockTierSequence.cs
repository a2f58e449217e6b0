/*
 * Replays tier unlocks on the season panel as a chain of timed routines. A caller queues the long
 * scroll, the unlock or both with the Prepare methods, then PlayAnimations runs Play, which does
 * the scroll first. From PrepareSequence on, the panel asks this object how tiers look, so that
 * fresh ones still seem locked. Play starts further routines that run beside it, and all of them
 * are kept in _steps. EndSequence stops them, takes back the override and the input blocker, and
 * raises SequenceEnded.
 */
using MAVRO.App;
using MAVRO.Engine.UI;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>Plays again what was unlocked since the player last looked: the ladder shows how it was, goes there, and one rung after the other comes to life. In a new season it passes by once from foot to top.</summary>
public sealed class SeasonHuntUnlockTierSequence : Component, ITierVisualOverride
{
    /// <summary>It passes from the last prize to the first.</summary>
    private const float ListStart = 0, ListEnd = 1;

    [Authored] private SceneObject _inputBlocker, _tierUnlockedOverlay;
    [Authored] private SeasonHuntPanel _panel;
    [Authored] private ScrollListSnapping _scrollSnapping;

    /// <summary>In real seconds, each from the step before it.</summary>
    [Authored] private float _firstTimeScrollDelay = 0.5f, _firstTimeScrollDuration = 2, _initialDelay = 0.5f, _tierUnlockedOverlayDelay = 0.5f;

    /// <summary>In real seconds from the ribbon on. Rungs follow each other by the step.</summary>
    [Authored] private float _scrollToTargetDelay = 0.5f, _unlockTiersDelay = 0.5f, _singleTierUnlockDelay = 0.5f, _showDividerDelay = 0.5f;
    [Authored] private float _endDelay = 0.5f, _scrollToTargetDuration = 0.5f;
    [Authored] private KeyCurve? _firstTimeScrollEase, _scrollToTargetEase;

    private readonly List<Routine> _steps = [];
    private SeasonHuntTierWidget? _targetWidget;
    private int _previousTier, _targetTier;
    private bool _reachedTimeGate, _isUnlocking, _isFirstTimeScrollQueued, _isUnlockQueued;

    public ListenerList<Action> SequenceEnded { get; } = new(1);

    public bool HasAnimationToPlay => _isFirstTimeScrollQueued || _isUnlockQueued;

    /// <param name="previousTier">The first to come to life.</param>
    /// <param name="targetTier">Where the player stands now.</param>
    public void PrepareSequence(int previousTier, int targetTier, bool reachedTimeGate)
    {
        _previousTier = previousTier;
        _targetTier = targetTier;
        _reachedTimeGate = reachedTimeGate;
        _targetWidget = null;
        _isUnlockQueued = true;
        // The range is stored before the panel gets the override, because the answers given to the
        // panel are worked out from it.
        _panel.OverrideTierVisualStates(this);
        _inputBlocker.Active = true;
    }

    public void PrepareFirstTimeScroll()
    {
        _scrollSnapping.SetScrollPos(ListStart);
        _inputBlocker.Active = _isFirstTimeScrollQueued = true;
    }

    public void PlayAnimations() => Begin(Play());

    /// <summary>
    /// Only tiers in the unlock range are disguised. A repeating tier takes the state the season
    /// gives for it, the others count as locked. For a tier in the range there must be a current
    /// season.
    /// </summary>
    public SeasonHuntTierVisualState GetTierVisualStateOverride(int tierIndex) => !IsBeingUnlocked(tierIndex) ? SeasonHuntTierVisualState.Default
        : AppManagers.SeasonHunt.CurrentSeasonHunt!.TryGetVisualStateForRepeatingTier(tierIndex, out var state) ? state : SeasonHuntTierVisualState.Locked;

    /// <summary>
    /// The marker stays on the old tier until the override is taken back.
    /// </summary>
    public bool IsTierDisplayedAsCurrent(int tierIndex) => tierIndex == _previousTier;

    public void HandleTierWidgetBuilt(SeasonHuntTierWidget widget)
    {
        // Catches tiers whose widget is built after UnlockTiers has made its round. Before that
        // round there is nothing to do, as the round itself will reach them.
        if (_isUnlocking) UnlockTier(widget);
    }

    /// <summary>
    /// The lower end is included, the upper is not: from 3 to 6 it holds for 3, 4 and 5. With both
    /// ends equal it holds for none.
    /// </summary>
    public bool IsBeingUnlocked(int tierIndex) => _previousTier <= tierIndex && tierIndex < _targetTier;

    public void EndSequence()
    {
        (_isFirstTimeScrollQueued, _isUnlockQueued, _isUnlocking) = (false, false, false);
        _panel.OverrideTierVisualStates(null);
        (_inputBlocker.Active, _tierUnlockedOverlay.Active) = (false, false);
        // Play is itself one of these steps when it ends the sequence. Listeners are told last,
        // after all state is cleared, so one that prepares a new sequence does not have it wiped.
        foreach (var step in _steps) step.Stop();
        _steps.Clear();
        SequenceEnded.Raise();
    }

    protected override void OnDisabled()
    {
        // The blocker is on from either Prepare method until EndSequence, so it tells whether
        // something is queued or playing. It may already be destroyed when the whole screen goes,
        // hence the first check.
        if (_inputBlocker.IsAlive() && _inputBlocker.Active) EndSequence();
    }

    private void Begin(IEnumerator<Wait> step) => _steps.Add(Run(step));

    private IEnumerator<Wait> Play()
    {
        if (_isFirstTimeScrollQueued)
        {
            yield return Wait.RealSeconds(_firstTimeScrollDelay);
            _scrollSnapping.TweenScroll(ListEnd, _firstTimeScrollDuration).With(_firstTimeScrollEase);
            // The tween is not waited for, so the same duration is waited here before going on.
            yield return Wait.RealSeconds(_firstTimeScrollDuration);
        }
        if (!_isUnlockQueued)
        {
            EndSequence();
            yield break;
        }
        // Starts one tier before the first to unlock, to show where the player stood: 4 gives 3,
        // and 0 stays 0.
        _panel.ScrollToTier(Math.Max(0, _previousTier - 1), immediate: true);
        yield return Wait.RealSeconds(_initialDelay);
        _panel.GetTierWidget(_previousTier)?.PlayHideDividerAnimation();
        yield return Wait.RealSeconds(_tierUnlockedOverlayDelay);
        _tierUnlockedOverlay.Active = true;
        Begin(ScrollToTarget());
        Begin(UnlockTiers());
        // This delay and _endDelay together, 1 second by default, are the time the routines
        // started above have before EndSequence stops them.
        yield return Wait.RealSeconds(_showDividerDelay);
        // UnlockTier may have noted the widget already. If there is none yet, ShowDivider waits
        // until one is built and noted.
        _targetWidget ??= _panel.GetTierWidget(_targetTier);
        Begin(ShowDivider());
        yield return Wait.RealSeconds(_endDelay);
        EndSequence();
    }

    /// <summary>As soon as it is in view. Beyond the last rung there may be none: nothing else waits for it.</summary>
    private IEnumerator<Wait> ShowDivider()
    {
        while (!_targetWidget.IsAlive()) yield return Wait.NextFrame;
        _targetWidget.PlayShowDividerAnimation(_reachedTimeGate);
    }

    private IEnumerator<Wait> ScrollToTarget()
    {
        yield return Wait.RealSeconds(_scrollToTargetDelay);
        // The target tier itself is not unlocked, so the list goes to the one before it, the last
        // that is.
        if (_panel.GetTierWidgetSlotTransform(_targetTier - 1) is Rect slot) _scrollSnapping.ScrollToElement(slot, _scrollToTargetDuration, _scrollToTargetEase);
    }

    private IEnumerator<Wait> UnlockTiers()
    {
        yield return Wait.RealSeconds(_unlockTiersDelay);
        // Set before the loop, so that widgets built from now on are unlocked through
        // HandleTierWidgetBuilt.
        _isUnlocking = true;
        for (var tier = _previousTier; tier < _targetTier; tier++)
            if (_panel.GetTierWidget(tier) is { } widget) UnlockTier(widget);
    }

    private void UnlockTier(SeasonHuntTierWidget widget)
    {
        var tier = widget.Tier!;
        // Comes before the range check, because the target lies just outside the range and would
        // never be noted after it.
        if (tier.TierIndex == _targetTier) _targetWidget = widget;
        if (!IsBeingUnlocked(tier.TierIndex)) return;
        widget.PrepareForUnlockAnimation();
        // The delay grows with the distance from the first tier: from tier 3 on with a step of
        // 0.5, tier 3 waits 0.5 seconds, tier 4 waits 1 and tier 5 waits 1.5.
        widget.PlayUnlockAnimation(_singleTierUnlockDelay * (tier.TierIndex - _previousTier + 1), tier.IsClaimable);
    }
}
