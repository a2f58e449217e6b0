/*
 * Gathers restored products one call at a time and keeps running totals of what they held.
 */
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Purchases;

/// <summary>What came back from the store, to tell the player.</summary>
public sealed class RestoreProductsEventData
{
    private readonly HashSet<string> _counted = new(50);

    public bool WasCoinDoublerRestored { get; private set; }
    public int RestoredBoardCount { get; private set; }
    public int RestoredCharacterCount { get; private set; }
    public List<ProductData> RestoredProducts { get; } = [];

    /// <summary>What is in several products counts once.</summary>
    public void AddRestoredProduct(ProductData product)
    {
        WasCoinDoublerRestored |= product.ProductType == ProductType.Upgrade && UpgradesMetaHelper.IsDoubleCoins(product.GetMainItem()?.ID);
        // Consumables are skipped before they reach the set. Add returns false for an id seen
        // earlier, so a character in two products raises the count once, though both products are
        // listed. Items without an id share one empty key.
        foreach (var item in product.Items.Where(item => !item.IsConsumable && _counted.Add(item.ID ?? "")))
        {
            if (item.IsCharacter) RestoredCharacterCount++;
            if (item.IsBoard) RestoredBoardCount++;
        }
        RestoredProducts.Add(product);
    }
}
