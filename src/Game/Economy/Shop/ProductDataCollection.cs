using MAVRO.Core.Json;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Shop;

/// <summary>Everything that can be bought, and what upgrades do.</summary>
public sealed class ProductDataCollection
{
    [SerializedAs("modifiers")] public Dictionary<string, ProductModifier> Modifiers = [];
}
