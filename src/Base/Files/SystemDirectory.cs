/*
 * Implements IDirectory by handing each call to the static Directory class, with arguments,
 * results and exceptions unchanged. The exceptions to this are CreateDirectory and GetParent,
 * whose DirectoryInfo is wrapped so callers see only the interface. There is no state besides the
 * one shared instance, which GetWrapper hands out.
 */
namespace MAVRO.Base.Files;

/// <summary>The folders of this machine.</summary>
public sealed class SystemDirectory : IDirectory
{
    /// <summary>
    /// One instance is enough for all callers, because it holds no data.
    /// </summary>
    private static readonly SystemDirectory _wrapper = new();

    /// <summary>
    /// Private, so GetWrapper is the only way to get an instance from outside.
    /// </summary>
    private SystemDirectory() { }

    public static IDirectory GetWrapper() => _wrapper;

    /// <summary>
    /// An existing folder is no error: it is simply returned. Missing parent folders are created
    /// along the way.
    /// </summary>
    public IDirectoryInfo CreateDirectory(string path) => SystemDirectoryInfo.Wrap(Directory.CreateDirectory(path));
    public void Delete(string path) => Directory.Delete(path);
    public void Delete(string path, bool recursive) => Directory.Delete(path, recursive);
    public bool Exists(string path) => Directory.Exists(path);
    /// <summary>
    /// A missing path doesn't throw here: the platform answers with the start of 1601 in UTC,
    /// converted to local time. Check Exists first if that matters.
    /// </summary>
    public DateTime GetCreationTime(string path) => Directory.GetCreationTime(path);
    public DateTime GetCreationTimeUtc(string path) => Directory.GetCreationTimeUtc(path);
    public string GetCurrentDirectory() => Directory.GetCurrentDirectory();
    public string[] GetDirectories(string path, string searchPattern, SearchOption searchOption) => Directory.GetDirectories(path, searchPattern, searchOption);
    public string[] GetDirectories(string path, string searchPattern) => Directory.GetDirectories(path, searchPattern);
    /// <summary>
    /// Direct subfolders only; going deeper takes the overload with SearchOption.AllDirectories.
    /// </summary>
    public string[] GetDirectories(string path) => Directory.GetDirectories(path);
    public string GetDirectoryRoot(string path) => Directory.GetDirectoryRoot(path);
    public string[] GetFiles(string path) => Directory.GetFiles(path);
    public string[] GetFiles(string path, string searchPattern) => Directory.GetFiles(path, searchPattern);
    public string[] GetFiles(string path, string searchPattern, SearchOption searchOption) => Directory.GetFiles(path, searchPattern, searchOption);
    public string[] GetFileSystemEntries(string path) => Directory.GetFileSystemEntries(path);
    public string[] GetFileSystemEntries(string path, string searchPattern) => Directory.GetFileSystemEntries(path, searchPattern);
    public DateTime GetLastAccessTime(string path) => Directory.GetLastAccessTime(path);
    public DateTime GetLastAccessTimeUtc(string path) => Directory.GetLastAccessTimeUtc(path);
    public DateTime GetLastWriteTime(string path) => Directory.GetLastWriteTime(path);
    public DateTime GetLastWriteTimeUtc(string path) => Directory.GetLastWriteTimeUtc(path);
    public string[] GetLogicalDrives() => Directory.GetLogicalDrives();
    /// <summary>
    /// A null from the platform passes through Wrap as null.
    /// </summary>
    public IDirectoryInfo? GetParent(string path) => SystemDirectoryInfo.Wrap(Directory.GetParent(path));
    /// <summary>
    /// The destination is the folder's new full name, not the folder to put it in, and it must not
    /// exist yet.
    /// </summary>
    public void Move(string sourceDirName, string destDirName) => Directory.Move(sourceDirName, destDirName);
    public void SetCreationTime(string path, DateTime time) => Directory.SetCreationTime(path, time);
    public void SetCreationTimeUtc(string path, DateTime time) => Directory.SetCreationTimeUtc(path, time);
    /// <summary>
    /// Applies to the whole process, so relative paths used elsewhere resolve differently
    /// afterwards.
    /// </summary>
    public void SetCurrentDirectory(string path) => Directory.SetCurrentDirectory(path);
    public void SetLastAccessTime(string path, DateTime time) => Directory.SetLastAccessTime(path, time);
    public void SetLastAccessTimeUtc(string path, DateTime time) => Directory.SetLastAccessTimeUtc(path, time);
    public void SetLastWriteTime(string path, DateTime time) => Directory.SetLastWriteTime(path, time);
    public void SetLastWriteTimeUtc(string path, DateTime time) => Directory.SetLastWriteTimeUtc(path, time);
}
