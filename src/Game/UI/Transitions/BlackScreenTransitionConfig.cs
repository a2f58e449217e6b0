/*
 * Changes a screen's alpha while a black wipe covers the window. Showing first sets the targets to
 * alpha 0, so that they aren't seen before the cover is closed, then Wipe sets 1 behind it; hiding
 * sets 0 behind it. Both end in Wipe, which reports done only after the black has gone again, or
 * at once when no IBlackScreen is set.
 */
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

/// <summary>The black wipe that can cover the whole window.</summary>
public interface IBlackScreen
{
    /// <summary>
    /// The implementer must call covered, since the alpha change, Hide and the done report all hang
    /// on it.
    /// </summary>
    void Show(float coverTime, float alphaTime, Action covered);
    void Hide(Action gone);
}

/// <summary>The screen changes behind a black wipe.</summary>
public sealed class BlackScreenTransitionConfig : TransitionConfig
{
    [Authored] private float _coverTime = 0.5f, _alphaTime = 0.25f;

    /// <summary>Set by the application shell. Without one the screen changes at once.</summary>
    public static IBlackScreen? BlackScreen { get; set; }

    public override Transition GetShowTransition() => new BlackScreenShowTransition(_coverTime, _alphaTime);
    public override Transition GetHideTransition() => new BlackScreenHideTransition(_coverTime, _alphaTime);
}

public sealed class BlackScreenShowTransition(float coverTime, float alphaTime) : BlackScreenTransition(coverTime, alphaTime)
{
    protected override void DoTransition(AnimationTargets targets)
    {
        SetAlpha(targets, 0);
        Wipe(targets, 1);
    }
}

public sealed class BlackScreenHideTransition(float coverTime, float alphaTime) : BlackScreenTransition(coverTime, alphaTime)
{
    protected override void DoTransition(AnimationTargets targets) => Wipe(targets, 0);
}

public abstract class BlackScreenTransition(float coverTime, float alphaTime) : Transition
{
    protected void Wipe(AnimationTargets targets, float alpha)
    {
        // Read once and kept for the callback, so the screen that was shown is the one hidden,
        // even if the property changes meanwhile.
        if (BlackScreenTransitionConfig.BlackScreen is not { } screen)
        {
            SetAlpha(targets, alpha);
            NotifyOnDone();
            return;
        }
        screen.Show(coverTime, alphaTime, () =>
        {
            SetAlpha(targets, alpha);
            screen.Hide(NotifyOnDone);
        });
    }

    protected static void SetAlpha(AnimationTargets targets, float alpha)
    {
        foreach (var target in targets.AllTargets)
            if (target.OrNull()?.SceneObject.Get<AlphaPropagator>() is { } propagator) propagator.Alpha = alpha;
    }
}
