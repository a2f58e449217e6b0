using System.Text;

namespace MAVRO.Base.Storage;

/// <summary>Texts and bytes as streams, and back.</summary>
public static class Convert
{
    /// <summary>Far beyond any text of the game. A longer one is no text, and would fill the memory.</summary>
    public const int LongestText = 64 * 1024 * 1024;

    private static readonly UTF8Encoding _utf8 = new(encoderShouldEmitUTF8Identifier: false);

    public static Stream ToStream(string text, Encoding? encoding = null) => new MemoryStream((encoding ?? _utf8).GetBytes(text));
    public static Stream ToStream(byte[] bytes) => new MemoryStream(bytes);

    /// <summary>From where the stream stands to its end. A mark at the start that tells the encoding counts more than the one given.</summary>
    public static string ToString(Stream stream, bool leaveOpen, Encoding? encoding = null)
    {
        using var reader = new StreamReader(stream, encoding ?? _utf8, detectEncodingFromByteOrderMarks: true, bufferSize: 1024, leaveOpen);
        var text = new StringBuilder();
        var letters = new char[4096];
        for (int count; (count = reader.ReadBlock(letters)) > 0;)
        {
            if (text.Length + count > LongestText) throw new InvalidDataException($"A text has at most {LongestText} characters.");
            text.Append(letters, 0, count);
        }
        return text.ToString();
    }

    public static byte[] ToBytes(Stream stream, bool leaveOpen)
    {
        var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        if (!leaveOpen) stream.Dispose();
        return bytes.ToArray();
    }
}
