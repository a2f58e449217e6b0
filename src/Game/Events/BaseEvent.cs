using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;

namespace MAVRO.Events;

/// <summary>What all events of the bus share: their id, and two warnings about listeners that do what nobody meant.</summary>
public abstract class BaseEvent(EventId eventId) : IBaseEvent
{
    public virtual EventId EventId { get; } = eventId;

    /// <summary>Whoever fails is reported, and the others still hear.</summary>
    internal static void Report(Delegate listener, Exception e) => Stage.Current.Failed(listener.Target as EngineObject, e);

    protected void WarnDuplicatedListener() => Warn($"{EventId} was added twice!");
    protected void WarnDoubleDispatching() => Warn($"{EventId} dispatched while dispatching!");

    private static void Warn(string text)
    {
        if (GameDataManager.Instance.General is { LogDuplicatedEventListeners: true }) CrashReportWrapper.LogVantorException(text);
        else EngineLog.Error(text);
    }
}

/// <summary>
/// Ordered listeners, each once. A dispatch walks a copy taken from a pool, so listeners may come and go meanwhile:
/// a removal counts at once, an addition from the next dispatch on. Components listen with <see cref="Component.Listen"/>.
/// </summary>
public abstract class ListenerEvent<TListener> : BaseEvent, IListenable<TListener> where TListener : Delegate
{
    private const int ProxyCount = 5, ProxyRoom = 10;

    /// <summary>One pool for each kind of listener: it grows to the deepest nesting there ever was.</summary>
    private static readonly Queue<List<TListener?>> _proxies = new(Enumerable.Range(0, ProxyCount).Select(_ => new List<TListener?>(ProxyRoom)));

    private readonly List<TListener> _listeners = new(4);
    private List<TListener?>? _currentProxy;

    private protected ListenerEvent(EventId eventId) : base(eventId) { }

    public virtual void AddListener(TListener listener)
    {
        _listeners.RemoveAll(static known => !IsThere(known));
        if (_listeners.Contains(listener)) WarnDuplicatedListener();
        else _listeners.Add(listener);
        Expect(_listeners.Count);
    }

    /// <summary>Makes room for so many listeners, in the copies too: neither their coming nor a dispatch then takes memory.</summary>
    public void Expect(int listeners)
    {
        var room = _listeners.EnsureCapacity(listeners);
        foreach (var proxy in _proxies) proxy.EnsureCapacity(room);
    }

    public virtual void RemoveListener(TListener listener)
    {
        _listeners.Remove(listener);
        if (_currentProxy?.IndexOf(listener) is >= 0 and var index) _currentProxy[index] = null;
    }

    void IListenable<TListener>.Add(TListener listener) => AddListener(listener);
    void IListenable.Remove(Delegate listener) => RemoveListener((TListener)listener);

    public bool HasListener(TListener listener) => _listeners.Contains(listener);

    public static List<TListener?> GetProxy() => _proxies.TryDequeue(out var proxy) ? proxy : new(ProxyRoom);

    public static void ReleaseProxy(List<TListener?> proxy)
    {
        proxy.Clear();
        _proxies.Enqueue(proxy);
    }

    /// <summary>The listeners to call, slot by slot. None if there are none, or if this event is being dispatched already.</summary>
    private protected List<TListener?>? Begin()
    {
        if (_listeners.Count == 0) return null;
        if (_currentProxy != null)
        {
            WarnDoubleDispatching();
            return null;
        }
        _currentProxy = GetProxy();
        foreach (var listener in _listeners)
            if (IsThere(listener)) _currentProxy.Add(listener);
        return _currentProxy;
    }

    private protected void End()
    {
        ReleaseProxy(_currentProxy!);
        _currentProxy = null;
    }

    /// <summary>The objects of a stage that has closed never said goodbye.</summary>
    private static bool IsThere(TListener listener) => listener.Target is not EngineObject owner || owner.IsAlive();
}
