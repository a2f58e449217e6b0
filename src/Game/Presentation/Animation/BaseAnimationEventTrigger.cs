using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>A behaviour on a state that tells one listener of moments in it.</summary>
public abstract class BaseAnimationEventTrigger : StateBehaviour, ICharacterAnimationEventTrigger
{
    [Authored] protected bool _debug;
    protected ICharacterAnimationEventListener? _listener;

    public virtual void SetListener(ICharacterAnimationEventListener? listener)
    {
        if (_debug) EngineLog.Info($"Setting listener {listener}");
        _listener = listener;
    }
}

/// <summary>A moment of a state, in parts of its length.</summary>
[Authored]
public class AnimatorTimeEventInfo
{
    public float Time;
}

/// <summary>Announces one moment of a state, once a visit.</summary>
public sealed class AnimatorStateTimeEvent : BaseAnimationEventTrigger
{
    [Authored] private CharacterAnimationEventType _eventType;

    /// <summary>In lengths of the state. Above 1 lie its later rounds.</summary>
    [Authored] private float _triggerTime;

    /// <summary>If the state ends before its time, the moment comes then.</summary>
    [Authored] private bool _triggerOnEarlyExit = true;
    private bool _triggered;

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!AnimatorLayerUtility.IsLayerActive(animator, layer)) return;
        if (_triggered)
        {
            if (state.Time >= _triggerTime || animator.IsInTransition(layer)) return;
            _triggered = false; // a new visit
        }
        if (state.Time >= _triggerTime) Trigger();
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!_triggered && _triggerOnEarlyExit && AnimatorLayerUtility.IsLayerActive(animator, layer)) Trigger();
    }

    private void Trigger()
    {
        _triggered = true;
        _listener?.OnEventTriggered(_eventType);
    }
}
