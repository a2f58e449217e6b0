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
        var fits = axis == 0 ? Width : Height;
        Rect.Fit(axis, fits ? LayoutSize.OfContents(Rect, axis).Preferred : -1);
    }
}
