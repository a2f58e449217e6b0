using MAVRO.App.Scenes;
using MAVRO.Engine.Drawing;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Presentation.Cameras;

/// <summary>Switches the camera beside it off while a screen hides all that it shows, or a scene that is being loaded has nothing to show.</summary>
public sealed class CameraOccluder : Component
{
    private Camera? _camera;
    private NavigationManager? _navigation;

    public void OnOcclusionUpdate()
    {
        if (_camera.IsAlive()) _camera.Enabled = !SceneLoading.Instance.Loading && _navigation is not { HasAnyFullScreenInView: true };
    }

    protected override void OnCreated() => _camera = SceneObject.Get<Camera>();

    protected override void OnEnabled()
    {
        _navigation = UIManager.Instance?.NavigationManager;
        if (_navigation != null)
        {
            Listen(_navigation.OnOcclusionUpdate, OnOcclusionUpdate);
            Listen(_navigation.OnNavigationStarted, _ => OnOcclusionUpdate()); // the world shines through a menu that goes
        }
        Listen(SceneLoading.Instance.OnLoadingStarted, OnOcclusionUpdate);
        Listen(SceneLoading.Instance.OnLoadingFinished, OnOcclusionUpdate);
        OnOcclusionUpdate();
    }
}
