/*
 * Feeds ShopScrollablePanel with the shop layout of the game data; null leaves the page empty.
 */
using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop;

/// <summary>What is always on sale.</summary>
public sealed class ShopPanel : ShopScrollablePanel
{
    protected override ShopLayoutData[]? GetLayoutData() => GameDataManager.Instance.Shop?.GetShopLayout();
}
