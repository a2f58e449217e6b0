using MAVRO.Base.Chance;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Promotions;

/// <summary>One thing in a promotion: a product, or a whole group, with what is special about it.</summary>
public sealed class SalesData : IWeightedElement
{
    [SerializedAs("productGroupID"), TypedKeyReference(typeof(ProductGroupData))] public string? ProductGroupID;
    [SerializedAs("productID"), TypedKeyReference(typeof(ProductData))] public string? ProductID;

    /// <summary>Takes the first product of another promotion, and how it looks.</summary>
    [SerializedAs("nestedPromotionID"), TypedKeyReference(typeof(PromotionData))] public string? NestedPromotionID;

    /// <summary>Of a template: how much there is of it.</summary>
    [SerializedAs("itemAmount"), MinimumValue(0)] public int ItemAmount;
    [SerializedAs("discountPrice")] public Currency? DiscountPrice;

    /// <summary>The share that is to be paid, from 0 to 1.</summary>
    [SerializedAs("discountPercentage"), MinimumValue(0), MaximumValue(1)] public float DiscountPercentage;

    /// <summary>What is sold for the same price instead.</summary>
    [SerializedAs("replacementProduct"), TypedKeyReference(typeof(ProductData))] public string? ReplacementProductID;

    /// <summary>
    /// How often each player may buy it: in a recurring promotion each time that it comes, in any other that names all it has
    /// only once and for all. 0: as often as they like.
    /// </summary>
    [SerializedAs("purchaseCap"), MinimumValue(0)] public int PurchaseCap;
    [SerializedAs("weight"), MinimumValue(0)] public int Weight;

    int IWeightedElement.Weight => Weight;

    public PromotionData? NestedPromotion { get; set; }

    /// <summary>Of the promotion that brought it.</summary>
    public TimeSlotData? TimeSlot { get; set; }
    public ProductData? ReplacementProduct { get; set; }

    public bool IsProductSale => !string.IsNullOrEmpty(ProductID);
    public bool IsGroupSale => !string.IsNullOrEmpty(ProductGroupID);
    public bool IsValidSale => IsProductSale || IsGroupSale;
}
