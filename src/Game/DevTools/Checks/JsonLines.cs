using System.Text;
using System.Text.Json;

namespace MAVRO.DevTools.Checks;

/// <summary>Reads a file by the letter of JSON, where the game forgives: it tells what is wrong, and on which line each member and element begins.</summary>
internal sealed class JsonLines
{
    private readonly string _section;
    private readonly byte[] _text;
    private readonly List<(string Way, int Line)> _ways;
    private readonly Stack<(string Way, int Next, int Line, int Indent)> _around = new();

    /// <summary>The first bracket that doesn't stand below the line that opened it: when something is wrong with brackets, it began there.</summary>
    private (int Line, int Opened)? _crooked;

    public JsonLines(string section, string text)
    {
        (_section, _text, _ways) = (section, Encoding.UTF8.GetBytes(text), [(section, 1)]);
        try { Read(); }
        catch (JsonException e) { Mistakes.Add(Explain(e)); }
    }

    /// <summary>Each with the file and its line.</summary>
    public List<string> Mistakes { get; } = [];

    /// <summary>In place of the way through the data that a mistake begins with.</summary>
    public string Place(string mistake)
    {
        var (way, line) = _ways.Where(entry => Begins(mistake, entry.Way)).MaxBy(entry => entry.Way.Length);
        return $"{_section}.json:{line}: {way[(way.LastIndexOf('.') + 1)..]}{mistake[way.Length..]}";
    }

    public static bool Begins(string mistake, string way) =>
        mistake.StartsWith(way, StringComparison.OrdinalIgnoreCase) && (mistake.Length == way.Length || !char.IsLetterOrDigit(mistake[way.Length]));

    private void Read()
    {
        var reader = new Utf8JsonReader(_text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var (way, line, read, known) = (_section, 1, 0, new HashSet<string>(StringComparer.OrdinalIgnoreCase));
        while (reader.Read())
        {
            line += _text.AsSpan(read, (int)reader.TokenStartIndex - read).Count((byte)'\n');
            read = (int)reader.TokenStartIndex;
            if (reader.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray)
            {
                var (_, _, opened, indent) = _around.Pop();
                if (opened < line && indent != IndentAt(read)) _crooked ??= (line, opened);
                continue;
            }
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                way = $"{_around.Peek().Way}.{reader.GetString()}";
                if (!known.Add(way)) Mistakes.Add($"{_section}.json:{line}: {reader.GetString()} is there twice, and only one of them counts");
                _ways.Add((way, line));
                continue;
            }
            if (_around.Count > 0 && _around.Peek().Next >= 0)
            {
                var list = _around.Pop();
                _around.Push(list with { Next = list.Next + 1 });
                way = $"{list.Way}[{list.Next}]";
                _ways.Add((way, line));
            }
            if (reader.TokenType == JsonTokenType.StartArray) _around.Push((way, 0, line, IndentAt(read)));
            if (reader.TokenType == JsonTokenType.StartObject) _around.Push((way, -1, line, IndentAt(read)));
        }
    }

    /// <summary>Where reading stopped: what is missing belongs there, or before it.</summary>
    private string Explain(JsonException stop)
    {
        var lines = Encoding.UTF8.GetString(_text).Split('\n');
        if (_crooked is var (crooked, opened))
            return $"{_section}.json:{crooked}: this closes what line {opened} opens, but stands elsewhere: a bracket is missing or too many before it";
        var line = (int)Math.Min(stop.LineNumber ?? 0, lines.Length - 1);
        var before = Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(lines[line]).AsSpan(0, (int)(stop.BytePositionInLine ?? 0)));
        while (line > 0 && string.IsNullOrWhiteSpace(before)) before = lines[--line];
        return $"{_section}.json:{line + 1}: a comma, a colon, a bracket or a quotation mark is missing or too many: {lines[line].Trim()}";
    }

    /// <summary>How far the line is moved in that this place is on.</summary>
    private int IndentAt(int place) => _text.AsSpan(_text.AsSpan(0, place).LastIndexOf((byte)'\n') + 1).IndexOfAnyExcept((byte)' ', (byte)'\t');
}
