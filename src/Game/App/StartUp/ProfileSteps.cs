/*
 * Holds the bootstrap steps that take a player from signing in to a profile the game can use.
 * BootstrapsLoader sets their order: sign-in and loading come first, BootstrapFinishProfile then
 * applies the game data and sets the current profile, and sanitizing, consent and the loaded
 * notice follow. BootstrapBuildManagerData comes later, before the scenes are activated. The steps
 * share no fields; they pass their results on through AppManagers, above all through
 * Profiles.Current, so a step that reads it can't be moved ahead of BootstrapFinishProfile.
 */
using System.Globalization;
using MAVRO.Accounts.Privacy;
using MAVRO.Accounts.SignIn;
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Runs;
using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Work;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;
using MAVRO.Screens.Consent;

namespace MAVRO.App.StartUp;

/// <summary>Has the player signed in. Nobody waits for the backend here: it may be slow, or not there at all.</summary>
public sealed class BootstrapAuthentication : LoggedBootstrapExecuteable
{
    public override string Name => "Authentication";

    protected override Task DoExecute()
    {
        var auth = AppManagers.Auth;
        auth.Setup(OstrelHelperAsync.Instance.MetaServiceUrl, AppCore.Network.HttpClient);
        var services = Stage.Current.Part<PlatformServices>();
        auth.SocialIntegration.Add(log => new FacebookSocialProvider(log, services.Facebook));
        AppServices.Instance.Identity = auth;
        // Started after setup and the social provider are in place, and on the thread pool, so
        // that it can't hold up the main thread. BootstrapPlayerProfile is the one that waits for
        // the outcome, for a limited time.
        Task.Run(auth.InitializeUser).LetGo();
        return Task.CompletedTask;
    }
}

/// <summary>Who has an account elsewhere starts with the newest progress, on whatever device it was made.</summary>
public sealed class BootstrapPlayerProfile : LoggedBootstrapExecuteable
{
    /// <summary>Without an answer the player starts with what the device has. The rest comes in at home.</summary>
    private static readonly TimeSpan _longestWait = TimeSpan.FromSeconds(1);

    public override string Name => "PlayerProfile";

    protected override async Task DoExecute()
    {
        using var limit = new CancellationTokenSource(_longestWait);
        // Running out of time is logged and the profile is loaded all the same. Other exceptions
        // are not caught here and fail the step.
        try { await AppManagers.Auth.WaitForIdentity(limit.Token); }
        catch (OperationCanceledException) { _logger.Warning("Nobody could say in time whether there is progress elsewhere."); }
        await AppManagers.Profiles.LoadProfile();
    }
}

/// <summary>Applies the game data and makes the loaded profile the current one. All of it on the main thread: managers look at both every frame.</summary>
public sealed class BootstrapFinishProfile : LoggedBootstrapExecuteable
{
    /// <summary>A preference: when the game first started on this device.</summary>
    public const string DateOfInstallKey = "dateOfInstall";

    public override string Name => "FinishProfile";

    protected override async Task DoExecute()
    {
        AppManagers.Instance.Initialize();
        AnalyticsEventController.Instance.Initialize();
        // Nothing after this can work without game data, so the start fails here rather than in a
        // later step.
        if (OstrelHelperAsync.Instance.DeserializedAndApplyFirstTimeData() == null) throw new InvalidOperationException("Missing game data object ");
        var profiles = AppManagers.Profiles;
        var profile = await profiles.ApplyMigration();
        // Comes before ReplaceUnreadable, because the warnings are chosen by what is restored or
        // unreadable at this moment.
        await TellOfDamage(profiles);
        profiles.ReplaceUnreadable(profile);
        var identity = profile.Identity;
        // Must run before the version is overwritten below. A profile last used with 1.4 and
        // opened with 1.5 gets 1.4 as its previous version; one without a version gets an empty
        // text. On a start with the same version the previous one stays as it was.
        if (identity.GameVersion != AppCore.Version) identity.PreviousGameVersion = identity.GameVersion ?? "";
        (identity.GameVersion, identity.Device) = (AppCore.Version, AppCore.DeviceName);
        profile.DataConsent.Region = AppCore.Instance.Language.DeviceRegion;
        profiles.SetActiveProfile(profile);
        await profiles.MergeRemoteIfNeeded();
        DataProcessor.ProcessPreparedData();
        var preferences = Stage.Current.Part<Preferences>();
        // Written when missing, so later starts keep the first value. The invariant culture makes
        // the text independent of the device's language.
        if (!preferences.Has(DateOfInstallKey)) preferences.Set(DateOfInstallKey, AppCore.Time.ClientTime.ToString(CultureInfo.InvariantCulture));
        if (identity.IsNewAccount) profiles.ConfigureAsNewProfile();
        if (identity.HasBeenMigratedFromDrakko)
            AppManagers.Analytics.LogEvent(new SaveGameTransferEvent().Configure(isCloud: false, SaveGameTransferEvent.TransferStatus.Successful));
        profiles.ApplyPatches(profile);
    }

