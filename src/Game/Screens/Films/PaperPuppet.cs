using MAVRO.Engine.UI;

namespace MAVRO.Screens.Films;

/// <summary>Paper on a stick. It lags behind the hand that moves it, swings back, and is never quite still.</summary>
public sealed class PaperPuppet : Component
{
    private const float Stiffness = 110, Damping = 7, Drag = 0.016f, LongestDrag = 16, Breath = 1.3f, Nod = 260;

    [Authored] private Rect _paper;
    private Vector3 _last;
    private float _angle, _speed, _time;

    /// <summary>The film is over.</summary>
    public void Bow() => _speed += Nod;

    protected override void OnEnabled() => (_last, _time) = (Transform.LocalPosition, Transform.LocalPosition.X);

    protected override void OnLateUpdate()
    {
        var delta = Stage.Current.Clock.UnscaledDelta;
        if (delta <= 0) return;
        var (way, pull) = ((Transform.LocalPosition - _last) / delta, 0f);
        (_last, _time) = (Transform.LocalPosition, _time + delta);
        pull = Math.Clamp(way.X * Drag + MathF.Abs(way.Y) * Drag * 0.35f, -LongestDrag, LongestDrag) + MathF.Sin(_time * 2.1f) * Breath;
        _speed += ((pull - _angle) * Stiffness - _speed * Damping) * delta;
        _angle += _speed * delta;
        _paper.LocalRotation = Rotation.FromAngles(new(0, 0, _angle));
    }
}
