namespace MAVRO.LiveEvents.MailBox;

/// <summary>Mails to everybody.</summary>
public sealed class MailBoxData;
