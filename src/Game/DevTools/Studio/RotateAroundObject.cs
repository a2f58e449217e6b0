using MAVRO.Base.Clocks;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.DevTools.Studio;

/// <summary>Circles round something, by itself or as the mouse is dragged.</summary>
public sealed class RotateAroundObject : Component
{
    private const float MouseSpeed = 10;

    [Authored] private Transform? _pivot;

    /// <summary>Degrees a second: x about the upright axis of the world, y about the one that runs to the right.</summary>
    [Authored] private Vector2 _rotationSpeeds;
    [Authored] private bool _invertMouseX, _invertMouseY, _autoRotate;
    private Vector2 _mouse;

    protected override void OnEnabled() => _mouse = Stage.Current.Part<PointerList>().Primary.Position;

    protected override void OnUpdate()
    {
        var pointers = Stage.Current.Part<PointerList>();
        var moved = pointers.PrimaryWentDown ? default : pointers.Primary.Position - _mouse;
        _mouse = pointers.Primary.Position;
        if (!_pivot.IsAlive()) return;
        if (_autoRotate) Turn(_rotationSpeeds * VantorTime.deltaTime);
        else if (pointers.Primary.IsDown) Turn(moved * _rotationSpeeds * new Vector2(_invertMouseX ? -1 : 1, _invertMouseY ? -1 : 1) * MouseSpeed * VantorTime.deltaTime);
    }

    private void Turn(Vector2 degrees)
    {
        foreach (var turn in (ReadOnlySpan<Quaternion>)[Rotation.FromAngles(new(0, degrees.X, 0)), Rotation.FromAngles(new(degrees.Y, 0, 0))])
        {
            var center = _pivot!.Position;
            Transform.Position = center + Vector3.Transform(Transform.Position - center, turn);
            Transform.Rotation = turn * Transform.Rotation;
        }
    }
}

/// <summary>Where a drag turns the view. Beside it are buttons.</summary>
public sealed class OrbitArea : Component, IPointerDown, IPointerUp
{
    [Authored] private RotateAroundObject _orbit;

    public void OnPointerDown(PointerData pointer) => _orbit.Enabled = true;
    public void OnPointerUp(PointerData pointer) => _orbit.Enabled = false;
}
