/*
 * Paints one page dot in a fixed colour or a blend between default and current, and reports
 * clicks.
 */
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.UI.Widgets;

/// <summary>The dot of a page.</summary>
public sealed class PageIndicator : Component
{
    [Authored] private Image? _image;
    [Authored] private CanvasGroup? _canvasGroup;
    [Authored] private Color _currentPageColor = new(0, 0, 0), _defaultColor = new(0, 0, 0), _noPageSelectedColor = new(0, 0, 0);

    public event Action? OnClicked;

    public void SetCurrent(bool current) => Show(current ? _currentPageColor : _defaultColor);
    public void SetNoPageSelected() => Show(_noPageSelectedColor);
    /// <summary>
    /// The clamp keeps a drag beyond one page, such as 1.3, at the full current colour.
    /// </summary>
    public void AnimateSelect(float delta) => Show(MeshEffects.Blend(_defaultColor, _currentPageColor, Math.Clamp(delta, 0, 1)));
    public void AnimateDeselect(float delta) => Show(MeshEffects.Blend(_currentPageColor, _defaultColor, Math.Clamp(delta, 0, 1)));

    [Authored] public void OnIndicatorClicked() => OnClicked.Raise();

    private void Show(Color color)
    {
        // The image takes precedence; without it only the colour's alpha shows, through the canvas
        // group.
        if (_image.IsAlive()) _image.Color = color;
        else if (_canvasGroup.IsAlive()) _canvasGroup.Alpha = color.A;
    }
}
