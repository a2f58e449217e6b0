using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Challenges;

/// <summary>A prize of the elite round. Of all that are reached the highest is held, and paid when the day is over.</summary>
public class EliteChallengeTierWidget : BaseChallengeRewardWidget
{
    private const string QualifierKey = "ui.dailyChallenge.percentiles_qualifierScore", TopKey = "ui.dailyChallenge.percentiles_topScore", ToGoKey = "ui.dailyChallenge.eliteToGo";

    [Authored] private ModularRewardWidget _firstReward;
    [Authored] private RichTextLocalized _labelLocalized;

    /// <summary>Only in the line: its own look for the one that is held, and how much is missing to the next.</summary>
    [Authored] private SceneObject? _held, _later, _locked, _passed, _soFar, _upperTierElementsRoot;
    [Authored] private RichTextLocalized? _toGo;
    [Authored] private Label? _requiredScore;
    [Authored] private Progress? _progressFill;

    protected EliteRewardTierData _eliteTier = null!;
    protected int _index;

    public override void Initialize(ChallengeInstanceData challenge, RewardTierData tier, Action<int>? callback, int tierIndex, Transform tooltipContainer)
    {
        base.Initialize(challenge, tier, callback, tierIndex, tooltipContainer);
        (_eliteTier, _index) = ((EliteRewardTierData)tier, tierIndex);
        if (tier.Rewards is [var reward, ..]) _firstReward.SetData(GetShownReward(reward, out _));
        _labelLocalized.SetText(GetLabelText);
        ShowProgress(challenge.EliteChallenge!.RewardTiers, challenge.CurrentScore.Value);
    }

    protected override string GetTooltipTextKey() => "aimtToGetAHighScore";

    protected override void HandleUnclaimedClicked()
    {
        if (AppManagers.Challenges.IsRunning(_challengeInstance)) ShowLockedTooltip(); // it may yet become a better one
        else base.HandleUnclaimedClicked();
    }

    protected virtual string GetLabelText() => _index == 0
        ? AppManagers.Localization.GetString(QualifierKey)
        : AppManagers.Localization.FormatString(TopKey, AppManagers.Localization.FormatPercentage(_eliteTier.Label));

    private void ShowProgress(List<EliteRewardTierData> tiers, long score)
    {
        var (isHeld, isNext) = (_eliteTier.IsUnclaimed(), tiers.FindIndex(tier => tier.RequiredScore > score) == _index);
        _held.OrNull()?.Active = isHeld;
        _soFar.OrNull()?.Active = isHeld;
        _later.OrNull()?.Active = !isHeld;
        _locked.OrNull()?.Active = !isHeld && score < _eliteTier.RequiredScore;
        _passed.OrNull()?.Active = !isHeld && score >= _eliteTier.RequiredScore;
        _upperTierElementsRoot.OrNull()?.Active = _index == tiers.Count - 1;
        _requiredScore.OrNull()?.Text = _eliteTier.RequiredScore.ToShortenNumber();
        _toGo.OrNull()?.SceneObject.Active = isNext;
        _toGo.OrNull()?.SetText(() => AppManagers.Localization.FormatString(ToGoKey, (_eliteTier.RequiredScore - score).ToFormattedNumber()));
        var below = _index > 0 ? tiers[_index - 1].RequiredScore : 0;
        var above = _index + 1 < tiers.Count ? tiers[_index + 1].RequiredScore : _eliteTier.RequiredScore * 2L;
        var span = new ScoreSpan((below + _eliteTier.RequiredScore) / 2f, _eliteTier.RequiredScore, (_eliteTier.RequiredScore + above) / 2f);
        _progressFill.OrNull()?.SetValueNormalized(Math.Clamp(span.PlaceOf(score), 0, 1), updateImmediately: true);
        _progressFill.OrNull()?.UpdateVisualsImmediate();
    }
}

/// <summary>The day after: what the best have got, and which of it is yours.</summary>
public sealed class EliteChallengeTierClaimWidget : EliteChallengeTierWidget
{
    private const string QualifierBadgeKey = "ui.dailyChallenge.percentiles_qualifierScoreBadge", TopBadgeKey = "ui.dailyChallenge.percentiles_topScoreBadge",
        ResultRequirementKey = "ui.dailyChallenge.percentiles_resultRequirement";

    [Authored] private RichTextLocalized _stickerLocalized;
    [Authored] private ChallengePlayerWidget? _challengePlayer;
    private int _unlockedTierIndex;

    public override void Initialize(ChallengeInstanceData challenge, RewardTierData tier, Action<int>? callback, int tierIndex, Transform tooltipContainer)
    {
        base.Initialize(challenge, tier, callback, tierIndex, tooltipContainer);
        _unlockedTierIndex = challenge.EliteChallenge!.GetUnlockedTierIndex();
        _stickerLocalized.SetText(GetStickerText);
        _challengePlayer.OrNull()?.BuildWidget(AppManagers.Challenges.GetDummyMePlayer(challenge), tooltip: null);
    }

    protected override string GetTooltipTextKey() => _index < _unlockedTierIndex ? "percentiles_resultTooltipLow" : "percentiles_resultTooltipHigh";

    protected override string GetLabelText() => AppManagers.Localization.FormatString(ResultRequirementKey, _eliteTier.RequiredScore.ToFormattedNumber());

    private string GetStickerText() => _index == 0
        ? AppManagers.Localization.GetString(QualifierBadgeKey)
        : AppManagers.Localization.FormatString(TopBadgeKey, AppManagers.Localization.FormatPercentage(_eliteTier.Label));
}
