/*
 * Turns the safe area, given in pixels, into anchors from 0 to 1 for the rectangle it stands on.
 * OnCreated applies it once at the start and then listens to SafeAreaProvider for changes. Without
 * a canvas above, the anchors are left as they are.
 */
using MAVRO.Engine.UI;

namespace MAVRO.UI.Common;

/// <summary>Not at all, edge by edge, or on both sides by the larger of the two insets.</summary>
public enum SafeAreaAnchoringType { None, Anchor, AnchorMirrored }

/// <summary>Keeps a panel in the safe area by its anchors. Its offsets stay.</summary>
public sealed class SafeAreaAnchoring : Component
{
    [Authored] private SafeAreaAnchoringType _verticalAnchoring, _horizontalAnchoring;

    private Rect _rectTransform = null!;
    private Canvas? _parentCanvas;
    private Area _lastSafeAreaRect;

    public void UpdateAnchoring()
    {
        if (_parentCanvas == null) return;
        _lastSafeAreaRect = SafeAreaProvider.CurrentSafeArea;
        var view = _parentCanvas.Camera.OrNull()?.Viewport ?? new(0, 0, 1, 1);
        // Dividing by the viewport's share gives the whole screen: a canvas 540 pixels wide in a
        // viewport of width 0.5 makes 1080.
        var screen = _parentCanvas.PixelArea.Size / new Vector2(view.Z, view.W);
        var (min, max) = (_lastSafeAreaRect.Min / screen, _lastSafeAreaRect.Max / screen);
        var (left, right) = Anchor(_horizontalAnchoring, min.X, max.X);
        var (bottom, top) = Anchor(_verticalAnchoring, min.Y, max.Y);
        _rectTransform.Anchors = new(new(left, bottom), new(right, top));
    }

    protected override void OnCreated()
    {
        (_rectTransform, _parentCanvas) = ((Rect)Transform, SceneObject.GetAbove<Canvas>());
        UpdateAnchoring();
        Listen(SafeAreaProvider.OnSafeAreaChanged, UpdateAnchoring);
    }

    private static (float Min, float Max) Anchor(SafeAreaAnchoringType type, float min, float max)
    {
        if (type == SafeAreaAnchoringType.None) return (0, 1);
        if (type == SafeAreaAnchoringType.Anchor) return (min, max);
        // With min 0.05 and max 0.98 the insets are 0.05 and 0.02, so the result is 0.05 to 0.95.
        var inset = Math.Max(min, 1 - max);
        return (inset, 1 - inset);
    }
}
