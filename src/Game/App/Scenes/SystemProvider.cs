using MAVRO.Base.Collections;

namespace MAVRO.App.Scenes;

/// <summary>Where the systems of the loaded scenes find each other: <c>SystemProvider.Instance.GetSystem&lt;PowerSystem&gt;()</c>.</summary>
public sealed class SystemProvider
{
    public static readonly SystemProvider Instance = new();

    private readonly Dictionary<Type, IGenericSystem> _systemDictionary = [];
    private readonly Dictionary<int, IGenericSystem> _systemintDictionary = new(new IntComparer());
    private int _idCounter;

    /// <summary>Throws if another system stands under this interface. The id is never used again.</summary>
    public int Register(IGenericSystem system)
    {
        _systemDictionary.Add(system.Interface, system);
        _systemintDictionary.Add(++_idCounter, system);
        return _idCounter;
    }

    /// <summary>Ends the system. By then it can't be found any more, not even by itself.</summary>
    public void Unregister(int id)
    {
        if (!_systemintDictionary.Remove(id, out var system)) throw new KeyNotFoundException($"There is no system {id}.");
        _systemDictionary.Remove(system.Interface);
        system.Destroy();
    }

    public T? GetSystem<T>() where T : class => (T?)_systemDictionary.GetValueOrDefault(typeof(T));

    public IGenericSystem? GetSystemById(int id) => _systemintDictionary.GetValueOrDefault(id);
}
