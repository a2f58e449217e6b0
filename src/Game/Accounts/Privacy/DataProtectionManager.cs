using MAVRO.App;

namespace MAVRO.Accounts.Privacy;

/// <summary>Sees to the player's rights over their data.</summary>
public class DataProtectionManager
{
    private const int HighestProtectedAge = 15;

    /// <summary>Nothing has to be kept from the player. An unknown age counts as a young one.</summary>
    public bool IsOfSafeAge => AppManagers.Profiles.Current?.DataConsent.Age > HighestProtectedAge;
}
