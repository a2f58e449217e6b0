using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;

namespace MAVRO.Economy.Wallet;

/// <summary>An amount of a currency, or a price: then it may be real money or an advert too.</summary>
public sealed class Currency
{
    private static readonly Dictionary<string, CurrencyType> _byName = Enum.GetValues<CurrencyType>().ToDictionary(type => type.ToString());

    [SerializedAs("currencyType"), EnumAsString, IgnoreIfDefault] public CurrencyType CurrencyType;
    [SerializedAs("value"), IgnoreIfDefault, MinimumValue(0)] public int Value;
    [SerializedAs("iapType"), EnumAsString, IgnoreIfDefault] public IAPType IAPType;
    [SerializedAs("iapId"), IgnoreIfDefault, RequiredIf(nameof(CurrencyType), CurrencyType.IAP)] public string? IAPId;
    [SerializedAs("adPlacement")] public string? AdPlacement;

    public bool IsIAP => CurrencyType == CurrencyType.IAP;
    public bool IsToken => IsTokenType(CurrencyType);
    public bool IsAdCost => CurrencyType == CurrencyType.None && !string.IsNullOrEmpty(AdPlacement);

    public static bool IsTokenType(CurrencyType type) => (int)type is >= 20 and <= 29;

    /// <summary>Event coins go with their season.</summary>
    public static bool IsExpirable(CurrencyType type) => type == CurrencyType.EventCoins;

    public bool IsNormalCurrencyOrScoreBooster => CurrencyType is CurrencyType.Coins or CurrencyType.Keys or CurrencyType.ScoreBoosters or CurrencyType.EventCoins;

    /// <summary>By its exact name. None for a currency that doesn't exist, which is logged.</summary>
    public static CurrencyType ToCurrency(string? name)
    {
        if (name != null && _byName.TryGetValue(name, out var type)) return type;
        EngineLog.Error("Failed to parse currency " + name);
        return CurrencyType.None;
    }

    /// <summary>As conditions write it: amount, currencyType and adPlacement. None for a currency that doesn't exist, which is reported.</summary>
    public static Currency? Parse(JsonDict? json)
    {
        if (json == null) return null;
        try
        {
            var type = Enum.Parse<CurrencyType>(json.GetString("currencyType") ?? "");
            return new() { Value = json.GetInt("amount"), CurrencyType = type, AdPlacement = json.GetString("adPlacement") };
        }
        catch (ArgumentException e)
        {
            CrashReportWrapper.LogVantorException("Failed to parse currency", e);
            return null;
        }
    }

    /// <summary>A copy, without the advert.</summary>
    public Currency Clone() => new() { CurrencyType = CurrencyType, Value = Value, IAPType = IAPType, IAPId = IAPId };

    public override bool Equals(object? other) => other is Currency c && (c.CurrencyType, c.Value, c.IAPId, c.AdPlacement) == (CurrencyType, Value, IAPId, AdPlacement);
    public override int GetHashCode() => HashCode.Combine(CurrencyType, Value, IAPId, AdPlacement);
    public override string ToString() => $"[Type: {CurrencyType}, Amount: {Value}]";
}
