/*
 * Checks the game data that authors write and the way it reaches the game. The first tests run the
 * checks for mistakes over the shipped files, over copies with one error typed in, and over small
 * documents built in memory. Two more start OstrelHelperAsync, once without a service and once
 * against the built-in one, calling Initialize, SetupManifest and LoadInitialGameData in that
 * order. The last shows how registered entries are looked up by type and key.
 */
using System.Text.RegularExpressions;
using MAVRO.App.Network;
using MAVRO.Backend;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.DevTools.Checks;
using MAVRO.Platform.Backend;
using MAVRO.Platform.Backend.Data;

namespace MAVRO.Game.Tests.Backend;

public class GameDataTests
{
    /// <summary>What authors wrote: every file belongs to a section and can be read as that, every member means something, and whatever is named is there.</summary>
    [Fact]
    public void TheGamesOwnDataIsSound()
    {
        // Read for its side effect: touching the library sets up the shipped content, which the
        // check needs to look up pictures, texts and outfits.
        _ = GameContent.Library;
        // The mistakes are joined into one string and compared with the empty one, so a failing
        // test prints all of them instead of a mere count.
        Assert.Equal("", string.Join("\n", GameDataFiles.FindMistakes(Path.Combine(AppFolders.Shipped, "gamedata"))));
    }

