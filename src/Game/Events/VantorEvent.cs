namespace MAVRO.Events;

/// <summary>An event of the bus that says only that something happened.</summary>
public class VantorEvent(EventId eventId) : ListenerEvent<VantorDelegate>(eventId), IVantorEvent
{
    public virtual void DispatchEvent()
    {
        if (Begin() is not { } listeners) return;
        try
        {
            for (var i = 0; i < listeners.Count; i++)
            {
                if (listeners[i] is not { } listener) continue;
                try { listener(); }
                catch (Exception e) { Report(listener, e); }
            }
        }
        finally { End(); }
    }
}

/// <summary>An event of the bus that hands a value to everybody who listens. Data-less listeners of its id are called first.</summary>
public class VantorEvent<T> : ListenerEvent<VantorDataDelegate<T>>, IVantorEvent<T>
{
    public VantorEvent(EventId eventId) : base(eventId) => EventProvider.Instance.RegisterDataLess(this);

    public virtual void DispatchEvent(T data)
    {
        if (Begin() is not { } listeners) return;
        try
        {
            for (var i = 0; i < listeners.Count; i++)
            {
                if (listeners[i] is not { } listener) continue;
                try { listener(data); }
                catch (Exception e) { Report(listener, e); }
            }
        }
        finally { End(); }
    }
}
