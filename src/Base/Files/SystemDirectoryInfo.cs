/*
 * Implements IDirectoryInfo around a platform DirectoryInfo. Instances come from Wrap, and
 * whatever folder or file object the platform returns is wrapped again before it goes out, so
 * callers can move through the tree using interfaces alone. Names, times and refreshing come from
 * the base class.
 */
using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Base.Files;

/// <summary>A folder of this machine.</summary>
public sealed class SystemDirectoryInfo : SystemFileSystemInfo, IDirectoryInfo
{
    /// <summary>
    /// The same object that the base class holds under its general type, so a Refresh there also
    /// shows here.
    /// </summary>
    private readonly DirectoryInfo _info;

    private SystemDirectoryInfo(DirectoryInfo info) : base(info) => _info = info;

    public IDirectoryInfo? Parent => Wrap(_info.Parent);
    public IDirectoryInfo Root => Wrap(_info.Root);

    /// <summary>
    /// The attribute tells the compiler that a non-null argument gives a non-null result; that is
    /// why Root can return the result without a null check.
    /// </summary>
    [return: NotNullIfNotNull(nameof(info))]
    public static IDirectoryInfo? Wrap(DirectoryInfo? info) => info == null ? null : new SystemDirectoryInfo(info);

    /// <summary>
    /// Builds a new array in the same order; a null array stays null.
    /// </summary>
    [return: NotNullIfNotNull(nameof(infos))]
    public static IDirectoryInfo[]? Wrap(DirectoryInfo[]? infos) => infos == null ? null : Array.ConvertAll(infos, info => Wrap(info));

    public void Create() => _info.Create();
    public IDirectoryInfo CreateSubdirectory(string path) => Wrap(_info.CreateSubdirectory(path));
    public void MoveTo(string destDirName) => _info.MoveTo(destDirName);
    public void Delete(bool recursive) => _info.Delete(recursive);
    public IDirectoryInfo[] GetDirectories() => Wrap(_info.GetDirectories());
    public IDirectoryInfo[] GetDirectories(string searchPattern) => Wrap(_info.GetDirectories(searchPattern));
    public IDirectoryInfo[] GetDirectories(string searchPattern, SearchOption searchOption) => Wrap(_info.GetDirectories(searchPattern, searchOption));
    public IFileInfo[] GetFiles() => SystemFileInfo.Wrap(_info.GetFiles());
    public IFileInfo[] GetFiles(string searchPattern, SearchOption searchOption) => SystemFileInfo.Wrap(_info.GetFiles(searchPattern, searchOption));
    public IFileInfo[] GetFiles(string searchPattern) => SystemFileInfo.Wrap(_info.GetFiles(searchPattern));
    /// <summary>
    /// Entries come back as plain SystemFileSystemInfo objects, so they can't be cast to IFileInfo
    /// or IDirectoryInfo. Use GetFiles or GetDirectories when those are needed.
    /// </summary>
    public IFileSystemInfo[] GetFileSystemInfos() => SystemFileSystemInfo.Wrap(_info.GetFileSystemInfos());
    public IFileSystemInfo[] GetFileSystemInfos(string searchPattern) => SystemFileSystemInfo.Wrap(_info.GetFileSystemInfos(searchPattern));
}
