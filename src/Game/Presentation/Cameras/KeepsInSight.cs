using MAVRO.Engine.Drawing;
using MAVRO.Presentation.World;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.Cameras;

/// <summary>Tells the world where the runner is, so that nothing stands in the way of the camera.</summary>
public sealed class KeepsInSight : Component
{
    [Authored] private CharacterMotor _motor;

    protected override void OnLateUpdate() =>
        Stage.Current.Part<WorldLook>().Set(ShaderConstants.PlayerPos, new Vector4(_motor.WorldBodyCenterPosition, _motor.WorldPlacerPosition.Y));
}
