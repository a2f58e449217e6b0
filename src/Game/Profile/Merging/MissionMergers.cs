/*
 * Merges missions, achievements, trophies and the tutorial state into source. Missions are paired
 * by their place in the set and achievements by type, and each pair is merged by the item's own
 * Merge. Trophies are weighed by how often each was spent, and the tutorial counts as done after a
 * merge.
 */
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Missions.Tutorial;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

/// <summary>The later set counts. Within one set, each mission takes the better progress.</summary>
public sealed class MissionsModelMerger : ModelMerger<MissionsModel>
{
    protected override void MergeInner(MissionsModel source, MissionsModel other, MergeGameSnapshot gameSnapshot)
    {
        if (other.CurrentMissionSet < source.CurrentMissionSet) return;
        if (other.CurrentMissionSet > source.CurrentMissionSet)
        {
            // The old missions belong to an earlier set. With the list empty, the loop below adds
            // the other side's missions instead of merging them by position.
            source.ActiveMissions.Clear();
            (source.CurrentMissionSet, source.CurrentSkipWithAdsMission) = (other.CurrentMissionSet, other.CurrentSkipWithAdsMission);
            source.MissionSetLastAdsCheckUpdateTime = other.MissionSetLastAdsCheckUpdateTime;
            // Moving to set 7 stores 8 here.
            source.ScoreMultiplierLastVisit = other.CurrentMissionSet + 1;
        }
        else source.MissionSetLastAdsCheckUpdateTime = GetNewest(source.MissionSetLastAdsCheckUpdateTime, other.MissionSetLastAdsCheckUpdateTime);

        var theirs = other.ActiveMissions ?? [];
        for (var i = 0; i < theirs.Count; i++)
        {
            if (i < source.ActiveMissions.Count)
            {
                source.ActiveMissions[i].Merge(theirs[i]);
                continue;
            }
            // A mission without a counterpart here comes in with its progress marked as claimed.
            // This changes the other side's object, which then joins our list.
            theirs[i].ClaimedProgress = theirs[i].Progress;
            source.ActiveMissions.Add(theirs[i]);
        }
    }
}

public sealed class AchievementsModelMerger : ModelMerger<AchievementsModel>
{
    protected override void MergeInner(AchievementsModel source, AchievementsModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var theirs in other.Achievements ?? [])
        {
            if (source.GetByType(theirs.Type) is { } ours) ours.Merge(theirs);
            else source.Achievements.Add(theirs);
        }
    }
}

/// <summary>Of a trophy that went for a prize on one side, only that side knows whether there is another.</summary>
public sealed class TrophiesModelMerger : ModelMerger<TrophiesModel>
{
    protected override void MergeInner(TrophiesModel source, TrophiesModel other, MergeGameSnapshot gameSnapshot)
    {
        // Spent once here and twice there, our trophy goes, and it returns below only if the other
        // side still holds it. Spent more often here, theirs is left out. At equal counts both
        // lists are joined.
        source.TrophiesEarned.RemoveAll(trophy => other.TimesSpent(trophy) > source.TimesSpent(trophy));
        MergeLists(source.TrophiesEarned, other.TrophiesEarned.FindAll(trophy => other.TimesSpent(trophy) >= source.TimesSpent(trophy)));
        // The spent counts are raised last, so both filters above compare the sides as they were.
        MergeOrKeepHighest(source.Spent, other.Spent);
    }
}

/// <summary>Whoever has another profile has played before.</summary>
public sealed class TutorialModelMerger : ModelMerger<TutorialModel>
{
    protected override void MergeInner(TutorialModel source, TutorialModel other, MergeGameSnapshot gameSnapshot)
    {
        // If the tutorial was done here, only the older completion time is taken. Otherwise it is
        // marked as done at the time of the snapshot, without asking whether the other side
        // finished it.
        if (source.RunTutorialCompleted)
        {
            source.TutorialCompletionTime = GetOldest(source.TutorialCompletionTime, other.TutorialCompletionTime);
            return;
        }
        (source.RunTutorialCompleted, source.HoverboardAllowed, source.FinalHoverboardNudgeShown) = (true, true, true);
        source.TutorialCompletionTime = gameSnapshot.DateTime;
    }
}
