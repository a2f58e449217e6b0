/*
 * Holds two checks of the texts. FindMistakes looks through the XML files for quoted keys and
 * compares them with the table of the master language. The public FindGaps goes through the tables
 * themselves, takes the languages from the first line of each, and hands every line, split at
 * tabs, to the private overload, which compares each translation with the master's cell.
 */
using System.Globalization;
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
        // If the tables can't be read, that is the one mistake returned, as there is nothing to
        // compare keys with.
        try { texts = new LanguageTables(GameContent.Library).Read(LanguageTables.Master) ?? []; }
        catch (FormatException e) { return [e.Message]; }
        // The part before the first dot tells keys from other dotted strings: "shop.title.main" is
        // reported only if some known key begins with "shop" as its first part.
        var families = texts.Keys.Select(key => key.Split('.')[0]).ToHashSet();
        return
        [
            .. from path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from line in File.ReadLines(path).Index()
               from Match found in Key().Matches(line.Item)
               let key = found.Groups[1].Value
               where !texts.ContainsKey(key) && families.Contains(key.Split('.')[0])
               select $"{Path.GetRelativePath(folder, path)}:{line.Index + 1}: there is no text '{key}'{Spelling.Hint(key, texts.Keys)}"
        ];
    }

    /// <summary>
    /// Lines of the tables that lack a language or have a cell too many, and translations that lost something of the first language:
    /// a gap like {0}, a mark like &lt;b&gt;, or a form for some number.
    /// </summary>
    public static IReadOnlyList<string> FindGaps(string folder) =>
    [
        .. from path in Directory.EnumerateFiles(Path.Combine(folder, "texts"), "*.tsv", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
           let languages = File.ReadLines(path).First().Split('\t')
           from line in File.ReadLines(path).Index()
           from mistake in FindGaps(languages, line.Item.Split('\t'))
           select $"{Path.GetRelativePath(folder, path)}:{line.Index + 1}: {mistake}"
    ];

    private static IEnumerable<string> FindGaps(string[] languages, string[] cells)
    {
        const int First = 2; // behind the key and the note
        var words = cells.Skip(First).Count(cell => !string.IsNullOrWhiteSpace(cell));
        // Skips lines without a key, and the heading, whose first cell equals itself.
        if (cells[0].Length == 0 || cells[0] == languages[0]) yield break;
        // Both counts are needed: a blank cell lowers the words but not the cells, and a surplus
        // empty cell does the reverse. Stopping here also keeps the loop below within the bounds
        // of languages.
        if (words != AppLanguage.AvailableLanguages.Length || cells.Length != languages.Length)
        {
            yield return $"'{cells[0]}' has {words} of {AppLanguage.AvailableLanguages.Length} languages";
            yield break;
        }
        var original = cells[Array.IndexOf(languages, LanguageTables.Master)];
        // A semicolon in the master's text means that it has forms for different numbers; without
        // one, semicolons in translations aren't counted.
        var (marks, isCounted) = (MarksIn(original), original.Contains(';'));
        var wanted = marks.Count == 0 ? "no gaps and marks" : string.Join(' ', marks);
        for (var i = First; i < cells.Length; i++)
        {
            // Sets are compared, so order and repetition are free: "{1}: {0}" passes for "{0} of
            // {1}", but losing {1} doesn't.
            if (!marks.SetEquals(MarksIn(cells[i]))) yield return $"'{cells[0]}' in {languages[i]} should have {wanted}: {cells[i]}";
            // Forms are the semicolons plus one: "a;b;c" has three, which must equal what the
            // plural rule of that column's language asks for. The master's own column is checked
            // too.
            var (forms, needed) = (cells[i].Split(';').Length, LocalizationManager.CreatePluralRule(CultureInfo.GetCultureInfo(languages[i])).PluralForms);
            if (isCounted && forms != needed) yield return $"'{cells[0]}' in {languages[i]} has {forms} forms, not {needed}: {cells[i]}";
        }
    }

    private static HashSet<string> MarksIn(string text) => [.. Mark().Matches(text).Select(match => match.Value)];

    /// <summary>
    /// A gap is a single digit in braces. A tag counts with its attributes, so a changed attribute
    /// is a different mark.
    /// </summary>
    [GeneratedRegex(@"\{\d\}|</?[a-z]+[^>]*>")]
    private static partial Regex Mark();

    /// <summary>
    /// A key needs quotes around it and at least three parts: "shop.title.main" matches,
    /// "shop.title" doesn't.
    /// </summary>
    [GeneratedRegex("\"([a-zA-Z]+\\.[A-Za-z0-9_]+\\.[A-Za-z0-9_.]*[A-Za-z0-9_])\"")]
    private static partial Regex Key();
}
