using MAVRO.Base.Logging;
using MAVRO.Events;

namespace MAVRO.Runner.Powers;

/// <summary>What a power is: how long it lasts, what it does, and what must wait for what.</summary>
public abstract class PowerConfig : DataAsset
{
    private static readonly Log _logger = new(LogChannels.Engine("PowerConfig", LogLevel.Error | LogLevel.Warning)); // settings may let it tell more
    private readonly string _activated, _restarted, _deactivated;

    protected PowerConfig() => (_activated, _restarted, _deactivated) = ($"Activated power {PowerType}", $"Restarted power {PowerType}", $"Deactivated power {PowerType}");

    /// <summary>Seconds from its start to its end.</summary>
    [Authored] public float BaseDuration { get; private set; } = 10;

    /// <summary>Seconds until a permanent power can be used again.</summary>
    [Authored] public float BaseCooldown { get; private set; } = 10;

    /// <summary>Those of the boards are rewritten for each board.</summary>
    [Authored] public PowerEffect[] EffectTemplates { get; set; } = [];

    /// <summary>While one of these is on, this one waits.</summary>
    [Authored] public PowerConfigSet? PausedBySet { get; private set; }

    public PowerConfig[] PausedBy { get; private set; } = [];

    public abstract PowerType PowerType { get; }
    public abstract Power.DurationType DurationType { get; }
    public abstract Power.ActivationType ActivationType { get; }
    public abstract string PowerId { get; }
    public virtual bool PausedByHeadstart => false;
    public virtual RuntimePowerPauseFlags RuntimePausedBy => RuntimePowerPauseFlags.None;
    public virtual RuntimePowerPauseFlags RuntimePausing => RuntimePowerPauseFlags.None;

    /// <summary>The power of a pick-up serves the next one too. That of a board is made anew: its effects are the board's.</summary>
    public bool IsKeptForNextUse => DurationType == Power.DurationType.ExpireAfterDuration && this is not (PowerConfigDefaultBoard or PowerConfigMysteryRandomBoard);

    public virtual void DispatchOnActivated()
    {
        _logger.Info(_activated);
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType, true));
    }

    public virtual void DispatchOnRestarted()
    {
        _logger.Info(_restarted);
        EventProvider.Powerup_Restarted.DispatchEvent(PowerupStateData.From(PowerType, true));
    }

    public virtual void DispatchOnDeactivated()
    {
        _logger.Info(_deactivated);
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType, false));
    }

    public virtual void DispatchOnExpired() => EventProvider.Powerup_GenericExpired.DispatchEvent();

    protected virtual PowerConfig[] BuildPausedBy() => PausedBySet?.Powers ?? [];

    protected override void OnLoaded() => PausedBy = BuildPausedBy();
}

/// <summary>One power at each of its upgrade levels.</summary>
public sealed class PowerConfigSet : DataAsset
{
    [Authored] private PowerConfig[] _powerLevels = [];

    public PowerConfig[] Powers => _powerLevels;

    /// <summary>Beyond the last level it is the last.</summary>
    public PowerConfig GetPowerAtLevel(int level) => _powerLevels[Math.Clamp(level, 0, _powerLevels.Length - 1)];
}
