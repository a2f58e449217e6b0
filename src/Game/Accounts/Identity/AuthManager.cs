namespace MAVRO.Accounts.Identity;

/// <summary>Knows who plays.</summary>
public class AuthManager
{
    /// <summary>Only for players who have signed in, with a network.</summary>
    public bool IsAllowToSyncToCloud => false;

    public void Initialize() { }

    public bool HasLinkToProvider(string providerId) => false;

    /// <summary>The player is old enough for it, and it can be used here.</summary>
    public bool IsSocialProviderAllowed(string providerId) => false;
}

/// <summary>The ids of those who can vouch for a player.</summary>
public static class AuthProvider
{
    public const string Facebook = "facebook";
}
