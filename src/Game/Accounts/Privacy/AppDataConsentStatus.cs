using MAVRO.App;

namespace MAVRO.Accounts.Privacy;

/// <summary>What the player must still be asked before the game begins.</summary>
public static class AppDataConsentStatus
{
    public static bool AgeGateRequired => !AppManagers.DataProtection.HasAgeData;
    public static bool DataConsentRequired => AppManagers.DataProtection is { IsOfLegalAgeForConsent: true, ShouldAskForDataConsent: true };

    /// <summary>Who is asked is told first what about.</summary>
    public static bool DataHandlingRequired => DataConsentRequired;

    /// <summary>This platform has no prompt of its own.</summary>
    public static bool AttHandlingRequired => false;
    public static bool AnyConsentRequired => AgeGateRequired || DataHandlingRequired || AttHandlingRequired || DataConsentRequired;
}
