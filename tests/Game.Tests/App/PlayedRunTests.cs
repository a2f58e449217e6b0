using System.Globalization;
using System.Text.RegularExpressions;

namespace MAVRO.Game.Tests.App;

/// <summary>Runs, from the first step to the results.</summary>
public sealed class PlayedRunTests : PlayedGame
{
    [Fact]
    public void WhoRunsAndFallsFindsTheirBestScoreAfterARestart()
    {
        var first = Play("home; state; veteran; run; wait 3; state; until ui_new_high_score_view; state; wait 1");
        Assert.Contains("best 0", first[0]);
        Assert.Matches("view ui_run_view.*, distance [1-9][0-9]+", first[1]);
        Assert.Matches("best [1-9][0-9]+", first[2]);

        var second = Play("home; state");
        Assert.Equal(first[2][first[2].IndexOf("best")..], second[0][second[0].IndexOf("best")..]);
    }

    [Fact]
    public void WhoClosesTheWindowInARunHasRunSoFar()
    {
        Play("home; veteran; run; play 5; quit");
        Assert.Matches("best [1-9][0-9]+", Play("home; state")[0]);
    }

    [Fact]
    public void AnotherChanceCostsAKeyOrAnAdvertAndTheRunBringsHomeWhatItFound()
    {
        var told = Play("home; veteran; purse; run; until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; purse; "
            + "until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_hints; "
            + "until ui_run_revive_view; purse; until ui_end_run_view; purse", "purse ").Select(line => Regex.Matches(line, "[0-9]+").Select(number => int.Parse(number.Value)).ToArray()).ToArray();
        var (start, revived, crashed, end) = (told[0], told[1], told[2], told[3]);
        Assert.Equal(start[1] - 1, revived[1]); // no keys lie on the first stretch
        Assert.Equal((start[0] + crashed[2], crashed[1] + crashed[3]), (end[0], end[1]));
    }

    /// <summary>Coins, powers one over the other, a stumble, two ways back: the game counts like somebody who looks on.</summary>
    [Fact]
    public void EveryPointOfARunHasItsReason()
    {
        var told = Play("seed 3; home; veteran; books; run; play 4; event Pickups_Magnet; play 1; event Pickups_DoubleScore; play 3; press Left; wait 0.4; press Left; wait 0.4; press Left; play 1; balance; event Pickups_SpringShoes; event Pickups_Jetpack; play 9; balance; "
            + "until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; event Powerup_ScoreBoosterActivated; play 4; balance; "
            + "until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_hints; play 4; balance; until ui_end_run_view; balance", "balance ");
        Assert.Equal(5, told.Length);
        Assert.All(told, balance => Assert.StartsWith("balance right", balance));
    }

    /// <summary>Giving up in the very frame in which the film's failure is told once left "Caught!" standing for good; a pause asked for too late met the next run.</summary>
    [Fact]
    public void EveryCrashGetsOneAnswer()
    {
        var told = Play("home; veteran" + string.Concat(Enumerable.Range(19, 6).Select(frame => string.Create(CultureInfo.InvariantCulture,
            $"; run; wait 3; die entities/bush Frontal Center; press Back; until ui_run_revive_view; wait 1; tap Advert; wait 1; press Enter; press Enter; wait {(frame + 0.5) / 60:0.0000}; tap Outside; wait 0.2; press Back; wait 3; press Back; wait 1; press Back; wait 1; press Back; wait 1")))
            + "; run; wait 3; state");
        Assert.StartsWith("view ui_run_view_hints", told[^1]);
    }

    [Fact]
    public void WhoComesBackForAFilmMayStillEndTheRun() =>
        Assert.StartsWith("view ui_new_high_score_view", Play("home; veteran; run; until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; wait 1; press Back; until ui_pause_view; wait 1; tap Quit; until ui_dialog_window_popup_view; wait 1; tap No; wait 3; state")[0]);

    /// <summary>The elite round opens with the last prize, and was once not told of: another banner was there already. Only the same words aren't said twice.</summary>
    [Fact]
    public void AllThatIsReachedAtOnceIsToldInTurn()
    {
        string[] banners = ["Daily Post prize reached", "The elite round is open", "Coin sack: prize reached"];
        var told = Play("home; veteran; run; charm; wait 2; score 3000000; find 900; wait 0.5; words; wait 1.7; words; wait 1.7; words; wait 1.7; words", "words ");
        Assert.Equal([.. banners, null], told.Select(words => Array.Find(banners, words.Contains)));
    }

