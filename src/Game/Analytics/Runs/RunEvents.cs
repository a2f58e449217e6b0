/*
 * Defines the events for the start of a game, the end of a life and the end of a game, each with
 * its validator. The two endings share RunStatsEvent, whose Add methods write groups of parameters
 * from whichever statistics they are given: the current life or the totals. AddTime has to be
 * called first because it clears the event. Describe builds the matching common rules, to which
 * each ending adds the names of its own. AnalyticsEventController keeps one instance of each event
 * and logs it after Configure.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.Economy.Upgrades;
using MAVRO.Runner.Hoverboards;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Runs;

/// <summary>
/// The member names are sent as the text of end_reason, so renaming one changes the data. Hit and
/// Stumble end a life; Leave, Quit and OutOfTime end the whole game.
/// </summary>
public enum RunEndedReason { None, Hit, Stumble, Leave, Quit, OutOfTime }

public sealed class GameStartedEvent() : AnalyticsDataEvent("game_started")
{
    public GameStartedEvent Configure(HoverboardSystem? hoverboards, RunStats stats)
    {
        var (character, multiplier) = (AppManagers.Characters.SelectedCharacter, AppManagers.ScoreMultiplier);
        // Powers of type None are dropped and the rest joined with commas. Without a system or a
        // selected board the list is empty, and the empty text is sent as null below.
        var powers = string.Join(',', hoverboards?.SelectedHoverboard?.Powers.Where(power => power.PowerType != HoverboardPowerType.None) ?? []);
        Clear();
        // The game number is the profile's CurrentRun; it is not the RunNumber that counts lives
        // within a game.
        AddParameter(GameNumber, AppManagers.Profiles.Current.Stats.CurrentRun);
        AddParameter(SelectedCity, ThemeSystem.Instance.CurrentCity);
        AddParameter("character", character.Character);
        // Strips the word from the id, so "OutfitGold" would be sent as "Gold".
        AddParameter("character_outfit", character.Outfit?.Replace("Outfit", "", StringComparison.Ordinal));
        AddParameter("board", AppManagers.Profiles.Current.Boards.SelectedBoard);
        AddParameter("board_ability", powers.Length > 0 ? powers : null);
        AddParameter("score_multiplier", multiplier.BaseMultiplier);
        AddParameter("additional_score_multipliers", multiplier.TemporaryBaseMultipliers);
        // Filled by AnalyticsHelper.Reset, which must therefore run before this event is
        // configured.
        AddParameter("challenge_sets_active", stats.ChallengeSetsActive);
        AddParameter(SeasonId, AppManagers.SeasonHunt.GetSeasonIdIfExists());
        return this;
    }

    /// <summary>
    /// A board ability, challenge sets or a season may be lacking, so those three may be null, but
    /// they still have to be present.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(GameNumber)
        .AddMandatoryNonNull<string>(SelectedCity)
        .AddMandatoryNonNull<string>("character")
        .AddMandatoryNonNull<string>("character_outfit")
        .AddMandatoryNonNull<string>("board")
        .Add<string>("board_ability", isMandatory: true, mayBeNull: true)
        .AddMandatoryNonNull<int>("score_multiplier", new PropertyValidatorBetween(1, LargestMultiplier))
        .AddMandatoryNonNull<int>("additional_score_multipliers")
        .Add<string>("challenge_sets_active", isMandatory: true, mayBeNull: true)
        .Add<string>(SeasonId, isMandatory: true, mayBeNull: true);
}

/// <summary>What was counted in a life or in a whole game.</summary>
public abstract class RunStatsEvent(string name) : AnalyticsDataEvent(name)
{
    protected void AddTime(RunStats stats, RunStatsGroup counted)
    {
        // Clears what the reused instance held before, so parameters added ahead of this call
        // would be lost.
        Clear();
        AddParameter(GameNumber, AppManagers.Profiles.Current.Stats.CurrentRun);
        AddParameter(RunNumber, stats.RunNumber);
        // Whole seconds, with the fraction cut off: 61.9 is sent as 61.
        AddParameter("run_time", (int)counted.RunTime);
    }

    protected void AddFinds(RunStatsGroup counted)
    {
        AddParameter("hoverboards_used", counted.HoverboardsUsed);
        AddParameter("hoverboard_hits", counted.HoverboardHits);
        AddParameter("headstarts_used", counted.HeadstartsUsed);
        AddParameter("score_boosters_used", counted.ScoreBoostersUsed);
        AddParameter("coins_collected", counted.CoinsCollected);
        AddParameter("keys_collected", counted.KeysCollected);
        AddParameter("boxes_collected", counted.BoxesCollected);
        AddParameter("tokens_collected", counted.TokensCollected);
    }

    protected void AddScore(RunStatsGroup counted)
    {
        AddParameter("score", counted.Points);
        AddParameter("letters_collected", counted.LettersCollected);
        AddParameter("stumbles", counted.StumbleCount);
        // Read from the upgrades at the moment of reporting, not counted during the run, so a life
        // and its game can differ if the upgrade changes in between.
        AddParameter("double_coin", AppManagers.Profiles.Current.Upgrades.HasModifierFor(UpgradesMetaHelper.DoubleCoinsUpgradeId));
        AddParameter("run_speed", counted.RunSpeed);
    }

    protected void AddPlace(RunStats stats)
    {
        AddParameter(SelectedCity, ThemeSystem.Instance.CurrentCity);
        AddParameter("challenge_sets_active", stats.ChallengeSetsActive);
        AddParameter(SeasonId, AppManagers.SeasonHunt.GetSeasonIdIfExists());
    }

    /// <summary>
    /// Takes the names of further numeric parameters that one ending has and the other lacks.
    /// Parameters that are not numbers must be added by the caller.
    /// </summary>
    protected static AnalyticsDataEventValidator Describe(params ReadOnlySpan<string> moreNumbers)
    {
        var validator = new AnalyticsDataEventValidator()
            .AddMandatoryNonNull<int>("double_coin", new PropertyValidatorAsIntBool())
            .AddMandatoryNonNull<string>(SelectedCity)
            .Add<string>("challenge_sets_active", isMandatory: true, mayBeNull: true)
            .Add<string>(SeasonId, isMandatory: true, mayBeNull: true);
        // Each name listed must be added by both endings, because the list applies to both. A
        // number added to only one of them belongs in moreNumbers.
        foreach (var number in (ReadOnlySpan<string>)
                 [
                     GameNumber, RunNumber, "run_time", "hoverboards_used", "hoverboard_hits", "headstarts_used", "score_boosters_used",
                     "coins_collected", "keys_collected", "boxes_collected", "tokens_collected", "score", "letters_collected",
                     "stumbles", "run_speed", .. moreNumbers
                 ]) validator.AddMandatoryNonNull<long>(number);
        return validator;
    }
}

/// <summary>The end of one life.</summary>
public sealed class RunFinishedEvent() : RunStatsEvent("run_finished")
{
    public RunFinishedEvent Configure(RunEndedReason reason, RunStats stats)
    {
        var life = stats.CurrentRunStats;
        // First, because it clears the event; the order of the calls after it does not affect the
        // values.
        AddTime(stats, life);
        AddParameter("end_reason", reason.ToString());
        AddFinds(life);
        AddParameter("time_boosters_collected", life.TimeBoostersCollected);
        AddScore(life);
        // Rounded to the nearest whole number, halves going to the even one: 59.5 gives 60 and
        // 58.5 gives 58.
        AddParameter("avg_fps", (int)MathF.Round(life.AvgFps));
        AddPlace(stats);
        return this;
    }

    /// <summary>
    /// The reason is text, so it cannot go through Describe, which treats its names as numbers.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => Describe("time_boosters_collected", "avg_fps").AddMandatoryNonNull<string>("end_reason");
}

/// <summary>No way back was left, or taken: the sums of all lives.</summary>
public sealed class GameEndedEvent() : RunStatsEvent("game_ended")
{
    public GameEndedEvent Configure(RunStats stats)
    {
        // Sums over the lives of this game, except the speed, which is the last one measured. Time
        // boosters and frame rate are told per life only.
        var game = stats.TotalRunStats;
        AddTime(stats, game);
        AddFinds(game);
        AddParameter("key_revives", stats.TotalKeyRevives);
        AddParameter("ad_revives", stats.TotalAdRevives);
        AddScore(game);
        AddPlace(stats);
        return this;
    }

    /// <summary>
    /// The revive counts exist for the game as a whole, so they are required here and not for a
    /// single life.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => Describe("key_revives", "ad_revives");
}
