using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;

namespace MAVRO.UI.Widgets;

/// <summary>A text that appears and fades.</summary>
public sealed class FadingText : Component
{
    [Authored] private Label _label;

    private Tween? _sequence;
    private ValueTween<float>? _fadeOut;
    private Action? _onFaded;

    /// <summary>Made once: texts come in the middle of a run.</summary>
    private ValueTween<float> FadeOut => _fadeOut ??= MakeFadeOut();

    /// <param name="fadeWait">Seconds for which it stays.</param>
    public void ShowText(string text, float fadeWait, float fadeTime, Action? onFaded)
    {
        _sequence?.Kill();
        ShowText(text);
        (_sequence, _onFaded) = (FadeOut.After(fadeWait), onFaded);
        FadeOut.Restart(0, fadeTime);
    }

    /// <summary>A fade under way goes on.</summary>
    public void ShowText(string text)
    {
        SetAlpha(1);
        _label.Text = text;
    }

    /// <summary>Gets ready for a text that may come at a bad time.</summary>
    public void Expect(string text)
    {
        _fadeOut ??= MakeFadeOut();
        _label.Expect(text);
    }

    public void HideText()
    {
        _sequence?.Kill();
        SetAlpha(0);
    }

    public void FadeInText(string text, float fadeTime)
    {
        HideText();
        _label.Text = text;
        _sequence = Fade(1, fadeTime).Unscaled();
    }

    public void FadeOutText(float fadeTime)
    {
        _sequence?.Kill();
        _sequence = Fade(0, fadeTime).Unscaled();
    }

    /// <summary>Nothing stops this one.</summary>
    public void FadeToAlpha(float fadeTime, float alpha) => Fade(alpha, fadeTime).Unscaled();

    public void SetAlpha(float alpha) => _label.Color = _label.Color with { A = alpha };

    protected override void OnEnabled() => _label.Text = "";

    private ValueTween<float> MakeFadeOut()
    {
        var fade = Fade(0, 0);
        fade.Unscaled().OnComplete(() => _onFaded.Raise()).Kill();
        return fade;
    }

    private ValueTween<float> Fade(float alpha, float seconds) =>
        Tween.To(_label, static l => l.Color.A, static (l, value) => l.Color = l.Color with { A = value }, alpha, seconds);
}
