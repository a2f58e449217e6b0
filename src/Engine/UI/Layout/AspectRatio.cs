namespace MAVRO.Engine.UI.Layout;

public enum AspectMode { HeightFollowsWidth, WidthFollowsHeight, FitInParent, CoverParent, NoWider }

/// <summary>Keeps the proportions of its rectangle, or keeps it from getting wider than them.</summary>
public sealed class AspectRatio : LayoutController, ILayoutItem
{
    [Authored] public AspectMode Mode { get; set; }

    /// <summary>The width divided by the height.</summary>
    [Authored] public float Ratio { get; set; } = 1;

    public int LayoutPriority => 0;

    public float GetMinSize(int axis) => -1;
    public float GetPreferredSize(int axis) => axis == 1 && Mode == AspectMode.HeightFollowsWidth ? Rect.Width / Ratio : -1;
    public float GetFlexibleSize(int axis) => -1;

    protected internal override void OnDisabled()
    {
        Rect.Fit(0, -1);
        Rect.Fit(1, -1);
    }

    internal override void Arrange(int axis)
    {
        if (Mode is AspectMode.HeightFollowsWidth or AspectMode.WidthFollowsHeight)
        {
            if (axis == 0) return;
            if (Mode == AspectMode.HeightFollowsWidth) Rect.Fit(1, Rect.Width / Ratio);
            else Rect.Fit(0, Rect.Height * Ratio);
        }
        else if (SceneObject.Parent?.Transform is Rect parent)
        {
            if (Mode == AspectMode.NoWider)
            {
                if (axis == 0) Rect.Fit(0, MathF.Min(parent.Width, parent.Height * Ratio));
                return;
            }
            var isWide = parent.Width / Math.Max(parent.Height, 0.001f) > Ratio;
            var byHeight = isWide == (Mode == AspectMode.FitInParent);
            Rect.Fit(0, byHeight ? parent.Height * Ratio : parent.Width);
            Rect.Fit(1, byHeight ? parent.Height : parent.Width / Ratio);
        }
    }
}
