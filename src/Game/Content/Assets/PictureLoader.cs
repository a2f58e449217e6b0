using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Content.Assets;

/// <summary>Shows a picture when it has come, and a spinner until then. One that was drawn before is there at once.</summary>
public abstract class PictureLoader<T> : AbstractAssetLoaderBehavior<T> where T : Texture
{
    private const float DegreesPerSecond = 100;

    [Authored] private Graphic? _spinner;

    /// <summary>Fully transparent unless content says otherwise: then the picture keeps the colour that it has at first.</summary>
    [Authored] private Color _originalColor = new(0, 0, 0, 0);
    [Authored] private Color _loadingColor = new(1, 1, 1, 0);
    private T? _default;
    private float _rotation;
    private bool _active;

    protected abstract Graphic? Picture { get; }

    /// <param name="fallback">Shown where the picture cannot be loaded. Without one nothing is.</param>
    public void Request(string? imageId, T? fallback)
    {
        _default = fallback;
        Request(imageId);
    }

    /// <summary>Shows a picture that is there already, at once.</summary>
    public void ShowLoaded(T picture)
    {
        Clean();
        CaptureOriginalColor();
        Take(picture);
    }

    /// <summary>Shows the default again and gives the picture back.</summary>
    public void Clear()
    {
        Show(_default);
        Paint(_originalColor);
        Clean();
    }

    protected abstract void Show(T? picture);

    protected override void OnAwake() => CaptureOriginalColor();

    protected override void OnUpdate()
    {
        if (!_active || _spinner == null) return;
        _rotation -= DegreesPerSecond * VantorTime.unscaledDeltaTime;
        _spinner.Transform.LocalAngles = new(0, 0, _rotation);
    }

    protected override void OnRequestStarted()
    {
        CaptureOriginalColor();
        if (AtHand is { } picture) // a screen that comes back shows it from its first frame on
        {
            Paint(_originalColor);
            Show(picture);
            return;
        }
        ToogleSpinner(true);
        Paint(_loadingColor);
    }

    protected override void OnRequestSuccess(T asset)
    {
        Paint(_originalColor);
        Show(asset);
        ToogleSpinner(false);
    }

    protected override void OnRequestError()
    {
        if (_default != null)
        {
            Show(_default);
            Paint(_originalColor);
        }
        ToogleSpinner(false);
    }

    protected override void OnRequestStopped()
    {
        Paint(_originalColor);
        ToogleSpinner(false);
    }

    private void CaptureOriginalColor()
    {
        if (_originalColor == default && Picture != null) _originalColor = Picture.Color;
    }

    private void ToogleSpinner(bool active)
    {
        _active = active;
        if (_spinner != null) _spinner.Enabled = active;
    }

    private void Paint(Color color)
    {
        if (Picture != null) Picture.Color = color;
    }
}
