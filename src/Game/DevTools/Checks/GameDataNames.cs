using MAVRO.Base.Json;
using MAVRO.Missions.Sets;

namespace MAVRO.DevTools.Checks;

/// <summary>Whoever appears in our game data needs words, and a mission somebody who counts. What is wrong begins with the way through the data.</summary>
internal static class GameDataNames
{
    public static IEnumerable<string> FindMistakes(JsonDict documents, IReadOnlyDictionary<string, string> texts) =>
    [
        .. FindNamed(documents).Where(named => !texts.ContainsKey(named.Text)).Select(named => $"{named.Way}: there is no text '{named.Text}'"),
        .. from mission in FindMissions(documents)
           where Enum.TryParse<MissionTarget>(mission.Target, out var target) && !MissionTargetHelper.IsCounted(target)
           select $"{mission.Way}.target: nobody counts {mission.Target}",
    ];

    private static IEnumerable<(string Way, string Text)> FindNamed(JsonDict documents)
    {
        foreach (var (id, courier) in documents.GetDict("characters").GetDict("characters"))
        {
            yield return ($"characters.characters.{id}", $"characters.{id}.name");
            foreach (var (i, outfit) in ((JsonDict)courier!).GetList("outfits").Cast<JsonDict>().Index()) yield return ($"characters.characters.{id}.outfits[{i}]", $"characters.{id}.{outfit.GetString("id")}");
        }
        foreach (var id in documents.GetDict("boards").GetDict("boards").Keys)
            foreach (var word in (string[])["name", "description"]) yield return ($"boards.boards.{id}", $"boards.{id}.{word}");
        foreach (var (way, target, condition) in FindMissions(documents)) yield return (way, $"missions.{target}_{condition}.description");
    }

    private static IEnumerable<(string Way, string Target, string Condition)> FindMissions(JsonDict documents) =>
        from part in (string[])["story", "repeatable"]
        from set in documents.GetDict("missions").GetList(part).Cast<JsonDict>().Index()
        from mission in set.Item.GetList("missionSet").Cast<JsonDict>().Index()
        select ($"missions.{part}[{set.Index}].missionSet[{mission.Index}]", mission.Item.GetString("target")!, mission.Item.GetString("condition", "None")!);
}
