/*
 * Slides the living targets that have a NormalizedPositionPropagator between (0, 0) and a spot one
 * canvas size to the side. Both kinds take that spot from Offset and hand it to Slide: showing
 * runs from Offset to zero, hiding from the present position to Offset. With Right, a panel enters
 * from (1, 0) and leaves to (1, 0).
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Tweens;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

public enum SlideDirection { Left, Right, Up, Down }

/// <summary>A transition of a set length.</summary>
public abstract class ScriptedTransitionConfig : TransitionConfig
{
    [Authored] protected float _time;
}

/// <summary>All targets slide in from one side, and out again.</summary>
public sealed class SlideTransitionConfig : ScriptedTransitionConfig
{
    [Authored] private SlideDirection _slideDirection;

    public SlideDirection SlideDirection => _slideDirection;

    public override Transition GetShowTransition() => new SlideShowTransition(_time, _slideDirection);
    public override Transition GetHideTransition() => new SlideHideTransition(_time, _slideDirection);
}

public abstract class SlideTransition(float time, SlideDirection direction) : TweenTransition
{
    /// <summary>In widths and heights of the canvas.</summary>
    protected Vector2 Offset
    {
        get
        {
            // Left and any value outside the enum share the return below, (-1, 0); only the latter
            // logs a warning.
            switch (direction)
            {
                case SlideDirection.Left: break;
                case SlideDirection.Right: return new(1, 0);
                case SlideDirection.Up: return new(0, 1);
                case SlideDirection.Down: return new(0, -1);
                default: AppLegacyLoggers.Instance.UI.Warning("SlideTransition did not get a direction, using left as a fallback."); break;
            }
            return new(-1, 0);
        }
    }

    /// <summary>Done with the first tween that ends: all take equally long.</summary>
    protected void Slide(AnimationTargets targets, Vector2? from, Vector2 to)
    {
        var slides = false;
        foreach (var target in targets.AllTargets)
        {
            if (target.OrNull()?.SceneObject.Get<NormalizedPositionPropagator>() is not { } position) continue;
            // Without a start the panel leaves from where it stands, so one hidden halfway through
            // its entrance doesn't jump.
            if (from is { } start) (position.XPositionNormalized, position.YPositionNormalized) = (start.X, start.Y);
            // Both axes run even if one has no way to go. Three panels make six tweens and so up
            // to six reports, of which NotifyOnDone lets only the first through.
            Add(Tween.To(position, static p => p.XPositionNormalized, static (p, value) => p.XPositionNormalized = value, to.X, time), NotifyOnDone);
            Add(Tween.To(position, static p => p.YPositionNormalized, static (p, value) => p.YPositionNormalized = value, to.Y, time), NotifyOnDone);
            slides = true;
        }
        if (slides) return;
        AppLegacyLoggers.Instance.UI.Warning($"Nothing slides: no target of '{targets.SceneObject.Name}' has a {nameof(NormalizedPositionPropagator)}.");
        // No tween was added, so nothing else would report, and whoever waits for OnDone would
        // hang.
        NotifyOnDone();
    }
}

public sealed class SlideShowTransition(float time, SlideDirection direction) : SlideTransition(time, direction)
{
    protected override void DoTransition(AnimationTargets targets) => Slide(targets, Offset, Vector2.Zero);
}

public sealed class SlideHideTransition(float time, SlideDirection direction) : SlideTransition(time, direction)
{
    protected override void DoTransition(AnimationTargets targets) => Slide(targets, null, Offset);
}
