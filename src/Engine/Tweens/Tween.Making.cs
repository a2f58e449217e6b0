using System.Numerics;

namespace MAVRO.Engine.Tweens;

public abstract partial class Tween
{
    /// <summary>Moves a value of <paramref name="target"/> to a goal: <c>Tween.To(label, static l => l.Alpha, static (l, v) => l.Alpha = v, 1, 0.3f)</c></summary>
    public static ValueTween<float> To<T>(T target, Func<T, float> get, Action<T, float> set, float goal, float seconds) where T : class =>
        new ValueTween<T, float>(target, get, set, goal, seconds, float.Lerp);

    public static ValueTween<int> To<T>(T target, Func<T, int> get, Action<T, int> set, int goal, float seconds) where T : class =>
        new ValueTween<T, int>(target, get, set, goal, seconds, static (a, b, t) => (int)Math.Round(a + ((double)b - a) * t));

    public static ValueTween<Vector2> To<T>(T target, Func<T, Vector2> get, Action<T, Vector2> set, Vector2 goal, float seconds) where T : class =>
        new ValueTween<T, Vector2>(target, get, set, goal, seconds, Vector2.Lerp);

    public static ValueTween<Vector3> To<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 goal, float seconds) where T : class =>
        new ValueTween<T, Vector3>(target, get, set, goal, seconds, Vector3.Lerp);

    public static ValueTween<Quaternion> To<T>(T target, Func<T, Quaternion> get, Action<T, Quaternion> set, Quaternion goal, float seconds) where T : class =>
        new ValueTween<T, Quaternion>(target, get, set, goal, seconds, Quaternion.Slerp);

    public static ValueTween<Color> To<T>(T target, Func<T, Color> get, Action<T, Color> set, Color goal, float seconds) where T : class =>
        new ValueTween<T, Color>(target, get, set, goal, seconds, static (a, b, t) => new(float.Lerp(a.R, b.R, t), float.Lerp(a.G, b.G, t), float.Lerp(a.B, b.B, t), float.Lerp(a.A, b.A, t)));

    /// <summary>Pushes a value away from where it is and lets it spring back.</summary>
    /// <param name="swings">How often it swings out and back.</param>
    /// <param name="elasticity">How far it swings to the other side: 0 not at all, 1 as far as here.</param>
    public static Tween Punch<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 amount, float seconds, int swings = 10, float elasticity = 1) where T : class =>
        new PunchTween<T>(target, get, set, amount, seconds, Math.Max(1, swings), elasticity).With(Ease.Linear);

    /// <summary>Shakes a value about where it is, each axis as far as <paramref name="strength"/> says.</summary>
    public static Tween Shake<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 strength, float seconds, int swings = 10, bool fades = true) where T : class =>
        new ShakeTween<T>(target, get, set, strength, seconds, Math.Max(1, swings), fades).With(Ease.Linear);
}

/// <summary>The tweens of a place, by their usual names.</summary>
public static class TransformTweens
{
    public static ValueTween<Vector3> MoveTo(this Transform transform, Vector3 world, float seconds) => Tween.To(transform, static t => t.Position, static (t, v) => t.Position = v, world, seconds);
    public static ValueTween<Vector3> MoveLocalTo(this Transform transform, Vector3 local, float seconds) => Tween.To(transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, local, seconds);
    public static ValueTween<Vector3> ScaleTo(this Transform transform, Vector3 scale, float seconds) => Tween.To(transform, static t => t.LocalScale, static (t, v) => t.LocalScale = v, scale, seconds);
    public static ValueTween<Vector3> ScaleTo(this Transform transform, float scale, float seconds) => transform.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Turns the short way.</summary>
    public static ValueTween<Quaternion> TurnTo(this Transform transform, Vector3 degrees, float seconds) => Tween.To(transform, static t => t.LocalRotation, static (t, v) => t.LocalRotation = v, Rotation.FromAngles(degrees), seconds);

    public static Tween PunchScale(this Transform transform, Vector3 amount, float seconds, int swings = 10, float elasticity = 1) => Tween.Punch(transform, static t => t.LocalScale, static (t, v) => t.LocalScale = v, amount, seconds, swings, elasticity);
    public static Tween PunchPosition(this Transform transform, Vector3 amount, float seconds, int swings = 10, float elasticity = 1) => Tween.Punch(transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, amount, seconds, swings, elasticity);
    public static Tween ShakePosition(this Transform transform, Vector3 strength, float seconds, int swings = 10) => Tween.Shake(transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, strength, seconds, swings);

    /// <summary>Stops all tweens of this transform where they are.</summary>
    public static void KillTweens(this Transform transform) => Stage.Current.Part<TweenPlayer>().Kill(transform);
}
