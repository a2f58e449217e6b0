/*
 * Answers reads from one package that came with the program and is shared by all readers. Open
 * picks a lookup function for the part asked for and wraps it in a Reader, whose members all go
 * through that function. A null from the lookup means that there is no such file.
 */
using MAVRO.Base.Files;
using MAVRO.Platform.Backend.Data;

namespace MAVRO.Backend.Ostrel;

/// <summary>What came with the program, in the places where the service would have put it: "client" holds the client manifest, "gamedata" the sections.</summary>
public sealed class ShippedGameData(Lazy<GameDataPackage> package, ClientIdentifier client, IReadOnlyDictionary<string, string> services)
{
    /// <summary>
    /// Building the package waits for the first lookup. If it fails, the Lazy keeps the exception
    /// and throws it again at each later one.
    /// </summary>
    public ShippedGameData(string folder, ClientIdentifier client, IReadOnlyDictionary<string, string> services)
        : this(new Lazy<GameDataPackage>(() => new(folder, client.Game, client.Version)), client, services) { }

    /// <summary>
    /// Any part but "gamedata" knows just the manifest, which is described anew at each lookup.
    /// </summary>
    public IAssetReader Open(string part) => new Reader(part == "gamedata"
        ? file => package.Value.Find(file)
        : file => file == GameDataPackage.ManifestFile ? package.Value.DescribeTo(client.Version, client.Platform, client.Secret, services) : null);

    private sealed class Reader(Func<string, byte[]?> find) : IAssetReader
    {
        /// <summary>
        /// ReadStream and ReadString come through here, so they throw for a missing file as well,
        /// while FileExists answers false.
        /// </summary>
        public byte[] Read(string path) => find(path) ?? throw new FileNotFoundException("Nothing shipped is named " + path, path);
        public bool FileExists(string path) => find(path) != null;
        public Stream ReadStream(string path) => new MemoryStream(Read(path), writable: false);
        public string ReadString(string path) => System.Text.Encoding.UTF8.GetString(Read(path));
    }
}
