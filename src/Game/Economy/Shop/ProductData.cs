using MAVRO.Core.Json;

namespace MAVRO.Economy.Shop;

/// <summary>Something that can be bought.</summary>
public sealed class ProductData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
}
