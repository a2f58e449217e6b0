using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Shop;

/// <summary>Everything that can be bought, and what upgrades do.</summary>
public sealed class ProductDataCollection : IReferencedSection
{
    [SerializedAs("products"), Required] public Dictionary<string, ProductData> Products = [];
    [SerializedAs("modifiers"), Required] public Dictionary<string, ProductModifier> Modifiers = [];

    /// <summary>By the names of the currencies.</summary>
    [SerializedAs("currencyPackVisuals")] public Dictionary<string, CurrencyPackVisualsCollection> CurrencyPackVisuals = [];

    public Dictionary<string, ProductData> GetProducts() => Products;
    public ProductData? GetProduct(string? id) => string.IsNullOrEmpty(id) ? null : Products.GetValueOrDefault(id);
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<ProductData>().Register(GetProducts);

    /// <summary>Those that are known already stay as they are.</summary>
    public void AddProductsData(IEnumerable<ProductData> products)
    {
        foreach (var product in products) Products.TryAdd(product.Id, product);
    }

    /// <summary>All sales are over: every product is again what the game data says.</summary>
    public void CleanSalesInfo()
    {
        foreach (var product in Products.Values)
        {
            product.Origin = ProductOrigin.Default;
            if (product.ProductSalesInfo is not { } sale) continue;
            if (sale.ReplacedProduct != null) product.OverwriteProductContent(sale.ReplacedProduct);
            else if (sale.ReplacedPrice != null) product.Cost = sale.ReplacedPrice;
            product.ProductSalesInfo = null;
        }
    }
}
