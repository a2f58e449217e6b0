using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Physics;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;

namespace MAVRO.Presentation.Effects;

/// <summary>A crash is felt by both: stars and dust fly where the character hit, and what it hit rocks.</summary>
public sealed class CrashBlow : Component
{
    private const float SteepestFloor = 0.8f;

    /// <summary>Whatever it shows bursts once.</summary>
    [Authored] private ParticleSystem[] _bursts = [];

    /// <summary>How far the top of a thing moves: high ones lean less.</summary>
    [Authored] private float _sway = 1.6f;
    [Authored] private float _swayTime = 0.6f;

    private CharacterMotor? _motor;

    protected override void OnCreated()
    {
        _motor = SceneObject.GetAbove<CharacterMotor>();
        Listen(EventProvider.Motor_Killed, Strike);
    }

    private void Strike(DeathCause cause)
    {
        foreach (var hit in _motor?.Collision.Hits ?? [])
        {
            if (hit.Normal.Y > SteepestFloor) continue;
            Transform.Position = hit.Point;
            Rock(hit.Collider);
            break;
        }
        foreach (var burst in _bursts) burst.Replay();
    }

    private void Rock(Collider solid)
    {
        var look = (solid.SceneObject.GetBelow<Renderer>()?.SceneObject ?? solid.SceneObject).Transform;
        var angle = float.RadiansToDegrees(_sway / MathF.Max(1, solid.Max.Y - solid.Transform.Position.Y));
        Tween.Punch(look, static look => look.LocalAngles, static (look, angles) => look.LocalAngles = angles, new(angle, 0, 0), _swayTime, swings: 5);
    }
}
