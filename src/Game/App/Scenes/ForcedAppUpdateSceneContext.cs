using MAVRO.App.Bootstrap;

namespace MAVRO.App.Scenes;

/// <summary>The end of the road for a version that was taken back.</summary>
public sealed class ForcedAppUpdateSceneContext : SceneContext
{
    public override Type SceneClassType => typeof(ForcedAppUpdateSceneContext);

    protected override BootstrapSequence CreateBootstrapSequence() => BootstrapBuilder.BuildSequential(AddSceneActivation);
}
