/*
 * Places the root of the pursuers from a smoothed X, the height _guardY and a distance behind the
 * character's body. UpdateMovement does this while the character is alive, then lets MoveFeet
 * shift the visible graphics below the root. The reactions steer it only through shared fields:
 * _jumpVelocity for the height, and the distance, which DoCatchupTween changes over time. After a
 * death UpdateMovement returns early and a sequence moves the transforms instead. OnCreated must
 * have built the tween, and OnStarted must have found the character system, before a run is set up
 * or reset.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Base.Geometry;
using MAVRO.Base.Numbers;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;
using MAVRO.Missions.Tutorial;
using MAVRO.Presentation.Animation;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;
using MAVRO.Track.Themes;
using MAVRO.Track.World;

namespace MAVRO.Runner.Pursuit;

/// <summary>Keeps the pursuers at their distance behind the character. They do what it did, where it did it, and close in when it stumbles.</summary>
public sealed partial class GuardAndDogBehaviour : Component
{
    [Authored] private float _minDistance = 10;
    [Authored] private float _maxDistance = 30;

    /// <summary>Seconds to close in.</summary>
    [Authored] private float _catchupTime = 0.7f;

    /// <summary>Seconds to fall back.</summary>
    [Authored] private float _catchupResetTime = 1.5f;
    [Authored] private float _laneChangeSmoothTime = 0.1f;
    [Authored] private float _groundHeightSmoothTime = 0.3f;

    /// <summary>Times the character's own.</summary>
    [Authored] private float _relativeGuardJumpHeight = 0.7f;
    [Authored] private float _dogTrainFlyDelay = 0.2f;
    [Authored] private float _guardTrainFlyDelay = 0.8f;

    /// <summary>How far before the camera a train throws them.</summary>
    [Authored] private float _movingTrainHitCameraDistance = 32;
    [Authored] private float _trainHitCatchupTime = 0.2f;
    [Authored] private EntityType? _movingTrainType;
    [Authored] private float _characterFlyFallback = 0.2f;
    [Authored] private float _guardTutorialFallbackDistance = 65;
    [Authored] private float _deathRaycastDistance = 100;
    [Authored] private GuardAndDogGraphics _guardAndDogGraphics;

    private const float OntoRoof = 0.85f;
    private readonly SmoothFloat _followX = new(), _followY = new();
    private float _guardY, _jumpVelocity;
    private bool _killed;
    private bool _hidesAfterCatchup;
    private ValueTween<float>? _currentTween;
    private Tween? _sequence;
    private Vector3 _guardOriginalLocalPosition, _dogOriginalLocalPosition;
    private MainCharacterSystem? _characters;
    private TutorialSystem? _tutorialSystem;

    /// <summary>The character glides: a jump of theirs ends on the ground, not with its landing.</summary>
    public bool IsGliderAbilityActive { get; set; }

    /// <summary>
    /// The catch-up tween writes this. UpdateMovement turns it into Z and ReactionDelay into
    /// seconds, so closer pursuers also react sooner.
    /// </summary>
    private float CurrentDistanceToCharacter { get; set; }
    private CharacterMotor CharacterMotor => _characters!.MainCharacter!.Motor;
    private CharacterStumble CharacterStumble => _characters!.MainCharacter!.Stumble;

    /// <summary>Until they are where the character acted.</summary>
    private float ReactionDelay => CharacterMotor.ForwardSpeedTarget > 0 ? CurrentDistanceToCharacter / CharacterMotor.ForwardSpeedTarget : 0;
    /// <summary>
    /// The ground here is the smoothed height, so they land where _followY is at that moment, not
    /// at LastGroundedY.
    /// </summary>
    private bool IsInAir => _guardY > _followY.Value;

    /// <summary>A run begins with them close behind.</summary>
    public void EnterRunSetup()
    {
        _guardAndDogGraphics.SetVisible(true);
        _guardAndDogGraphics.SetTrigger(CharacterAnimatorConstants.ParamTrigger_RunStart);
        ResetGuardAndDogPosition(_minDistance);
        _killed = false;
    }

    /// <summary>Dressed for a city, they wait unseen.</summary>
    public void PrepareEnemies(ThemeConfig theme)
    {
        _guardAndDogGraphics.SetVisuals(theme);
        _guardAndDogGraphics.SetVisible(false);
        _guardAndDogGraphics.Transform.LocalPosition = Vector3.Zero;
    }

    public void ReviveReset()
    {
        ResetGuardAndDogPosition(_maxDistance);
        _guardAndDogGraphics.SetVisible(false);
        _killed = false;
    }

    public void ResetGuardAndDogPosition(float distance)
    {
        CurrentDistanceToCharacter = distance;
        Transform.LocalRotation = Quaternion.Identity;
        _followX.Value = CharacterMotor.WorldBodyCenterPosition.X;
        // Equal heights put them on the ground, and StandStill copies _guardY, so this comes
        // before it.
        _followY.Value = _guardY = 0;
        StandStill();
        if (_guardAndDogGraphics.GuardTransform is { } guard) guard.LocalPosition = _guardOriginalLocalPosition;
        if (_guardAndDogGraphics.DogTransform is { } dog) dog.LocalPosition = _dogOriginalLocalPosition;
        // A tween still running would overwrite the distance set above, or move the root again.
        KillTweens();
        UpdateMovement();
    }

    /// <summary>Nobody waits for the character at home, where it may have been caught a moment ago.</summary>
    public void ResetWorldPosition()
    {
        KillTweens();
        (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Hide();
    }

    /// <summary>
    /// A root at Z 1000 moved by 900 lands at 100. While the character lives, the next
    /// UpdateMovement computes Z anew anyway.
    /// </summary>
    public void WorldReposition(float amount) => Transform.LocalPosition -= new Vector3(0, 0, amount);

    /// <summary>Once a frame, after the character.</summary>
    public void UpdateMovement()
    {
        if (!CharacterStumble.IsAlive) return; // the last steps are a tween
        var (body, dt) = (CharacterMotor.WorldBodyCenterPosition, VantorTime.deltaTime);
        (_followX.Target, _followY.Target) = (body.X, CharacterMotor.LastGroundedY);
        _followX.Update();
        _followY.Update();
        // The first step of a jump starts on the ground, so it is taken at the full initial
        // velocity; gravity sets in one frame later.
        if (IsInAir) _jumpVelocity += CharacterMotor.Config.Gravity * dt;
        // The ground is the lower limit: from 10, at velocity -300 and a dt of 0.02, they would be
        // at 4, but with the ground at 5 they land there.
        _guardY = MathF.Max(_guardY + _jumpVelocity * dt, _followY.Value);
        if (IsGliderAbilityActive && !IsInAir) _guardAndDogGraphics.SetBool(CharacterAnimatorConstants.ParamBool_Jumping, false);
        Transform.LocalPosition = new(_followX.Value, _guardY, body.Z - CurrentDistanceToCharacter);
        MoveFeet(dt);
    }

    /// <summary>
    /// A killed _currentTween is kept, because DoCatchupTween restarts the same object.
    /// </summary>
    public void KillTweens()
    {
        _currentTween?.Kill();
        _sequence?.Kill();
    }

    protected override void OnCreated()
    {
        (_followX.Duration, _followY.Duration) = (_laneChangeSmoothTime, _groundHeightSmoothTime);
        _waiting = new(this, AwaitReaction);
        // Made once for all catch-ups and killed right away, so that nothing moves until
        // DoCatchupTween restarts it with a distance and a time. The hiding flag is read on
        // completion, so the latest call decides about it.
        _currentTween = Tween.To(this, static g => g.CurrentDistanceToCharacter, static (g, d) => g.CurrentDistanceToCharacter = d, 0f, 0);
        _currentTween.OnComplete(() => { if (_hidesAfterCatchup) Hide(); }).Kill();
    }

    protected override void OnStarted()
    {
        _characters = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        _tutorialSystem = SystemProvider.Instance.GetSystem<TutorialSystem>();
        if (_tutorialSystem != null) Listen(_tutorialSystem.PlayerRewindTriggered, OnTutorialRewind);
        // The last steps and the train move guard and dog themselves, not just the root, so their
        // places are kept for the next reset.
        _guardOriginalLocalPosition = _guardAndDogGraphics.GuardTransform?.LocalPosition ?? Vector3.Zero;
        _dogOriginalLocalPosition = _guardAndDogGraphics.DogTransform?.LocalPosition ?? Vector3.Zero;
        Listen();
        ThemeSystem.Instance.NotifyOnThemeLoaded(PrepareEnemies);
    }

    /// <summary>
    /// Undoes the registration in OnStarted, so that a destroyed component isn't called for a new
    /// theme.
    /// </summary>
    protected override void OnDestroyed() => ThemeSystem.Instance.UnNotifyOnThemeLoaded(PrepareEnemies);

    private void DoCatchupTween(float distance, float seconds, bool hideAfterwards)
    {
        _hidesAfterCatchup = hideAfterwards;
        _currentTween?.Restart(distance, seconds);
    }

    private void Hide() => _guardAndDogGraphics.SetVisible(false);

    /// <summary>Both end where the character lies, and turn round with it.</summary>
    private void DoFinalCatchupTween(DeathAnimationSet? way)
    {
        // Without an animation set the move takes no time and the turn is left out.
        var seconds = way?.CatchupTime ?? 0;
        KillTweens();
        var at = CharacterMotor.WorldPlacerPosition + (way?.StepBack ?? Vector3.Zero);
        // The nearest floor below the body sets the height, in place of the placer and StepBack;
        // with none in reach theirs stays.
        if (RayCastHelper.RaycastNearest(CharacterMotor.WorldBodyCenterPosition, -Vector3.UnitY, _deathRaycastDistance, Layers.Floors))
            at.Y = RayCastHelper.LastResult[0].Point.Y;
        var sequence = new Sequence(this).Append(Transform.MoveLocalTo(at, seconds));
        // Joined to the move, so root and figures arrive together. Their offsets go to zero, which
        // puts both on the same spot.
        if (_guardAndDogGraphics.GuardTransform is { } guard) sequence.Join(guard.MoveLocalTo(Vector3.Zero, seconds));
        if (_guardAndDogGraphics.DogTransform is { } dog) sequence.Join(dog.MoveLocalTo(Vector3.Zero, seconds));
        if (way != null) sequence.Interval(way.TurnDelay).Append(Transform.TurnTo(new(0, way.Turn, 0), way.TurnTime));
        _sequence = sequence;
    }

    private void HandleOnHitByMovingTrain()
    {
        if (!_guardAndDogGraphics.IsVisible) return;
        KillTweens();
        // Without a main camera the goal is taken from their own position.
        var camera = Stage.Current.Root.GetAllBelow<Camera>().Find(static camera => camera.IsMain)?.Transform.Position ?? Transform.Position;
        // With the camera at Z 200 and the default distance the goal is Z 232, at height 0.
        var goal = new Vector3(camera.X, 0, camera.Z + _movingTrainHitCameraDistance);
        var sequence = new Sequence(this);
        if (_guardAndDogGraphics.GuardTransform is { } guard) sequence.Append(guard.MoveTo(goal, _trainHitCatchupTime));
        if (_guardAndDogGraphics.DogTransform is { } dog) sequence.Join(dog.MoveTo(goal, _trainHitCatchupTime));
        _sequence = sequence;
        _guardAndDogGraphics.SetTriggersDelayed(CharacterAnimatorConstants.ParamTrigger_HitMovingTrain, _dogTrainFlyDelay, _guardTrainFlyDelay);
    }
}
