using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Shop;

/// <summary>Products that stand together. Whoever shows a group asks <see cref="ShopData.GetProductGroup"/> for it.</summary>
public sealed class ProductGroupData : IJsonKey
{
    private readonly string _productsKey = Guid.NewGuid().ToString();
    private List<ProductData?>? _found;

    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("name")] public string? Name;
    [SerializedAs("subtitle")] public string? Subtitle;
    [SerializedAs("products"), Required, TypedKeyReference(typeof(ProductData))] public string[] ProductIds = [];

    public string JsonKey => Id;

    /// <summary>What is added here stays until the game data is processed again.</summary>
    public List<ProductData> Products
    {
        get
        {
            var products = KeyReference<ProductData>.GetList(_productsKey, ProductIds)!;
            if (_found != products) products.RemoveAll(product => product == null);
            _found = products;
            return products!;
        }
    }

    public bool ContainsProduct(ProductData product) => Products.Contains(product);
    public ProductGroupData Clone() => new() { Id = Id, Name = Name, Subtitle = Subtitle, ProductIds = [.. ProductIds] };
}
