/*
 * Turns shop products and currencies into the names that reports use. A product's type decides
 * most names, while characters and hoverboards are told apart further by their main item.
 */
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;

namespace MAVRO.Analytics.Events;

/// <summary>
/// The member names are sent as text, so renaming one changes what reports receive. The product
/// mapping below has no case that yields City.
/// </summary>
public enum AnalyticsProductType { None, Consumable, LootBox, Character, Outfit, Board, BoardAbility, City, Upgrade, Bundle }

public abstract partial class AnalyticsDataEvent
{
    /// <summary>
    /// Types without a case become "None". A CurrencyPack gives "Consumable", and a Character
    /// product whose main item isn't a default outfit gives "Outfit".
    /// </summary>
    public static string GetAnalyticsProductTypeDescription(ProductData product) => (product.ProductType switch
    {
        ProductType.CurrencyPack => AnalyticsProductType.Consumable,
        ProductType.LootBox => AnalyticsProductType.LootBox,
        ProductType.Upgrade => AnalyticsProductType.Upgrade,
        ProductType.Bundle => AnalyticsProductType.Bundle,
        ProductType.Character => CheckIfCharacterIsDefault(product) ? AnalyticsProductType.Character : AnalyticsProductType.Outfit,
        ProductType.Hoverboard => CheckIfHoverboardIsDefault(product) ? AnalyticsProductType.Board : AnalyticsProductType.BoardAbility,
        _ => AnalyticsProductType.None
    }).ToString();

    /// <summary>
    /// The answer comes from the outfit that the main item's id names, not from the product's own
    /// id.
    /// </summary>
    public static bool CheckIfCharacterIsDefault(ProductData product) => CharacterOutfitIdentifier.FromID(GetMainItem(product)).IsDefault;

    /// <summary>An upgrade that is named but empty counts as one.</summary>
    public static bool CheckIfHoverboardIsDefault(ProductData product) =>
        BoardUpgradeIdentifier.FromID(GetMainItem(product)).Upgrade is null or BoardUpgradeIdentifier.DefaultBoardUpgrade;

    /// <summary>Event coins are told apart by their season.</summary>
    public static string GetCurrencyTypeDescription(Economy.Wallet.CurrencyType currency) =>
        currency == Economy.Wallet.CurrencyType.EventCoins && AppManagers.SeasonHunt.GetLastActiveSeasonHunt() is { } season
            ? $"{currency}.{season.TimeSlotId}"
            : currency.ToString();

    /// <summary>
    /// A product without a main item, or an item without an id, gives an empty string, so both
    /// identifier lookups get text and not null.
    /// </summary>
    private static string GetMainItem(ProductData product) => product.GetMainItem()?.ID ?? "";
}
