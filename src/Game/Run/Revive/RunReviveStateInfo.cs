using MAVRO.UI.Navigation;

namespace MAVRO.Run.Revive;

/// <summary>What the revive screen has to offer.</summary>
public sealed class RunReviveStateInfo(BaseActiveReviveBonus bonus) : StateInfo
{
    public bool ReviveForKeys { get; init; }
    public bool ReviveForAds { get; init; }

    /// <summary>Those that the player could pay with.</summary>
    public int CurrentKeys { get; init; }
    public int KeyCost { get; init; }
    public BaseActiveReviveBonus Bonus { get; } = bonus;
    public bool HasMultipleRewards => Bonus.HasMultipleRewards;
}
