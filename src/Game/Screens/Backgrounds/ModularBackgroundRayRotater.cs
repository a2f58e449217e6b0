using MAVRO.Base.Clocks;

namespace MAVRO.Screens.Backgrounds;

/// <summary>Turns the light behind a celebration, in degrees per second, also while the game is paused.</summary>
public sealed class ModularBackgroundRayRotater : Component
{
    [Authored] private Transform _rays1Transform;
    [Authored] private Transform? _rays2Transform;
    [Authored] private float _rays1Speed = -10, _rays2Speed = -10;
    private float _ray1Delta, _ray2Delta;

    protected override void OnUpdate()
    {
        _ray1Delta += _rays1Speed * VantorTime.unscaledDeltaTime;
        _rays1Transform.LocalAngles = new(0, 0, _ray1Delta);
        if (!_rays2Transform.IsAlive()) return;
        _ray2Delta += _rays2Speed * VantorTime.unscaledDeltaTime;
        _rays2Transform.LocalAngles = new(0, 0, _ray2Delta);
    }
}
