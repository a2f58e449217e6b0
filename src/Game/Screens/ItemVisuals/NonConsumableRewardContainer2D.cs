/*
 * Shows a courier or a board as a flat picture with its localized name. ItemPictures builds the
 * asset's name from the item, and the loader learns a fallback for that name before the request.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>A picture of a courier or a board.</summary>
public sealed class NonConsumableRewardContainer2D : ModularRewardContainer
{
    private const string CharacterFallbackImage = "pictures/icons/letter", BoardFallbackImage = "pictures/icons/board";

    [Authored] private ImageLoader _iconLoader;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        var name = ItemPictures.NameOf(item!);
        // Anything but a courier gets the board's fallback.
        _iconLoader.RegisterAssetFallback(name, item!.Type == RewardType.Character ? CharacterFallbackImage : BoardFallbackImage);
        _iconLoader.Request(name);
        ShowName(() => AppManagers.Rewards.GetLocalizedRewardName(item));
    }
}
