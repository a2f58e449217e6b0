using MAVRO.Base.Components;
using MAVRO.Events;
using MAVRO.Presentation.Effects;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Something that a city keeps around the character: drifting petals, fresh snow to run through.</summary>
public abstract class ThemeEffect : CacheBehavior
{
    /// <summary>Plays with the run.</summary>
    [Authored] private bool _runOnly = true;

    /// <summary>Pauses in tunnels.</summary>
    [Authored] private bool _toggleable;

    /// <summary>Once, before all else.</summary>
    public abstract void Initialize(Transform root);
    public abstract void Play();
    public abstract void Stop();

    /// <summary>Once a frame, playing or not.</summary>
    public abstract void UpdateEffect();

    protected override void OnEnabled()
    {
        if (_runOnly)
        {
            Listen(EventProvider.RunStarted, Play);
            Listen(EventProvider.RunEnded, Stop);
        }
        if (!_toggleable) return;
        Listen(EventProvider.Game_CharacterEnterTunnel, Stop);
        Listen(EventProvider.Game_CharacterExitTunnel, Play);
    }
}

/// <summary>Flies along with the character.</summary>
public class ThemeEffectFollowPlayer : ThemeEffect
{
    [Authored] protected Vector3 _offset;
    [Authored] private Action? _playEffect, _stopEffect;

    protected static CharacterMotor? Motor => RunCharacter.Motor;

    public override void Initialize(Transform root)
    {
        SceneObject.SetParent(root.SceneObject);
        UpdateEffect();
    }

    public override void Play() => _playEffect.Raise();
    public override void Stop() => _stopEffect.Raise();

    public override void UpdateEffect()
    {
        if (Motor is { } motor) Transform.Position = motor.WorldBodyCenterPosition + _offset;
    }
}

/// <summary>Keeps pace, but neither jumps nor changes lanes.</summary>
public sealed class ThemeEffectFollowPlayerZOnly : ThemeEffectFollowPlayer
{
    private Vector3 _originalPosition;

    public override void Initialize(Transform root)
    {
        _originalPosition = Transform.Position;
        base.Initialize(root);
    }

    public override void UpdateEffect()
    {
        if (Motor is { } motor) Transform.Position = _originalPosition with { Z = motor.WorldBodyCenterPosition.Z } + _offset;
    }
}
