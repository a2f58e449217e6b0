using MAVRO.Base.Chance;

namespace MAVRO.Economy.Rewards;

/// <summary>An id that a weighted choice can pick.</summary>
public struct WeightedToken(string id, int weight) : IWeightedElement
{
    public string? ID = id;

    public int Weight { get; set; } = weight;
}
