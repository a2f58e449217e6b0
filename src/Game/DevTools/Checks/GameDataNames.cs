/*
 * Compares the parsed game data with the texts, ids and content files it refers to, and returns a
 * line for each mismatch. FindMistakes gathers the results of many small queries. Most of them
 * rest on FindStrings, which flattens a document into its strings, each with its way and member
 * name; others rest on FindOutfits, FindMedals and FindRounds, which walk known sections. The way
 * at the start of each line matters, because GameDataFiles uses it to find the place in the file.
 */
using System.Text.RegularExpressions;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Authoring;
using MAVRO.Missions.Sets;
using MAVRO.Presentation.Characters;
using MAVRO.UI.Schemas;

namespace MAVRO.DevTools.Checks;

/// <summary>Whoever appears in our game data needs words and looks, and a mission somebody who counts. What is wrong begins with the way through the data.</summary>
internal static class GameDataNames
{
    /// <summary>
    /// Fixed counts that the data has to meet exactly; more is reported just like fewer.
    /// </summary>
    private const int MissionsOfARound = 3, MetalsOfAMedal = 4;

    /// <summary>Members that hold the key of a text, wherever they stand; those whose names end with "key" do, too.</summary>
    private static readonly HashSet<string> _words =
        ["name", "description", "text", "tooltip", "header", "body", "linkLabel", "locale", "notificationText", "label", "subLabel", "emptyLabel", "travelingToKeys"];

    /// <summary>
    /// Here the member name alone decides what the value is taken for, and FindGap asks for these
    /// before it thinks of texts.
    /// </summary>
    private static readonly HashSet<string> _pictures = ["icon", "iconId", "headerSprite", "inboxIcon"], _widgets = ["widget", "layout"];
    /// <summary>
    /// The first two end with "key" and would pass for text keys by the rule in IsText, so they are
    /// excepted by name.
    /// </summary>
    private static readonly HashSet<string> _parts = ["headerSubTitleKey", "bodyImageKey", OfferFilms.Key];

    /// <summary>Their names are read by programs, not by players.</summary>
    private static readonly HashSet<string> _wordless = ["general", "leaderboards"];

    /// <summary>
    /// All queries run before this returns, as a collection expression is filled at once.
    /// GameDataFiles calls it only when the files could be parsed and GameDataCheck had nothing to
    /// tell beyond the sections still waiting for a class; the casts in here lean on that. One
    /// value can be reported by more than one query, but a mission target without a picture is told
    /// just once, at its first mission.
    /// </summary>
    public static IEnumerable<string> FindMistakes(JsonDict documents, IReadOnlyDictionary<string, string> texts) =>
    [
        .. from known in FindIds(documents)
           from written in documents.SelectMany(document => FindStrings(document.Key, document.Key, document.Value))
           where known.Members.Contains(written.Member) && !known.Ids.Contains(written.Value)
           where !written.Way.StartsWith("adPlacements.", StringComparison.Ordinal) // what others call an advert
           select $"{written.Way}: there is no {known.Kind} '{written.Value}'{Spelling.Hint(written.Value, known.Ids)}",
        .. from written in documents.SelectMany(document => FindStrings(document.Key, document.Key, document.Value))
           let gap = FindGap(written.Way, written.Member, written.Value, texts)
           where gap != null
           select $"{written.Way}: {gap}",
        .. from product in documents.GetDict("products").GetDict("products")
           let members = (JsonDict)product.Value!
           where members.GetString("productType") is not (nameof(ProductType.Character) or nameof(ProductType.Hoverboard)) // the thing itself has both
           from member in (string[])["name", "icon"]
           where string.IsNullOrEmpty(members.GetString(member))
           select $"products.products.{product.Key}: it has no {member}, and would leave a gap in the shop",
        .. from product in documents.GetDict("products").GetDict("products")
           from mistake in ProductRulesAttribute.FindMistakes((JsonDict)product.Value!)
           select $"products.products.{product.Key}.{mistake}",
        .. FindLostSkins(documents),
        .. FindNamed(documents).Where(named => !texts.ContainsKey(named.Text)).Select(named => $"{named.Way}: there is no text '{named.Text}'"),
        .. from mission in FindMissions(documents)
           where Enum.TryParse<MissionTarget>(mission.Target, out var target) && !MissionTargetHelper.IsCounted(target)
           select $"{mission.Way}.target: nobody counts {mission.Target}",
        .. from mission in FindMissions(documents).DistinctBy(mission => mission.Target)
           where !documents.GetDict("missions").GetList("targetIconMapping").Cast<JsonDict>().Any(picture => picture.GetString("target") == mission.Target)
           select $"{mission.Way}.target: {mission.Target} has no picture in targetIconMapping",
        .. from round in FindRounds(documents)
           where round.Missions.Count != MissionsOfARound
           select $"{round.Way}: a round shows {MissionsOfARound} missions, not {round.Missions.Count}",
        .. from medal in FindMedals(documents)
           let tiers = medal.Medal.GetList("tiers").Count
           where tiers != MetalsOfAMedal
           select $"{medal.Way}.tiers: a medal has {MetalsOfAMedal} metals, not {tiers}",
        .. from outfit in FindOutfits(documents)
           from file in FilesOf(outfit.Who)
           where !File.Exists(Path.Combine(GameContent.Folder, file))
           select $"{outfit.Way}: there is no content/{file}",
        .. from offer in documents.GetDict("popups").GetList("crossPromotionPopups").Cast<JsonDict>().Index()
           from mistake in OfferFilms.FindMistakes(offer.Item)
           select $"popups.crossPromotionPopups[{offer.Index}].{mistake}",
    ];

