using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop;

/// <summary>What is on sale for a while.</summary>
public sealed class OffersPanel : ShopScrollablePanel
{
    protected override ShopLayoutData[]? GetLayoutData() => GameDataManager.Instance.Shop?.GetOffersLayout();
}
