using System.Numerics;

namespace MAVRO.Engine.UI.Layout;

/// <summary>Places its children one after the other. Inactive ones leave no gap. It wants to be as large as they are together.</summary>
public abstract class LayoutGroup : LayoutController, ILayoutItem
{
    private readonly LayoutSize[] _sizes = new LayoutSize[2];

    /// <summary>Keeps the children off the edges: left, bottom, right, top.</summary>
    [Authored] public Vector4 Padding { get; set; }

    /// <summary>Where the children gather when there is room to spare: a name like TopLeft.</summary>
    [Authored] public Anchors Align { get; set; } = Anchors.At(0, 1);

    public int LayoutPriority => 0;

    /// <summary>The children that take part, in order.</summary>
    protected List<Rect> Items { get; } = [];

    public float GetMinSize(int axis) => _sizes[axis].Min;
    public float GetPreferredSize(int axis) => _sizes[axis].Preferred;
    public float GetFlexibleSize(int axis) => _sizes[axis].Flexible;

    protected internal override void OnEnabled() => TouchChildren();
    protected internal override void OnDisabled() => TouchChildren();

    internal override void Measure(int axis)
    {
        if (axis == 0) FindItems();
        var size = MeasureItems(axis);
        var padding = GetPaddingBefore(axis) + GetPaddingAfter(axis);
        _sizes[axis] = new(size.Min + padding, size.Preferred + padding, size.Flexible);
    }

    /// <summary>What the children need together, without the padding.</summary>
    protected abstract LayoutSize MeasureItems(int axis);

    protected float GetPaddingBefore(int axis) => axis == 0 ? Padding.X : Padding.Y;
    protected float GetPaddingAfter(int axis) => axis == 0 ? Padding.Z : Padding.W;
    protected float GetInnerSize(int axis) => Math.Max(Rect.Size[axis] - GetPaddingBefore(axis) - GetPaddingAfter(axis), 0);

    private void FindItems()
    {
        Items.Clear();
        foreach (var child in SceneObject.Children)
            if (child is { Active: true, Transform: Rect rect } && child.Get<LayoutElement>() is not { IgnoreLayout: true, Enabled: true }) Items.Add(rect);
    }

    private void TouchChildren()
    {
        foreach (var child in SceneObject.Children) child.Transform.Touch();
    }
}
