/*
 * Loads a chosen look onto the character model and keeps animator, props and effects in step with
 * it. ReloadCharacter notes the wanted board and upgrades and starts the load; OnAssetsLoaded then
 * assigns the outfit, asks the props controller for the board and schedules the success notice.
 * AssignCharacterOutfit rebuilds what depends on the model, animator and attach points first, and
 * ends in OnReset, which gives the look before a run. Props and effects place their things on the
 * model's attach points, so both controllers must be given these before anything is shown.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Tweens;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Boards;
using MAVRO.Presentation.Effects;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;

namespace MAVRO.Presentation.Characters;

/// <summary>The look of the run character: turns what happens to it into animation, props and effects.</summary>
public sealed partial class CharacterGraphicsController : BaseCharacterDisplay
{
    [Authored] private CharacterGraphics _modelGraphics;
    [Authored] private CharacterMotor _motor;
    [Authored] private CharacterStumble _stumble;
    [Authored] private CharacterAnimationConfig _animationConfig;
    [Authored] private CharacterPropsController _propsController;
    [Authored] private CharacterEffectsController _effectsController;
    [Authored] private EntityTypeReference _entityTypes;

    /// <summary>What the eyes look at before a run.</summary>
    [Authored] private Transform? _eyeFocusPoint;

    /// <summary>Landings slower than this don't change whether the board grinds.</summary>
    [Authored] private float _grindEffectSpeedThreshold = 20;

    /// <summary>A tram throws the character this far in front of the camera.</summary>
    [Authored] private float _movingTrainHitCameraDistance = 32;

    /// <summary>In seconds.</summary>
    [Authored] private float _movingTrainHitMoveTime = 0.5f;

    /// <summary>On the bow of a tram, and then for the turn towards whoever watches.</summary>
    [Authored] private float _slideOffDelay = 0.8f, _slideOffTime = 0.35f, _slideOffTurn = -165;
    [Authored] private CharacterAnimationEventType _rollFinishedAnimationEvent;

    private readonly GlobalBool _isInPlayState = VariableProvider.Instance.GetBool(BoolVariableId.IsInPlayState)!;
    /// <summary>
    /// The outfit assigned last. AssignCharacterOutfit compares with it, so loading the same outfit
    /// again neither rebuilds the animator nor resets the character.
    /// </summary>
    private ICharacterOutfitConfig? _currentOutfitConfig;
    /// <summary>
    /// Null until the first outfit is assigned, and again when a load brings no outfit, so code
    /// that may run at such times has to check it.
    /// </summary>
    private Animator? _animator;
    private AnimatorController? _defaultAnimatorController;
    private List<ConstrainedAnimationSelector> _animationSelectors = [];
    private SmoothLayerWeightSetter? _layerWeightSetter;
    private Routine? _notifyLoadedRoutine;
    private string[] _upgradesToLoad = [];
    private string _boardToLoad = "";
    /// <summary>
    /// Set by ReloadCharacter and used up by the next OnAssetsLoaded, together with the board and
    /// upgrades noted beside it.
    /// </summary>
    private bool _shouldAutoLoadBoard;

    /// <summary>A new look is shown, or could not be loaded.</summary>
    public ListenerList<Action<bool>> OnLoadingDone { get; } = new();

    public CharacterGraphics ModelGraphics => _modelGraphics;
    public CharacterPropsController PropsController => _propsController;
    public CharacterEffectsController EffectsController => _effectsController;
    public bool IsRolling { get; set; }

    /// <summary>Who zaps from lane to lane needs no steps.</summary>
    public bool StopLaneChangingAnimation { get; set; }

    private float SpeedModifier => _motor.SpeedModifier;

    public void ReloadSelectedCharacter() => ReloadCharacter(RunLook.Current);
    public void ReloadCharacter(RunLook look) => ReloadCharacter(look.Character, look.Outfit, look.Board, look.Upgrades);

    /// <summary>
    /// An empty boardId means that no board is loaded with the look; a board spawned earlier is not
    /// touched here.
    /// </summary>
    public void ReloadCharacter(string characterId, string outfitId, string boardId, string[] upgradeIds)
    {
        // The notice of an earlier load may still be waiting out its frames. Left running, it
        // would report success while the new look is still loading.
        _notifyLoadedRoutine?.Stop();
        (_shouldAutoLoadBoard, _upgradesToLoad, _boardToLoad) = (boardId.Length > 0, upgradeIds, boardId);
        SetLoadingPurpose(OutfitVisualMode.Run, OutfitVisualMode.Menu);
        Load(characterId, outfitId);
    }

    /// <summary>Puts the character into its look before a run.</summary>
    public void OnReset()
    {
        HandleRollingEnded();
        InterruptGuardCatchAnimation();
        var outfit = _currentOutfitConfig as ICharacterOutfitRunConfig;
        // An outfit that is missing or has no run configuration passes null for both, and the
        // props controller falls back on its own gadget and attach point.
        _propsController.ShowIdleGadget(true, outfit?.IdleGadgetTemplate, outfit?.IdleGadgetAttachPoint);
        _modelGraphics.EnableEyeAnimations();
        _effectsController.HideDizzyStars();
        _effectsController.ShowShadow();
        _effectsController.Reset();
        SetFlightState(false, FlightMode.Headstart);
        SetFlightState(false, FlightMode.Jetpack);
        SetPogostickState(false);
        SetGrind(false);
        BringModelBack();
        // Comes last, so that triggers and bools which the steps above may have set are cleared as
        // well.
        ResetAnimator();
    }

    public void PrepareForRun()
    {
        _effectsController.PrepareForRun();
        _propsController.PrepareForRun();
        SceneObject.Anticipate();
    }

    /// <summary>From standing to running. Returns how many seconds that takes.</summary>
    public float OnStartRunTransition()
    {
        // Without an animator nothing is triggered, yet the configured duration is still returned,
        // so a caller that waits for it keeps its timing.
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_RunStart);
        _effectsController.ShowShadow();
        _propsController.ShowIdleGadget(false);
        _modelGraphics.DisableEyeAnimations();
        return _animationConfig.StartTransitionDuration;
    }

    /// <summary>Back to where it belongs, after effects that took the model elsewhere.</summary>
    public void ReparentGraphics()
    {
        // The old world pose is dropped and the local one zeroed, so the model lands exactly on
        // this object whatever its pose under the other parent. Its scale is not set here.
        _modelGraphics.SceneObject.SetParent(SceneObject, keepWorld: false);
        (_modelGraphics.Transform.LocalPosition, _modelGraphics.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    public void SetTheme(ThemeConfig? theme) => _effectsController.SetTheme(theme);

    protected override void OnAssetsLoaded(OutfitBaseConfig?[] outfits)
    {
        // Only the first outfit counts. An empty array and a first entry of null both end as null,
        // which clears the animator and logs a warning.
        AssignCharacterOutfit(outfits is [{ } outfit, ..] ? outfit : null);
        if (_shouldAutoLoadBoard)
        {
            _shouldAutoLoadBoard = false;
            // HideHoverboard is the success callback and runs right after the spawn: the board is
            // ready but stays out of sight until somebody shows it.
            _propsController.LoadAndSpawnHoverboard(_boardToLoad, BoardPurpose.Run, _upgradesToLoad, HideHoverboard);
        }
        _notifyLoadedRoutine = Run(NotifyLoaded());
    }

    protected override void OnAssetsFailed() => OnLoadingDone.Raise(false);

    protected override void OnCreated()
    {
        Listen();
        ThemeSystem.Instance.NotifyOnThemeLoaded(SetTheme);
        UseAttachPoints(); // powers may start before the outfit is there
        Listen(_modelGraphics.OnAnimationEventTriggered, _propsController.OnAnimationEventTriggered);
    }

    protected override void OnDestroyed()
    {
        // Must name the same method as the registration in OnCreated, or the theme system would go
        // on calling a destroyed component.
        ThemeSystem.Instance.UnNotifyOnThemeLoaded(SetTheme);
        Clean();
    }

    /// <summary>
    /// Success is reported two frames after the outfit was assigned, not from within
    /// OnAssetsLoaded. The board has its own request and is not waited for.
    /// </summary>
    private IEnumerator<Wait> NotifyLoaded()
    {
        yield return Wait.Frames(2);
        OnLoadingDone.Raise(true);
    }

    private void AssignCharacterOutfit(ICharacterOutfitConfig? outfit)
    {
        if (outfit == null)
        {
            _animator = null;
            EngineLog.Warning("CharacterGraphicsController: No character outfit specified. Aborting");
            return;
        }
        if (outfit == _currentOutfitConfig) return;
        _currentOutfitConfig = outfit;
        // Asked to use the outfit's animator, so it has to run before the animator is read from
        // the model below.
        outfit.ApplyToCharacter(_modelGraphics, useOutfitAnimator: true, spawnProps: true);
        if (_eyeFocusPoint.IsAlive()) _modelGraphics.AssignEyeFocusPoint(_eyeFocusPoint);
        ReparentGraphics();
        _animator = _modelGraphics.Animator;
        // Goes before PrepareAnimator, which remembers the controller in use and collects its
        // behaviours.
        _modelGraphics.UseRunAnimations((outfit as ICharacterOutfitRunConfig)?.RunAnimator);
        PrepareAnimator();
        UseAttachPoints();
        _effectsController.HideAll();
        // Drops the idle gadget of the previous outfit. ShowIdleGadget makes a new one only if
        // none is alive, so without this OnReset would show the old gadget again.
        _propsController.CleanupCustomProps();
        OnReset();
    }

    private void UseAttachPoints() => _propsController.CharacterAttachPoints = _effectsController.CharacterAttachPoints = _modelGraphics.AttachPoints;

    /// <summary>
    /// Needs _animator to be set. Runs for each newly assigned outfit, so everything taken from the
    /// previous animator is replaced here.
    /// </summary>
    private void PrepareAnimator()
    {
        _defaultAnimatorController = _animator!.Controller;
        _layerWeightSetter = _animator.SceneObject.Get<SmoothLayerWeightSetter>();
        _animationSelectors = _animator.GetBehaviours<ConstrainedAnimationSelector>();
        foreach (var selector in _animationSelectors) selector.Reset(_animator);

        // Taken off and put on again because this runs once per outfit: otherwise each change
        // would add another call per event. In between, events raised by InitializeAnimator don't
        // reach OnEventTriggered.
        _modelGraphics.OnAnimationEventTriggered.Remove(OnEventTriggered);
        _modelGraphics.InitializeAnimator();
        _modelGraphics.OnAnimationEventTriggered.Add(OnEventTriggered);
        if (_currentOutfitConfig is not ICharacterOutfitRunConfig outfit) return;
        foreach (var trigger in _animator.GetBehaviours<CharacterAnimationEventTrigger>())
        {
            trigger.Initialize();
            // Defaults come first and the outfit's events are then laid over them in their order,
            // so overrides of an earlier outfit don't linger.
            trigger.ResetToDefaultEvents();
            foreach (var events in outfit.RunAnimatorStateEvents) trigger.OverrideEvents(events);
        }
    }

    private void ResetAnimator()
    {
        if (_animator == null) return;
        // Only triggers and bools are cleared. Other kinds of parameters keep their values, except
        // the speed multiplier, which goes back to 1 below.
        foreach (var parameter in _animator.Parameters)
        {
            if (parameter.Kind == ParameterKind.Trigger) _animator.ResetTrigger(parameter.Id);
            else if (parameter.Kind == ParameterKind.Bool) _animator.SetBool(parameter.Id, false);
        }
        _animator.SetFloat(CharacterAnimatorConstants.ParamFloat_SpeedMultiplier, 1);
        // Set after the loop, which would otherwise clear this trigger too.
        _animator.SetTrigger(CharacterAnimatorConstants.ParamTrigger_Reset);
    }

    private void BringModelBack()
    {
        // Tweens are stopped before the pose is zeroed, since a running one would move the model
        // away again.
        _modelGraphics.Transform.KillTweens();
        (_modelGraphics.Transform.LocalPosition, _modelGraphics.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
