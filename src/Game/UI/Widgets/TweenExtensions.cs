/*
 * Builds tweens for progress bars, counting labels and the scale of transforms. The extension
 * methods take their numbers from the caller, while the parameter sets hold them as authored
 * fields and return null if there is no target to move. The counting tween steps a small holder
 * object, and a step handler writes the number to the label.
 */
using System.Globalization;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Widgets;

public static class TweenExtensions
{
    /// <summary>
    /// The start is read from the bar through the getter, so only the end is passed in.
    /// </summary>
    public static Tween TweenValueNormalized(this Progress progress, float value, float duration) =>
        Tween.To(progress, static p => p.ValueNormalized, static (p, v) =>
        {
            p.SetValueNormalized(v, updateImmediately: true);
            p.UpdateVisualsImmediate();
        }, value, duration);

    /// <param name="targetCap">What the value counts towards, the {1} of the format. -1: the value alone.</param>
    /// <param name="forcedDuration">Below zero: by the way to go.</param>
    public static Tween? TweenValueCountUp(
        this Label label, float currentValue, float targetValue, int targetCap,
        float countTimePerThousand, float minimumCountTime, float maximumCountTime, float forcedDuration, float delay,
        string format, Action? callback)
    {
        // A negative value at either end gives no tween, and the callback is not run then.
        if (targetValue < 0 || currentValue < 0) return null;
        // The minimum is a base that the way adds to. From 500 to 2500 with 0.3 per thousand and a
        // minimum of 0.5, it takes 0.5 + 2 * 0.3 = 1.1 seconds, unless the maximum is less.
        var timeByWay = Math.Min(maximumCountTime, minimumCountTime + (targetValue - currentValue) / 1000 * countTimePerThousand);
        var duration = forcedDuration >= 0 ? forcedDuration : timeByWay;
        // The setter and the step handler share this object, so the handler can read the number
        // that was just set.
        var count = new Count { Value = currentValue };
        var tween = Tween.To(count, static c => c.Value, static (c, value) => c.Value = value, targetValue, duration).After(delay).Unscaled().OnStep(() =>
        {
            // The label may be destroyed while the tween still runs.
            if (!label.IsAlive()) return;
            var text = count.Value.ToFormattedNumber();
            // A cap of 0 is still shown. Without a cap the format is not used at all.
            label.Text = targetCap > -1 ? string.Format(CultureInfo.InvariantCulture, format, text, targetCap.ToFormattedNumber()) : text;
        });
        return callback == null ? tween : tween.OnComplete(callback);
    }

    private sealed class Count
    {
        public float Value { get; set; }
    }
}

/// <summary>A movement as authors set it.</summary>
public class TweenParameterSet<T>
{
    [Authored] public Transform? Target;
    [Authored] public float Duration = 1;
    [Authored] public KeyCurve Curve = KeyCurve.Linear;
    [Authored] public T Value = default!;
}

/// <summary>A push that springs back.</summary>
public class TweenPunchParameterSet<T> : TweenParameterSet<T>
{
    [Authored] public int Vibrato = 2;
    [Authored] public float Elasticity = 0.5f;
}

[Authored]
public sealed class Vector2ParameterSet : TweenParameterSet<Vector2>
{
    /// <summary>
    /// Depth is scaled to 1, as the authored value has only two axes.
    /// </summary>
    public Tween? TweenScale() => Target.OrNull()?.ScaleTo(new Vector3(Value, 1), Duration).With(Curve);
}

[Authored]
public sealed class Vector2PunchParameterSet : TweenPunchParameterSet<Vector2>
{
    /// <summary>
    /// A punch is an offset from the present scale, so 0 leaves the depth alone.
    /// </summary>
    public Tween? TweenPunchScale() => Target.OrNull()?.PunchScale(new Vector3(Value, 0), Duration, Vibrato, Elasticity).With(Curve).Unscaled();
}
