using System.Numerics;

namespace MAVRO.Engine.Text;

public sealed partial class TextLayout
{
    private readonly List<Line> _lines = [];
    private PlacedLetter[] _placed = [];
    private int[] _order = [];
    private int _placedCount;
    private float _widest;
    private bool _isWordBroken;

    /// <summary>Letters from <paramref name="First"/> up to <paramref name="End"/>, spaces at the end included. The width is in ems, without them.</summary>
    private readonly record struct Line(int First, int End, float Width, int Dots = 0);

    /// <summary>Fills line after line, with room given in ems.</summary>
    private void Break(float room)
    {
        _lines.Clear();
        (_widest, _isWordBroken) = (0, false);
        var (first, chance) = (0, -1);
        float width = 0, ink = 0, inkAtChance = 0;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var letter = ref _letters[i];
            if (letter.IsLineFeed)
            {
                End(i, ink, i + 1);
                continue;
            }
            if (letter.MayBreakBefore && i > first) (chance, inkAtChance) = (i, ink);
            if (!letter.IsSpace && i > first && width + letter.Advance > room + 0.001f)
            {
                if (chance < 0)
                {
                    // A word that is longer than a line. Accents stay on their letter.
                    for (chance = i; chance > first + 1 && _letters[chance].Character == _letters[chance - 1].Character;) chance--;
                    (inkAtChance, _isWordBroken) = (ink, true);
                }
                i = chance - 1;
                End(chance, inkAtChance, chance);
                continue;
            }
            width += letter.Advance;
            if (!letter.IsSpace) ink = width;
        }
        End(_count, ink, _count);

        void End(int end, float inked, int next)
        {
            _lines.Add(new(first, end, inked));
            _widest = Math.Max(_widest, inked);
            first = next;
            chance = -1;
            width = 0;
            ink = 0;
        }
    }

    /// <summary>As many lines as needed, but of about equal length, rather than a full one and an orphan.</summary>
    private void BreakEvenly(float room)
    {
        Break(room);
        var lines = _lines.Count;
        if (lines < 2 || _isWordBroken || float.IsInfinity(room)) return;
        var (low, high) = (room / lines * 0.8f, room);
        for (var i = 0; i < 7; i++)
        {
            var middle = (low + high) / 2;
            Break(middle);
            if (_lines.Count == lines && !_isWordBroken) high = middle;
            else low = middle;
        }
        Break(high);
    }

    /// <summary>Drops what has no room, lines first.</summary>
    private void Shorten(in TextFormat format, Vector2 room)
    {
        var fitting = Math.Max(1, 1 + (int)((room.Y + 0.01f - CapHeight - Descent) / (LineHeight * format.LineSpacing)));
        var isCut = _lines.Count > fitting;
        if (isCut) _lines.RemoveRange(fitting, _lines.Count - fitting);
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            if (line.Width <= room.X + 0.001f && !(isCut && i == _lines.Count - 1)) continue;
            var dots = format.Overflow == TextOverflow.Dots ? 3 : 0;
            var left = room.X + 0.001f - dots * _dot.Advance;
            var (end, width) = (line.First, 0f);
            while (end < line.End && width + _letters[end].Advance <= left) width += _letters[end++].Advance;
            while (end > line.First && _letters[end - 1].IsSpace) width -= _letters[--end].Advance;
            _lines[i] = new(line.First, end, width + dots * _dot.Advance, dots);
        }
    }

    private void Place(in TextFormat format, Vector2 min, Vector2 max)
    {
        if (_placed.Length < _count + _lines.Count * 3) _placed = new PlacedLetter[Math.Max(_count + _lines.Count * 3, _placed.Length * 2)];
        _placedCount = 0;
        var step = LineHeight * format.LineSpacing * Size;
        var y = format.Place switch
        {
            TextPlace.Top => max.Y - Ascent * Size,
            TextPlace.Bottom => min.Y + Descent * Size + (_lines.Count - 1) * step,
            _ => (min.Y + max.Y - CapHeight * Size + (_lines.Count - 1) * step) / 2,
        };
        foreach (var line in _lines)
        {
            var free = max.X - min.X - line.Width * Size;
            var x = min.X + format.Align switch { TextAlign.Left => 0, TextAlign.Right => free, _ => free / 2 };
            PlaceLine(line, new(x, y));
            y -= step;
        }
    }

    private void PlaceLine(Line line, Vector2 pen)
    {
        foreach (var i in Order(line.First, line.End))
        {
            ref readonly var letter = ref _letters[i];
            Put(letter, letter.Character);
        }
        for (var i = 0; i < line.Dots; i++) Put(_dot, line.End > line.First ? _letters[line.End - 1].Character : 0);

        void Put(in Letter letter, int character)
        {
            if (letter.Font == null) return;
            _placed[_placedCount++] = new(letter.Font, letter.Glyph, character, pen + letter.Shift * Size, letter.Advance * Size, letter.IsBlank);
            pen.X += letter.Advance * Size;
        }
    }

    /// <summary>The letters of a line from left to right: whatever reads the other way is turned round, the innermost first.</summary>
    private ReadOnlySpan<int> Order(int first, int end)
    {
        if (_order.Length < end - first) _order = new int[Math.Max(end - first, 64)];
        var order = _order.AsSpan(0, end - first);
        byte highest = 0;
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = first + i;
            highest = Math.Max(highest, _letters[first + i].Level);
        }
        for (var level = highest; level > 0; level--)
        {
            for (var i = 0; i < order.Length; i++)
            {
                var from = i;
                while (i < order.Length && _letters[order[i]].Level >= level) i++;
                order[from..i].Reverse();
            }
        }
        return order;
    }
}