    private static async Task TellOfDamage(ProfileManager profiles)
    {
        var culture = AppCore.Instance.Language.DeviceCultureInfo;
        // Both warnings can appear in one start. Each is awaited, so the second dialog opens after
        // the first has been answered, and the start stands still meanwhile.
        if (profiles.Restored.Count > 0) await Tell(AppStorageSpace.GetRestoredWarning(culture, profiles.Restored));
        if (profiles.HasUnreadable) await Tell(AppStorageSpace.GetUnreadableWarning(culture, profiles.StorageFolder));

        Task Tell((string Header, string Body) warning) =>
            AppCore.Instance.NativeDialog.ShowAlert(warning.Header, warning.Body, AppCore.Instance.StorageSpace.GetConfirmLabel(culture));
    }
}

/// <summary>Puts right what no longer fits the game data, and gives everybody somebody to run with.</summary>
public sealed class BootstrapSanitizeProfile : LoggedBootstrapExecuteable
{
    public override string Name => "SanitizeProfile";

    /// <summary>
    /// Needs the current profile and the applied game data. What has expired or become invalid is
    /// removed first and the selections are checked last, so that they are judged by what the
    /// player still has.
    /// </summary>
    protected override Task DoExecute()
    {
        var profile = AppManagers.Profiles.Current;
        var now = AppCore.Time.ClientUnixTime;
        profile.BringBackOfflineEarnings();
        profile.FollowClock(AppCore.Time.ClientTime);
        profile.UISeen.ClearOldPromotionSeenInfos(AppCore.Time.ClientTime);
        profile.RewardedPopups.CleanExistingPromos(AppCore.Time.ClientTime);
        // No run can be going on during the start, so a set flag means that the last one was cut
        // off. The character and board use it cost is charged now.
        if (profile.WalletOnRun.IsRunning)
        {
            profile.Characters.ConsumeCharacterUsage();
            profile.Boards.ConsumeBoardUsage();
        }
        profile.Characters.CheckExpired(now);
        profile.Boards.CheckExpired(now);
        profile.Identity.MarkAsDirty();
        profile.Wallet.CleanInvalidLootboxes();
        ChooseMusic(profile);
        ChooseCharacter(profile);
        ChooseBoard(profile);
        return Task.CompletedTask;
    }

    private static void ChooseMusic(ProfileModel profile)
    {
        var (settings, general) = (profile.Settings, GameDataManager.Instance.General!);
        // Compared before the next line stores the new release, or the difference would be lost.
        var isNewRelease = general.AvailableMusicRelease != settings.SelectedMusicVersion;
        settings.SelectedMusicVersion = general.AvailableMusicRelease;
        // The choice survives if the release is the same and the track is empty or still in the
        // game data. Going from release 3 to 4 clears it even if the track still exists.
        if (!isNewRelease && (string.IsNullOrEmpty(settings.SelectedMusic) || general.HasMusicEntry(settings.SelectedMusic))) return;
        settings.SelectedMusic = "";
        settings.NotifyChanges();
    }

    private static void ChooseCharacter(ProfileModel profile)
    {
        var (owned, data) = (profile.Characters, GameDataManager.Instance.Characters!);
        if (owned.OwnedCharacters.Count == 0)
            foreach (var id in data.DefaultCharacters.StartingCharacterIDs) owned.AddCharacter(CharacterOutfitIdentifier.FromID(id), ExpirationType.None, 0);
        // Falls back in steps: the selected outfit, then the last permanent one, then the first
        // available character in its default outfit. The last step relies on there being at least
        // one, which is why the starting characters are added above when none is owned.
        if (CanRun(owned.SelectedCharacter)) return;
        // Read before the next line clears it.
        var former = owned.LastPermanentSelectedCharacter; // the last run was left with somebody lent for it
        owned.LastPermanentSelectedCharacter = CharacterOutfitIdentifier.None;
        owned.SelectedCharacter = CanRun(former) ? former : new(owned.GetFirstAvailable()!.ID, CharacterOutfitIdentifier.DefaultCharacterOutfit);

        // The outfit must be owned and also exist in the game data. For a character the data no
        // longer has, the comparison is between null and true, which gives false.
        bool CanRun(CharacterOutfitIdentifier who) => owned.HasOutfit(who) && data.GetCharacter(who.Character)?.ContainsSkinWithId(who.ToString()) == true;
    }

