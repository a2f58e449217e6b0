namespace MAVRO.Engine.Text;

/// <summary>Takes <c>&lt;color=#FFCC00&gt;…&lt;/color&gt;</c> and <c>&lt;link=id&gt;…&lt;/link&gt;</c> out of a text and remembers what they cover. Anything else in angles is text.</summary>
public sealed class Markup
{
    private const string ColorTag = "<color=", ColorEnd = "</color>", LinkTag = "<link=", LinkEnd = "</link>";

    private readonly List<Color> _colors = [];
    private readonly List<int> _openColors = [];
    private readonly List<string> _links = [];
    private (short Color, short Link)[] _marks = [];
    private char[] _plain = [];

    /// <summary>The text without its markup.</summary>
    public ReadOnlySpan<char> Plain => _plain.AsSpan(0, Length);
    public int Length { get; private set; }

    /// <summary>The ids of the links, in their order.</summary>
    public IReadOnlyList<string> Links => _links;

    /// <summary>Spoils the markup in a text that somebody else wrote, so that it can stand inside one that has some.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u2060");

    public void Read(ReadOnlySpan<char> text, bool isLiteral)
    {
        if (_plain.Length < text.Length)
        {
            var room = Math.Max(text.Length, _plain.Length * 2);
            (_plain, _marks) = (new char[room], new (short, short)[room]);
        }
        Length = 0;
        _colors.Clear();
        _openColors.Clear();
        _links.Clear();
        short link = -1;
        while (text.Length > 0)
        {
            if (!isLiteral && text[0] == '<' && TakeTag(ref text, ref link)) continue;
            _marks[Length] = ((short)(_openColors.Count > 0 ? _openColors[^1] : -1), link);
            _plain[Length++] = text[0];
            text = text[1..];
        }
    }

    /// <summary>The colour that covers a character, or the text's own.</summary>
    public Color ColorAt(int character, Color own)
    {
        var index = _marks[character].Color;
        return index < 0 ? own : _colors[index] with { A = _colors[index].A * own.A };
    }

    /// <summary>The index of the link that covers a character, or -1.</summary>
    public int LinkAt(int character) => _marks[character].Link;

    private bool TakeTag(ref ReadOnlySpan<char> text, ref short link)
    {
        if (text.StartsWith(ColorTag) && ValueOf(text, ColorTag) is { IsEmpty: false } color && Color.TryParse(color, out var parsed))
        {
            _openColors.Add(_colors.Count);
            _colors.Add(parsed);
            text = text[(ColorTag.Length + color.Length + 1)..];
        }
        else if (text.StartsWith(ColorEnd))
        {
            if (_openColors.Count > 0) _openColors.RemoveAt(_openColors.Count - 1);
            text = text[ColorEnd.Length..];
        }
        else if (text.StartsWith(LinkTag) && ValueOf(text, LinkTag) is { IsEmpty: false } id)
        {
            link = (short)_links.Count;
            _links.Add(id.ToString());
            text = text[(LinkTag.Length + id.Length + 1)..];
        }
        else if (text.StartsWith(LinkEnd))
        {
            link = -1;
            text = text[LinkEnd.Length..];
        }
        else
        {
            return false;
        }
        return true;
    }

    private static ReadOnlySpan<char> ValueOf(ReadOnlySpan<char> text, string tag)
    {
        var rest = text[tag.Length..];
        return rest[..Math.Max(rest.IndexOf('>'), 0)];
    }
}
