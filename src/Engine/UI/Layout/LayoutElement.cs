namespace MAVRO.Engine.UI.Layout;

/// <summary>Tells layout the size of its object, whatever it holds. Below zero: no answer.</summary>
public sealed class LayoutElement : Component, ILayoutItem
{
    /// <summary>The group passes the object over.</summary>
    [Authored] public bool IgnoreLayout { get; set; }
    [Authored] public float MinWidth { get; set; } = -1;
    [Authored] public float MinHeight { get; set; } = -1;
    [Authored] public float PreferredWidth { get; set; } = -1;
    [Authored] public float PreferredHeight { get; set; } = -1;
    [Authored] public float FlexibleWidth { get; set; } = -1;
    [Authored] public float FlexibleHeight { get; set; } = -1;
    [Authored] public int LayoutPriority { get; set; } = 1;

    public float GetMinSize(int axis) => axis == 0 ? MinWidth : MinHeight;
    public float GetPreferredSize(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;
    public float GetFlexibleSize(int axis) => axis == 0 ? FlexibleWidth : FlexibleHeight;
}