    private static void ChooseBoard(ProfileModel profile)
    {
        var (owned, data) = (profile.Boards, GameDataManager.Instance.Boards!);
        if (owned.OwnedBoards.Count == 0)
            foreach (var id in data.DefaultBoards.StartingBoardIDs) owned.AddBoard(id, null);
        // The empty check comes first, so no identifier is made from a missing id. A board must be
        // owned and known to the game data; otherwise the first available one is taken.
        var isThere = !string.IsNullOrEmpty(owned.SelectedBoard)
            && owned.HasBoardUpgrade(BoardUpgradeIdentifier.FromID(owned.SelectedBoard))
            && data.GetBoard(owned.SelectedBoard) != null;
        if (!isThere) owned.SelectedBoard = owned.GetFirstAvailable();
    }
}

/// <summary>From here on everybody may work with the profile.</summary>
public sealed class BootstrapNotifyProfileLoaded : LoggedBootstrapExecuteable
{
    public override string Name => "NotifyProfileLoaded";

    protected override Task DoExecute()
    {
        // Saves what the earlier steps changed before others are told of the profile. The run
        // wallet is applied after BootstrapSanitizeProfile has looked at its IsRunning, and the
        // disk is watched from the end of this step on.
        AppManagers.Profiles.ExecuteLocalSavePoint();
        AppManagers.Profiles.NotifyProfileLoaded();
        AppManagers.Profiles.Current.ApplyOnRunWallet();
        AppManagers.Profiles.OnModelSaved.Add(WatchDisk);
        return Task.CompletedTask;
    }

    /// <summary>It may fill, or lock, while the game is on: then the player can still do something about it. A run is left alone, for its end saves again.</summary>
    private static void WatchDisk(ModelBase model, bool isWritten)
    {
        var space = AppCore.Instance.StorageSpace;
        // A successful save clears the mark, so trouble that comes back later can be reported
        // again. The warning isn't awaited, since this handler returns nothing to wait for.
        if (isWritten) space.HasWarned = false;
        else if (!AppManagers.CoreRunner.IsInActiveRun) _ = space.WarnIfNeeded(AppManagers.Profiles.StorageFolder);
    }
}

public sealed class BootstrapBuildManagerData : LoggedBootstrapExecuteable
{
    public override string Name => "BuildManagerData";

    /// <summary>
    /// Runs when the selections are settled and before the scenes are activated, so that they find
    /// both lists built.
    /// </summary>
    protected override Task DoExecute()
    {
        AppManagers.Characters.BuildAvailableCharacters();
        AppManagers.Boards.BuildAvailableBoards();
        return Task.CompletedTask;
    }
}

/// <summary>Asks new players what the law and good manners want to know. Everything else waits for the answers.</summary>
public sealed class BootstrapConsentFlow(BootstrapTimeHolder timeHolder, CancellationTokenSource tokenSource) : LoggedBootstrapExecuteable
{
    public override string Name => "ConsentFlow";

    protected override async Task DoExecute()
    {
        if (AppDataConsentStatus.AnyConsentRequired) await Ask();
        // Follows the answers, so analytics gets the consent as the player has just left it. It
        // also runs when nothing had to be asked.
        AppManagers.Analytics.FollowConsent(AppManagers.Profiles.Current.DataConsent);
    }

    private async Task Ask()
    {
        // The questions need texts, and BootstrapAssetsSyncPoint, which otherwise loads them,
        // comes later in the start. If loading fails, the player is notified and the flow goes on.
        if (!await AppManagers.Localization.LoadDefault()) AppManagers.Localization.NotifyIfCriticalFailure();
        await AppManagers.Scenes.LoadAndBootstrap(Scene.ConsentFlow, tokenSource, new SceneData().Add(new ConsentFlowSceneInfo()));
        // Loading the scene still counts as start time. From here until Stop, which includes
        // unloading it, the time is subtracted by BootstrapTimeHolder.
        timeHolder.Start(BootstrapTimeHolderKey.Consent);
        Stage.Current.IsLoading = false; // the player looks and answers
        await AppManagers.Scenes.GetScene<ConsentFlowSceneContext>()!.TryToShowConsent();
        // The rest of the start is loading again. BeginBootstrap switches this off at the very
        // end, also if the consent scene throws.
        Stage.Current.IsLoading = true;
        await AppManagers.Scenes.UnloadScene(Scene.ConsentFlow);
        AppManagers.Scenes.UnloadPendingAssets();
        timeHolder.Stop(BootstrapTimeHolderKey.Consent);
    }
}
