/*
 * Implements IFileInfo around a platform FileInfo. Instances come from Wrap, and files or folders
 * the platform returns are wrapped again, so callers see only interfaces. Names, times, deletion
 * and refreshing come from the base class, which holds the same FileInfo.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.Versioning;

namespace MAVRO.Base.Files;

/// <summary>A file of this machine.</summary>
public sealed class SystemFileInfo : SystemFileSystemInfo, IFileInfo
{
    /// <summary>
    /// Kept beside the base class's reference to reach members that only files have.
    /// </summary>
    private readonly FileInfo _info;

    private SystemFileInfo(FileInfo info) : base(info) => _info = info;

    /// <summary>
    /// Throws if the file doesn't exist. The value is remembered, so call Refresh after the file
    /// has grown.
    /// </summary>
    public long Length => _info.Length;
    public string? DirectoryName => _info.DirectoryName;
    public bool IsReadOnly { get => _info.IsReadOnly; set => _info.IsReadOnly = value; }
    public IDirectoryInfo? Directory => SystemDirectoryInfo.Wrap(_info.Directory);

    /// <summary>
    /// The attribute lets CopyTo and Replace return the result as non-null without a check.
    /// </summary>
    [return: NotNullIfNotNull(nameof(info))]
    public static IFileInfo? Wrap(FileInfo? info) => info == null ? null : new SystemFileInfo(info);

    /// <summary>
    /// Keeps the order and length of the array; null stays null.
    /// </summary>
    [return: NotNullIfNotNull(nameof(infos))]
    public static IFileInfo[]? Wrap(FileInfo[]? infos) => infos == null ? null : Array.ConvertAll(infos, info => Wrap(info));

    public StreamWriter AppendText() => _info.AppendText();
    /// <summary>
    /// The result stands for the copy, while this object goes on standing for the source.
    /// </summary>
    public IFileInfo CopyTo(string destFileName, bool overwrite) => Wrap(_info.CopyTo(destFileName, overwrite));
    public IFileInfo CopyTo(string destFileName) => Wrap(_info.CopyTo(destFileName));
    public FileStream Create() => _info.Create();
    public StreamWriter CreateText() => _info.CreateText();
    [SupportedOSPlatform("windows")]
    public void Decrypt() => _info.Decrypt();
    [SupportedOSPlatform("windows")]
    public void Encrypt() => _info.Encrypt();
    public void MoveTo(string destFileName) => _info.MoveTo(destFileName);
    public FileStream Open(FileMode mode, FileAccess access, FileShare share) => _info.Open(mode, access, share);
    public FileStream Open(FileMode mode, FileAccess access) => _info.Open(mode, access);
    /// <summary>
    /// Shares the file with no one while the stream is open.
    /// </summary>
    public FileStream Open(FileMode mode) => _info.Open(mode);
    public FileStream OpenRead() => _info.OpenRead();
    public StreamReader OpenText() => _info.OpenText();
    public FileStream OpenWrite() => _info.OpenWrite();
    /// <summary>
    /// The result stands for the destination, which now has this file's contents.
    /// </summary>
    public IFileInfo Replace(string destinationFileName, string? destinationBackupFileName) => Wrap(_info.Replace(destinationFileName, destinationBackupFileName));
    public IFileInfo Replace(string destinationFileName, string? destinationBackupFileName, bool ignoreMetadataErrors) => Wrap(_info.Replace(destinationFileName, destinationBackupFileName, ignoreMetadataErrors));
}
