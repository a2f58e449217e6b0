using System.Text.RegularExpressions;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Core.Files;
using MAVRO.Core.Json;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Missions.Sets;

namespace MAVRO.Game.Tests.Content;

/// <summary>Nothing in the game is nameless.</summary>
public sealed partial class TextTests
{
    private readonly Dictionary<string, string> _texts = new LanguageTables(GameContent.Library).Read(LanguageTables.Master)!;

    [Fact]
    public void WhatTheGameDataNamesHasTexts()
    {
        var expected = new List<string>();
        foreach (var character in Read<CharacterDataCollection>("characters").Characters.Values)
            expected.AddRange([$"characters.{character.ID}.name", .. character.Outfits.Select(outfit => $"characters.{character.ID}.{outfit.ID}")]);
        expected.AddRange(Read<BoardDataCollection>("boards").Boards.Keys.SelectMany(board => (string[])[$"boards.{board}.name", $"boards.{board}.description"]));
        var missions = Read<MissionsData>("missions");
        expected.AddRange(missions.StorySets.Concat(missions.RepeatableSets).SelectMany(set => set.Missions).Select(mission => $"missions.{mission.Target}_{mission.Condition}.description"));
        expected.AddRange(Enum.GetNames<CurrencyType>().Except([nameof(CurrencyType.None), nameof(CurrencyType.IAP)]).SelectMany(type => (string[])[$"currencies.{type}.name", $"currencies.{type}.rewardText", $"currencies.{type}.rewardSubtitle"]));
        AssertKnown(expected);
    }

    /// <summary>Keys that stand in code as a whole. Those that end with a dot are made of parts.</summary>
    [Fact]
    public void WhatTheCodeAsksForIsThere() =>
        AssertKnown(Directory.EnumerateFiles(Path.Combine(GameContent.Folder, "..", "src", "Game"), "*.cs", SearchOption.AllDirectories).SelectMany(file => KeyInCode().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value));

    /// <summary>But those of East Asia, which come from the player's system.</summary>
    [Fact]
    public void BothTypefacesHaveEveryLetter()
    {
        var letters = string.Concat(_texts.Values).Distinct().Where(letter => letter is >= ' ' and < '\u2E80').ToList();
        foreach (var font in (string[])["fonts/RunnerDisplay.ttf", "fonts/RunnerText.ttf"])
            Assert.Equal("", string.Concat(letters.Where(letter => !GameContent.Library.Get<Font>(font).Has(letter))));
    }

    private static T Read<T>(string section) where T : class => JsonApi.Deserialize<T>(AssetReader.MakeScoped("gamedata").ReadString(section + ".json"))!;

    private void AssertKnown(IEnumerable<string> keys)
    {
        var missing = keys.Where(key => !_texts.ContainsKey(key)).Distinct().Order(StringComparer.Ordinal).ToList();
        Assert.True(missing.Count == 0, "Nobody wrote these texts:\n" + string.Join('\n', missing));
    }

    [GeneratedRegex("\"(ui\\.[A-Za-z]+\\.[A-Za-z0-9_.]*[A-Za-z0-9_])\"")]
    private static partial Regex KeyInCode();
}
