namespace MAVRO.Engine.UI.Layout;

/// <summary>Makes its rectangle as large as what it holds: a group, a picture or a text.</summary>
public sealed class FitContent : LayoutController
{
    [Authored] public bool Width { get; set; }
    [Authored] public bool Height { get; set; } = true;

    protected internal override void OnDisabled()
    {
        Rect.Fit(0, -1);
        Rect.Fit(1, -1);
    }

    internal override void Arrange(int axis)
    {
        if (!(axis == 0 ? Width : Height))
        {
            Rect.Fit(axis, -1);
            return;
        }
        var size = 0f;
        foreach (var component in SceneObject.Components)
            if (component is ILayoutItem item && component.Enabled) size = Math.Max(size, Math.Max(item.GetMinSize(axis), item.GetPreferredSize(axis)));
        Rect.Fit(axis, size);
    }
}
