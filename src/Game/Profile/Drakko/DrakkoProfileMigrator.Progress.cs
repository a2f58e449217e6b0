/*
 * Carries over how far the player had come in missions, achievements and trophies. ToProfileModel
 * calls the mission step and then the achievement step, which hands trophy awards on to
 * MigrateTrophies. Old progress comes from counters in statValues, reached by the number of a
 * Stat, so each index is checked against the array's length first. Progress that the profile
 * already has is not lowered.
 */
using MAVRO.Backend.GameData;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;

namespace MAVRO.Profile.Drakko;

/// <summary>Missions, achievements and trophies.</summary>
public static partial class DrakkoProfileMigrator
{
    private const int MissionsInSet = 3;

    private static void MigrateMissions(ProfileModel profile, DrakkoCloudSave save)
    {
        // The count of finished sets becomes a set index from zero: 5 finished gives 4, and both 0
        // and 1 give 0.
        var set = Math.Max(save.missionSetCompletedCount - 1, 0);
        if (profile.Missions.CurrentMissionSet > set) return;
        (profile.Missions.CurrentMissionSet, profile.Missions.ActiveMissions) = (set, []);
        var (story, repeatable) = (GameDataManager.Instance.Missions?.StorySets.Length ?? 0, GameDataManager.Instance.Missions?.RepeatableSets.Length ?? 0);
        // Past the story the repeatable sets go round. With 30 story sets and 10 repeatable ones,
        // set 34 becomes 4. Only the local number changes, for the lookup below; the profile keeps
        // 34.
        if (set > story && repeatable > 0) set = (set - story) % repeatable;

        var number = set * MissionsInSet;
        foreach (var progress in save.currentMissionProgress ?? [])
        {
            // Raised before use because missions are numbered from 1 across all sets: set 2 starts
            // from 6 and holds missions 7, 8 and 9.
            number++;
            // A mission that counts something else now starts again at 0, yet keeps the old figure
            // as claimed: mission 7 at 40 gets ClaimedProgress 40 and Progress 0.
            var isMigrated = !DrakkoDataMappings.MissionsNotMigrated.Contains(number);
            profile.Missions.ActiveMissions.Add(new MissionEntry { ClaimedProgress = progress, Progress = isMigrated ? progress : 0 });
        }
    }

    private static void MigrateAchievements(ProfileModel profile, DrakkoCloudSave save)
    {
        var statistics = save.statValues ?? [];
        foreach (var (old, award) in save.awardsProgress ?? [])
        {
            if (award == null || !DrakkoDataMappings.AchievementIdMapping.TryGetValue(old, out var type)) continue;
            if (GameDataManager.Instance.Achievements?.GetData(type) is not { } data) continue;
            var tier = (int)award.activeTierType;
            // The number comes from a file and may lie outside the enum. GetAchievementProgress
            // indexes Tiers with it, so this check must come first.
            if (tier < 0 || tier >= data.Tiers.Count) continue;
            if (type == AchievementDefinition.TrophySet1.StringId || type == AchievementDefinition.TrophySet2.StringId)
                MigrateTrophies(profile, award, statistics);
            if (GetAchievementProgress(data, award, statistics) is not { } progress) continue;

            var state = profile.Achievements.GetByType(type);
            if (state == null)
            {
                state = new() { Type = type };
                profile.Achievements.Achievements.Add(state);
            }
            // An entry for this type may exist already, for instance when two old awards lead to
            // one type. The higher tier stays.
            if (state.Tier > tier) continue;
            // A finished tier moves the player on to the next: Gold is 2, so a finished Gold gives
            // 3.
            state.Tier = award.currentActiveAwardState == DrakkoDataMappings.AwardFinished ? tier + 1 : tier;
            // No statistic holds the streak; it is taken from the profile, where ToProfileModel
            // must have put it beforehand.
            if (type == AchievementDefinition.CompleteDailyInRow.StringId) progress = profile.WordHunt.CurrentStreak;
            if (progress >= state.Progress) state.Progress = progress;
        }
    }

    /// <summary>None where the save has no such statistic.</summary>
    private static int? GetAchievementProgress(AchievementData data, AwardProgress award, int[] statistics)
    {
        var tier = (int)award.activeTierType;
        // A completed tier counts as its full goal, whatever the statistics say.
        if (award.currentActiveAwardState is DrakkoDataMappings.AwardCollectible or DrakkoDataMappings.AwardFinished) return data.Tiers[tier].Goal;
        if (!DrakkoDataMappings.StatMapping.TryGetValue(data.Type, out var statistic)) return 0;
        if ((int)statistic >= statistics.Length) return null;
        // The statistic is a lifetime total. With goals 10, 20 and 30, tier 2 and a total of 45,
        // an achievement that keeps its progress gets 45, and one that starts each tier afresh
        // gets 45 - 30 = 15.
        return data.KeepsProgressBetweenTiers()
            ? Math.Max(tier > 0 ? data.Tiers[tier - 1].Goal : 0, statistics[(int)statistic])
            : Math.Max(0, statistics[(int)statistic] - data.Tiers.Take(tier).Sum(earlier => earlier.Goal));
    }

    private static void MigrateTrophies(ProfileModel profile, AwardProgress award, int[] statistics)
    {
        foreach (var (statistic, offset) in award.statOffset ?? [])
        {
            if (!DrakkoDataMappings.TrophyMapping.TryGetValue(statistic, out var trophy) || (int)statistic >= statistics.Length) continue;
            // Earned if the count has grown since the award began, say from 2 to 3. A collectible
            // award needs no such proof.
            var isEarned = statistics[(int)statistic] > offset || award.currentActiveAwardState == DrakkoDataMappings.AwardCollectible;
            if (isEarned && !profile.Trophies.TrophiesEarned.Contains(trophy)) profile.Trophies.TrophiesEarned.Add(trophy);
        }
    }
}
