/*
 * Steps that bring runner, board, city, track and menu into the main scene, each as a task that
 * ends when its part is done. Where a system reports through a callback, the step turns that into
 * a task with a TaskCompletionSource; where there is only a state to look at, it looks again after
 * each Task.Yield. BootstrapReadyForStateMachineStep waits for what other steps load, so it must
 * be able to overlap with them.
 */
using MAVRO.App.Bootstrap;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Character;
using MAVRO.Runner.Hoverboards;
using MAVRO.Screens.Home;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.Scenes;

/// <summary>Dresses the runner as the player has chosen. Who can't be loaded is replaced by the first courier, once.</summary>
public sealed class BootstrapCharacterLoading : LoggedBootstrapExecuteable
{
    private readonly TaskCompletionSource _source = new();
    private CharacterGraphicsController _graphics = null!;
    private bool _hasFallenBack;

    public override string Name => "CharacterLoading";

    protected override async Task DoExecute()
    {
        var system = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!;
        while (system.MainCharacter == null) await Task.Yield();
        // The camera needs only the runner itself, not its graphics, so it does not wait for the
        // loading below.
        SharedSceneContext.Current!.MainCamera.Initialize(system.MainCharacter);
        _graphics = system.MainCharacter.Graphics;
        // Added before the reload starts, so that a result that comes at once is not missed.
        _graphics.OnLoadingDone.Add(OnLoaded);
        _graphics.ReloadSelectedCharacter();
        await _source.Task;
    }

    private void OnLoaded(bool isSuccess)
    {
        if (isSuccess)
        {
            // Later changes of the runner report through the same list and no longer concern this
            // step.
            _graphics.OnLoadingDone.Remove(OnLoaded);
            _graphics.EnableFallback = true; // who can't be loaded later runs as a silhouette
            _source.TrySetResult();
        }
        else if (_hasFallenBack || AppManagers.Scenes.GetInfo<PlayerVisualInfo>() is { HasCharacter: true })
        {
            // Reached when the default courier has failed too, or when PlayerVisualInfo names the
            // runner: that one is not replaced, and its first failure fails the step.
            _graphics.OnLoadingDone.Remove(OnLoaded);
            _source.TrySetException(new InvalidOperationException($"Could not load PlayerInfo character: {RunLook.Current.Character}"));
        }
        else
        {
            // Set before the selection changes, because the result of the new load comes back to
            // OnLoaded. If the chosen courier fails, the default one gets one try: its success
            // ends the step, its failure goes to the branch above.
            _hasFallenBack = true;
            AppManagers.Characters.SelectDefaultCharacter();
        }
    }
}

/// <summary>Brings the player's board, and two of the others for surprises on the way.</summary>
public sealed class BootstrapHoverboardLoading : LoggedBootstrapExecuteable
{
    private readonly TaskCompletionSource _source = new();

    public override string Name => "HoverboardLoading";

    protected override Task DoExecute()
    {
        var system = SystemProvider.Instance.GetSystem<HoverboardSystem>()!;
        system.LoadSelectedRunBoard(OnLoaded);
        // Not waited for: only the player's own board decides when and how the step ends.
        system.SetupRandomBoards();
        return _source.Task;
    }

    private void OnLoaded(bool isSuccess)
    {
        if (isSuccess) _source.TrySetResult();
        else _source.TrySetException(new InvalidOperationException("Could not load board: " + AppManagers.Scenes.GetInfo<PlayerVisualInfo>()?.Board));
    }
}

/// <summary>
/// Ends with the city's own loading task, so a failure there is the failure of the step.
/// </summary>
public sealed class BootstrapThemeLoading(ThemeLoadedInfo info) : LoggedBootstrapExecuteable
{
    public override string Name => "ThemeLoading";
    protected override Task DoExecute() => ThemeSystem.Instance.LoadCityAsync(info);
}

/// <summary>Lays the first stretch of track.</summary>
public sealed class BootstrapRouteGeneration : LoggedBootstrapExecuteable
{
    public override string Name => "RouteGeneration";

    protected override async Task DoExecute()
    {
        // The system may not have its random source yet when the step begins. It yields until
        // there is one and only then asks for the route.
        var system = SystemProvider.Instance.GetSystem<RouteGenerationSystem>()!;
        while (system.Context.Random == null) await Task.Yield();
        var source = new TaskCompletionSource<bool>();
        RouteSystem.Instance.GenerateRoute(enableOverlay: false, source);
        await source.Task;
    }
}

/// <summary>
/// Ends when the runner's graphics are done and the route is ready, both seen in the same look. A
/// runner that does not exist yet counts as not loaded.
/// </summary>
public sealed class BootstrapReadyForStateMachineStep : LoggedBootstrapExecuteable
{
    public override string Name => "ReadyForStateMachineStep";

    protected override async Task DoExecute()
    {
        var system = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!;
        while (system.MainCharacter is not { Graphics.LoadingStatus: AssetLoadingStatus.Done } || !RouteSystem.Instance.RouteReady) await Task.Yield();
    }
}

/// <summary>Opens the menu, and over it what the scene was opened for.</summary>
public sealed class BootstrapShowMainMenu(MainMenuViewInfo menu, DefaultViewSceneInfo? view) : LoggedBootstrapExecuteable
{
    public override string Name => "ShowMainMenu";

    protected override async Task DoExecute()
    {
        menu.Load();
        var navigation = UIManager.Instance!.NavigationManager;
        // Queued after the menu, so that it opens over it. The wait below then covers both.
        if (view != null) navigation.QueueNavigation(view.ViewConfigId, InstantTransitionState.Instance);
        while (navigation.IsLoadingAnyView) await Task.Yield();
    }
}

/// <summary>
/// Follows the menu step in its sequence, so the message appears when the menu is there. Without a
/// failed load there is no info, and the step ends at once.
/// </summary>
public sealed class BootstrapTryShowFailedLoadFeedback(SceneLoadFailedInfo? info) : LoggedBootstrapExecuteable
{
    public override string Name => "TryShowFailedLoadFeedback";

    protected override Task DoExecute()
    {
        info?.ShowFailureFeedback();
        return Task.CompletedTask;
    }
}
