/*
 * Covers the UI with a spinner while at least one wait is open. Callers use the static Show and
 * Hide, which reach the one registered component. Retain counts the open waits and calls
 * SetShowing only when the overlay has to change; SetShowing switches the layer and starts or
 * kills the fade.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Root;

/// <summary>The spinner over everything while the player has to wait. Each <see cref="Show"/> needs one <see cref="Hide"/>. Short waits show nothing.</summary>
public sealed class ThinkingOverlay : Component
{
    private const float FadeSeconds = 0.5f;
    private static ThinkingOverlay? _instance;

    [Authored] private SceneObject _mainLayer;
    [Authored] private Image _background, _thinkingSprite;
    [Authored] private float _displayDelay = 0.2f;

    private int _retainCount;
    private bool _isShowing;
    /// <summary>
    /// Read in OnCreated, before SetShowing first puts the background's alpha to 0, because the
    /// fade has to end at this value.
    /// </summary>
    private float _defaultAlpha;
    private Tween? _showSequence;

    public static bool IsShowing => _instance.IsAlive() && _instance._isShowing;

    public static void Show() => _instance.OrNull()?.Retain(take: true);
    public static void Hide() => _instance.OrNull()?.Retain(take: false);

    protected override void OnCreated()
    {
        if (_instance.IsAlive())
        {
            EngineLog.Error("There seems to be 2 instances of the ThinkingOverlay in the scene. There should only be one.");
            return;
        }
        (_instance, _defaultAlpha) = (this, _background.Color.A);
    }

    private void Retain(bool take)
    {
        // A surplus Hide is dropped, so the count can't go below 0 and swallow the next Show.
        if (!take && _retainCount == 0) return;
        _retainCount += take ? 1 : -1;
        // Show, Show, Hide, Hide counts 1, 2, 1, 0. The layer goes on at the first 1 and off at 0;
        // the second 1 comes from a Hide and changes nothing.
        if (_retainCount == 1)
        {
            if (!_isShowing) SetShowing(true);
            else if (take) EngineLog.Error("Retain count on loading overlay is at 1, but the overlay is already showing");
        }
        else if (_retainCount == 0)
        {
            if (_isShowing) SetShowing(false);
            else EngineLog.Error("Retain count on loading overlay is at 0, but the overlay is already hidden");
        }
    }

    private void SetShowing(bool showing)
    {
        _isShowing = showing;
        _showSequence?.Kill();
        _showSequence = null;
        _mainLayer.Active = showing;
        if (!showing) return;
        SetAlpha(_background, 0);
        SetAlpha(_thinkingSprite, 0);
        // The layer is active from the start, but with the default delay both images stay at alpha
        // 0 for 0.2 s, then fade in together until 0.7 s.
        _showSequence = new Sequence().Interval(_displayDelay).Append(Fade(_background, _defaultAlpha)).Join(Fade(_thinkingSprite, 1)).Unscaled();
    }

    private static Tween Fade(Image image, float alpha) => Tween.To(image, static i => i.Color.A, SetAlpha, alpha, FadeSeconds);

    private static void SetAlpha(Image image, float alpha) => image.Color = image.Color with { A = alpha };
}
