using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Tells when a part of a screen scrolls out of sight, and when it is back. At first it counts as seen.</summary>
public sealed class ViewportCatcher : Component
{
    [Authored] private Rect _areaToCatchRect;

    /// <summary>None: the safe area of the window.</summary>
    [Authored] private Rect? _viewPortRect;
    private Camera? _renderCamera;
    private Action<bool>? _onInViewport;
    private bool _insideViewport = true;

    public bool IsInsideViewport => UIExtensions.IsInsideViewport(_areaToCatchRect, _renderCamera!, _viewPortRect);

    /// <summary>Watches anew, for whoever shows it now.</summary>
    /// <param name="viewPort">For a part that doesn't know the page it scrolls in.</param>
    public void SetRenderElements(Camera? renderCamera, Action<bool>? onInViewport, Rect? viewPort = null)
    {
        _renderCamera = renderCamera;
        _onInViewport = onInViewport;
        _viewPortRect = viewPort ?? _viewPortRect;
        _insideViewport = true;
    }

    protected override void OnUpdate()
    {
        if (!_renderCamera.IsAlive() || IsInsideViewport == _insideViewport) return;
        _insideViewport = !_insideViewport;
        _onInViewport.Raise(_insideViewport);
    }
}
