namespace MAVRO.Engine;

/// <summary>An event that one can stop listening to without knowing its type.</summary>
public interface IListenable
{
    void Remove(Delegate listener);
}

/// <inheritdoc cref="IListenable"/>
public interface IListenable<TListener> : IListenable where TListener : Delegate
{
    void Add(TListener listener);
}

/// <summary>All that somebody listens to, ended in one go. A component has its own: <see cref="Component.Listen"/>.</summary>
public sealed class Listening
{
    private readonly List<(IListenable Source, Delegate Listener)> _all = [];

    public void To<TListener>(IListenable<TListener> source, TListener listener) where TListener : Delegate
    {
        source.Add(listener);
        _all.Add((source, listener));
    }

    public void End()
    {
        foreach (var (source, listener) in _all) source.Remove(listener);
        _all.Clear();
    }
}
