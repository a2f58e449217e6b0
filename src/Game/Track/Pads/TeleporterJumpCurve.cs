using MAVRO.Runner.Motor;
using MAVRO.Track.World;

namespace MAVRO.Track.Pads;

/// <summary>A jump that a pad sends the character on.</summary>
public interface IJumpCurve
{
    float Speed { get; }
    float Height { get; }

    /// <summary>How much higher than the start it ends.</summary>
    float EndOffsetY { get; }
}

/// <summary>The way out of a teleporter, for who comes in fast enough.</summary>
public sealed class TeleporterJumpCurve : Component, IJumpCurve
{
    [Authored] private float _characterSpeedCondition = 30;
    [Authored] private float _targetSpeed = 18;
    [Authored] private float _endOffsetY;
    [Authored] private float _height = 10;

    public float CharacterSpeedCondition => _characterSpeedCondition;
    public float Speed => _targetSpeed;
    public float Height => _height;
    public float EndOffsetY => _endOffsetY;

    /// <summary>Throws the character from half a cell ahead.</summary>
    public void ForceJump(CharacterMotor motor) => motor.ForceJumpTo(Transform.Position.Z + WorldConstants.HalfCellDepth, Transform.Position.Y, _height, _targetSpeed);
}
