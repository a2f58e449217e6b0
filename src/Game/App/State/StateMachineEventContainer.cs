/*
 * Listens on the event bus for the events that a subclass names and keeps a count for each.
 * Dispatches only raise the counts; the state machine asks for them after its update and settles
 * them when it leaves a state.
 */
using MAVRO.Events;

namespace MAVRO.App.State;

/// <summary>Counts the events that a machine acts on. What happens while no connection waits for it stays counted.</summary>
public abstract class StateMachineEventContainer : Component
{
    private readonly Dictionary<EventId, int> _triggeredCount = new(new EventIdComparer());
    private EventEntry[] _entries = [];

    protected abstract EventId[] GetEvents();

    protected override void OnCreated() => _entries = [.. GetEvents().Select(id => new EventEntry(id, HandleEventTriggered))];

    protected override void OnDestroyed()
    {
        foreach (var entry in _entries) entry.Destroy();
        _triggeredCount.Clear();
    }

    public void HandleEventTriggered(EventId id) => _triggeredCount[id] = _triggeredCount.GetValueOrDefault(id) + 1;

    /// <summary>
    /// Asking doesn't use up the count. Only a reset, Forget or the teardown clears it.
    /// </summary>
    public bool HasTriggered(EventId id) => _triggeredCount.GetValueOrDefault(id) > 0;

    public void Forget() => _triggeredCount.Clear();

    public void ResetFrom<T>(List<T> connections) where T : IStateMachineConnection
    {
        // Sets the count to zero however high it was, so three dispatches of one event are settled
        // together.
        foreach (var connection in connections) _triggeredCount[connection.EventId] = 0;
    }

    private sealed class EventEntry
    {
        private readonly EventId _eventId;
        private Action<EventId>? _callback;

        public EventEntry(EventId eventId, Action<EventId> callback)
        {
            (_eventId, _callback) = (eventId, callback);
            EventProvider.Instance.TryAddListener(eventId, OnEvent);
        }

        public void Destroy()
        {
            EventProvider.Instance.TryRemoveListener(_eventId, OnEvent);
            // A call that still arrives after this finds no callback and counts nothing.
            _callback = null;
        }

        private void OnEvent() => _callback?.Invoke(_eventId);
    }
}
