/*
 * Checks what a run announces while it is played: milestones reached, their order, and hints that
 * come and go. The tests listen on the shared EventProvider, write down what they hear, compare
 * the list and then remove their listeners, which would otherwise hear later tests too. Time
 * passes only as the hint test sets it, through VantorTime.deltaTime.
 */
using MAVRO.Base.Clocks;
using MAVRO.Challenges.Data;
using MAVRO.Events;
using MAVRO.Run.Entries;
using MAVRO.Run.Hints;
using MAVRO.Run.Milestones;

namespace MAVRO.Game.Tests.Run;

public sealed class RunEventTests
{
    [Fact]
    public void Milestones_are_reached_once_and_the_nearest_comes_next()
    {
        Player.Begin(missionSets: 1);
        var (run, way, reached) = (Player.Runs.RunSessionData, new MilestoneDictionary(), new List<long>());
        void Add(long target, string group, ChallengeSuccessParameter counts = ChallengeSuccessParameter.Score, long before = 0)
        {
            var milestone = new Milestone
            {
                Target = target,
                Base = before,
                SuccessParameter = counts,
                SuccessBehaviour = ChallengeSuccessBehaviour.Sum,
                DisplayData = new() { GroupId = group },
            };
            // Comes after SuccessParameter is set and before the factory picks a provider for the
            // milestone.
            milestone.SetTypeFromParameter();
            way.AddMilestone(MilestoneProviderFactory.GetProvider(milestone, run));
        }
        VantorDataDelegate<Milestone> hear = milestone => reached.Add(milestone.Target);
        EventProvider.MilestoneCompleted.AddListener(hear);
        Add(1000, "");
        Add(2000, "");
        Add(50_000, "tour", before: 40_000);
        Add(2500, "coins", ChallengeSuccessParameter.Coins); // 5,000 points for who has x2
        // The tour starts counting at its Base, so 50,000 - 40,000 leaves 10,000 to go.
        Assert.Equal((1000, 10_000), (way.GetNextProvider()!.Data.Target, way.GetNextProvider("tour")!.GetDifference()));

        // One step passes both 1000 and 2000, and both are told, the lower first. The 10 points
        // after it must not tell them again.
        run.AddPoints(3000);
        run.AddPoints(10);
        Assert.Equal([1000, 2000], reached);
        Assert.Null(way.GetNextProvider("default"));
        // At 3,010 points the tour is still 6,990 away, while the coins count as 5,000, so the
        // coins come next.
        Assert.Equal(2500, way.GetNextProvider()!.Data.Target);
        way.CleanupMilestones();
        // Enough to pass the tour, but after the cleanup nothing listens to the score.
        run.AddPoints(100_000);
        Assert.Equal(2, reached.Count);
        EventProvider.MilestoneCompleted.RemoveListener(hear);
    }

    [Fact]
    public void Goals_in_points_come_first()
    {
        Milestone[] way =
        [
            new() { MilestoneType = MilestoneType.Leaderboard, Target = 500 }, new() { MilestoneType = MilestoneType.ScoreMilestone, Target = 800 },
            new() { MilestoneType = MilestoneType.TopRun, Target = 300, Priority = 1 }, new() { MilestoneType = MilestoneType.TopRun, Target = 300 }
        ];
        Array.Sort(way, RunControllerMilestonesEntry.SortByScore);
        // The type outranks the target: 800 leads although 300 is smaller. The two TopRun goals
        // tie at 300, and the lower Priority goes first.
        Assert.Equal([(800, 0), (300, 0), (300, 1), (500, 0)], way.Select(milestone => ((int)milestone.Target, milestone.Priority)));
    }

    [Fact]
    public void A_hint_comes_and_goes_while_nobody_is_on_a_board()
    {
        var (told, second) = (new List<string>(), 0);
        VantorDataDelegate<RunHint> show = _ => told.Add($"+{second}");
        VantorDelegate hide = () => told.Add($"-{second}");
        EventProvider.Ui_ShowHint.AddListener(show);
        EventProvider.Ui_HideHints.AddListener(hide);
        var hint = new HoverboardRunHint(new() { VisualTimeBeforeShow = 5, VisualShowTime = 3 });
        VantorTime.deltaTime = 1;
        for (second = 1; second <= 40; second++)
        {
            // Sent before Update, so second 20 already counts towards the wait: 20 to 24 makes
            // five, hence "+24". Getting on at 15 hides the hint early, after two of its three
            // seconds.
            if (second is 15 or 20) EventProvider.GlobalHoverboardStateChanged.DispatchEvent(second == 15);
            // Destroy hides a hint that is showing, and the updates up to 40 must bring nothing
            // more.
            if (second == 26) hint.Destroy();
            hint.Update();
        }
        Assert.Equal(["+5", "-8", "+13", "-15", "+24", "-26"], told);
        EventProvider.Ui_ShowHint.RemoveListener(show);
        EventProvider.Ui_HideHints.RemoveListener(hide);
    }
}
