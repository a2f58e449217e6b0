using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.Services;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Engine.Device;
using MAVRO.Profile.Drakko;
using MAVRO.Profile.Legacy;
using MAVRO.Profile.Merging;
using MAVRO.Profile.Migration;
using MAVRO.Profile.Remote;
using MAVRO.Profile.Saving;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile;

/// <summary>
/// Holds the player's profile and sees that it is never lost. Change a part of <see cref="Current"/> and call its NotifyChanges: the rest happens here.
/// Current is set once, at start, and changed in place from then on: listen to its parts, and read them through it.
/// </summary>
public sealed partial class ProfileManager
{
    /// <summary>Seconds away from the game after which another device may have changed the profile.</summary>
    public const float OutOfFocusSaveTolerance = 3600;
    private const string Folder = "profile", KeyFile = "profile.key";
    private static readonly TimeSpan _longestFlush = TimeSpan.FromMinutes(1), _betweenLooks = TimeSpan.FromSeconds(1);

    private readonly FileStorage _storage;
    private readonly Log _logger = new(LogChannels.Engine("ProfileManager", LogLevel.Error));
    private readonly ModelPatchers _modelPatchers = ProfileParts.MakePatchers();
    private readonly ModelMergers _modelMergers = ProfileParts.MakeMergers();
    private readonly ProfileLocalProvider _localProvider;
    private readonly ProfileLegacyLocalProvider _legacyProvider;
    private readonly ProfileDrakkoLocalProvider _drakkoProvider;
    private readonly ProfileRemoteProvider _remoteProvider;
    private readonly ProfilePrioritizedProvider _prioritizedLocalProvider;
    private readonly ProfileSaveProcessor _saveProcessor;
    private readonly CancellationTokenSource _focusOutSyncToken = new();
    private readonly ProfileModel _dummy = new();
    private ProfileProvider? _preparedLocalProvider;
    private Task _return = Task.CompletedTask;

    /// <summary>Done when the run is over. None between runs.</summary>
    private TaskCompletionSource? _run;

    public ProfileManager() : this(AppFolders.Persistent, new(), preferences: Stage.IsMainThread ? Stage.Current.Part<Preferences>() : null) { }

    /// <param name="folder">The player's own, where the profile folder is made, and the key to it beside it.</param>
    /// <param name="canSync">Whether the player has signed in and the backend can be reached. The manager of identities knows, where nothing is given.</param>
    /// <param name="getAccount">The id of the account that has signed in. Known in the same way.</param>
    /// <param name="preferences">What older programs remembered there.</param>
    public ProfileManager(string folder, ProfileService? service = null, Func<bool>? canSync = null, Preferences? preferences = null, Func<string?>? getAccount = null)
    {
        canSync ??= () => service != null && AppManagers.Auth.IsAllowToSyncToCloud;
        StorageFolder = Path.Combine(folder, Folder);
        var key = ProfileKey.TryRead(Path.Combine(folder, KeyFile), StorageFolder);
        _storage = new(StorageFolder, _logger);
        var files = new ProfileFiles(_storage, key);
        var streamers = ProfileParts.MakeStreamers(files, key == null ? null : new(key), AppCore.EncryptionSupported && key != null);
        _localProvider = new(files, streamers);
        var legacyModelMigrator = new ProfileLegacyModelMigrator(preferences?.GetInt(ProfileLegacyModelMigrator.LastUnlockedTierSeen) ?? 0);
        _legacyProvider = new(folder, _localProvider, legacyModelMigrator);
        _drakkoProvider = new(folder, _localProvider, preferences);
        _remoteProvider = new(service, streamers, legacyModelMigrator, new(), canSync, getAccount ?? (() => AppManagers.Auth.GetUserId()),
            () => Task.WhenAny(_localProvider.Write(Current.Models.FindAll(model => model.Dirty), default))); // what fails stays marked as changed
        _prioritizedLocalProvider = new(_localProvider, _legacyProvider, _drakkoProvider);
        _saveProcessor = new(_localProvider, new UploadAfterMerge(this), _logger, canSync);
        _saveProcessor.OnModelSaved.Add((_, isWritten) =>
        {
            if (!isWritten && _return.IsCompleted && HomeFolder.IsAway) _return = SaveOnReturn();
        });
    }

    /// <summary>Once, after the start. From then on the profile is there.</summary>
    public ListenerList<Action<ProfileModel>> OnProfileLoaded { get; } = new();

    /// <summary>Progress from another device has come in.</summary>
    public ListenerList<Action<ProfileModel>> OnProfileMerged { get; } = new();
    public ListenerList<Action<ModelBase>> OnAnyModelChanged { get; } = new();
    public ListenerList<Action<ModelBase, bool>> OnModelSaved => _saveProcessor.OnModelSaved;
    public ListenerList<Action<bool>> OnRemoteSaved => _saveProcessor.OnRemoteSaved;

