/*
 * Covers the window by filling one black image and uncovers it by fading out another. Show stores
 * the fade time that the next Hide uses, and both run their tween through Play, which kills the
 * one before. OnCreated registers the curtain in BlackScreenTransitionConfig, and OnDestroyed
 * withdraws it only if it is still the one registered.
 */
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Transitions;

namespace MAVRO.Screens.Loading;

/// <summary>A black curtain: it falls over the window, and later fades away.</summary>
public sealed class NativeBlackScreen : Component, IBlackScreen
{
    private const float MaxProgress = 1.2f;

    [Authored] private Image _cutOff, _fader;

    private float _progress = MaxProgress, _alphaTime;
    private Tween? _tween;

    public void Show(float coverTime, float alphaTime, Action? covered)
    {
        _alphaTime = alphaTime;
        (_cutOff.Enabled, _fader.Enabled) = (true, false);
        SceneObject.Active = true;
        SetProgress(MaxProgress);
        Play(Tween.To(this, static screen => screen._progress, static (screen, value) => screen.SetProgress(value), 0, coverTime), covered);
    }

    public void Hide(Action? gone)
    {
        (_cutOff.Enabled, _fader.Enabled) = (false, true);
        _fader.Color = new(0, 0, 0);
        _progress = 0;
        Play(_fader.FadeTo(0, _alphaTime), () =>
        {
            // Switched off before the callback, so a Show called from gone leaves the curtain
            // active.
            SceneObject.Active = false;
            gone?.Invoke();
        });
    }

    protected override void OnCreated()
    {
        BlackScreenTransitionConfig.BlackScreen = this;
        SceneObject.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (BlackScreenTransitionConfig.BlackScreen == this) BlackScreenTransitionConfig.BlackScreen = null;
    }

    /// <summary>
    /// Progress runs down: 1.2 fills nothing, 0.6 half, 0 the whole window.
    /// </summary>
    private void SetProgress(float progress) => _cutOff.FillAmount = 1 - (_progress = progress) / MaxProgress;

    private void Play(Tween tween, Action? done)
    {
        _tween?.Kill();
        _tween = tween.Unscaled();
        if (done != null) _tween.OnComplete(done);
    }
}