    /// <summary>What members name that have no class of their own to refer to.</summary>
    private static IEnumerable<(string Kind, string[] Members, HashSet<string> Ids)> FindIds(JsonDict documents)
    {
        // Each entry below pairs member names with the ids they may hold. The names count wherever
        // they occur in the data, so a new member that happens to be called "set" or "theme" is
        // held to the same ids.
        var (films, promotions) = (documents.GetDict("adPlacements"), documents.GetDict("promotions"));
        // The daily video stands outside the list of placements, and its id has to be added for
        // references to it to be found.
        yield return ("film", ["adPlacement", "adPlacementId"], [.. Ids(films.GetList("adPlacements")), films.GetDict("dailyVideo").GetString("id")!]);
        yield return ("challenge", ["relatedChallenge", "challengeIds"], [.. Ids(documents.GetDict("challenges").GetList("challenges"))]);
        // "default" is accepted besides the cities, though it has no entry among them.
        yield return ("city", ["targetCity"], [.. documents.GetDict("cities").GetDict("cities").Keys, "default"]);
        // Regular promotions are referred to by their id, ad hoc ones by their promotionGroupId;
        // both members may name either.
        yield return ("offer", ["promotion", "promotionGroupId"], [.. Ids(promotions.GetList("promotions")), .. Ids(promotions.GetList("adHocPromotions"), "promotionGroupId")]);
        yield return ("set of things on the track", ["setToAdd"], [.. documents.GetDict("spawnChances").GetDict("spawnSets").Keys]);
        yield return ("set of couriers", ["set"], [.. Ids(documents.GetDict("hunts").GetDict("characterHunt").GetList("sets"))]);
        var seasons = documents.GetDict("hunts").GetDict("seasonThemes").Keys;
        yield return ("set of colours", ["headerColorSchema"], FindColors<ChallengeWidgetColorSchema>(seasons));
        yield return ("set of colours", ["loadingColorSchema"], FindColors<ModularBackgroundColorSchema>(seasons));
        yield return ("set of colours", ["colorSchemaId"], FindColors<CalendarWidgetColorSchema>(seasons));
        yield return ("festival coin", ["currencyVisualsId"], FindFestivalCoins());
        // A theme may come from the seasons of the hunts or from the calendars.
        yield return ("theme", ["theme"], [.. seasons, .. documents.GetDict("calendars").GetDict("themes").Keys]);
        yield return ("spot for a hint", ["location"], FindSpots());
    }

