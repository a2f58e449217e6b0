using System.Text.Json.Serialization;

namespace MAVRO.Backend.Ostrel;

/// <summary>Lists the objects of a set of game data with their hashes.</summary>
public sealed class GamedataManifest : IValidatable
{
    [JsonPropertyName("game")] public string? Game { get; set; } = "";
    [JsonPropertyName("spec")] public string? Spec { get; set; } = "";
    [JsonPropertyName("version")] public string? Version { get; set; } = "";
    [JsonPropertyName("variant"), JsonInclude] private string? OwnVariant { get; set; } = "";
    [JsonPropertyName("experiment"), JsonInclude] private string? Experiment { get; set; } = "";

    /// <summary>What the set consists of, by name.</summary>
    [JsonPropertyName("objects")] public Dictionary<string, GamedataManifestObject>? Objects { get; set; } = [];

    /// <summary>The group of an experiment that this set was made for, else the experiment, else nothing.</summary>
    [JsonIgnore] public string Variant => !string.IsNullOrEmpty(OwnVariant) ? OwnVariant : Experiment ?? "";
    [JsonIgnore] public bool IsValid => !string.IsNullOrEmpty(Game) && !string.IsNullOrEmpty(Version);
}

public sealed record GamedataManifestObject
{
    [JsonPropertyName("filename")] public string Filename { get; init; } = "";

    /// <summary>The SHA-1 of its bytes.</summary>
    [JsonPropertyName("key")] public string Key { get; init; } = "";

    public override string ToString() => $"{Filename}/{Key}";
}

/// <summary>A set whose manifest is known.</summary>
public sealed record GamedataSet(GamedataIdentifier Identifier, GamedataManifest Manifest);

/// <summary>An object that is open for reading.</summary>
public sealed record GamedataObject(GamedataObjectIdentifier Identifier, Stream Stream) : IDisposable
{
    public void Dispose() => Stream.Dispose();
}

/// <summary>What one load opened. Dispose of it.</summary>
public sealed class GamedataObjects(GamedataObject[] objects) : IDisposable
{
    public int Length => objects.Length;
    public GamedataObject this[int index] => objects[index];

    public void Dispose()
    {
        foreach (var opened in objects) opened.Dispose();
    }
}

/// <summary>A published name for a set of game data.</summary>
public sealed record GamedataReference
{
    [JsonPropertyName("reference")] public string? Reference { get; init; }
    [JsonPropertyName("version")] public string? Version { get; init; }
    [JsonPropertyName("branch")] public string? Branch { get; init; }
    [JsonPropertyName("lastModified")] public DateTime LastModified { get; init; }

    public override string ToString() => FormattableString.Invariant($"{Reference} {Branch}/{Version} ({LastModified})");
}

/// <summary>Why a set of game data is the current one.</summary>
public enum GamedataOrigin
{
    /// <summary>It came with the program.</summary>
    Static,

    /// <summary>An update put it in place.</summary>
    Pinned,

    /// <summary>Somebody chose it by hand.</summary>
    Override,
}

/// <summary>The set that an update put in place.</summary>
public sealed record PinnedGamedata
{
    /// <summary>Of the program: another version starts with the game data that it brings.</summary>
    [JsonPropertyName("version")] public string? Version { get; init; }
    [JsonPropertyName("key")] public string? Key { get; init; }
    [JsonPropertyName("experiment")] public ClientExperiment? Experiment { get; init; }
}
