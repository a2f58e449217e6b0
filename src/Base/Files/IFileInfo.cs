/*
 * Describes one file as an object that keeps its own path, adding size, opening, copying and
 * replacing to the members shared with folders. Streams, readers and writers handed out belong to
 * the caller, who disposes them.
 */
using System.Runtime.Versioning;

namespace MAVRO.Base.Files;

/// <summary>One file.</summary>
public interface IFileInfo : IFileSystemInfo
{
    long Length { get; }
    string? DirectoryName { get; }
    bool IsReadOnly { get; set; }
    /// <summary>
    /// Null where the platform gives no parent folder.
    /// </summary>
    IDirectoryInfo? Directory { get; }
    StreamWriter AppendText();
    IFileInfo CopyTo(string destFileName, bool overwrite);
    IFileInfo CopyTo(string destFileName);
    FileStream Create();
    StreamWriter CreateText();
    [SupportedOSPlatform("windows")]
    void Decrypt();
    [SupportedOSPlatform("windows")]
    void Encrypt();
    /// <summary>
    /// Afterwards this same object stands for the file at its new path.
    /// </summary>
    void MoveTo(string destFileName);
    FileStream Open(FileMode mode, FileAccess access, FileShare share);
    FileStream Open(FileMode mode, FileAccess access);
    FileStream Open(FileMode mode);
    FileStream OpenRead();
    StreamReader OpenText();
    FileStream OpenWrite();
    IFileInfo Replace(string destinationFileName, string? destinationBackupFileName);
    IFileInfo Replace(string destinationFileName, string? destinationBackupFileName, bool ignoreMetadataErrors);
}
