using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.Scenes;

/// <summary>An empty place with a way back, for trying out journeys.</summary>
public sealed class DummySceneContext : SceneContext
{
    public override Type SceneClassType => typeof(DummySceneContext);

    [Authored] public void TravelBack() => SceneLoadingDefault.Load(null, null, null);

    protected override void OnSynchronousBootstrap() => UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiEmptySliceView, null);
}
