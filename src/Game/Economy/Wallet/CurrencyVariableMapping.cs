using MAVRO.Events.Variables;

namespace MAVRO.Economy.Wallet;

/// <summary>Which variable tells screens how much there is of a currency.</summary>
[Authored]
public sealed class CurrencyVariableMapping
{
    public CurrencyType Type;
    public IntVariableId CurrencyVariableId;

    public GlobalInt? Variable => field ??= VariableProvider.Instance.GetInt(CurrencyVariableId);
}
