/*
 * Keeps listeners without a payload by event id: Register hooks a typed event, whose dispatch then
 * drops the payload and calls them.
 */
namespace MAVRO.Events;

/// <summary>Lets code hear of events whose payload it doesn't care for.</summary>
public sealed class DataLessEventWrapper
{
    private readonly Dictionary<EventId, EventWrapper> _wrappers = new(new EventIdComparer());

    public void Register<T>(IVantorEvent<T> typed)
    {
        var id = ((IBaseEvent)typed).EventId;
        // Each call makes a new closure that equals no earlier one, so registering an event twice
        // would call its listeners twice.
        typed.AddListener(_ => Dispatch(id));
    }

    public void AddListener(EventId id, VantorDelegate listener)
    {
        if (!_wrappers.TryGetValue(id, out var wrapper)) _wrappers[id] = wrapper = new();
        wrapper.Listeners += listener;
    }

    public void RemoveListener(EventId id, VantorDelegate listener)
    {
        if (_wrappers.TryGetValue(id, out var wrapper)) wrapper.Listeners -= listener;
    }

    public void Dispatch(EventId id)
    {
        if (_wrappers.TryGetValue(id, out var wrapper)) wrapper.Dispatch();
    }

    private sealed class EventWrapper
    {
        public event VantorDelegate? Listeners;

        public void Dispatch()
        {
            // Walks an immutable list, empty for null, so listeners added or removed meanwhile
            // count from the next dispatch.
            foreach (var listener in Delegate.EnumerateInvocationList(Listeners))
            {
                try { listener(); }
                catch (Exception e) { BaseEvent.Report(listener, e); }
            }
        }
    }
}
