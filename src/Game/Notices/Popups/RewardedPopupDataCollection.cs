using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

namespace MAVRO.Notices.Popups;

/// <summary>Gifts that come by letter, most of them for a film.</summary>
public sealed class RewardedPopupDataCollection
{
    [SerializedAs("timedRichesPopup")] public TimedRichesRewardedPopupData? TimedRichesPopup;
    [SerializedAs("offlineEarningsPopup")] public OfflineEarningsRewardedPopupData? OfflineEarningsPopup;
    [SerializedAs("surpriseGiftPopup")] public SurpriseGiftRewardedPopupData? SurpriseGiftPopup;
}

public abstract class RewardedPopupData
{
    [SerializedAs("id")] public string ID = "";
    [SerializedAs("viewId")] public string? ViewId;

    /// <summary>The place for the film. Empty: nothing limits the letter.</summary>
    [SerializedAs("adPlacementId")] public string? AdPlacementID;
}

/// <summary>Two gifts for one film, for a while.</summary>
public sealed class TimedRichesRewardedPopupData : RewardedPopupData
{
    /// <summary>Seconds until the letter goes.</summary>
    [SerializedAs("countdown")] public float Countdown;
    [SerializedAs("lootTableFirstRewardId"), TypedKeyReference(typeof(LootTableData))] public string? LootTableFirstRewardId;
    [SerializedAs("lootTableSecondRewardId"), TypedKeyReference(typeof(LootTableData))] public string? LootTableSecondRewardId;
}

/// <summary>Coins that came while nobody played.</summary>
public sealed class OfflineEarningsRewardedPopupData : RewardedPopupData
{
    [SerializedAs("coinCooldownHours")] public int CoinCooldownHours;

    /// <summary>For each full cooldown.</summary>
    [SerializedAs("coinsPerCooldown")] public int CoinsPerCooldown;
    [SerializedAs("maxEarnings")] public int MaxEarnings;

    /// <summary>For a film.</summary>
    [SerializedAs("multiplier")] public int Multiplier;

    public int GetCoinsEarned(int hours) => CoinCooldownHours > 0 ? Math.Min(MaxEarnings, CoinsPerCooldown * (hours / CoinCooldownHours)) : 0;
}

/// <summary>A parcel for a film.</summary>
public sealed class SurpriseGiftRewardedPopupData : RewardedPopupData
{
    [SerializedAs("lootBoxDataId"), TypedKeyReference(typeof(LootBoxData))] public string? LootBoxDataId;

    public LootBoxData? LootBoxData => GameDataManager.Instance.LootBoxes?.GetLootBoxData(LootBoxDataId);
}
