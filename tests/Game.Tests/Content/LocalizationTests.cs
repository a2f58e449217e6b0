/*
 * Checks languages, plurals, numbers and dates with small tables written to a temporary folder,
 * and the game's own English texts for sound placeholders. Write puts a table on disk and makes it
 * the content of the shared AssetManager, so it has to come before a load. Load then runs frames
 * by hand until the task is done, because here the stage and the asset manager move on only
 * through RunFrame. Tests that need no file hand their texts straight to Install.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Input;

namespace MAVRO.Game.Tests.Content;

public sealed partial class LocalizationTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantor-texts-");
    private readonly Stage _stage = new();
    private readonly LocalizationManager _manager = new();

    public void Dispose()
    {
        _stage.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void AMissingLanguageGivesWayToEnglish()
    {
        // "day" has no German text, so under "de" its plural has to come from the English column:
        // "day;days" with 2 gives "days". The number still follows German grouping, 1.234.
        Write("key\tnote\ten\tde\nyes\t\tYes\tJa\nday\t\tday;days\t\n");
        var failed = "";
        _manager.OnLocalizationFailed.Add(culture => failed = culture.Name);

        Load("de");
        Assert.Equal(("Ja", "days", "1.234"), (_manager.GetString("yes"), _manager.GetPluralForm("day", 2), _manager.FormatNumber(1234)));

        // The table has no "ja" column. The failure names the language that was asked for, while
        // texts and the stored preference end up at English.
        Load("ja");
        Assert.Equal(("Yes", "ja", "en"), (_manager.GetString("yes"), failed, LocalizationPrefs.Language.Name));
    }

    [Fact]
    public void OnlyTheNewestLoadCounts()
    {
        Write("key\ten\tde\nyes\tYes\tJa\n");
        // Started but not awaited, and no frame runs before the German load begins, so two loads
        // are under way at once.
        _ = _manager.Load(CultureInfo.GetCultureInfo("en"));
        Load("de");
        // Gives the older English load time to finish late; if it still counted, it would put
        // "Yes" back.
        for (var i = 0; i < 5; i++) RunFrame();
        Assert.Equal("Ja", _manager.GetString("yes"));
    }

    [Fact]
    public void WithoutEnglishTheStartFails()
    {
        // The key "yes" stands twice, which makes the table unusable, and there is no other
        // language to fall back on.
        Write("key\ten\nyes\tYes\nyes\tTwice\n");
        var loading = _manager.Load(CultureInfo.GetCultureInfo("en"));
        while (!loading.IsCompleted) RunFrame();
        // The load itself ends without throwing here; the failure is raised only when
        // NotifyIfCriticalFailure asks for it.
        Assert.Throws<InvalidOperationException>(() => _manager.NotifyIfCriticalFailure());
    }

    [Fact]
    public void TextsNameTheKeyOfWhatThePlayerHasInHand()
    {
        _manager.Install(CultureInfo.InvariantCulture, new Dictionary<string, string> { ["board"] = "Tap", ["boardByKeys"] = "Space", ["boardByPad"] = "Press {0}" });
        var (input, changes) = (_stage.Part<InputEvents>(), 0);
        input.OnDeviceChanged.Add(() => changes++);
        // Lets a frame pass after the event that was sent, then asks for the same key; the manager
        // picks the variant by itself.
        string Ask()
        {
            RunFrame();
            return _manager.GetString("board");
        }

        Assert.Equal("Tap", Ask());
        input.Send(new KeyEvent(Key.Enter, true));
        Assert.Equal("Space", Ask());
        // A pointer event that was made by keys leaves the device as it was, so the text stays
        // "Space" and no change is counted.
        input.Send(new PointerEvent(0, PointerPhase.Down, default, 0, IsByKeys: true));
        Assert.Equal("Space", Ask());
        input.Send(new KeyEvent(Key.Space, true, IsByPad: true));
        Assert.Equal("Press A", Ask());
        input.Send(new PointerEvent(1, PointerPhase.Down, default, 0));
        Assert.Equal("Tap", Ask());
        // Touch to keys, keys to pad and pad to touch make three; the pointer event made by keys
        // adds none.
        Assert.Equal(3, changes);
    }

    /// <summary>
    /// 999,999 keeps its three decimals and stays in thousands instead of being rounded up to 1m,
    /// and a whole number of millions shows no decimals.
    /// </summary>
    [Theory]
    [InlineData(1_500, "1.5k")]
    [InlineData(999_999, "999.999k")]
    [InlineData(2_000_000, "2m")]
    public void LargeNumbersHaveAShortForm(int value, string expected) => Assert.Equal(expected, LocalizationHelper.ShortenValue(value));

    /// <summary>
    /// The last column holds the word expected for 1 and the word for 0. French counts 0 as
    /// singular, so it is "0 point" there and "0 points" in English. An empty column skips the
    /// count.
    /// </summary>
    [Theory]
    [InlineData("en", "January 25", "point points")]
    [InlineData("de", "25. Januar", "point points")]
    [InlineData("fr", "25 janvier", "point point")]
    [InlineData("ja", "1月25日", "")]
    public void DatesAndCountsFollowTheLanguage(string culture, string date, string oneAndNone)
    {
        _manager.Install(CultureInfo.GetCultureInfo(culture), new Dictionary<string, string> { ["a"] = "{0} point;{0} points" });
        Assert.Equal(date, _manager.FormatDateSimplified(new(2031, 1, 25)));
        if (oneAndNone.Length > 0) Assert.Equal($"1 {oneAndNone.Split(' ')[0]}, 0 {oneAndNone.Split(' ')[1]}", $"{_manager.FormatPlural("a", 1, 1)}, {_manager.FormatPlural("a", 0, 0)}");
    }

    /// <summary>What authors wrote: every key once, placeholders from {0} up.</summary>
    [Fact]
    public void TheGamesOwnTextsAreSound()
    {
        var texts = new LanguageTables(GameContent.Library).Read("en")!;
        Assert.Equal("OK", texts["ui.common.ok"]);
        foreach (var (key, text) in texts)
        {
            Assert.False(string.IsNullOrWhiteSpace(text), key);
            // "{1} of {0}, {1}" gives 1, 0, 1, then 0, 1 once repeats are dropped and sorted,
            // which equals the range of two. A lone "{1}" fails, since the range of one is 0. A
            // text without placeholders gives two empty lists and passes.
            var numbers = Placeholder().Matches(text).Select(match => int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)).Distinct().Order().ToList();
            Assert.True(numbers.SequenceEqual(Enumerable.Range(0, numbers.Count)), $"{key}: {text}");
        }
    }

    private void Write(string table)
    {
        Directory.CreateDirectory(Path.Combine(_folder.FullName, "texts"));
        File.WriteAllText(Path.Combine(_folder.FullName, "texts", "all.tsv"), table);
        var library = new ContentLibrary();
        library.AddFolder(_folder.FullName);
        // The maker turns the files of this library into language tables when the manager asks for
        // them as assets.
        AssetManager.Instance.Content = new KeyedAssets(library) { Makers = { new LanguageTables(library).Make } };
    }

    private void Load(string culture)
    {
        var loading = _manager.Load(CultureInfo.GetCultureInfo(culture));
        while (!loading.IsCompleted) RunFrame();
    }

    private void RunFrame()
    {
        _stage.RunFrame(1 / 60f);
        AssetManager.Instance.Update();
    }

    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex Placeholder();
}
