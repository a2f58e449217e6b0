using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

public enum BlendShapeControlParameter { Position_X, Position_Y, Position_Z, Rotation_X, Rotation_Y, Rotation_Z, Scale_X, Scale_Y, Scale_Z }

/// <summary>One value of the control object, and the shape that follows it.</summary>
[Authored]
public sealed class BlendShapeConnection
{
    public BlendShapeControlParameter Source;
    public int TargetIndex;

    /// <summary>For controls that move less than the shape.</summary>
    public float Gain = 1;

    [NonSerialized] private bool _disabled;

    public bool Disabled { get => _disabled; set => _disabled = value; }
}

/// <summary>Drives the blend shapes of the mesh beside it from an object that clips move.</summary>
public class BlendShapeListener : Component
{
    [Authored] private BlendShapeConnection[] _connections = [];

    /// <summary>Takes 1 of the control for the full shape, in either direction. Else the control's numbers are weights as they are.</summary>
    [Authored] private bool _adjustBlendShapes = true;
    private SkinnedRenderer? _renderer;
    private Transform? _blendShapeController;

    public void AssignController(Transform? controller) => _blendShapeController = controller;

    /// <summary>A shape that is switched off here keeps its weight, for others to move.</summary>
    public void SetBlendShapeEnabled(int index, bool enabled)
    {
        foreach (var connection in _connections)
            if (connection.TargetIndex == index) connection.Disabled = !enabled;
    }

    protected override void OnCreated() => _renderer = SceneObject.Get<SkinnedRenderer>();

    /// <summary>After the clips of this frame.</summary>
    protected override void OnLateUpdate()
    {
        if (!_blendShapeController.IsAlive() || _renderer?.Mesh is not { } mesh) return;
        foreach (var connection in _connections)
        {
            if (connection.Disabled || connection.TargetIndex >= mesh.Shapes.Length) continue;
            var value = Read(_blendShapeController, connection.Source) * connection.Gain;
            if (_adjustBlendShapes) value = Math.Clamp(MathF.Abs(value), 0, 1) * 100;
            _renderer.SetShape(connection.TargetIndex, value / 100);
        }
    }

    private static float Read(Transform from, BlendShapeControlParameter source) => source switch
    {
        BlendShapeControlParameter.Position_X => from.LocalPosition.X,
        BlendShapeControlParameter.Position_Y => from.LocalPosition.Y,
        BlendShapeControlParameter.Position_Z => from.LocalPosition.Z,
        BlendShapeControlParameter.Rotation_X => from.LocalRotation.X,
        BlendShapeControlParameter.Rotation_Y => from.LocalRotation.Y,
        BlendShapeControlParameter.Rotation_Z => from.LocalRotation.Z,
        BlendShapeControlParameter.Scale_X => from.LocalScale.X,
        BlendShapeControlParameter.Scale_Y => from.LocalScale.Y,
        BlendShapeControlParameter.Scale_Z => from.LocalScale.Z,
        _ => 0,
    };
}