    /// <summary>A misspelt price would give the thing away; an outfit without a name shows a gap, and a mission that nobody counts can't be done.</summary>
    [Theory]
    [InlineData("products.json", "\"alternativeCost\"", "\"alternativeCosts\"", "alternativeCosts: this is no member of ProductData: did you mean alternativeCost?")]
    [InlineData("characters.json", "\"pellor.default\" },", "\"pellor.default\" }, { \"id\": \"oilskins\" },", "outfits[1]: there is no text 'characters.pellor.oilskins'",
        "outfits[1]: there is no content/outfits/pellor_oilskins_run.xml", "outfits[1]: there is no content/outfits/pellor_oilskins_menu.xml", "outfits[1]: there is no content/outfits/pellor_oilskins_idle.xml",
        "outfits[1]: there is no content/pictures/icons/pellor_oilskins.png")]
    [InlineData("missions.json", "\"skipPriceMin\": 300", "\"skipPriceMin\" 300", "a comma, a colon, a bracket or a quotation mark is missing or too many: \"skipPriceMin\" 300,")]
    [InlineData("missions.json", "\"target\": \"Jump\", \"condition\": \"None\"", "\"target\": \"JumpTrains\", \"condition\": \"SingleRun\"", "missionSet[1]: there is no text 'missions.JumpTrains_SingleRun.description'", "target: nobody counts JumpTrains", "target: JumpTrains has no picture in targetIconMapping")]
    [InlineData("missions.json", "\"skipPriceMax\"", "\"skipPriceMin\"", "skipPriceMin is there twice, and only one of them counts")]
    [InlineData("products.json", "\"items\": [{ \"type\": \"Currency\", \"id\": \"Hoverboards\" }]", "\"items\": [{ \"type\": \"Currency\", \"id\": \"Hoverboards\" }] }", "this closes what line 3 opens, but stands elsewhere: a bracket is missing or too many before it")]
    [InlineData("products.json", "pictures/icons/board\"", "pictures/icons/bord\"", "icon: there is no picture 'pictures/icons/bord': did you mean pictures/icons/board?")]
    [InlineData("products.json", "\"items\": [{ \"type\": \"LootBox\", \"id\": \"mini_mystery_box\" }]", "\"items\": [{ \"type\": \"Currency\", \"id\": \"Coins\" }]", "items: a product of the type LootBox can't sell 'Currency'")]
    [InlineData("products.json", "\"iapType\": \"Consumable\", \"iapId\": \"coins_pack_4\"", "\"iapType\": \"NonConsumable\", \"iapId\": \"coins_pack_4\"", "iapType: a product of the type CurrencyPack is Consumable")]
    [InlineData("scheduler.json", "\"week\", \"startTime\": \"2026-01-05", "\"week\", \"startTime\": \"2026-02-30", "startTime: '2026-02-30T00:00:00Z' is no date: write 2027-01-04T00:00:00Z")]
    [InlineData("products.json", "\"id\": \"pellor.oilskin\"", "\"id\": \"pellor.oilskn\"", "id: there is no outfit or board 'pellor.oilskn': did you mean pellor.oilskin?")]
    [InlineData("hunts.json", "event_coin_teal", "event_coin_teel", "currencyVisualsId: there is no festival coin 'event_coin_teel': did you mean event_coin_teal?")]
    [InlineData("calendars.json", "\"calendar_usual\"", "\"calendar_usul\"", "colorSchemaId: there is no set of colours 'calendar_usul': did you mean calendar_usual?")]
    [InlineData("shop.json", "widget_filmMeter", "widget_filmMetre", "widget: there is no widget 'widget_filmMetre': did you mean widget_filmMeter?")]
    [InlineData("userIngameCommunication.json", "SettingsButton", "EventsButton", "location: there is no spot for a hint 'EventsButton': choose from CalendarButton, Mailbox, MissionsButton, SeasonHuntButton, SettingsButton, TopRunButton")]
    [InlineData("popups.json", "\"crossPromotionPopups\": []", """
        "crossPromotionPopups": [{ "id": "a", "creativeId": "a", "timeSlot": "crew_days", "placements": ["Pre"], "viewConfig": "ui_cross_promo_video_popup_view", "linkData": { "schemaId": "a" }, "internalVideoURL": "intro", "externalImageURL": "https://pictures.example/a.png" }]
        """, "internalVideoURL: there is no content/videos/intro.film", "externalImageURL: pictures.example isn't among the pictureHosts of data/metadata.json")]
    [InlineData("popups.json", "\"crossPromotionPopups\": []", "\"crossPromotionPopups\": [{ \"id\": \"a\", \"creativeId\": \"a\", \"timeSlot\": \"crew_days\", \"placements\": [\"EndRuns\"], \"linkData\": { \"schemaId\": \"a\" } }]",
        "placements: there is no 'EndRuns': did you mean EndRun?", "crossPromotionPopups[0].viewConfig is missing: nothing would open", "crossPromotionPopups[0].addressableImageKey is missing: there is neither a picture nor a film")]
    public void WhatAuthorsGetWrongIsToldWithItsLine(string file, string right, string typed, params string[] answers)
    {
        // The error is typed into a copy, so the shipped files stay as they are for the other
        // tests. All files are copied because sections refer to each other, and a lone file would
        // bring mistakes of its own.
        var copy = Directory.CreateTempSubdirectory("vantor-data-").FullName;
        foreach (var path in Directory.GetFiles(Path.Combine(AppFolders.Shipped, "gamedata"))) File.Copy(path, Path.Combine(copy, Path.GetFileName(path)));
        var lines = File.ReadAllLines(Path.Combine(copy, file));
        // Takes the first line that holds the right text. If the data has changed and no line
        // holds it, the index is -1 and the next line throws, so a case that has gone stale can't
        // pass unnoticed.
        var wrong = Array.FindIndex(lines, line => line.Contains(right));
        // Replaces every occurrence within this one line and leaves later lines alone. The typed
        // texts hold no line break, so the numbering of the file stays the same.
        lines[wrong] = lines[wrong].Replace(right, typed);
        File.WriteAllLines(Path.Combine(copy, file), lines);
        var mistakes = GameDataFiles.FindMistakes(copy);
        // Removed before the comparison, so a failing assertion leaves no folder behind.
        Directory.Delete(copy, recursive: true);
        // The whole list is compared, in order: the typed error must bring these answers and no
        // others. The index counts from 0 and the messages from 1, so an error at index 2 is
        // expected as "products.json:3: ...".
        Assert.Equal(answers.Select(answer => $"{file}:{wrong + 1}: {answer}"), mistakes);
    }

