using System.Buffers;

namespace MAVRO.Base.Storage;

/// <summary>Turns keys into file names and parts into paths. The characters replaced are the same on every system, so that a save folder can move.</summary>
public static class Paths
{
    private static readonly string _controls = string.Concat(Enumerable.Range(0, 32).Select(code => (char)code));

    public static SearchValues<char> InvalidPathCharacters { get; } = SearchValues.Create(_controls + "\"<>|*?");
    public static SearchValues<char> InvalidFileCharacters { get; } = SearchValues.Create(_controls + "\"<>|*?:/\\");

    /// <summary>A key with slashes becomes one flat name.</summary>
    public static string Filename(string name) => Clean(name, InvalidFileCharacters);

    /// <summary>Joins with one slash each. The first part is a folder of this machine, whatever its name; no other may lead back out of it.</summary>
    public static string Join(params ReadOnlySpan<string> parts)
    {
        if (parts.IsEmpty) return "";
        var cleaned = new string[parts.Length];
        cleaned[0] = parts[0].TrimEnd('/');
        for (var i = 1; i < parts.Length; i++)
        {
            cleaned[i] = Clean(parts[i], InvalidPathCharacters).Replace('\\', '/').Trim('/');
            if (cleaned[i].Split('/').Any(step => step is "." or "..")) throw new ArgumentException($"The path '{parts[i]}' leads out of its folder.", nameof(parts));
        }
        return string.Join('/', cleaned);
    }

    private static string Clean(string text, SearchValues<char> invalid) =>
        text.AsSpan().ContainsAny(invalid) ? string.Concat(text.Select(letter => invalid.Contains(letter) ? '_' : letter)) : text;
}
