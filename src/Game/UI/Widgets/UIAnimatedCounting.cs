/*
 * Shows a whole number in the label on its object, set at once or reached by a tween in unscaled
 * time. The tween steps _currentValue and UpdateValue writes it out, so a count that is stopped
 * halfway is where the next one starts. DoUpdate keeps its tween and kills it before the next,
 * whereas a tween from a direct call of CreateTween is left to the caller.
 */
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;

namespace MAVRO.UI.Widgets;

/// <summary>Counts up to a number, longer for more.</summary>
public sealed class UIAnimatedCounting : Component
{
    [Authored] private float _countTimePerThousand = 0.3f, _minCountTime = 0.5f, _countTimeCap = 2.5f;
    [Authored] private string _separator = "/";
    [Authored] private bool _showTarget = true;

    /// <summary>
    /// _target is the number shown behind the value, not the one being counted to.
    /// </summary>
    private int _currentValue, _target;
    private Tween? _tween;

    public Label? ValueText => field ??= SceneObject.Get<Label>();

    /// <param name="maxTarget">Shown behind the value, unless it is -1.</param>
    /// <param name="callback">Only after a movement.</param>
    public void DoUpdate(int target, int maxTarget, bool animate, Action? callback)
    {
        _target = maxTarget;
        if (animate)
        {
            // Two running tweens would both write _currentValue.
            _tween?.Kill();
            _tween = CreateTween(target, -1, -1, callback);
            return;
        }
        _currentValue = target;
        UpdateValue();
    }

    /// <param name="forcedDuration">Below zero: by the way to go.</param>
    /// <param name="currentValue">Below zero: from where it stands.</param>
    public Tween? CreateTween(int target, float forcedDuration, int currentValue, Action? callback)
    {
        if (currentValue >= 0) _currentValue = currentValue;
        // With no way to go, the text is still refreshed because the number behind it may be new,
        // and the callback runs at once.
        if (target == _currentValue)
        {
            UpdateValue();
            callback?.Invoke();
            return null;
        }
        // With the default fields, 0 to 1000 takes 0.5 + 0.3 = 0.8 seconds, and 0 to 10000 would
        // take 3.5 but is capped at 2.5.
        var duration = forcedDuration >= 0 ? forcedDuration : Math.Min(_minCountTime + _countTimePerThousand * (target - _currentValue) / 1000f, _countTimeCap);
        var tween = Tween.To(this, static c => c._currentValue, static (c, value) => c._currentValue = value, target, duration).Unscaled().OnStep(UpdateValue);
        return callback == null ? tween : tween.OnComplete(callback);
    }

    public void UpdateValue()
    {
        if (ValueText is not { } label) return;
        var value = _currentValue.ToFormattedNumber();
        label.Text = _showTarget && _target != -1 ? value + _separator + _target.ToFormattedNumber() : value;
    }

    /// <summary>
    /// The label keeps its old text until the next UpdateValue.
    /// </summary>
    public void Reset()
    {
        (_currentValue, _target) = (0, 0);
        _tween?.Kill();
        _tween = null;
    }
}
