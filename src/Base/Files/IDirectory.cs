/*
 * Lets calling code reach folders through an object instead of the static Directory class, so
 * another implementation can stand in for the disk. SystemDirectory passes each call on to the
 * platform. Paths go in as strings; the listing methods return plain path strings too, while
 * CreateDirectory and GetParent give an IDirectoryInfo to go on working with.
 */
namespace MAVRO.Base.Files;

/// <summary>What can be done with folders, by path. Everything is as the platform does it, its errors too.</summary>
public interface IDirectory
{
    IDirectoryInfo CreateDirectory(string path);
    /// <summary>
    /// Works only on an empty folder; one with contents needs the overload with recursive set to
    /// true.
    /// </summary>
    void Delete(string path);
    void Delete(string path, bool recursive);
    bool Exists(string path);
    DateTime GetCreationTime(string path);
    DateTime GetCreationTimeUtc(string path);
    string GetCurrentDirectory();
    string[] GetDirectories(string path, string searchPattern, SearchOption searchOption);
    string[] GetDirectories(string path, string searchPattern);
    string[] GetDirectories(string path);
    string GetDirectoryRoot(string path);
    string[] GetFiles(string path);
    string[] GetFiles(string path, string searchPattern);
    string[] GetFiles(string path, string searchPattern, SearchOption searchOption);
    string[] GetFileSystemEntries(string path);
    string[] GetFileSystemEntries(string path, string searchPattern);
    DateTime GetLastAccessTime(string path);
    DateTime GetLastAccessTimeUtc(string path);
    DateTime GetLastWriteTime(string path);
    DateTime GetLastWriteTimeUtc(string path);
    string[] GetLogicalDrives();
    /// <summary>
    /// Null when the path is already a root, such as "/".
    /// </summary>
    IDirectoryInfo? GetParent(string path);
    void Move(string sourceDirName, string destDirName);
    void SetCreationTime(string path, DateTime time);
    void SetCreationTimeUtc(string path, DateTime time);
    void SetCurrentDirectory(string path);
    void SetLastAccessTime(string path, DateTime time);
    void SetLastAccessTimeUtc(string path, DateTime time);
    void SetLastWriteTime(string path, DateTime time);
    void SetLastWriteTimeUtc(string path, DateTime time);
}
