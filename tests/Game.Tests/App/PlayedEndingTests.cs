namespace MAVRO.Game.Tests.App;

/// <summary>Everything that ends, as it does so in sight of the player.</summary>
public sealed class PlayedEndingTests : PlayedGame
{
    private const string GiveUp = "press Back; until ui_pause_view; wait 1; tap Quit; until ui_dialog_window_popup_view; wait 1; tap No; wait 4; back ui_end_run_view; wait 5; back ui_end_run_view; wait 5; back ui_end_run_view; wait 1";
    private const string Veteran = "home; veteran; rounds 15; days 40; runs 60; coins 90000; own Keys 20; own Tickets 9; letters; ";

    /// <summary>On the last evening of each. What is open then says after midnight what it would say if it was opened anew, or what is named here; or it has closed.</summary>
    [Fact]
    public void WhatEndsWhileOneLooksSaysSo()
    {
        (string LastDay, string Open, string Then)[] ends =
        [
            ("2026-12-30", "offer marketDay", "view ui_main_menu_view"), // a sale
            ("2027-01-01", "open ui_city_tour_view; tap FreeTravelButton; until ui_select_crew_popup_view", "This line is closed"),
            ("2027-01-02", "open ui_city_tour_view", ""),
            ("2027-01-03", "open ui_top_run_and_leaderboards_view", "is over"), // a race
            ("2027-01-04", "open ui_boosts_popup_view", ""),
            ("2027-01-05", "open ui_daily_event_popup_view", ""),
            ("2027-01-06", "open ui_mini_store_view", ""),
            ("2027-01-07", "tap DailyPost.Button; until ui_generic_challenge_popup_view", "view ui_main_menu_view"),
            ("2027-01-08", "open ui_calendar_popup_view", ""),
            ("2027-01-09", "seen dailyVideo; seen dailyVideo; seen dailyVideo; seen dailyVideo; open ui_settings_view; back ui_main_menu_view", "Watch"), // the films of the day
            ("2027-01-17", "letter SeasonStarted", "view ui_get_result_view") // a season, and its city; how the week's race went comes at home
        ];
        var told = Play(Veteran + "open ui_main_menu_view; wait 3; " + string.Concat(ends.Select(end =>
            $"back ui_main_menu_view; wait 1; clock {end.LastDay}T23:59:30; wait 1; {end.Open}; wait 2; clock {DateTime.Parse(end.LastDay).AddDays(1):yyyy-MM-dd}T00:02:05; wait 4; arrive; wait 2; state; words; back ui_main_menu_view; wait 1; {(end.Then.Length == 0 ? end.Open : "wait 1")}; wait 3; words; ")), "");
        var (views, words) = (told.Where(line => line.StartsWith("view ")).ToArray(), told.Where(line => line.StartsWith("words ")).ToArray());
        Assert.All(ends.Index(), end => Assert.Contains(end.Item.Then.Length == 0 ? words[end.Index * 2 + 1] : end.Item.Then, views[end.Index] + words[end.Index * 2]));
    }

    /// <summary>A run counts for what was on when it began, and afterwards nothing is sold that is over.</summary>
    [Fact]
    public void WhoRunsAsItEndsLosesNothing()
    {
        static string RunPast(string midnight) => $"run; wait 1; score 900000; clock {midnight}T00:02:05; {GiveUp}; lines; ";
        static void AssertCounted(string line, string[] told) => Assert.Contains(told, counted => counted.StartsWith($"  {line} ") && counted.Contains(" 900") && counted.Contains("Unclaimed"));

        AssertCounted("dailyChallenge", Play($"clock 2026-12-29T23:50:00; {Veteran}open ui_main_menu_view; wait 2; {RunPast("2026-12-30")}", ""));
        var onLine = Play($"clock 2026-12-30T23:50:00; {Veteran}enter harbourMile; home; wait 2; {RunPast("2026-12-31")}words; tap NoTicket; arrive; home; wait 2; state", "");
        AssertCounted("harbourMile", onLine);
        Assert.Contains("Over, and 5 prizes are yours", onLine.Single(line => line.StartsWith("words ")));
        Assert.StartsWith("view ui_city_tour_view", onLine.Single(line => line.StartsWith("view ")));
    }
}