    /// <summary>
    /// Here file is the name of a section without its ending, and json replaces that section as a
    /// whole. The expected text leads with the path to the member, such as
    /// shop.groups[0].products[1] for the second product of the first group.
    /// </summary>
    [Theory]
    [InlineData("shop", """{"groups":[{"id":"a","products":["oar","gone"]}]}""", "shop.groups[0].products[1]: there is no ProductData 'gone': choose from oar")]
    [InlineData("products", """{"products":{"oar":{"id":"oar","items":[{"type":"Currency","id":"Coin"}]}}}""", "products.products.oar.items[0].id: CurrencyType has no 'Coin': did you mean Coins?")]
    [InlineData("products", """{"products":{"oar":{"id":"oar","productType":"Boat"}}}""", "products.products.oar.productType: ProductType has no 'Boat': choose from Bundle, Character, City, CurrencyPack, Hoverboard, LootBox, Powerup, SeasonHuntToken, Upgrade")]
    [InlineData("products", """{"products":{"oar":{"id":"oar","canOnlyBeBoughtOnce":"perhaps"}}}""", "products.products.oar.canOnlyBeBoughtOnce: 'perhaps' is no bool")]
    [InlineData("products", """{"products":[]}""", "products.products: a list is no map")]
    [InlineData("general", """{"hoursUntilSessionReset":{}}""", "general.HoursUntilSessionReset: an object is no int32")]
    [InlineData("adPlacements", """{"adPlacements":[{"id":"a","rviRequirements":{"data":[{"type":"RunCounts","value":"soon"}]}}]}""", "adPlacements.adPlacements[0].rviRequirements.data[0].value: The input string 'soon' was not in a correct format.")]
    [InlineData("products", """{"products":{"oar":{"id":"oar","items":[{"type":"Currency","id":"Coins","value":-5000}]}}}""", "products.products.oar.items[0].value: -5000 is less than 0")]
    [InlineData("loottables", """{"lootTables":[{"id":"a","entries":[{"type":"Currency","id":"Coins","min":3}]}]}""", "loottables.lootTables[0].entries[0].min is more than max")]
    [InlineData("general", """{"hour":1}""", "general.hour: this is no member of GeneralData")]
    [InlineData("gamemodes", "null", "gamemodes is missing")]
    [InlineData("products", """{"products":{"oar":{"id":"oar"}}}""", "products.products.oar.cost is missing")]
    [InlineData("challenges", """{"challengeDefinitions":[{"id":"a","rewardTiers":[]}]}""", "challenges.challengeDefinitions[0].rewardTiers: it is empty, but it needs 1 or more")]
    [InlineData("challenges", """{"challengeDefinitions":[{"id":"a","durationHours":0}]}""", "challenges.challengeDefinitions[0].durationHours: 0 is less than 1")]
    public void MistakesAreNamedByFileAndMember(string file, string json, string expected)
    {
        // The least that a check needs: one product, oar, with a cost. The case for shop relies on
        // it, because its answer offers oar as the choice in place of 'gone'.
        var documents = new JsonDict { ["products"] = JsonApi.DeserializeDom("""{"products":{"oar":{"id":"oar","cost":{}}}}""") };
        string[] vital = ["lootboxes", "loottables", "characters", "shop", "scheduler", "challenges", "gamemodes", "adPlacements"];
        // A section that is absent is reported as missing, so the vital ones are put in empty. The
        // case for gamemodes undoes this with null and gets exactly that message.
        foreach (var section in vital) documents[section] = new JsonDict();
        // Makes sure that the message isn't there beforehand, so it must come from the json put in
        // afterwards.
        Assert.DoesNotContain(expected, GameDataCheck.FindMistakes(documents, isOurs: true));
        documents[file] = JsonApi.DeserializeDom(json);
        // Looks for one message among several, since a short example can be wrong in more ways
        // than the one it is about: the oar of type Boat has no cost either.
        Assert.Contains(expected, GameDataCheck.FindMistakes(documents, isOurs: true));
    }

