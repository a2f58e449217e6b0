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
        var (documents, files) = (new JsonDict(), new Dictionary<string, JsonLines>());
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var (section, text) = (Path.GetFileNameWithoutExtension(path), File.ReadAllText(path));
            files[section] = new(section, text);
            documents[section] = JsonApi.DeserializeDom(text);
        }
        var mistakes = files.Values.SelectMany(file => file.Mistakes).ToList();
        if (mistakes.Count > 0) return mistakes; // what others refer to would be missing
        mistakes.AddRange(GameDataCheck.FindMistakes(documents, isOurs: true).Where(mistake => !IsWaited(mistake)));
        if (mistakes.Count == 0) mistakes.AddRange(GameDataNames.FindMistakes(documents, new LanguageTables(GameContent.Library).Read(LanguageTables.Master)!));
        return [.. mistakes.Select(mistake => Place(mistake, files))];
    }

    private static bool IsWaited(string mistake) =>
        mistake.Contains(GameDataCheck.UnknownMember, StringComparison.Ordinal) && Array.Exists(_waiting, known => JsonLines.Begins(mistake, known));

    private static string Place(string mistake, Dictionary<string, JsonLines> files) =>
        files.FirstOrDefault(file => JsonLines.Begins(mistake, file.Key)).Value?.Place(mistake) ?? mistake;
}
