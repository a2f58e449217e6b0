namespace MAVRO.Engine.UI.Layout;

/// <summary>A component that sizes or places rectangles. Layout runs every frame over all that can be seen, first across, then up; what has not changed costs next to nothing.</summary>
[Flat]
public abstract class LayoutController : Component
{
    public Rect Rect => (Rect)Transform;

    /// <summary>From the leaves to the root: adds up what lies below.</summary>
    internal virtual void Measure(int axis) { }

    /// <summary>From the root to the leaves: the own rectangle is settled, those it decides about follow.</summary>
    internal abstract void Arrange(int axis);
}
