namespace MAVRO.Economy.Shop;

/// <summary>What a product of the shop is.</summary>
public enum ProductType { CurrencyPack, LootBox, Character, Hoverboard, City, Upgrade, Bundle, Powerup, SeasonHuntToken }