    [Fact]
    public async Task AStartWithoutAServiceBringsTheShippedData()
    {
        // Has to come before the driver starts, since the shipped data it falls back on is found
        // through the content library.
        _ = GameContent.Library;
        var driver = new OstrelHelperAsync();
        driver.Initialize(new AppNetwork("1.0").HttpClient);
        await driver.SetupManifest("default", "default");
        await driver.LoadInitialGameData();
        // Running without a service is a normal start: the status is Ready and no failure is
        // recorded.
        Assert.Equal((GameDataStatus.Ready, GameDataFailure.None), (driver.DataStatus, driver.DataFailure));
        // The hash is a SHA-1 in lower-case hex, 40 digits long, the same form as the keys that a
        // service hands out.
        Assert.Matches(new Regex("^[0-9a-f]{40}$"), driver.GetGameDataHash());
        Assert.StartsWith("https://", driver.MetaServiceUrl);
    }

    /// <summary>What came with the program and what the built-in service delivers are the same.</summary>
    [Fact]
    public async Task TheBuiltInServiceHasNothingNewer()
    {
        _ = GameContent.Library;
        // LocalBackend is the message handler of the HttpClient made below, so what the driver
        // asks of "data" is answered within this process. The inner handler is there for other
        // addresses.
        using var program = new LocalBackend(new HttpClientHandler());
        // Game and version come from the settings that the driver uses too. With others, the
        // package would answer for a different client.
        var client = Settings.Fetch<DefaultOstrelSettings>().MakeClientIdentifier();
        // Lazy puts off the work of packing until the package is first asked for.
        var package = new Lazy<GameDataPackage>(() => new(Path.Combine(AppFolders.Shipped, "gamedata"), client.Game, client.Version));
        program.Serve("data", new GameDataHost(package, client.Version, BuiltInBackend.Services).Answer);
        var driver = new OstrelHelperAsync();
        driver.Initialize(new HttpClient(program));
        await driver.SetupManifest("default", "default");
        await driver.LoadInitialGameData();
        // Compares the hash of the data in use with the one that the manifest names. They agree
        // when packing the shipped files gives the same result on both sides, so there is nothing
        // to update.
        Assert.Equal((GameDataStatus.Ready, driver.GetGameDataHash()), (driver.DataStatus, driver.Manifest!.Gamedata));
        // The address has to be the one under which LocalBackend serves "meta", or the game's
        // later calls would go elsewhere.
        Assert.Equal(LocalBackend.AddressOf("meta"), driver.MetaServiceUrl);
    }

    [Fact]
    public void EntriesFindEachOtherByTypeAndId()
    {
        // Both have the same key, so the assertions below can tell them apart by reference alone.
        var (first, second) = (new Entry("a"), new Entry("a"));
        // In a dictionary the key of the pair counts, not the entry's own: first is found as "b"
        // although its JsonKey is "a". In a list the JsonKey counts, and of two entries with the
        // same one the later wins, so "a" gives second.
        TypedKeyReferences.CreateEntry<Entry>().Register(() => new Dictionary<string, Entry> { ["b"] = first }).Register(() => new List<Entry> { new("a"), second });
        Assert.Equal((second, first, null), (KeyReference<Entry>.Get("a"), KeyReference<Entry>.Get("b"), KeyReference<Entry>.Get("c")));
        // An unknown id leaves null in its place instead of being dropped, so the positions still
        // match the ids that were asked for.
        Assert.Equal([second, null], KeyReference<Entry>.GetArray("list", ["a", "gone"])!);
        // The ids differ, yet the same list comes back: it is remembered under its name. A name
        // must therefore stand for one set of ids.
        Assert.Same(KeyReference<Entry>.GetList("list", ["a"]), KeyReference<Entry>.GetList("list", ["b"]));

        // Creating the entry anew drops the earlier registrations: "a" gave second until now and
        // gives first from here on.
        TypedKeyReferences.CreateEntry<Entry>().Register(() => new Dictionary<string, Entry> { ["a"] = first });
        Assert.Same(first, KeyReference<Entry>.Get("a"));
        // A type without any registration gives null and doesn't throw.
        Assert.Null(KeyReference<string>.Get("never registered"));
    }

    /// <summary>
    /// Has no equality of its own, so entries are compared by reference. Being private to this
    /// class, it can't be registered by tests elsewhere.
    /// </summary>
    private sealed class Entry(string key) : IJsonKey
    {
        public string JsonKey => key;
    }
}
