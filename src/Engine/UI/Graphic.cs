using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Engine.UI;

/// <summary>Something that a canvas draws in the rectangle of its object. Its shape is kept until it or the size of the rectangle changes.</summary>
[Flat]
public abstract class Graphic : Component, ILayoutItem
{
    private readonly FlatShape _shape = new();
    private bool _isDirty = true;
    private Area _filledArea;
    private int _filledEdition;

    [Authored] public Color Color { get; set { if (field == value) return; field = value; MarkDirty(); } } = Color.White;

    /// <summary>None: the plain one for flat things. Shared, unless it is a clone.</summary>
    [Authored] public Material? Material { get; set { if (field == value) return; field = value; MarkDirty(); } }

    /// <summary>Whether it stops pointers, for itself or for the nearest handler above.</summary>
    [Authored] public bool TakesPointer { get; set; } = true;

    public Rect Rect => Transform as Rect ?? throw new InvalidOperationException($"{this} needs a Rect, but stands on a plain object.");

    public virtual int LayoutPriority => 0;

    /// <summary>Counts how often its shape was filled.</summary>
    internal int Version { get; private set; }
    internal FlatShape Shape => _shape;

    public virtual float GetMinSize(int axis) => -1;
    public virtual float GetPreferredSize(int axis) => -1;
    public virtual float GetFlexibleSize(int axis) => -1;

    /// <summary>Has the shape filled anew before the next drawing.</summary>
    public void MarkDirty() => _isDirty = true;

    /// <summary>Whether a pointer over this point, in the coordinates of the rectangle, is on the graphic.</summary>
    public virtual bool IsHit(Vector2 point) => Rect.Area.Contains(point);

    /// <summary>Another number means that the shape has to be filled anew: for what many graphics share.</summary>
    protected virtual int Edition => 0;

    /// <summary>Fills the empty shape, in the coordinates of <see cref="Rect"/>: its pivot is zero, y up.</summary>
    protected abstract void Fill(FlatShape shape);

    protected internal override void OnFieldsChanged() => MarkDirty();

    /// <summary>Enough for a picture in nine slices that is partly filled.</summary>
    internal override void Anticipate() => _shape.Expect(16);

    /// <summary>Brings the shape up to date.</summary>
    internal void Refresh()
    {
        var area = Rect.Area;
        var edition = Edition;
        if (!_isDirty && area == _filledArea && edition == _filledEdition) return;
        (_isDirty, _filledArea, _filledEdition) = (false, area, edition);
        _shape.Clear();
        Guard(static graphic => ((Graphic)graphic).FillWithEffects());
        Version++;
    }

    private void FillWithEffects()
    {
        Fill(_shape);
        foreach (var component in SceneObject.Components)
            if (component is MeshEffect { IsActiveAndEnabled: true } effect) effect.Change(_shape);
    }
}
