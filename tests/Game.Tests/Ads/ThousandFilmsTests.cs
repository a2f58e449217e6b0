/*
 * Plays long random series of films and compares, as it goes, the number seen to the end with the
 * number paid. The first test raises the service's events itself and covers failures, silence,
 * quitting, foreign threads and late rewards. The second goes from the button through the local
 * film card to the wallet. Both use fixed seeds, so a failure comes back at the same film. When
 * the player quits, the stage is thrown away and a new one goes on with the count.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Ads;

public sealed class ThousandFilmsTests
{
    /// <summary>Whatever happens to a film: who saw it to its end is paid once, nobody else is, and the game has its sound back.</summary>
    [Fact]
    public void A_thousand_films_pay_for_each_that_was_seen_to_its_end()
    {
        // The numbers are drawn from one sequence, so one draw more or less changes the course of
        // the films after it.
        var chance = new Random(7);
        // seen counts rewards granted, paid those of stages already closed; the current stage
        // keeps its own in stage.Rewards.
        var (stage, seen, paid) = (new AdStage(), 0, 0);
        for (var film = 0; film < 1000; film++)
        {
            var service = stage.Service;
            service.IsRewardedVideoAvailable = chance.Next(20) > 0; // the network may be gone
            // A refusal is allowed only if the service had no film.
            if (!stage.Watch())
            {
                Assert.False(service.IsRewardedVideoAvailable);
                continue;
            }
            Assert.False(stage.IsSilent, "Nothing has been shown yet.");
            var (isToItsEnd, comesLate, hasQuit) = (chance.Next(2) == 0, chance.Next(5) == 0, false);
            stage.Run(chance.Next(8) == 0 ? 12 : 1); // slower than anybody waits
            switch (chance.Next(10))
            {
                case 0:
                    service.Fail();
                    break;
                case 1: // falls silent before the start
                    // No event ever comes. After this wait the manager must have given up by
                    // itself, since the check below wants it idle and the sound back.
                    stage.Run(140);
                    break;
                case 2: // falls silent on the screen
                    service.Open();
                    // The reward arrives but the close never does; the film must be paid all the
                    // same.
                    if (isToItsEnd) Reward();
                    stage.Run(140);
                    break;
                case 3:
                    service.Open();
                    if (isToItsEnd) Reward();
                    // Nothing runs after this, so a reward just granted must be paid by the time
                    // Quit returns.
                    stage.Quit();
                    hasQuit = true;
                    break;
                case 4: // speaks on threads of its own
                    Elsewhere(service.Open);
                    // Open came from another thread, so the stage gets time to take it in before
                    // the silence is checked; the default case expects silence at once.
                    stage.Run(1);
                    Assert.True(stage.IsSilent);
                    if (isToItsEnd) Elsewhere(Reward);
                    Elsewhere(service.Close);
                    break;
                default:
                    service.Open();
                    Assert.True(stage.IsSilent);
                    stage.Run(chance.Next(30));
                    if (chance.Next(3) == 0)
                    {
                        stage.Leave(true);
                        stage.Run(chance.Next(30));
                        stage.Leave(false);
                    }
                    if (isToItsEnd && !comesLate) Reward();
                    service.Close();
                    // The sound has to be back before a late reward arrives; it must not wait for
                    // one.
                    stage.Run(0.5);
                    Assert.False(stage.IsSilent);
                    // A reward that comes after the close still counts, and the run below leaves
                    // time for it to be paid.
                    if (isToItsEnd && comesLate) Reward();
                    break;
            }
            if (!hasQuit) stage.Run(3);
            if (!hasQuit) Assert.False(stage.IsSilent || AdStage.Manager.IsAdPlaying || AdStage.Manager.IsRewardedAdPlaying);
            Assert.True(seen == paid + stage.Rewards, $"Film {film}: {seen} were seen to their end, {paid + stage.Rewards} paid.");
            if (!hasQuit) continue;
            // Carried over before the stage is replaced, as the new one counts from zero: with 40
            // paid here, paid becomes 40 and the sum stays right.
            paid += stage.Rewards;
            stage.Dispose();
            stage = new();

            void Reward()
            {
                // This may run on another thread, but Elsewhere waits for its end, so the count is
                // complete when it is read.
                seen++;
                service.Reward();
            }
        }
        stage.Dispose();
        // Guards against a series that hardly tests anything. About 1000 × 19/20 × 8/10 × 1/2 =
        // 380 are expected: one in twenty has no film, two cases in ten grant nothing, and half of
        // the rest are seen to the end.
        Assert.InRange(seen, 300, 600);
    }

    /// <summary>The whole way, from the press of a button to the purse, with the adverts that ship.</summary>
    [Fact]
    public void A_thousand_presses_fill_the_purse_with_what_was_seen()
    {
        using var household = new Household();
        var (network, chance, seen) = (new SwitchedNetwork(), new Random(11), 0);
        AppCore.Network.Initialize(network);
        Household.Profile.Stats.TotalRuns = 20;
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 0);
        // A thousand films need a placement without limits, which is what -1 has to mean here.
        // Each pays one coin and the purse starts at 0, so the balance is the number of films
        // paid.
        var placement = new AdPlacementData { ID = "film", AdPlacementID = "film", DailyCap = -1, SessionCap = -1, Reward = new() { Type = RewardType.Currency, ID = "Coins", Value = 1 } };
        var stage = new AdStage(isLocal: true);
        var button = MakeButton();
        for (var film = 0; film < 1000; film++)
        {
            network.Available = chance.Next(20) > 0;
            button.SceneObject.Get<MAVROButton>()!.FakeClick();
            if (!network.Available) continue;
            // The film may take a while to appear, but after 100 steps of 0.1 the test fails
            // instead of waiting for ever.
            for (var frame = 0; stage.Card == null; frame++)
            {
                Assert.True(frame < 100, $"Film {film} never came.");
                stage.Run(0.1);
            }
            if (chance.Next(4) == 0) stage.Leave(true);
            stage.Run(chance.NextDouble() * 10);
            // Leaving and coming back are drawn separately, so the player can still be away when
            // the card is read and pressed.
            if (chance.Next(2) == 0) stage.Leave(false);
            // The card says itself whether the reward has been reached. It must be read before the
            // card is closed or the game quits.
            if (stage.Card.Text.Text.Contains("yours")) seen++;
            if (chance.Next(10) == 0)
            {
                stage.Quit();
                // The purse must be right although the card was never closed; the profile belongs
                // to the household and lives on into the next stage.
                Assert.Equal(seen, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));
                stage.Dispose();
                stage = new(isLocal: true);
                // The button is copied into the current stage's tree, so the new stage must exist
                // first.
                button = MakeButton();
                continue;
            }
            stage.Card.Press(0);
            stage.Run(3);
            // The film number stands on both sides only so that a failure shows which film it was.
            Assert.Equal((film, seen, false), (film, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins), stage.IsSilent));
        }
        stage.Dispose();
        network.Available = false;
        Assert.InRange(seen, 300, 700);

        AdsButtonWidget MakeButton()
        {
            var made = GameContent.Library.Get<SceneObject>("ui/price").Copy(Stage.Current.Root).GetBelow<AdsButtonWidget>(inactive: true)!;
            // This listener is what puts the coin in the purse; the button itself only reports
            // success.
            made.OnWatchedAdSuccess.Add(() => AppManagers.AdPlacements.AddRewardFromAd(placement));
            made.Initialize(placement);
            return made;
        }
    }

    private static void Elsewhere(Action call)
    {
        var thread = new Thread(() => call());
        thread.Start();
        // Waiting for the thread keeps the events in the order of the calls, and only the thread
        // they come from is new.
        thread.Join();
    }
}
