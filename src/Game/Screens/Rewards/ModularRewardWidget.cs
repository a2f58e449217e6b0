using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.Rewards;

/// <summary>Shows one reward on a stamp: its picture, and how much of it.</summary>
public sealed class ModularRewardWidget : Component
{
    [Authored] private Image _icon;
    [Authored] private Label _amount;

    /// <summary>By the id of what is won.</summary>
    [Authored] private IconCollection _icons;

    public RewardItemData? RewardItemData { get; private set; }

    /// <summary>None changes nothing.</summary>
    public void SetData(RewardItemData? reward)
    {
        if (reward == null) return;
        RewardItemData = reward;
        _icon.Sprite = _icons.GetIcon(reward.ID ?? "");
        _amount.Text = reward.Value > 1 ? reward.Value.ToFormattedNumber() : "";
    }
}
