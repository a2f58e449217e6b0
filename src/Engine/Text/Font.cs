using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace MAVRO.Engine.Text;

/// <summary>A typeface of one weight. Its measures are in ems, that is in parts of the size of a text.</summary>
public sealed class Font : DataAsset
{
    private readonly SKTypeface _face;
    private readonly SKFont _pen;
    private readonly HarfBuzzSharp.Font _shapes;
    private readonly SKData _bytes;
    private readonly Dictionary<int, float> _blanks = [];

    private Font(SKData bytes, int index, int wantedWeight)
    {
        _bytes = bytes;
        _face = SKTypeface.FromData(bytes, index) ?? throw new FormatException("this is no font that can be read");
        if (wantedWeight > 0)
        {
            var weight = new SKFontVariationPositionCoordinate { Axis = (uint)new Tag('w', 'g', 'h', 't'), Value = wantedWeight };
            _face = _face.Clone([weight]) ?? _face;
        }
        _pen = new SKFont(_face, GlyphAtlas.Em) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
        using var face = new Face(new Blob(bytes.Data, (int)bytes.Size, MemoryMode.ReadOnly), index);
        _shapes = new HarfBuzzSharp.Font(face);
        _shapes.SetFunctionsOpenType();
        _shapes.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        UnitsPerEm = face.UnitsPerEm;

        var measures = _pen.Metrics;
        Ascent = -measures.Ascent / GlyphAtlas.Em;
        Descent = measures.Descent / GlyphAtlas.Em;
        LineHeight = Ascent + Descent + measures.Leading / GlyphAtlas.Em;
        CapHeight = measures.CapHeight > 0 ? measures.CapHeight / GlyphAtlas.Em : 0.7f;
        Name = _face.FamilyName;
        Weight = _face.FontWeight;
    }

    /// <summary>400 is that of an ordinary text, 700 is bold.</summary>
    public int Weight { get; }
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>From one line to the next.</summary>
    public float LineHeight { get; }

    /// <summary>Of the capitals. Their middle is the middle of a line.</summary>
    public float CapHeight { get; }

    internal float UnitsPerEm { get; }

    /// <summary>Thickens the letters on each side by this many ems, where a face is lighter than those beside it.</summary>
    internal float Embolden { get; init; }

    /// <summary>Lets content name fonts by their files, as in <c>fonts/RunnerText.ttf</c>.</summary>
    public static void Join(ContentLibrary content)
    {
        foreach (var ending in new[] { ".ttf", ".otf", ".ttc" }) content.Importers[ending] = Read;
    }

    public static Font Read(string id, byte[] bytes) => new(SKData.CreateCopy(bytes), 0, 0);

    internal static Font Open(string path, int index, int wantedWeight, float embolden) => new(SKData.Create(path), index, wantedWeight) { Embolden = embolden };

    public bool Has(int character) => _shapes.TryGetNominalGlyph((uint)character, out _) || _blanks.ContainsKey(character);

    /// <summary>Draws a character as nothing, this many ems wide, whatever the file says.</summary>
    public void SetBlank(int character, float width) => _blanks[character] = width;

    internal bool IsBlank(int character, out float width)
    {
        width = 0;
        return _blanks.Count > 0 && _blanks.TryGetValue(character, out width);
    }

    internal void Shape(Buffer letters) => _shapes.Shape(letters);

    /// <summary>At <see cref="GlyphAtlas.Em"/> pixels an em, y down.</summary>
    internal SKPath? Outline(ushort glyph) => _pen.GetGlyphPath(glyph);
}
