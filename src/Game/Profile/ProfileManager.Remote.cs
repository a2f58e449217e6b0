using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;

namespace MAVRO.Profile;

/// <summary>Merges what other devices have done.</summary>
public sealed partial class ProfileManager
{
    /// <summary>When the player left the window; at first, when the game began.</summary>
    private long _outOfFocusTime;

    /// <summary>What is sent and what is merged take turns: a copy that was fetched before an upload would bring back what the player has spent since.</summary>
    private readonly SemaphoreSlim _turn = new(1, 1);

    private static MergeGameSnapshot Snapshot =>
        new(AppCore.Time.ClientTime, AppManagers.SeasonHunt.GetLastActiveSeasonHunt()?.TimeSlotId, AppManagers.WordHunt.WordLength); // at the start none has been opened yet

    /// <summary>Merges what <see cref="LoadProfile"/> has fetched.</summary>
    public async Task MergeRemoteIfNeeded(CancellationToken ct = default)
    {
        LastRemote = await _remoteProvider.Migrate(ct);
        ApplyPatches(LastRemote);
        await TryToMerge(LastRemote, ct);
    }

    /// <summary>None where the backend has no profile, or can't be asked.</summary>
    public async Task<ProfileModel?> LoadRemoteAndMigrate(CancellationToken ct = default)
    {
        LastRemote = await _remoteProvider.LoadAndMigrate(ct);
        ApplyPatches(LastRemote);
        return LastRemote;
    }

    /// <summary>Whether something was merged. What is new comes in between runs, as it is then.</summary>
    public async Task<bool> LoadRemoteMigrateAndMerge(CancellationToken ct = default)
    {
        await _turn.WaitAsync(ct);
        try { return await FetchAndMerge(ct); }
        finally { _turn.Release(); }
    }

    private async Task<bool> FetchAndMerge(CancellationToken ct)
    {
        var remote = await LoadRemoteAndMigrate(ct);
        while (_run is { } run && remote != null && !Current.CloudSync.Recognize(remote.CloudSync.LastSync))
        {
            await run.Task.WaitAsync(ct);
            remote = await LoadRemoteAndMigrate(ct);
        }
        return await TryToMerge(remote, ct);
    }

    /// <summary>Brings in what the start couldn't wait for.</summary>
    private async Task CatchUp()
    {
        try
        {
            if (!_remoteProvider.HasFetched && await LoadRemoteMigrateAndMerge(_focusOutSyncToken.Token)) NotifyProfileMerged();
        }
        catch (OperationCanceledException) { } // the program ends, or there was no answer: the next upload asks again
        catch (Exception e) { CrashReportWrapper.LogVantorException("[ProfileManager]::Progress from elsewhere didn't come in", e); }
    }

    /// <summary>Not where the backend still holds what this device sent last.</summary>
    public async Task<bool> TryToMerge(ProfileModel? profile, CancellationToken ct = default)
    {
        if (profile == null)
        {
            _logger.Info("Not merging because no profile was provided");
            return false;
        }
        if (Current.CloudSync.HasArrivedIn(profile.CloudSync)) Current.NoteArrival();
        if (Current.CloudSync.Recognize(profile.CloudSync.LastSync))
        {
            _logger.Info($"Not merging remote profile because hash is the same as local {Current.CloudSync.LastSync}.");
            return false;
        }
        var wasConsentGiven = Current.DataConsent.IsConsentGiven;
        _modelMergers.Merge(Current, profile, Snapshot);
        TellProfileId();
        if (Current.DataConsent.IsConsentGiven != wasConsentGiven) Current.DataConsent.OnConsentStatusChanged.Raise();
        await _localProvider.Write(Current, CancellationToken.None, ProfileOrigin.FromDefault); // it holds the player's own changes, too
        return true;
    }

    /// <summary>Never sends a profile before it has seen what the backend holds: another device may have sent something since the last time.</summary>
    private sealed class UploadAfterMerge(ProfileManager manager) : ProfileProvider
    {
        public override Task<ProfileModel?> LoadAndMigrate(CancellationToken ct) => manager._remoteProvider.LoadAndMigrate(ct);
        public override Task<bool> Load(CancellationToken ct) => manager._remoteProvider.Load(ct);
        public override Task<ProfileModel?> Migrate(CancellationToken ct) => manager._remoteProvider.Migrate(ct);
        public override Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct) => manager._remoteProvider.Write(models, ct);

        public override async Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin)
        {
            await manager._turn.WaitAsync(ct);
            try
            {
                if (await manager.FetchAndMerge(ct)) manager.NotifyProfileMerged();
                if (!manager._remoteProvider.HasFetched)
                    throw new InvalidOperationException("The backend didn't say what it holds, or it holds progress from a newer version of the game.");
                await manager._remoteProvider.Write(profile, ct, origin);
            }
            finally { manager._turn.Release(); }
        }
    }
}
