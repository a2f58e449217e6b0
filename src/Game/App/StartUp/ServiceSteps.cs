using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Events;
using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Mediation;
using MAVRO.Base.Ads.Simulated;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges;
using MAVRO.Content.Remote;

namespace MAVRO.App.StartUp;

/// <summary>Waits until the services that take reports have started, or said that they won't.</summary>
public sealed class BootstrapWaitForFirebaseInitialization : LoggedBootstrapExecuteable
{
    public override string Name => "FirebaseInitialization";

    protected override async Task DoExecute()
    {
        do await Task.Yield();
        while (!FirebaseInitHelper.Initialized);
    }
}

/// <summary>There is one environment only.</summary>
public sealed class BootstrapEnvironments : LoggedBootstrapExecuteable
{
    public override string Name => "Environments";
    protected override Task DoExecute() => Task.CompletedTask;
}

/// <summary>Brings the catalogs of content to the version that the manifest names. Nobody waits for it, and it waits until the start is over.</summary>
public sealed class BootstrapContentCatalogsInitialize : LoggedBootstrapExecuteable
{
    public override string Name => "ContentCatalogsInitialize";

    protected override Task DoExecute()
    {
        FollowLater().LetGo();
        return Task.CompletedTask;
    }

    private async Task FollowLater()
    {
        while (Stage.Current.IsLoading) await Task.Yield();
        await Catalogs.Follow(OstrelHelperAsync.Instance.Manifest, _logger, CancellationToken.None);
    }
}

/// <summary>A version of the game that was taken back ends here, with a word about where the next one is.</summary>
public sealed class BootstrapCheckAppUpdate : LoggedBootstrapExecuteable
{
    public override string Name => "CheckAppUpdate";

    protected override async Task DoExecute()
    {
        await Task.Yield();
        if (OstrelHelperAsync.Instance.Manifest is not { Lifecycle: ManifestLifecycle.canceled or ManifestLifecycle.retired }) return;
        if (!await AppManagers.Localization.LoadDefault()) AppManagers.Localization.NotifyIfCriticalFailure();
        await AppManagers.Scenes.LoadAndBootstrap(Scene.AppUpdate, new(), null);
        Stage.Current.IsLoading = false; // the player reads and answers
        await new TaskCompletionSource().Task; // for good
    }
}

/// <summary>Starts what finds out which advert brought a player: only with the player's consent.</summary>
public sealed class BootstrapUserAttribution : LoggedBootstrapExecuteable
{
    public override string Name => "UserAttribution";

    protected override Task DoExecute()
    {
        AppCore.Instance.UserAttribution.Initialize();
        return Task.CompletedTask;
    }
}

/// <summary>Tells the advert service whom it plays for. The game goes on without adverts, too.</summary>
public sealed class BootstrapAdManager : LoggedBootstrapExecuteable
{
    private const string AccountLifetimeUserKey = "accountLifetime", CoppaAppIdForceFlagKey = "force_coppa_only";

    /// <summary>Of players whom no service knows yet.</summary>
    private const string NoProfileId = "offline";

    public override string Name => "AdManager";

    protected override async Task DoExecute()
    {
        try { await Start(); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("Adverts didn't start", e); }
    }

    private static async Task Start()
    {
        var (profile, stats) = (AppManagers.Profiles.Current, AppManagers.Profiles.Current.Stats);
        var created = profile.Identity.CreationDate;
        var id = profile.Identity.ProfileID is { Length: > 0 } known ? known : NoProfileId;
        var parameters = new Dictionary<string, object?> { [AccountLifetimeUserKey] = (int)(AppCore.Time.ClientTime - created).TotalSeconds };
        var user = new AdUserData(id, stats.TotalRuns, profile.DataConsent.GetAge(), stats.TotalIAPs, profile.DataConsent.IsConsentGiven, created, parameters)
        {
            ForceCOPPAOnlyConfiguration = bool.TryParse(OstrelHelperAsync.Instance.Manifest.GetMetadata(CoppaAppIdForceFlagKey, null), out var isForced) && isForced
        };
        MediationAdManagerProvider.Offer();
        EditorAdManagerProvider.Offer();
        var adverts = AdManager.Instance;
        adverts.Initialize(new(LogChannels.Engine("AdManager", LogLevel.Error)), user);
        adverts.OnAnyAdOpened.Remove(Mute);
        adverts.OnAnyAdOpened.Add(Mute);
        adverts.OnAnyAdClosed.Remove(Unmute);
        adverts.OnAnyAdClosed.Add(Unmute);
        adverts.OnAdImpressionSuccess.Remove(ReportImpression);
        adverts.OnAdImpressionSuccess.Add(ReportImpression);
        adverts.OnRewardedAdLoaded.Remove(ReportLoadingTime);
        adverts.OnRewardedAdLoaded.Add(ReportLoadingTime);
        await AppManagers.Analytics.RequestAdvertisingId();
    }

    private static void ReportImpression(ImpressionData impression) => AppManagers.Analytics.LogEvent(new AdImpressionDataEvent().Configure(impression), force: true);
    private static void ReportLoadingTime(long milliseconds) => AppManagers.Analytics.LogEvent(new AdLoadingTimeDataEvent().Configure(milliseconds), force: true);
    private static void Mute() => AudioManager.Instance.OrNull()?.MixerController?.RequestMute(MuteReason.AdPlaying);
    private static void Unmute() => AudioManager.Instance.OrNull()?.MixerController?.UnregisterMute(MuteReason.AdPlaying);
}

/// <summary>Asks after accounts elsewhere and open requests about the player's data. Nobody waits for the answers: the backend may be slow, or not there at all.</summary>
public sealed class BootstrapSocial : LoggedBootstrapExecuteable
{
    public override string Name => "Social";

    protected override Task DoExecute()
    {
        AskProviders().LetGo();
        AppManagers.DeviceNotifications.TryRequestAuthorization().LetGo();
        AppManagers.PromoCodes.RedeemAllPending().LetGo();
        if (AppManagers.Profiles.Current.DataConsent.HasJobStatus(DataProtectionJobStatus.AskForDeletion)) AppManagers.DataProtection.GetStatus().LetGo();
        return Task.CompletedTask;
    }

    private static async Task AskProviders()
    {
        var (auth, identity) = (AppManagers.Auth, AppManagers.Profiles.Current.Identity);
        await auth.SocialIntegration.InitializeProviders();
        if (identity.NeedsToRefreshToken)
        {
            await auth.RefreshIdentityAfterExpiration();
            identity.RemoveTokenRefreshRequest();
        }
        else await auth.FetchWhoAmIInfo(forceRefresh: false);
        if (auth.IsConnectedToProvider(AuthProvider.Facebook)) await AppManagers.Friends.FetchAndCacheFriendsAsync(); // the first run has them as milestones
        await AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: true);
        await ProgressTracker.SubmitAllProgress();
    }
}
