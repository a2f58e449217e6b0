using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

public enum DiscountType { NoDiscount, DiscountPercentage, DiscountPrice }

/// <summary>What a sale has changed about a product, and what it was before.</summary>
public sealed class ProductSalesInfo
{
    /// <summary>The sale lasts as long as this time slot.</summary>
    public string? SaleTimeSlotID { get; init; }

    /// <summary>None if the content is the usual one.</summary>
    public ProductData? ReplacedProduct { get; init; }

    /// <summary>None if the price is the usual one.</summary>
    public Currency? ReplacedPrice { get; init; }

    /// <summary>The share to pay, or the usual amount.</summary>
    public float Discount { get; init; }
    public DiscountType DiscountType { get; init; }
}
