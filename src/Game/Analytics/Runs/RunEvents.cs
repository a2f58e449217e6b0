using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.Economy.Upgrades;
using MAVRO.Runner.Hoverboards;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Runs;

public enum RunEndedReason { None, Hit, Stumble, Leave, Quit, OutOfTime }

public sealed class GameStartedEvent() : AnalyticsDataEvent("game_started")
{
    private const int LargestMultiplier = 35;

    public GameStartedEvent Configure(HoverboardSystem? hoverboards, RunStats stats)
    {
        var (character, multiplier) = (AppManagers.Characters.SelectedCharacter, AppManagers.ScoreMultiplier);
        Clear();
        AddParameter(GameNumber, AppManagers.Profiles.Current.Stats.CurrentRun);
        AddParameter(SelectedCity, ThemeSystem.Instance.CurrentCity);
        AddParameter("character", character.Character);
        AddParameter("character_outfit", character.Outfit?.Replace("Outfit", "", StringComparison.Ordinal));
        AddParameter("board", AppManagers.Profiles.Current.Boards.SelectedBoard);
        AddParameter("board_ability", hoverboards?.SelectedHoverboard is { Powers.Count: > 0 } board ? string.Join(',', board.Powers) : null);
        AddParameter("score_multiplier", multiplier.BaseMultiplier);
        AddParameter("additional_score_multipliers", multiplier.TemporaryBaseMultipliers);
        AddParameter("challenge_sets_active", stats.ChallengeSetsActive);
        AddParameter(SeasonId, AppManagers.SeasonHunt.GetSeasonIdIfExists());
        return this;
    }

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

/// <summary>The end of one life.</summary>
public sealed class RunFinishedEvent() : AnalyticsDataEvent("run_finished")
{
    private static readonly string[] _numbers =
    [
        GameNumber, RunNumber, "run_time", "hoverboards_used", "hoverboard_hits", "headstarts_used", "score_boosters_used", "coins_collected", "keys_collected", "boxes_collected",
        "tokens_collected", "time_boosters_collected", "score", "letters_collected", "stumbles", "run_speed", "avg_fps"
    ];

    public RunFinishedEvent Configure(RunEndedReason reason, RunStats stats)
    {
        var (life, profile) = (stats.CurrentRunStats, AppManagers.Profiles.Current);
        Clear();
        AddParameter(GameNumber, profile.Stats.CurrentRun);
        AddParameter(RunNumber, stats.RunNumber);
        AddParameter("run_time", (int)life.RunTime);
        AddParameter("end_reason", reason.ToString());
        AddParameter("hoverboards_used", life.HoverboardsUsed);
        AddParameter("hoverboard_hits", life.HoverboardHits);
        AddParameter("headstarts_used", life.HeadstartsUsed);
        AddParameter("score_boosters_used", life.ScoreBoostersUsed);
        AddParameter("coins_collected", life.CoinsCollected);
        AddParameter("keys_collected", life.KeysCollected);
        AddParameter("boxes_collected", life.BoxesCollected);
        AddParameter("tokens_collected", life.TokensCollected);
        AddParameter("time_boosters_collected", life.TimeBoostersCollected);
        AddParameter("score", life.Points);
        AddParameter("letters_collected", life.LettersCollected);
        AddParameter("stumbles", life.StumbleCount);
        AddParameter("double_coin", profile.Upgrades.HasModifierFor(UpgradesMetaHelper.DoubleCoinsUpgradeId));
        AddParameter("run_speed", life.RunSpeed);
        AddParameter("avg_fps", (int)MathF.Round(life.AvgFps));
        AddParameter(SelectedCity, ThemeSystem.Instance.CurrentCity);
        AddParameter("challenge_sets_active", stats.ChallengeSetsActive);
        AddParameter(SeasonId, AppManagers.SeasonHunt.GetSeasonIdIfExists());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator()
    {
        var validator = new AnalyticsDataEventValidator()
            .AddMandatoryNonNull<string>("end_reason")
            .AddMandatoryNonNull<int>("double_coin", new PropertyValidatorAsIntBool())
            .AddMandatoryNonNull<string>(SelectedCity)
            .Add<string>("challenge_sets_active", isMandatory: true, mayBeNull: true)
            .Add<string>(SeasonId, isMandatory: true, mayBeNull: true);
        foreach (var number in _numbers) validator.AddMandatoryNonNull<long>(number);
        return validator;
    }
}
