/*
 * Holds the connection settings for the game-data service and turns them into the identifiers that
 * requests are made with. The fields start from the defaults written here, and MergeSettings lays
 * another instance over them, where blank texts change nothing. The two Make methods read the
 * fields at the moment of the call, so merge first: an identifier made earlier keeps the old
 * values.
 */
using MAVRO.App.Core;
using MAVRO.Base.Configuration;
using MAVRO.Platform.Backend;

namespace MAVRO.Backend.Ostrel;

/// <summary>Where the game-data service is, and as whom to ask it.</summary>
[Settings("mavro.ostrel.default")]
public sealed class DefaultOstrelSettings : ISettingsMergable<DefaultOstrelSettings>
{
    public string? Game, Secret;
    public string? Version = AppCore.Version;
    public DefaultOstrelSettingsPlatform.Kind Platform = DefaultOstrelSettingsPlatform.Current;

    /// <summary>A set of game data to use whatever the client manifest names.</summary>
    public string? ForcedGamedataReference;

    /// <summary>The folder of the service: among the files that last, and among those shipped.</summary>
    public string PersistantPath = "ostrel", BuiltinPath = "ostrel";
    public bool UseEncryption;
    public string HostnameManifests = LocalBackend.HostOf("data");
    public string HostnameGamedata = LocalBackend.HostOf("data");
    public string HostnameGamedataReferences = LocalBackend.HostOf("data");

    public void MergeSettings(DefaultOstrelSettings other)
    {
        Game = Merge(Game, other.Game);
        Secret = Merge(Secret, other.Secret);
        Version = Merge(Version, other.Version);
        ForcedGamedataReference = Merge(ForcedGamedataReference, other.ForcedGamedataReference);
        PersistantPath = Merge(PersistantPath, other.PersistantPath)!;
        BuiltinPath = Merge(BuiltinPath, other.BuiltinPath)!;
        HostnameManifests = Merge(HostnameManifests, other.HostnameManifests)!;
        HostnameGamedata = Merge(HostnameGamedata, other.HostnameGamedata)!;
        HostnameGamedataReferences = Merge(HostnameGamedataReferences, other.HostnameGamedataReferences)!;
        // A bool has no blank state, so the other side decides even if it never set the value:
        // true here and false there gives false.
        UseEncryption = other.UseEncryption;
    }

    /// <summary>
    /// Lets a layer replace a value but not clear it: "ostrel" merged with null or " " stays
    /// "ostrel".
    /// </summary>
    public static string? Merge(string? current, string? other) => string.IsNullOrWhiteSpace(other) ? current : other;

    public ClientIdentifier MakeClientIdentifier() =>
        new(Game ?? "", Version ?? "", DefaultOstrelSettingsPlatform.ToString(Platform), Secret ?? "", ClientIdentifier.NoVariant);

    /// <summary>
    /// Null means that nothing is forced. A text of spaces counts as nothing too.
    /// </summary>
    public GamedataIdentifier? MakeForcedGamedataIdentifier() =>
        string.IsNullOrWhiteSpace(ForcedGamedataReference) ? null : new(Game ?? "", ForcedGamedataReference);
}

/// <summary>The names that the service has for platforms.</summary>
public static class DefaultOstrelSettingsPlatform
{
    public const Kind Current = Kind.Android;

    public enum Kind { Default, Android, IOS, Standalone, Amazon }

    /// <summary>
    /// Default has no name of its own and falls through to "standalone".
    /// </summary>
    public static string ToString(Kind kind) => kind switch
    {
        Kind.Android => "android",
        Kind.IOS => "ios",
        Kind.Amazon => "amazon",
        _ => "standalone",
    };
}
