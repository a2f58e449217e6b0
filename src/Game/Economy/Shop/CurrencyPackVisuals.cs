using MAVRO.Base.Json;

namespace MAVRO.Economy.Shop;

/// <summary>More of a currency looks like more.</summary>
public sealed class CurrencyPackVisualsCollection
{
    [JsonKey, SerializedAs("id")] public string ID = "";

    /// <summary>Of the currency itself.</summary>
    [SerializedAs("iconId")] public string? IconId;
    [SerializedAs("packs")] public List<CurrencyPackVisualData> Packs = [];
}

public sealed class CurrencyPackVisualData
{
    [SerializedAs("iconId")] public string? IconId;
    [SerializedAs("modelId")] public string? ModelId;

    // Both ends belong to it.
    [SerializedAs("min")] public int Min;
    [SerializedAs("max")] public int Max;
}
