using MAVRO.Base.Clocks;

namespace MAVRO.Runner.Motor.States;

/// <summary>A jump from a pad: always the same way, so that what it leads to can be built.</summary>
public sealed class DeterministicJumpingState : PlacedState
{
    private float _speed, _jumpT, _startY, _startZ, _jumpHeight, _apexTime, _gravity;

    /// <param name="startZ">Ahead of the character nothing happens until it is there.</param>
    public void SetupJump(float startZ, float startY, float jumpHeight, float speed)
    {
        _gravity = Motor.Abilities.Gravity;
        _startZ = startZ;
        _startY = startY;
        _jumpHeight = jumpHeight;
        _speed = speed;
        _jumpT = (Motor.WorldPlacerPosition.Z - startZ) / speed;
        _apexTime = JumpUtils.JumpApexTime(jumpHeight, _gravity);
    }

    public override void OnBeforeMovement()
    {
        var dt = VantorTime.deltaTime;
        if (dt <= 0) return;
        _jumpT += dt;
        if (_jumpT < 0) return;
        Motor.ApplyLaneChangeVelocity();
        var onArc = _startY + JumpUtils.RelativeJumpY(_jumpT, _jumpHeight, _gravity);
        HeadFor(float.Lerp(Motor.WorldPlacerPosition.Y, onArc, Math.Clamp(2 * _jumpT, 0, 1)), _startZ + _jumpT * _speed, _speed, dt);
    }

    public override void OnAfterMovement(in ImpactFrameState impactState)
    {
        if (Motor.CheckFrontalImpact(impactState))
        {
            if (Motor.IsActive) Motor.SwitchState<FallingState>(); // or it died of it
            return;
        }
        if (_jumpT <= _apexTime || Motor.CheckFalling()) return;
        if (impactState.Bottom) Motor.SwitchState<RunningState>();
    }

    public override void OnWorldRepositioned(float amount) => _startZ -= amount;
}
