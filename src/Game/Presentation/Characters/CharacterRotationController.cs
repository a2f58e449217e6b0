/*
 * Turns the model up to 45 degrees about its upright axis when a lane change starts, and back
 * within the same lane change. One tween is kept for the present model and restarted each time;
 * the end of a run stops it and sets the model straight.
 */
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.Characters;

/// <summary>Turns the character to where it changes lanes, and back.</summary>
public sealed class CharacterRotationController : Component
{
    private const float DefaultLaneChangeDuration = 0.23f, RotationAngle = 45;

    [Authored] private CharacterMotor _motor;
    [Authored] private CharacterMotorAbilities? _abilities;
    [Authored] private KeyCurve _ease = KeyCurve.Linear;
    private Transform? _characterRoot;
    private ValueTween<Quaternion>? _tweener;
    private Transform? _turned;

    public Transform? CharacterRoot
    {
        get
        {
            // Looked up when first needed and again once the model found before is gone.
            if (!_characterRoot.IsAlive()) _characterRoot = SceneObject.Get<CharacterGraphicsController>()?.ModelGraphics.OrNull()?.Transform;
            return _characterRoot;
        }
    }

    public void ResetTweener() => _tweener?.Kill();

    protected override void OnCreated()
    {
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChangeStarted);
        Listen(EventProvider.State_GameEndedRun, HandleRunEnded);
    }

    /// <summary>Quicker than the slowest run, the lean is shorter.</summary>
    private void OnLaneChangeStarted(int laneOffset)
    {
        // Standing still or moving backwards gives no turn, and the division below never meets a
        // speed of zero.
        if (CharacterRoot is not { } root || _motor.Velocity.Z <= 0) return;
        // With a lane change of 0.3 seconds at a minimum speed of 100, a speed of 200 gives 0.15
        // seconds.
        var duration = _abilities.IsAlive() ? _abilities.LaneChangeDuration * _abilities.MinSpeed / _motor.Velocity.Z : DefaultLaneChangeDuration;
        if (duration <= 0) return;
        // Half the time for each way, as the tween runs there and back. An offset of -1 turns to
        // -45 degrees.
        LeanOf(root).Restart(Rotation.FromAngles(new(0, laneOffset * RotationAngle, 0)), duration / 2);
    }

    /// <summary>One tween serves all lane changes of a model.</summary>
    private ValueTween<Quaternion> LeanOf(Transform root)
    {
        if (_turned == root) return _tweener!;
        // The tween of the former model is stopped before its reference is replaced; afterwards
        // nothing here could stop it.
        ResetTweener();
        (_turned, _tweener) = (root, root.TurnTo(Vector3.Zero, 0));
        _tweener.With(_ease).Repeat(2, backAndForth: true).OnComplete(StandStraight);
        return _tweener;
    }

    private void HandleRunEnded()
    {
        // Stopped first, or the tween would turn the model again after it was set straight.
        ResetTweener();
        StandStraight();
    }

    private void StandStraight()
    {
        if (CharacterRoot is { } root) root.Rotation = Quaternion.Identity;
    }
}
