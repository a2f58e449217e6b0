using MAVRO.App.Scenes;
using MAVRO.Engine.Physics;
using MAVRO.Presentation.Cameras;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Tunnels;

/// <summary>A stretch of track that has a say in where the camera is, while the character passes. Wire its trigger to the two calls.</summary>
public abstract class CameraVolume : Component, ICameraEnvironment
{
    [Authored] private Collider _collider;
    [Authored] private CameraEnvironmentModifier _environmentModifier;
    private CharacterMotor? _characterMotor;
    private Vector3 _min, _max;

    [Authored]
    public void OnCharacterEnter(CharacterMotor motor)
    {
        (_min, _max) = (_collider.Min, _collider.Max);
        _environmentModifier.Register(this);
    }

    [Authored] public void OnCharacterExit(CharacterMotor motor) => _environmentModifier.Unregister(this);

    public bool Apply(CameraContext context)
    {
        if (!_characterMotor.IsAlive()) return false;
        var share = (_characterMotor.WorldBodyCenterPosition.Z - _min.Z) / (_max.Z - _min.Z);
        if (share is < 0 or > 1) return false;
        var rise = Rise(share);
        context.Position = context.Position with { Y = Math.Clamp(context.Position.Y + rise, _min.Y, _max.Y) };
        context.FocusOffset -= new Vector3(0, rise, 0); // it goes on looking at the same point
        return true;
    }

    /// <summary>How much higher the camera is.</summary>
    /// <param name="share">Of the way through, from 0 to 1.</param>
    protected abstract float Rise(float share);

    protected override void OnCreated()
    {
        _characterMotor = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter?.Motor;
        if (_characterMotor != null) Listen(_characterMotor.OnWorldRepositioned, ShiftBack);
    }

    protected override void OnDisabled() => _environmentModifier.Unregister(this);

    private void ShiftBack(float amount) => (_min.Z, _max.Z) = (_min.Z - amount, _max.Z - amount);
}

/// <summary>Keeps the camera below the roof.</summary>
public sealed class TunnelController : CameraVolume
{
    protected override float Rise(float share) => 0;
}

/// <summary>Lifts the camera while the character runs through a gate.</summary>
public sealed class GateController : CameraVolume
{
    /// <summary>How far it lifts the camera, from one end to the other.</summary>
    [Authored] private KeyCurve _cameraOffset = new((0, 0), (1, 0));

    protected override float Rise(float share) => _cameraOffset.At(share);
}
