namespace MAVRO.Base.Files;

/// <summary>Reads shipped files below one folder of <see cref="AppFolders.Shipped"/>.</summary>
public sealed class AssetReader : IAssetReader
{
    private AssetReader(string root) => Root = root;

    /// <summary>The folder of this reader, relative to all shipped files.</summary>
    public string Root { get; }

    public static AssetReader MakeScoped(string root) => new(root);

    /// <summary>A reader for a folder of this one's. A path that begins with a slash starts at the shipped files again.</summary>
    public AssetReader ScopeTo(string path) => new(PathTo(path));

    public bool FileExists(string path) => File.Exists(Locate(path));
    public Stream ReadStream(string path) => File.OpenRead(Find(path));
    public string ReadString(string path) => File.ReadAllText(Find(path));

    private string PathTo(string path)
    {
        ArgumentNullException.ThrowIfNull(path);
        if (path.Length == 0) return Root;
        if (Root.Length == 0 || path[0] == '/') return path;
        return Root[^1] is '/' or '\\' ? Root + path : $"{Root}/{path}";
    }

    /// <summary>One answer for a missing file, whether or not its folder is there.</summary>
    private string Find(string path)
    {
        var place = Locate(path);
        return File.Exists(place) ? place : throw new FileNotFoundException($"There is no shipped file '{PathTo(path)}'.", place);
    }

    /// <summary>Where the file lies on this machine: never outside of the shipped ones.</summary>
    private string Locate(string path)
    {
        var parts = PathTo(path).Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Any(part => part is "." or ".." || part.Contains(':'))) throw new ArgumentException($"The path '{PathTo(path)}' leads out of the shipped files.", nameof(path));
        return Path.Combine([AppFolders.Shipped, .. parts]);
    }
}
