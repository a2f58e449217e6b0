using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Presentation.Effects;

/// <summary>Particles that fly as fast as the character runs, straight on however it turns.</summary>
public sealed class SetParticleSpeed : Component
{
    [Authored] private float _speedMultiplier;
    private ParticleSystem? _particleSystem;

    protected override void OnCreated() => _particleSystem = SceneObject.Get<ParticleSystem>();

    protected override void OnUpdate()
    {
        Transform.Rotation = Quaternion.Identity;
        if (_speedMultiplier > 0 && _particleSystem != null) _particleSystem.StartSpeed = new(RunCharacter.Speed * _speedMultiplier);
    }
}

/// <summary>Particles that fly as fast as the character runs.</summary>
public sealed class ParticleMatchCharacterSpeed : Component
{
    [Authored] private float _speedMultiplier;
    private ParticleSystem? _particleSystem;

    protected override void OnCreated() => _particleSystem = SceneObject.Get<ParticleSystem>();

    protected override void OnUpdate()
    {
        if (_speedMultiplier > 0 && _particleSystem != null) _particleSystem.StartSpeed = new(RunCharacter.Speed * _speedMultiplier);
    }
}

/// <summary>Particles that grow long with the speed of the character.</summary>
public sealed class ParticleScaleWithCharacterSpeed : Component
{
    [Authored] private float _scaleMultiplierX;
    private ParticleSystem? _particleSystem;

    protected override void OnCreated() => _particleSystem = SceneObject.Get<ParticleSystem>();

    protected override void OnUpdate()
    {
        if (_scaleMultiplierX > 0 && _particleSystem != null) _particleSystem.StartSizeX = RunCharacter.Speed * _scaleMultiplierX;
    }
}

/// <summary>Particles that show how fast the character runs: more of them, and longer.</summary>
public sealed class ParticlesBySpeed : Component
{
    /// <summary>Particles a second, by the units that the character runs in one.</summary>
    [Authored] private KeyCurve? _rateAt;

    /// <summary>How far they are drawn out, by the same.</summary>
    [Authored] private KeyCurve? _stretchAt;

    /// <summary>They fly as fast as the character. Else they hang in the air, and it passes them.</summary>
    [Authored] private bool _keepPace;
    private ParticleSystem? _particleSystem;

    protected override void OnCreated() => _particleSystem = SceneObject.Get<ParticleSystem>();

    protected override void OnUpdate()
    {
        if (_particleSystem == null) return;
        var speed = RunCharacter.Speed;
        if (_rateAt != null) _particleSystem.Rate = MathF.Max(0, _rateAt.At(speed));
        if (_stretchAt != null) _particleSystem.Stretch = MathF.Max(0, _stretchAt.At(speed));
        if (_keepPace) _particleSystem.StartSpeed = new(speed);
        else _particleSystem.Passing = new(0, 0, speed);
    }
}

public enum ParticleSpeedMode { StartSpeed, SimulationSpeed }

/// <summary>A trail of particles that keeps pace with the character.</summary>
public sealed class TrailSpeedController : Component
{
    [Authored] private float _speedMultiplier = 1;
    [Authored] private ParticleSpeedMode _speedMode;
    [Authored] private ParticleSystem _particleSystem;

    protected override void OnUpdate()
    {
        var speed = RunCharacter.Speed * _speedMultiplier;
        if (_speedMode == ParticleSpeedMode.StartSpeed) _particleSystem.StartSpeed = new(speed);
        else _particleSystem.SimulationSpeed = speed;
    }
}
