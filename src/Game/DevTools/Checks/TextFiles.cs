using System.Text.RegularExpressions;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Engine.Authoring;

namespace MAVRO.DevTools.Checks;

/// <summary>The texts that content asks for by name: a misspelt one would be a gap on the screen.</summary>
public static partial class TextFiles
{
    public static IReadOnlyList<string> FindMistakes(string folder)
    {
        Dictionary<string, string> texts;
        try { texts = new LanguageTables(GameContent.Library).Read(LanguageTables.Master) ?? []; }
        catch (FormatException e) { return [e.Message]; }
        var families = texts.Keys.Select(key => key.Split('.')[0]).ToHashSet();
        return
        [
            .. from path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from line in File.ReadLines(path).Index()
               from Match key in Key().Matches(line.Item)
               where !texts.ContainsKey(key.Groups[1].Value) && families.Contains(key.Groups[1].Value.Split('.')[0])
               select $"{Path.GetRelativePath(folder, path)}:{line.Index + 1}: there is no text '{key.Groups[1].Value}'{Spelling.Hint(key.Groups[1].Value, texts.Keys)}"
        ];
    }

    /// <summary>Lines of the tables that lack a language, or have a cell too many.</summary>
    public static IReadOnlyList<string> FindGaps(string folder)
    {
        var languages = AppLanguage.AvailableLanguages.Length;
        return
        [
            .. from path in Directory.EnumerateFiles(Path.Combine(folder, "texts"), "*.tsv", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from line in File.ReadLines(path).Index()
               let cells = line.Item.Split('\t')
               let words = cells.Skip(2).Count(cell => !string.IsNullOrWhiteSpace(cell)) // behind the key and the note
               where cells[0].Length > 0 && (words != languages || cells.Length != languages + 2)
               select $"{Path.GetRelativePath(folder, path)}:{line.Index + 1}: '{cells[0]}' has {words} of {languages} languages"
        ];
    }

    [GeneratedRegex("\"([a-zA-Z]+\\.[A-Za-z0-9_]+\\.[A-Za-z0-9_.]*[A-Za-z0-9_])\"")]
    private static partial Regex Key();
}
