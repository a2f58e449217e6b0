using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.App;

/// <summary>What players do around their runs.</summary>
public sealed class PlayedDayTests : PlayedGame
{
    [Fact]
    public void AJourneyThatFailsLeavesAWayOn() => Assert.Contains("ui_dialog_window_popup_view", Play("home; veteran; lost; until ui_dialog_window_popup_view; state")[^1]);

    [Fact]
    public void TheLastOfTwoJourneysArrives() =>
        Assert.Equal(["travel never arrived hollowpine", "travel arrived lumenquay"], Play("home; veteran; travel hollowpine; wait 0.3; travel lumenquay; arrive; home; wait 4; home; run; wait 1; state", "travel "));

    /// <summary>Between the cities and home: touched twice, changed on the way, or broken off.</summary>
    [Fact, Trait("Length", "Long")]
    public void TwoHundredJourneysAllEndSomewhere()
    {
        var random = new Random(1);
        string City() => random.GetItems(["galewick", "hollowpine", "lumenquay", "saffran", ""], 1)[0];
        var journeys = Enumerable.Range(0, 200).Select(journey => (journey % 4) switch
        {
            0 when City() is var city => $"travel {city}; travel {city}",
            1 => string.Create(CultureInfo.InvariantCulture, $"travel {City()}; wait {random.NextSingle()}; travel {City()}"),
            2 => $"travel {City()}; wait 0.3; lost; wait 0.2; travel {City()}",
            _ => $"travel {City()}"
        } + "; arrive; home");
        var told = Play($"home; veteran; {string.Join("; ", journeys)}; run; wait 2; state", "");
        Assert.Equal((200, 150), (told.Count(line => line.StartsWith("travel arrived")), told.Count(line => line.StartsWith("travel never arrived"))));
        Assert.Contains(told, line => line.StartsWith("view ui_run_view"));
    }

    [Fact]
    public void AVersionThatWasTakenBackLeadsToTheNextOne()
    {
        var manifest = Path.Combine(Home, "manifest.json");
        File.WriteAllText(manifest, """{"game":"vantor","secret":"dev","version":"1","platform":"android","lifecycle":"retired","metadata":{"google_update_app_url":"https://vantor.example/next"}}""");
        var told = Play($"answer /dev/manifest.json {manifest}; meet Download; read Title; keys Enter", "");
        Assert.Contains("read There is a newer Vantor", told);
        Assert.Contains("keys Enter: Rect.Download on ", told);
    }

    /// <summary>The first runs are as always. The page of the day once promised more than the next run kept.</summary>
    [Theory, InlineData(1, false), InlineData(2, true)]
    public void TheWindOfFridayPushesWhomThePageTellsSo(int runsBefore, bool isPushing)
    {
        var told = Play($"clock 2027-01-08T12:00; home; taught; runs {runsBefore}; run; wait 2; die entities/train Frontal Center; wait 15; "
            + "open ui_daily_event_popup_view; words; open ui_main_menu_view; wait 1; run; charm; wait 8; state", "");
        var distance = int.Parse(told.Last(line => line.StartsWith("view ")).Split("distance ")[1].Split(',')[0]);
        Assert.Equal((isPushing, isPushing), (told.Any(line => line.Contains("you run faster")), distance > 900));
    }

    /// <summary>Houses of other cities once came and went only with the street, which stays for as long as the game is open.</summary>
    [Fact]
    public void TheGuestsOfThursdayComeAtMidnight() =>
        Assert.Contains(" hollowpine_", Play("home; veteran; clock 2027-01-07T00:00:05; wait 1; run; charm; play 20; beside", "beside ")[0]);

    /// <summary>Some offers begin with the third day, also for who stays until then.</summary>
    [Fact]
    public void TheThirdDayBringsItsOffersAtMidnight() =>
        Assert.Contains("packOfTheWeek", Play("home; veteran; days 2; clock 2026-12-29T00:00:05; wait 1; today", "  offers ")[0]);

    /// <summary>Whatever can be pressed, at any moment, in any window and any language. Once each of these found something, or no way home.</summary>
    [Theory, Trait("Length", "Long"), InlineData(5), InlineData(9), InlineData(51), InlineData(56)]
    public void AMonkeyComesHome(int seed) => Assert.Equal(["monkey home"], Play($"samples; tools; home; veteran; coins 90000; run; monkey {seed} 30", "monkey "));

    /// <summary>Whatever the button below a courier or a board says, it does.</summary>
    [Fact]
    public void EveryWayToACourierLeadsThere()
    {
        (string Item, string Button, string View)[] ways =
        [
            ("mungo default", "FacebookLogin", "ui_facebook_connect_popup_view"), ("nessa default", "Challenge", "ui_generic_challenge_popup_view"), ("sorrel default", "SeasonHunt", "ui_new_season_hunt_popup_view"),
            ("tilda default", "Tokens", "ui_not_enough_other_currency_view"), ("calix default", "Purchase.Cost", "ui_not_enough_coins_or_keys_view"), ("basil default", "Purchase.Cost", "ui_get_character_view"), ("pellor default", "Select", "ui_non_consumable_inspect_popup_view")
        ];
        var script = string.Concat(ways.Select(way => $"; open ui_main_menu_view; wait 1; inspect {way.Item}; wait 1; tap {way.Button}; wait 3; state; press Space; wait 3"));
        Assert.Equal(ways.Select(way => $"view {way.View}"), Play($"home; veteran; own Coins {PriceOfBasil()}" + script).Select(state => state.Split(',')[0]));
    }