    /// <summary>An id with a gap needs colours for every season, and some for the time between. Read as text: the game loads content meanwhile, and only one thread may.</summary>
    private static HashSet<string> FindColors<T>(ICollection<string> seasons) where T : UIColorSchema
    {
        const string Between = "season", Gap = "{0}";
        var files = Directory.EnumerateFiles(Path.Combine(GameContent.Folder, "ui"), "schemas_*.xml");
        // The name of the class is also the name of the XML element, so renaming a schema class
        // changes what is searched for here. ID may stand anywhere among the attributes of the
        // opening tag.
        var ids = files.SelectMany(static file => Regex.Matches(File.ReadAllText(file), $"<{typeof(T).Name}\\s[^>]*?\\bID=\"([^\"]+)\"")).Select(static colors => colors.Groups[1].Value).ToHashSet();
        // With the seasons winter and spring, the ids "panel_season", "panel_winter" and
        // "panel_spring" together also allow "panel_{0}". If one of the three is missing,
        // "panel_{0}" is not in the set and its use is reported.
        return [.. ids, .. ids.Where(id => id.Contains(Between, StringComparison.Ordinal) && seasons.All(season => ids.Contains(id.Replace(Between, season, StringComparison.Ordinal)))).Select(id => id.Replace(Between, Gap, StringComparison.Ordinal))];
    }

    /// <summary>One, a pile and a lantern full of them, flat and in the round.</summary>
    private static HashSet<string> FindFestivalCoins()
    {
        const string Models = "prizes/";
        var content = GameContent.Library;
        // "prizes/star" makes "star" a coin if star, star_pile and star_lantern all exist, both
        // under prizes/ and as .png under pictures/icons/. The pile is no coin itself, as that
        // would take a star_pile_pile.
        return [.. content.Ids.Where(static id => id.StartsWith(Models, StringComparison.Ordinal)).Select(static id => id[Models.Length..])
            .Where(coin => Array.TrueForAll(["", "_pile", "_lantern"], many => content.Has(Models + coin + many) && content.Has($"pictures/icons/{coin}{many}.png")))];
    }

    /// <summary>That screens have, read as text, too.</summary>
    private static HashSet<string> FindSpots()
    {
        // Subfolders count too, so a spot is known no matter which menu it is in.
        var files = Directory.EnumerateFiles(Path.Combine(GameContent.Folder, "menus"), "*.xml", SearchOption.AllDirectories);
        return [.. files.SelectMany(static file => Regex.Matches(File.ReadAllText(file), "\\bTooltipLocation=\"(\\w+)\"")).Select(static spot => spot.Groups[1].Value)];
    }

    private static IEnumerable<string> Ids(JsonList entries, string member = "id") => entries.Cast<JsonDict>().Select(entry => entry.GetString(member)!);

    /// <summary>What a text of the data names that nobody made.</summary>
    private static string? FindGap(string way, string member, string value, IReadOnlyDictionary<string, string> texts)
    {
        // Null means that nothing is missing. The first rule that fits decides, and the order
        // matters: a "description" whose value begins with "pictures/" is looked up as a picture,
        // not as a text.
        var content = GameContent.Library;
        // Data names pictures without their ending, so ".png" is added for the search.
        if (_pictures.Contains(member) || value.StartsWith("pictures/", StringComparison.Ordinal)) return content.Has(value + ".png") ? null : Missing("picture", "", ".png");
        if (member == "viewConfig" || value.StartsWith("ui_", StringComparison.Ordinal)) return content.Has("views/" + value) ? null : Missing("view", "views/", "");
        // Widgets are written without their folder: "offer" stands for "menus/shop/offer".
        if (_widgets.Contains(member)) return content.Has("menus/shop/" + value) ? null : Missing("widget", "menus/shop/", "");
        if (!IsText(way, member, value) || texts.ContainsKey(value)) return null;
        return $"there is no text '{value}'{Spelling.Hint(value, texts.Keys)}";

        string Missing(string kind, string folder, string ending)
        {
            // Proposals come from content with the same folder and ending. Both are cut off again,
            // so that the hint compares and shows ids in the form the data uses.
            var known = content.Ids.Where(id => id.StartsWith(folder, StringComparison.Ordinal) && id.EndsWith(ending, StringComparison.Ordinal));
            return $"there is no {kind} '{value}'{Spelling.Hint(value, known.Select(id => id[folder.Length..^ending.Length]))}";
        }
    }

