using MAVRO.Base.Chance;

namespace MAVRO.Track.Sections;

/// <summary>A section that a route may use, how often, and where.</summary>
[Authored]
public sealed class SpawnEntry : IWeightedElement
{
    [Authored] public SectionConfig? Section { get; set; }
    [Authored] public int Weight { get; set; }

    /// <summary>Along the route. 0: from the start.</summary>
    [Authored] public float MinimumZ { get; set; }

    /// <summary>Along the route. 0: without end.</summary>
    [Authored] public float MaximumZ { get; set; }

    /// <summary>How many times as often it comes in this city.</summary>
    public int Favour { get; set; } = 1;
    int IWeightedElement.Weight => Weight * Favour;

    /// <summary>For a section that is due at one place.</summary>
    public float RequestedZ { get; init; }
}
