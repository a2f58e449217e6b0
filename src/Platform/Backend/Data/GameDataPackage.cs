using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Data;

/// <summary>
/// The game data of a folder in the form in which a service delivers it: the files as they are, and a manifest that names each with its hash.
/// It is made whenever the program starts, so there is no step to forget after an edit.
/// </summary>
public sealed class GameDataPackage
{
    public const string ManifestFile = "manifest.json";

    /// <summary>Beside the folder: free texts for clients, such as who may send pictures.</summary>
    public const string MetadataFile = "metadata.json";

    private readonly Dictionary<string, byte[]> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly string _game;
    private readonly JsonObject _metadata;

    /// <param name="folder">Holds a file for each section: <c>products.json</c> is the section "products".</param>
    /// <param name="version">Of the program.</param>
    /// <param name="findNewer">A file that takes the place of the one in the folder, by name. It may have none.</param>
    public GameDataPackage(string folder, string game, string version, Func<string, byte[]?>? findNewer = null)
    {
        (_game, _metadata) = (game, ReadMetadata(Path.Combine(folder, "..", MetadataFile)));
        if (!Directory.Exists(folder)) return;
        var objects = new JsonObject();
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var file = Path.GetFileName(path).ToLowerInvariant();
            var bytes = findNewer?.Invoke(Path.GetFileName(path)) ?? File.ReadAllBytes(path);
            _files[file] = bytes;
            objects[Path.GetFileNameWithoutExtension(path)] = new JsonObject { ["filename"] = file, ["key"] = Hash(bytes) };
        }
        var manifest = Encoding.UTF8.GetBytes(new JsonObject
        {
            ["game"] = game,
            ["spec"] = "1",
            ["version"] = version,
            ["variant"] = "",
            ["experiment"] = "",
            ["objects"] = objects,
        }.ToJsonString());
        (_files[ManifestFile], Key) = (manifest, Hash(manifest));
    }

    /// <summary>The hash of the manifest, which names the whole set. Empty where there is no folder.</summary>
    public string Key { get; } = "";

    public byte[]? Find(string file) => _files.GetValueOrDefault(file);

    /// <summary>What a client of the game-data service is told: this game data, and where all else is.</summary>
    /// <param name="services">Addresses by name.</param>
    public byte[] DescribeTo(string version, string platform, string secret, IReadOnlyDictionary<string, string> services) => Encoding.UTF8.GetBytes(new JsonObject
    {
        ["game"] = _game,
        ["secret"] = secret,
        ["version"] = version,
        ["platform"] = platform,
        ["lifecycle"] = "production",
        ["gamedata"] = Key,
        ["addressables"] = new JsonArray(),
        ["services"] = new JsonObject(services.Select(service => KeyValuePair.Create(service.Key, (JsonNode?)service.Value))),
        ["metadata"] = _metadata.DeepClone(),
    }.ToJsonString());

    private static JsonObject ReadMetadata(string path)
    {
        if (!File.Exists(path)) return [];
        try { return JsonNode.Parse(File.ReadAllText(path))!.AsObject(); }
        catch (Exception e) when (e is JsonException or InvalidOperationException) { throw new InvalidDataException($"{MetadataFile}: {e.Message}", e); }
    }

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA1.HashData(bytes));
}
