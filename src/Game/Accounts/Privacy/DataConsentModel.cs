using MAVRO.Profile;

namespace MAVRO.Accounts.Privacy;

/// <summary>What the player has said about age and data.</summary>
public sealed class DataConsentModel : ModelBase
{
    public const string StaticIdentifier = "dataConsent", FilePath = "data_consent.json";

    /// <summary>As declared on the registration date. 0 means not known.</summary>
    public int Age;
    public DateTime RegistrationDate;
    public ConsentStatus Consent;
    public ATTrackingManagerAuthorizationStatus ATTAuthorizationStatus;

    /// <summary>Two small letters.</summary>
    public string? Region;
    public DataProtectionJobStatus DataJobStatus;

    public event Action? OnConsentStatusChanged;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public bool HasAgeData => Age != 0;

    public bool IsConsentGiven => Consent == ConsentStatus.Given && ATTAuthorizationStatus is not
        (ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusRestricted or ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusDenied);

    public void SetConsent(ConsentStatus consent)
    {
        Consent = consent;
        OnConsentStatusChanged?.Invoke();
        NotifyChanges();
    }
}
