/*
 * Keeps what the filling of free places rests on: the spawn sets in play, the places still
 * waiting, and the Z at which each name was last used. ResetSpawnController empties all that and
 * builds the sets anew from the game mode and the extra ones, so a change to either counts from
 * the next reset. In between, places come in through RegisterSpawnLocation, NotifySpawnIDUsed
 * raises the last positions, and WorldReposition shifts them along with the world.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Runner.Character;

namespace MAVRO.Track.Spawning;

/// <summary>Fills the free places of the track by the rules of the game data. This file holds what is in play, the other one who gets which place.</summary>
public sealed partial class MainSpawnSystem : DataThemeSystem<MainSpawnSystemData, ISpawnSystem>, ISpawnSystem
{
    /// <summary>So many places, or coins in arcs, may listen at once.</summary>
    private const int UsualItems = 1024;

    /// <summary>Of groups and of single things, by their names.</summary>
    private readonly Dictionary<string, float> _lastSpawnZ = new(64, StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// The keys of _lastSpawnZ, each once, so that WorldReposition can write to the dictionary
    /// while it walks the names. A name listed twice would be shifted twice.
    /// </summary>
    private readonly List<string> _usedNames = new(64);
    private readonly List<SpawnLocation> _pendingLocations = new(64);
    private readonly List<GeneratedSpawnSet> _activeSpawnSets = new(10);
    /// <summary>
    /// Outlives ResetSpawnController, which reads it but does not clear it.
    /// </summary>
    private readonly List<string> _extraSpawnSets = new(10);
    private readonly Dictionary<SpawnLogicKind, SpawnLogic> _spawnLogics = [];
    private readonly List<SpawnEntryData> _spawnEntryDatasHelper = new(10);
    private SpawnID? _forcedSpawn;
    private MainCharacterSystem? _mainCharacterSystem;

    public SpawnIDCollection SpawnIDs => _data!.SpawnIds;

    public override void InitializeData(SystemDataContainer container)
    {
        base.InitializeData(container);
        // Needs _data, so it comes after the base call. It starts again from the authored entries,
        // and overrides added before are gone.
        _data!.SpawnVisuals.Process();
    }

    public override void Setup()
    {
        _mainCharacterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        EventProvider.Motor_FlightStarted.Expect(UsualItems);
        EventProvider.Game_SpeedChanged.Expect(UsualItems);
        // One logic for each kind: a later AddSpawnLogic of the same kind takes the place of the
        // one set here.
        AddSpawnLogic(SpawnLogicKind.Normal, new());
        AddSpawnLogic(SpawnLogicKind.SeasonHunt, new SeasonTokenSpawnLogic());
        AddSpawnLogic(SpawnLogicKind.WordHunt, new WordHuntSpawnLogic());
        AddSpawnLogic(SpawnLogicKind.CharacterHunt, new CharacterHuntSpawnLogic());
    }

    public void ResetSpawnController()
    {
        _lastSpawnZ.Clear();
        _usedNames.Clear();
        _pendingLocations.Clear();
        _forcedSpawn = null;
        _activeSpawnSets.Clear();
        foreach (var id in AppManagers.Scenes.GetInfo<GameModeInfo>()?.Entry.SpawnSets ?? []) TakeUp(id);
        foreach (var id in _extraSpawnSets) TakeUp(id);
        PurgeBlockingSets();
        // Highest priority first, since CompareTo is turned round: 10 comes before 5. Groups of
        // equal priority come in no promised order.
        _activeSpawnSets.Sort();
        if (_data!.ShowDebugLogs) Tell("Active Spawn Sets:\n" + string.Concat(_activeSpawnSets.Select(set =>
            $"ID: {set.ID}. Priority: {set.Priority}. ActivationMode: {set.ActivationMode}. AllowOther: {set.AllowsOtherSpawnSets}\n")));
    }

    public void WorldReposition(float amount)
    {
        // Last positions must move with the world, or distances to new places would be wrong: 950
        // becomes 50 when the world goes back by 900.
        foreach (var name in _usedNames) _lastSpawnZ[name] -= amount;
    }

    public void RegisterSpawnLocation(SpawnLocation location) => _pendingLocations.Add(location);

    public void NotifySpawnIDUsed(SpawnID id, float z)
    {
        // Only a place further on counts. After 300, a report of 250 is dropped and one of 320 is
        // kept.
        if (z > LastSpawn(id.CachedName)) Remember(id.CachedName, z);
    }

    /// <summary>
    /// Where the collection has no such name, an earlier forced choice stays.
    /// </summary>
    public void ForceNextSpawn(SpawnID id) => _forcedSpawn = SpawnIDs.GetAsset(id.CachedName) ?? _forcedSpawn;

    public SpawnID? PickSpawnIDFromEntries(List<SpawnEntryData> entries) =>
        MavroRandomContainer.Instance.Random.WeightedElement(entries) is { } entry ? SpawnIDs.GetAsset(entry.SpawnID) : null;

    /// <summary>
    /// Adding an id twice brings its entries in twice at the next reset, and one removal takes away
    /// just one of the two.
    /// </summary>
    public void AddCustomSpawnSet(string id) => _extraSpawnSets.Add(id);
    public void RemoveCustomSpawnSet(string id) => _extraSpawnSets.Remove(id);
    public void AddSpawnLogic(SpawnLogicKind kind, SpawnLogic logic) => _spawnLogics[kind] = logic;
    public void RemoveSpawnLogic(SpawnLogicKind kind) => _spawnLogics.Remove(kind);
    public SceneObject GetSpawnTemplate(SpawnerVisual visual) => _data!.SpawnVisuals.GetSpawnTemplate(visual);
    public void AddSpawnOverrides(SpawnVisualsOverride overrides) => _data!.SpawnVisuals.AddSpawnOverrides(overrides);

    private static void Tell(string text) => EngineLog.Info("[SpawnController] " + text);

    /// <summary>Adds the entries of a set to their group. What the game data doesn't know is passed over.</summary>
    private void TakeUp(string id)
    {
        if (GameDataManager.Instance.SpawnData is not { } data || !data.SpawnSets.TryGetValue(id, out var set)) return;
        // Sets of one group share one active set: two with 3 and 2 entries make a single one with
        // 5. It is a GeneratedSpawnSet with a list of its own, so the game data stays unchanged.
        var active = _activeSpawnSets.Find(known => known.ID == set.GroupId);
        if (active == null)
        {
            if (!data.SpawnGroups.TryGetValue(set.GroupId, out var group)) return;
            _activeSpawnSets.Add(active = new(group));
        }
        active.SpawnEntries.AddRange(set.SpawnEntries);
    }

    /// <summary>
    /// A name not used since the reset lies infinitely far back, so to speak, and its first report
    /// gets past the check in NotifySpawnIDUsed.
    /// </summary>
    private float LastSpawn(string name) => _lastSpawnZ.GetValueOrDefault(name, float.MinValue);

    private void Remember(string name, float z)
    {
        if (!_lastSpawnZ.ContainsKey(name)) _usedNames.Add(name);
        _lastSpawnZ[name] = z;
    }
}
