using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Rewards;

/// <summary>Tells what a box on the way holds.</summary>
public sealed class CoinMeterRewardTooltip : SimpleTooltip<CoinMeterRewardTooltipData>
{
    /// <summary>As many rewards as can be shown.</summary>
    [Authored] private ModularRewardWidget[] _rewardWidgets = [];
    [Authored] private RichTextLocalized _localized;

    public static CoinMeterRewardTooltipData CreateData(ITooltipLocale locale, List<RewardWithFallback>? rewards) => new() { LocalizedText = locale, Rewards = rewards };

    protected override void OnInitialize(CoinMeterRewardTooltipData data)
    {
        _localized.SetText(data.GetLocalizedText);
        if (data.Rewards != null) RefreshRewards(data.Rewards);
    }

    /// <summary>What the player has already gives way to its substitute.</summary>
    private void RefreshRewards(List<RewardWithFallback> rewards)
    {
        for (var i = 0; i < _rewardWidgets.Length; i++)
        {
            _rewardWidgets[i].SceneObject.Active = i < rewards.Count;
            if (i < rewards.Count) _rewardWidgets[i].SetData(AppManagers.Rewards.GetAvailableReward(rewards[i]));
        }
    }
}