    /// <summary>The last moment to bring into the profile what is counted elsewhere.</summary>
    public ListenerList<Action> OnSavePoint { get; } = new();

    /// <summary>The program ends: the last moment to finish something.</summary>
    public ListenerList<Action> OnLeaving { get; } = new();

    /// <summary>None until the start has come so far: managers wait for <see cref="OnProfileLoaded"/>.</summary>
    public ProfileModel Current { get; private set; } = null!;
    public ProfileModel? LastRemote { get; private set; }

    /// <summary>Some of the player's files were damaged, or open with another key. They are kept beside the new ones.</summary>
    public bool HasUnreadable => _localProvider.HasUnreadable;

    /// <summary>The damaged files that came back as they once were, and from when that is.</summary>
    public IReadOnlyDictionary<string, DateTime> Restored => _localProvider.Restored;
    public string StorageFolder { get; }
    public bool IsLocalPrepared => _preparedLocalProvider != null;
    public bool IsRemotePrepared => _remoteProvider.IsPrepared;
    public bool HasLocal => _localProvider.HasData;
    public bool HasLegacy => _legacyProvider.HasData;
    public bool HasDrakko => _drakkoProvider.HasData;

    public ProfileModel GetCurrentOrDebugDummy() => Current ?? _dummy;

    /// <summary>Called every frame, before all other managers.</summary>
    public void Update() => _saveProcessor.Update();

    /// <summary>Writes what has changed. Where the player may leave.</summary>
    public void ExecuteLocalSavePoint()
    {
        if (Current == null) return;
        OnSavePoint.Raise();
        _saveProcessor.ExecuteLocalSavePoint(Current);
    }

    /// <summary>The same, and sends the profile to the backend. After something that must not be lost.</summary>
    public void ExecuteRemoteSavePoint()
    {
        if (Current == null) return;
        OnSavePoint.Raise();
        _saveProcessor.ExecuteRemoteSavePoint(Current);
    }

    /// <summary>Done once all that has changed until now is safely on the disk, and false if it takes nothing. To wait for before somebody elsewhere is told that the player has got something.</summary>
    public Task<bool> WhenSaved()
    {
        ExecuteLocalSavePoint();
        return _saveProcessor.WhenSaved();
    }

    /// <summary>Begins anew what couldn't be read. Once the player knows, or they would be told at every start.</summary>
    public void ReplaceUnreadable(ProfileModel profile) => _localProvider.ReplaceUnreadable(profile);

    /// <summary>Runs call it when they begin and end. Uploads go on, but what another device has done waits for the end: it would take the place of what this run is counting.</summary>
    public void EnableRemoteSave(bool value)
    {
        _run?.TrySetResult();
        _run = value ? null : new(TaskCreationOptions.RunContinuationsAsynchronously); // whoever ends the run still brings its result home
    }

    /// <summary>Remembers all progress as it is on the disk now, for the day on which a part of it is damaged. To call when a start has gone well.</summary>
    public async Task KeepGoodSet()
    {
        await WhenSaved();
        await _localProvider.KeepGoodSet();
    }

    public async Task OnAppFocusChanged(bool onFocus)
    {
        if (Current == null) return;
        var now = AppCore.Time.ClientUnixTime; // frames are few while nobody looks, and none come while the machine sleeps
        if (!onFocus)
        {
            _outOfFocusTime = now;
            ExecuteLocalSavePoint();
            return;
        }
        if (now - _outOfFocusTime < OutOfFocusSaveTolerance * 1000) return;
        var hasMerged = await LoadRemoteMigrateAndMerge(_focusOutSyncToken.Token);
        if (hasMerged) NotifyProfileMerged(); // who holds an entry that was replaced would lose what comes next
    }

    /// <summary>No more frames come: what has changed is written here and now.</summary>
    public void OnAppQuit()
    {
        OnLeaving.Raise();
        _focusOutSyncToken.Cancel();
        var isWritten = _localProvider.WaitForWrites(_longestFlush); // what a merge writes stands in no queue
        ExecuteLocalSavePoint();
        if (!isWritten || !_saveProcessor.Flush(_longestFlush)) CrashReportWrapper.LogVantorException("[ProfileManager]::The time to save was too short");
    }

    /// <summary>While the disk with the player's folder is away, nothing is lost that is remembered until it comes back.</summary>
    private async Task SaveOnReturn()
    {
        while (HomeFolder.IsAway) await Task.Delay(_betweenLooks);
        ExecuteLocalSavePoint();
    }
}
