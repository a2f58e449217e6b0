namespace MAVRO.Engine;

/// <summary>A named node of a tree that carries components. A tree outside the stage is a template: it answers questions but never wakes.</summary>
public sealed class SceneObject : EngineObject
{
    internal static readonly ClassPlan Plan = ClassPlan.Of(typeof(SceneObject));
    private static readonly List<SceneObject> _none = [];
    private List<SceneObject> _children = _none;
    private Component[] _components;

    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, new Transform()) { }

    internal SceneObject(string name, SceneObject? parent, Transform transform) : this(name, [transform])
    {
        if (ContentLibrary.IsBuilding) throw new InvalidOperationException($"A constructor makes {name}, but constructors run for templates too: make it in OnCreated.");
        Join(parent ?? Stage.Current.Scene);
        Refresh();
    }

    /// <summary>Makes an object outside the stage.</summary>
    internal SceneObject(string name, Component[] components)
    {
        (Name, _components, Transform) = (name, components, (Transform)components[0]);
        foreach (var component in components) Own(component);
    }

    public override string Name { get; set; }
    [Authored] public string Tag { get; set; } = "";
    [Authored] public LayerId Layer { get; set; }
    public Transform Transform { get; }

    /// <summary>None only for templates. A destroyed object still knows its last parent.</summary>
    public SceneObject? Parent { get; private set; }

    /// <summary>Its own switch. It is set before any callback runs; setting what is set does nothing.</summary>
    [Authored] public bool Active { get; set { if (field == value) return; field = value; Refresh(); } } = true;
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Changing the children while walking them throws: walk by index from the end, or use <see cref="Clear"/>.</summary>
    public Children Children => new(_children);

    internal ReadOnlySpan<Component> Components => _components;

    /// <summary>Counts deactivations, so that a routine notices one even if the object is active again.</summary>
    internal int Deactivations { get; private set; }

    /// <summary>For a template: the version that a live reload put in its place.</summary>
    internal SceneObject? Newer { get; set; }

    /// <summary>In a template: made from another one, whose insides are only seen after its own name.</summary>
    internal bool IsEnclosed { get; set; }

    /// <summary>The top of a stage, the one object that is active without a parent.</summary>
    internal static SceneObject MakeRoot() => new("Root", [new Transform()]) { ActiveInHierarchy = true };

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        if (Transform is not UI.Rect && ClassPlan.Of(typeof(T)).IsFlat)
            throw new InvalidOperationException($"{typeof(T).Name} lies flat, but {Name} is a plain object: make it with Rect.Make.");
        Add(component);
        if (ActiveInHierarchy) component.SettleCreated();
        component.SettleEnabled();
        return component;
    }

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>Every component of a class or interface on this object, added to <paramref name="into"/>.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in _components)
            if (component is T found) into.Add(found);
    }

    /// <summary>The nearest one, on this object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>The first one, on this object or below it, depth first. Children switched off are passed over unless asked for.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        var found = Get<T>();
        for (var i = 0; i < _children.Count && found == null; i++)
            if (inactive || _children[i].Active) found = _children[i].GetBelow<T>(inactive);
        return found;
    }

    /// <summary>All of them in the same order, added to <paramref name="into"/> or to a new list.</summary>
    public List<T> GetAllBelow<T>(bool inactive = false, List<T>? into = null) where T : class
    {
        GetAll(into ??= []);
        foreach (var child in _children)
            if (inactive || child.Active) child.GetAllBelow(inactive, into);
        return into;
    }

    /// <summary>Moves the object under another one, or to the top of the scene. Its place in the world stays unless <paramref name="keepWorld"/> is off.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        parent ??= Stage.Current.Scene;
        if (parent == Parent) return;
        if (Parent == null) throw new InvalidOperationException($"{this} is a template: place a copy of it.");
        for (var o = parent; o != null; o = o.Parent)
            if (o == this) throw new InvalidOperationException($"{this} can't stand under its own child {parent}.");

        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);
        Parent._children.Remove(this);
        Join(parent);
        if (keepWorld) Transform.Place(position, rotation, scale);
        Refresh();
    }

    /// <summary>Moves the object among its siblings. An index past the end means last.</summary>
    public void SetSiblingIndex(int index)
    {
        Parent!._children.Remove(this);
        Parent._children.Insert(Math.Clamp(index, 0, Parent._children.Count), this);
    }

    /// <summary>Gone at once from look-ups, child counts and every reference; the callbacks follow at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDead) return;
        if (Parent == null) throw new InvalidOperationException($"{this} is a template: content owns it.");
        Parent._children.Remove(this);
        MarkDead();
        Stage.Current.Bury(this);
    }

    /// <summary>Destroys all children.</summary>
    public void Clear()
    {
        while (_children.Count > 0) _children[^1].Destroy();
    }

    /// <summary>Makes room for so many children: the first to come, perhaps in the middle of a run, then cost no memory.</summary>
    public void ExpectChildren(int count)
    {
        if (_children == _none) _children = new(count);
        else _children.EnsureCapacity(count);
    }

    /// <summary>Runs the created calls of an inactive tree now, so that its first activation is as cheap as all later ones. Pools fill up with it.</summary>
    public void Prepare()
    {
        Create();
        Anticipate();
    }

    /// <summary>Lets the engine's components here and below, also the hidden ones, take the memory that their first showing needs. No callback runs.</summary>
    public void Anticipate()
    {
        foreach (var component in _components) component.Anticipate();
        foreach (var child in _children) child.Anticipate();
    }

    internal void Add(Component component)
    {
        _components = [.. _components, component];
        Own(component);
    }

    internal void Remove(Component component) => _components = Array.FindAll(_components, c => c != component);

    /// <summary>Enters a tree without waking: a copy gets its fields and its place first.</summary>
    internal void Join(SceneObject parent)
    {
        Parent = parent;
        if (parent._children == _none) parent._children = [];
        parent._children.Add(this);
        Transform.Touch();
    }

    /// <summary>Follows a change of the own switch or of the parent.</summary>
    internal void Refresh()
    {
        var isActive = Active && !IsDead && Parent is { ActiveInHierarchy: true };
        if (isActive == ActiveInHierarchy) return;
        Mark(isActive);
        Stage.Current.Settle(this);
    }

    private void Create()
    {
        foreach (var component in _components) component.SettleCreated();
        foreach (var child in _children.ToArray())
            if (child.Active) child.Create();
    }

    private void Own(Component component)
    {
        component.SceneObject = this;
        component.Plan ??= ClassPlan.Of(component.GetType());
    }

    private void Mark(bool isActive)
    {
        ActiveInHierarchy = isActive;
        if (!isActive) Deactivations++;
        foreach (var child in _children)
            if (child.Active) child.Mark(isActive);
    }

    /// <summary>After the last callbacks: whoever still holds a part of it must not keep all of it in memory.</summary>
    internal void FallApart()
    {
        foreach (var child in _children) child.FallApart();
        (_children, Parent) = (_none, null);
    }

    internal void MarkDead()
    {
        (IsDead, ActiveInHierarchy) = (true, false);
        foreach (var component in _components) component.IsDead = true;
        foreach (var child in _children) child.MarkDead();
    }
}

/// <summary>The children of an object, in order.</summary>
public readonly struct Children(List<SceneObject> all)
{
    public int Count => all.Count;
    public SceneObject this[int index] => all[index];
    public List<SceneObject>.Enumerator GetEnumerator() => all.GetEnumerator();
}
