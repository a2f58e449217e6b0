/*
 * Turns requests for a route into one answer for all who wait. GenerateRoute notes the waiting
 * source, shows the overlay and lets Prepare find route, theme and track system, which queue their
 * work on the WorkerQueue. The queue's events then lead to HandleWorkDone or Fail, and both end in
 * Finish, which stops listening, hides the overlay and tells the sources. UnloadRoutes cancels
 * whoever still waits.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Content.Assets;
using MAVRO.Track.Themes;
using MAVRO.UI.Root;

namespace MAVRO.Track.Routes;

/// <summary>Prepares the track of the present scene, and says when one can run on it.</summary>
public sealed class RouteSystem
{
    public const string DefaultRoute = "default_route_config";

    /// <summary>All who wait: a second request for a route answers the first one too.</summary>
    private readonly List<TaskCompletionSource<bool>> _sources = [];
    /// <summary>
    /// Keeps the handlers from being added twice when a second request comes before the first is
    /// answered.
    /// </summary>
    private bool _hasWorkerListener;
    private bool _hasOverlay;

    public static RouteSystem Instance { get; } = new();

    public bool RouteReady { get; private set; }

    /// <param name="enableOverlay">Keeps the player from touching anything meanwhile.</param>
    /// <param name="source">Completed with true when the first stretch is laid and dressed.</param>
    public void GenerateRoute(bool enableOverlay, TaskCompletionSource<bool>? source = null)
    {
        if (source != null) _sources.Add(source);
        // Overlapping requests share one overlay: it is shown once, and Finish hides it once.
        if (enableOverlay && !_hasOverlay) ThinkingOverlay.Show();
        _hasOverlay |= enableOverlay;
        RouteReady = false;
        // A failure reaches the caller through its source, not as an exception from this method;
        // without a source it is only logged.
        try { Prepare(); }
        catch (Exception e) { Fail(e); }
    }

    public void UnloadRoutes()
    {
        // Comes before the check below, so that requests still waiting are cancelled although no
        // route is ready.
        Finish(static source => source.TrySetCanceled());
        if (!RouteReady) return;
        SystemProvider.Instance.GetSystem<RouteGenerationSystem>()?.UnloadTheme();
        RouteReady = false;
    }

    private void Prepare()
    {
        var id = AppManagers.Scenes.GetInfo<BaseRunnerSceneInfo>()?.RouteConfig ?? DefaultRoute;
        var config = AssetManager.Instance.GetRequest<RouteConfig>(id)?.GetAsset<RouteConfig>()
            ?? throw new InvalidOperationException($"The route '{id}' is not loaded.");
        var theme = ThemeSystem.Instance.Theme ?? throw new InvalidOperationException("There is no city to lay a route through.");
        var system = SystemProvider.Instance.GetSystem<RouteGenerationSystem>() ?? throw new InvalidOperationException("This scene has no track.");
        // Listening starts before any work is queued, so that its end cannot be missed.
        Listen(true);
        // The theme goes before the route, for PrepareRoute hands the theme's city to the
        // scheduler.
        system.PrepareTheme(theme);
        theme.ApplyHour(AppManagers.Profiles.Current.Stats.TotalRuns);
        system.PrepareRoute(config);
    }

    private void HandleWorkDone()
    {
        // Set before the sources are told, so that whoever continues then finds the route ready.
        RouteReady = true;
        Finish(static source => source.TrySetResult(true));
    }

    private void Fail(Exception reason)
    {
        EngineLog.Exception(reason);
        Finish(source => source.TrySetException(reason));
    }

    private void Finish(Action<TaskCompletionSource<bool>> tell)
    {
        // Work goes on being queued during the run; without this its end would count as another
        // finished route.
        Listen(false);
        if (_hasOverlay) ThinkingOverlay.Hide();
        _hasOverlay = false;
        var waiting = _sources.ToArray();
        _sources.Clear(); // who is told may ask for the next route at once
        foreach (var source in waiting) tell(source);
    }

    private void Listen(bool isOn)
    {
        if (_hasWorkerListener == isOn) return;
        _hasWorkerListener = isOn;
        if (WorkerQueue.Instance is not { } queue) return;
        if (isOn)
        {
            queue.OnWorkDone += HandleWorkDone;
            queue.OnWorkFailed += Fail;
        }
        else
        {
            queue.OnWorkDone -= HandleWorkDone;
            queue.OnWorkFailed -= Fail;
        }
    }
}
