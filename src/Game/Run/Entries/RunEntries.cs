/*
 * Builds the list of entries for a run from the flags of its game mode and its challenge, then
 * initializes the controller. Run time, milestones and pickups are added for every mode.
 */
using MAVRO.Challenges.Data;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;

namespace MAVRO.Run.Entries;

/// <summary>Which features take part in the runs of a scene. Their order is that of their calls.</summary>
public static class RunEntries
{
    public static void AddTo(RunController run, MilestoneDictionary milestones, GameModeInfo mode, ChallengeInfo? challenge)
    {
        if (mode.LeaderboardsEnabled) run.AddEntry(new RunControllerLeaderboardsEntry());
        if (mode.TopRunEnabled) run.AddEntry(new RunControllerTopRunEntry());
        if (mode.SeasonHuntEnabled) run.AddEntry(new RunControllerSeasonHuntEntry());
        // Hints depend on a challenge just as its progress does, so both are added together.
        if (challenge.HasChallenge())
        {
            run.AddEntry(new RunControllerChallengesEntry());
            run.AddEntry(new RunControllerHintsEntry());
        }
        if (mode.Entry.AllowHoverboards) run.AddEntry(new RunControllerHoverboardEntry());
        run.AddEntry(new RunControllerRunTimeEntry());
        run.AddEntry(new RunControllerMilestonesEntry(milestones));
        run.AddEntry(new RunControllerPickupsEntry());
        // Comes last, when all entries have been added.
        run.Initialize();
    }
}
