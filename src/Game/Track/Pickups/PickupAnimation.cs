using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;

namespace MAVRO.Track.Pickups;

/// <summary>The flash at every coin taken.</summary>
public sealed class PickupAnimation : Component
{
    /// <summary>How often a second the curve would be passed.</summary>
    [Authored] private float _curvEvaluationSpeed = 1;

    /// <summary>How large the flash is, from its start to its end.</summary>
    [Authored] private KeyCurve _curve = KeyCurve.Linear;
    [Authored] private Transform? _graphics;

    /// <summary>Sparks fly as well.</summary>
    [Authored] private ParticleSystem? _burst;

    /// <summary>The roll is drawn anew each time.</summary>
    [Authored] private Vector3 _randomRotaton;
    private readonly VantorDelegate _flash;
    private float _evalTime = 1;
    private bool _isShown = true;

    public PickupAnimation() => _flash = Flash;

    protected override void OnEnabled() => Listen(EventProvider.Pickups_Coin, _flash);
    protected override void OnUpdate()
    {
        if (!_isShown || _graphics == null) return;
        _isShown = _evalTime < 1;
        _graphics.LocalScale = _isShown ? new(_curve.At(_evalTime)) : Vector3.Zero;
        _evalTime += _curvEvaluationSpeed * VantorTime.deltaTime;
    }

    private void Flash()
    {
        _burst.OrNull()?.Play();
        if (_graphics == null) return;
        (_evalTime, _isShown) = (0, true);
        _graphics.LocalScale = Vector3.Zero;
        _graphics.LocalAngles = _randomRotaton with { Z = EngineRandomGen.Range(0, 360) };
    }
}
