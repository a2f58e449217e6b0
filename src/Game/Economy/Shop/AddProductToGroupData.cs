/*
 * Pairs a product with a group by their ids, and looks both up only when asked.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Shop;

/// <summary>A product that an event brings into the shop.</summary>
public sealed class AddProductToGroupData
{
    [SerializedAs("product"), Required, TypedKeyReference(typeof(ProductData))] public string ProductId = "";
    [SerializedAs("group"), Required, TypedKeyReference(typeof(ProductGroupData))] public string GroupId = "";

    public ProductData? Product => KeyReference<ProductData>.Get(ProductId);
    /// <summary>
    /// The group as written: for the copy that offers add to, ask ShopData.GetProductGroup with
    /// GroupId.
    /// </summary>
    public ProductGroupData? Group => KeyReference<ProductGroupData>.Get(GroupId);
}
