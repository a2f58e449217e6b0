/*
 * Holds the parts of the model and connects them: when created, it hands the head's renderer and
 * the blend shape controls to the blink, eye and blend shape components. After that each update
 * tells the eye components whether a clip has taken the eyes over. Controllers are swapped through
 * ApplyAnimatorController, which tells its listeners, and events from animator states are passed
 * on once InitializeAnimator has registered this component with them.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Characters;

/// <summary>The root of a character model, in runs and in menus: puts outfits on it, and passes on what its animations announce.</summary>
public sealed partial class CharacterGraphics : Component, ICharacterGraphics, ICharacterAnimationEventListener
{
    [Authored] private Animator _animator;
    [Authored] private Rig _rig;
    [Authored] private SkinnedRenderer _mainRenderer, _headRenderer, _outfitRenderer;
    [Authored] private SkinnedRenderer? _springShoesRenderer, _jumpersRenderer;
    [Authored] private AnimatorController? _menuAnimatorController, _runAnimatorController;
    [Authored] private ModelAttachPoints _attachPoints;

    /// <summary>Clips move it to move the face.</summary>
    [Authored] private Transform? _blendShapeControlTransform;

    /// <summary>Clips lift it to take the eyes for themselves.</summary>
    [Authored] private Transform? _eyeControlSwitchTransform;
    [Authored] private BlendShapeListener? _headBlendShapeListener;
    [Authored] private CharacterBlinkController? _blinkController;
    [Authored] private CharacterEyeFocusController? _eyeFocusController;
    /// <summary>
    /// Used by ConfigureEyes when the outfit brings no live eye config of its own.
    /// </summary>
    [Authored] private CharacterEyesConfig? _defaultEyeConfig;
    private int _outfitIndex;

    public ListenerList<Action<CharacterAnimationEventType>> OnAnimationEventTriggered { get; } = new();
    public ListenerList<Action<AnimatorController>> OnAnimatorControllerChanged { get; } = new();

    public Animator Animator => _animator;
    public ModelAttachPoints AttachPoints => _attachPoints;
    public Transform? BlendShapeControlTransform => _blendShapeControlTransform;
    public Transform? EyeControlSwitchTransform => _eyeControlSwitchTransform;
    public CharacterBlinkController? BlinkController => _blinkController;
    public CharacterEyeFocusController? EyeFocusController => _eyeFocusController;
    /// <summary>
    /// The main renderer's layer stands for the whole character; props are put on it too.
    /// </summary>
    public LayerId RendererLayer => _mainRenderer.SceneObject.Layer;

    public int OutfitIndex
    {
        get => _outfitIndex;
        set
        {
            // Kept even without an animator, which is told the number only at the moment it is
            // set.
            _outfitIndex = value;
            _animator.OrNull()?.SetInt(CharacterAnimatorConstants.ParamInt_OutfitIndex, value);
        }
    }

    public void ApplyAnimatorController(AnimatorController? controller)
    {
        // Without a live controller the present one stays and no listener is called. Both Use
        // methods rely on this when neither an override nor their own controller is there.
        if (!controller.IsAlive()) return;
        _animator.Controller = controller;
        // Raised after the swap, so listeners already find the new controller on the animator.
        OnAnimatorControllerChanged.Raise(controller);
    }

    /// <summary>With the outfit's own animations, if it has any.</summary>
    public void UseRunAnimations(AnimatorController? overrideController = null) => ApplyAnimatorController(overrideController.OrNull() ?? _runAnimatorController);

    /// <inheritdoc cref="UseRunAnimations"/>
    public void UseMenuAnimations(AnimatorController? overrideController = null) => ApplyAnimatorController(overrideController.OrNull() ?? _menuAnimatorController);

    /// <summary>Listens to all that the animator's states announce.</summary>
    public void InitializeAnimator()
    {
        // Reaches the behaviours that the animator has at the time of the call.
        foreach (var trigger in _animator.GetBehaviours<BaseAnimationEventTrigger>()) trigger.SetListener(this);
    }

    public void PauseAnimator() => _animator.Speed = 0;
    /// <summary>
    /// Goes back to full speed, not to whatever speed was set before the pause.
    /// </summary>
    public void UnpauseAnimator() => _animator.Speed = 1;

    public void OnEventTriggered(CharacterAnimationEventType eventType) => OnAnimationEventTriggered.Raise(eventType);

    /// <summary>
    /// With neither a given nor a default config the eyes stay as they are.
    /// </summary>
    public void ConfigureEyes(CharacterEyesConfig? config) => (config.OrNull() ?? _defaultEyeConfig)?.ApplyToCharacter(this);

    public void AssignEyeFocusPoint(Transform? point) => _eyeFocusController.OrNull()?.AssignScreenFocusPoint(point);

    public void EnableEyeAnimations()
    {
        _blinkController.OrNull()?.EnableBlinkIfValid();
        // The component decides for itself: without settings or renderer it changes nothing, and
        // without an eye material on the head it switches itself off.
        _eyeFocusController.OrNull()?.EnableEyeFocusIfValid();
    }

    public void DisableEyeAnimations()
    {
        _blinkController.OrNull()?.DisableBlink();
        // Stops the updates but keeps settings, renderer and target, so EnableEyeAnimations can
        // start them again.
        if (_eyeFocusController.IsAlive()) _eyeFocusController.Enabled = false;
    }

    protected override void OnCreated()
    {
        // Read here, before SetMaterials can put another material on the shoes; ResetMaterials
        // would have nothing to return to otherwise.
        _springShoesMaterial = _springShoesRenderer.OrNull()?.SharedMaterial;
        _jumpersMaterial = _jumpersRenderer.OrNull()?.SharedMaterial;
        _headBlendShapeListener.OrNull()?.AssignController(_blendShapeControlTransform);
        _blinkController.OrNull()?.AssignMeshRenderer(_headRenderer);
        _blinkController.OrNull()?.AssignHeadBlendShapeListener(_headBlendShapeListener);
        // The eyes don't start by this alone, as they also need settings. ConfigureEyes brings
        // those, and whichever comes second switches them on.
        _eyeFocusController.OrNull()?.AssignMeshRenderer(_headRenderer);
    }

    protected override void OnUpdate()
    {
        // A control lifted to 1 hands the eyes to the clip, while 0 or exactly 0.5 leaves them to
        // the components.
        var areAnimated = _eyeControlSwitchTransform.IsAlive() && _eyeControlSwitchTransform.LocalPosition.Y > 0.5f;
        // The blink is told only if there is also a blend shape listener; the gaze doesn't depend
        // on one.
        if (_blinkController.IsAlive() && _headBlendShapeListener.IsAlive()) _blinkController.IsEyeBeingAnimated = areAnimated;
        if (_eyeFocusController.IsAlive()) _eyeFocusController.IsEyeBeingAnimated = areAnimated;
    }
}
