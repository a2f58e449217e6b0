using MAVRO.Profile;

namespace MAVRO.Missions.Achievements;

/// <summary>The trophies the player has, by their ids.</summary>
public sealed class TrophiesModel : ModelBase
{
    public const string StaticIdentifier = "trophies", FilePath = "trophies.json";

    public List<string> TrophiesEarned = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void AddTrophy(string trophy)
    {
        if (!TrophiesEarned.Contains(trophy)) TrophiesEarned.Add(trophy);
        NotifyChanges();
    }

    public List<string> GetMissingTrophies(IEnumerable<string> targets) => [.. targets.Where(target => !TrophiesEarned.Contains(target))];
}
