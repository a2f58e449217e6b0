/*
 * Sets up, advances and reports the player's missions. TakeAllMissions fills the active round with
 * one mission of each kind, and Feed then repeats a line of orders until one of them has reached
 * its goal. The progress lives in the profile's active missions, which these orders read and
 * change in place. The counts in _counted are separate: they grow with each target update once the
 * count order has subscribed.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Missions.Sets;

namespace MAVRO.Pilot;

/// <summary>Orders for rounds of missions.</summary>
public sealed partial class PilotedGame
{
    /// <summary>
    /// Amounts by target, summed from the moment of the count order and kept as long as this
    /// object. Nothing here empties it.
    /// </summary>
    private readonly Dictionary<MissionTarget, int> _counted = [];

    private bool DoMissions(string[] order)
    {
        switch (order[0])
        {
            case "medals":
                var medals = AppManagers.Achievements.AllAchievements.Where(medal => medal.Progress > 0);
                Console.WriteLine($"medals {string.Join(", ", medals.Select(medal => $"{medal.Definition.Type} {medal.Progress}"))}");
                break;
            case "missions": TakeAllMissions(); break;
            case "unfinished":
                var unfinished = AppManagers.Profiles.Current.Missions.ActiveMissions.Where(mission => !mission.Completed);
                Console.WriteLine($"unfinished {string.Join(", ", unfinished.Select(mission => $"{mission.Target} {mission.Condition} {mission.Progress}/{mission.Goal}"))}");
                break;
            case "feed": Feed(order[1].Split(": ")); break;
            // Give this once: each time adds another listener, and each listener adds the same
            // amounts to the same sums.
            case "count": MissionTargetHelper.Instance.TargetUpdate.Add((target, amount) => _counted[target] = _counted.GetValueOrDefault(target) + amount); break;
            case "counted": Console.WriteLine($"counted {string.Join(", ", _counted.OrderBy(entry => entry.Key).Select(entry => $"{entry.Key} {entry.Value}"))}"); break;
            case "round":
                AppManagers.Profiles.Current.Missions.ActiveMissions.ForEach(mission => AppManagers.Missions.SetMissionAsCompleted(mission, MissionCompletion.Debug));
                break;
            case "rounds": // of missions that are done
                AppManagers.Profiles.Current.Missions.CurrentMissionSet = Whole(order[1]);
                AppManagers.Profiles.Current.Missions.NotifyChanges();
                // Comes last, because the multiplier is worked out again from the set number just
                // stored.
                AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>In place of the round at hand: whatever some round asks for, once for each condition. A few are enough.</summary>
    private static void TakeAllMissions()
    {
        const int Few = 3;
        var (missions, data) = (AppManagers.Profiles.Current.Missions.ActiveMissions, GameDataManager.Instance.Missions!);
        // This is the profile's own list, emptied in place and refilled below. The missions to
        // choose from come from the game data, so clearing it loses none of them.
        missions.Clear();
        var all = data.StorySets.Concat(data.RepeatableSets).SelectMany(set => set.Missions);
        foreach (var kind in all.GroupBy(mission => (mission.Target, mission.Condition)))
        {
            // The easiest goal of each kind is taken and then capped at three, so goals of 20 and
            // 50 become 3. Goals in seconds keep their value, since the cap is meant for counts.
            var (goal, isOfSeconds) = (kind.Min(mission => mission.Goal), kind.Key.Target is MissionTarget.LoseBefore or MissionTarget.StayInLane);
            // Index is read before the mission is added, so the entries are numbered from 0
            // without gaps.
            missions.Add(new() { Target = kind.Key.Target, Condition = kind.Key.Condition, Goal = isOfSeconds ? goal : Math.Min(goal, Few), Index = missions.Count });
        }
    }

    /// <summary><c>feed Roll Exactly: press Down, wait 1</c>: does that again and again until the mission has what it asks for. Some stretches are full of coins, so it may take a while.</summary>
    private void Feed(string[] order)
    {
        // A single word means a mission without a condition: Roll is looked for as Roll None.
        var (target, condition) = order[0].Split(' ') is [var one, var two] ? (one, two) : (order[0], "None");
        var mission = AppManagers.Profiles.Current.Missions.ActiveMissions.Find(mission => $"{mission.Target} {mission.Condition}" == $"{target} {condition}")
            ?? throw new ArgumentException($"No round asks for '{order[0]}'.");
        // Commas stand for semicolons inside the order, so "press Down, wait 1" is played as
        // "press Down; wait 1". After 60 rounds it stops without an error, finished or not.
        for (var tries = 0; mission.Progress < mission.Goal && tries < 60; tries++) Play(order[1].Replace(',', ';'));
    }
}
