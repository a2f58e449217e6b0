using MAVRO.Base.Chance;

namespace MAVRO.Runner.Powers;

/// <summary>A chance among the mystery powers.</summary>
[Authored]
public sealed class WeightedPowerConfig : IWeightedElement
{
    public PowerConfig? PowerConfig;
    public int Weight;

    int IWeightedElement.Weight => Weight;
}
