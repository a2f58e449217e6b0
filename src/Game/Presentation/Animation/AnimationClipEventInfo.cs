using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>A moment of a clip, in parts of its state's length.</summary>
[Authored]
public sealed class CharacterAnimationEventInfo : AnimatorTimeEventInfo, IComparable<CharacterAnimationEventInfo>
{
    public CharacterAnimationEventType EventType;

    public int CompareTo(CharacterAnimationEventInfo? other) => Time.CompareTo(other?.Time);
}

/// <summary>The moments of one clip, in any order. Of several at the same time, one is announced.</summary>
[Authored]
public sealed class AnimationClipEventInfo
{
    public AnimationClip Clip;

    /// <summary>A clip that shows less than this is silent.</summary>
    public float MinimumTriggerWeight = 1;
    public CharacterAnimationEventInfo[] Events = [];

    /// <summary>What is due when the state is left is still announced.</summary>
    public bool TriggerOnExit;

    [NonSerialized] private CharacterAnimationEventInfo[]? _runtimeEvents;
    [NonSerialized] private CharacterAnimationEventInfo? _nextEvent;
    [NonSerialized] private float _lastTriggeredEventTime;
    [NonSerialized] private bool _debug;

    /// <summary>The same moments, with nothing announced yet.</summary>
    public AnimationClipEventInfo Clone() => new() { Clip = Clip, MinimumTriggerWeight = MinimumTriggerWeight, Events = Events, TriggerOnExit = TriggerOnExit };

    public void Initialize(bool debug)
    {
        _runtimeEvents ??= [.. Events.Order()];
        _nextEvent = _runtimeEvents.Length > 0 ? _runtimeEvents[0] : null;
        _debug = debug;
    }

    public void Reset(float stateTime)
    {
        if (_debug) EngineLog.Info($"Resetting animation events for {Clip.Name} at {stateTime}");
        _lastTriggeredEventTime = 0;
    }

    public void Update(float stateTime, ICharacterAnimationEventListener? listener, float weight, bool isStateExit)
    {
        if (listener == null || _runtimeEvents == null) return;
        if (_debug) EngineLog.Info($"{stateTime}: Next event = {_nextEvent?.EventType.Name} at {_nextEvent?.Time}. weight {weight}");
        if (isStateExit ? !TriggerOnExit : weight < MinimumTriggerWeight) return;

        if (stateTime > 1 && Clip.Loops) stateTime -= MathF.Floor(stateTime);
        if (stateTime < _lastTriggeredEventTime) // a new round
        {
            _nextEvent = _runtimeEvents.Length > 0 ? _runtimeEvents[0] : null;
            _lastTriggeredEventTime = 0;
        }
        for (var fired = 0; _nextEvent is { } due && stateTime >= due.Time && fired < _runtimeEvents.Length; fired++)
        {
            _lastTriggeredEventTime = due.Time;
            if (_debug) EngineLog.Info($"{stateTime}: Triggering event = {due.EventType.Name} time({due.Time}). weight({weight}). State exit? {isStateExit}");
            listener.OnEventTriggered(due.EventType);
            _nextEvent = GetNextEvent();
        }
    }

    public CharacterAnimationEventInfo? GetNextEvent()
    {
        foreach (var next in _runtimeEvents!)
            if (next.Time > _lastTriggeredEventTime) return next;
        return null;
    }
}
