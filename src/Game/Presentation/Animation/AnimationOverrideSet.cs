using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

public enum AnimationOverrideMode { None, OverrideController, SetLayerWeight }

/// <summary>How a power or a board changes the way a character moves: other clips for all its states, or a layer over them.</summary>
[Authored]
public sealed class AnimationOverrideSet
{
    private AnimationOverrideMode _overrideMode;
    private AnimatorController? _overrideController;
    private int _layerIndex;
    [NonSerialized] private SmoothLayerWeightSetter? _layerSetter;

    public void ApplyOverride(Animator animator, AnimatorController? defaultController)
    {
        if (_overrideMode == AnimationOverrideMode.SetLayerWeight) FadeLayer(animator, 1);
        else if (_overrideMode == AnimationOverrideMode.OverrideController) SetAnimatorController(animator, _overrideController);
    }

    public void RemoveOverride(Animator animator, AnimatorController? defaultController)
    {
        if (_overrideMode == AnimationOverrideMode.SetLayerWeight) FadeLayer(animator, 0);
        else if (_overrideMode == AnimationOverrideMode.OverrideController) SetAnimatorController(animator, defaultController);
    }

    /// <summary>Also while it fades in or out.</summary>
    public bool IsApplied(Animator animator) =>
        _overrideMode == AnimationOverrideMode.OverrideController ? animator.Controller == _overrideController : animator.GetLayerWeight(_layerIndex) > 0;

    /// <summary>All layers go on with the state of the first one, where it stands.</summary>
    private static void SetAnimatorController(Animator animator, AnimatorController? controller)
    {
        if (!animator.IsAlive() || !controller.IsAlive()) return;
        var state = animator.GetState();
        animator.Controller = controller;
        if (state is { } now) animator.Play(now.Id, -1, now.Time);
    }

    private void FadeLayer(Animator animator, float weight)
    {
        if (_layerSetter.OrNull()?.SceneObject != animator.SceneObject) // the set is shared, the animator may be another
            _layerSetter = animator.SceneObject.Get<SmoothLayerWeightSetter>();
        if (_layerSetter.IsAlive()) _layerSetter.SetWeight(_layerIndex, weight);
        else animator.SetLayerWeight(_layerIndex, weight);
    }
}
