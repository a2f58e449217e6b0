/*
 * Implements IFile by handing each call to the static File class, with arguments, results and
 * exceptions unchanged. GetInfo differs: it builds a FileInfo and wraps it, so callers see only
 * the interface. There is no state besides the one shared instance, which GetWrapper hands out.
 * Open streams belong to the caller.
 */
using System.Runtime.Versioning;
using System.Text;

namespace MAVRO.Base.Files;

/// <summary>The files of this machine.</summary>
public sealed class SystemFile : IFile
{
    /// <summary>
    /// Shared by all callers, which works because it has no data of its own.
    /// </summary>
    private static readonly SystemFile _wrapper = new();

    /// <summary>
    /// Keeps outside code from making further instances.
    /// </summary>
    private SystemFile() { }

    public static IFile GetWrapper() => _wrapper;

    /// <summary>
    /// Building a FileInfo doesn't need the file to exist; for a missing one, Exists on the result
    /// is false.
    /// </summary>
    public IFileInfo GetInfo(string fileName) => SystemFileInfo.Wrap(new FileInfo(fileName));
    /// <summary>
    /// Without an encoding the text is written as UTF-8 with no byte order mark.
    /// </summary>
    public void AppendAllText(string path, string contents) => File.AppendAllText(path, contents);
    public void AppendAllText(string path, string contents, Encoding encoding) => File.AppendAllText(path, contents, encoding);
    public StreamWriter AppendText(string path) => File.AppendText(path);
    /// <summary>
    /// Throws if the destination exists; only the overload with overwrite set to true replaces it.
    /// </summary>
    public void Copy(string sourceFileName, string destFileName) => File.Copy(sourceFileName, destFileName);
    public void Copy(string sourceFileName, string destFileName, bool overwrite) => File.Copy(sourceFileName, destFileName, overwrite);
    /// <summary>
    /// An existing file is emptied, not refused.
    /// </summary>
    public FileStream Create(string path) => File.Create(path);
    public FileStream Create(string path, int bufferSize) => File.Create(path, bufferSize);
    public StreamWriter CreateText(string path) => File.CreateText(path);
    [SupportedOSPlatform("windows")]
    public void Decrypt(string path) => File.Decrypt(path);
    /// <summary>
    /// A missing file is no error, but a missing folder in the path is.
    /// </summary>
    public void Delete(string path) => File.Delete(path);
    [SupportedOSPlatform("windows")]
    public void Encrypt(string path) => File.Encrypt(path);
    /// <summary>
    /// False for a folder, and also when the path is invalid or can't be read, so false doesn't
    /// prove that the name is free.
    /// </summary>
    public bool Exists(string path) => File.Exists(path);
    public DateTime GetCreationTime(string path) => File.GetCreationTime(path);
    public DateTime GetCreationTimeUtc(string path) => File.GetCreationTimeUtc(path);
    public DateTime GetLastAccessTime(string path) => File.GetLastAccessTime(path);
    public DateTime GetLastAccessTimeUtc(string path) => File.GetLastAccessTimeUtc(path);
    public DateTime GetLastWriteTime(string path) => File.GetLastWriteTime(path);
    public DateTime GetLastWriteTimeUtc(string path) => File.GetLastWriteTimeUtc(path);
    /// <summary>
    /// Throws if the destination exists, as this overload never overwrites.
    /// </summary>
    public void Move(string sourceFileName, string destFileName) => File.Move(sourceFileName, destFileName);
    /// <summary>
    /// Opens for reading and writing, or just writing with FileMode.Append, and shares the file
    /// with no one until the stream is closed. Take the overload with FileShare to let others in.
    /// </summary>
    public FileStream Open(string path, FileMode mode) => File.Open(path, mode);
    public FileStream Open(string path, FileMode mode, FileAccess access) => File.Open(path, mode, access);
    public FileStream Open(string path, FileMode mode, FileAccess access, FileShare share) => File.Open(path, mode, access, share);
    /// <summary>
    /// Others may read the file at the same time.
    /// </summary>
    public FileStream OpenRead(string path) => File.OpenRead(path);
    public StreamReader OpenText(string path) => File.OpenText(path);
    /// <summary>
    /// Starts at the beginning without emptying the file: writing 3 bytes over a file of 10 leaves
    /// the last 7 as they were. Use Create for a fresh file.
    /// </summary>
    public FileStream OpenWrite(string path) => File.OpenWrite(path);
    public byte[] ReadAllBytes(string path) => File.ReadAllBytes(path);
    public string[] ReadAllLines(string path) => File.ReadAllLines(path);
    public string[] ReadAllLines(string path, Encoding encoding) => File.ReadAllLines(path, encoding);
    /// <summary>
    /// A byte order mark in the file takes precedence over the encoding given.
    /// </summary>
    public string ReadAllText(string path, Encoding encoding) => File.ReadAllText(path, encoding);
    public string ReadAllText(string path) => File.ReadAllText(path);
    public void Replace(string sourceFileName, string destinationFileName, string? destinationBackupFileName) => File.Replace(sourceFileName, destinationFileName, destinationBackupFileName);
    public void Replace(string sourceFileName, string destinationFileName, string? destinationBackupFileName, bool ignoreMetadataErrors) => File.Replace(sourceFileName, destinationFileName, destinationBackupFileName, ignoreMetadataErrors);
    public void SetCreationTime(string path, DateTime time) => File.SetCreationTime(path, time);
    public void SetCreationTimeUtc(string path, DateTime time) => File.SetCreationTimeUtc(path, time);
    public void SetLastAccessTime(string path, DateTime time) => File.SetLastAccessTime(path, time);
    public void SetLastAccessTimeUtc(string path, DateTime time) => File.SetLastAccessTimeUtc(path, time);
    public void SetLastWriteTime(string path, DateTime time) => File.SetLastWriteTime(path, time);
    public void SetLastWriteTimeUtc(string path, DateTime time) => File.SetLastWriteTimeUtc(path, time);
    public void WriteAllBytes(string path, byte[] bytes) => File.WriteAllBytes(path, bytes);
    /// <summary>
    /// Each line gets a line ending, the last one too.
    /// </summary>
    public void WriteAllLines(string path, string[] contents) => File.WriteAllLines(path, contents);
    public void WriteAllLines(string path, string[] contents, Encoding encoding) => File.WriteAllLines(path, contents, encoding);
    /// <summary>
    /// Replaces the whole contents of an existing file.
    /// </summary>
    public void WriteAllText(string path, string contents) => File.WriteAllText(path, contents);
    public void WriteAllText(string path, string contents, Encoding encoding) => File.WriteAllText(path, contents, encoding);
}
