namespace MAVRO.Base.Texts;

public static class FormatUtilities
{
    /// <summary>Two digits for each byte.</summary>
    public static string FormatLowercaseHex(byte[]? bytes) => bytes == null ? "" : Convert.ToHexStringLower(bytes);
}
