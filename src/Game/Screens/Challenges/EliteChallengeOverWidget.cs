using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>The day after an elite round: your prize among those of the others, or older prizes, or nothing to take.</summary>
public sealed class EliteChallengeOverWidget : Component
{
    private const string NotEnoughKey = "ui.dailyChallenge.percentiles_notEnough", QualifyKey = "ui.dailyChallenge.percentiles_qualify", WinKey = "ui.dailyChallenge.percentiles_win";

    [Authored] private SceneObject _groupClaimElite, _groupStartNew, _groupClaimOld, _scrollViewContent;

    /// <summary>Blue for the others, gold for your own.</summary>
    [Authored] private EliteChallengeTierClaimWidget _claimEliteTierWidgetBlue_Template, _claimEliteTierWidgetGold_Template;
    [Authored] private MAVROButton _startNewButton, _claimOldButton;
    [Authored] private RichTextLocalized _mainBodyText;
    [Authored] private ChallengeHeaderScoreWidget? _score;
    [Authored] private ScrollListSnapping _scrollSnapping;
    [Authored] private Transform? _tooltipContainer;

    private Action? _handleClaimAllPressed;

    public void Initialize(ChallengeInstanceData challenge, Action handleClaimAllPressed)
    {
        _handleClaimAllPressed = handleClaimAllPressed;
        _score.OrNull()?.Initialize(challenge);
        _score.OrNull()?.ShowPlayerScore(showElements: true);
        AppManagers.Challenges.TryUnlockEliteReward(challenge);
        var related = AppManagers.Challenges.GetChallenge(challenge.RelatedChallenge);
        var hasElite = challenge.HasUnclaimedEliteReward();
        var hasOthers = challenge.HasNonAdsUnclaimedReward() || related?.HasNonAdsUnclaimedReward() == true;
        (_groupClaimElite.Active, _groupClaimOld.Active, _groupStartNew.Active) = (hasElite, !hasElite && hasOthers, !hasElite && !hasOthers);
        _scrollViewContent.Clear();
        if (hasElite) ShowTiers(challenge);
        _mainBodyText.SetText(() => GetMainBodyText(challenge));
    }

    protected override void OnCreated()
    {
        _startNewButton.OnClick.Add(OnNewClicked);
        _claimOldButton.OnClick.Add(OnNewClicked);
    }

    private void OnNewClicked() => _handleClaimAllPressed.Raise();
    private void OnClaimEliteTier(int _) => _handleClaimAllPressed.Raise();

    private void ShowTiers(ChallengeInstanceData challenge)
    {
        var (elite, own) = (challenge.EliteChallenge!, challenge.EliteChallenge!.GetUnlockedTierIndex());
        EliteChallengeTierClaimWidget? gold = null;
        for (var i = elite.RewardTiers.Count - 1; i >= 0; i--)
        {
            var widget = (i == own ? _claimEliteTierWidgetGold_Template : _claimEliteTierWidgetBlue_Template).Copy(_scrollViewContent);
            widget.Initialize(challenge, elite.RewardTiers[i], OnClaimEliteTier, i, _tooltipContainer ?? Transform);
            if (i == own) gold = widget;
        }
        LayoutPass.RunNow(_scrollViewContent);
        if (gold != null) _scrollSnapping.ScrollToElement((Rect)gold.Transform, 0);
    }

    private static string GetMainBodyText(ChallengeInstanceData challenge)
    {
        var elite = challenge.EliteChallenge!;
        var index = elite.GetUnlockedTierIndex() is >= 0 and var held ? held : elite.GetClaimedTierIndex();
        if (index >= 0) return GetBodyTextRelatedToTierScore(challenge, index);
        return AppManagers.Localization.FormatString(NotEnoughKey, (elite.RewardTiers[0].RequiredScore - challenge.CurrentScore.Value).ToFormattedNumber());
    }

    private static string GetBodyTextRelatedToTierScore(ChallengeInstanceData challenge, int tierIndex)
    {
        var share = AppManagers.Localization.FormatPercentage(challenge.EliteChallenge!.RewardTiers[tierIndex].Label);
        return AppManagers.Localization.FormatString(tierIndex == 0 ? QualifyKey : WinKey, challenge.CurrentScore.ToFormattedNumber(), share);
    }
}
