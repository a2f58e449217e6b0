/*
 * Decides in one pass what each pending place gets. UpdateSpawns drops dead places, lets
 * FillLocations try a forced spawn or else the active sets in turn, and gives the rest null. A set
 * fills a place if its own distance is kept and an entry passes ValidateEntry; what was placed is
 * remembered by its position, which later checks read. The list of valid entries is shared, and
 * each CollectValidEntries overwrites it.
 */
namespace MAVRO.Track.Spawning;

/// <summary>Group by group, from the nearest place to the farthest.</summary>
public sealed partial class MainSpawnSystem
{
    public void UpdateSpawns()
    {
        if (_pendingLocations.Count == 0) return;
        _pendingLocations.RemoveAll(static location => !location.IsAlive() || !location.SceneObject.ActiveInHierarchy); // chance has switched it off
        if (_data!.ShowDebugLogs) TellLocations();
        // In flight nothing is chosen, and the loop below gives every place null. A missing
        // character counts as not flying.
        if (_mainCharacterSystem?.MainCharacter.OrNull()?.Motor is not { IsFlying: true }) FillLocations();
        // A place has its chance in this call only: what no set wanted is closed with null, and
        // the list is emptied.
        foreach (var location in _pendingLocations)
            if (!location.HasBeenFilled) location.FillSpawnLocation(null);
        _pendingLocations.Clear();
    }

    private void FillLocations()
    {
        // The distance rules look back to the last position used, so a far place filled first
        // would shut out the nearer ones.
        _pendingLocations.Sort();
        // A forced spawn uses up the whole call: the other places stay empty. If no place is free
        // it is kept for the next one.
        if (_forcedSpawn != null && PlaceForced()) return;
        PurgeBlockingSets();
        // The order of the sets is their rank: later ones see only places still free. A set that
        // allows no others ends the pass only if it has placed something.
        foreach (var set in _activeSpawnSets)
            if (TryActivateSpawnSet(set) && !set.AllowsOtherSpawnSets) return;
    }

    private bool PlaceForced()
    {
        foreach (var location in _pendingLocations)
        {
            if (location.HasBeenFilled) continue;
            Tell("Forcing SpawnID: " + _forcedSpawn!.Name);
            location.FillSpawnLocation(_forcedSpawn.Spawner);
            _forcedSpawn = null;
            return true;
        }
        return false;
    }

    /// <summary>A group that lets no other have its turn must have something to place itself.</summary>
    private void PurgeBlockingSets()
    {
        // Runs backwards, since RemoveAt moves up the sets behind i.
        for (var i = _activeSpawnSets.Count - 1; i >= 0; i--)
        {
            var set = _activeSpawnSets[i];
            if (set.AllowsOtherSpawnSets) continue;
            // Without a place, distance and group are not tested, so a set that is merely too
            // close to its last spawn is not removed.
            CollectValidEntries(set, null);
            if (_spawnEntryDatasHelper.Count > 0) continue;
            if (_data!.ShowDebugLogs) Tell($"Removing invalid, blocking spawn set '{set.ID}'");
            _activeSpawnSets.RemoveAt(i);
        }
    }

    /// <returns>Whether it has placed anything.</returns>
    private bool TryActivateSpawnSet(GeneratedSpawnSet set)
    {
        // Asked once per set and call, not for each place.
        if (!SpawnModeHelper.ShouldActivate(set.ActivationMode, set.ActivationChance)) return false;
        var hasFilled = false;
        foreach (var location in _pendingLocations)
            if (!location.HasBeenFilled) hasFilled |= TryFillSpawnLocation(set, location);
        return hasFilled;
    }

    private bool TryFillSpawnLocation(GeneratedSpawnSet set, SpawnLocation location)
    {
        var (z, last) = (location.Transform.Position.Z, LastSpawn(set.ID));
        // With the last spawn at 1000 and a distance of 200, 1199 is refused and 1200 accepted.
        if (z < last + set.MinDistanceToPrevious) return false;
        var isTold = _data!.ShowDebugLogs;
        if (isTold) Tell($"Activating Spawn Set '{set.ID}'. Last Spawn: {last} (+{set.MinDistanceToPrevious})\nLocationZ: {z}. Group: {location.SpawnGroup}");
        CollectValidEntries(set, location);
        if (isTold) TellValidated(set);
        // With no pick the place stays free for the sets that follow.
        if (PickSpawnIDFromEntries(_spawnEntryDatasHelper) is not { } picked) return false;
        if (isTold) TellChoice(picked, z);
        location.FillSpawnLocation(picked.Spawner);
        // Both names are noted, for the set and the single spawn each keep a distance of their
        // own.
        Remember(set.ID, z);
        Remember(picked.CachedName, z);
        return true;
    }

    private void TellLocations() => Tell("Trying to fill SpawnLocations:\n" + string.Concat(_pendingLocations
        .Select(location => $"LocationZ: {location.Transform.Position.Z}. Group: {location.SpawnGroup}.\n")));

    private void TellValidated(GeneratedSpawnSet set) => Tell("Validated entries:\n" + string.Concat(set.SpawnEntries
        .Select(entry => $"ID: {entry.SpawnID}. Valid: {_spawnEntryDatasHelper.Contains(entry)}\n")));

    /// <summary>
    /// Entries without a logic of their own are left out, as the lookup by key would throw for
    /// them.
    /// </summary>
    private void TellChoice(SpawnID picked, float z) => Tell($"Picked SpawnID '{picked.CachedName}' for location {z} from:\n" + string.Concat(_spawnEntryDatasHelper
        .Where(entry => _spawnLogics.ContainsKey(entry.SpawnLogic))
        .Select(entry => $"ID: {entry.SpawnID}. Weight: {entry.Weight}. LastSpawn: {LastSpawn(entry.SpawnID)} (+{_spawnLogics[entry.SpawnLogic].MinDistanceToPrevious(entry)})\n")));

    private void CollectValidEntries(GeneratedSpawnSet set, SpawnLocation? location)
    {
        _spawnEntryDatasHelper.Clear();
        foreach (var entry in set.SpawnEntries)
            if (ValidateEntry(entry, location)) _spawnEntryDatasHelper.Add(entry);
    }

    /// <param name="location">None: whether it can lie anywhere at all.</param>
    private bool ValidateEntry(SpawnEntryData entry, SpawnLocation? location)
    {
        if (entry.Weight < 1 || SpawnIDs.GetAsset(entry.SpawnID) is null) return false;
        // A kind without a logic follows the Normal one, which therefore must be registered: the
        // indexer throws if it is missing.
        var logic = _spawnLogics.GetValueOrDefault(entry.SpawnLogic) ?? _spawnLogics[SpawnLogicKind.Normal];
        if (location is not null && location.Transform.Position.Z < LastSpawn(entry.SpawnID) + logic.MinDistanceToPrevious(entry)) return false;
        return logic.CanSpawn(entry) && (location is null || Array.IndexOf(entry.Groups, location.SpawnGroup) >= 0);
    }
}
