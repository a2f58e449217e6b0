namespace MAVRO.Engine.Text;

public enum TextAlign { Left, Center, Right }

public enum TextPlace { Top, Middle, Bottom }

/// <summary>What happens to a text that is too long for its rectangle: it reaches beyond it, ends where the room ends, or ends in three dots.</summary>
public enum TextOverflow { Spill, Cut, Dots }

/// <summary>How a text is set. Lengths are in the units of its rectangle.</summary>
public readonly record struct TextFormat(float Size)
{
    /// <summary>Above 0, the text shrinks as far as this to fit.</summary>
    public float LeastSize { get; init; }
    public TextAlign Align { get; init; }
    public TextPlace Place { get; init; }
    public TextOverflow Overflow { get; init; }
    public bool Wrap { get; init; }

    /// <summary>From line to line, as a part of what the font asks for.</summary>
    public float LineSpacing { get; init; } = 1;
}
