/*
 * Turns relative names into folders and files below one parent folder, and creates or deletes
 * them. Every public method goes through GetStorageLocationDirectory, which relies on Below to
 * refuse a name that climbs out. Only the create and delete methods touch the disk.
 */
namespace MAVRO.Base.Files;

/// <summary>Folders for stored things, all strictly below one parent: no name leads out of it.</summary>
public sealed class PersistentDataPathUtility(string parentPath)
{
    public PersistentDataPathUtility() : this(AppFolders.Persistent) { }

    /// <summary>
    /// Made absolute once, so a later change of the current directory doesn't move it.
    /// </summary>
    public string ParentPath { get; } = Path.GetFullPath(parentPath);

    public string GetStorageLocationDirectory(string subdirectory)
    {
        // Path.Combine would drop the parent if given a rooted path.
        if (Path.IsPathRooted(subdirectory)) throw new ArgumentException($"The subdirectory must be a relative path. value={subdirectory}");
        return FileUtility.ConvertToPathWithForwardSlashes(Below(ParentPath, subdirectory));
    }

    /// <summary>Makes the folder, not the file.</summary>
    public string CreateStorageLocation(string subdirectory, string filename)
    {
        var directory = GetStorageLocationDirectory(subdirectory);
        if (string.IsNullOrEmpty(filename)) throw new ArgumentException($"The filename must exist. value={filename}");
        // Checked before the folder is made, so a refused filename leaves nothing behind.
        var file = Below(directory, filename);
        Directory.CreateDirectory(directory);
        return FileUtility.ConvertToPathWithForwardSlashes(file);
    }

    /// <summary>With everything in it. False if there is none.</summary>
    public bool DeleteStorageLocation(string subdirectory)
    {
        var directory = GetStorageLocationDirectory(subdirectory);
        if (!Directory.Exists(directory)) return false;
        Directory.Delete(directory, recursive: true);
        return true;
    }

    private static string Below(string parent, string name)
    {
        var path = Path.GetFullPath(Path.Combine(parent, name));
        // The separator at the end matters: with parent "/data", the name "../database" gives
        // "/database", which starts with "/data" but not with "/data/". The parent itself fails
        // too, so "." is refused.
        return path.StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(parent)) + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{name}' doesn't lie below {parent}.");
    }
}
