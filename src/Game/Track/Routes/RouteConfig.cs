using MAVRO.Base.Chance;
using MAVRO.Base.Toggles;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Sections;

namespace MAVRO.Track.Routes;

/// <summary>What a route is made of.</summary>
public sealed class RouteConfig : DataAsset
{
    [Authored] private Scheduler _scheduler;
    [Authored] private ToggleInt _forceSeed = new();
    [Authored] private ConstraintPair _forceConstraints = new();

    public Scheduler Scheduler => _scheduler;
    public ConstraintPair Constraints => _forceConstraints;
    public bool IsSeedForced => _forceSeed.On;

    /// <summary>Another one each time, unless it is forced.</summary>
    public int Seed => _forceSeed.On ? _forceSeed.Value : EngineRandomGen.DefaultRandom.Range(0, int.MaxValue);

    /// <summary>Makes the same route come again.</summary>
    public void OverrideSeed(int seed) => (_forceSeed.Value, _forceSeed.On) = (seed, true);
}
