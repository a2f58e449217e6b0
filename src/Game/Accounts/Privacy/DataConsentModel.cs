/*
 * Holds the player's declared age, region, consent and pending data jobs as one saved model, and
 * derives from them the answers that the rest of the game asks for. The setters write the field
 * first and then call NotifyChanges, so a change made straight to a field announces nothing. Only
 * SetConsent also raises OnConsentStatusChanged. The age is stored once with its date and grows
 * when it is read.
 */
using MAVRO.App.Core;
using MAVRO.Base.Ads;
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

    /// <summary>The code of the player's region, in two small letters.</summary>
    public string? Region;
    public DataProtectionJobStatus DataJobStatus;

    public ListenerList<Action> OnConsentStatusChanged { get; } = new();

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public bool HasAgeData => Age != 0;

    public bool IsTrackingDenied => ATTAuthorizationStatus is
        ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusRestricted or
        ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusDenied;

    /// <summary>
    /// Both must agree: Given with a denied or restricted tracking status still counts as no
    /// consent.
    /// </summary>
    public bool IsConsentGiven => Consent == ConsentStatus.Given && !IsTrackingDenied;

    public void SetConsent(ConsentStatus consent)
    {
        Consent = consent;
        OnConsentStatusChanged.Raise();
        NotifyChanges();
    }

    public void SetAge(int age)
    {
        (Age, RegistrationDate) = (age, DateTime.Today);
        NotifyChanges();
    }

    /// <summary>The declared age, and the years since.</summary>
    public int GetAge()
    {
        var today = AppCore.Time.ClientTime.Date;
        // The span is laid on from year 1, so 364 days give year 1 and 0 years, 365 days give year
        // 2 and 1 year. An unset date would add some two thousand years, and a date ahead of the
        // clock would give a negative span that DateTime can't hold; both count as 0.
        var years = RegistrationDate == DateTime.MinValue || RegistrationDate >= today ? 0 : (DateTime.MinValue + (today - RegistrationDate)).Year - 1;
        return Math.Clamp(Age + years, 0, 200);
    }

    public void SetATTAuthorizationStatus(ATTrackingManagerAuthorizationStatus status)
    {
        if (ATTAuthorizationStatus == status) return;
        ATTAuthorizationStatus = status;
        NotifyChanges();
    }

    /// <summary>
    /// One shared bit is enough, and None is never found.
    /// </summary>
    public bool HasJobStatus(DataProtectionJobStatus status) => (DataJobStatus & status) != 0;

    public void UpdateJobStatus(DataProtectionJobStatus status)
    {
        DataJobStatus |= status;
        NotifyChanges();
    }

    /// <param name="status">All, unless it says which.</param>
    public void ClearJobStatus(DataProtectionJobStatus status = ~DataProtectionJobStatus.None)
    {
        // Takes away just the given bits: 6 without AskForDeletion (2) leaves 4.
        DataJobStatus &= ~status;
        NotifyChanges();
    }
}
