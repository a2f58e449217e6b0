/*
 * Brings up the shared scene, which stays loaded while other scenes change. Its systems are
 * registered when the scene is created, but get their settings only when its start-up tree runs.
 * Before that tree is built, the base class calls AddPreloadedAssets, so both preload steps
 * already hold their requests when they run. After the stage come two callbacks: one places the
 * loading screen, the other connects screens and input.
 */
using MAVRO.App.Bootstrap;
using MAVRO.Content.Assets;
using MAVRO.Missions.Achievements;
using MAVRO.Presentation.Cameras;
using MAVRO.Runner.Input;
using MAVRO.Screens;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.App.Scenes;

/// <summary>The scene that is always there: cameras, screens, what all others use.</summary>
public sealed class SharedSceneContext : SceneContext
{
    private const string LoadingScreen = "native_loading_screen";

    [Authored] private CameraController _cameraController;
    [Authored] private CameraRigController _cameraRigController;

    /// <summary>
    /// Looked up by type, so it is found even while another scene is the active one; null until the
    /// context has registered.
    /// </summary>
    public static SharedSceneContext? Current => AppManagers.Scenes.GetScene<SharedSceneContext>();

    public CameraController MainCamera => _cameraController;
    public CameraRigController CameraRigController => _cameraRigController;
    /// <summary>
    /// Must stay the type that Current asks for, since contexts are stored under it.
    /// </summary>
    public override Type SceneClassType => typeof(SharedSceneContext);

    /// <summary>
    /// The order here is also the order in which InitializeData, and then Setup, reach the systems.
    /// </summary>
    protected override void RegisterSystems()
    {
        RegisterSystem(new SharedUIItemVisualsSystem());
        RegisterSystem(new SharedRewardViewSystem());
        RegisterSystem(new SharedNotEnoughCurrencySystem());
        RegisterSystem(new SharedViewConfigSystem());
        RegisterSystem(new SharedAchievementSystem());
    }

    protected override void AddPreloadedAssets()
    {
        AddPreloadedAsset<SceneObject>(LoadingScreen, required: true);
        string[] views =
        [
            ViewConfigIds.UiDialogWindowPopupView, ViewConfigIds.UiEmptySliceView, ViewConfigIds.UiEmptyView,
            ViewConfigIds.UiNotEnoughOtherCurrencyView, ViewConfigIds.UiNotEnoughCoinsOrKeysView
        ];
        foreach (var view in views) AddPreloadedAsset<ViewConfig>(view, required: false);
    }

    protected override BootstrapSequence CreateBootstrapSequence() => BootstrapBuilder.BuildSequential(root =>
    {
        root.AddStage("shared_staged_a", stage =>
        {
            AddSceneActivation(stage);
            stage.AddItem(_requiredAssetsStep);
            stage.AddItem(_lazyAssetsStep);
        });
        root.AddItem(new BootstrapCallback(OnRequiredAssetsLoaded));
        root.AddItem(new BootstrapCallback(OnSynchronousBootstrap));
    });

    /// <summary>
    /// Needs the loading screen preloaded under the same id, hence its place after the stage.
    /// </summary>
    protected override void OnRequiredAssetsLoaded() => AssetManager.Instance.TryToInstantiate(LoadingScreen, SceneObject);
    protected override void OnSynchronousBootstrap()
    {
        ScreenShortcuts.Register();
        MavroInput.Instance!.InitializeCamera(_cameraController.Camera);
    }
}
