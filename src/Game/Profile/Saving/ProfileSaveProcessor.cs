using System.Diagnostics;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Profile.Models;

namespace MAVRO.Profile.Saving;

/// <summary>
/// Turns changes into files, and save points into copies for the backend, once no file is left to write.
/// Whatever has changed until a save goes along with it, so that a price and what it paid for are never torn apart.
/// The texts are taken on the main thread; all else happens on others. Any thread may ask for a save.
/// </summary>
public sealed class ProfileSaveProcessor
{
    private const RemoteWritePolicy DefaultPolicy = RemoteWritePolicy.BySavePoint;
    private const string DiskFull = "Disk full";

    /// <summary>The same, as Unix and Windows tell it.</summary>
    private const int NoSpaceLeft = 28, DiskIsFull = unchecked((int)0x80070070);

    private readonly SaveQueue<ProfileModel> _localQueue, _remoteQueue;
    private readonly ProfileProvider _localProvider;
    private readonly Func<bool> _canSync;
    private RemoteWritePolicy _remoteWritePolicy = DefaultPolicy;
    private List<ModelBase> _modelsUnderWay = [];
    private readonly List<TaskCompletionSource<bool>> _waitForThis = [], _waitForNext = [];
    private int _changes, _changesSent, _changesUnderWay;

    /// <param name="canSync">Whether there is a backend that would take the profile now.</param>
    public ProfileSaveProcessor(ProfileProvider localProvider, ProfileProvider remoteProvider, Log logger, Func<bool> canSync)
    {
        (_localProvider, _canSync) = (localProvider, canSync);
        _localQueue = new(WriteChanges, ReportLocalFailure, EndLocal);
        _remoteQueue = new(profile =>
        {
            _changesUnderWay = _changes;
            return remoteProvider.Write(profile, default, ProfileOrigin.FromDefault);
        }, (_, e, _) => logger.Error($"[ProfileSaveProcessor]::Write Remotely Failed - {e}"), EndRemote);
    }

    /// <summary>The end of a save, and whether it was written.</summary>
    public ListenerList<Action<ModelBase, bool>> OnModelSaved { get; } = new();
    public ListenerList<Action<bool>> OnRemoteSaved { get; } = new();

    /// <summary>Something has changed since the backend last got the profile.</summary>
    private bool IsRemoteRequested => _changes != _changesSent;

    public void EnqueueLocalSave(ProfileModel profile, ModelBase model)
    {
        if (model is not CloudSyncModel) Interlocked.Increment(ref _changes); // it changes because the profile was sent
        _localQueue.Add(profile);
        if (_remoteWritePolicy == RemoteWritePolicy.AfterLocal) EnqueueRemoteSave(profile);
    }

    /// <summary>Saves whatever has changed.</summary>
    public void ExecuteLocalSavePoint(ProfileModel profile)
    {
        foreach (var model in profile.Models)
            if (model is { Dirty: true }) EnqueueLocalSave(profile, model);
    }

    /// <summary>The same, and then sends the whole profile to the backend.</summary>
    public void ExecuteRemoteSavePoint(ProfileModel profile)
    {
        ExecuteLocalSavePoint(profile);
        if (_remoteWritePolicy == RemoteWritePolicy.BySavePoint) EnqueueRemoteSave(profile);
    }

    /// <summary>Done when all that was asked for until now is on the disk. False if it refused something.</summary>
    public Task<bool> WhenSaved()
    {
        if (_localQueue.Count == 0) return Task.FromResult(true);
        var waiting = new TaskCompletionSource<bool>();
        (_localQueue.HasWaiting ? _waitForNext : _waitForThis).Add(waiting);
        return waiting.Task;
    }

    public void EnableIf(RemoteWritePolicy defaultPolicyIs, bool value)
    {
        if (defaultPolicyIs == DefaultPolicy) _remoteWritePolicy = value ? RemoteWritePolicy.BySavePoint : RemoteWritePolicy.Disabled;
    }

    /// <summary>Called every frame: what is written comes off the queues, and the next in line begins.</summary>
    public void Update()
    {
        _localQueue.TakeBack();
        _remoteQueue.TakeBack();
        _localQueue.StartFirst();
        if (_remoteWritePolicy != RemoteWritePolicy.Disabled && _localQueue.Count == 0) _remoteQueue.StartFirst();
    }

    /// <summary>Writes all files that wait, now. For the end of the program, when no more frames come. False if the time was too short.</summary>
    public bool Flush(TimeSpan longest)
    {
        var watch = Stopwatch.StartNew();
        while (_localQueue.Count > 0)
        {
            _localQueue.TakeBack();
            _localQueue.StartFirst();
            if (watch.Elapsed > longest) return false;
            Thread.Sleep(1);
        }
        return true;
    }

    private Task WriteChanges(ProfileModel profile)
    {
        _waitForThis.AddRange(_waitForNext);
        _waitForNext.Clear();
        _modelsUnderWay = profile.Models.FindAll(model => model is { Dirty: true });
        return _localProvider.Write(_modelsUnderWay, default); // none: a merge or an upload has taken them, and may still be writing
    }

    private void EnqueueRemoteSave(ProfileModel profile)
    {
        if (IsRemoteRequested && _remoteWritePolicy != RemoteWritePolicy.Disabled && _canSync()) _remoteQueue.Add(profile);
    }

    private void EndLocal(ProfileModel profile, bool isWritten)
    {
        foreach (var model in _modelsUnderWay) OnModelSaved.Raise(model, isWritten);
        TaskCompletionSource<bool>[] waiting = [.. _waitForThis];
        _waitForThis.Clear();
        foreach (var one in waiting) one.SetResult(isWritten);
    }

    private void EndRemote(ProfileModel profile, bool isWritten)
    {
        if (isWritten) _changesSent = _changesUnderWay;
        OnRemoteSaved.Raise(isWritten);
    }

    private static bool IsDiskFull(Exception e) => e.Message.Contains(DiskFull) || e.GetBaseException().HResult is NoSpaceLeft or DiskIsFull;

    private void ReportLocalFailure(ProfileModel profile, Exception e, bool isFinal)
    {
        if (!isFinal || e.Message.Length == 0 || IsDiskFull(e) || HomeFolder.IsAway) return;
        var parts = string.Join(' ', _modelsUnderWay.Select(model => model.GetType().Name));
        CrashReportWrapper.LogVantorException($"[ProfileSaveProcessor]::Write Locally Failed::{parts}", e);
    }
}
