/*
 * Holds a tip object at the edge of an image's linear fill. When the component is created,
 * FindFault checks the references and settings, and a fault is logged and switches the component
 * off. After that the tip is placed anew in each late update from the image's current size, fill
 * amount and origin, so nothing has to tell it that the fill moved.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Keeps a marker at the moving edge of a filled image.</summary>
public sealed class FillFollower : Component
{
    [Authored] private Image? _fillImage;
    [Authored] private Rect? _fillTip;

    private static Log Log => AppLegacyLoggers.Instance.UI;

    protected override void OnCreated()
    {
        if (FindFault() is { } fault)
        {
            Log.Error(fault + "\nFillFollower script will be disabled.");
            Enabled = false;
        }
        else if (_fillTip!.SceneObject.Children.Count == 0)
            Log.Warning("It seems like your fillTip has no children objects. It's recommended to use the (empty object) fillTip as root for your effect(s) rather than referencing your effect as the tip directly.");
    }

    protected override void OnLateUpdate()
    {
        // Either object may be destroyed after the check in OnCreated, so both are tested again
        // before use.
        if (!_fillImage.IsAlive() || !_fillTip.IsAlive()) return;
        if (_fillImage.FillMethod == FillMethod.Radial) Log.Error("The FillImage referenced in FillFollower has it's Image Fill Method set to something different than Horizonal or Vertical. Only Horizontal and Vertical is supported.");
        var isAcross = _fillImage.FillMethod == FillMethod.Horizontal;
        var length = isAcross ? _fillImage.Rect.Width : _fillImage.Rect.Height;
        // The offset counts from the middle of the image. At a width of 200 and a fill of 0.75,
        // origin 0 gives 200 * 0.25 = 50 and origin 1 gives -50. Radial fills and other origins
        // leave the tip at 0.
        var place = _fillImage.FillMethod == FillMethod.Radial ? 0 : _fillImage.FillOrigin switch
        {
            0 => length * (_fillImage.FillAmount - 0.5f),
            1 => length * (0.5f - _fillImage.FillAmount),
            _ => 0,
        };
        _fillTip.LocalPosition = isAcross ? new(place, 0, 0) : new(0, place, 0);
    }

    /// <summary>
    /// Returns the first fault found, or null if there is none. The two IsAlive checks must stay
    /// first, because the later ones read from both objects.
    /// </summary>
    private string? FindFault()
    {
        if (!_fillImage.IsAlive()) return "No reference found to fillImage. A reference to a fillImage must be provided in order to follow it's fill.";
        if (!_fillTip.IsAlive()) return "No reference found to fillTip. A reference to an object must be provided in order for it to follow the fill of the fillImage.";
        if (_fillTip.SceneObject.Parent != _fillImage.SceneObject) return $"The fillTip object '{_fillTip.Name}' must be parented under the fillImage object '{_fillImage.Name}'.";
        if (_fillImage.Type != ImageType.Filled) return $"The Image Type '{_fillImage.Type}' is not supported. Image Type must be 'Filled'.";
        return _fillImage.FillMethod == FillMethod.Radial
            ? $"The fillMethod '{_fillImage.FillMethod}' on the referenced fillImage is not currently supported. Only Vertical and Horizontal fills is supported at the moment."
            : null;
    }
}