    [Fact]
    public void ACourierIsBoughtOnceAndRunsFromThenOn()
    {
        string[] basil = ["read Basil Crumb", "read Running today"];
        Assert.Equal(basil, Play($"home; own Coins {PriceOfBasil() + 7}; open ui_characters_popup_view; tap basil; tap Cost; until ui_get_character_view; wait 1; press Space; until ui_characters_popup_view; wait 0.5; read ItemNameText; read Selected.Words", "read "));
        Assert.Equal(basil, Play("home; open ui_characters_popup_view; read ItemNameText; read Selected.Words", "read "));
        Assert.Contains("purse 7 coins", Play("home; purse", "purse ")[0]);
    }

    /// <summary>Whoever comes with a finished round sees that paid first. What is explained then stands over the new missions, and none has the progress of the old.</summary>
    [Fact]
    public void ARoundIsCelebratedBeforeMissionsAreExplained() =>
        Assert.Equal(3, Regex.Count(Play("home; veteran; round; open ui_missions_view; until ui_info_missions_view; wait 1; press Back; wait 1; words", "words ")[0], @"\| 0/\d"));

    /// <summary>The first press completes its missions, the second goes on.</summary>
    [Theory]
    [InlineData("open ui_missions_view; until ui_info_missions_view; wait 1; press Back; wait 1; press Back; wait 1; round; open ui_missions_view", "ui_missions_view", "ui_main_menu")]
    [InlineData("run; wait 2; round; press Back; until ui_pause_view", "ui_pause_view", "ui_run_view")]
    public void NobodyHasToWatchAFinishedRound(string way, string page, string next)
    {
        var told = Play($"home; veteran; {way}; wait 0.5; press Back; wait 0.2; state; press Back; wait 1; state", "view ");
        Assert.StartsWith($"view {page}", told[0]);
        Assert.StartsWith($"view {next}", told[1]);
    }

    [Fact]
    public void TheBackendKnowsWhoPlays() => Assert.Equal(["mail OK"], Play("home; mail", "mail "));

    [Fact]
    public void AnotherLanguageIsSpokenAtOnceAndAfterARestart()
    {
        const string Title = "read Einstellungen";
        Assert.Equal([Title], Play("home; open ui_settings_view; tap Language; until ui_change_language_view; wait 0.5; tap de; until ui_change_language_popup_view; wait 0.5; tap Yes; wait 1; tap Back; wait 0.5; read Title", "read "));
        Assert.Equal([Title], Play("home; open ui_settings_view; read Title", "read "));
    }

    /// <summary>A first evening and the day after it: a run with a second chance, a gift, a courier bought, a round of missions, a prize of the season, a letter. Then the player takes back what they had agreed to.</summary>
    [Fact]
    public void WhatPlayersDoIsReportedWhileTheyAgree()
    {
        Play("meet AgeOk; wait 1; quit");
        Assert.Empty(ReadReports());

        Play($"clock 2027-01-04T20:00:00; home; veteran; coins {PriceOfBasil()}; run; until ui_run_revive_view; wait 1; tap Keys; until ui_run_view_hints; until ui_run_revive_view; wait 1; tap Outside; until ui_new_high_score_view; quit");
        Assert.Equal(
        [
            "data_consent Given", "data_handling Confirm", "age_gate 30", "feature_rw_unlock seasonHunt",
            "game_started 10", "run_finished 1", "currency_spent Revive", "revive_offered Key", "run_finished 2", "revive_offered None", "game_ended 2"
        ], ReadReports());

        Play("clock 2027-01-05T20:00:00; home; until ui_calendar_popup_view; wait 1; tap ClaimToday; wait 4; press Space; until ui_calendar_popup_view; wait 1; press Back; wait 1; "
            + "open ui_characters_popup_view; tap basil; tap Cost; until ui_get_character_view; wait 1; press Space; until ui_characters_popup_view; wait 1; press Back; wait 1; round; open ui_missions_view; wait 2; press Back; wait 1; "
            + "open ui_season_hunt_view; until ui_new_season_hunt_popup_view; wait 1; press Back; until ui_season_hunt_view; wait 3; tap Claim; wait 4; press Space; wait 3; press Space; until ui_season_hunt_view; wait 1; press Back; wait 1; "
            + "open ui_mailbox_view; wait 1; touch 270 745; until ui_mailbox_popup_view; wait 1; tap Claim; until ui_open_lootbox_view; wait 4; open ui_settings_view; tap Consent; until ui_dialog_window_popup_view; wait 0.5; tap Yes; wait 1; press Back; wait 1; run; wait 1; quit");
        var secondDay = ReadReports()[11..];
        Assert.Equal(
        [
            "feature_rw_claim dailyLogin", "permanently_unlocked basil", "currency_spent basil", .. Enumerable.Repeat("feature_rw_unlock mission", 3), .. Enumerable.Repeat("feature_rw_claim mission", 3),
            "feature_rw_claim seasonHunt", "mail_read welcome"
        ], secondDay[..11]);
        Assert.DoesNotContain(secondDay, told => told.StartsWith("game_started"));
    }

    private static int PriceOfBasil()
    {
        using var household = new Household();
        return Household.PriceOf("basil");
    }

    /// <summary>What the player did, each with the detail that tells it best. How the program started, screens and coins are left out.</summary>
    private string[] ReadReports()
    {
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
        var file = Path.Combine(Home, "reports.jsonl");
        return !File.Exists(file) ? [] :
        [
            .. File.ReadLines(file).Select(line => JsonNode.Parse(line)!).Where(line => (string)line["what"]! == "event" && best.ContainsKey((string)line["name"]!)).Select(line => $"{line["name"]} {line["parameters"]![best[(string)line["name"]!]]}")
        ];
    }
}
