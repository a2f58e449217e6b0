/*
 * Translates what the motor announces into animator parameters, run speed and effects on the
 * ground. Listen connects the handlers, including those for mishaps and powers. IsRolling is
 * shared by several of them: a dive or roll sets it, and the end of the animation, a lane change
 * or getting free clears it. OnLand decides whether a board grinds, while jumps, rolls, falls and
 * lane changes stop the grinding.
 */
using MAVRO.Events;
using MAVRO.Presentation.Animation;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;

namespace MAVRO.Presentation.Characters;

public sealed partial class CharacterGraphicsController
{
    /// <summary>The ground of the street, not a tram or anything else that stands on it.</summary>
    public bool LandedOnGround => _motor.LastGroundEntityType is { } type && type == _entityTypes.Ground;

    /// <summary>
    /// The entity type decides if there is one: a type that is no train gives false, whatever the
    /// block says. Only without a type is the block's config compared.
    /// </summary>
    public bool LandedOnTrain => _motor.LastGroundEntityType is { } type
        ? type == _entityTypes.MovingTrain || type == _entityTypes.Train
        : _motor.LastGroundBlock.OrNull()?.Config is { } block && block == _animationConfig.TrainConfig;

    public void HideLandEffects() => SetGrind(false);

    /// <summary>It stands, and something below it does the running.</summary>
    public void Glide(bool on) => _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Gliding, on);

    /// <summary>Something carries it by the shoulders.</summary>
    public void Hang(bool on) => _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Hanging, on);

    private void Listen()
    {
        // Every handler here may run before an animator is there, so each one checks for it or
        // calls it with a null test.
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChanged);
        Listen(EventProvider.Motor_JumpStarted, OnJump);
        Listen(EventProvider.Motor_DiveStarted, OnDive);
        Listen(EventProvider.Motor_RollStarted, OnRoll);
        Listen(EventProvider.Motor_FallStarted, OnFallStarted);
        Listen(EventProvider.Motor_Landed, OnLand);
        Listen(EventProvider.Motor_FlightStarted, HandleOnFlightStarted);
        Listen(EventProvider.Motor_FlightFinished, HandleOnFlightFinished);
        Listen(EventProvider.Motor_Stumble, OnStumble);
        Listen(EventProvider.Motor_StumbleRecovered, OnStumbleRecovered);
        Listen(EventProvider.Motor_Killed, OnDeath);
        Listen(EventProvider.State_PlayerStartedRevive, OnRevive);
        Listen(EventProvider.Powerup_HeadstartIncreased, OnHeadstartIncreased);
        Listen(EventProvider.Powerup_StateChanged, OnPowerupStateChanged);
        Listen(EventProvider.Powerup_PogoStickDisabled, HandlePogostickDisabled);
        Listen(EventProvider.Pickups_PogoStick, HandlePogostickEnabled);
        Listen(EventProvider.Powerup_ScoreBoosterAdded, HandleScoreBoosterActivated);
        // This handler and the next source are taken from the fields as they are now, so effects
        // controller and motor have to be set before Listen runs.
        Listen(HoverboardPowerEffect.OnCrash, _effectsController.ShowHoverboardCrashEffect);
        Listen(_motor.OnWorldRepositioned, HandleOnWorldReset);
    }

    /// <summary>A new lane ends a roll, and it must be seen that a gate now hits. Only who turns back in the middle of both rolls on.</summary>
    private void OnLaneChanged(int direction)
    {
        // In the air only a jetpack shows lane changes. While the motor is still in RollingState
        // the roll is left alone; otherwise the flag and the dust of a roll end below.
        if (_animator == null || StopLaneChangingAnimation || (!_motor.Grounded && !JetpackActive) || _motor.CurrentState is RollingState) return;
        HandleRollingEnded();
        // A direction of 0 pulls no trigger, but has ended the roll and still stops the grinding.
        if (direction < 0) _animator.SetTrigger(CharacterAnimatorConstants.ParamTrigger_LaneChangeLeft);
        else if (direction > 0) _animator.SetTrigger(CharacterAnimatorConstants.ParamTrigger_LaneChangeRight);
        SetGrind(false);
    }

    private void OnJump(JumpEventData _)
    {
        SetGrind(false);
        // All four must hold: in the air, with a jump already counted, and neither board nor pogo
        // stick. A jump on a board in mid-air therefore shows the ordinary jump.
        var isDoubleJump = !_motor.Grounded && _motor.JumpCount > 0 && !HoverboardActive && !PogostickActive;
        _animator?.SetTrigger(isDoubleJump ? CharacterAnimatorConstants.ParamTrigger_DoubleJump : CharacterAnimatorConstants.ParamTrigger_Jump);
        SetAir(jumping: true, falling: false);
    }

    /// <summary>Down from the air, into a roll.</summary>
    private void OnDive()
    {
        // A dive and the roll that follows it can both arrive for one movement; the second must
        // not pull the trigger again.
        if (IsRolling) return;
        IsRolling = true;
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Roll);
    }

    private void OnRoll()
    {
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, false);
        SetGrind(false);
        OnDive();
    }

    private void OnFallStarted()
    {
        SetGrind(false);
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Falling, true);
        // On a board the flag keeps its value; HideHoverboard clears it when the rider gets off.
        if (!HoverboardActive) _animator?.SetBool(CharacterAnimatorConstants.ParamBool_SkipFall, false);
        if (PogostickActive) _effectsController.ShowPogostickEffects(false);
    }

    private void OnLand()
    {
        var landSpeed = _motor.LastImpactVelocity.Y;
        if (IsRolling && !HoverboardActive && LandedOnGround) _effectsController.ShowRollDirt();
        // Board and spring shoes run at speed 1, which must not be overwritten by a landing.
        if (!SpringShoesActive && !HoverboardActive) SetRunSpeed(SpeedModifier);
        _animator?.SetFloat(CharacterAnimatorConstants.ParamFloat_LandSpeed, landSpeed);
        SetAir(jumping: false, falling: false);
        // A soft landing leaves the grind as it was. With a threshold of 5, a landing at -8
        // decides anew and one at -3 changes nothing. A hard one grinds only on a board and on a
        // train.
        if (MathF.Abs(landSpeed) > _grindEffectSpeedThreshold) SetGrind(HoverboardActive && LandedOnTrain);
    }

    private void OnEventTriggered(CharacterAnimationEventType eventType)
    {
        if (eventType != _rollFinishedAnimationEvent) return;
        // If the motor doesn't end rolls by itself, the end of the animation ends them, so the
        // motor rolls as long as the picture does.
        if (!_motor.Config.EndRollAutomatically) _motor.CancelRolling();
        HandleRollingEnded();
    }

    /// <summary>Death may come in the middle of a roll: without this no later one would be seen.</summary>
    private void HandleRollingEnded()
    {
        IsRolling = false;
        _effectsController.HideRollDirt();
    }

    /// <summary>The dust would fly across the street.</summary>
    private void HandleOnWorldReset(float shift)
    {
        // Only the dust goes. The roll itself continues, so IsRolling stays set.
        if (IsRolling) _effectsController.HideRollDirt();
    }

    private void SetAir(bool jumping, bool falling)
    {
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, jumping);
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Falling, falling);
    }

    /// <summary>
    /// Speed 1 is used for board, springs and flight, and SpeedModifier on foot.
    /// </summary>
    private void SetRunSpeed(float speed) => _animator?.SetFloat(CharacterAnimatorConstants.ParamFloat_SpeedMultiplier, speed);

    /// <summary>
    /// Flag and effect change together, so the pose doesn't grind without sparks or the other way
    /// round.
    /// </summary>
    private void SetGrind(bool on)
    {
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_Grinding, on);
        if (on) _effectsController.ShowGrind();
        else _effectsController.HideGrind();
    }
}
