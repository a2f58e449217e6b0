/*
 * Holds what files and folders have in common, so mixed listings can be handled through one type.
 */
namespace MAVRO.Base.Files;

/// <summary>One file or folder.</summary>
public interface IFileSystemInfo
{
    DateTime LastAccessTimeUtc { get; set; }
    DateTime LastAccessTime { get; set; }
    DateTime CreationTimeUtc { get; set; }
    DateTime CreationTime { get; set; }
    DateTime LastWriteTime { get; set; }
    DateTime LastWriteTimeUtc { get; set; }
    string Extension { get; }
    string Name { get; }
    bool Exists { get; }
    string FullName { get; }
    void Delete();
    /// <summary>
    /// Call it before reading values that may have changed on disk.
    /// </summary>
    void Refresh();
}
