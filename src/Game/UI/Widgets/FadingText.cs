using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;

namespace MAVRO.UI.Widgets;

/// <summary>A text that appears and fades.</summary>
public sealed class FadingText : Component
{
    [Authored] private Label _label;

    private Tween? _sequence;

    /// <param name="fadeWait">Seconds for which it stays.</param>
    public void ShowText(string text, float fadeWait, float fadeTime, Action? onFaded)
    {
        _sequence?.Kill();
        ShowText(text);
        _sequence = new Sequence().Interval(fadeWait).Append(Fade(0, fadeTime)).Unscaled();
        if (onFaded != null) _sequence.OnComplete(onFaded);
    }

    /// <summary>A fade under way goes on.</summary>
    public void ShowText(string text)
    {
        SetAlpha(1);
        _label.Text = text;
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

    private Tween Fade(float alpha, float seconds) => Tween.To(_label, static l => l.Color.A, static (l, value) => l.Color = l.Color with { A = value }, alpha, seconds);
}
