using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Visuals;
using MAVRO.Engine.Text;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>The way to the next prize of the season.</summary>
public sealed class SeasonHuntProgressWidget : BaseProgressWidget
{
    [Authored] private Label? _nextTierLabel;
    [Authored] private UITimeIndicator? _timeGateTimer, _seasonTimer;
    [Authored] private SeasonHuntTokenImageLoader? _tokenLoader;
    [Authored] private ModularRewardWidget? _nextPrize;
    [Authored] private bool _showClaimReward = true, _showExpired = true, _switchBackgroundForRepeating;
    [Authored] private SceneObject? _regularTierBackground, _repeatingTierBackground;

    /// <summary>While nothing lies on the track, the first says how that changes, in place of the second.</summary>
    [Authored] private SceneObject? _giftFirst, _count;

    /// <summary>Where hints about the next prize point at.</summary>
    public Transform NextTier => _nextTierLabel.OrNull()?.Transform ?? Transform;

    private static SeasonHuntManager Manager => AppManagers.SeasonHunt;

    protected override IRewardProgress? GetCurrentProgress() => Manager.CurrentSeasonHunt;
    protected override IRewardProgress? GetLastProgressSnapshot() => Manager.LastSeasonHuntProgressSnapshot;
    protected override bool HasAnyProgress(IRewardProgress progress) => progress is SeasonHunt { Data: not null };

    protected override void LoadKeyedAssetItems()
    {
        base.LoadKeyedAssetItems();
        _tokenLoader.OrNull()?.LoadToken();
    }

    protected override void UpdateProgressState(IRewardProgress progress)
    {
        if (progress is not ISeasonHuntProgress season) return;
        _progressState = progress.HasUnclaimedReward && _showClaimReward ? ProgressVisualState.ClaimableReward
            : season.IsExpired && _showExpired ? ProgressVisualState.Expired
            : season.ReachedTimeGate ? ProgressVisualState.TimeGated
            : ProgressVisualState.Default;
        var isGiftWaiting = Manager.IsGiftWaiting;
        _giftFirst.OrNull()?.Active = isGiftWaiting;
        _count.OrNull()?.Active = !isGiftWaiting;
        if (!_switchBackgroundForRepeating) return;
        _regularTierBackground.OrNull()?.Active = !season.CurrentTierRepeating;
        _repeatingTierBackground.OrNull()?.Active = season.CurrentTierRepeating;
    }

    /// <summary>The next prize may have to wait for its day: more tokens than it takes make the way no fuller.</summary>
    protected override (long Progress, long Target) GetProgressAndTarget(IRewardProgress progress, bool forceFill)
    {
        var (reached, target) = base.GetProgressAndTarget(progress, forceFill);
        return (Math.Min(reached, target), target);
    }

    protected override void UpdateVisibleElements(IRewardProgress progress)
    {
        base.UpdateVisibleElements(progress);
        if (!SceneObject.ActiveInHierarchy || Manager.CurrentSeasonHunt is not { Data: not null } hunt || progress is not ISeasonHuntProgress season) return;
        _timeGateTimer.OrNull()?.SetTargetTime(hunt.CurrentPartEndTime);
        _nextTierLabel.OrNull()?.Text = season.CurrentTierIndex.ToString(CultureInfo.InvariantCulture);
        var shownTier = progress.HasUnclaimedReward ? hunt.NextClaimableTier?.TierIndex : null;
        if (Manager.GetDisplayedTierRewards(shownTier ?? season.CurrentTierIndex) is [var prize, ..]) _nextPrize.OrNull()?.SetData(prize);
        if (!_seasonTimer.IsAlive()) return;
        _seasonTimer.SceneObject.Active = !season.IsExpired;
        if (!season.IsExpired) _seasonTimer.SetTargetTime(hunt.TimeSlot.EndTime);
    }
}
