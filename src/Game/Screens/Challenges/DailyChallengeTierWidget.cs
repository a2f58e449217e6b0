using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Challenges;

/// <summary>A prize at its stop on the line. Its row is a part of the rails: the score it asks for lies in the middle of it.</summary>
public sealed class DailyChallengeTierWidget : AdEnabledChallengeTierWidget
{
    private const float BounceScale = 1.15f, BounceSeconds = 0.12f, CrowdedScale = 0.72f, ClaimSeconds = 0.4f;

    [Authored] private ModularRewardWidget[] _rewardWidgets = [];
    [Authored] private ModularRewardWidget _uniqueRewardWidget;
    [Authored] private SceneObject _rewardsRoot, _uniqueRewardRoot;

    /// <summary>Cover the rails beyond the first and the last stop.</summary>
    [Authored] private SceneObject? _upperTierElementsRoot, _lowerTierElementsRoot;
    [Authored] private RichTextLocalized _scoreRequiredText;
    [Authored] private SceneObject _lockedBackground, _nextBackground, _unclaimedBackground, _claimedBackground, _unlockedScoreBackground;
    [Authored] private Label _toGo;
    [Authored] private Progress _progressFill;
    [Authored] private ChallengePlayerWidget _playerWidgetTemplate, _meWidgetTemplate;
    [Authored] private Rect _playerIndicatorRoot;
    [Authored] private UIElementColorReceiver? _colorReceiver;

    private readonly List<ChallengePlayerWidget> _playerIndicators = [];
    private float _displayedScore;
    private bool _isNext;

    public float ScoreMin { get; private set; }
    public float ScoreMax { get; private set; }

    public void SetupColorSchema() => ChallengeUIHelper.Paint(_colorReceiver, _challengeInstance);

    /// <param name="isNext">The first that the player hasn't reached: it says how much is missing.</param>
    public void SetupScoreLimits(float displayedScore, float scoreMin, float scoreMax, bool isNext)
    {
        _displayedScore = displayedScore;
        ScoreMin = scoreMin;
        ScoreMax = scoreMax;
        _isNext = isNext;
        RefreshState();
    }

    public void SetWidgetIndex(int index, int totalWidgetCount)
    {
        _upperTierElementsRoot.OrNull()?.Active = index == 0;
        _lowerTierElementsRoot.OrNull()?.Active = index + 1 == totalWidgetCount;
    }

    public void RefreshState()
    {
        RefreshRewards();
        _scoreRequiredText.SetText(() => _rewardTier.RequiredScore.ToShortenNumber());
        RefreshBackground(animate: false);
        _progressFill.SetValueNormalized(GetRelativeYPosition(_displayedScore), updateImmediately: true);
    }

    /// <summary>What was just taken hops, and so does its row.</summary>
    public void ShowClaimed()
    {
        RefreshState();
        _rewardsRoot.Transform.PunchScale(new(0.3f), ClaimSeconds, swings: 2).Unscaled();
        _claimedBackground.Transform.PunchScale(new(0.06f), ClaimSeconds, swings: 2).Unscaled();
    }

    /// <summary>Where a score lies on this row, from its lower end to the upper.</summary>
    public float GetRelativeYPosition(float score) => new ScoreSpan(ScoreMin, _rewardTier.RequiredScore, ScoreMax).PlaceOf(score);

    /// <summary>How much of the row lies between two scores.</summary>
    public float GetRelativeAnimationTime(float preAnimationScore, float targetScore) =>
        Math.Max(0, GetRelativeYPosition(Math.Min(targetScore, ScoreMax)) - Math.Max(0, GetRelativeYPosition(Math.Max(preAnimationScore, ScoreMin))));

    /// <summary>The rails take colour up to the score. A stop that is passed bounces.</summary>
    public Tween AnimateTowardsScore(float score, float time, Action onDone)
    {
        var (start, target, isPassed) = (_progressFill.ValueNormalized, GetRelativeYPosition(score), _displayedScore >= _rewardTier.RequiredScore);
        _displayedScore = score;
        return Tween.To(_progressFill, static bar => bar.ValueNormalized, (bar, value) =>
        {
            bar.SetValueNormalized(value, updateImmediately: true);
            if (isPassed || value < 0.5f || start >= 0.5f) return;
            isPassed = true;
            RefreshBackground(animate: true);
        }, target, time).With(Ease.Linear).Unscaled().OnComplete(onDone);
    }

