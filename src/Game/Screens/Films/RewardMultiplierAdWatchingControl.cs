/*
 * Offers a film that multiplies the reward on display in a RewardDetailsWidget. The base class
 * drives the button and calls UpdateVisuals, which takes the displayed reward as Reward and writes
 * the multiplied amount. After the film this control only hides itself and tells its listeners;
 * crediting and showing the prize is left to them.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Screens.Rewards;

namespace MAVRO.Screens.Films;

/// <summary>More of what was just won. Its screen gives it.</summary>
public sealed class RewardMultiplierAdWatchingControl : RewardedAdWatchingControl
{
    private const string HighMultiplierTextKey = "ui.rewardDetails.getHighMultiplier", MultiplierTextKey = "ui.rewardDetails.multiplier";

    [Authored] private RewardDetailsWidget _rewardDetails;
    [Authored] private SceneObject? _doubleMultiplierRoot, _highMultiplierRoot;
    [Authored] private Label _highMultiplierText;
    [Authored] private Label? _bonusAmountText;

    private int _multiplier;

    public override AdPlacementOptionsId GetAdPlacementOptionsId => AdPlacementOptionsId.RewardDoublerID;

    /// <summary>
    /// Null while there is no Reward, so the widget is asked for a bonus only when something is on
    /// display.
    /// </summary>
    protected override RewardItemData? Gift => Reward == null ? null : _rewardDetails.GetBonus(Reward);

    protected override RewardItemData? GetNextVideoReward() => _rewardDetails.DisplayedReward;

    protected override void UpdateVisuals()
    {
        base.UpdateVisuals();
        if (Reward == null) return;
        _multiplier = Reward.Multiplier;
        _doubleMultiplierRoot.OrNull()?.Active = false;
        _highMultiplierRoot.OrNull()?.Active = true;
        // The total, not the extra: a value of 50 with multiplier 3 is written as 150, while the
        // optional label below gets just the 3.
        _highMultiplierText.Text = AppManagers.Localization.FormatString(HighMultiplierTextKey, (_multiplier * Reward.Value).ToFormattedNumber());
        if (_bonusAmountText.IsAlive()) _bonusAmountText.Text = AppManagers.Localization.FormatString(MultiplierTextKey, _multiplier.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Leaves out the base method on purpose: that one would mark the reward as won by video,
    /// refresh it and queue a reward view.
    /// </summary>
    protected override void WatchAdButton_OnWatchedAdSuccess()
    {
        SetVisualsActive(false);
        if (Reward != null) Tell(Reward);
    }
}
