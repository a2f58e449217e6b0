using System.Globalization;
using System.Numerics;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace MAVRO.Engine.Text;

/// <summary>Chooses a font for each character and has its letters set beside each other as the font wants it.</summary>
internal sealed class Shaper(Fonts fonts)
{
    private readonly Buffer _buffer = new();
    private byte[] _levels = [];
    private Letter[] _letters = [];
    private int _count;
    private Language? _language;
    private string _languageName = "";

    /// <summary>Shapes a text without markup. The result holds until the next call.</summary>
    public ReadOnlySpan<Letter> Shape(ReadOnlySpan<char> text, Font? own)
    {
        _count = 0;
        if (_levels.Length < text.Length) _levels = new byte[Math.Max(text.Length, 64)];
        if (_languageName != fonts.Language)
        {
            _languageName = fonts.Language;
            _language = new(_languageName);
        }
        for (var start = 0; start < text.Length;)
        {
            var length = text[start..].IndexOf('\n');
            var end = length < 0 ? text.Length : start + length;
            ReadingOrder.Find(text[start..end], _levels.AsSpan(start, end - start));
            ShapeParagraph(text, start, end, own);
            if (end < text.Length) Add(new() { Character = end, IsLineFeed = true, IsBlank = true });
            start = end + 1;
        }
        return _letters.AsSpan(0, _count);
    }

    private void ShapeParagraph(ReadOnlySpan<char> text, int start, int end, Font? own)
    {
        Font? font = null;
        var from = start;
        for (var i = start; i < end;)
        {
            Rune.DecodeFromUtf16(text[i..end], out var rune, out var length);
            var wanted = font != null && TakesAnyFont(rune) ? font : fonts.Find(rune.Value, own);
            if (i > from && (wanted != font || _levels[i] != _levels[from]))
            {
                ShapeRun(text, from, i, font);
                from = i;
            }
            font = wanted;
            i += length;
        }
        if (end > from) ShapeRun(text, from, end, font);
    }

    private void ShapeRun(ReadOnlySpan<char> text, int from, int to, Font? font)
    {
        if (font == null) return;
        _buffer.ClearContents();
        _buffer.AddUtf16(text, from, to - from);
        _buffer.Direction = (_levels[from] & 1) == 0 ? Direction.LeftToRight : Direction.RightToLeft;
        _buffer.Language = _language!;
        _buffer.GuessSegmentProperties();
        font.Shape(_buffer);

        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        for (var n = 0; n < infos.Length; n++)
        {
            // Letters are kept in the order of reading, until a line is put together.
            var i = (_levels[from] & 1) == 0 ? n : infos.Length - 1 - n;
            var at = (int)infos[i].Cluster;
            var letter = new Letter
            {
                Font = font,
                Glyph = (ushort)infos[i].Codepoint,
                Character = at,
                Advance = places[i].XAdvance / font.UnitsPerEm,
                Shift = new Vector2(places[i].XOffset, places[i].YOffset) / font.UnitsPerEm,
                Level = _levels[from],
                IsSpace = BreakRules.IsSpace(text[at]),
                MayBreakBefore = (_count == 0 || _letters[_count - 1].Character != at) && BreakRules.MayBreakBefore(text, at),
            };
            letter.IsBlank = letter.IsSpace || char.IsControl(text[at]);
            if (char.IsControl(text[at])) letter.Advance = 0;
            if (font.IsBlank(text[at], out var width)) (letter.Advance, letter.IsBlank) = (width, true);
            Add(letter);
        }
    }

    private void Add(Letter letter)
    {
        if (_count == _letters.Length) Array.Resize(ref _letters, Math.Max(64, _count * 2));
        _letters[_count++] = letter;
    }

    /// <summary>Spaces, accents and joiners stay with the letters before them.</summary>
    private static bool TakesAnyFont(Rune rune) => Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format or UnicodeCategory.Control;
}
