namespace MAVRO.Accounts.Identity;

/// <summary>Knows who plays.</summary>
public class AuthManager
{
    /// <summary>Only for players who have signed in, with a network.</summary>
    public bool IsAllowToSyncToCloud => false;

    public void Initialize() { }

    public bool HasLinkToProvider(string providerId) => false;
}
