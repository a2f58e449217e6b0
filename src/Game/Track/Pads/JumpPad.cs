/*
 * Makes a character jump as it enters the trigger on the same object. OnCreated ties Launch to
 * that trigger, and the height and speed used there can also be read through IJumpCurve.
 */
using MAVRO.Runner.Motor;
using MAVRO.Runner.Triggers;
using MAVRO.Track.World;

namespace MAVRO.Track.Pads;

/// <summary>Throws the character into the air. It needs a <see cref="CharacterTrigger"/> beside it.</summary>
public sealed class JumpPad : Component, IJumpCurve
{
    [Authored] private float _targetSpeed = 18;
    [Authored] private float _endOffsetY;
    [Authored] private float _height = 10;

    public float Speed => _targetSpeed;
    public float Height => _height;
    public float EndOffsetY => _endOffsetY;

    protected override void OnCreated() => SceneObject.Get<CharacterTrigger>()!.OnCharacterEnter += Launch;

    /// <summary>
    /// The jump counts from half a cell past the pad, not from where the character touched it.
    /// EndOffsetY plays no part here.
    /// </summary>
    private void Launch(CharacterMotor motor) => motor.ForceJumpTo(Transform.Position.Z + WorldConstants.HalfCellDepth, Transform.Position.Y, _height, _targetSpeed);
}
