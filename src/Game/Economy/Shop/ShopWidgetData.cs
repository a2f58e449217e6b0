using MAVRO.Ads.Placements;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Shop;

/// <summary>A card in the shop.</summary>
public sealed class ShopWidgetData
{
    /// <summary>The name of the template that draws it.</summary>
    [SerializedAs("widget"), Required] public string Widget = "";

    // Keys of texts.
    [SerializedAs("text")] public string? Text;
    [SerializedAs("description")] public string? Description;
    [SerializedAs("showDescription")] public bool ShowDescription;
    [SerializedAs("tooltip")] public string? Tooltip;

    /// <summary>A page that is opened for a gift.</summary>
    [SerializedAs("url")] public string? Url;
    [SerializedAs("adMeterId"), TypedKeyReference(typeof(AdMeterData))] public string? AdMeterId;
    [SerializedAs("product"), TypedKeyReference(typeof(ProductData))] public string? ProductId;

    /// <summary>A promotion or a group of them: shows the first that is on.</summary>
    [SerializedAs("promotion")] public string? Promotion;

    /// <summary>Shows all of the group that are on.</summary>
    [SerializedAs("promotionGroupId")] public string? PromotionGroupId;
    [SerializedAs("action"), EnumAsString] public ShopWidgetAction Action;

    private ProductData? _overrideProduct;

    /// <summary>Another one may be put in the place of the one that is written.</summary>
    public ProductData? Product { get => _overrideProduct ?? KeyReference<ProductData>.Get(ProductId); set => _overrideProduct = value; }
    public AdMeterData? AdMeterData => KeyReference<AdMeterData>.Get(AdMeterId);
}
