/*
 * Shows one reward of several, its picture through the reward widget and its amount and name as
 * text.
 */
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Rewards;

/// <summary>One of several rewards: what, and how much of it.</summary>
public sealed class VisualRewardEntryWidget : Component
{
    [Authored] private RichTextLocalized _descriptionText;
    [Authored] private BaseRewardWidget _rewardItemWidget;

    public void Init(RewardItemData reward)
    {
        _rewardItemWidget.SetData(reward);
        _descriptionText.SetText(() =>
        {
            var name = LocalizationHelper.GetReviveBonusName(reward);
            // A reward with Value 3 and the name Key reads x3 Key; a currency gets only the x and
            // its name.
            return reward.IsCurrency ? $"x{name}" : $"x{reward.Value.ToFormattedNumber()} {name}";
        });
    }
}
