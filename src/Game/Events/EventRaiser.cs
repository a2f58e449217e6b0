namespace MAVRO.Events;

/// <summary>Dispatches an event that content chooses: wire a button or a clip to <see cref="RaiseEvent"/>.</summary>
public sealed class EventRaiser : Component
{
    [Authored] private EventId _eventId;

    [Authored]
    public void RaiseEvent()
    {
        if (_eventId != EventId.None) EventProvider.Instance.TryDispatchEvent(_eventId);
    }
}
