using System.Text.Json.Serialization;

namespace MAVRO.Backend.Ostrel;

/// <summary>Something read from outside that can judge itself.</summary>
public interface IValidatable
{
    [JsonIgnore] bool IsValid { get; }
}

public enum ManifestLifecycle { unknown, planned, testing, development, qa, production, deprecated, canceled, retired }

/// <summary>What the service tells one version of the program: its game data, its content, and where its services are.</summary>
public sealed class ClientManifest : IValidatable
{
    [JsonPropertyName("game")] public string? Game { get; set; } = "";
    [JsonPropertyName("secret")] public string? Secret { get; set; } = "";
    [JsonPropertyName("version")] public string? Version { get; set; } = "";
    [JsonPropertyName("platform")] public string? Platform { get; set; } = "";
    [JsonPropertyName("lifecycle")] public ManifestLifecycle Lifecycle { get; set; }

    /// <summary>The key of the game data to use; empty where the manifest names none.</summary>
    [JsonPropertyName("gamedata")] public string? Gamedata { get; set; } = "";

    /// <summary>The version of remote content for each build.</summary>
    [JsonPropertyName("addressables")] public List<KeyedAssetsVersion>? KeyedAssets { get; set; } = [];

    /// <summary>Addresses by the name of the service.</summary>
    [JsonPropertyName("services")] public Dictionary<string, string?>? Services { get; set; } = [];
    [JsonPropertyName("metadata")] public Dictionary<string, string?>? Metadata { get; set; } = [];

    [JsonIgnore]
    public bool IsValid =>
        !string.IsNullOrEmpty(Game) && !string.IsNullOrEmpty(Secret) && !string.IsNullOrEmpty(Version) && !string.IsNullOrEmpty(Platform)
        && Lifecycle != ManifestLifecycle.unknown;

    /// <summary>Empty for a build that the manifest does not know.</summary>
    public string GetKeyedAssetsContentTag(string buildIdentifier) =>
        KeyedAssets?.Find(version => version?.BuildIdentifier == buildIdentifier)?.ContentTag ?? "";
}

public sealed class KeyedAssetsVersion
{
    [JsonPropertyName("buildIdentifier")] public string? BuildIdentifier { get; set; }
    [JsonPropertyName("contentTag")] public string? ContentTag { get; set; }
}
