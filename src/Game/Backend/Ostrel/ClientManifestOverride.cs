/*
 * Holds text that is to stand in for fields of a client manifest, in a serialized form that is
 * read through properties and a mutable form for editing. SaveOverride copies the mutable form
 * into a new serialized one, keeps that in memory and writes it as JSON in the background. The
 * handler has no way back from the disk: LoadOverride gives null, and OverrideManifest returns the
 * manifest it was given. The static Apply methods merge one value at a time, with the own value
 * winning over the real one.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Base.Work;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Backend.Ostrel;

/// <summary>Fields of the client manifest that a developer wants otherwise.</summary>
public sealed class ClientManifestOverride
{
    [ForceSerialized, SerializedAs("game")] private string _game = "";
    [ForceSerialized, SerializedAs("secret")] private string _secret = "";
    [ForceSerialized, SerializedAs("version")] private string _version = "";
    [ForceSerialized, SerializedAs("platform")] private string _platform = "";
    [ForceSerialized, SerializedAs("lifecycle")] private string _lifecycle = "";
    [ForceSerialized, SerializedAs("gameData")] private string _gameData = "";
    [ForceSerialized, SerializedAs("experiment")] private string? _experiment = "";
    [ForceSerialized, SerializedAs("assetBundle")] private string _assetBundle = "";

    /// <summary>
    /// Has to be spelled out, because the constructor below does away with the implicit one.
    /// </summary>
    public ClientManifestOverride() { }

    public ClientManifestOverride(MutableClientManifestOverride from)
    {
        _game = from.Game;
        _secret = from.Secret;
        _version = from.Version;
        _platform = from.Platform;
        _lifecycle = from.Lifecycle;
        _gameData = from.GameData;
        // The mutable form has no experiment to copy. IsEnabled takes null and empty text alike,
        // so this does not switch the override on.
        _experiment = null;
        _assetBundle = from.AssetBundle;
    }

    public string Game => _game;
    public string Secret => _secret;
    public string Version => _version;
    public string Platform => _platform;
    public string Lifecycle => _lifecycle;
    public string GameData => _gameData;
    public string? Experiment => _experiment;
    public string AssetBundle => _assetBundle;

    /// <summary>
    /// One field with text is enough, so an override of the version alone counts as enabled.
    /// </summary>
    public bool IsEnabled => new[] { _game, _secret, _version, _platform, _lifecycle, _gameData, _experiment, _assetBundle }.Any(text => !string.IsNullOrEmpty(text));

    /// <summary>
    /// Empty text means that nothing is overridden: "2.1" over "2.0" gives "2.1", and "" over "2.0"
    /// gives "2.0". The own text must not be null.
    /// </summary>
    public static string Apply(string own, string real) => own.Length > 0 ? own : real;

    /// <summary>
    /// Text that names no lifecycle is passed over without an error: "QA" over production gives qa,
    /// while "live" over production stays production. Numbers are parsed as well, so "5" gives
    /// production.
    /// </summary>
    public static ManifestLifecycle Apply(string own, ManifestLifecycle real) =>
        Enum.TryParse<ManifestLifecycle>(own, ignoreCase: true, out var lifecycle) ? lifecycle : real;

    /// <summary>A new map, in which our entries count more.</summary>
    public static Dictionary<string, string>? Apply(Dictionary<string, string>? own, Dictionary<string, string>? real)
    {
        // With one side missing the other comes back as the same instance, not as a copy, so
        // changing the result would change the argument. With both missing the result is null.
        if (own == null || real == null) return own ?? real;
        // Starts from a copy, so the real map stays untouched. Own {b:3, c:4} over real {a:1, b:2}
        // gives {a:1, b:3, c:4}.
        var both = new Dictionary<string, string>(real);
        foreach (var (key, text) in own) both[key] = text;
        return both;
    }
}

/// <summary>A <see cref="ClientManifestOverride"/> that a developer is still filling in.</summary>
public sealed class MutableClientManifestOverride
{
    public string Game = "", Secret = "", Version = "", Platform = "", Lifecycle = "", GameData = "", AssetBundle = "";

    public MutableClientManifestOverride() { }

    /// <summary>
    /// Takes a copy to edit, so changes reach the source neither here nor on saving, which makes a
    /// new override again. The experiment is not carried over.
    /// </summary>
    public MutableClientManifestOverride(ClientManifestOverride from)
    {
        Game = from.Game;
        Secret = from.Secret;
        Version = from.Version;
        Platform = from.Platform;
        Lifecycle = from.Lifecycle;
        GameData = from.GameData;
        AssetBundle = from.AssetBundle;
    }

    public bool IsEnabled => new[] { Game, Secret, Version, Platform, Lifecycle, GameData, AssetBundle }.All(text => text.Length > 0);

    /// <summary>
    /// Compares the seven texts exactly, including case. The experiment is left out, so an override
    /// that differs only there counts as equal.
    /// </summary>
    public bool IsEqual(ClientManifestOverride other) =>
        (Game, Secret, Version, Platform, Lifecycle, GameData, AssetBundle)
        == (other.Game, other.Secret, other.Version, other.Platform, other.Lifecycle, other.GameData, other.AssetBundle);
}

/// <summary>Keeps an override for developers. It is saved, and never applied.</summary>
public sealed class ClientManifestOverrideHandler
{
    public const string StorageFolder = "ostrel", StorageFilename = "manifestoverride";

    /// <summary>
    /// Built at the first save, inside the try of Write, so that a failure to build it is logged
    /// too. Lazy remembers an exception of its factory, so such a failure comes back at each later
    /// save.
    /// </summary>
    private readonly Lazy<FileStorage> _persistentDataStorage = new(() =>
        new(Path.Combine(AppFolders.Persistent, StorageFolder), new Log(LogChannels.Engine("storage", LogLevel.Error | LogLevel.Warning | LogLevel.Info))));

    /// <summary>The one saved last.</summary>
    public ClientManifestOverride? ClientManifestOverride { get; private set; }

    /// <summary>Saved ones are for reading, not for use.</summary>
    public ClientManifestOverride? LoadOverride(bool forceReload) => null;

    /// <summary>Leaves the manifest as it is.</summary>
    public ClientManifest OverrideManifest(ClientManifest manifest) => manifest;

    /// <summary>On its way to the disk when this returns. What goes wrong is logged.</summary>
    public void SaveOverride(MutableClientManifestOverride changed)
    {
        // A copy, so that further editing of the argument changes neither this property nor the
        // text that is written.
        ClientManifestOverride = new(changed);
        // Serializing still runs on the caller, outside the try of Write: an exception from it
        // reaches whoever saves. Only the writing goes on unawaited.
        Write(JsonApi.Serialize(ClientManifestOverride)!).LetGo();
    }

    /// <summary>
    /// Has to catch everything itself, because nobody awaits the task and an exception would go
    /// unseen.
    /// </summary>
    private async Task Write(string text)
    {
        try { await _persistentDataStorage.Value.WriteTransactional(StorageFilename, Convert.ToStream(text), CancellationToken.None).ConfigureAwait(false); }
        catch (Exception e) { EngineLog.Error(e.ToString()); }
    }
}
