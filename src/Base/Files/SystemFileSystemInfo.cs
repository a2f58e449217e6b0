/*
 * Implements the members common to files and folders around a platform FileSystemInfo, and is the
 * base of SystemFileInfo and SystemDirectoryInfo. The platform object reads its state from disk on
 * first use and then remembers it, so values can be out of date until Refresh is called. It is
 * also used directly, for the entries of mixed listings.
 */
using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Base.Files;

/// <summary>A file or folder of this machine, as it was when last refreshed.</summary>
public class SystemFileSystemInfo : IFileSystemInfo
{
    private readonly FileSystemInfo _wrappedInfo;

    /// <summary>
    /// Only derived classes in this assembly can call it; others go through Wrap.
    /// </summary>
    private protected SystemFileSystemInfo(FileSystemInfo info) => _wrappedInfo = info;

    /// <summary>
    /// Reading may give a remembered value, but setting writes to the disk at once.
    /// </summary>
    public DateTime LastAccessTimeUtc { get => _wrappedInfo.LastAccessTimeUtc; set => _wrappedInfo.LastAccessTimeUtc = value; }
    public DateTime LastAccessTime { get => _wrappedInfo.LastAccessTime; set => _wrappedInfo.LastAccessTime = value; }
    public DateTime CreationTimeUtc { get => _wrappedInfo.CreationTimeUtc; set => _wrappedInfo.CreationTimeUtc = value; }
    public DateTime CreationTime { get => _wrappedInfo.CreationTime; set => _wrappedInfo.CreationTime = value; }
    public DateTime LastWriteTime { get => _wrappedInfo.LastWriteTime; set => _wrappedInfo.LastWriteTime = value; }
    public DateTime LastWriteTimeUtc { get => _wrappedInfo.LastWriteTimeUtc; set => _wrappedInfo.LastWriteTimeUtc = value; }
    /// <summary>
    /// Includes the dot, as in ".txt".
    /// </summary>
    public string Extension => _wrappedInfo.Extension;
    public string Name => _wrappedInfo.Name;
    /// <summary>
    /// Remembered as well: a file created after the first reading stays false until Refresh.
    /// </summary>
    public bool Exists => _wrappedInfo.Exists;
    public string FullName => _wrappedInfo.FullName;

    [return: NotNullIfNotNull(nameof(info))]
    public static IFileSystemInfo? Wrap(FileSystemInfo? info) => info == null ? null : new SystemFileSystemInfo(info);

    [return: NotNullIfNotNull(nameof(infos))]
    public static IFileSystemInfo[]? Wrap(FileSystemInfo[]? infos) => infos == null ? null : Array.ConvertAll(infos, info => Wrap(info));

    /// <summary>
    /// Goes to the platform's own method for a file or a folder; a folder must be empty.
    /// </summary>
    public void Delete() => _wrappedInfo.Delete();
    public void Refresh() => _wrappedInfo.Refresh();
}
