using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Track.Mutators;

namespace MAVRO.Run.GameModes;

/// <summary>The section of the game data with all ways to play a run.</summary>
[ValidatableData]
public sealed class GameModeDataCollection : IReferencedSection
{
    /// <summary>The endless run.</summary>
    public const string DefaultGameMode = "default";

    [SerializedAs("gameModeEntries")] public Dictionary<string, GameModeEntry> GameModeEntries = [];
    [SerializedAs("mutatorTemplates")] public Dictionary<string, MutatorTemplate> MutatorTemplates = [];

    /// <summary>Other sections name modes and templates by their ids.</summary>
    public void RegisterReferences()
    {
        TypedKeyReferences.CreateEntry<MutatorTemplate>().Register(() => MutatorTemplates);
        TypedKeyReferences.CreateEntry<GameModeEntry>().Register(() => GameModeEntries);
    }
}
