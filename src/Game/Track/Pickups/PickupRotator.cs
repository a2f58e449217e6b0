using MAVRO.Engine.Drawing;

namespace MAVRO.Track.Pickups;

/// <summary>Turns a pick-up on the spot, in step with all others, so that a row of coins turns as one wave.</summary>
public sealed class PickupRotator : Component
{
    /// <summary>Degrees in a second.</summary>
    [Authored] private float _rotationSpeed = 180;

    /// <summary>Degrees for each unit of the way.</summary>
    [Authored] private float _rotationOffset = -0.9f;

    /// <summary>Nothing turns without it.</summary>
    [Authored] private bool _useVisibilityCheck = true;
    [Authored] private Vector3 _localEuler = Vector3.UnitY;
    private Renderer? _renderer;

    /// <summary>Where it was put down.</summary>
    public float SpawnZ { get; set; }

    protected override void OnStarted() => _renderer = SceneObject.GetBelow<Renderer>();

    protected override void OnUpdate()
    {
        if (!_useVisibilityCheck || _renderer is not { IsVisible: true }) return;
        var turned = (float)(Stage.Current.Clock.Time * _rotationSpeed % 360); // the game's own time is too coarse for it after some days
        Transform.LocalAngles = _localEuler with { Y = (SpawnZ * _rotationOffset + turned) % 360 };
    }
}
