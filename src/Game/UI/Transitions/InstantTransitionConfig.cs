/*
 * Ends a transition within the call that starts it: both kinds only report done and touch no
 * target, so listeners must be on OnDone before StartTransition.
 */
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

/// <summary>No movement at all.</summary>
public sealed class InstantTransitionConfig : TransitionConfig
{
    public override Transition GetShowTransition() => new InstantShowTransition();
    public override Transition GetHideTransition() => new InstantHideTransition();
}

public sealed class InstantShowTransition : Transition
{
    protected override void DoTransition(AnimationTargets targets) => NotifyOnDone();
}

public sealed class InstantHideTransition : Transition
{
    protected override void DoTransition(AnimationTargets targets) => NotifyOnDone();
}
