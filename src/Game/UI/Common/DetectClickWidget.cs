/*
 * Raises an event for a tap of the primary pointer, at its press or at its release. OnEnabled
 * fetches the pointers, and a camera from the canvas above if asked to; OnUpdate then follows the
 * tap frame by frame, with IsOutside judging the position.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.UI.Common;

/// <summary>Hears of taps outside an area, to close what is open there.</summary>
public sealed class DetectClickWidget : Component
{
    [Authored] private Camera? _referenceCamera;
    [Authored] private bool _useNegativeAreaCheck, _getCameraFromCanvas, _activateOnTouchDown;
    [Authored] private Rect? _noClickArea;
    [Authored] private event Action? _onClick;

    private PointerList _pointers = null!;
    private bool _isClicking;

    /// <summary>
    /// With the negative check off, or with the area gone, a tap anywhere counts as outside.
    /// </summary>
    private bool IsOutside => !_useNegativeAreaCheck || !_noClickArea.IsAlive() || !CanvasList.Covers(_noClickArea, _pointers.Primary.Position, _referenceCamera);

    public void AddClickListener(Action listener) => _onClick += listener;
    public void RemoveClickListener(Action listener) => _onClick -= listener;

    protected override void OnEnabled()
    {
        (_pointers, _isClicking) = (Stage.Current.Part<PointerList>(), false); // it may have gone in the middle of a tap
        if (_referenceCamera.IsAlive() || !_getCameraFromCanvas) return;
        if (SceneObject.GetAbove<Canvas>() is { } canvas) _referenceCamera = canvas.Camera;
        else EngineLog.Warning("TouchOutsideButton: 'Get Camera from Canvas' selected, but no Canvas found in parent hierarchy");
    }

    protected override void OnUpdate()
    {
        if (_pointers.PrimaryWentDown && !_isClicking && IsOutside)
        {
            if (_activateOnTouchDown) _onClick.Raise();
            else _isClicking = true;
            return;
        }
        if (!_pointers.PrimaryWentUp) return;
        // The tap must begin and end outside: one pressed outside and released over the area
        // raises nothing, yet still clears the flag for the next.
        var counts = _isClicking && IsOutside;
        _isClicking = false;
        if (counts) _onClick.Raise();
    }
}
