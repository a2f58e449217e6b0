namespace MAVRO.Events;

/// <summary>For code that knows an event by its id only. An id without an event is passed over in silence.</summary>
public sealed partial class EventProvider
{
    private const string NothingDispatched = "Invalid data type for event [{0}]. Expected  {1}. Nothing is dispatched";

    /// <summary>Events with a payload can't be dispatched this way: that is logged.</summary>
    public void TryDispatchEvent(EventId id)
    {
        if (!_eventMap.TryGetValue(id, out var found)) return;
        if (found is VantorEvent plain) plain.DispatchEvent();
        else _logger.WarningFormat(NothingDispatched, id, found.GetType().Name);
    }

    /// <summary>Events with a payload can be heard this way, but a typed listener is better: it is logged.</summary>
    public void TryAddListener(EventId id, VantorDelegate listener)
    {
        if (!_eventMap.TryGetValue(id, out var found)) return;
        if (found is VantorEvent plain)
        {
            plain.AddListener(listener);
            return;
        }
        _dataLessWrapper.AddListener(id, listener);
        _logger.WarningFormat("Invalid data type for event [{0}]. Expected  {1} - Adding to Wrapper", id, found.GetType().Name);
    }

    public void TryRemoveListener(EventId id, VantorDelegate listener)
    {
        if (!_eventMap.TryGetValue(id, out var found)) return;
        if (found is VantorEvent plain)
        {
            plain.RemoveListener(listener);
            return;
        }
        _dataLessWrapper.RemoveListener(id, listener);
        _logger.WarningFormat("Invalid data type for event [{0}]. Expected  {1} - Removing from Wrapper", id, found.GetType().Name);
    }

    public void TryDispatchEvent<T>(EventId id, T payload)
    {
        if (!_eventMap.TryGetValue(id, out var found)) return;
        if (found is VantorEvent<T> typed) typed.DispatchEvent(payload);
        else _logger.WarningFormat(NothingDispatched, id, found.GetType().Name);
    }

    public void TryAddListener<T>(EventId id, VantorDataDelegate<T> listener) => FindTyped<T>(id)?.AddListener(listener);

    public void TryRemoveListener<T>(EventId id, VantorDataDelegate<T> listener) => FindTyped<T>(id)?.RemoveListener(listener);

    public void RegisterDataLess<T>(VantorEvent<T> typed) => _dataLessWrapper.Register(typed);

    private VantorEvent<T>? FindTyped<T>(EventId id)
    {
        if (!_eventMap.TryGetValue(id, out var found)) return null;
        if (found is VantorEvent<T> typed) return typed;
        _logger.WarningFormat("Invalid data type. Got {0}, but expected {1}", typeof(T).Name, found);
        return null;
    }
}
