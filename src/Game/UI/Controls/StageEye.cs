using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>
/// Looks at models so that they belong to the screen around them: the origin of its parent is seen just where a rectangle of the canvas lies, and as large as the canvas has it, whatever the shape of the window.
/// </summary>
[Order(2)] // after the panels that slide
public sealed class StageEye : Component
{
    [Authored] private Camera _camera;
    [Authored] private Canvas _canvas;
    [Authored] private Rect _spot;

    /// <summary>How many units of the canvas one of the models takes.</summary>
    [Authored] private float _unitsEach = 150;

    /// <summary>Far away things look flat.</summary>
    [Authored] private float _distance = 30;

    protected override void OnLateUpdate()
    {
        Span<Vector3> whole = stackalloc Vector3[4], spot = stackalloc Vector3[4];
        _canvas.Rect.GetWorldCorners(whole);
        _spot.GetWorldCorners(spot);
        var height = _canvas.Rect.Height / _unitsEach;
        var aside = ((whole[0] + whole[2]) / 2 - (spot[0] + spot[2]) / 2) / (whole[2].Y - whole[0].Y) * height;
        _camera.FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(height / 2 / _distance));
        _camera.Transform.LocalPosition = Vector3.Transform(new(aside.X, aside.Y, -_distance), _camera.Transform.LocalRotation);
    }
}
