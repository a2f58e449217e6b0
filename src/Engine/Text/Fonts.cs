using System.Text;

namespace MAVRO.Engine.Text;

/// <summary>Where letters come from: the font of a text, then the fallbacks in their order, then what the player has installed.</summary>
public sealed class Fonts : StagePart
{
    private readonly List<Font> _fallbacks = [];
    private readonly SystemFonts _system = new();
    private readonly HashSet<int> _reported = [];

    /// <summary>All texts have to be laid out again.</summary>
    public event Action? Changed;

    /// <summary>For texts that name no font of their own.</summary>
    public Font? Default { get; set => Change(ref field, value); }

    /// <summary>A culture like "ja" or "zh-hk": Japanese and Chinese write some letters of the same code differently.</summary>
    public string Language { get; set => Change(ref field, value); } = "en";

    public IReadOnlyList<Font> Fallbacks => _fallbacks;

    /// <summary>Hears once of each script that no font can show.</summary>
    public Action<string> Warn { get; set; } = Console.Error.WriteLine;

    internal GlyphAtlas Atlas { get; } = new();
    internal Shaper Shaper => field ??= new(this);

    /// <summary>Counts the changes that <see cref="Changed"/> tells of.</summary>
    internal int Version { get; private set; }

    /// <summary>Puts a font at the end of the fallbacks.</summary>
    public void AddFallback(Font font)
    {
        _fallbacks.Add(font);
        Touch();
    }

    public void RemoveFallback(Font font)
    {
        if (_fallbacks.Remove(font)) Touch();
    }

    /// <summary>To call after <see cref="Font.SetBlank"/>.</summary>
    public void Touch()
    {
        Version++;
        Changed.Raise();
    }

    /// <summary>Whether there is a font for each letter of a text.</summary>
    public bool CanShow(string text) => text.EnumerateRunes().All(letter => Search(letter.Value, Default) != null);

    protected internal override void Attach(Stage stage) => Atlas.Renewed += Touch;

    /// <summary>The font that has a character, or the text's own, which then draws its sign for unknown ones.</summary>
    internal Font? Find(int character, Font? own) => Search(character, own ?? Default) ?? own ?? Default ?? _fallbacks.FirstOrDefault();

    private Font? Search(int character, Font? own)
    {
        if (own != null && own.Has(character)) return own;
        foreach (var font in _fallbacks)
            if (font.Has(character)) return font;
        if (_system.Find(character, own?.Weight ?? 400) is { } installed) return installed;
        Report(character);
        return null;
    }

    private void Report(int character)
    {
        var isEastAsian = character is >= 0x2E80 and < 0xD7B0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x40000;
        if (!_reported.Add(isEastAsian ? 0 : character >> 8)) return;
        var remedy = isEastAsian ? "Install one for Chinese, Japanese and Korean, such as fonts-noto-cjk." : "Install one for this script.";
        Warn($"No font here has letters like '{new Rune(character)}' (U+{character:X4}). {remedy}");
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Touch();
    }
}
