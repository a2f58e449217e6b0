using MAVRO.Core.Json;
using MAVRO.Track.Mutators;

namespace MAVRO.LiveEvents;

/// <summary>An event as game data describes it.</summary>
public sealed class LiveEventData
{
    /// <summary>How it changes the runs while it lasts.</summary>
    [SerializedAs("mutators")] public MutatorData[] Mutators = [];
}

/// <summary>An event that runs now.</summary>
public sealed record LiveEventInstance(LiveEventData Data);
