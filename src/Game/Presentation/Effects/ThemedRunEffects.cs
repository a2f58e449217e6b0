using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Presentation.Effects;

/// <summary>The dust of a roll, in the colours of the city's ground.</summary>
public sealed class RollDirtEffectController : Component
{
    [Authored] private ParticleSystem _rockEffect, _dustEffect;

    public void SetColors(Color rocks, Color dustMin, Color dustMax)
    {
        _rockEffect.Material.Color = rocks;
        (_dustEffect.StartColor, _dustEffect.OtherColor) = (dustMin, dustMax);
    }
}

/// <summary>Leaves of a bush that was run into, in the colour of the city's bushes.</summary>
public sealed class BushCollisionEffectController : Component
{
    [Authored] private ParticleSystem _leavesEffect;

    /// <summary>In seconds.</summary>
    [Authored] private float _activeTime = 1;
    private float _timer;

    public void SetColor(Color leaves) => _leavesEffect.Material.Color = leaves;

    public void SpawnLeaves(bool spawn)
    {
        _timer = spawn ? _activeTime : 0;
        if (spawn) _leavesEffect.Play();
        else _leavesEffect.Stop();
    }

    protected override void OnCreated() => _leavesEffect.Stop();

    protected override void OnUpdate()
    {
        if (_timer <= 0) return;
        _timer -= VantorTime.deltaTime;
        if (_timer <= 0) _leavesEffect.Stop();
    }
}
