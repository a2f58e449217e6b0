namespace MAVRO.Base.Components;

/// <summary>Whoever is here now, each once, for those who share the asset.</summary>
public abstract class RuntimeSet<T> : DataAsset
{
    private readonly List<T> _elements = [];

    public int Count => _elements.Count;
    public IEnumerable<T> Elements => _elements;

    public void Add(T element)
    {
        if (!_elements.Contains(element)) _elements.Add(element);
    }

    public void Remove(T element) => _elements.Remove(element);
}

public sealed class SceneObjectRuntimeSet : RuntimeSet<SceneObject>;

/// <summary>Puts its object into a set while it is active.</summary>
public sealed class SceneObjectRuntimeSetElement : Component
{
    [Authored] private SceneObjectRuntimeSet? _runtimeSet;

    protected override void OnEnabled() => _runtimeSet?.Add(SceneObject);
    protected override void OnDisabled() => _runtimeSet?.Remove(SceneObject);
}
