using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Shop;

/// <summary>A part of a page of the shop, and the cards in it.</summary>
public sealed class ShopLayoutData
{
    /// <summary>The template that lays them out. Empty: the cards stand in the page itself.</summary>
    [SerializedAs("layout")] public string? Layout;

    /// <summary>To find it again, as when a link leads there.</summary>
    [SerializedAs("identifier")] public string? Identifier;
    [SerializedAs("widgets"), Required] public ShopWidgetData[] Widgets = [];
}

/// <summary>What happens on a tap.</summary>
public enum ShopWidgetAction { Purchase, MultiplierPopup }
