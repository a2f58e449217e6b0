using System.Text;
using System.Text.Json;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Content.Localization;

namespace MAVRO.DevTools.Checks;

/// <summary>Our own game data: what is wrong is told with file and line, as in <c>products.json:12: there is no member 'prize': did you mean price?</c></summary>
public static class GameDataFiles
{
    /// <summary>Written ahead of the classes that will read them: sections, or members of sections. Take them out when their class comes.</summary>
    private static readonly string[] _waiting = ["popups", "rewardedPopups"];

    public static IReadOnlyList<string> FindMistakes(string folder)
    {
        var (documents, files, mistakes) = (new JsonDict(), new Dictionary<string, byte[]>(), new List<string>());
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var (section, bytes) = (Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path));
            files[section] = bytes;
            var text = Encoding.UTF8.GetString(bytes);
            if (JsonApi.DeserializeDom(text) is { } document && JsonApi.LastDecodeSuccessful) documents[section] = document;
            else mistakes.Add($"{section}.json:{FindStop(text)}");
        }
        if (mistakes.Count > 0) return mistakes; // what others refer to would be missing
        foreach (var mistake in GameDataCheck.FindMistakes(documents, isOurs: true))
            if (!mistake.Contains(GameDataCheck.UnknownMember, StringComparison.Ordinal) || !Array.Exists(_waiting, known => Begins(mistake, known))) mistakes.Add(Place(mistake, files));
        if (mistakes.Count == 0) mistakes.AddRange(GameDataNames.FindMistakes(documents, new LanguageTables(GameContent.Library).Read(LanguageTables.Master)!).Select(mistake => Place(mistake, files)));
        return mistakes;
    }

    /// <summary>Where reading stopped: what is missing belongs there, or before it.</summary>
    private static string FindStop(string text)
    {
        var before = text[..Math.Clamp(JsonApi.GetLastErrorIndex(), 0, text.Length)].TrimEnd();
        var line = before.Count(letter => letter == '\n');
        return $"{line + 1}: a comma, a colon, a bracket or a quotation mark is missing or too many: {text.Split('\n')[line].Trim()}";
    }

    /// <summary>In place of the way through the data that a mistake begins with.</summary>
    private static string Place(string mistake, Dictionary<string, byte[]> files)
    {
        var section = files.Keys.FirstOrDefault(name => Begins(mistake, name));
        if (section == null) return mistake;
        var (way, line) = ReadLines(section, files[section]).Where(entry => Begins(mistake, entry.Way)).MaxBy(entry => entry.Way.Length);
        return $"{section}.json:{line}: {way[(way.LastIndexOf('.') + 1)..]}{mistake[way.Length..]}";
    }

    private static bool Begins(string mistake, string way) => mistake.StartsWith(way, StringComparison.OrdinalIgnoreCase) && (mistake.Length == way.Length || !char.IsLetterOrDigit(mistake[way.Length]));

    /// <summary>On which line each member and element begins.</summary>
    private static List<(string Way, int Line)> ReadLines(string section, byte[] text)
    {
        var ways = new List<(string, int)> { (section, 1) };
        var reader = new Utf8JsonReader(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var (around, way, line, read) = (new Stack<(string Way, int Next)>(), section, 1, 0);
        while (reader.Read())
        {
            line += text.AsSpan(read, (int)reader.TokenStartIndex - read).Count((byte)'\n');
            read = (int)reader.TokenStartIndex;
            if (reader.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray)
            {
                around.Pop();
                continue;
            }
            if (reader.TokenType == JsonTokenType.PropertyName) way = $"{around.Peek().Way}.{reader.GetString()}";
            else if (around.Count > 0 && around.Peek().Next >= 0)
            {
                var (list, next) = around.Pop();
                around.Push((list, next + 1));
                way = $"{list}[{next}]";
            }
            ways.Add((way, line));
            if (reader.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray) around.Push((way, reader.TokenType == JsonTokenType.StartArray ? 0 : -1));
        }
        return ways;
    }
}
