using System.Numerics;

namespace MAVRO.Engine.Text;

/// <summary>A shaped letter, measured in ems.</summary>
internal struct Letter
{
    public Font Font;
    public ushort Glyph;

    /// <summary>Where it stands in the text, markup not counted.</summary>
    public int Character;
    public float Advance;
    public Vector2 Shift;

    /// <summary>Odd ones read from right to left.</summary>
    public byte Level;
    public bool IsSpace, IsLineFeed, IsBlank, MayBreakBefore;
}

/// <summary>A letter in its place, in the units of the rectangle. The pen stands at its left end on the base line.</summary>
public readonly record struct PlacedLetter(Font Font, ushort Glyph, int Character, Vector2 Pen, float Width, bool IsBlank);