    /// <summary>After a ride that ended short of this stop.</summary>
    public void ShowAsNext(float displayedScore)
    {
        (_displayedScore, _isNext) = (displayedScore, true);
        RefreshBackground(animate: false);
    }

    public void CreatePlayerIndicators(List<ChallengeMetaPlayer> players, Action<ChallengeMetaPlayer, Transform> tooltip)
    {
        ClearPlayers();
        foreach (var player in players) _playerIndicators.Add(CreatePlayerIndicator(player, tooltip));
    }

    /// <summary>The player's own stays where it is when others come and go.</summary>
    public ChallengePlayerWidget CreatePlayerIndicator(ChallengeMetaPlayer player, Action<ChallengeMetaPlayer, Transform> tooltip)
    {
        var indicator = (player.IsMe ? _meWidgetTemplate : _playerWidgetTemplate).Copy(_playerIndicatorRoot.SceneObject);
        indicator.BuildWidget(player, tooltip);
        Place(indicator, player.IsMe ? _displayedScore : player.Score.Value);
        return indicator;
    }

    /// <summary>Brings the player's own marker beside this row. It belongs to none, and stands in front of all.</summary>
    public Tween BringPlayerIndicator(ChallengePlayerWidget indicator, float score, float duration)
    {
        var goal = _playerIndicatorRoot.ToWorld(new(0, GetRelativeYPosition(score) * _playerIndicatorRoot.Size.Y, 0));
        var height = indicator.SceneObject.Parent!.Transform.ToLocal(goal).Y;
        return Tween.To(
            indicator.Transform,
            static place => place.LocalPosition.Y,
            static (place, y) => place.LocalPosition = place.LocalPosition with { Y = y },
            height, duration).Unscaled().Late();
    }

    public Transform GetRewardRootForFlyingSprite() => _rewardsRoot.Transform;

    private void ClearPlayers()
    {
        foreach (var indicator in _playerIndicators) indicator.SceneObject.Destroy();
        _playerIndicators.Clear();
    }

    private void Place(ChallengePlayerWidget indicator, float score)
    {
        var rect = (Rect)indicator.Transform;
        rect.Anchors = new(new(0.5f, 0), new(0.5f, 0));
        rect.AnchoredPosition = new(0, Math.Clamp(GetRelativeYPosition(score), 0, 1) * _playerIndicatorRoot.Size.Y);
    }

    private void RefreshRewards()
    {
        var isUnique = false;
        if (_rewardTier is { IsUnique: true, Rewards: [var unique, ..] } && GetShownReward(unique, out isUnique) is { } reward && isUnique)
            _uniqueRewardWidget.SetData(reward);
        (_uniqueRewardRoot.Active, _rewardsRoot.Active) = (isUnique, !isUnique);
        _rewardsRoot.Transform.LocalScale = new(_rewardTier.Rewards.Count > 2 ? CrowdedScale : 1);
        for (var i = 0; i < _rewardWidgets.Length; i++)
        {
            _rewardWidgets[i].SceneObject.Active = i < _rewardTier.Rewards.Count;
            if (i < _rewardTier.Rewards.Count) _rewardWidgets[i].SetData(GetShownReward(_rewardTier.Rewards[i], out _));
        }
    }

    private void RefreshBackground(bool animate)
    {
        var (isReached, isClaimed) = (_displayedScore >= _rewardTier.RequiredScore, _rewardTier.IsClaimed());
        _lockedBackground.Active = !isReached && !_isNext;
        _nextBackground.Active = !isReached && _isNext;
        (_claimedBackground.Active, _unclaimedBackground.Active, _unlockedScoreBackground.Active) = (isReached && isClaimed, isReached && !isClaimed, isReached);
        _toGo.Text = ((long)(_rewardTier.RequiredScore - _displayedScore)).ToFormattedNumber();
        if (animate && isReached) _unlockedScoreBackground.Transform.ScaleTo(BounceScale, BounceSeconds).Repeat(2, backAndForth: true).Unscaled();
    }
}
