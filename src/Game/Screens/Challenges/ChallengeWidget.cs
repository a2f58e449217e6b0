/*
 * Builds a row for each reward tier of the current stage, places the player and the group's others
 * by score, and moves the player along when the score has grown. DisplayChallenge is the way in:
 * it checks access, lets RefreshUI rebuild the rows, starts the ride and stores the score as seen.
 * RefreshUI always starts from nothing, and also runs after a claim, after the last reward screen
 * and after a skipped wait. While the next stage is gated or all is claimed, NextStageWidget takes
 * the place of the rows. The elite rows come from the other half of the class.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>The prizes of a stage as stops on a line, the highest on top, and who is how far. What was run since the last look is shown as a ride.</summary>
public sealed partial class ChallengeWidget : BaseChallengeWidget
{
    [Authored] private SceneObject _contentRoot;
    [Authored] private DailyChallengeTierWidget _tierWidgetTemplate;
    [Authored] private ScrollListSnapping _scrollSnapping;
    [Authored] private PlayerIndicatorTooltip _playerIndicatorTooltip;

    /// <summary>Holds the player's own face in front of all others. It keeps its distance from the lowest row.</summary>
    [Authored] private SceneObject _front;
    [Authored] private ChallengeCostWidget? _challengeCostWidget;
    [Authored] private NextStageWidget _nextStageWidget;

    /// <summary>Seconds before the rails begin to turn green, and for the way, by how many stops it passes.</summary>
    [Authored] private float _animationDelay = 0.4f, _minDuration = 0.5f, _maxDuration = 2;

    /// <summary>
    /// From lowest to highest, so an index here is also the index in GetRewardTiers. On screen the
    /// order is the reverse.
    /// </summary>
    private readonly List<DailyChallengeTierWidget> _tierWidgets = [];
    /// <summary>
    /// The stops still to be filled in the current ride, lowest first.
    /// </summary>
    private readonly Queue<DailyChallengeTierWidget> _animatingTiers = [];
    private ChallengePlayerWidget? _meIndicator;
    private Routine? _processGroupRoutine;
    /// <summary>
    /// Kept after the first answer, so that a rebuild can put the others back without asking again.
    /// </summary>
    private List<ChallengeMetaPlayer> _players = [];

    public override void DisplayChallenge(ChallengeInstanceData challenge, bool accessEnabled)
    {
        base.DisplayChallenge(challenge, accessEnabled);
        challenge.SetLastSeenScoreFromRewards();
        // Decided before the score is stored as seen further down, or there would never be
        // anything to ride.
        var isAnimating = challenge.CurrentScore.Value > challenge.LastSeenScore.Value;
        if (!RefreshAccess()) RefreshUI(isAnimating);
        // No rows exist when the next stage's pane is shown, and then there is nothing to move.
        if (isAnimating && _tierWidgets.Count > 0) AnimateProgress();
        // Safe for the ride already started, because AnimateProgress has copied both scores and
        // passes the copies on.
        UpdateLastSeenScore(challenge.CurrentScore.Value);
        AppManagers.Challenges.RemoveNewChallengeNotifications();
    }

    /// <summary>Who else is on the line.</summary>
    public void HandleChallengeGroupUpdated(ChallengeGroup group)
    {
        _players = group.Players ?? [];
        // A group that arrives twice in quick succession would otherwise have two routines placing
        // faces.
        _processGroupRoutine?.Stop();
        _processGroupRoutine = Run(ShowPlayerIndicators());
    }

    protected override void OnEnabled()
    {
        // Claims that open reward screens leave the rows as they are; this event brings the
        // rebuild. It is dropped again in OnDisabled.
        if (SystemProvider.Instance.GetSystem<RewardViewSystem>() is { } views) views.OnLastRewardShown += RebuildUI;
    }

    protected override void OnDisabled()
    {
        if (SystemProvider.Instance.GetSystem<RewardViewSystem>() is { } views) views.OnLastRewardShown -= RebuildUI;
    }

    private void RebuildUI()
    {
        var state = AppManagers.Challenges.Access.GetAccessState(_challengeInstance);
        // Only updated here, as RefreshAccess has already initialized it for this challenge.
        _challengeCostWidget.OrNull()?.UpdateVisuals(state);
        if (!HandleStageUpdate(state)) RefreshUI(isAnimating: false);
    }

    /// <inheritdoc cref="HandleStageUpdate"/>
    private bool RefreshAccess()
    {
        var state = AppManagers.Challenges.Access.GetAccessState(_challengeInstance);
        _challengeCostWidget.OrNull()?.Initialize(_challengeInstance, state, _accessEnabled);
        return HandleStageUpdate(state);
    }

    /// <returns>The next stage isn't open, or all are done: that is told in place of the prizes.</returns>
    private bool HandleStageUpdate(AccessState state)
    {
        // A default challenge has no such pause. For others it applies when the stage is gated, or
        // when access is free and everything is complete and claimed; in any other state the
        // prizes are shown.
        var isBetweenStages = !_challengeInstance.Default
            && (state == AccessState.Gated || state == AccessState.FreeAccess && _challengeInstance.IsCompleteAndClaimed());
        if (!isBetweenStages)
        {
            _nextStageWidget.Deactivate(fromAnimation: false);
            return false;
        }
        _nextStageWidget.SceneObject.Active = true;
        _nextStageWidget.Initialize(_challengeInstance, OnSkipStage);
        if (AppManagers.Challenges.Access.GetAccessState(_challengeInstance) != state) return false; // it was due, and is open by now
        CleanPrevious(); // or keys would go on among the rows behind it
        return true;
    }

    private void OnSkipStage()
    {
        RefreshAccess();
        RefreshUI(isAnimating: false);
    }

    private void RefreshUI(bool isAnimating)
    {
        CleanPrevious();
        // Rows count from 0 within the stage, while RewardTiers holds all stages.
        // HandleClaimRewardClicked adds this offset to get from one to the other.
        _indexOffset = _challengeInstance.GetIndexOffset();
        var tiers = _challengeInstance.GetRewardTiers();
        // For a ride the rows are first drawn at the old score, and AnimateProgress takes them
        // from there to the new one.
        var shown = (float)(isAnimating ? _challengeInstance.LastSeenScore : _challengeInstance.CurrentScore).Value;
        // Becomes -1 when every tier has been reached, and then no row is marked as the next.
        var (scoreMin, next) = (0f, tiers.FindIndex(tier => tier.RequiredScore > shown));
        for (var i = 0; i < tiers.Count; i++)
        {
            // A stop reaches halfway to its neighbours, and the top one to twice its own score.
            // Tiers at 100, 300 and 600 cover 0 to 200, 200 to 450 and 450 to 1200. FindWidget and
            // the ride rely on these ranges joining without gaps.
            var scoreMax = i + 1 < tiers.Count ? (tiers[i].RequiredScore + tiers[i + 1].RequiredScore) / 2f : tiers[i].RequiredScore * 2f;
            var widget = _tierWidgetTemplate.Copy(_contentRoot);
            widget.SceneObject.Active = true;
            widget.Initialize(_challengeInstance, tiers[i], HandleClaimRewardClicked, i, TooltipContainer);
            widget.SetupScoreLimits(shown, scoreMin, scoreMax, isNext: i == next);
            widget.SetupColorSchema();
            // Counted from the top, unlike i: of 5 tiers the lowest gets 4.
            widget.SetWidgetIndex(tiers.Count - 1 - i, tiers.Count);
            widget.SceneObject.SetSiblingIndex(0); // the highest on top
            _tierWidgets.Add(widget);
            scoreMin = scoreMax;
        }
        ShowElite();
        // Faces and scrolling below depend on where the rows are, so the layout can't wait for its
        // usual turn.
        LayoutPass.RunNow(SceneObject.GetAbove<ChallengeTab>()?.SceneObject ?? _contentRoot); // the sheet, too, has only now its height
        ShowMeIndicator(shown);
        if (_players.Count > 0) ShowPlayers();
        // A ride does its own scrolling, and this would pull against it.
        if (isAnimating) return;
        if (!ScrollToWaiting() && _challengeInstance.EliteChallenge is { Unlocked: true }) _scrollSnapping.SetScrollPos(1);
    }

    /// <summary>To the lowest prize that can be taken.</summary>
    private bool ScrollToWaiting()
    {
        var waiting = _challengeInstance.GetRewardTiers().FindIndex(static tier => tier.IsUnclaimed());
        if (waiting >= 0) _scrollSnapping.ScrollToElement((Rect)_tierWidgets[waiting].Transform);
        return waiting >= 0;
    }

    private void CleanPrevious()
    {
        // The player's face is destroyed separately, because ShowMeIndicator moved it out of its
        // row and under _front.
        foreach (var widget in _tierWidgets) widget.SceneObject.Destroy();
        _tierWidgets.Clear();
        _meIndicator.OrNull()?.SceneObject.Destroy();
        foreach (var widget in _eliteWidgets) widget.Destroy();
        _eliteWidgets.Clear();
        _playerIndicatorTooltip.Hide();
    }

    private void ShowMeIndicator(float score)
    {
        _meIndicator = FindWidget(score)?.CreatePlayerIndicator(AppManagers.Challenges.GetDummyMePlayer(_challengeInstance), _playerIndicatorTooltip.ToggleToolTip);
        _meIndicator?.Decorate(AppManagers.Challenges.GetChallengeUIData(_challengeInstance.ChallengeID)?.AvatarDecorationSprite);
        // Made at its stop to get the right place, then moved under _front with its world position
        // kept.
        _meIndicator?.SceneObject.SetParent(_front, keepWorld: true);
    }

    /// <summary>
    /// The lower limit belongs to a stop and the upper one to the next, so 200 falls in the second
    /// of 0 to 200 and 200 to 450. A score past all limits lands on the topmost stop; with no rows
    /// the result is null.
    /// </summary>
    private DailyChallengeTierWidget? FindWidget(float score) => _tierWidgets.Find(widget => widget.ScoreMin <= score && score < widget.ScoreMax) ?? _tierWidgets.LastOrDefault();

    private void AnimateProgress()
    {
        var (score, lastSeen) = ((float)_challengeInstance.CurrentScore.Value, (float)_challengeInstance.LastSeenScore.Value);
        _animatingTiers.Clear();
        foreach (var widget in _tierWidgets)
            if (lastSeen < widget.ScoreMax && score >= widget.ScoreMin) _animatingTiers.Enqueue(widget);
        if (_animatingTiers.Count == 0) return;
        // Sum of the stops' shares of the way. Dividing the total time by it gives the time for
        // one unit, so all stops together last as long as the scroll and the moving face. No way
        // at all gives 0 instead of a division by zero.
        var way = _animatingTiers.Sum(widget => widget.GetRelativeAnimationTime(lastSeen, score));
        // Riding past 3 of 4 stops with the default times takes 0.5 + 1.5 * 0.75 = 1.625 seconds.
        var seconds = float.Lerp(_minDuration, _maxDuration, _animatingTiers.Count / (float)_tierWidgets.Count);
        // Read before the next call, which takes the first stop out of the queue at once.
        var (first, last) = (_animatingTiers.Peek(), _animatingTiers.Last());
        AnimateNextTierProgress(lastSeen, score, way > 0 ? seconds / way : 0).After(_animationDelay);
        // Jumps to the start of the ride without a tween, so the slow scroll begins where the
        // player last stood.
        _scrollSnapping.ScrollToElement((Rect)first.Transform, 0);
        if (last == _tierWidgets[^1] && _challengeInstance.EliteChallenge != null)
            _scrollSnapping.TweenScroll(1, seconds).After(_animationDelay); // the elite round stands right above
        else if (last != first) _scrollSnapping.ScrollToElement((Rect)last.Transform, seconds)?.After(_animationDelay);
        if (_meIndicator.IsAlive()) last.BringPlayerIndicator(_meIndicator, score, seconds).After(_animationDelay);
    }

    /// <summary>One stop after the other.</summary>
    private Tween AnimateNextTierProgress(float lastSeen, float score, float secondsAWidget)
    {
        var widget = _animatingTiers.Dequeue();
        // Each finished stop starts the following one. After the last, the next prize is marked
        // and the view goes to a prize that can be taken, if there is one.
        return widget.AnimateTowardsScore(score, widget.GetRelativeAnimationTime(lastSeen, score) * secondsAWidget, () =>
        {
            if (_animatingTiers.Count > 0)
            {
                AnimateNextTierProgress(lastSeen, score, secondsAWidget);
                return;
            }
            if (_challengeInstance.GetRewardTiers().FindIndex(tier => tier.RequiredScore > score) is >= 0 and var next) _tierWidgets[next].ShowAsNext(score);
            ScrollToWaiting();
        });
    }

    private IEnumerator<Wait> ShowPlayerIndicators()
    {
        yield return Wait.EndOfFrame;
        ShowPlayers();
    }

    private void ShowPlayers()
    {
        foreach (var widget in _tierWidgets)
        {
            // The player is left out, having a face of their own. Others find their stop by the
            // same rule, so one with a score beyond the top still appears there.
            var others = _players.FindAll(player => !player.IsMe && FindWidget(player.Score.Value) == widget);
            widget.CreatePlayerIndicators(others, _playerIndicatorTooltip.ToggleToolTip);
        }
    }

    private void HandleClaimRewardClicked(int index)
    {
        // The index comes from the row. With an offset of 5, row 2 claims tier 7 of the whole
        // challenge.
        var (widget, tierIndex) = (_tierWidgets[index], index + _indexOffset);
        var hasScreens = ChallengeRewards.Claim(
            _challengeInstance, _challengeInstance.RewardTiers[tierIndex], tierIndex, widget.GetRewardRootForFlyingSprite(), _challengeInstance.LastSeenGroupId);
        // With reward screens open only this row changes, and OnLastRewardShown rebuilds later.
        // Without them that event can't be waited for, so the rebuild happens now.
        if (hasScreens) widget.ShowClaimed(); // the others follow when the last screen has closed
        else RebuildUI();
    }
}