    /// <summary>The first press ends what is being counted, the second leads on.</summary>
    [Fact]
    public void ACelebrationTakesNoMoreThanTwoPresses()
    {
        const string TwoPresses = "wait 0.5; press Enter; wait 0.4; state; press Enter; wait 0.5; state; ";
        var views = Play($"home; veteran; run; wait 2; round; wait 1; die entities/bush Frontal Center; press Back; until ui_new_high_score_view; {TwoPresses}{TwoPresses}").Select(line => line.Split(' ', ',')[1]);
        Assert.Equal(["ui_new_high_score_view", "ui_missions_overlay_view", "ui_missions_overlay_view", "ui_end_run_view"], views);
    }

    /// <summary>The prize of a late round once had the score counted below the missions, where nobody saw it, and the next popup lay on them.</summary>
    [Fact]
    public void TheScoreIsCountedWhenTheMissionsHaveGone() =>
        Assert.Equal(["read 0"], Play("home; veteran; rounds 30; run; wait 1; score 500; round; die entities/train Frontal Center; until ui_run_revive_view; wait 1; press Back; until ui_new_high_score_view; "
            + "wait 4; press Enter; until ui_get_single_reward_view; wait 2; press Enter; until ui_missions_overlay_view; wait 4; press Enter; until ui_end_run_view; read Score", "read "));

    /// <summary>Whatever any round of missions asks for, under each condition, can be had by playing.</summary>
    [Fact]
    public void EveryMissionCanBeFinished()
    {
        const string Quit = "press Back; until ui_pause_view; wait 1; tap Quit; until ui_dialog_window_popup_view; wait 1; tap No; wait 3;";
        Assert.Equal(["unfinished "], Play($"""
            home; veteran; coins 9000; missions; open ui_store_view; wait 1;
            feed BuyMysteryBox: touch 110 365, until ui_open_lootbox_view, wait 4, press Space, wait 3, press Space, until ui_store_view, wait 1; press Back; until ui_main_menu_ftue_view; wait 1;
            run; feed PickupCoins Exactly: wait 0.1; {Quit} press Back; wait 3; press Back; wait 3; open ui_main_menu_view; wait 1;
            post 900000 800; tap DailyPost.Button; until ui_generic_challenge_popup_view; wait 6; tap Claim; wait 2;
            tap Claim; until ui_open_lootbox_view; wait 4; press Space; wait 3; press Space; until ui_generic_challenge_popup_view; wait 2;
            tap Claim; wait 2; tap Claim; until ui_challenge_ad_reward_popup_view; wait 1; tap Basic; until ui_generic_challenge_popup_view; wait 2; open ui_main_menu_view; wait 1;
            run; feed SpendKeys: until ui_run_revive_view, wait 1, tap Keys, until ui_run_view_hints; until ui_run_revive_view; wait 1; tap Outside; wait 3;
            run; charm; wait 1; feed Roll Exactly: press Down, wait 0.7; {Quit}
            run; wait 1; feed SpendScoreBoosters: tap Points.Press, wait 0.3; feed SpendHeadstarts: tap Flight.Press, wait 0.3; wait 15;
            feed DodgeBarriers SingleRun: play 5;
            feed Roll OnRightLane: press Right, wait 0.3, press Down, wait 0.6;
            feed PickupCoins OnRightLane: put pickups/coin here 30, wait 0.3;
            feed Jump OnLeftLane: press Left, wait 0.3, press Up, wait 0.6;
            feed PickupCoins OnLeftLane: put pickups/coin here 30, wait 0.3;
            feed Jump WithoutCoins: press Up, wait 0.6;
            feed Jump WithoutRolls: press Up, wait 0.6;
            feed Roll WithoutJumps: press Down, wait 0.6;
            feed StayInLane: wait 2;
            feed PickupMagnets: put pickups/magnet here 30, wait 0.3;
            feed PickupCoins WithMagnet: put pickups/coin here 30, wait 0.3;
            feed Roll WithMagnet: press Down, wait 0.6;
            feed PickupSpringShoes: put pickups/spring_shoes here 30, wait 0.3;
            feed Jump WithSpringShoes: press Up, wait 0.9;
            feed BoardTrain WithSpringShoes: put track/things/tram here 60, press Up, wait 1.5;
            feed PickupScoreMultiplers: put pickups/double_score here 30, wait 0.3;
            feed PickupKeys: put pickups/key here 30, wait 0.3;
            feed PickupMysteryBoxes: put pickups/parcel here 30, wait 0.3;
            feed CompleteWords: put pickups/letter here 30, wait 0.3;
            feed DodgeBarriers WithoutJumps: press Left, put track/things/hurdle 0 60, wait 1;
            feed DodgeBarriers WithoutPowerups: press Left, put track/things/hurdle 0 60, wait 1;
            feed StumbleIntoBushes: put track/things/bush here 40, wait 0.6;
            feed StumbleIntoLights: put track/things/signal here 40, wait 0.6;
            feed StumbleIntoBarriers: put track/things/hurdle here 40, wait 0.6;
            feed StumbleIntoTrains: put track/things/tram here 40, wait 0.6;
            feed PickupPogoSticks: put pickups/pogostick here 30, wait 4;
            feed PickupJetpacks: put pickups/jetpack here 30, wait 12;
            feed SpendHoverboards: press Space, press Space, wait 2, put wall here 50, wait 2; unfinished
            """, "unfinished "));
    }

