/*
 * Plays the whole game from scripts, each in a process of its own, and judges it by the lines it
 * prints. A script is a row of commands parted by semicolons; Play puts the seed and the clock in
 * front, waits for the end, fails on a bad exit code or a "failed:" in the output, and returns the
 * lines that begin as asked. All starts within one test share its home folder, so a second call of
 * Play is a restart with the progress of the first. ReadReports reads what those starts left in
 * the same folder.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using MAVRO.Pilot;

namespace MAVRO.Game.Tests.App;

public sealed class PlaythroughTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vantor-play-").FullName;

    /// <summary>
    /// A Monday at six in the evening. The first start of a test has this time, the second 19:00,
    /// and so on, unless the script sets a clock itself.
    /// </summary>
    private DateTime _now = new(2026, 12, 28, 18, 0, 0);

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void AJourneyThatFailsLeavesAWayOn() => Assert.Contains("ui_dialog_window_popup_view", Play("home; veteran; lost; until ui_dialog_window_popup_view; state")[^1]);

    /// <summary>
    /// The second journey begins 0.3 seconds into the first. Each must be answered once, the one
    /// overtaken before the one that arrives, and the run at the end shows that the game still goes
    /// on.
    /// </summary>
    [Fact]
    public void TheLastOfTwoJourneysArrives() =>
        Assert.Equal(["travel never arrived hollowpine", "travel arrived lumenquay"], Play("home; veteran; travel hollowpine; wait 0.3; travel lumenquay; arrive; home; wait 4; home; run; wait 1; state", "travel "));

    /// <summary>Between the cities and home: touched twice, changed on the way, or broken off.</summary>
    [Fact, Trait("Length", "Long")]
    public void TwoHundredJourneysAllEndSomewhere()
    {
        // The fixed seed draws the same cities and waits each time, so a failure can be repeated.
        var random = new Random(1);
        string City() => random.GetItems(["galewick", "hollowpine", "lumenquay", "saffran", ""], 1)[0];
        // The four kinds take turns, fifty of each. The pattern in the first always matches; it is
        // there to draw one city and name it twice. The second needs the invariant culture, as a
        // decimal comma would otherwise reach the script on some machines. What follows the switch
        // is added to all four kinds.
        var journeys = Enumerable.Range(0, 200).Select(journey => (journey % 4) switch
        {
            0 when City() is var city => $"travel {city}; travel {city}",
            1 => string.Create(CultureInfo.InvariantCulture, $"travel {City()}; wait {random.NextSingle()}; travel {City()}"),
            2 => $"travel {City()}; wait 0.3; lost; wait 0.2; travel {City()}",
            _ => $"travel {City()}"
        } + "; arrive; home");
        var told = Play($"home; veteran; {string.Join("; ", journeys)}; run; wait 2; state", "");
        // The first three kinds set out twice and the last once, which makes 7 journeys in 4
        // entries and 350 in all. One of each entry arrives, 200, and the other 150 must be told
        // as never arrived.
        Assert.Equal((200, 150), (told.Count(line => line.StartsWith("travel arrived")), told.Count(line => line.StartsWith("travel never arrived"))));
        Assert.Contains(told, line => line.StartsWith("view ui_run_view"));
    }

    [Fact]
    public void AVersionThatWasTakenBackLeadsToTheNextOne()
    {
        // The manifest calls the version retired and names a page for the next one. The script has
        // no home step, because the player is to meet the download button instead.
        var manifest = Path.Combine(_home, "manifest.json");
        File.WriteAllText(manifest, """{"game":"vantor","secret":"dev","version":"1","platform":"android","lifecycle":"retired","metadata":{"google_update_app_url":"https://vantor.example/next"}}""");
        Assert.Equal(["read There is a newer Vantor"], Play($"answer /dev/manifest.json {manifest}; meet Download; read Title", "read "));
    }

    [Fact]
    public void WhoRunsAndFallsFindsTheirBestScoreAfterARestart()
    {
        // Three states are told: before the run, within it, and at the new high score. The folder
        // is new, so the first best must be 0.
        var first = Play("home; state; veteran; run; wait 3; state; until ui_new_high_score_view; state; wait 1");
        Assert.Contains("best 0", first[0]);
        Assert.Matches("view ui_run_view.*, distance [1-9][0-9]+", first[1]);
        Assert.Matches("best [1-9][0-9]+", first[2]);

        var second = Play("home; state");
        // Compared from "best" to the end of the line, since what stands before it names the view
        // and isn't the same after a restart.
        Assert.Equal(first[2][first[2].IndexOf("best")..], second[0][second[0].IndexOf("best")..]);
    }

    [Fact]
    public void AnotherChanceCostsAKeyOrAnAdvertAndTheRunBringsHomeWhatItFound()
    {
        // Each purse line becomes its numbers in order: coins and keys owned, then, during a run,
        // coins and keys found so far.
        var told = Play("home; veteran; purse; run; until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; purse; "
            + "until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_hints; "
            + "until ui_run_revive_view; purse; until ui_end_run_view; purse", "purse ").Select(line => Regex.Matches(line, "[0-9]+").Select(number => int.Parse(number.Value)).ToArray()).ToArray();
        var (start, revived, crashed, end) = (told[0], told[1], told[2], told[3]);
        Assert.Equal(start[1] - 1, revived[1]); // no keys lie on the first stretch
        // Coins are added to those at the start, but keys to those left at the last crash, because
        // one was spent on the way. With 100 coins and 5 keys at the start, and 37 coins and 1 key
        // found, the end is 137 coins and 4 + 1 = 5 keys.
        Assert.Equal((start[0] + crashed[2], crashed[1] + crashed[3]), (end[0], end[1]));
    }

    /// <summary>Coins, powers one over the other, a stumble, two ways back: the game counts like somebody who looks on.</summary>
    [Fact]
    public void EveryPointOfARunHasItsReason()
    {
        var told = Play("home; veteran; books; run; play 4; event Pickups_Magnet; play 1; event Pickups_DoubleScore; play 3; press Left; wait 0.4; press Left; wait 0.4; press Left; play 1; balance; event Pickups_SpringShoes; event Pickups_Jetpack; play 9; balance; "
            + "until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; event Powerup_ScoreBoosterActivated; play 4; balance; "
            + "until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_hints; play 4; balance; until ui_end_run_view; balance", "balance ");
        // The script asks for the balance five times. Without this count the next check would pass
        // on no lines at all.
        Assert.Equal(5, told.Length);
        Assert.All(told, balance => Assert.StartsWith("balance right", balance));
    }

    /// <summary>Giving up in the very frame in which the film's failure is told once left "Caught!" standing for good; a pause asked for too late met the next run.</summary>
    [Fact]
    public void EveryCrashGetsOneAnswer()
    {
        // Six runs in one process, each giving up one frame later than the last. At sixty frames a
        // second the wait goes from 19.5 / 60 = 0.3250 to 24.5 / 60 = 0.4083 seconds; the half
        // keeps it away from the border between two frames. The Back presses after it close
        // whatever the run leaves open, so that the next can begin.
        var told = Play("home; veteran" + string.Concat(Enumerable.Range(19, 6).Select(frame => string.Create(CultureInfo.InvariantCulture,
            $"; run; wait 3; die entities/bush Frontal Center; press Back; until ui_run_revive_view; wait 1; tap Advert; wait 1; press Enter; press Enter; wait {(frame + 0.5) / 60:0.0000}; tap Outside; wait 0.2; press Back; wait 3; press Back; wait 1; press Back; wait 1; press Back; wait 1")))
            + "; run; wait 3; state");
        // After all six, a new run must be under way with neither a pause nor an offer over it.
        Assert.StartsWith("view ui_run_view_hints", told[^1]);
    }

    /// <summary>
    /// The run goes on after the film and is then given up from the pause. In that dialog it is No
    /// that leads on to the results.
    /// </summary>
    [Fact]
    public void WhoComesBackForAFilmMayStillEndTheRun() =>
        Assert.StartsWith("view ui_new_high_score_view", Play("home; veteran; run; until ui_run_revive_view; wait 1; tap Advert; wait 7; press Enter; wait 1; press Back; until ui_pause_view; wait 1; tap Quit; until ui_dialog_window_popup_view; wait 1; tap No; wait 3; state")[0]);

    /// <summary>Whatever any round of missions asks for, under each condition, can be had by playing.</summary>
    [Fact]
    public void EveryMissionCanBeFinished()
    {
        // Ends a run from the pause. It is made of whole commands parted by semicolons, so it can
        // follow a feed but not stand within one, where commas part the steps.
        const string Quit = "press Back; until ui_pause_view; wait 1; tap Quit; until ui_dialog_window_popup_view; wait 1; tap No; wait 3;";
        // Each feed names a mission, often with a condition, and the steps that serve it. The
        // order matters: the coins for the right lane rely on the Right pressed by the feed
        // before, those for the left lane on the Left, and what is done with a magnet or spring
        // shoes follows the pickup of them. The last command lists what is still open, so nothing
        // may stand behind its name.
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
        // Two runs. The first is told after 12 seconds, at the offer of more time, and 8 seconds
        // after the advert has paid for it; it then ends for good and is balanced. The second is
        // given up with about half a second left and told at the results. The empty start keeps
        // all lines, as both views and balances are needed.
        var told = Play("home; veteran; mode againstTheClock; books; run; charm; play 12; state; timeleft 0.6; until ui_run_revive_time_limited_view; state; event State_PlayerPausedRun; wait 1; tap Advert; wait 7; press Enter; until ui_run_view_time_limited; "
            + "play 8; state; timeleft 0.6; until ui_end_run_view; balance; "
            + "back ui_main_menu_view; wait 1; run; charm; wait 2; clear; timeleft 1.4; wait 0.9; event State_PlayerPausedRun; wait 1; event State_PlayerQuitRun; until ui_end_run_view; wait 1; state", "");
        // The last state belongs to the run that was given up, and pace 1 means that the slow
        // motion of the last second is gone.
        Assert.Contains("pace 1,", told.Last(line => line.StartsWith("view ")));
        Assert.Equal(4, told.Count(line => line.StartsWith("view ")));
        var ways = told.Where(line => line.StartsWith("view ")).Select(state => int.Parse(state.Split("distance ")[1].Split(',')[0])).ToArray();
        // The way must grow from each state of the first run to the next, so the bought time was
        // really run. The fourth state is of another run and isn't compared.
        Assert.True(ways[0] > 1000 && ways[1] > ways[0] && ways[2] > ways[1], string.Join(' ', ways));
        Assert.Contains(told, line => line.StartsWith("balance right"));
    }

    /// <summary>Who died in a jump as the clock ran out was offered more time, and lay there through all of it.</summary>
    [Fact]
    public void TheDeadAreOfferedALifeNotTime() =>
        Play("home; veteran; mode againstTheClock; run; wait 3; clear; press Up; wait 0.2; timeleft 0.05; die entities/train Frontal Center; until ui_run_revive_view");

    /// <summary>Every power over every other one leaves the runner as it was.</summary>
    [Theory, Trait("Length", "Long"), InlineData("1/4"), InlineData("2/4"), InlineData("3/4"), InlineData("4/4")]
    public void PowersOverlapAndGo(string share) => Assert.Equal(["pairs done"], Play($"home; veteran; books; run; charm; play 3; pairs {share}", "pair"));

    /// <summary>Into the first tram, back, past it; over the crates, under the gate, onto a board.</summary>
    [Fact, Trait("Length", "Long")]
    public void TheFirstRunForgivesAndTeaches()
    {
        var told = Play("home; run; wait 4; state; wait 4; state; press Left; wait 3.6; press Up; wait 3.4; press Down; wait 3.2; press Space; press Space; wait 6.5; state");
        // There is no veteran in the script, so this is a newcomer's run, and all three states
        // must still be in the tutorial.
        Assert.All(told, state => Assert.StartsWith("view ui_tutorial_view", state));
        var distances = told.Select(state => int.Parse(state.Split("distance ")[1].Split(',')[0])).ToArray();
        // The second distance is smaller because the tram sends the runner back. The third can
        // only be reached by getting past all that follows.
        Assert.True(distances[1] < distances[0] && distances[2] > 1500, string.Join(' ', distances));
    }

    /// <summary>Whatever can be pressed, at any moment, in any window and any language. Once each of these found something, or no way home.</summary>
    [Theory, Trait("Length", "Long"), InlineData(5), InlineData(9), InlineData(51), InlineData(56)]
    public void AMonkeyComesHome(int seed) => Assert.Equal(["monkey home"], Play($"tools; home; veteran; coins 90000; run; monkey {seed} 30", "monkey "));

    /// <summary>Whatever the button below a courier or a board says, it does.</summary>
    [Fact]
    public void EveryWayToACourierLeadsThere()
    {
        (string Item, string Button, string View)[] ways =
        [
            ("mungo default", "FacebookLogin", "ui_facebook_connect_popup_view"), ("nessa default", "Challenge", "ui_generic_challenge_popup_view"), ("sorrel default", "SeasonHunt", "ui_new_season_hunt_popup_view"),
            ("tilda default", "Tokens", "ui_not_enough_other_currency_view"), ("calix default", "Purchase.Cost", "ui_not_enough_coins_or_keys_view"), ("basil default", "Purchase.Cost", "ui_get_character_view"), ("pellor default", "Select", "ui_non_consumable_inspect_popup_view")
        ];
        // Each way starts again from the main menu, so one that leads astray doesn't carry the
        // next along. The state is told before Space closes what has opened.
        var script = string.Concat(ways.Select(way => $"; open ui_main_menu_view; wait 1; inspect {way.Item}; wait 1; tap {way.Button}; wait 3; state; press Space; wait 3"));
        // 800 coins are just the price of basil, and too few for calix, who is therefore tried
        // first.
        Assert.Equal(ways.Select(way => $"view {way.View}"), Play("home; veteran; coins 800" + script).Select(state => state.Split(',')[0]));
    }

    [Fact]
    public void ACourierIsBoughtOnceAndRunsFromThenOn()
    {
        // Expected twice: right after the purchase, and in a new process that opens the same popup
        // without choosing anybody.
        string[] basil = ["read Basil Crumb", "read Running today"];
        Assert.Equal(basil, Play("home; coins 1000; open ui_characters_popup_view; tap basil; tap Cost; until ui_get_character_view; wait 1; press Space; until ui_characters_popup_view; wait 0.5; read ItemNameText; read Selected.Words; purse", "read "));
        Assert.Equal(basil, Play("home; open ui_characters_popup_view; read ItemNameText; read Selected.Words", "read "));
        // 1000 - 800 = 200 on a third start, so the price was taken once and the purse was saved.
        Assert.Contains("purse 200 coins", Play("home; purse", "purse ")[0]);
    }

    [Fact]
    public void TheBackendKnowsWhoPlays() => Assert.Equal(["mail OK"], Play("home; mail", "mail "));

    [Fact]
    public void AnotherLanguageIsSpokenAtOnceAndAfterARestart()
    {
        const string Title = "read Einstellungen";
        // Read in the game that changed the language, without leaving it; the next start reads the
        // same title and touches no setting.
        Assert.Equal([Title], Play("home; open ui_settings_view; tap Language; until ui_change_language_view; wait 0.5; tap de; until ui_change_language_popup_view; wait 0.5; tap Yes; wait 1; tap Back; wait 0.5; read Title", "read "));
        Assert.Equal([Title], Play("home; open ui_settings_view; read Title", "read "));
    }

    /// <summary>A first evening and the day after it: a run with a second chance, a gift, a courier bought, a round of missions, a prize of the season, a letter. Then the player takes back what they had agreed to.</summary>
    [Fact]
    public void WhatPlayersDoIsReportedWhileTheyAgree()
    {
        Play("meet AgeOk; wait 1; quit");
        // The first game is quit before the player has agreed, so none of the events looked for
        // may have been written.
        Assert.Empty(ReadReports());

        // This clock comes after the one from Play and replaces it. The script crashes twice in
        // one game: a key pays for the first, and the second offer is turned down.
        Play("clock 2027-01-04T20:00:00; home; veteran; coins 1000; run; until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; until ui_run_revive_view; wait 1; tap Outside; until ui_new_high_score_view; quit");
        // Each crash finishes a run with its own number, while the game starts and ends once
        // around them.
        Assert.Equal(
        [
            "data_consent Given", "data_handling Confirm", "age_gate 30", "feature_rw_unlock seasonHunt",
            "game_started 10", "run_finished 1", "currency_spent Revive", "revive_offered Key", "run_finished 2", "revive_offered None", "game_ended 2"
        ], ReadReports());

        // The order counts: all that is to be reported happens before Consent is tapped and
        // confirmed in the settings, and one more run follows it.
        Play("clock 2027-01-05T20:00:00; home; until ui_calendar_popup_view; wait 1; tap ClaimToday; wait 4; press Space; until ui_calendar_popup_view; wait 1; press Back; wait 1; "
            + "open ui_characters_popup_view; tap basil; tap Cost; until ui_get_character_view; wait 1; press Space; until ui_characters_popup_view; wait 1; press Back; wait 1; round; open ui_missions_view; wait 2; press Back; wait 1; "
            + "open ui_season_hunt_view; until ui_new_season_hunt_popup_view; wait 1; press Back; until ui_season_hunt_view; wait 3; tap Claim; wait 4; press Space; wait 3; press Space; until ui_season_hunt_view; wait 1; press Back; wait 1; "
            + "open ui_mailbox_view; wait 1; touch 270 745; until ui_mailbox_popup_view; wait 1; tap Claim; until ui_open_lootbox_view; wait 4; open ui_settings_view; tap Consent; until ui_dialog_window_popup_view; wait 0.5; tap Yes; wait 1; press Back; wait 1; run; wait 1; quit");
        // Later starts append to the same reports, so the eleven of the first day are skipped.
        var secondDay = ReadReports()[11..];
        Assert.Equal(
        [
            "feature_rw_claim dailyLogin", "permanently_unlocked basil", "currency_spent basil", .. Enumerable.Repeat("feature_rw_unlock mission", 3), .. Enumerable.Repeat("feature_rw_claim mission", 3),
            "feature_rw_claim seasonHunt", "mail_read welcome"
        ], secondDay[..11]);
        // The run after the consent was taken back would have told of a started game.
        Assert.DoesNotContain(secondDay, told => told.StartsWith("game_started"));
    }

    /// <summary>What the player did, each with the detail that tells it best. How the program started, screens and coins are left out.</summary>
    private string[] ReadReports()
    {
        // From the name of an event to the one parameter that is kept of it. An event that isn't
        // named here is left out by ReadReports, so a new one to be checked must be added.
        var best = new Dictionary<string, string>
        {
            ["data_consent"] = "outcome",
            ["data_handling"] = "action",
            ["age_gate"] = "age",
            ["game_started"] = "game_no",
            ["run_finished"] = "run_no",
            ["game_ended"] = "run_no",
            ["revive_offered"] = "revive_choice",
            ["currency_spent"] = "product_id",
            ["permanently_unlocked"] = "item_id",
            ["feature_rw_unlock"] = "feature_id",
            ["feature_rw_claim"] = "feature_id",
            ["mail_read"] = "mail_id"
        };
        var file = Path.Combine(_home, "reports.jsonl");
        // No file counts as no reports. Each line is a JSON object of its own; an event
        // run_finished whose run_no is 1 becomes "run_finished 1". Names are filtered first,
        // because looking up one that isn't in the table would throw.
        return !File.Exists(file) ? [] :
        [
            .. File.ReadLines(file).Select(line => JsonNode.Parse(line)!).Where(line => (string)line["what"]! == "event" && best.ContainsKey((string)line["name"]!)).Select(line => $"{line["name"]} {line["parameters"]![best[(string)line["name"]!]]}")
        ];
    }

    /// <summary>On an evening of the same week whenever that is, each start an hour after the last, and with the same luck.</summary>
    private string[] Play(string script, string start = "view ")
    {
        // Seed and clock come first, so that a script can still set a clock of its own. The format
        // s gives 2026-12-28T18:00:00 in any culture.
        script = $"seed 1; clock {_now:s}; {script}";
        _now = _now.AddHours(1);
        // Folder and script are passed as separate arguments, so the spaces in the script need no
        // quoting.
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(PilotedGame).Assembly.Location, _home, script]) { RedirectStandardOutput = true })!;
        // The output is read to its end before the wait, since a game that fills the pipe would
        // otherwise never exit.
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        // The whole output is the message, so a failed test shows how far the script came.
        Assert.True(game.ExitCode == 0 && !told.Contains("failed:"), told);
        return [.. told.Split('\n').Where(line => line.StartsWith(start))];
    }
}
