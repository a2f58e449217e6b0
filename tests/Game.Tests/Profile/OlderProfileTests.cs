/*
 * Checks that progress in older forms reaches the profile of today: a single file with everything,
 * part files of earlier versions, copies held by the backend, and the binary save in the drakko
 * folder. Most tests put files into the folder of a ProfileHome, call Start and look at the
 * current profile. A further Start over the same folder stands for the next launch and shows what
 * was really written. Bson and Element build binary documents for the parser, which also has tests
 * of its own for single elements and for depth.
 */
using System.Text;
using MAVRO.Accounts.Identity;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Profile.Drakko;
using MAVRO.Profile.Legacy;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>Progress from before the profile had a file for each part.</summary>
public sealed class OlderProfileTests : IDisposable
{
    /// <summary>
    /// One folder for each test. Tests start more than once on it, so what one launch saves the
    /// next one finds.
    /// </summary>
    private readonly ProfileHome _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>
    /// The first case has no profile in its file: the id is new and not compared, the music stays
    /// on and the age is 0. The second is full of nulls, a doubled board, an index far out of range
    /// and an achievement type, 26, that is not kept. Born in June 1990 and registered in May 2020
    /// makes 29, as the birthday was still to come.
    /// </summary>
    [Theory]
    [InlineData("""{"Profile":null}""", "", 0, "", 0)]
    [InlineData("""
        {"MusicEnabled":false,"DataConsent":{"birthYear":1990,"birthMonth":6,"registrationDate":"2020-05-01T00:00:00Z"},"Profile":{"profileID":"veteran","highscore":9000000000,
        "wallet":{"currencies":{"1":70}},"ownedOnlyBuyOnceProducts":["quorbi_coin_doubler_ios",null],"ftuePopupsSeen":[null],"freeStuff":{"socialMediaLinksClicked":[null]},"boardState":{"ownedBoards":[{"id":"comet"},null,{"id":"comet"}]},
        "achievementsState":{"achievements":[{"type":5,"progress":3},{"type":26}],"trophyCase":{"trophiesEarned":[null,"cup"]}},"upgradeState":{"powerupLevels":{"magnet":4}},
        "wordHuntState":{"lastCheckedWorkIndex":-2000000000},"seasonHuntState":{"rewardsThisSeason":[null]}}}
        """, "veteran", 70, "CompleteDailyInRow", 29)]
    public async Task The_file_with_everything_is_taken_over_once(string text, string id, int coins, string achievements, int age)
    {
        var file = Path.Combine(_home.Folder, "Quorbi", ProfileLegacyLocalProvider.LegacyFileName);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        var profile = (await _home.Start()).Current;
        // Emptied between the launches, so the second can know the progress only from what the
        // first one wrote.
        File.WriteAllText(file, "{}");
        var later = (await _home.Start()).Current;
        foreach (var one in new[] { profile, later })
        {
            if (id.Length > 0) Assert.Equal(id, one.Identity.ProfileID);
            Assert.Equal((coins, age, false), (one.Wallet.GetCurrency(CurrencyType.Coins), one.DataConsent.Age, one.Identity.IsNewAccount));
            Assert.Equal(achievements, string.Join(' ', one.Achievements.Achievements.Select(state => state.Type)));
            Assert.Equal(id.Length == 0, one.Settings.MusicEnabled);
            // The file had nulls in these lists, and none may come through.
            Assert.All<string?>([.. one.Wallet.OwnedOnlyBuyOnceProducts, .. one.UISeen.FTUEPopupsSeen, .. one.Shop.SocialMediaRewardsClaimed, .. one.Trophies.TrophiesEarned], Assert.NotNull);
            Assert.Equal(id.Length > 0, one.Boards.GetOwnedBoard("comet") != null);
        }
        // Counts above all for the case without an id: the one made at the first launch has to
        // stay.
        Assert.Equal(profile.Identity.ProfileID, later.Identity.ProfileID);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"Profile\":")]
    [InlineData("""{"Profile":{"wallet":[7]},"MusicEnabled":"loud"}""")]
    public async Task A_file_that_can_not_be_read_stops_no_start_and_is_tried_again(string text)
    {
        // Both places that older progress is looked for in hold the same broken text, so neither
        // can help the other out.
        foreach (var file in new[] { "Quorbi/local_storage.json", "drakko/Save/cloud" })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_home.Folder, file))!);
            File.WriteAllText(Path.Combine(_home.Folder, file), text);
        }
        var manager = await _home.Start();
        Assert.True(manager.Current.Identity.IsNewAccount);
        // Saves the new account. The next launch therefore finds a profile already, and must still
        // try the old file again.
        manager.OnAppQuit();

        File.WriteAllText(Path.Combine(_home.Folder, "Quorbi/local_storage.json"), """{"Profile":{"wallet":{"currencies":{"1":70}},"boardState":{"ownedBoards":[{"id":"comet"},{"id":"gone by now"}]}}}"""); // as a newer version may understand it
        manager = await _home.Start();
        // The tram comes with the new account, comet from the file, and the board with an unknown
        // id is dropped.
        Assert.Equal((70, "tram comet"), (manager.Current.Wallet.GetCurrency(CurrencyType.Coins), string.Join(' ', manager.Current.Boards.OwnedBoards.Keys)));
        // Spending tells the two outcomes apart: 20 at the next launch means that the saved
        // profile counts, 70 would mean that the file had been taken over a second time.
        manager.Current.Wallet.RemoveCurrency(CurrencyType.Coins, 50);
        manager.OnAppQuit();
        Assert.Equal(20, (await _home.Start()).Current.Wallet.GetCurrency(CurrencyType.Coins));
    }

    /// <summary>
    /// The same progress in two forms: version 1 keeps plain amounts and lists, version 2 wraps
    /// amounts and keys its entries by id, where an entry can be null.
    /// </summary>
    [Theory]
    [InlineData(1, "{'currencies':{'1':70}}", "{'owned':[{'id':'comet'}]}", "{'owned':[{'id':'mina','ownedOutfits':['default']}]}")]
    [InlineData(2, "{'currencies':{'1':{'value':70}}}", "{'owned':{'comet':{'id':'comet'},'tram':null}}", "{'owned':{'mina':{'id':'mina','ownedOutfits':['default']},'pellor':null}}")]
    public async Task Older_files_are_read_and_written_anew(int version, string wallet, string boards, string characters)
    {
        // Wraps the text as a stored part with its version, which tells the reader what form to
        // expect.
        void Write(string file, int fileVersion, string text) =>
            _home.Write(file, ProfileSerializer.SerializeAsString(new ModelStoredData { Version = fileVersion, Data = PartTexts.ToJson(text) }));
        // Marks the home as one that has part files, which are written next.
        _home.Write(ProfileLocalProvider.ProfileExistenceFlagFile, "");
        Write(IdentityModel.FilePath, 1, "{'profileID':'veteran'}");
        Write(WalletModel.FilePath, version, wallet);
        Write(BoardsInventoryModel.FilePath, version, boards);
        Write(CharactersInventoryModel.FilePath, version, characters);
        Write(UpgradesModel.FilePath, 1, "{'doubleCoinsActive':true,'powerupLevels':{'magnet':4}}");
        Write(SeasonHuntModel.FilePath, 1, "{'collectedTokens':30}");

        var profile = (await _home.Start()).Current;
        Assert.Equal(("veteran", 70, 4), (profile.Identity.ProfileID, profile.Wallet.GetCurrency(CurrencyType.Coins), profile.Upgrades.GetPowerupLevel("magnet")));
        Assert.Equal((30, true), (profile.SeasonHunt.CollectedTokens.Value, profile.IsPayee));
        Assert.True(profile.Boards.GetOwnedBoard("comet") != null && profile.Characters.GetCharacter("mina")!.HasOutfit("default"));
        // Start alone has rewritten them, without a quit. The data holds no opening brace, so it
        // is no longer readable JSON but encrypted text.
        foreach (var file in new[] { WalletModel.FilePath, BoardsInventoryModel.FilePath, CharactersInventoryModel.FilePath })
            Assert.Matches("^{\"version\":3,\"data\":\"[^{]+\",\"encrypted\":true}$", _home.Read(file));
        // These two parts have a lower current version, 2, so a rewritten file is known by that
        // number.
        foreach (var file in new[] { UpgradesModel.FilePath, SeasonHuntModel.FilePath }) Assert.StartsWith("{\"version\":2,", _home.Read(file));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public async Task Every_form_of_copy_that_the_backend_may_hold_is_read(int version)
    {
        // Below version 2 a copy is one document with the parts as members. From 2 on it is a map
        // from identifier to stored part, each with a version of its own: here the wallet is still
        // at 1. The null entry and the unknown name must not stop the rest.
        var text = version < 2 ? PartTexts.ToJson("{'wallet':{'currencies':{'1':70}}}") : ProfileSerializer.SerializeAsString(new Dictionary<string, ModelStoredData?>
        {
            [WalletModel.StaticIdentifier] = new() { Version = 1, Data = PartTexts.ToJson("{'currencies':{'1':70}}") },
            [TrophiesModel.StaticIdentifier] = null,
            ["unheard of"] = new()
        });
        Assert.Equal(70, (await _home.Start()).GenerateRemoteProfile(version, text)!.Wallet.GetCurrency(CurrencyType.Coins));
    }

    [Fact]
    public async Task A_copy_from_before_has_no_consent_and_is_merged()
    {
        var manager = await _home.Start();
        // Set on this side only, to see that a copy without consent doesn't wipe it out.
        manager.Current.DataConsent.Age = 30;
        var older = manager.GenerateRemoteProfile(1, """{"Hash":"abc","wallet":{"currencies":{"1":70}}}""")!;
        // The hash in the text is not used as the last sync; a fixed word stands there instead.
        Assert.Equal(("legacy_hash_dummy", true), (older.CloudSync.LastSync, older.DataConsent == null));
        Assert.True(await manager.TryToMerge(older));
        // The coins come from the copy and the age from the current profile, so the merge took
        // something from both.
        Assert.Equal((70, 30), (manager.Current.Wallet.GetCurrency(CurrencyType.Coins), manager.Current.DataConsent.Age));
        // Version 4 lies beyond the forms read above and gives null, not an exception.
        Assert.Null(manager.GenerateRemoteProfile(4, "{}"));
    }

    [Fact]
    public async Task The_save_of_the_former_makers_is_taken_over()
    {
        _ = GameContent.Library; // the ids are content
        // The data object is shared, so what is set here is taken out again right after the start,
        // before the first assertion can fail and leave it to other tests.
        var data = GameDataManager.Instance.DataObject!;
        data.Missions = new() { StorySets = new MissionSetData[9] };
        // The goals are needed to split a lifetime count into tiers, as the save holds only the
        // total and the name of the tier.
        data.Achievements = new() { Achievements = [new() { Type = "PickupKeys", Tiers = [new() { Goal = 10 }, new() { Goal = 50 }, new() { Goal = 200 }] }] };
        // Each place needs a number, since Element can't write null. The place of a statistic is
        // the value of its Stat member.
        var statistics = new object[38];
        Array.Fill(statistics, 0);
        statistics[(int)Stat.KeysCollected] = 80;
        // Holds a few things that don't fit: a character that nobody knows, and a selected outfit,
        // 9, that was not unlocked.
        var save = Bson(
            ("obfuscatedCoins", 40),
            ("obfuscatedUnrewardedCoins", 2),
            ("musicEnabled", true),
            ("missionSetCompletedCount", 3),
            ("currentMissionProgress", new object[] { 4, 0, 2 }),
            ("currentCharacterId", "courier01"),
            ("unlockedCharacters", new object[] { "courier01", "nobody" }),
            ("unlockedOutfits", Bson(("courier01", new object[] { 0 }))),
            ("selectedOutfits", Bson(("courier01", 9))),
            ("awardsProgress", Bson(("awardPickupKeys", Bson(("activeTierType", "Gold"), ("currentActiveAwardState", "Active"))))),
            ("statValues", statistics),
            ("lastPurchasedBundle", "BundleTier2"),
            ("upgrades", Bson(("supersneakers", 4))));
        var file = Path.Combine(_home.Folder, "drakko", "Save", "cloud");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // The document starts after 28 bytes: a 20 as a little-endian number of four bytes, then
        // 24 zeros.
        File.WriteAllBytes(file, [20, 0, 0, 0, .. new byte[24], .. save]);

        var profile = (await _home.Start()).Current;
        (data.Missions, data.Achievements) = (null, null);
        // Sound is off because the save says nothing of it, while music was named and is on.
        Assert.True(profile.Identity.HasBeenMigratedFromDrakko && profile.Settings.MusicEnabled && !profile.Settings.SoundEnabled);
        // The coins are 40 and the 2 not yet rewarded. The upgrade arrives under another name with
        // its level kept, and a count of 3 becomes set 2.
        Assert.Equal((42, 4, 2), (profile.Wallet.GetCurrency(CurrencyType.Coins), profile.Upgrades.GetPowerupLevel("springShoes"), profile.Missions.CurrentMissionSet.Value));
        Assert.Equal([0, 0, 2], profile.Missions.ActiveMissions.Select(mission => mission.Progress));
        // Outfit 9 was not owned, so the character is kept and wears the default.
        Assert.Equal("pellor.default", profile.Characters.SelectedCharacter.ToString());
        Assert.True(profile.Characters.GetCharacter("pellor")!.HasOutfit("mask"));
        // Gold is tier 2, counted from 0. Of the 80 keys the first two tiers used up 10 and 50,
        // which leaves 20 towards the 200.
        Assert.Equal((20, 2), (profile.Achievements.GetByType("PickupKeys")!.Progress.Value, profile.Achievements.GetByType("PickupKeys")!.Tier.Value));
        // The save names only the last bundle, and the one below it is taken as bought too.
        Assert.Equal(["quorbi_value_pack_02", "quorbi_value_pack_01"], profile.Wallet.OwnedOnlyBuyOnceProducts);
    }

    /// <summary>
    /// Each element is a kind, the name t with its closing zero, and the content, low bytes first.
    /// DC05 is 1500, so 1.5 seconds after 1970 began. The decimal holds 15 with a sign and one
    /// place, so -1.5. The unsupported kind is reported at 7: four bytes of length, one of kind and
    /// two of name. The last case has t and T, which count as the same name.
    /// </summary>
    [Theory]
    [InlineData("09 74 00 DC05000000000000", "1970-01-01T00:00:01.5Z")]
    [InlineData("12 74 00 FFFFFFFFFFFFFFFF", "-1")]
    [InlineData("13 74 00 0F000000 00000000 00000000 00000180", "-1.5")]
    [InlineData("05 74 00 10000000 04 01000000020003000405060708090A0B", "00000001-0002-0003-0405-060708090a0b")]
    [InlineData("0B 74 00", "Unsupported element key=t kind=0xB pos=0x7")]
    [InlineData("02 74 00 FFFFFF7F", "2147483647 bytes were announced")]
    [InlineData("08 74 00 01 08 54 00 01", "already been added")]
    public void Elements_are_read_or_refused(string element, string expected)
    {
        byte[] elements = Convert.FromHexString(element.Replace(" ", ""));
        // The length counts itself and the closing zero, hence 5 more than the elements.
        byte[] document = [.. BitConverter.GetBytes(elements.Length + 5), .. elements, 0];
        var fault = Record.Exception(() => Assert.Equal(expected, FormattableString.Invariant($"{DrakkoBsonParser.Parse(document)["t"]}")));
        if (fault != null) Assert.Contains(expected, fault.Message);
    }

    [Fact]
    public void Nesting_has_an_end()
    {
        var document = Bson();
        // Each round wraps the document once more. A parser that followed any depth could run out
        // of stack, which no caller can catch, so an exception has to come first.
        for (var i = 0; i < 100; i++) document = Bson(("d", document));
        Assert.Throws<InvalidDataException>(() => DrakkoBsonParser.Parse(document));
    }

    [Fact]
    public void Definitions_tell_how_achievements_count()
    {
        // Without attributes the type decides. Attributes that are given win over it, even when
        // they are 0, and an unknown type has no special rule.
        Assert.True(new AchievementData { Type = "OwnBoards" }.KeepsProgressBetweenTiers());
        Assert.False(new AchievementData { Type = "OwnBoards", Attributes = 0 }.KeepsProgressBetweenTiers());
        Assert.False(new AchievementData { Type = "unheard of" }.IsSingleRun());
    }

    /// <summary>A document of numbers, switches, texts, lists and documents.</summary>
    private static byte[] Bson(params (string Name, object Value)[] members)
    {
        var elements = members.SelectMany(member => Element(member.Name, member.Value)).ToArray();
        // With no members this gives five bytes, 5 0 0 0 0, which is the empty document that the
        // nesting test starts from.
        return [.. BitConverter.GetBytes(elements.Length + 5), .. elements, 0];
    }

    /// <summary>
    /// Writes kind, name, zero and content. A list is a document whose names are the places, "0",
    /// "1" and so on. What is none of the named types must be a finished document; anything else,
    /// such as a long, fails at the cast. The length of a text counts characters, so texts have to
    /// be plain ASCII to match their bytes.
    /// </summary>
    private static byte[] Element(string name, object value)
    {
        (int kind, byte[] content) = value switch
        {
            int number => (0x10, BitConverter.GetBytes(number)),
            bool isOn => (0x08, [isOn ? (byte)1 : (byte)0]),
            string text => (0x02, [.. BitConverter.GetBytes(text.Length + 1), .. Encoding.UTF8.GetBytes(text), 0]),
            object[] list => (0x04, Bson([.. list.Select((one, i) => ($"{i}", one))])),
            _ => (0x03, (byte[])value)
        };
        return [(byte)kind, .. Encoding.UTF8.GetBytes(name), 0, .. content];
    }
}
