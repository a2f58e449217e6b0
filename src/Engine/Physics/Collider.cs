using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>A solid or, with <see cref="IsTrigger"/>, a volume that notices who comes in. It follows its object; while it is not enabled, nothing meets it.</summary>
public abstract class Collider : Component
{
    private CollisionWorld? _world;
    private Action? _follow;
    private Volume _volume;

    /// <summary>In the space of its object.</summary>
    [Authored] public Vector3 Center { get; set { field = value; Reshape(); } }

    /// <summary>Stops nobody. Components of its object that are an <see cref="ITriggerListener"/> hear of characters coming and leaving.</summary>
    [Authored] public bool IsTrigger { get; set; }

    /// <summary>For a trigger that wanders, like a magnet: it also notices colliders that are no characters.</summary>
    [Authored] public bool SensesAll { get; set { field = value; _world?.Enlist(this); } }

    /// <summary>The lower corner of the upright box around it, in the world.</summary>
    public Vector3 Min => Volume.Min;
    public Vector3 Max => Volume.Max;

    internal ref readonly Volume Volume
    {
        get
        {
            if (_world == null || HasMoved) _volume = Measure(Transform);
            return ref _volume;
        }
    }

    /// <summary>The world has yet to put it in its new place.</summary>
    internal bool HasMoved { get; set; }
    internal ColliderPlace Place = new();

    /// <summary>Authored values changed: measures anew.</summary>
    protected void Reshape() => _world?.Follow(this);

    protected internal override void OnFieldsChanged() => Reshape();

    protected internal override void OnCreated() => Anticipate();

    protected internal override void OnEnabled()
    {
        _world = Stage.Current.Part<CollisionWorld>();
        _world.Add(this);
        Transform.Changed += _follow;
    }

    protected internal override void OnDisabled()
    {
        Transform.Changed -= _follow;
        _world?.Remove(this);
        _world = null;
    }

    internal override void Anticipate() => _follow ??= Reshape;

    private protected abstract Volume Measure(Transform transform);
}

/// <summary>What the collision world notes about a collider.</summary>
internal struct ColliderPlace()
{
    /// <summary>The age in this world. Breaks ties, so that no result depends on the order in a list.</summary>
    public int Serial;
    public int Index = -1;

    /// <summary>The slices of the track it lies in. None while <see cref="To"/> is less than <see cref="From"/>.</summary>
    public int From, To = -1;

    /// <summary>Where it was when triggers were last looked at.</summary>
    public Vector3 Before;
    public int AddedIn, MovedIn = -9;
    public float QueryDistance;

    public readonly bool IsThere => Index >= 0;
}
