/*
 * Describes a mode as plain data, which GameModeInfo wraps and RunEntries reads to choose the
 * entries of a run. A fresh instance has the default route, no spawn sets and every feature off,
 * and GameModeInfo falls back to one when even the default mode is missing. Season tokens have no
 * flag: they depend on an id in SpawnSets.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Track.Mutators;
using MAVRO.Track.Spawning;

namespace MAVRO.Run.GameModes;

/// <summary>One way to play a run.</summary>
public sealed class GameModeEntry
{
    [JsonKey, SerializedAs("id")] public string Id = "";

    /// <summary>The asset that lays the track.</summary>
    [SerializedAs("routeConfig")] public string RouteConfig = "default_route_config";

    /// <summary>What lies on the track.</summary>
    [SerializedAs("spawnSets"), TypedKeyReference(typeof(SpawnSetData))] public string[] SpawnSets = [];
    [SerializedAs("mutators")] public MutatorData[] Mutators = [];
    [SerializedAs("reviveData")] public GameModeReviveData ReviveData = new();
    [SerializedAs("topRunEnabled")] public bool TopRunEnabled;
    [SerializedAs("leaderboardsEnabled")] public bool LeaderboardsEnabled;
    [SerializedAs("dailyEventsEnabled")] public bool DailyEventsEnabled;
    [SerializedAs("allowHeadstarts")] public bool AllowHeadstarts;
    [SerializedAs("allowScoreBoosters")] public bool AllowScoreBoosters;
    [SerializedAs("allowHoverboards")] public bool AllowHoverboards;
}
