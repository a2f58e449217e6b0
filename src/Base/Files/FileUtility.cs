/*
 * Converts paths between slash styles and between absolute and working-directory-relative form,
 * and lists, moves and copies folders. The path conversions accept null and give an empty text;
 * those with a fixSlashesToMatchSystem switch end in Fix. Failures are treated differently:
 * GetFiles logs a folder it can't list and goes on, while moving and copying let exceptions reach
 * the caller.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Reflection;

namespace MAVRO.Base.Files;

/// <summary>Slashes, listings and copies of folders.</summary>
public static class FileUtility
{
    private const string AssetFolder = "Assets", IgnoredEnding = ".meta";
    private static readonly string[] _remoteSchemes = ["http://", "https://", "ftp://"];
    private static Log Log => AppLegacyLoggers.Instance.Utilities;

    public static string ConvertToPathWithBackSlashes(string? path) => path?.Replace('/', '\\') ?? "";
    public static string ConvertToPathWithForwardSlashes(string? path) => path?.Replace('\\', '/') ?? "";
    /// <summary>
    /// On Windows this turns forward slashes into backslashes. On Linux both separators are the
    /// forward slash, so nothing changes and backslashes stay.
    /// </summary>
    public static string ConvertSlashesToSystemSeperatorChar(string? path) => path?.Replace(Path.AltDirectorySeparatorChar, Path.DirectorySeparatorChar) ?? "";

    /// <summary>
    /// Anything that doesn't begin with one of the listed schemes counts as local, including null
    /// and an empty text.
    /// </summary>
    public static bool IsLocalPath(string? path)
    {
        var converted = ConvertToPathWithForwardSlashes(path);
        return !Array.Exists(_remoteSchemes, scheme => converted.StartsWith(scheme, StringComparison.Ordinal));
    }

    /// <summary>A rooted second path replaces the first.</summary>
    public static string CombinePaths(string pathA, string pathB, bool fixSlashesToMatchSystem) => Fix(Path.Combine(pathA, pathB), fixSlashesToMatchSystem);

    /// <summary>As seen from the working directory.</summary>
    public static string ConvertAbsolutePathToAssetFolderRelativePath(string? absolutePath, bool fixSlashesToMatchSystem)
    {
        if (string.IsNullOrEmpty(absolutePath)) return "";
        if (!Path.IsPathRooted(absolutePath)) Log.Warning($"The parsed in path '{absolutePath}' is not rooted, a rooted path is expected for this convertion.");
        // The separator at the end marks the working directory as a folder. Without it the last
        // name would be dropped as if it were a file: from /work/game/, the path
        // /work/game/Assets/a.txt becomes Assets/a.txt, but from /work/game it would become
        // game/Assets/a.txt.
        var here = new Uri(Directory.GetCurrentDirectory() + Path.DirectorySeparatorChar);
        return Fix(here.MakeRelativeUri(new Uri(here, absolutePath)).ToString(), fixSlashesToMatchSystem);
    }

    public static string ConvertAssetFolderRelativePathToAbsolutePath(string? path, bool fixSlashesToMatchSystem)
    {
        if (string.IsNullOrEmpty(path)) return "";
        if (Path.IsPathRooted(path))
        {
            Log.Warning($"The parsed in path '{path}' is already rooted.");
            return Fix(path, fixSlashesToMatchSystem);
        }
        // An unexpected start is only logged; the path is still joined to the working directory.
        if (!path.StartsWith(AssetFolder, StringComparison.Ordinal)) Log.Warning($"The parsed in path '{path}' does not start with '{AssetFolder}' which is expected for this path convertion.");
        return CombinePaths(Directory.GetCurrentDirectory(), path, fixSlashesToMatchSystem);
    }

    /// <summary>Level by level, while you walk it. A folder that can't be listed is logged and passed over.</summary>
    public static IEnumerable<string> GetFiles(string directoryPath, string fileSearchPattern)
    {
        // First in, first out gives the order by level: the files of a folder come before those of
        // its subfolders. As an iterator, nothing runs until the caller starts to enumerate.
        var waiting = new Queue<string>([directoryPath]);
        while (waiting.TryDequeue(out var directory))
        {
            foreach (var below in List(() => Directory.GetDirectories(directory))) waiting.Enqueue(below);
            foreach (var file in List(() => Directory.GetFiles(directory, fileSearchPattern))) yield return file;
        }
    }

    /// <summary>Also where only the letter case changes and the file system doesn't see a difference.</summary>
    public static void MoveDirectory(string path, string newPath)
    {
        // Paths that differ only in letter case may name the same folder, and a direct move onto
        // itself would fail. The detour through a temporary name makes the second move a real one.
        if (string.Equals(path, newPath, StringComparison.CurrentCultureIgnoreCase))
        {
            // Trimming the separator keeps the temporary name next to the folder: "/a/b/" becomes
            // "/a/b.x", not "/a/b/.x", which would lie inside the folder being moved.
            var between = $"{path.TrimEnd(Path.DirectorySeparatorChar)}.{Path.GetRandomFileName()}"; // beside it: a move to another disk fails
            Directory.Move(path, between);
            path = between;
        }
        Directory.Move(path, newPath);
    }

    public static List<FileInfo> GetAllFilesInDirectoryRecursive(string path)
    {
        var directory = new DirectoryInfo(path);
        return directory.Exists ? [.. directory.GetFiles("*.*", SearchOption.AllDirectories)] : [];
    }

    /// <summary>
    /// IsSubclassOf leaves out the type itself and, if an interface is given, the classes that
    /// implement it.
    /// </summary>
    public static Type[] GetAllDerivedTypes(AppDomain domain, Type aType) => [.. domain.GetAssemblies().SelectMany(ReflectionWrapper.GetTypes).Where(type => type.IsSubclassOf(aType))];

    /// <summary>Never writes over a file that is there.</summary>
    public static void DirectoryCopy(string sourceDirName, string destDirName, bool copySubDirs)
    {
        var source = new DirectoryInfo(sourceDirName);
        if (!source.Exists) throw new DirectoryNotFoundException($"Source directory does not exist or could not be found: {sourceDirName}");
        var below = source.GetDirectories(); // before the copy is made, which may lie inside
        Directory.CreateDirectory(destDirName);
        // CopyTo throws if the target exists, which ends the whole copy; files copied before that
        // stay. Files ending in .meta are left behind at each level.
        foreach (var file in source.GetFiles())
            if (file.Extension != IgnoredEnding) file.CopyTo(Path.Combine(destDirName, file.Name));
        if (!copySubDirs) return;
        foreach (var directory in below) DirectoryCopy(directory.FullName, Path.Combine(destDirName, directory.Name), copySubDirs);
    }

    /// <summary>The same, but a source that isn't there is no error.</summary>
    public static void DirectoryCopySafe(string sourceDirName, string destDirName, bool copySubDirs)
    {
        if (Directory.Exists(sourceDirName)) DirectoryCopy(sourceDirName, destDirName, copySubDirs);
    }

    private static string Fix(string path, bool fixSlashes) => fixSlashes ? ConvertSlashesToSystemSeperatorChar(path) : path;

    /// <summary>
    /// Takes the listing as a function so that its exceptions arise inside this try. GetFiles can't
    /// catch them around its own yield, because C# forbids yield return in a try with a catch.
    /// Other kinds of exception pass through to the caller.
    /// </summary>
    private static string[] List(Func<string[]> list)
    {
        try { return list(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorFormat("{0}", e);
            return [];
        }
    }
}
