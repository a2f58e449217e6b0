using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Purchase;

/// <summary>What a product is called and looks like. Couriers, outfits and boards bring both along.</summary>
public static class ProductLook
{
    public static string GetName(ProductData product)
    {
        if (!string.IsNullOrEmpty(product.Name)) return AppManagers.Localization.GetString(product.Name);
        if (product.GetMainItem() is { IsBoard: true } part && part.GetBoardUpgradeId() is { IsDefault: false } id)
            return AppManagers.Localization.GetString("boards", id.Board!, id.Upgrade!);
        return product.GetMainItem() is { } item ? AppManagers.Rewards.GetLocalizedRewardName(item) : "";
    }

    /// <summary>What has no picture of its own looks like what is in it.</summary>
    public static void Show(ProductData product, ImageLoader picture)
    {
        if (GetIcon(product) is { Length: > 0 } icon) picture.Request(icon);
        else if (product.GetMainItem() is { } item && ModularRewardWidget.FindPicture(item) is { } found) picture.ShowLoaded(found);
    }

    public static string? GetIcon(ProductData product) => string.IsNullOrEmpty(product.Icon) && product.GetMainItem() is { } item ? GetIcon(item) : product.Icon;

    /// <summary>None for what has no picture of its own.</summary>
    public static string? GetIcon(RewardItemData item) => item switch
    {
        { IsCharacter: true } when item.GetCharacterOutfitId() is var outfit => "pictures/icons/" + outfit.Character + (outfit.IsDefault ? "" : "_" + outfit.Outfit),
        { IsBoard: true } when item.GetBoardUpgradeId() is var board => "pictures/icons/board_" + board.Board + (board.IsDefault ? "" : "_" + board.Upgrade),
        _ => null
    };
}
