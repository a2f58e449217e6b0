using System.Text.Json.Serialization;

namespace MAVRO.Backend.Ostrel;

/// <summary>Who asks for a client manifest. The secret stays out of its text, which reaches logs.</summary>
public sealed record ClientIdentifier(string Game, string Version, string Platform, string Secret, string Variant)
{
    public const string NoVariant = "default";

    public bool IsVariant => Variant != NoVariant;

    public ClientIdentifier WithVariant(string variant) => this with { Variant = variant };
    public ClientIdentifier WithoutVariant() => WithVariant(NoVariant);
    public override string ToString() => $"{Game}/{Version}/{Platform} ({Variant})";
}

/// <summary>An experiment, and the group in it that this player belongs to.</summary>
public sealed record ClientExperiment
{
    public static readonly ClientExperiment Default = new();

    public ClientExperiment() { }
    public ClientExperiment(string? experiment, string? variant) => (Experiment, Variant) = (experiment, variant);

    [JsonPropertyName("experiment")] public string? Experiment { get; init; } = ClientIdentifier.NoVariant;
    [JsonPropertyName("variant")] public string? Variant { get; init; } = ClientIdentifier.NoVariant;

    public override string ToString() => $"{Experiment}/{Variant}";
}

/// <summary>One set of game data.</summary>
/// <param name="Key">The SHA-1 of its manifest, or a name that stands for one.</param>
public sealed record GamedataIdentifier(string Game, string Key)
{
    public static readonly GamedataIdentifier Empty = new("", "");

    public static bool IsNullOrEmpty(GamedataIdentifier? identifier) => identifier == null || identifier == Empty;
    public override string ToString() => $"{Game}/{Key}";
}

/// <summary>One object of a set.</summary>
/// <param name="Set">The SHA-1 of the manifest.</param>
/// <param name="Hash">The SHA-1 of the object.</param>
public sealed record GamedataObjectIdentifier(string Game, string Set, string Name, string File, string Hash)
{
    public GamedataObjectIdentifier(GamedataIdentifier set, string name, string file, string hash) : this(set.Game, set.Key, name, file, hash) { }

    public override string ToString() => $"{File}@{Hash}";
}
