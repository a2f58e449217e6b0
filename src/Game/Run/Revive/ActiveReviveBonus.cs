using MAVRO.Economy.Rewards;

namespace MAVRO.Run.Revive;

/// <summary>What comes with a revive for an advert.</summary>
public abstract class BaseActiveReviveBonus(ReviveData? reviveData)
{
    /// <summary>Seconds to decide about this offer. Zero: as many as without a bonus.</summary>
    public float ReviveTimeoutOverride => reviveData?.ReviveTimeoutOverride ?? 0;

    /// <summary>Seconds before a tap beside the screen counts.</summary>
    public float ReviveDelayBeforeInputOverride => reviveData?.ReviveDelayBeforeInputOverride ?? 0;
    public abstract bool HasBonus { get; }
    public abstract bool HasMultipleRewards { get; }
}

/// <summary>One reward with the revive, or none.</summary>
public sealed class ActiveSingleReviveBonus(ReviveData? reviveData, RewardItemData? bonusData) : BaseActiveReviveBonus(reviveData)
{
    public RewardItemData? BonusData { get; } = bonusData;
    public string ReviveBonus => BonusData?.ID ?? "";
    public override bool HasBonus => BonusData != null;
    public override bool HasMultipleRewards => false;
}

/// <summary>A row of rewards. Each advert unlocks the next.</summary>
public sealed class ActiveMultipleReviveBonus(ReviveData? reviveData, RewardItemData[]? bonusDatas) : BaseActiveReviveBonus(reviveData)
{
    public RewardItemData[]? BonusDatas { get; } = bonusDatas;
    public List<RewardItemData> UnlockedBonusDatas { get; } = [];
    public override bool HasBonus => BonusDatas is { Length: > 0 };
    public override bool HasMultipleRewards => true;

    public void UnlockBonus(int index)
    {
        if (index < BonusDatas?.Length) UnlockedBonusDatas.Add(BonusDatas[index]);
    }
}