    private static bool IsText(string way, string member, string value)
    {
        // This comes first, so a value beginning with "ui." must exist as a text even in the
        // sections and members that are excepted below.
        if (value.StartsWith("ui.", StringComparison.Ordinal)) return true;
        // The first part of the way is the section: "leaderboards.x.name" belongs to
        // "leaderboards" and is left out. Values with a percent sign are not taken for keys.
        if (_parts.Contains(member) || _wordless.Contains(way.Split('.')[0]) || value.Contains('%')) return false;
        // The ending is "key" in any case, but not "keys", which is why travelingToKeys has to be
        // listed among the words.
        return _words.Contains(member) || member.EndsWith("key", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Goes down through objects and lists. Elements of a list keep the member name of the list, so
    /// {"icon": ["a"]} in section "s" gives the way "s.icon[0]" with the member "icon". Empty
    /// strings, numbers, booleans and nulls yield nothing.
    /// </summary>
    private static IEnumerable<(string Way, string Member, string Value)> FindStrings(string way, string member, object? json) => json switch
    {
        string { Length: > 0 } value => [(way, member, value)],
        JsonDict members => members.SelectMany(entry => FindStrings($"{way}.{entry.Key}", entry.Key, entry.Value)),
        JsonList elements => elements.Index().SelectMany(element => FindStrings($"{way}[{element.Index}]", member, element.Item)),
        _ => [],
    };

    /// <summary>What the game asks for when somebody wears it.</summary>
    private static IEnumerable<string> FilesOf(CharacterOutfitIdentifier who)
    {
        // An outfit needs a file for each visual mode, so a new value of OutfitVisualMode makes
        // every outfit ask for one more. The path is put in lower case, and file names have to
        // follow where case counts.
        foreach (var mode in Enum.GetValues<OutfitVisualMode>())
            yield return $"outfits/{OutfitBaseConfig.IdToOutfitConfig(who.Character!, who.Outfit, mode).ToLowerInvariant()}.xml";
        // The default outfit uses the picture of the courier, "pellor.png"; others add their id,
        // "pellor_oilskin.png". Unlike the path above, this one keeps its case.
        yield return $"pictures/icons/{(who.IsDefault ? who.Character : $"{who.Character}_{who.Outfit}")}.png";
    }

    /// <summary>
    /// The index in the way is the position in the list, from 0:
    /// "characters.characters.pellor.outfits[0]".
    /// </summary>
    private static IEnumerable<(string Way, CharacterOutfitIdentifier Who)> FindOutfits(JsonDict documents) =>
        from courier in documents.GetDict("characters").GetDict("characters")
        from outfit in ((JsonDict)courier.Value!).GetList("outfits").Cast<JsonDict>().Index()
        select ($"characters.characters.{courier.Key}.outfits[{outfit.Index}]", new CharacterOutfitIdentifier(courier.Key, outfit.Item.GetString("id")));

    /// <summary>Prizes and products name an outfit or a board by whose it is and its own id: <c>pellor.oilskin</c>.</summary>
    private static IEnumerable<string> FindLostSkins(JsonDict documents)
    {
        // A board can also be had without upgrades, which its list does not mention, so NoUpgrades
        // is put in front of each board's own ids.
        HashSet<string> skins =
        [
            .. FindOutfits(documents).Select(outfit => $"{outfit.Who.Character}.{outfit.Who.Outfit}"),
            .. from board in documents.GetDict("boards").GetDict("boards")
               from upgrade in Ids(((JsonDict)board.Value!).GetList("upgrades")).Prepend(HoverboardConstants.NoUpgrades)
               select $"{board.Key}.{upgrade}",
        ];
        // The dot is what marks a skin. An id without one is left alone, while one with a dot must
        // be a known skin wherever it stands in the data, so ids of other things can't contain
        // dots.
        return from written in documents.SelectMany(document => FindStrings(document.Key, document.Key, document.Value))
               where written.Member is "id" or "referenceId" && written.Value.Contains('.') && !skins.Contains(written.Value)
               select $"{written.Way}: there is no outfit or board '{written.Value}'{Spelling.Hint(written.Value, skins)}";
    }

    /// <summary>
    /// These text keys are not written in the data but built from ids, so FindStrings can't come
    /// across them. The way therefore points to the entry that needs the text. A new kind of thing
    /// whose texts are named after its id belongs here.
    /// </summary>
    private static IEnumerable<(string Way, string Text)> FindNamed(JsonDict documents)
    {
        foreach (var id in documents.GetDict("characters").GetDict("characters").Keys) yield return ($"characters.characters.{id}", $"characters.{id}.name");
        // The key contains the identifier as it prints itself, so a change to how
        // CharacterOutfitIdentifier becomes text changes which texts are asked for.
        foreach (var (way, who) in FindOutfits(documents)) yield return (way, $"characters.{who}");
        foreach (var id in documents.GetDict("boards").GetDict("boards").Keys)
            foreach (var word in (string[])["name", "description"]) yield return ($"boards.boards.{id}", $"boards.{id}.{word}");
        foreach (var (way, medal) in FindMedals(documents))
            foreach (var word in (string[])["title", "description"]) yield return (way, $"achievements.{medal.GetString("type")}.{word}");
        foreach (var id in documents.GetDict("liveEvents").GetDict("events").Keys)
            foreach (var word in (string[])["fullName", "headline", "description"]) yield return ($"liveEvents.events.{id}", $"dailyEvents.{id}.{word}");
        foreach (var (index, country) in documents.GetDict("topRun").GetList("countries").Index())
            yield return ($"topRun.countries[{index}]", $"countries.{country}.name");
        // Missions share a text when target and condition are the same, yet a missing one is
        // reported for each mission that needs it.
        foreach (var (way, target, condition) in FindMissions(documents)) yield return (way, $"missions.{target}_{condition}.description");
    }

    private static IEnumerable<(string Way, JsonDict Medal)> FindMedals(JsonDict documents) =>
        documents.GetDict("achievements").GetList("achievements").Cast<JsonDict>().Index().Select(medal => ($"achievements.achievements[{medal.Index}]", medal.Item));

    /// <summary>
    /// A mission without a condition gets "None", and so asks for a text like
    /// "missions.X_None.description". The way grows with each step: "missions.story[0].missionSet"
    /// from FindRounds becomes "missions.story[0].missionSet[2]" here, and FindMistakes may add
    /// ".target".
    /// </summary>
    private static IEnumerable<(string Way, string Target, string Condition)> FindMissions(JsonDict documents) =>
        from round in FindRounds(documents)
        from mission in round.Missions.Cast<JsonDict>().Index()
        select ($"{round.Way}[{mission.Index}]", mission.Item.GetString("target")!, mission.Item.GetString("condition", "None")!);

    /// <summary>
    /// Covers both parts of the missions section; sets under any other name would not be checked.
    /// </summary>
    private static IEnumerable<(string Way, JsonList Missions)> FindRounds(JsonDict documents) =>
        from part in (string[])["story", "repeatable"]
        from set in documents.GetDict("missions").GetList(part).Cast<JsonDict>().Index()
        select ($"missions.{part}[{set.Index}].missionSet", set.Item.GetList("missionSet"));
}
