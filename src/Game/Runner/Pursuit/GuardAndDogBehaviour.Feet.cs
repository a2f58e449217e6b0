using MAVRO.Base.Geometry;
using MAVRO.Track.World;

namespace MAVRO.Runner.Pursuit;

/// <summary>Their own height is that of the ground on which the character stood last: it stays up there until the character has landed. What is seen of them leaves a roof where it ends.</summary>
public sealed partial class GuardAndDogBehaviour
{
    /// <summary>They run down what is lower.</summary>
    private const float LeastDrop = 6;

    /// <summary>Above their own height, because a ramp rises towards them.</summary>
    private const float StepHeight = 8;
    private float _feetY, _feetVelocity;
    private bool _isDropping;

    private void MoveFeet(float dt)
    {
        if (!_guardAndDogGraphics.IsVisible)
        {
            StandStill();
            return;
        }
        if (!_isDropping && IsInAir && _jumpVelocity > 0) (_feetY, _feetVelocity) = (_guardY, _jumpVelocity);
        else Fall(dt);
        _guardAndDogGraphics.Transform.LocalPosition = new(0, _feetY - _guardY, 0);
    }

    private void Fall(float dt)
    {
        var ground = GroundBelow();
        _feetVelocity += CharacterMotor.Config.Gravity * dt;
        _feetY = MathF.Min(_feetY + _feetVelocity * dt, _guardY);
        if (_feetY > ground)
        {
            if (_isDropping || _feetY - ground < LeastDrop) return;
            _isDropping = true;
            _guardAndDogGraphics.Drop();
            return;
        }
        (_feetY, _feetVelocity) = (ground, 0);
        if (!_isDropping) return;
        _isDropping = false;
        _guardAndDogGraphics.Land();
    }

    private float GroundBelow()
    {
        var from = Transform.Position + new Vector3(0, StepHeight, 0);
        if (!RayCastHelper.RaycastNearest(from, -Vector3.UnitY, _deathRaycastDistance, Layers.Floors)) return _guardY;
        return MathF.Min(RayCastHelper.LastResult[0].Point.Y, _guardY);
    }

    /// <summary>They are seen where they are.</summary>
    private void StandStill()
    {
        (_feetY, _feetVelocity) = (_guardY, 0);
        _guardAndDogGraphics.Transform.LocalPosition = Vector3.Zero;
        if (!_isDropping) return;
        _isDropping = false;
        _guardAndDogGraphics.Land();
    }
}
