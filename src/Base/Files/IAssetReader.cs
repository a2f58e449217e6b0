namespace MAVRO.Base.Files;

/// <summary>Reads files shipped with the program, by path below the folder of the reader.</summary>
public interface IAssetReader
{
    bool FileExists(string path);

    /// <summary>The caller closes the stream.</summary>
    Stream ReadStream(string path);
    string ReadString(string path);
}
