using MAVRO.Base.Logging;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Transitions;

/// <summary>Moves a screen in or out and says once when it is done. All run on unscaled time.</summary>
public abstract class Transition
{
    private AnimationTargets? _animationTargets;
    private bool _isDone;

    public event Action? OnDone;

    public virtual void Initialize(AnimationTargets? targets) => _animationTargets = targets;

    public void StartTransition()
    {
        if (_animationTargets.IsAlive())
        {
            DoTransition(_animationTargets);
            return;
        }
        const string Warning = "Trying to start transition without target";
        AppLegacyLoggers.Instance.UI.Warning(Warning);
        EngineLog.Warning(Warning);
        NotifyOnDone(); // whoever waits for it would block all input for ever
    }

    /// <summary>Stops where it is, without a report, if this kind can be stopped.</summary>
    public virtual void StopTransition() { }

    protected abstract void DoTransition(AnimationTargets targets);

    protected void NotifyOnDone()
    {
        if (_isDone) return;
        _isDone = true;
        OnDone?.Invoke();
    }
}
