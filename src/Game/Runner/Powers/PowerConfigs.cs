/*
 * Describes pickup and board powers by overriding properties of PowerConfig: the type, the id, how
 * long the power lasts and how it starts. The timed powers hand type and id to TimedPowerConfig,
 * which fixes a limited duration and an immediate start for them. The two boards declare a
 * permanent duration instead and carry a changeable set of pause flags. That set is filled through
 * IPowerConfigBoard and read through RuntimePausing, so it belongs to the config object and is
 * shared by everyone who holds it.
 */
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Runner.Powers;

/// <summary>Starts when picked up and ends in its time.</summary>
public abstract class TimedPowerConfig(PowerType type, string id) : PowerConfig
{
    public override PowerType PowerType { get; } = type;
    public override string PowerId { get; } = id;
    public override Power.DurationType DurationType => Power.DurationType.ExpireAfterDuration;
    public override Power.ActivationType ActivationType => Power.ActivationType.Immediate;
}

public sealed class PowerConfigJetpack() : TimedPowerConfig(PowerType.Jetpack, PowerConstants.PowerIdJetpack);

public sealed class PowerConfigMagnet() : TimedPowerConfig(PowerType.Magnet, PowerConstants.PowerIdMagnet);

public sealed class PowerConfigSpringShoe() : TimedPowerConfig(PowerType.SpringShoes, PowerConstants.PowerIdSpringShoes)
{
    /// <summary>
    /// The flag that halts the shoes. A board raises the same flag in its RuntimePausing once
    /// AddRuntimePausing is called with HoverboardPowerType.SuperJump.
    /// </summary>
    public override RuntimePowerPauseFlags RuntimePausedBy => RuntimePowerPauseFlags.SuperJump;
}

public sealed class PowerConfigDoubleScore() : TimedPowerConfig(PowerType.DoubleScore, PowerConstants.PowerIdDoubleScore);

public sealed class PowerConfigMysteryDoubleCoin() : TimedPowerConfig(PowerType.DoubleCoins, PowerConstants.PowerIdDoubleCoins);

public sealed class PowerConfigMysteryDoubleJump() : TimedPowerConfig(PowerType.DoubleJump, PowerConstants.PowerIdDoubleJump);

public sealed class PowerConfigMysteryPlus10ScoreMultiplier() : TimedPowerConfig(PowerType.Plus10ScoreMultiplier, PowerConstants.PowerIdPlus10ScoreMultiplier);

/// <summary>A board: it can be used again and again, and what it pauses depends on what it can do.</summary>
public interface IPowerConfigBoard
{
    /// <summary>
    /// Call this before adding the abilities of another board, because AddRuntimePausing only sets
    /// bits, and those of the earlier board would stay.
    /// </summary>
    void ClearRuntimePausing();
    void AddRuntimePausing(HoverboardPowerType type);
}

/// <summary>The player's own board: it waits for a double tap.</summary>
public sealed class PowerConfigDefaultBoard : PowerConfig, IPowerConfigBoard
{
    private RuntimePowerPauseFlags _runtimePausing;

    /// <summary>It always pauses this one.</summary>
    [Authored] public PowerConfig? RandomBoardConfig { get; private set; }

    public override PowerType PowerType => PowerType.DefaultBoard;
    public override string PowerId => PowerConstants.PowerIdDefaultBoard;
    public override Power.DurationType DurationType => Power.DurationType.Permanent;
    public override Power.ActivationType ActivationType => Power.ActivationType.DoubleTap;
    public override bool PausedByHeadstart => true;
    public override RuntimePowerPauseFlags RuntimePausing => _runtimePausing;

    public void ClearRuntimePausing() => _runtimePausing = RuntimePowerPauseFlags.None;
    /// <summary>
    /// ConvertFrom gives None for types other than SuperJump, so adding such a type changes
    /// nothing. Adding SuperJump twice to an empty set ends as 0 | 1 | 1 = 1.
    /// </summary>
    public void AddRuntimePausing(HoverboardPowerType type) => _runtimePausing |= RuntimePausePowerFlagsConverter.ConvertFrom(type);
    public override void DispatchOnExpired() { }

    /// <summary>
    /// With no random board authored the base list stands as it is; otherwise the board goes on its
    /// end, so two base entries become three.
    /// </summary>
    protected override PowerConfig[] BuildPausedBy() => RandomBoardConfig == null ? base.BuildPausedBy() : [.. base.BuildPausedBy(), RandomBoardConfig];
}

/// <summary>A board lent for a while.</summary>
public sealed class PowerConfigMysteryRandomBoard : PowerConfig, IPowerConfigBoard
{
    private RuntimePowerPauseFlags _runtimePausing;

    public override PowerType PowerType => PowerType.RandomBoard;
    public override string PowerId => PowerConstants.PowerIdRandomBoard;
    public override Power.DurationType DurationType => Power.DurationType.Permanent;
    public override Power.ActivationType ActivationType => Power.ActivationType.Immediate;
    public override RuntimePowerPauseFlags RuntimePausing => _runtimePausing;

    public void ClearRuntimePausing() => _runtimePausing = RuntimePowerPauseFlags.None;
    public void AddRuntimePausing(HoverboardPowerType type) => _runtimePausing |= RuntimePausePowerFlagsConverter.ConvertFrom(type);
    public override void DispatchOnExpired() { }
}
