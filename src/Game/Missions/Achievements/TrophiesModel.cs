using MAVRO.Profile;

namespace MAVRO.Missions.Achievements;

/// <summary>The trophies the player has, by their ids.</summary>
public sealed class TrophiesModel : ModelBase
{
    public const string StaticIdentifier = "trophies", FilePath = "trophies.json";

    public List<string> TrophiesEarned = [];

    /// <summary>How often each has gone for a prize.</summary>
    public Dictionary<string, int> Spent = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void AddTrophy(string trophy)
    {
        if (!TrophiesEarned.Contains(trophy)) TrophiesEarned.Add(trophy);
        NotifyChanges();
    }

    public void RemoveTrophy(string trophy)
    {
        TrophiesEarned.Remove(trophy);
        NotifyChanges();
    }

    /// <summary>A set that was paid for can be earned again.</summary>
    public void RemoveTrophySet(List<string> trophySet)
    {
        foreach (var trophy in trophySet)
            if (TrophiesEarned.Remove(trophy)) Spent[trophy] = TimesSpent(trophy) + 1;
        NotifyChanges();
    }

    public int TimesSpent(string trophy) => Spent.GetValueOrDefault(trophy);

    public bool IsSetComplete(List<string> trophySet) => trophySet.TrueForAll(TrophiesEarned.Contains);
    public int CountEarnedTrophies(List<string> trophySet) => trophySet.Count(TrophiesEarned.Contains);

    /// <summary>For each of the set, whether the player has it.</summary>
    public List<bool> CheckTrophySet(List<string>? trophySet) => [.. (trophySet ?? []).Select(TrophiesEarned.Contains)];
    public List<string> GetMissingTrophies(IEnumerable<string>? trophySet) => [.. (trophySet ?? []).Where(trophy => !TrophiesEarned.Contains(trophy))];
}
