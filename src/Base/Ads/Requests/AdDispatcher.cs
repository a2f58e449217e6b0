using System.Collections.Concurrent;

namespace MAVRO.Base.Ads.Requests;

/// <summary>Brings news of adverts to their listeners on the main thread, one a frame. Whoever has news may be on any thread, and none gets lost.</summary>
public sealed class AdDispatcher
{
    private readonly ConcurrentQueue<Action> _waiting = [];

    public void Enqueue(Action action) => _waiting.Enqueue(action);

    /// <summary>False: there were none.</summary>
    public bool RunNext()
    {
        if (!_waiting.TryDequeue(out var action)) return false;
        action.Raise();
        return true;
    }
}
