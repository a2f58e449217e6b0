using System.Numerics;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Tweens;

/// <summary>The tweens of what is seen on a screen.</summary>
public static class ControlTweens
{
    public static ValueTween<Vector2> MoveAnchoredTo(this Rect rect, Vector2 place, float seconds) => Tween.To(rect, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = v, place, seconds);
    public static ValueTween<Color> ColorTo(this Graphic graphic, Color color, float seconds) => Tween.To(graphic, static g => g.Color, static (g, v) => g.Color = v, color, seconds);

    /// <summary>Only how transparent it is; another tween may change its colour meanwhile.</summary>
    public static ValueTween<float> FadeTo(this Graphic graphic, float alpha, float seconds) => Tween.To(graphic, static g => g.Color.A, static (g, v) => g.Color = g.Color with { A = v }, alpha, seconds);
    public static ValueTween<float> FadeTo(this CanvasGroup group, float alpha, float seconds) => Tween.To(group, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);
}
