/*
 * Computes SHA-1, MD5 and SHA-256 digests in one call each, giving 20, 16 and 32 bytes. The text
 * versions first turn the text into bytes through one shared helper.
 */
using System.Security.Cryptography;
using System.Text;

namespace MAVRO.Base.Files;

/// <summary>The raw bytes of digests. Texts count as UTF-8 unless said otherwise.</summary>
public static class Checksum
{
    public static byte[] ComputeSHA1(byte[] bytes) => SHA1.HashData(bytes);
    public static byte[] ComputeSHA1(string text, Encoding? encoding = null) => SHA1.HashData(Bytes(text, encoding));
    public static byte[] ComputeMD5(byte[] bytes) => MD5.HashData(bytes);
    public static byte[] ComputeMD5(string text, Encoding? encoding = null) => MD5.HashData(Bytes(text, encoding));
    public static byte[] ComputeSHA256(byte[] bytes) => SHA256.HashData(bytes);
    public static byte[] ComputeSHA256(string text, Encoding? encoding = null) => SHA256.HashData(Bytes(text, encoding));

    /// <summary>
    /// GetBytes adds no byte order mark. Another encoding can give other bytes and so another
    /// digest for the same text.
    /// </summary>
    private static byte[] Bytes(string text, Encoding? encoding) => (encoding ?? Encoding.UTF8).GetBytes(text);
}
