/*
 * Brings panels in or out by firing a trigger in each panel's own animator and waiting for the
 * clips to report back. Initialize must run before the transition starts: it pairs each target's
 * Animator with its AnimationTargetEvents and subscribes to the done event that the in or out
 * subclass picks through Hook. DoTransition fires the triggers, and Finish takes each pair off the
 * shared list as its event arrives. The transition is done when that list is empty, or when a time
 * limit empties it.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Tweens;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

/// <summary>The name of a trigger in the animators of panels.</summary>
public sealed class AnimatorTransitionTrigger : DataAsset
{
    [Authored] private string _trigger = "";

    public string Trigger => _trigger;
}

/// <summary>The animators of the panels bring them in and out.</summary>
public sealed class AnimatorTransitionConfig : TransitionConfig
{
    [Authored] private AnimatorTransitionTrigger _inTrigger, _outTrigger;

    public override Transition GetShowTransition() => new AnimateInTransition(_inTrigger.Trigger);
    public override Transition GetHideTransition() => new AnimateOutTransition(_outTrigger.Trigger);
}

public sealed class AnimateInTransition(string trigger) : AnimatorTransition(trigger, "InstantInTrigger")
{
    protected override void Hook(AnimationTargetEvents events, Action done) => events.OnAnimateInDone += done;
    protected override void Unhook(AnimationTargetEvents events, Action done) => events.OnAnimateInDone -= done;
}

public sealed class AnimateOutTransition(string trigger) : AnimatorTransition(trigger, "InstantOutTrigger")
{
    protected override void Hook(AnimationTargetEvents events, Action done) => events.OnAnimateOutDone += done;
    protected override void Unhook(AnimationTargetEvents events, Action done) => events.OnAnimateOutDone -= done;
}

/// <summary>Waits until a clip on each panel says that it is through.</summary>
public abstract class AnimatorTransition(string trigger, string fallbackTrigger) : Transition
{
    /// <summary>A clip without its closing call must not lock the player out.</summary>
    private const float LongestSeconds = 5;

    private readonly List<AnimatorAndEventPair> _animators = [];
    private Tween? _limit;

    public override void Initialize(AnimationTargets? targets)
    {
        base.Initialize(targets);
        var log = AppLegacyLoggers.Instance.UI;
        // A null or destroyed target set gives no pairs here, and StartTransition then reports
        // done without calling DoTransition.
        foreach (var target in targets.OrNull()?.AllTargets ?? [])
        {
            if (!target.IsAlive()) continue;
            var (animator, events) = (target.SceneObject.Get<Animator>(), target.SceneObject.Get<AnimationTargetEvents>());
            if (animator == null) log.Warning("Unable to find Animatior component, panels using animations for transitioning should have an Animator component! No animation will be played.");
            if (events == null) log.Warning("Unable to find PanelAnimationEvents, panels using animations for transitioning should have a PanelAnimationEvents component!  No animation will be played.");
            // A pair needs both halves: without the events its end would be known only by the time
            // limit, so the panel is left out and the others go on.
            if (animator == null || events == null) continue;

            animator.Enabled = true;
            var pair = new AnimatorAndEventPair(animator, events, fallbackTrigger);
            pair.TryUpdateTriggerHash(trigger);
            // Set after construction because the closure needs the pair itself. The delegate is
            // kept, since Unhook must remove the same one that Hook added.
            pair.OnDoneDelegate = () => Finish(pair);
            _animators.Add(pair);
            Hook(events, pair.OnDoneDelegate);
        }
    }

    protected abstract void Hook(AnimationTargetEvents events, Action done);
    protected abstract void Unhook(AnimationTargetEvents events, Action done);

    protected override void DoTransition(AnimationTargets targets)
    {
        if (_animators.Count == 0)
        {
            NotifyOnDone();
            return;
        }
        // Walks a copy, because a clip may report done while its trigger is set, and Finish then
        // removes the pair from the list.
        foreach (var pair in _animators.ToArray()) pair.SetTriggerInAnimator();
        if (_animators.Count == 0) return; // all were through at once
        // Say two of three panels report after 0.4 and 0.9 seconds and the third never does: at 5
        // seconds the loop finishes the third, which empties the list and reports done.
        _limit = new Sequence().Interval(LongestSeconds).Unscaled().OnComplete(() =>
        {
            while (_animators.Count > 0) Finish(_animators[^1]);
        });
    }

    private void Finish(AnimatorAndEventPair pair)
    {
        // A pair counts once: a second call for it, from its event or from the limit, stops here.
        if (!_animators.Remove(pair)) return;
        if (pair.Animator.IsAlive()) pair.Animator.Enabled = false;
        Unhook(pair.Events, pair.OnDoneDelegate!);
        if (_animators.Count > 0) return;
        _limit?.Kill();
        NotifyOnDone();
    }
}

/// <summary>A panel that its animator moves in or out.</summary>
public sealed class AnimatorAndEventPair(Animator animator, AnimationTargetEvents events, string fallbackTrigger)
{
    /// <summary>
    /// Begins as the fallback's id, so a trigger name that no parameter bears still leaves
    /// something to fire.
    /// </summary>
    private int _triggerHash = Animator.IdOf(fallbackTrigger);

    public Animator Animator => animator;
    public AnimationTargetEvents Events => events;
    public Action? OnDoneDelegate { get; set; }

    public void TryUpdateTriggerHash(string trigger)
    {
        foreach (var parameter in animator.Parameters)
        {
            if (parameter.Name != trigger) continue;
            _triggerHash = parameter.Id;
            return;
        }
        AppLegacyLoggers.Instance.UI.WarningFormat("AnimatorTransition was unable to match the parsed in trigger {0} to a parameter in the related animator. Will transition instant as fallback.", trigger);
    }

    /// <summary>The panel stands at the start of its way at once, for it may be drawn before the animators' next turn.</summary>
    public void SetTriggerInAnimator()
    {
        animator.SetTrigger(_triggerHash);
        animator.Advance(0);
    }
}
