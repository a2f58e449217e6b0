using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

public sealed class WordHuntCompletedDataEvent() : AnalyticsDataEvent("wordhunt_completed")
{
    private const string Word = "word", ConsecutiveDays = "consecutive_days";

    public WordHuntCompletedDataEvent Configure(string word, int streak, int gameNumber, int runNumber)
    {
        Clear();
        AddParameter(GameNumber, gameNumber);
        AddParameter(RunNumber, runNumber);
        AddParameter(Word, word);
        AddParameter(ConsecutiveDays, streak);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(GameNumber).AddMandatoryNonNull<int>(RunNumber).AddMandatoryNonNull<string>(Word).AddMandatoryNonNull<int>(ConsecutiveDays);
}

public sealed class MailReadEvent() : AnalyticsDataEvent("mail_read")
{
    private const string MailID = "mail_id", Header = "header", HasAttachment = "has_attachment";

    public MailReadEvent Configure(string? id, string? header, bool hasAttachment)
    {
        Clear();
        AddParameter(MailID, id);
        AddParameter(Header, header);
        AddParameter(HasAttachment, hasAttachment ? 1 : 0);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(MailID).AddMandatoryNonNull<string>(Header).AddMandatoryNonNull<int>(HasAttachment);
}
