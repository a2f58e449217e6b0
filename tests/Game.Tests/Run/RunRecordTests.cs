/*
 * Follows what a run earns from the run's record into the profile, and how the end of a run is
 * announced. Pausing has the earnings stand in WalletOnRun, finishing counts the run, and
 * TransferRunWallet moves them into the lasting wallet. The last test drives a RunController of
 * its own with Feature entries that can fail or take their time.
 */
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Run;

namespace MAVRO.Game.Tests.Run;

public sealed class RunRecordTests
{
    private static RunSessionData Record => Player.Runs.RunSessionData;

    /// <summary>
    /// With 1 found and a price of 3, the run gives 1 and home gives 2, leaving 0 and 8. With 5
    /// found, the run pays the whole price of 2 and home keeps its 10.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 3, 0, 8)]
    [InlineData(5, 10, 2, 3, 10)]
    public void Keys_of_the_run_are_spent_before_those_at_home(int found, int owned, int price, int foundLeft, int ownedLeft)
    {
        Player.Begin(keys: owned);
        Player.Runs.StartRun();
        Record.AddKeys(found);
        Player.Runs.Pause();
        Player.Runs.ConsumeKeys(price);
        Assert.Equal((foundLeft, ownedLeft), (Record.AvailableKeysForUse, Player.Profile.Wallet.GetCurrency(CurrencyType.Keys)));
        Assert.Equal(foundLeft, Player.Profile.WalletOnRun.Keys.Value); // they don't come back when the program is killed now
    }

    [Fact]
    public void The_score_is_frozen_in_whole_points_however_often_the_run_ends()
    {
        Player.Begin();
        Player.Profile.Stats.Highscore = 1234;
        Record.AddPoints(834.3f);
        Record.SetHoverboardActive(true);
        Record.AddPoints(400.4f);
        Record.AddPoints(0);
        // The sum of 1234.7 is cut to 1234, not rounded up, and the multiplier of 5 doesn't scale
        // it. The second call has to leave the same values.
        for (var i = 0; i < 2; i++) Record.SetEndGameScore(multiplier: 5);
        Assert.Equal((1234, 400, 834), (Record.EndGamePoints.Current.Value, Record.EndGamePoints.OnBoard.Value, Record.EndGamePoints.OnRunning.Value));
        // These are the whole points from before the 400.4 came; adding 0 doesn't move them.
        Assert.Equal(834, Record.PrevPointsEarned);
        Assert.False(Record.IsNewHighScore); // as good isn't better
        Record.SetHoverboardActive(false);
    }

    [Fact]
    public void A_finished_run_brings_home_what_it_earned_and_is_counted()
    {
        Player.Begin(keys: 1);
        Player.Runs.StartRun();
        Record.AddCoins(70);
        Record.AddBonusCoins(50);
        // Replaces the 50 bonus coins instead of adding to them: 70 + 30 gives the 100 expected
        // below.
        Record.AddBonusCoins(30);
        Record.AddKeys(2);
        Record.AddLootbox("mystery_box", 1);
        Record.AddLootbox("super_mystery_box", 0);
        Player.Runs.Pause();
        Assert.Equal((100, 2), (Player.Profile.WalletOnRun.Coins.Value, Player.Profile.WalletOnRun.Keys.Value));
        Player.Runs.FinishRun();
        Player.Runs.TransferRunWallet();
        var wallet = Player.Profile.Wallet;
        Assert.Equal((100, 3), (wallet.GetCurrency(CurrencyType.Coins), wallet.GetCurrency(CurrencyType.Keys)));
        // The box added last, with 0, is queued as well and comes out ahead of the one added with
        // 1.
        Assert.Equal(("super_mystery_box", 2), (wallet.PeekNextPendingLootBox()?.LootboxID, wallet.LootboxQueue.UnopenedLootBoxes.Count));
        Assert.Equal((0, 1, false), (Player.Profile.WalletOnRun.Coins.Value, Player.Profile.Stats.TotalRuns, Player.Runs.IsInActiveRun));
    }

    [Fact]
    public void A_run_has_ended_once_when_its_slow_work_is_done_or_the_next_one_starts()
    {
        var (told, run) = (new List<string>(), new RunController());
        VantorDelegate hear = () => told.Add("ended");
        EventProvider.RunEnded.AddListener(hear);
        var slow = new Feature(told, "slow") { Work = new() };
        run.AddEntry(new Feature(told, "broken") { Fails = true });
        run.AddEntry(slow);
        run.AddEntry(new Feature(told, "last"));
        run.Initialize();
        // Added after Initialize, so it takes no part and its name never appears in the list.
        run.AddEntry(new Feature(told, "too late"));

        run.RunStarted();
        run.RunEnded();
        // The exception from "broken" doesn't stop the entries behind it, and "ended" waits for
        // the slow work.
        Assert.Equal(["slow", "last"], told);
        slow.Work.SetResult();
        Assert.Equal(["slow", "last", "ended"], told);

        // A TaskCompletionSource can be completed once, so the second run needs a new one.
        slow.Work = new();
        run.RunEnded();
        // Starting the next run announces the pending end at once; the work completed afterwards
        // must not announce it again.
        run.RunStarted();
        slow.Work.SetResult();
        Assert.Equal(["slow", "last", "ended", "slow", "last", "ended"], told);
        EventProvider.RunEnded.RemoveListener(hear);
    }

    private sealed class Feature(List<string> told, string name) : RunControllerEntry
    {
        public TaskCompletionSource? Work { get; set; }
        public bool Fails { get; init; }

        public override void RunEnded()
        {
            // Throws before the name is noted, so a failing entry leaves no trace in the list.
            if (Fails) throw new InvalidOperationException("on purpose");
            told.Add(name);
        }

        /// <summary>
        /// Without Work the entry counts as finished at once.
        /// </summary>
        public override Task AsyncRunEnded() => Work?.Task ?? Task.CompletedTask;
    }
}
