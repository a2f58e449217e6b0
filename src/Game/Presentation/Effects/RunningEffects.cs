using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Powers;

namespace MAVRO.Presentation.Effects;

/// <summary>What shows round the character for as long as a power runs, and once when it ends.</summary>
[Authored]
public sealed class PowerAura
{
    public PowerType Power;
    public ParticleSystem? While, AtEnd;
}

/// <summary>Dust under running feet, spray behind those that glide, a ring where they land, and the auras of powers.</summary>
public sealed class RunningEffects : Component
{
    [Authored] private ParticleSystem _dust, _rollingDust, _spray, _landing;
    [Authored] private List<PowerAura> _auras = [];

    /// <summary>Who comes down slower, as from a step, leaves no ring.</summary>
    [Authored] private float _leastLandingSpeed = 30;
    private CharacterInfo _character = null!;

    protected override void OnCreated() =>
        _character = SceneObject.GetAbove<CharacterInfo>() ?? throw new InvalidOperationException($"{SceneObject.Name} hangs on no character.");

    protected override void OnEnabled()
    {
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Powerup_StateChanged, OnPowerChanged);
    }

    protected override void OnUpdate()
    {
        var isGliding = _character.Motor is { IsActive: true, IsCarried: true };
        _character.Graphics.Glide(isGliding);
        Show(_spray, isGliding);
        var isRunning = _character.Motor is { IsActive: true, Grounded: true, IsFlying: false, Velocity.Z: > 0 };
        var isOnFoot = isRunning && !isGliding && !_character.Graphics.HoverboardActive;
        Show(_dust, isOnFoot && !_character.Graphics.IsRolling);
        Show(_rollingDust, isOnFoot && _character.Graphics.IsRolling);
    }

    private static void Show(ParticleSystem? effect, bool on)
    {
        if (on) effect?.Play();
        else effect?.Stop();
    }

    private void OnLanded()
    {
        if (-_character.Motor.LastImpactVelocity.Y >= _leastLandingSpeed) _landing.Replay();
    }

    private void OnPowerChanged(PowerupStateData power)
    {
        foreach (var aura in _auras)
        {
            if (aura.Power != power.Type) continue;
            Show(aura.While, power.Enabled);
            if (!power.Enabled) aura.AtEnd?.Replay();
        }
    }
}
