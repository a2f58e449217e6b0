/*
 * Shows stumbles, deaths and revivals through animator triggers, moves of the model and effects.
 * The details of an impact are written to the animator before the trigger that needs them. A death
 * leads either to a throw at the camera or, if the cause brings an animation set, to a timed catch
 * by the guard. Both use the same routine field, so starting one stops the other, and GetFree ends
 * whichever is pending before the character runs again.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;
using MAVRO.Presentation.Animation;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;

namespace MAVRO.Presentation.Characters;

public sealed partial class CharacterGraphicsController
{
    /// <summary>
    /// The throw or the catch that is still under way. Each routine empties it in its last step.
    /// </summary>
    private Routine? _delayedGuardCatch;

    /// <summary>A lesson went wrong: the character falls, and runs again after some seconds.</summary>
    public void ShowFakeTutorialDeath(DeathCause cause, float delay)
    {
        if (_animator == null) return;
        TellImpact(_stumble.GetStumbleData(cause));
        _animator.SetTrigger(cause.WasStumbling ? CharacterAnimatorConstants.ParamTrigger_StumbleDeath : CharacterAnimatorConstants.ParamTrigger_Die);
        Run(RunAgain(delay));
    }

    private IEnumerator<Wait> RunAgain(float delay)
    {
        yield return Wait.Seconds(delay);
        // Clears both air flags first, so a fall that began in a jump doesn't leave them set for
        // the new run.
        SetAir(jumping: false, falling: false);
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_ForceRun);
    }

    private void OnStumble(DeathCause cause)
    {
        // A hit taken while already stumbling isn't shown here; OnDeath has a trigger of its own
        // for it.
        if (cause.WasStumbling || _animator == null) return;
        var data = _stumble.GetStumbleData(cause);
        // A minor stumble shows leaves. Of the others, only a frontal hit above or below the legs
        // goes without stars: frontal at the legs shows them, and so does one from the side.
        if (data.StumbleType == StumbleType.Minor) _effectsController.ShowBushLeaves();
        else if (data.HorizontalHit != HorizontalImpactType.Frontal || data.VerticalHit == VerticalImpactType.Legs) _effectsController.ShowDizzyStars();
        // Comes after the effects, so a bump against the boundary can still show stars while the
        // rider keeps the board's pose.
        if (data.StumbleType == StumbleType.Boundary && HoverboardActive) return; // a board only bumps
        TellImpact(data);
        _animator.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Stumble);
    }

    private void OnStumbleRecovered() => _effectsController.HideDizzyStars();

    private void OnDeath(DeathCause cause)
    {
        if (_animator == null) return;
        _effectsController.HideDizzyStars();
        // A cause without an entity type fails this test and dies the ordinary way. The train's
        // case returns early, so no impact is told and no guard comes.
        if (cause.IsHeadOn && cause.EntityType is { } type && type == _entityTypes.MovingTrain)
        {
            _animator.SetTrigger(CharacterAnimatorConstants.ParamTrigger_HitMovingTrain);
            ThrowAtCamera();
            return;
        }
        TellImpact(_stumble.GetStumbleData(cause));
        _animator.SetTrigger(cause.WasStumbling ? CharacterAnimatorConstants.ParamTrigger_StumbleDeath : CharacterAnimatorConstants.ParamTrigger_Die);
        if (!cause.DeathAnimation.IsAlive()) return; // nobody is there to catch
        _animator.SetTrigger(cause.DeathAnimation.Trigger);
        _delayedGuardCatch?.Stop();
        _delayedGuardCatch = Run(Catch(cause.DeathAnimation));
    }

    /// <summary>A tram carries the character towards whoever watches.</summary>
    private void ThrowAtCamera()
    {
        // Without a camera the model stays where it was hit, and no slide follows.
        if (Stage.Current.Part<Scenery>().MainCamera is not { } camera) return;
        var from = camera.Transform.Position;
        // Keeps the camera's X, goes down to height 0 and adds the distance to its Z. A camera at
        // (2, 5, -6) and a distance of 3 give (2, 0, -3).
        _modelGraphics.Transform.MoveTo(new(from.X, 0, from.Z + _movingTrainHitCameraDistance), _movingTrainHitMoveTime);
        _delayedGuardCatch?.Stop();
        _delayedGuardCatch = Run(SlideOff());
    }

    /// <summary>Then it slides off the bow, sits down and looks at whoever watches.</summary>
    private IEnumerator<Wait> SlideOff()
    {
        yield return Wait.Seconds(_slideOffDelay);
        _modelGraphics.Transform.TurnTo(new(0, _slideOffTurn, 0), _slideOffTime);
        _effectsController.ShowDizzyStars();
        _delayedGuardCatch = null;
    }

    private IEnumerator<Wait> Catch(DeathAnimationSet way)
    {
        var model = _modelGraphics.Transform;
        yield return Wait.Seconds(way.BounceDelay);
        // Ends moves still running on the model, which would pull against the step back.
        model.KillTweens();
        model.MoveLocalTo(way.StepBack, way.BounceTime);
        _effectsController.ShowDizzyStars();
        // CatchupTime counts from the start of the routine, not from the bounce. With a
        // BounceDelay of 0.2 and a CatchupTime of 1 this waits 0.8, and the guard arrives at 1.
        // CatchupTime must not be the smaller one.
        yield return Wait.Seconds(way.CatchupTime - way.BounceDelay);
        SetGuardCatchWeight(1, _animationConfig.CatchLayerWeightSmoothTime);
        yield return Wait.Seconds(way.TurnDelay);
        _effectsController.HideDizzyStars();
        model.TurnTo(new(0, way.Turn, 0), way.TurnTime);
        _delayedGuardCatch = null;
    }

    /// <summary>
    /// Stops the routine before the guard's layer goes to zero at once; a catch still pending would
    /// raise the layer again and turn a character that already runs.
    /// </summary>
    private void InterruptGuardCatchAnimation()
    {
        _delayedGuardCatch?.Stop();
        _delayedGuardCatch = null;
        _effectsController.HideDizzyStars();
        SetGuardCatchWeight(0, 0);
    }

    private void SetGuardCatchWeight(float weight, float duration)
    {
        // Without a live setter the weight jumps to its goal and the duration has no effect.
        if (_layerWeightSetter.IsAlive()) _layerWeightSetter.SetWeight(_animationConfig.GuardCatchLayer, weight, duration);
        else _animator?.SetLayerWeight(_animationConfig.GuardCatchLayer, weight);
    }

    /// <summary>Where it fell or was caught, ready to run.</summary>
    public void StandUp()
    {
        GetFree();
        _animator?.Play("Start");
    }

    /// <summary>
    /// Common ground of StandUp and OnRevive, called before they start an animation.
    /// </summary>
    private void GetFree()
    {
        HandleRollingEnded();
        BringModelBack();
        InterruptGuardCatchAnimation();
    }

    private void OnRevive()
    {
        GetFree();
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_RunStart);
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Roll);
        _effectsController.ShowReviveEffect();
        _stumble.Revive();
    }

    private void TellImpact(StumbleData data)
    {
        // Callers have checked the animator. The enums go over as plain numbers, so renumbering
        // their members changes what the animator's conditions see.
        _animator!.SetInt(CharacterAnimatorConstants.ParamInt_StumbleType, (int)data.StumbleType);
        _animator.SetInt(CharacterAnimatorConstants.ParamInt_HorizontalHit, (int)data.HorizontalHit);
        _animator.SetInt(CharacterAnimatorConstants.ParamInt_VerticalHit, (int)data.VerticalHit);
    }
}
