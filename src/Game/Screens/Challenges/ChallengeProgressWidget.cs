/*
 * Supplies a BaseProgressWidget with the progress of the challenge that the scene was started for.
 * The overrides give it the live challenge and the manager's last snapshot, pick the visual state
 * and the prize to show, and set the numbers for the bar. All of them rest on _challengeInstance,
 * which TakeChallenge fetches from the scene's info before the base class goes to work. Each
 * collected challenge reward shows the progress again.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rankings;
using MAVRO.UI.Navigation;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>After a run for a challenge: how far it brought the player towards the next prize.</summary>
public sealed class ChallengeProgressWidget : BaseProgressWidget
{
    [Authored] private RichTextLocalized? _title;
    [Authored] private ImageLoader _iconLoader;
    [Authored] private ModularRewardWidget? _nextPrize;
    [Authored] private UIElementColorReceiver? _colorReceiver;
    [Authored] private ProfileImageLoaderWidget? _ownFace;

    private ChallengeInstanceData? _challengeInstance;

    /// <summary>The challenge with all its prizes; one can't set out from here.</summary>
    [Authored] public void Navigation() => GameShortcut.Open(ShortcutLocation.ChallengePopup_NoAccess, _challengeInstance?.ChallengeID);

    protected override IRewardProgress? GetCurrentProgress() => _challengeInstance;
    protected override IRewardProgress? GetLastProgressSnapshot() => AppManagers.Challenges.LastChallengeProgressSnapshot;
    /// <summary>
    /// Having a challenge is enough, even with a score of zero; the progress passed in doesn't
    /// matter.
    /// </summary>
    protected override bool HasAnyProgress(IRewardProgress progress) => _challengeInstance != null;

    protected override void OnEnabled()
    {
        // Comes before the base call, so that the overrides find a challenge if the base class
        // asks for progress while it is being enabled.
        TakeChallenge();
        base.OnEnabled();
        Listen(AppManagers.Challenges.OnChallengeRewardCollected, _ => ShowProgress());
    }

    protected override void LoadKeyedAssetItems()
    {
        base.LoadKeyedAssetItems();
        _ownFace.OrNull()?.SetData(AppManagers.Leaderboards.GetMe());
        // Repeated here so that loading doesn't depend on OnEnabled having run first; once a
        // challenge is found, the call changes nothing.
        TakeChallenge();
        if (_challengeInstance is not { } challenge) return;
        if (AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID)?.Icon is { Length: > 0 } icon) _iconLoader.Request(icon);
        _title.OrNull()?.SetText(() => ChallengeUIHelper.GetChallengeTitle(challenge));
    }

    protected override void UpdateProgressState(IRewardProgress progress)
    {
        base.UpdateProgressState(progress);
        // Set after the base call so that this choice stands. A waiting reward outranks
        // completion: a finished challenge with a prize still to claim shows as claimable.
        _progressState = progress.HasUnclaimedReward ? ProgressVisualState.ClaimableReward
            : progress is IChallengeProgress { IsComplete: true } ? ProgressVisualState.Completed : ProgressVisualState.Default;
    }

    protected override void UpdateVisibleElements(IRewardProgress progress)
    {
        base.UpdateVisibleElements(progress);
        ChallengeUIHelper.Paint(_colorReceiver, _challengeInstance);
        var tiers = _challengeInstance?.RewardTiers ?? [];
        // While prizes wait, the highest unclaimed tier is shown: with the second and third open,
        // the third. Otherwise it is the tier whose required score equals the next target. If none
        // fits, the widget keeps its last prize.
        var shown = progress.HasUnclaimedReward
            ? tiers.FindLast(tier => tier.IsUnclaimed())
            : tiers.Find(tier => tier.RequiredScore == progress.NextRewardTarget);
        if (shown is { Rewards: [var prize, ..] }) _nextPrize.OrNull()?.SetData(AppManagers.Rewards.GetAvailableReward(prize));
    }

    /// <summary>From nothing to the next prize, not from the one before. All the way while the prize shown waits to be claimed.</summary>
    protected override (long Progress, long Target) GetProgressAndTarget(IRewardProgress progress, bool forceFill)
    {
        // A forced fill gives the target for both numbers, such as 300 of 300.
        if (forceFill) return (progress.NextRewardTarget, progress.NextRewardTarget);
        // With a prize waiting, the score is its own target, so 320 of 320 is full. Otherwise the
        // score counts from zero: 120 of 300.
        return (progress.AbsoluteProgress, progress.HasUnclaimedReward ? progress.AbsoluteProgress : progress.NextRewardTarget);
    }

    protected override void Write(Label label, int progress) => label.Text = progress.ToFormattedNumber();

    /// <summary>
    /// Keeps the first challenge it finds for as long as the widget lives, and tries again on the
    /// next call while there is none.
    /// </summary>
    private void TakeChallenge() => _challengeInstance ??= AppManagers.Scenes.GetInfo<ChallengeInfo>().GetChallenge();
}
