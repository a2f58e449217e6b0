using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Mailbox;

/// <summary>Which letter is to be read.</summary>
public sealed class MailboxNavigationStateInfo(string mailId) : StateInfo
{
    public string MailId => mailId;
}
