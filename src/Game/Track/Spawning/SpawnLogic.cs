using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Run.GameModes;

namespace MAVRO.Track.Spawning;

/// <summary>Rules of one kind of entry, beyond its numbers.</summary>
public class SpawnLogic
{
    public virtual int Weight(SpawnEntryData entry) => entry.Weight;
    public virtual int MinDistanceToPrevious(SpawnEntryData entry) => entry.MinDistanceToPrevious;
    public virtual bool CanSpawn(SpawnEntryData entry) => true;
}

/// <summary>Letters of the hunted character's name: only that character finds them.</summary>
public sealed class CharacterHuntSpawnLogic : SpawnLogic
{
    public override bool CanSpawn(SpawnEntryData entry) =>
        AppManagers.CharacterHunt.CharacterHuntInstance is { HasCompletedHunt: false } hunt
        && string.Equals(AppManagers.Profiles.Current?.Characters.SelectedCharacter.Character, hunt.CurrentWord, StringComparison.OrdinalIgnoreCase);
}

/// <summary>Letters of the word of the day, until it is complete.</summary>
public sealed class WordHuntSpawnLogic : SpawnLogic
{
    public override bool CanSpawn(SpawnEntryData entry) => !AppManagers.WordHunt.WordHuntInstance.HasCompletedHunt;
}

public sealed class SeasonTokenSpawnLogic : SpawnLogic
{
    public override bool CanSpawn(SpawnEntryData entry) => AppManagers.SeasonHunt.shouldSpawnTokens;
}

/// <summary>The more time was gained, the rarer it becomes.</summary>
public sealed class TimeBoosterSpawnLogic(TimeLimitedRunInfo? info) : SpawnLogic
{
    public override int MinDistanceToPrevious(SpawnEntryData entry)
    {
        if (info is { PickupTimeValue: not 0 })
            return (int)(entry.MinDistanceToPrevious * (1 + info.SpawnDistanceMultiplier * info.TotalTimeGained / info.PickupTimeValue));
        if (info is null) EngineLog.Warning("Required TimeLimitedRunInfo not found for SpawnLogic! Using fallback");
        return entry.MinDistanceToPrevious;
    }
}
