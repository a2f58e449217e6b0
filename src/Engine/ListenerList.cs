namespace MAVRO.Engine;

/// <summary>
/// An event that anybody may hear: <c>public ListenerList&lt;Action&gt; Changed { get; } = new();</c>, with <see cref="Component.Listen"/>.
/// A plain one, which makes a new delegate whenever a listener comes or goes, is for what content wires, and for parts that only their owner hears.
/// </summary>
public sealed class ListenerList<TListener>(int room = 8) : IListenable<TListener> where TListener : Delegate
{
    private readonly List<TListener> _all = new(room), _calling = new(room);

    public void Add(TListener? listener)
    {
        if (listener == null) return;
        _all.Add(listener);
        _calling.EnsureCapacity(_all.Capacity);
    }

    public void Remove(TListener? listener)
    {
        if (listener != null && _all.LastIndexOf(listener) is >= 0 and var last) _all.RemoveAt(last);
    }

    public bool HasListeners => _all.Count > 0;

    public void Clear() => _all.Clear();

    void IListenable.Remove(Delegate listener) => Remove((TListener)listener);

    /// <summary>As with a plain event, those hear who were there when it began.</summary>
    internal void Call<T>(Action<TListener, T> call, T payload)
    {
        var (start, count) = (_calling.Count, _all.Count); // a listener may raise it again: that call works above ours
        _calling.AddRange(_all);
        for (var i = 0; i < count; i++) call(_calling[start + i], payload);
        _calling.RemoveRange(start, count);
    }
}
