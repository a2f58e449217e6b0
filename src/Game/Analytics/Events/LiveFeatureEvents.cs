/*
 * Reports moments from the game's recurring features: a finished word hunt, a read mail and a
 * claimed tournament reward. Configure receives finished results and copies them into parameters,
 * with little conversion on the way. The names for the game and run numbers come from the base
 * class, so the word hunt uses the same ones as other events that take them from there.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Base.Texts;
using MAVRO.Challenges.TopRun;

namespace MAVRO.Analytics.Events;

/// <summary>
/// Ties the word to the game and run in which it was completed, whose numbers the caller supplies.
/// </summary>
public sealed class WordHuntCompletedDataEvent() : AnalyticsDataEvent("wordhunt_completed")
{
    private const string Word = "word", ConsecutiveDays = "consecutive_days";

    public WordHuntCompletedDataEvent Configure(string word, int streak, int gameNumber, int runNumber)
    {
        Clear();
        AddParameter(GameNumber, gameNumber);
        AddParameter(RunNumber, runNumber);
        AddParameter(Word, word);
        // The streak is sent as given, as a count of days in a row. Nothing is counted here.
        AddParameter(ConsecutiveDays, streak);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(GameNumber).AddMandatoryNonNull<int>(RunNumber).AddMandatoryNonNull<string>(Word).AddMandatoryNonNull<int>(ConsecutiveDays);
}

/// <summary>
/// Id and header may arrive as null and are then added as null, so the parameter's name doesn't
/// disappear from the event.
/// </summary>
public sealed class MailReadEvent() : AnalyticsDataEvent("mail_read")
{
    private const string MailID = "mail_id", Header = "header", HasAttachment = "has_attachment";

    public MailReadEvent Configure(string? id, string? header, bool hasAttachment)
    {
        Clear();
        AddParameter(MailID, id);
        AddParameter(Header, header);
        // Sent as 1 with an attachment and 0 without, as the validator's int-bool check expects.
        AddParameter(HasAttachment, hasAttachment);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(MailID)
        .AddMandatoryNonNull<string>(Header)
        .AddMandatoryNonNull<int>(HasAttachment, new PropertyValidatorAsIntBool());
}

/// <summary>The reward of a week's tournament was taken.</summary>
public sealed class TopRunClaimedEvent() : AnalyticsDataEvent("toprun_claimed")
{
    /// <summary>
    /// These texts are the names reports know. The country, for one, goes out as
    /// "tournament_country".
    /// </summary>
    private const string WeekNumber = "week_no", Country = "tournament_country", Medal = "medal", Rank = "rank",
        Score = "score", ScoreMultiplier = "score_multiplier", Character = "character", Board = "board";

    /// <param name="me">The player among the others, with what the score was made with.</param>
    public TopRunClaimedEvent Configure(TopRunResult result, TournamentMetaPlayer me)
    {
        Clear();
        AddParameter(WeekNumber, result.Week);
        AddParameter(Country, result.CountryID);
        // The bracket's id is rewritten in Pascal case, so the text sent may differ from the id
        // used in the game.
        AddParameter(Medal, result.BracketId.ToPascalCase());
        AddParameter(Rank, result.Rank);
        // Declared as long in the validator, unlike the rank and the multiplier, which are int.
        AddParameter(Score, result.Score);
        // Multiplier, character and board come from the player's entry, the values above from the
        // result. Both arguments have to belong to the same tournament, as nothing here compares
        // them.
        AddParameter(ScoreMultiplier, me.GetMultiplier());
        AddParameter(Character, me.GetCharacterId());
        AddParameter(Board, me.GetBoardId());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(WeekNumber)
        .AddMandatoryNonNull<string>(Country)
        .AddMandatoryNonNull<string>(Medal)
        .AddMandatoryNonNull<int>(Rank)
        .AddMandatoryNonNull<long>(Score)
        .AddMandatoryNonNull<int>(ScoreMultiplier)
        .AddMandatoryNonNull<string>(Character)
        .AddMandatoryNonNull<string>(Board);
}
