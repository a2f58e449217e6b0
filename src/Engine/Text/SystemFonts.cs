using SkiaSharp;

namespace MAVRO.Engine.Text;

/// <summary>The fonts that the player has installed. They lend the letters that the game's own faces lack.</summary>
internal sealed class SystemFonts
{
    private static readonly string[] _endings = [".ttf", ".otf", ".ttc", ".otc"];
    private static readonly Lazy<List<FontFile>> _files = new(() =>
        [.. Folders().Where(Directory.Exists).SelectMany(Files).Order(StringComparer.Ordinal).Select(FontFile.Read).OfType<FontFile>()]);

    private readonly List<(int Weight, Font Font)> _opened = [];
    private readonly HashSet<int> _missing = [];

    /// <summary>The face that fits best beside one of this weight, or none.</summary>
    public Font? Find(int character, int weight)
    {
        foreach (var (forWeight, font) in _opened)
            if (forWeight == weight && font.Has(character)) return font;
        if (!_missing.Add(character)) return null;

        foreach (var file in _files.Value.Where(file => file.MayHave(character)).OrderBy(file => file.Strangeness(weight)))
        {
            var font = Open(file, weight);
            if (!font.Has(character)) continue;
            _missing.Remove(character);
            _opened.Add((weight, font));
            return font;
        }
        return null;
    }

    private static Font Open(FontFile file, int weight)
    {
        using var face = SKTypeface.FromFile(file.Path);
        var isVariable = face.GetTableSize(0x66766172) > 0; // "fvar"
        // A heavy face asks for more than the boldest one installed: thicker by 0.007 ems on each side for a step of 100.
        var lacks = isVariable ? 0 : Math.Clamp(weight - file.Weight, 0, 250);
        return Font.Open(file.Path, 0, isVariable ? weight : 0, lacks * 0.00007f);
    }

    private static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        yield return Path.Combine(home, ".fonts");
        yield return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts");
        if (Environment.GetFolderPath(Environment.SpecialFolder.Fonts) is { Length: > 0 } fonts) yield return fonts;
        yield return "/usr/local/share/fonts";
        yield return "/usr/share/fonts";
        yield return "/System/Library/Fonts";
        yield return "/Library/Fonts";
    }

    private static IEnumerable<string> Files(string folder)
    {
        var all = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return Directory.EnumerateFiles(folder, "*", all).Where(path => _endings.Contains(Path.GetExtension(path).ToLowerInvariant()));
    }
}
