using MAVRO.Engine.Tweens;

namespace MAVRO.UI.Transitions;

/// <summary>A transition made of tweens. Stopping it leaves everything where it is.</summary>
public abstract class TweenTransition : Transition
{
    private readonly List<Tween> _activeTweeners = [];

    public override void StopTransition()
    {
        foreach (var tween in _activeTweeners) tween.Kill();
        _activeTweeners.Clear();
    }

    /// <param name="completed">Instead of waiting for all: called when this one has ended.</param>
    protected void Add(Tween tween, Action? completed = null)
    {
        _activeTweeners.Add(tween.Unscaled());
        tween.OnComplete(() =>
        {
            _activeTweeners.Remove(tween);
            if (completed != null) completed();
            else if (_activeTweeners.Count == 0) NotifyOnDone();
        });
    }
}
