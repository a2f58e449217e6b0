using System.Diagnostics;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Logging;

namespace MAVRO.Content.Assets;

public enum RequestStatus { Idle, WaitingForLoadingSlot, Loading, Completed, Failed }

/// <summary>
/// One asset and all who hold it. The first client starts the load, later ones share it, and when the last one leaves the asset goes.
/// Nobody is ever told within a call: news come once a frame.
/// </summary>
public abstract class AssetRequest(string assetId, AssetLoading loading)
{
    private readonly List<IAssetClient> _registeredClients = [], _delayedCompletionNotifications = [], _told = [];
    private readonly Stopwatch _stopWatch = new();

    /// <summary>None while it is not there, or could not be loaded.</summary>
    public EngineObject? Asset { get; private set; }
    public string AssetId { get; } = assetId;
    public RequestStatus Status { get; private set; }

    protected Log Logger => loading.Logger;

    public T? GetAsset<T>() where T : class => Asset as T;
    public bool HasClients() => _registeredClients.Count > 0;

    /// <summary>Joins. Whoever joins must leave again.</summary>
    public void Load(IAssetClient client)
    {
        _delayedCompletionNotifications.Remove(client);
        if (!_registeredClients.Contains(client)) _registeredClients.Add(client);
        if (Status == RequestStatus.Idle) _ = Run();
        else if (CanBeUnloaded()) NotifyLater(client);
    }

    public void RemoveClient(IAssetClient client)
    {
        _delayedCompletionNotifications.Remove(client);
        if (_registeredClients.Remove(client) && !HasClients() && CanBeUnloaded()) loading.Queue.RegisterUnload(this);
    }

    public abstract Type GetAssetType();

    /// <summary>From 0 to 1. It reaches 1 only when the result can be had.</summary>
    public abstract float GetProgress();

    internal void NotifyDelayedCompletions() => Tell(_delayedCompletionNotifications, areLeaving: true);

    internal void NotifyCallers()
    {
        if (!HasClients())
        {
            loading.Queue.RegisterUnload(this);
            return;
        }
        loading.Measured?.Invoke(AssetId, Status == RequestStatus.Completed, _stopWatch.ElapsedMilliseconds);
        Tell(_registeredClients, areLeaving: false);
    }

    internal void TryToUnload()
    {
        if (!CanBeUnloaded() || HasClients()) return;
        OnUnload();
        (Status, Asset) = (RequestStatus.Idle, null);
    }

    /// <summary>Does the work. A failure is an exception.</summary>
    protected abstract Task<EngineObject?> LoadAsset();
    protected abstract void OnUnload();

    /// <summary>The name that messages use.</summary>
    protected virtual string GetIdentifier() => AssetId;

    private bool CanBeUnloaded() => Status is RequestStatus.Completed or RequestStatus.Failed;

    private async Task Run()
    {
        Status = RequestStatus.WaitingForLoadingSlot;
        await loading.Slots.WaitAsync();
        if (!HasClients()) // all have left meanwhile: who comes next begins anew
        {
            Status = RequestStatus.Idle;
            loading.Slots.Release();
            return;
        }
        Status = RequestStatus.Loading;
        EngineObject? asset = null;
        try
        {
            _stopWatch.Restart();
            asset = await LoadAsset();
        }
        catch (Exception e)
        {
            Logger.Warning(Explain(e));
        }
        finally
        {
            loading.Slots.Release();
            _stopWatch.Stop();
        }
        (Asset, Status) = (asset, asset != null ? RequestStatus.Completed : RequestStatus.Failed);
        loading.Queue.RegisterCompletion(this);
    }

    private string Explain(Exception e) => e switch
    {
        OperationCanceledException => $"Cancelled Load - {GetIdentifier()} - {e.Message}",
        HttpRequestException => $"WebException at Loading - {GetIdentifier()} - {e.Message}",
        TimeoutException or Base.Http.TimeoutException => $"TimeoutException at Loading - {GetIdentifier()} - {e.Message}",
        NotfoundException => $"NotFoundException at Loading - {GetIdentifier()} - {e.Message}",
        AggregateException { InnerException: { } inner } => $"AggregateException at Loading: InnerException - {GetIdentifier()} - {inner.Message}",
        _ => $"Exception at Loading: Exception - {GetIdentifier()} - {e.Message}",
    };

    private void NotifyLater(IAssetClient client)
    {
        if (!_delayedCompletionNotifications.Contains(client)) _delayedCompletionNotifications.Add(client);
        loading.Queue.RegisterDelayed(this);
    }

    /// <summary>Clients may join and leave while they are told: who has left hears nothing, who joins hears the next time.</summary>
    private void Tell(List<IAssetClient> clients, bool areLeaving)
    {
        _told.Clear();
        _told.AddRange(clients);
        if (areLeaving) clients.Clear();
        for (var i = _told.Count - 1; i >= 0; i--)
        {
            if (!_registeredClients.Contains(_told[i])) continue;
            try
            {
                if (Asset != null) _told[i].OnAssetLoadSuccess(this);
                else _told[i].OnAssetLoadError(this);
            }
            catch (Exception e)
            {
                Logger.Exception(e); // the others are waiting too
            }
        }
        _told.Clear();
    }
}

/// <summary>What requests of one kind share.</summary>
/// <param name="Slots">How many may load at once.</param>
/// <param name="Measured">Told of each load: the id, whether it worked, and its milliseconds.</param>
public sealed record AssetLoading(SemaphoreSlim Slots, AssetCompletionQueue Queue, Log Logger, Action<string, bool, long>? Measured);
