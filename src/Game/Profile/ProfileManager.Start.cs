using MAVRO.Accounts.Auth;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Profile.Expiring;
using MAVRO.Profile.Migration;

namespace MAVRO.Profile;

/// <summary>From the files to the profile that is played with. The steps of the start call these in their order.</summary>
public sealed partial class ProfileManager
{
    /// <summary>How long the start waits for the backend. What it holds is then merged before the first upload.</summary>
    private static readonly TimeSpan _longestFetch = TimeSpan.FromSeconds(2);

    /// <summary>Reads what the device has, and what the backend has.</summary>
    public async Task LoadProfile(CancellationToken ct = default)
    {
        _storage.RemoveBuffers();
        _preparedLocalProvider = await _prioritizedLocalProvider.Load(ct) ?? _localProvider;
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(ct);
        limit.CancelAfter(_longestFetch);
        try { await _remoteProvider.Load(limit.Token); }
        catch (OperationCanceledException) when (!ct.IsCancellationRequested) { _logger.Warning("The backend is too slow for the start."); }
    }

    /// <summary>The profile of the device, or a new one.</summary>
    public async Task<ProfileModel> ApplyMigration(CancellationToken ct = default)
    {
        if (_preparedLocalProvider == null) throw new InvalidOperationException("LoadProfile comes first.");
        var profile = await _preparedLocalProvider.Migrate(ct) ?? (await _localProvider.Migrate(ct))!;
        if (profile.Identity.IsNewAccount) profile.Identity.OlderSaveWaits = _legacyProvider.HasData || _drakkoProvider.HasData;
        else if (profile.Identity.OlderSaveWaits) await TakeOlderSave(profile, ct);
        return profile;
    }

    public void SetActiveProfile(ProfileModel profile)
    {
        Current = profile;
        TellProfileId();
    }

    public void ApplyPatches(ProfileModel? profile)
    {
        foreach (var model in profile?.Models ?? []) _modelPatchers.Patch(model);
    }

    /// <summary>Gives a new player what everybody begins with.</summary>
    public void ConfigureAsNewProfile()
    {
        foreach (var reward in GameDataManager.Instance.General?.NewProfileRewards ?? [])
            AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.Default, forceQueue: false);
        var startingBoards = GameDataManager.Instance.Boards?.DefaultBoards?.StartingBoardIDs ?? [];
        BoardsInventoryModelPatcherV1.AddMissing(Current.Boards, startingBoards);
        Current.Boards.SelectedBoard = startingBoards.FirstOrDefault();
        Current.Characters.SelectedCharacter = CharactersInventoryModelPatcherV1.FirstCharacter;
        if (Current.Characters.OwnedCharacters.Count == 0)
            Current.Characters.AddCharacter(CharactersInventoryModelPatcherV1.FirstCharacter, ExpirationType.None, 0);
        Current.Missions.ScoreMultiplierLastVisit = 1;
        foreach (var model in Current.Models) (model.Patch, model.Dirty) = (_modelPatchers.GetLatest(model.GetCachedType()), true);
        AppManagers.Analytics.LogEvent(new NewProfileCreatedDataEvent().Configure(Current.Identity.ProfileID));
    }

    /// <summary>From here on every change is saved, and the managers may use the profile.</summary>
    public void NotifyProfileLoaded()
    {
        foreach (var model in Current.Models) model.OnChanged.Add(OnModelChanged);
        Current.DataConsent.OnConsentStatusChanged.Add(OnConsentChanged);
        AppManagers.Auth.OnProviderDisconnected.Add(OnAuthProviderDisconnected);
        AppManagers.Auth.OnAllProvidersDisconnected.Add(OnAuthAllProvidersDisconnected);
        EventProvider.BootstrapCompleted.AddListener(OnBootstrapCompleted);
        GameDataManager.Instance.OnPreGameDataProcessed.Add(CountDay); // some offers begin with a certain day
        AppCore.Network.OnChanged.Add(OnNetworkChanged);
        FollowLifeCycle();
        OnProfileLoaded.Raise(Current);
    }

    /// <summary>Whoever follows a part hears of it, too, once the managers know.</summary>
    public void NotifyProfileMerged()
    {
        OnProfileMerged.Raise(Current);
        Current.Wallet.TellBalances();
        Current.Upgrades.OnUpgradesChanged.Raise();
        Current.Settings.OnSoundSettingsChanged.Raise();
        Current.Settings.OnSelectedMusicChanged.Raise();
    }

    /// <summary>Like progress from another device: the player has begun anew meanwhile.</summary>
    private async Task TakeOlderSave(ProfileModel profile, CancellationToken ct)
    {
        var older = await _legacyProvider.Load(ct) ? _legacyProvider.Convert() : await _drakkoProvider.Load(ct) ? _drakkoProvider.Convert() : null;
        if (older == null) return;
        ApplyPatches(older); // the new profile has had all of them
        _modelMergers.Merge(profile, older, Snapshot);
        profile.Identity.OlderSaveWaits = false;
        profile.Models.ForEach(model => model.MarkAsDirty());
    }

    /// <summary>Not earlier: managers are made before there is anybody who could tell that the player leaves.</summary>
    private void FollowLifeCycle()
    {
        _outOfFocusTime = AppCore.Time.ClientUnixTime;
        if (AppCore.Instance.LifeCycle is not { } lifeCycle) return;
        lifeCycle.OnApplicationFocusEvent.Add(onFocus => OnAppFocusChanged(onFocus).LetGo());
        lifeCycle.OnApplicationQuitEvent.Add(OnAppQuit);
    }

    private void OnModelChanged(ModelBase model)
    {
        OnAnyModelChanged.Raise(model);
        _saveProcessor.EnqueueLocalSave(Current, model);
    }

    /// <summary>Whoever works with the player's data elsewhere must know at once.</summary>
    private void OnConsentChanged()
    {
        if (AdManager.Instance.IsInitialized) AdManager.Instance.SetUserConsent(Current.DataConsent.IsConsentGiven);
        AppCore.Instance.UserAttribution.SetUserConsent(Current.DataConsent.IsConsentGiven);
        AppManagers.Auth.SocialIntegration.UpdateUserContent();
    }

    /// <summary>The name and the picture came from there.</summary>
    private void OnAuthProviderDisconnected(AuthProvider provider)
    {
        if (provider == AuthProvider.Facebook) Current.Identity.ClearNameAndProfilePicture();
    }

    private void OnAuthAllProvidersDisconnected()
    {
        if (!AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook)) Current.Identity.ClearNameAndProfilePicture();
    }

    private void OnBootstrapCompleted()
    {
        Current.Stats.CountNewSession(AppCore.Time.ClientTime);
        CatchUp().LetGo();
    }

    private void OnNetworkChanged(bool isAvailable)
    {
        if (isAvailable) CatchUp().LetGo();
    }

    private void CountDay() => Current.Stats.TryToCountNewDay(AppCore.Time.ClientTime);
    private void TellProfileId() => CrashReportWrapper.SetProfileId(Current.Identity.ProfileID ?? "");
}
