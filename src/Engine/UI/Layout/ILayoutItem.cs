namespace MAVRO.Engine.UI.Layout;

/// <summary>A component that tells layout how large its object wants to be. Below zero means no answer; the answer with the highest priority counts, among equals the largest.</summary>
public interface ILayoutItem
{
    int LayoutPriority { get; }

    /// <param name="axis">0 across, 1 up. When layout asks for the height, the width is settled already.</param>
    float GetMinSize(int axis);

    float GetPreferredSize(int axis);

    /// <summary>The share of the room left over.</summary>
    float GetFlexibleSize(int axis);
}
