using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace MAVRO.Profile.Storage;

/// <summary>Texts that are not to be read or changed with a text editor: AES-256 in chained blocks from a zero vector, as Base64. Every installation has a key of its own. Safe for many threads.</summary>
public sealed partial class ProfileEncryption(byte[] key)
{
    private static readonly byte[] _zeroVector = new byte[16];

    /// <summary>One turned bit makes noise of sixteen letters. Noise is no text, and must not pass for one with odd letters.</summary>
    private static readonly UTF8Encoding _strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public ProfileEncryption(string key) : this(Encoding.UTF8.GetBytes(key)) { }

    public string Encrypt(string text)
    {
        using var aes = MakeAes();
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), _zeroVector));
    }

    /// <summary>Throws for what is no Base64, and nearly always for another key or a damaged text.</summary>
    public string Decrypt(string text)
    {
        using var aes = MakeAes();
        return _strict.GetString(aes.DecryptCbc(Convert.FromBase64String(text), _zeroVector));
    }

    /// <summary>Whether it looks like an encrypted text. Only the right key tells more.</summary>
    public static bool IsValidString(string? text)
    {
        if (string.IsNullOrEmpty(text)) return false;
        var trimmed = text.Trim();
        return trimmed.Length % 4 == 0 && Base64Shape().IsMatch(trimmed);
    }

    [GeneratedRegex(@"^[a-zA-Z0-9\+/]*={0,3}\z")]
    private static partial Regex Base64Shape();

    private Aes MakeAes()
    {
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
