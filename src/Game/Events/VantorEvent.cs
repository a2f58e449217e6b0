namespace MAVRO.Events;

/// <summary>An event of the bus that says only that something happened.</summary>
public class VantorEvent(EventId eventId) : ListenerEvent<VantorDelegate>(eventId), IVantorEvent
{
    /// <summary>An exception of a listener ends the dispatch and reaches the caller; the event works on.</summary>
    public virtual void DispatchEvent()
    {
        if (Begin() is not { } listeners) return;
        try
        {
            for (var i = 0; i < listeners.Count; i++) listeners[i]?.Invoke();
        }
        finally { End(); }
    }
}

/// <summary>An event of the bus that hands a value to everybody who listens. Data-less listeners of its id are called first.</summary>
public class VantorEvent<T> : ListenerEvent<VantorDataDelegate<T>>, IVantorEvent<T>
{
    public VantorEvent(EventId eventId) : base(eventId) => EventProvider.Instance.RegisterDataLess(this);

    /// <inheritdoc cref="VantorEvent.DispatchEvent"/>
    public virtual void DispatchEvent(T data)
    {
        if (Begin() is not { } listeners) return;
        try
        {
            for (var i = 0; i < listeners.Count; i++) listeners[i]?.Invoke(data);
        }
        finally { End(); }
    }
}
