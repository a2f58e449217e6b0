using System.Globalization;
using MAVRO.Engine.Device;

namespace MAVRO.Engine.Window;

/// <summary>Where a window was when it closed.</summary>
internal readonly record struct WindowMemory(int Width, int Height, int X, int Y, bool IsMaximized, bool IsFullscreen = false)
{
    /// <summary>None if there is no file, or if it makes no sense.</summary>
    public static WindowMemory? Read(string path)
    {
        try
        {
            var parts = File.ReadAllText(path).Split(' ', StringSplitOptions.TrimEntries);
            var n = Array.ConvertAll(parts, part => int.Parse(part, CultureInfo.InvariantCulture));
            return n is [>= 100 and < 20000, >= 100 and < 20000, _, _, 0 or 1, .. var rest] ? new(n[0], n[1], n[2], n[3], n[4] == 1, rest is [1]) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            return null;
        }
    }

    public void Write(string path)
    {
        try
        {
            HomeFolder.Check(path);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            File.WriteAllText(path, string.Create(CultureInfo.InvariantCulture, $"{Width} {Height} {X} {Y} {(IsMaximized ? 1 : 0)} {(IsFullscreen ? 1 : 0)}"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!LockedDisk.Tell(e)) Console.Error.WriteLine($"The window's size could not be kept: {e.Message}");
        }
    }
}
