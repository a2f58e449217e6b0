using MAVRO.LiveEvents.MailBox;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Mailbox;

/// <summary>Which letter is to be read.</summary>
public sealed class MailboxNavigationStateInfo(string mailId, Mail? letter = null) : StateInfo
{
    public string MailId => mailId;

    /// <summary>The one that was touched: the box is empty while letters are fetched.</summary>
    public Mail? Letter => letter;
}
