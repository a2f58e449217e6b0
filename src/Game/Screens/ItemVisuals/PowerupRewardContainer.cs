/*
 * Shows a reward by its revive bonus name and by a picture requested under its id.
 */
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.ItemVisuals;

public sealed class PowerupRewardContainer : ModularRewardContainer
{
    [Authored] private ImageLoader _iconLoader;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        // Set directly, not through ShowName, so NameDisplayMode has no effect here.
        NameText?.SetText(() => LocalizationHelper.GetReviveBonusName(item!));
        _iconLoader.Request(item!.ID);
    }

    public override void Cleanup() => _iconLoader.Clean();
}
