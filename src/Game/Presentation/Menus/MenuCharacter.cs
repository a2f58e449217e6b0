/*
 * Dresses a menu model in a loaded outfit and keeps its animator, props, shadow and eyes in step
 * with it. A request stores its callbacks, and in some cases its pose choice, in fields and calls
 * Load; OnAssetsLoaded or OnAssetsFailed read them later, so a newer request replaces the
 * callbacks of one still under way. ShowOutfit is the one way onto the screen, for fresh loads as
 * well as for outfits already loaded, and it branches by Purpose. The Menu and Idle ways end in
 * Initialize, which has to follow a change of model or animator because it hands on what belongs
 * to the current one.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Geometry;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Effects;

namespace MAVRO.Presentation.Menus;

public enum PoseType { None, Scroll, Event, EventBreath }

/// <summary>A character on a screen: loads one outfit, shows it in a pose, and rides a board for those who want to buy it.</summary>
public sealed partial class MenuCharacter : BaseCharacterDisplay
{
    [Authored] private CharacterGraphics _characterGraphics;
    [Authored] private CharacterPropsController? _propsController;
    [Authored] private CharacterEffectsController? _effectController;
    [Authored] private ParticleSystem? _starParticles;
    [Authored] private Transform? _eyeFocusPoint;

    /// <summary>Shows the character below by itself, and tells <see cref="OnCharacterLoaded"/>.</summary>
    [Authored] private bool _initializeOnStart;
    [Authored] private string _characterBundle = "";
    [Authored] private string _outfitId = "default";

    /// <summary>Takes the place of the outfit's animations.</summary>
    [Authored] private AnimatorController? _customController;
    [Authored] private PoseType _defaultPose;
    [Authored] private bool _useUnlockIdles;

    private Vector3 _defaultPosition;
    private Quaternion _defaultRotation;
    private bool _hasCachedPosition, _usePoseAnimatorOnLoad;
    private Action? _successCallbackOnLoad, _errorCallbackOnLoad;
    private OutfitBaseConfig? _currentOutfit;

    public event Action? OnCharacterLoaded;

    /// <summary>The model has new animations.</summary>
    public Action? OnInitializeComplete { get; set; }

    /// <summary>The screen it stands on.</summary>
    [Authored] public MenuModelPlacement ScreenPlacement { get; set; }
    public CharacterGraphics CharacterGraphics => _characterGraphics;
    public CharacterPropsController? PropsController => _propsController;
    public CharacterEffectsController? EffectsController => _effectController;

    /// <summary>
    /// Hides the model while it loads, unlike LoadCharacterOutfits, which leaves the old outfit on
    /// view. ShowOutfit turns the renderers on again.
    /// </summary>
    public void LoadAndShowCharacter(string characterId, string? outfitId, OutfitVisualMode purpose, bool useOutfitPoseAnimator, Action? success = null, Action? error = null)
    {
        (_usePoseAnimatorOnLoad, _successCallbackOnLoad, _errorCallbackOnLoad) = (useOutfitPoseAnimator, success, error);
        // Only a null or empty id is replaced by the character's default outfit; a given id goes
        // to Load unchecked. The null-safe steps let the request go on even when the character
        // isn't known.
        if (string.IsNullOrEmpty(outfitId)) outfitId = GameDataManager.Instance.Characters?.GetCharacter(characterId)?.GetDefaultOutfitId() ?? "";
        _characterGraphics.SetRenderersEnabled(false);
        SetLoadingPurpose(purpose);
        Load(characterId, outfitId);
    }

    /// <summary>What is shown stays until the other outfit is there.</summary>
    public void LoadCharacterOutfit(string characterId, string outfitId, Action? success = null, Action? error = null) =>
        LoadCharacterOutfits(characterId, [outfitId], success, error);

    /// <summary>Shows the first one; the others wait for <see cref="ShowLoadedOutfit"/>.</summary>
    public void LoadCharacterOutfits(string characterId, IReadOnlyList<string> outfitIds, Action? success = null, Action? error = null)
    {
        (_successCallbackOnLoad, _errorCallbackOnLoad) = (success, error);
        // The pose choice isn't touched here, so the one from the last LoadAndShowCharacter or
        // ShowLoadedOutfit still holds when the outfit arrives.
        Load(characterId, outfitIds);
    }

    public bool ShowLoadedOutfit(string outfitId, bool useOutfitPoseAnimator)
    {
        // An outfit that isn't loaded gives false and changes nothing. Otherwise the switch is
        // done before the method returns, and neither load callback is raised.
        if (GetLoadedOutfit(outfitId) is not { } outfit) return false;
        // Set before ShowOutfit, since ShowInMenu reads it there.
        _usePoseAnimatorOnLoad = useOutfitPoseAnimator;
        ShowOutfit(outfit);
        return true;
    }

    public void ShowCustomAnimator(AnimatorController controller) => _characterGraphics.ApplyAnimatorController(controller);

    /// <summary>From the next <see cref="Initialize"/> on.</summary>
    public void AssignEyeFocusPoint(Transform? point) => _eyeFocusPoint = point;

    /// <summary>
    /// Read only when an outfit is shown for Idle; the one on view doesn't react until it is shown
    /// again.
    /// </summary>
    public void SetUseUnlockOutfitIdles(bool use) => _useUnlockIdles = use;

    public void SetVisible(bool visible)
    {
        // Switches the object of the graphics, whereas ShowOutfit switches this component's own
        // object and the renderers. The shadow belongs to the effects controller and has to be
        // told separately.
        _characterGraphics.SceneObject.Active = visible;
        if (visible) _effectController?.ShowShadow();
        else _effectController?.HideShadow();
    }

    public void TriggerUnlockOutfitIdles() => SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_UnlockOutfit);
    public void TriggerTopRunCelebration() => SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_CelebrationAnimation);
    public void TriggerHighScoreAnimation() => SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_HighscoreRunMain);
    public void SetAnimatorTrigger(int id) => _characterGraphics.Animator.SetTrigger(id);

    public void SetStarParticlesActive(bool on)
    {
        if (on) _starParticles?.Play();
        else _starParticles?.Stop();
    }

    /// <summary>To call after a change of the model or of its animations.</summary>
    public void Initialize()
    {
        // The behaviours are asked from the animator as it is now, so the list has to be fetched
        // again after its controller was swapped.
        _hoverboardAnimationSelectors = _characterGraphics.Animator.GetBehaviours<ConstrainedAnimationSelector>();
        _characterGraphics.InitializeAnimator();
        if (_propsController != null) _propsController.CharacterAttachPoints = _characterGraphics.AttachPoints;
        if (_effectController != null)
        {
            _effectController.CharacterAttachPoints = _characterGraphics.AttachPoints;
            // The shadow and all below it take the layer of the model's renderers, so that a
            // camera which picks by layer draws both or neither.
            _effectController.ShowShadow()?.SetLayerRecursively(_characterGraphics.RendererLayer);
        }
        // Only a living point is passed on; without one the model keeps the focus it has.
        if (_eyeFocusPoint.IsAlive()) _characterGraphics.AssignEyeFocusPoint(_eyeFocusPoint);
        OnInitializeComplete.Raise();
    }

    /// <summary>Lets go all that it loaded.</summary>
    public void CleanLoadRequest()
    {
        _propsController?.CleanLoadRequest();
        Clean();
    }

    protected override void OnCreated() => _characterGraphics.OnAnimationEventTriggered.Add(OnAnimationEvent);

    protected override void OnStarted()
    {
        // The lambda reads the event when the load has ended, so those who subscribe in the
        // meantime are told too. Passing the event itself would fix its subscribers at this
        // moment.
        if (_initializeOnStart && _characterBundle.Length > 0)
            LoadAndShowCharacter(_characterBundle, _outfitId, Purpose, useOutfitPoseAnimator: true, () => OnCharacterLoaded.Raise());
    }

    protected override void OnDestroyed() => CleanLoadRequest();

    protected override void OnAssetsLoaded(OutfitBaseConfig?[] outfits)
    {
        // An empty array or a null first entry shows nothing, yet success is raised all the same.
        // It comes after ShowOutfit, so the callback finds the model dressed.
        if (outfits.FirstOrDefault() is { } outfit) ShowOutfit(outfit);
        _successCallbackOnLoad.Raise();
    }

    protected override void OnAssetsFailed() => _errorCallbackOnLoad.Raise();

    private void ShowOutfit(OutfitBaseConfig outfit)
    {
        SceneObject.Active = true;
        _characterGraphics.SetRenderersEnabled(true);
        _currentOutfit = outfit;
        // Only the first two ways call Initialize themselves. The last one applies the outfit with
        // its own animator and reaches Initialize only through a custom controller.
        if (Purpose == OutfitVisualMode.Menu) ShowInMenu(outfit);
        else if (Purpose == OutfitVisualMode.Idle) ShowWaiting(outfit);
        else outfit.ApplyToCharacter(_characterGraphics, useOutfitAnimator: true, spawnProps: true);
        if (!_customController.IsAlive()) return;
        // Comes last because applying the outfit sets animations of its own, which this one has to
        // replace. Initialize must then run again for the new controller, so in Menu and Idle
        // OnInitializeComplete is raised twice for one outfit.
        _characterGraphics.ApplyAnimatorController(_customController);
        Initialize();
    }

    private void ShowInMenu(OutfitBaseConfig outfit)
    {
        outfit.ApplyToCharacter(_characterGraphics, _usePoseAnimatorOnLoad, spawnProps: true);
        // Without the pose animator the outfit's menu animations are used, or null for an outfit
        // that is no OutfitMenuConfig. With it, a trigger picks the pose; None and EventBreath
        // both end in the last case.
        if (!_usePoseAnimatorOnLoad) _characterGraphics.UseMenuAnimations((outfit as OutfitMenuConfig)?.MenuAnimator);
        else
            SetAnimatorTrigger(_defaultPose switch
            {
                PoseType.Scroll => CharacterAnimatorConstants.ParamTrigger_ScrollPose,
                PoseType.Event => CharacterAnimatorConstants.ParamTrigger_EventScreenPose,
                _ => CharacterAnimatorConstants.ParamTrigger_EventBreath,
            });
        if (ScreenPlacement != MenuModelPlacement.None) Place(outfit as OutfitMenuConfig);
        Initialize();
    }

    private void Place(OutfitMenuConfig? outfit)
    {
        var model = _characterGraphics.Transform;
        // The place is read once, before the first offset, and each later call starts from it. So
        // the offset of one outfit doesn't carry over to the next, and an outfit without menu data
        // stands at the default place.
        if (!_hasCachedPosition) (_defaultPosition, _defaultRotation, _hasCachedPosition) = (model.LocalPosition, model.LocalRotation, true);
        (model.LocalPosition, model.LocalRotation) = (_defaultPosition, _defaultRotation);
        outfit?.ApplyModelOffsetForScreen(ScreenPlacement, model);
    }

    private void ShowWaiting(OutfitBaseConfig outfit)
    {
        // Both are read before ApplyToCharacter, which may change them; afterwards there would be
        // nothing left to compare with.
        var (controller, index) = (_characterGraphics.Animator.Controller, _characterGraphics.OutfitIndex);
        outfit.ApplyToCharacter(_characterGraphics, useOutfitAnimator: true, spawnProps: true);
        // The trigger is sent only if the animator runs on with the same controller while the
        // outfit is another. Going from index 0 to 1 on one controller sends it; showing index 1
        // again, or getting a new controller, doesn't.
        if (_characterGraphics.Animator.Controller == controller && _characterGraphics.OutfitIndex != index)
            SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_OutfitChanged);
        Initialize();
        if (_useUnlockIdles) TriggerUnlockOutfitIdles();
    }
}
