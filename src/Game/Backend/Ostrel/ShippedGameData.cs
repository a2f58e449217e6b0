using System.Security.Cryptography;
using MAVRO.Core.Files;

namespace MAVRO.Backend.Ostrel;

/// <summary>
/// The game data that ships with the program, in the form in which the service would deliver it. Authors write plain files in one folder;
/// the manifests with their hashes are made of them here, so there is no step to forget after an edit.
/// </summary>
public sealed class ShippedGameData
{
    private readonly Lazy<Package> _gamedata, _client;

    /// <param name="folder">Holds a file for each section: <c>products.json</c> is the section "products".</param>
    public ShippedGameData(string folder, ClientIdentifier client, IReadOnlyDictionary<string, string> services)
    {
        _gamedata = new(() => Pack(folder, client));
        _client = new(() => new(new() { ["manifest.json"] = Describe(client, services) }));
    }

    /// <summary>What the service calls "gamedata", or for any other name its client manifest.</summary>
    public IAssetReader Open(string part) => part == "gamedata" ? _gamedata.Value : _client.Value;

    private static Package Pack(string folder, ClientIdentifier client)
    {
        var files = new Dictionary<string, byte[]>(StringComparer.OrdinalIgnoreCase);
        var manifest = new GamedataManifest { Game = client.Game, Spec = "1", Version = client.Version };
        if (!Directory.Exists(folder)) return new(files);
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var (name, bytes) = (Path.GetFileName(path).ToLowerInvariant(), File.ReadAllBytes(path));
            files[name] = bytes;
            manifest.Objects![Path.GetFileNameWithoutExtension(path)] = new() { Filename = name, Key = Hash(bytes) };
        }
        files["manifest.json"] = Write(manifest);
        return new(files);
    }

    private byte[] Describe(ClientIdentifier client, IReadOnlyDictionary<string, string> services) => Write(new ClientManifest
    {
        Game = client.Game,
        Secret = client.Secret,
        Version = client.Version,
        Platform = client.Platform,
        Lifecycle = ManifestLifecycle.production,
        Gamedata = _gamedata.Value.FileExists("manifest.json") ? Hash(_gamedata.Value.Read("manifest.json")) : "",
        Services = services.ToDictionary(service => service.Key, service => (string?)service.Value),
    });

    private static byte[] Write<T>(T record) => ((MemoryStream)OstrelJson.Serialize(record, new MemoryStream())).ToArray();
    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA1.HashData(bytes));

    private sealed class Package(Dictionary<string, byte[]> files) : IAssetReader
    {
        public byte[] Read(string path) => files.GetValueOrDefault(path) ?? throw new FileNotFoundException("Nothing shipped is named " + path, path);
        public bool FileExists(string path) => files.ContainsKey(path);
        public Stream ReadStream(string path) => new MemoryStream(Read(path), writable: false);
        public string ReadString(string path) => System.Text.Encoding.UTF8.GetString(Read(path));
    }
}
