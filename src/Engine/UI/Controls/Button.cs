using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>The plainest thing to press: for tools and overlays.</summary>
public sealed class Button : Component, IPointerClick, IPointerDown, IPointerUp
{
    [Authored] public event Action? OnClick;

    [Authored] public bool IsDisabled { get; set; }

    /// <summary>Drawn a little darker while pressed, and half transparent while disabled.</summary>
    [Authored] public Graphic? Face { get; set; }

    private Color _color;
    private bool _isPressed;

    public void Click()
    {
        if (!IsDisabled) OnClick.Raise();
    }

    public void OnPointerClick(PointerData pointer)
    {
        if (pointer.IsPrimary) Click();
    }

    public void OnPointerDown(PointerData pointer)
    {
        if (_isPressed || IsDisabled || !Face.IsAlive()) return;
        (_isPressed, _color) = (true, Face.Color);
        Face.Color = new(_color.R * 0.8f, _color.G * 0.8f, _color.B * 0.8f, _color.A);
    }

    public void OnPointerUp(PointerData pointer)
    {
        if (!_isPressed) return;
        _isPressed = false;
        if (Face.IsAlive()) Face.Color = _color;
    }
}
