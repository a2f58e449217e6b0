/*
 * Lets calling code read, write and manage files through an object instead of the static File
 * class, so another implementation can stand in for the disk. SystemFile passes each call on to
 * the platform. Most methods take a path and do the whole job in one call; those that return a
 * stream or a writer leave it open, and the caller has to dispose it. GetInfo leads over to
 * IFileInfo, which keeps the path for repeated use.
 */
using System.Runtime.Versioning;
using System.Text;

namespace MAVRO.Base.Files;

/// <summary>What can be done with files, by path. Everything is as the platform does it, its errors too.</summary>
public interface IFile
{
    IFileInfo GetInfo(string fileName);
    /// <summary>
    /// Creates the file if it is missing, but not the folder it lies in.
    /// </summary>
    void AppendAllText(string path, string contents);
    void AppendAllText(string path, string contents, Encoding encoding);
    StreamWriter AppendText(string path);
    void Copy(string sourceFileName, string destFileName);
    void Copy(string sourceFileName, string destFileName, bool overwrite);
    FileStream Create(string path);
    FileStream Create(string path, int bufferSize);
    StreamWriter CreateText(string path);
    /// <summary>
    /// The attribute makes the analyzer warn callers that aren't limited to Windows, so it has to
    /// stand on the interface as well as on the implementation.
    /// </summary>
    [SupportedOSPlatform("windows")]
    void Decrypt(string path);
    void Delete(string path);
    [SupportedOSPlatform("windows")]
    void Encrypt(string path);
    bool Exists(string path);
    DateTime GetCreationTime(string path);
    DateTime GetCreationTimeUtc(string path);
    DateTime GetLastAccessTime(string path);
    DateTime GetLastAccessTimeUtc(string path);
    DateTime GetLastWriteTime(string path);
    DateTime GetLastWriteTimeUtc(string path);
    void Move(string sourceFileName, string destFileName);
    FileStream Open(string path, FileMode mode);
    FileStream Open(string path, FileMode mode, FileAccess access);
    FileStream Open(string path, FileMode mode, FileAccess access, FileShare share);
    FileStream OpenRead(string path);
    StreamReader OpenText(string path);
    FileStream OpenWrite(string path);
    byte[] ReadAllBytes(string path);
    string[] ReadAllLines(string path);
    string[] ReadAllLines(string path, Encoding encoding);
    string ReadAllText(string path, Encoding encoding);
    string ReadAllText(string path);
    /// <summary>
    /// The source takes the place of the destination, which must already exist. A null backup name
    /// means the old contents aren't kept.
    /// </summary>
    void Replace(string sourceFileName, string destinationFileName, string? destinationBackupFileName);
    void Replace(string sourceFileName, string destinationFileName, string? destinationBackupFileName, bool ignoreMetadataErrors);
    void SetCreationTime(string path, DateTime time);
    void SetCreationTimeUtc(string path, DateTime time);
    void SetLastAccessTime(string path, DateTime time);
    void SetLastAccessTimeUtc(string path, DateTime time);
    void SetLastWriteTime(string path, DateTime time);
    void SetLastWriteTimeUtc(string path, DateTime time);
    void WriteAllBytes(string path, byte[] bytes);
    void WriteAllLines(string path, string[] contents);
    void WriteAllLines(string path, string[] contents, Encoding encoding);
    void WriteAllText(string path, string contents);
    void WriteAllText(string path, string contents, Encoding encoding);
}
