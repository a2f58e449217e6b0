using MAVRO.Runner.Powers;
using MAVRO.Track.Despawners;
using MAVRO.Track.Spawning;

namespace MAVRO.Run.Boosters;

public sealed class MainBoosterSystemData : Component
{
    [Authored] public ActivePowerups ActivePowerups { get; private set; }

    /// <summary>Seconds for which a booster is offered.</summary>
    [Authored] public float BoosterViewWindow { get; private set; } = 5;

    /// <summary>Seconds from the ground to the height of the flight.</summary>
    [Authored] public float HeightAdjustTime { get; private set; } = 1.5f;

    /// <summary>For one head start, two, three.</summary>
    [Authored] public HeadstartTier[] HeadstartTiers { get; private set; } = [];

    /// <summary>Three of them wait where the flight ends.</summary>
    [Authored] public SpawnID[] SpawnIds { get; private set; } = [];
    [Authored] public EventDespawner DespawnerTemplate { get; private set; }

    /// <summary>What score boosters add to the multiplier: one, two, three of them.</summary>
    [Authored] public List<int> BoosterTierMultiplier { get; private set; } = [5, 6, 7];
}
