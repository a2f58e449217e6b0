namespace MAVRO.LiveEvents.MailBox;

/// <summary>Fetches the player's mail.</summary>
public class MailBoxManager
{
    public void Initialize() { }
}
