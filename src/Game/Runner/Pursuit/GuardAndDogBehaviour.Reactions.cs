/*
 * Turns the character's motor events into what the pursuers do. A jump or dive is stored by Intend
 * and carried out by AwaitReaction when its time has come. Jump and Dive only set the animator and
 * _jumpVelocity; the height follows from that in UpdateMovement. Flight, stumble, recovery and
 * rewind change the distance through DoCatchupTween, where the latest call wins. Once _killed is
 * set, lane changes, jumps, dives and stumbles are ignored until a run setup or a revive clears
 * it.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Geometry;
using MAVRO.Engine.Animation;
using MAVRO.Events;
using MAVRO.Presentation.Animation;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Routes;
using MAVRO.Track.World;

namespace MAVRO.Runner.Pursuit;

public sealed partial class GuardAndDogBehaviour
{
    private FrameLoop? _waiting;
    private Reaction _reaction;
    /// <summary>
    /// A point in VantorTime, not a duration: set at time 10, with them 30 behind at speed 60, it
    /// is 10.5.
    /// </summary>
    private float _reactionTime;

    private enum Reaction { Jump, Dive }

    private void Listen()
    {
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChangeStarted);
        Listen(EventProvider.Motor_JumpStarted, OnJumpStarted);
        Listen(EventProvider.Motor_DiveStarted, OnDiveStarted);
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Motor_FlightStarted, OnFlightStarted);
        Listen(EventProvider.Motor_Stumble, OnStumble);
        Listen(EventProvider.Motor_StumbleRecovered, OnStumbleRecovered);
        Listen(EventProvider.Motor_Killed, HandleOnKilled);
    }

    private void OnLaneChangeStarted(int direction)
    {
        // A lane change is shown at once, without the delay that Intend adds, and is left out
        // while they are in the air.
        if (IsInAir || _killed || direction == 0) return;
        _guardAndDogGraphics.SetTrigger(direction < 0 ? CharacterAnimatorConstants.ParamTrigger_LaneChangeLeft : CharacterAnimatorConstants.ParamTrigger_LaneChangeRight);
    }

    private void OnJumpStarted(JumpEventData _)
    {
        if (IsInAir || _killed) return;
        Intend(Reaction.Jump);
    }

    private void OnDiveStarted()
    {
        // A dive is taken in the air too, and it replaces a jump that is still waiting.
        if (_killed) return;
        Intend(Reaction.Dive);
    }

    /// <summary>In place of what they were about to do.</summary>
    private void Intend(Reaction reaction)
    {
        (_reaction, _reactionTime) = (reaction, VantorTime.time + ReactionDelay);
        _waiting?.Start();
    }

    private bool AwaitReaction()
    {
        // True keeps the loop waiting for another frame, false ends it.
        if (VantorTime.time < _reactionTime) return true;
        if (_reaction == Reaction.Jump) Jump();
        else Dive();
        return false;
    }

    private void Jump()
    {
        _guardAndDogGraphics.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Jump);
        _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, true);
        var config = CharacterMotor.Config;
        // With the default factor and a JumpHeight of 20 they aim for 14, or for 17 onto a roof.
        _jumpVelocity = JumpUtils.InitialJumpVelocity(config.JumpHeight * (LandsOnRoof() ? OntoRoof : _relativeGuardJumpHeight), config.Gravity);
    }

    /// <summary>Onto a stall they jump nearly as high as the character, or they would run into it.</summary>
    private bool LandsOnRoof()
    {
        const float InAir = 0.6f, Least = 6, Most = 12;
        // The ray starts 12 above them and is 6 long, so it finds surfaces 6 to 12 higher, at the
        // spot they reach in 0.6 seconds. At speed 100 that is 60 ahead.
        var above = Transform.Position + new Vector3(0, Most, CharacterMotor.ForwardSpeedTarget * InAir);
        return RayCastHelper.Raycast(above, -Vector3.UnitY, Most - Least, Layers.Environment.Mask);
    }

    private void Dive()
    {
        _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, false);
        _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Falling, true);
        _jumpVelocity = CharacterMotor.Config.JumpDiveVelocityY;
    }

    /// <summary>What they were still about to do is dropped.</summary>
    private void OnLanded()
    {
        _followY.Value = _followY.Target = CharacterMotor.LastGroundedY;
        StopRoutines();
        _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, false);
        _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Falling, false);
    }

    private void OnFlightStarted(FlightMode _)
    {
        if (_guardAndDogGraphics.IsVisible) DoCatchupTween(_maxDistance, _characterFlyFallback, hideAfterwards: true);
    }

    private void OnStumble(DeathCause cause)
    {
        if (_tutorialSystem is { IsRunTutorialActive: true } || _killed) return;
        _guardAndDogGraphics.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Stumble);
        if (!cause.WasStumbling) EventProvider.Audio_GuardProximity.DispatchEvent();
        _guardAndDogGraphics.SetVisible(true);
        // Passing false also cancels a hide left pending by an earlier fall-back.
        DoCatchupTween(_minDistance, _catchupTime, hideAfterwards: false);
    }

    private void OnStumbleRecovered() => DoCatchupTween(_maxDistance, _catchupResetTime, hideAfterwards: true);

    private void OnTutorialRewind()
    {
        if (_guardAndDogGraphics.IsVisible) DoCatchupTween(_guardTutorialFallbackDistance, _catchupTime, hideAfterwards: false);
    }

    private void HandleOnKilled(DeathCause cause)
    {
        _killed = true;
        StopRoutines();
        Transform.LocalPosition += new Vector3(0, _feetY - _guardY, 0); // the last steps begin where they are seen
        // This has to come after the shift above, because it sets _feetY to _guardY. With _guardY
        // 20 and _feetY 8 the root goes down 12 and the graphics' offset returns to zero, so
        // nothing jumps on screen.
        StandStill();
        if (cause.IsHeadOn && cause.EntityType == _movingTrainType)
        {
            HandleOnHitByMovingTrain();
            return;
        }
        _guardAndDogGraphics.SetVisible(true);
        DoFinalCatchupTween(cause.DeathAnimation);
        if (cause.DeathAnimation != null) _guardAndDogGraphics.SetTrigger(Animator.IdOf(cause.DeathAnimation.Trigger));
    }
}
