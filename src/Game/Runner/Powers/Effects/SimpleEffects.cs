/*
 * Three effects that each write one shared value at activation and take it back at deactivation: a
 * coin flag, a score flag and a score number. None counts its users, so the last write holds.
 * MainPowerSystem.AddPower expires the old power of an id before it starts the new one, which puts
 * the "off" before the "on".
 */
using MAVRO.App;
using MAVRO.Base.Logging;

namespace MAVRO.Runner.Powers.Effects;

public sealed class DoubleCoinsPowerEffect : PowerEffect
{
    [Authored] private ActivePowerups _activePowerups;
    [Authored] private bool _debug;

    public override void OnActivated() => Set(true);
    public override void OnDeactivated() => Set(false);

    private void Set(bool isOn)
    {
        _activePowerups.DoubleCoinsPowerupActive.Value = isOn;
        if (_debug) EngineLog.Info($"Double coins {(isOn ? "activated" : "deactivated")}");
    }
}

public sealed class DoubleScorePowerEffect : PowerEffect
{
    [Authored] private bool _debug;

    public override void OnActivated() => Set(true);
    public override void OnDeactivated() => Set(false);

    private void Set(bool isOn)
    {
        AppManagers.CoreRunner.RunMultiplier.DoubleScorePowerupActive = isOn;
        if (_debug) EngineLog.Info($"Double score {(isOn ? "activated" : "deactivated")}");
    }
}

public sealed class PlusTenScoreMultiplierPowerEffect : PowerEffect
{
    [Authored] private int _mysteryPowerupMultiplierValue = 10;
    [Authored] private bool _debug;

    public override void OnActivated() => Set(_mysteryPowerupMultiplierValue, "activated");
    public override void OnDeactivated() => Set(0, "deactivated");

    /// <summary>
    /// Sets the number and adds nothing to it: by default 10 while the power is on and 0
    /// afterwards, whatever stood there before.
    /// </summary>
    private void Set(int value, string what)
    {
        AppManagers.CoreRunner.RunMultiplier.MysteryPowerupMultiplier = value;
        if (_debug) EngineLog.Info($"Plus ten score multiplier {what}");
    }
}