    /// <summary>The clock runs out, an advert buys more of it, and then it runs out for good. A pause asked for at the offer once stopped the run after it, and who quit in the last second came home in slow motion.</summary>
    [Fact]
    public void ARunAgainstTheClockEndsWithIt()
    {
        var told = Play("home; veteran; mode againstTheClock; books; run; charm; play 12; state; timeleft 0.6; wait 0.1; read Left; until ui_run_revive_time_limited_view; state; event State_PlayerPausedRun; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_time_limited; "
            + "play 8; state; timeleft 0.6; until ui_end_run_view; balance; "
            + "back ui_main_menu_view; wait 1; run; charm; wait 2; clear; timeleft 1.4; wait 0.9; event State_PlayerPausedRun; wait 1; event State_PlayerQuitRun; until ui_end_run_view; wait 1; state", "");
        Assert.Contains("read 0:01", told); // it doesn't show the end before it comes
        Assert.Contains("pace 1,", told.Last(line => line.StartsWith("view ")));
        Assert.Equal(4, told.Count(line => line.StartsWith("view ")));
        var ways = told.Where(line => line.StartsWith("view ")).Select(state => int.Parse(state.Split("distance ")[1].Split(',')[0])).ToArray();
        Assert.True(ways[0] > 1000 && ways[1] > ways[0] && ways[2] > ways[1], string.Join(' ', ways));
        Assert.Contains(told, line => line.StartsWith("balance right"));
    }

    /// <summary>Who died in a jump as the clock ran out was offered more time, and lay there through all of it. Later a life was sold, with a moment to live.</summary>
    [Fact]
    public void TheDeadAreOfferedALifeNotTimeAndItLasts() =>
        Assert.StartsWith("view ui_run_view_time_limited, pace 1,", Play("home; veteran; mode againstTheClock; run; wait 3; clear; press Up; wait 0.2; timeleft 0.05; die entities/train Frontal Center; until ui_run_revive_view; "
            + "wait 1; tap Keys; until ui_run_view_time_limited; charm; wait 4; state")[^1]);

    /// <summary>Whenever anything began or ended elsewhere, the runner lost what the day gives.</summary>
    [Fact]
    public void TheWindOfFridayLastsForAWholeRun()
    {
        var state = Play("clock 2027-01-08T12:00; home; veteran; letters; run; charm; wait 2; letters; wait 4; state")[^1];
        Assert.InRange(int.Parse(state.Split("distance ")[1].Split(',')[0]), 740, 820); // without wind 620
    }

    /// <summary>Every power over every other one leaves the runner as it was.</summary>
    [Theory, Trait("Length", "Long"), InlineData("1/4"), InlineData("2/4"), InlineData("3/4"), InlineData("4/4")]
    public void PowersOverlapAndGo(string share) => Assert.Equal(["pairs done"], Play($"home; veteran; books; run; charm; play 3; pairs {share}", "pair"));

    /// <summary>Into the first tram, back, past it; over the crates, under the gate, onto a board.</summary>
    [Fact, Trait("Length", "Long")]
    public void TheFirstRunForgivesAndTeaches()
    {
        var told = Play("home; run; wait 4; state; wait 4; state; press Left; wait 3.6; press Up; wait 3.4; press Down; wait 3.2; press Space; press Space; wait 6.5; state");
        Assert.All(told, state => Assert.StartsWith("view ui_tutorial_view", state));
        var distances = told.Select(state => int.Parse(state.Split("distance ")[1].Split(',')[0])).ToArray();
        Assert.True(distances[1] < distances[0] && distances[2] > 1500, string.Join(' ', distances));
    }
}
