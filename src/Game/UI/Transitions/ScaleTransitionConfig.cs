/*
 * Scales the default target up from a starting size and fades it in, or scales it down to 0. Both
 * kinds hand their tweens to TweenTransition through Add; with no living default target there is
 * nothing to add, so they report done themselves.
 */
using MAVRO.Engine.Tweens;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

/// <summary>The default panel grows and fades in, and shrinks away.</summary>
public sealed class ScaleTransitionConfig : TransitionConfig
{
    [Authored] private float _scaleTime = 1, _alphaTime = 1, _startingScale, _startingAlpha;
    [Authored] private Ease _easeIn = Ease.Linear;

    public override Transition GetShowTransition() => new ScaleShowTransition(_scaleTime, _alphaTime, _startingScale, _startingAlpha, _easeIn);
    public override Transition GetHideTransition() => new ScaleHideTransition(_scaleTime);
}

public sealed class ScaleShowTransition(float scaleTime, float alphaTime, float startingScale, float startingAlpha, Ease easeIn) : TweenTransition
{
    protected override void DoTransition(AnimationTargets targets)
    {
        if (targets.DefaultTarget is not { } panel || !panel.IsAlive())
        {
            NotifyOnDone();
            return;
        }
        // Set before the tween is made, so that it runs from here to 1; hiding sets no start and
        // shrinks from the present scale.
        panel.LocalScale = new(startingScale);
        Add(panel.ScaleTo(1, scaleTime).With(easeIn));
        // A panel without an AlphaPropagator only grows.
        if (panel.SceneObject.Get<AlphaPropagator>() is not { } alpha) return;
        alpha.Alpha = startingAlpha;
        Add(Tween.To(alpha, static a => a.Alpha, static (a, value) => a.Alpha = value, 1f, alphaTime).With(easeIn));
    }
}

public sealed class ScaleHideTransition(float scaleTime) : TweenTransition
{
    protected override void DoTransition(AnimationTargets targets)
    {
        if (targets.DefaultTarget is { } panel && panel.IsAlive()) Add(panel.ScaleTo(0, scaleTime));
        else NotifyOnDone();
    }
}
