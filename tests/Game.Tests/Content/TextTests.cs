/*
 * Compares the text tables with those who use them, in both directions: keys that code, screens
 * and currencies ask for must exist, and keys that exist must be asked for. Source and content
 * files are searched as plain text with the patterns at the end of the class, so a key has to
 * stand there in a form they can see. The checks of the developer tools are run on the game's
 * folder, where they must find nothing, and on small folders with planted mistakes, where their
 * exact messages are compared.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.DevTools.Checks;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;

namespace MAVRO.Game.Tests.Content;

/// <summary>Nothing in the game is nameless.</summary>
public sealed partial class TextTests
{
    /// <summary>Named after things of the game data.</summary>
    private static readonly string[] _families = ["characters", "boards", "missions", "currencies", "products", "cities", "loadingTips"];

    private readonly Dictionary<string, string> _texts = new LanguageTables(GameContent.Library).Read(LanguageTables.Master)!;

    [Fact]
    public void EveryCurrencyHasItsWords()
    {
        // None and IAP are left out as they need no words here. A new currency is covered by
        // itself: Coins asks for currencies.Coins.name, currencies.Coins.counted and so on.
        var types = Enum.GetNames<CurrencyType>().Except([nameof(CurrencyType.None), nameof(CurrencyType.IAP)]);
        AssertKnown(from type in types from word in (string[])["name", "counted", "rewardText", "rewardSubtitle"] select $"currencies.{type}.{word}");
    }

    /// <summary>Keys that stand in code as a whole. Those that end with a dot are made of parts.</summary>
    [Fact]
    public void WhatTheCodeAsksForIsThere()
    {
        var files = Directory.EnumerateFiles(Path.Combine(GameContent.Folder, "..", "src", "Game"), "*.cs", SearchOption.AllDirectories);
        AssertKnown(files.SelectMany(file => KeyInCode().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value));
    }

    [Fact]
    public void WhatScreensAskForIsThere() => Assert.Equal("", string.Join('\n', TextFiles.FindMistakes(GameContent.Folder).Concat(ViewFiles.FindMistakes(GameContent.Folder))));

    [Fact]
    public void AButtonThatLeadsNowhereIsNamed()
    {
        var folder = Directory.CreateTempSubdirectory("vantor-views-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "views"));
        File.WriteAllText(Path.Combine(folder, "views", "ui_store_view.xml"), "<ViewConfig />");
        // Both links stand on the second line, one misspelt and one right, so exactly one finding
        // has to come, with that line and the nearest known name.
        File.WriteAllText(Path.Combine(folder, "purse.xml"), "<Rect>\n<Navigation NavigationTargetId=\"ui_stroe_view\" /> <Navigation NavigationTargetId=\"ui_store_view\" />\n</Rect>");
        Assert.Equal(["purse.xml:2: there is no view 'ui_stroe_view': did you mean ui_store_view?"], ViewFiles.FindMistakes(folder));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>As whole keys, or as parts that code puts together. What waits for its screen says so in its note: "later: button".</summary>
    [Fact]
    public void NothingIsWrittenInVain()
    {
        // What may ask for a text is joined into one string: the game's source, the XML content
        // and the JSON data.
        var code = string.Join('\n', Files("../src/Game", "*.cs").Concat(Files("", "*.xml")).Concat(Files("data", "*.json")).Select(File.ReadAllText));
        var words = Word().Matches(code).Select(match => match.Groups[1].Value).ToHashSet();
        var vain = new List<string>();
        foreach (var line in Files("texts", "*.tsv").SelectMany(file => File.ReadLines(file).Skip(1)))
        {
            // "boardByKeys" and "boardByPad" are looked up as "board", because code asks only for
            // the plain key and the manager picks the variant.
            var (key, note) = (VersionForHands().Replace(line.Split('\t')[0], ""), line.Split('\t')[1]);
            var parts = key.Split('.');
            // "ui.store.buy" counts as built if "buy" stands somewhere, along with either
            // "ui.store." as a beginning or both "ui" and "store" as words of their own. Such a
            // key is only likely to be used; the parts may come from different places.
            var isBuilt = parts is [var area, var entry, ..] && words.Contains(parts[^1]) && (words.Contains($"{area}.{entry}.") || (words.Contains(area) && words.Contains(entry)));
            // Keys of the families are passed over, since their middle part is an id from the game
            // data.
            if (!note.StartsWith("later", StringComparison.Ordinal) && !_families.Contains(parts[0]) && !words.Contains(key) && !isBuilt) vain.Add(key);
        }
        Assert.True(vain.Count == 0, "Nobody asks for these texts:\n" + string.Join('\n', vain));
    }

    /// <summary>And as it should be: the same gaps and marks as in English, and as many forms as the language has where English has two.</summary>
    [Fact]
    public void EveryTextIsThereInEveryLanguage()
    {
        Assert.Equal("", string.Join('\n', TextFiles.FindGaps(GameContent.Folder)));

        var folder = Directory.CreateTempSubdirectory("vantor-texts-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "texts"));
        // One mistake for each rule: a row with a single language, a German text without its gap,
        // and a Russian text with two forms where three are needed. The other languages get as
        // many forms as their own plural rule says, so they raise nothing.
        File.WriteAllLines(Path.Combine(folder, "texts", "names.tsv"),
        [
            Line("key", "note", language => language),
            "boards.oar.name\tboard\tOar",
            Line("ui.gap", "", language => language == "de" ? "Noch Tage" : "{0} days left"),
            Line("ui.keys", "", language => language == "en" ? "{0} key;{0} keys" : language == "ru" ? "{0} a;{0} b" : string.Join(';', Enumerable.Repeat("{0}", LocalizationManager.CreatePluralRule(CultureInfo.GetCultureInfo(language)).PluralForms))),
        ]);
        Assert.Equal(
        [
            $"texts/names.tsv:2: 'boards.oar.name' has 1 of {AppLanguage.AvailableLanguages.Length} languages",
            "texts/names.tsv:3: 'ui.gap' in de should have {0}: Noch Tage",
            "texts/names.tsv:4: 'ui.keys' in ru has 2 forms, not 3: {0} a;{0} b",
        ], TextFiles.FindGaps(folder));
        Directory.Delete(folder, recursive: true);

        // One column for each language, in the order of AvailableLanguages, which the heading row
        // uses too.
        static string Line(string key, string note, Func<string, string> word) => $"{key}\t{note}\t{string.Join('\t', AppLanguage.AvailableLanguages.Select(word))}";
    }

    /// <summary>But those of East Asia, which come from the player's system.</summary>
    [Fact]
    public void BothTypefacesHaveEveryLetter()
    {
        // Control characters such as line breaks lie below the space and need no glyph. The upper
        // bound is where the East Asian blocks begin.
        var letters = string.Concat(_texts.Values).Distinct().Where(letter => letter is >= ' ' and < '\u2E80').ToList();
        foreach (var font in (string[])["fonts/RunnerDisplay.ttf", "fonts/RunnerText.ttf"])
            Assert.Equal("", string.Concat(letters.Where(letter => !GameContent.Library.Get<Font>(font).Has(letter))));
    }

    private static IEnumerable<string> Files(string folder, string pattern) => Directory.EnumerateFiles(Path.Combine(GameContent.Folder, folder), pattern, SearchOption.AllDirectories);

    /// <summary>
    /// Gathers the missing keys, each once and sorted, so that a failure lists them together
    /// instead of stopping at the first.
    /// </summary>
    private void AssertKnown(IEnumerable<string> keys)
    {
        var missing = keys.Where(key => !_texts.ContainsKey(key)).Distinct().Order(StringComparer.Ordinal).ToList();
        Assert.True(missing.Count == 0, "Nobody wrote these texts:\n" + string.Join('\n', missing));
    }

    /// <summary>
    /// Takes quoted keys with at least three parts, such as "ui.common.ok". The last character
    /// can't be a dot, so a beginning like "ui.common." is left out.
    /// </summary>
    [GeneratedRegex("\"(ui\\.[A-Za-z]+\\.[A-Za-z0-9_.]*[A-Za-z0-9_])\"")]
    private static partial Regex KeyInCode();

    [GeneratedRegex("By(Keys|Pad)$")]
    private static partial Regex VersionForHands();

    /// <summary>
    /// A word starts after a quote or "&gt;" and ends at a quote, "&lt;" or "{". The last one
    /// catches the beginning of an interpolated key: "ui.common.{name}" gives "ui.common.".
    /// </summary>
    [GeneratedRegex("[\">]([A-Za-z][A-Za-z0-9_.-]*)[\"<{]")]
    private static partial Regex Word();
}
