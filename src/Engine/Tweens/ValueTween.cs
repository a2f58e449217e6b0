using System.Numerics;

namespace MAVRO.Engine.Tweens;

/// <summary>A tween that moves one value to a goal.</summary>
public abstract class ValueTween<T> : Tween
{
    private protected ValueTween(object target, T goal, float seconds) : base(target, seconds) => Goal = goal;

    private protected T Goal { get; private set; }

    /// <summary>Plays again, from where the value is then to another goal.</summary>
    public void Restart(T goal, float seconds)
    {
        (Goal, Seconds) = (goal, seconds);
        Restart();
    }
}

internal sealed class ValueTween<TTarget, T>(
    TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T goal, float seconds, Func<T, T, float, T> mix)
    : ValueTween<T>(target, goal, seconds) where TTarget : class
{
    private T? _start;

    private protected override void Begin() => _start = get(target);

    private protected override void Show(float seconds)
    {
        var share = ShareAt(seconds);
        set(target, share == 1 ? Goal : mix(_start!, Goal, share));
    }
}

internal sealed class PunchTween<TTarget>(
    TTarget target, Func<TTarget, Vector3> get, Action<TTarget, Vector3> set, Vector3 amount, float seconds, int swings, float elasticity)
    : Tween(target, seconds) where TTarget : class
{
    private Vector3 _start;

    private protected override void Begin() => _start = get(target);

    private protected override void Show(float seconds)
    {
        var share = ShareAt(seconds);
        if (share >= 1)
        {
            set(target, _start);
            return;
        }
        var swing = MathF.Sin(share * swings * MathF.Tau) * (1 - share);
        set(target, _start + amount * (swing < 0 ? swing * elasticity : swing));
    }
}

internal sealed class ShakeTween<TTarget>(
    TTarget target, Func<TTarget, Vector3> get, Action<TTarget, Vector3> set, Vector3 strength, float seconds, int swings, bool fades)
    : Tween(target, seconds) where TTarget : class
{
    private readonly Random _random = Stage.Current.Part<TweenPlayer>().Random;
    private Vector3 _start, _from, _to;
    private int _swing = -1;

    private protected override void Begin() => (_start, _to, _swing) = (get(target), default, -1);

    private protected override void Show(float seconds)
    {
        var share = ShareAt(seconds);
        if (share >= 1)
        {
            set(target, _start);
            return;
        }
        var along = share * swings;
        for (; _swing < (int)along; _swing++) (_from, _to) = (_to, AnyDirection());
        set(target, _start + Vector3.Lerp(_from, _to, along - (int)along) * strength * (fades ? 1 - share : 1));
    }

    private protected override void Rewind() => _swing = -1;

    private Vector3 AnyDirection() => Vector3.Normalize(new Vector3(_random.NextSingle(), _random.NextSingle(), _random.NextSingle()) - new Vector3(0.5f));
}
