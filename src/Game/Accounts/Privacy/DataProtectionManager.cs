using System.Net;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Ads;
using MAVRO.Economy.Conditions;

namespace MAVRO.Accounts.Privacy;

/// <summary>Decides from age, region and consent what may be asked and done, and sees to the player's rights over their data.</summary>
public partial class DataProtectionManager
{
    public const int SafeAgeOfConsentThreshold = 16;
    private const int JobNotFoundErrorKind = 5;

    public static readonly AgeGroupsData DefaultAgeGroups = new() { DataConsentAge = new() { DefaultAge = 16 }, SocialProviderUsageAge = new() { DefaultAge = 13 } };

    private readonly DataProtectionService _service = new();

    /// <summary>As the backend told last.</summary>
    private DataProcessingJob? _lastJobFound;

    public DataProtectionManager()
    {
        RequirementsFactory.Add<RequirementCoppa>(RequirementType.Coppa);
        RequirementsFactory.Add<RequirementNonCoppa>(RequirementType.NonCoppa);
        RequirementsFactory.Add(RequirementType.ATTPermission, static data => new RequirementATTPermission(data));
    }

    public AgeGroupsData AgeGroups => GameDataManager.Instance.AgeGroups ?? DefaultAgeGroups;
    public bool HasAgeData => Model is { HasAgeData: true };
    public int GetLocalMinimumConsentAge => AgeGroups.GetDataConsentAge(Model?.Region);
    public bool IsOfLegalAgeForConsent => Model is { HasAgeData: true } model && model.GetAge() >= GetLocalMinimumConsentAge;

    public bool ShouldAskForDataConsent =>
        Model is not { } model || model.Consent == ConsentStatus.Default || IsOfLegalAgeForConsent && model.Consent == ConsentStatus.NotAsked;

    public bool AreSocialProvidersAllowed => Model is { } model && model.GetAge() >= AgeGroups.SocialProviderUsageAge.DefaultAge;

    /// <summary>Nothing has to be kept from the player. An unknown age counts as a young one.</summary>
    public bool IsOfSafeAge => Model is { } model && model.GetAge() >= SafeAgeOfConsentThreshold;

    /// <summary>The backend has deleted the player's data; the device has still to follow.</summary>
    public bool HasAnyDeletionJobPending => _lastJobFound is { Kind: DataProcessingJobKind.Delete, State: DataProcessingJobState.Done };

    private static DataConsentModel? Model => AppManagers.Profiles.Current?.DataConsent;

    public void SetUserAge(int age)
    {
        Model!.SetAge(age);
        AppManagers.Analytics.LogEvent(new AgeDefinedDataEvent().Configure(age));
    }

    /// <summary>Permission to track follows the player's word.</summary>
    public void SetConsent(ConsentStatus consent)
    {
        var model = Model!;
        switch (consent)
        {
            case ConsentStatus.Refused when model.ATTAuthorizationStatus == ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusAuthorized:
                model.SetATTAuthorizationStatus(ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusDenied);
                break;
            case ConsentStatus.Given when model.IsTrackingDenied:
                model.SetATTAuthorizationStatus(ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusAuthorized);
                break;
        }
        model.SetConsent(consent);
    }

    /// <summary>A copy of all data about the player.</summary>
    public Task<DataProcessingJob?> RequestDownload() => Request(_service.RequestDownload(), DataProtectionJobStatus.AskForDownload);

    /// <summary>The wish is written down before it is told: the backend may have done it, and the game may end before it hears so. Then the next start asks.</summary>
    public async Task<DataProcessingJob?> RequestDeletion()
    {
        var isNew = Model?.HasJobStatus(DataProtectionJobStatus.AskForDeletion) == false;
        Model?.UpdateJobStatus(DataProtectionJobStatus.AskForDeletion);
        await AppManagers.Profiles.WhenSaved();
        var job = await Request(_service.RequestDeletion(new(AppManagers.Analytics.GetIdentifiers().IDFA)), DataProtectionJobStatus.AskForDeletion);
        if (job == null && isNew) Model?.ClearJobStatus(DataProtectionJobStatus.AskForDeletion);
        return job;
    }

    public async Task<DataProcessingJob?> GetStatus()
    {
        var response = await _service.GetStatus();
        if (response.IsSuccess && (response.Job == null || response.kind == JobNotFoundErrorKind)) Model?.ClearJobStatus();
        return _lastJobFound = response.Job;
    }

    public void CleanJobStatus()
    {
        Model?.ClearJobStatus();
        _lastJobFound = null;
    }

    /// <summary>Who has asked before gets the answer to that.</summary>
    private async Task<DataProcessingJob?> Request(Task<DataProcessingResponse> request, DataProtectionJobStatus status)
    {
        var response = await request;
        if (response.StatusCode == HttpStatusCode.Conflict) response = await _service.GetStatus();
        if (response.IsSuccess) Model?.UpdateJobStatus(status);
        return _lastJobFound = response.Job;
    }
}
