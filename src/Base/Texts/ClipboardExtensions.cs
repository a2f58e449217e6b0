using MAVRO.Engine.Device;

namespace MAVRO.Base.Texts;

public static class ClipboardExtensions
{
    /// <summary>For the player to paste elsewhere.</summary>
    public static void CopyToClipboard(this string text) => Stage.Current.Part<Clipboard>().Text = text;
}
