using MAVRO.Base.Json;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Promotions;

/// <summary>What a promotion chose to offer, so that it offers the same the next time one looks.</summary>
public sealed class ResolvedPromotionInstance
{
    [SerializedAs("offerTime")] public DateTime OfferTime;
    [SerializedAs("timeSlotId")] public string? TimeSlotId;
    [SerializedAs("productsOffered")] public Dictionary<string, ResolvedPromotionProduct> ProductsOffered = [];

    public ResolvedPromotionProduct? GetProduct(string id) => ProductsOffered.GetValueOrDefault(id);

    /// <returns>False if it is there already.</returns>
    public bool AddProduct(ProductData product) => product.IsDynamic ? AddProduct(product.Id, product.Cost, product.GetMainQuantity()) : AddProduct(product.Id);
    public bool AddProduct(string id, Currency? price, int amount) => ProductsOffered.TryAdd(id, new() { Id = id, ProductContent = new() { Price = price, ItemAmount = amount } });
    public bool AddProduct(string id) => ProductsOffered.TryAdd(id, new() { Id = id });
}

public sealed class ResolvedPromotionProduct
{
    [SerializedAs("id")] public string? Id;
    [SerializedAs("purchaseCount")] public int PurchaseCount;

    /// <summary>None for a product whose price and amount are always the same.</summary>
    [SerializedAs("productContent")] public DynamicProductContent? ProductContent;

    public bool IsDynamicProduct => ProductContent != null;

    public bool MatchesSale(SalesData sale) => sale.ProductID == Id && ProductContent?.MatchesContent(sale) != false;
}

/// <summary>Of a product whose amount and price the promotion says.</summary>
public sealed class DynamicProductContent
{
    [SerializedAs("itemAmount")] public int ItemAmount;
    [SerializedAs("price")] public Currency? Price;

    public bool MatchesContent(SalesData sale) => sale.DiscountPrice is { } price && sale.ItemAmount == ItemAmount && price.Equals(Price);
}
