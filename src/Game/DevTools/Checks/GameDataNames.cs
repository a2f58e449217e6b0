using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Missions.Sets;
using MAVRO.Presentation.Characters;

namespace MAVRO.DevTools.Checks;

/// <summary>Whoever appears in our game data needs words and looks, and a mission somebody who counts. What is wrong begins with the way through the data.</summary>
internal static class GameDataNames
{
    private const int MissionsOfARound = 3;

    public static IEnumerable<string> FindMistakes(JsonDict documents, IReadOnlyDictionary<string, string> texts) =>
    [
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
        .. from outfit in FindOutfits(documents)
           from file in FilesOf(outfit.Who)
           where !File.Exists(Path.Combine(GameContent.Folder, file))
           select $"{outfit.Way}: there is no content/{file}",
    ];

    /// <summary>What the game asks for when somebody wears it.</summary>
    private static IEnumerable<string> FilesOf(CharacterOutfitIdentifier who)
    {
        foreach (var mode in Enum.GetValues<OutfitVisualMode>()) yield return $"outfits/{OutfitBaseConfig.IdToOutfitConfig(who.Character!, who.Outfit, mode).ToLowerInvariant()}.xml";
        yield return $"pictures/icons/{(who.IsDefault ? who.Character : $"{who.Character}_{who.Outfit}")}.png";
    }

    private static IEnumerable<(string Way, CharacterOutfitIdentifier Who)> FindOutfits(JsonDict documents) =>
        from courier in documents.GetDict("characters").GetDict("characters")
        from outfit in ((JsonDict)courier.Value!).GetList("outfits").Cast<JsonDict>().Index()
        select ($"characters.characters.{courier.Key}.outfits[{outfit.Index}]", new CharacterOutfitIdentifier(courier.Key, outfit.Item.GetString("id")));

    private static IEnumerable<(string Way, string Text)> FindNamed(JsonDict documents)
    {
        foreach (var id in documents.GetDict("characters").GetDict("characters").Keys) yield return ($"characters.characters.{id}", $"characters.{id}.name");
        foreach (var (way, who) in FindOutfits(documents)) yield return (way, $"characters.{who}");
        foreach (var id in documents.GetDict("boards").GetDict("boards").Keys)
            foreach (var word in (string[])["name", "description"]) yield return ($"boards.boards.{id}", $"boards.{id}.{word}");
        foreach (var (way, target, condition) in FindMissions(documents)) yield return (way, $"missions.{target}_{condition}.description");
    }

    private static IEnumerable<(string Way, string Target, string Condition)> FindMissions(JsonDict documents) =>
        from round in FindRounds(documents)
        from mission in round.Missions.Cast<JsonDict>().Index()
        select ($"{round.Way}[{mission.Index}]", mission.Item.GetString("target")!, mission.Item.GetString("condition", "None")!);

    private static IEnumerable<(string Way, JsonList Missions)> FindRounds(JsonDict documents) =>
        from part in (string[])["story", "repeatable"]
        from set in documents.GetDict("missions").GetList(part).Cast<JsonDict>().Index()
        select ($"missions.{part}[{set.Index}].missionSet", set.Item.GetList("missionSet"));
}
