using SkiaSharp;

namespace MAVRO.Engine.Text;

/// <summary>The fonts that the player has installed. They lend the letters that the game's own faces lack.</summary>
internal sealed class SystemFonts
{
    private static readonly string[] s_endings = [".ttf", ".otf", ".ttc", ".otc"];

    private readonly List<(int Weight, Font Font)> _opened = [];
    private readonly HashSet<int> _missing = [];
    private List<string>? _files;

    /// <summary>The face that fits best beside one of this weight, or none.</summary>
    public Font? Find(int character, int weight)
    {
        foreach (var (forWeight, font) in _opened)
            if (forWeight == weight && font.Has(character)) return font;
        if (_missing.Contains(character)) return null;

        var (best, least) = ("", int.MaxValue);
        foreach (var path in _files ??= Folders().Where(Directory.Exists).SelectMany(Files).Order(StringComparer.Ordinal).ToList())
        {
            using var face = SKTypeface.FromFile(path);
            using var pen = face?.ToFont();
            if (face == null || pen?.ContainsGlyph(character) != true) continue;
            var strangeness = Strangeness(face, weight);
            if (strangeness < least) (best, least) = (path, strangeness);
        }
        if (best == "")
        {
            _missing.Add(character);
            return null;
        }
        var found = Open(best, weight);
        _opened.Add((weight, found));
        return found;
    }

    private static Font Open(string path, int weight)
    {
        using var face = SKTypeface.FromFile(path);
        var isVariable = face.GetTableSize(0x66766172) > 0; // "fvar"
        // A heavy face asks for more than the boldest one installed: thicker by 0.007 ems on each side for a step of 100.
        var lacks = isVariable ? 0 : Math.Clamp(weight - face.FontWeight, 0, 250);
        return Font.Open(path, 0, isVariable ? weight : 0, lacks * 0.00007f);
    }

    private static int Strangeness(SKTypeface face, int weight)
    {
        var name = face.FamilyName;
        var is_plain = !name.Contains("Serif") && !name.Contains("Mono") && !name.Contains("Emoji") && !name.Contains("Condensed");
        return Math.Abs(face.FontWeight - weight)
            + (is_plain ? 0 : 2000)
            + (name.Contains("Sans") || name.Contains("Gothic") ? 0 : 500)
            + (face.IsItalic ? 4000 : 0)
            + (face.FontWidth == (int)SKFontStyleWidth.Normal ? 0 : 1000);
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
        return Directory.EnumerateFiles(folder, "*", all).Where(path => s_endings.Contains(Path.GetExtension(path).ToLowerInvariant()));
    }
}
