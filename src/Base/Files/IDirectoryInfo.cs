/*
 * Describes one folder as an object that keeps its own path, adding navigation, listing and
 * creation to the members shared with files.
 */
namespace MAVRO.Base.Files;

/// <summary>One folder.</summary>
public interface IDirectoryInfo : IFileSystemInfo
{
    /// <summary>
    /// Null for a root folder, so a walk upwards ends here.
    /// </summary>
    IDirectoryInfo? Parent { get; }
    IDirectoryInfo Root { get; }
    void Create();
    /// <summary>
    /// The path is relative to this folder.
    /// </summary>
    IDirectoryInfo CreateSubdirectory(string path);
    void MoveTo(string destDirName);
    void Delete(bool recursive);
    IDirectoryInfo[] GetDirectories();
    IDirectoryInfo[] GetDirectories(string searchPattern);
    IDirectoryInfo[] GetDirectories(string searchPattern, SearchOption searchOption);
    IFileInfo[] GetFiles();
    IFileInfo[] GetFiles(string searchPattern, SearchOption searchOption);
    IFileInfo[] GetFiles(string searchPattern);
    IFileSystemInfo[] GetFileSystemInfos();
    IFileSystemInfo[] GetFileSystemInfos(string searchPattern);
}
