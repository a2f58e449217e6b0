using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Shop;

/// <summary>Everything that can be bought, and what upgrades do.</summary>
public sealed class ProductDataCollection : IReferencedSection
{
    [SerializedAs("products")] public Dictionary<string, ProductData> Products = [];
    [SerializedAs("modifiers")] public Dictionary<string, ProductModifier> Modifiers = [];

    public ProductData? GetProduct(string? id) => string.IsNullOrEmpty(id) ? null : Products.GetValueOrDefault(id);
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<ProductData>().Register(() => Products);
}
