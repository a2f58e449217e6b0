/*
 * Holds back news about asset requests until Process runs, once a frame. Each waiting list is
 * first moved to its temporary twin, so callbacks can register more requests without disturbing
 * the loops. Delayed clients hear first, then those of finished loads, and unloads come last.
 */
namespace MAVRO.Content.Assets;

/// <summary>Gathers what became of requests and tells it once a frame.</summary>
public sealed class AssetCompletionQueue
{
    private readonly List<AssetRequest> _delayedCompletion = [], _regularCompletion = [], _regularUnload = [];
    private readonly List<AssetRequest> _tempDelayedCompletion = [], _tempRegularCompletion = [], _tempRegularUnload = [];

    public void RegisterDelayed(AssetRequest request) => Register(_delayedCompletion, request);
    public void RegisterCompletion(AssetRequest request) => Register(_regularCompletion, request);
    public void RegisterUnload(AssetRequest request) => Register(_regularUnload, request);

    /// <summary>What is registered meanwhile waits for the next frame.</summary>
    public void Process()
    {
        Take(_delayedCompletion, _tempDelayedCompletion);
        Take(_regularCompletion, _tempRegularCompletion);
        Take(_regularUnload, _tempRegularUnload);
        foreach (var request in _tempDelayedCompletion) request.NotifyDelayedCompletions();
        foreach (var request in _tempRegularCompletion) request.NotifyCallers();
        // The request checks again for clients here, so one that joined during the loops above
        // keeps its asset.
        foreach (var request in _tempRegularUnload) request.TryToUnload();
    }

    private static void Register(List<AssetRequest> waiting, AssetRequest request)
    {
        // One entry is enough, as the request itself knows its clients.
        if (!waiting.Contains(request)) waiting.Add(request);
    }

    private static void Take(List<AssetRequest> from, List<AssetRequest> to)
    {
        to.Clear();
        to.AddRange(from);
        from.Clear();
    }
}
