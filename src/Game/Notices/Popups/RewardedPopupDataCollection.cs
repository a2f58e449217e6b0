using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Profile.Expiring;

namespace MAVRO.Notices.Popups;

/// <summary>Gifts that come in a popup, most of them for a film.</summary>
public sealed class RewardedPopupDataCollection
{
    [SerializedAs("timedRichesPopup")] public TimedRichesRewardedPopupData? TimedRichesPopup;
    [SerializedAs("offlineEarningsPopup")] public OfflineEarningsRewardedPopupData? OfflineEarningsPopup;
    [SerializedAs("surpriseGiftPopup")] public SurpriseGiftRewardedPopupData? SurpriseGiftPopup;
    [SerializedAs("tryItemPopups")] public TryItemPopupData[] TryItemPopups = [];
}

public abstract class RewardedPopupData
{
    [SerializedAs("id")] public string ID = "";
    [SerializedAs("viewId")] public string? ViewId;

    /// <summary>The place for the film. Empty: nothing limits the popup.</summary>
    [SerializedAs("adPlacementId")] public string? AdPlacementID;
}

/// <summary>Two gifts for one film, for a while.</summary>
public sealed class TimedRichesRewardedPopupData : RewardedPopupData
{
    /// <summary>Seconds until the popup goes.</summary>
    [SerializedAs("countdown")] public float Countdown;
    [SerializedAs("lootTableFirstRewardId"), TypedKeyReference(typeof(LootTableData))] public string? LootTableFirstRewardId;
    [SerializedAs("lootTableSecondRewardId"), TypedKeyReference(typeof(LootTableData))] public string? LootTableSecondRewardId;
}

/// <summary>Coins that came while nobody played.</summary>
public sealed class OfflineEarningsRewardedPopupData : RewardedPopupData
{
    [SerializedAs("coinCooldownHours")] public int CoinCooldownHours;

    /// <summary>How many coins come for each full cooldown.</summary>
    [SerializedAs("coinsPerCooldown")] public int CoinsPerCooldown;
    [SerializedAs("maxEarnings")] public int MaxEarnings;

    /// <summary>What a film makes of them.</summary>
    [SerializedAs("multiplier")] public int Multiplier;

    public int GetCoinsEarned(int hours) => CoinCooldownHours > 0 ? Math.Min(MaxEarnings, CoinsPerCooldown * (hours / CoinCooldownHours)) : 0;
}

/// <summary>A parcel for a film.</summary>
public sealed class SurpriseGiftRewardedPopupData : RewardedPopupData
{
    [SerializedAs("lootBoxDataId"), TypedKeyReference(typeof(LootBoxData))] public string? LootBoxDataId;

    public LootBoxData? LootBoxData => GameDataManager.Instance.LootBoxes?.GetLootBoxData(LootBoxDataId);
}

/// <summary>Somebody to borrow for a film, and to keep after that.</summary>
public sealed class TryItemPopupData : RewardedPopupData
{
    /// <summary>In runs, until the next offer. The upper bound is never reached.</summary>
    [SerializedAs("minRunsCooldown")] public int MinRunsCooldown;

    /// <inheritdoc cref="MinRunsCooldown"/>
    [SerializedAs("maxRunsCooldown")] public int MaxRunsCooldown;
    [SerializedAs("availableProducts")] public TryItemPoolEntry[] AvailableProducts = [];
    [SerializedAs("itemExpirationType"), EnumAsString] public ExpirationType ItemExpirationType;
    [SerializedAs("itemExpirationValue")] public long ItemExpirationValue;

    public int GetRandomCooldown() => Random.Shared.Next(MinRunsCooldown, Math.Max(MinRunsCooldown, MaxRunsCooldown));

    /// <summary>None if all have been offered.</summary>
    public string? GetNextProductId(List<string> offered)
    {
        var left = Array.FindAll(AvailableProducts, entry => !offered.Contains(entry.ProductId));
        return MavroRandomContainer.Instance.Random.WeightedElement(left)?.ProductId;
    }

    /// <summary>The same at its full price.</summary>
    public string? GetReferenceProductId(string productId) => Array.Find(AvailableProducts, entry => entry.ProductId == productId)?.ReferenceProductId;
}

public sealed class TryItemPoolEntry : IWeightedElement
{
    [SerializedAs("referenceProductId"), TypedKeyReference(typeof(ProductData))] public string ReferenceProductId = "";
    [SerializedAs("productId"), TypedKeyReference(typeof(ProductData))] public string ProductId = "";
    [SerializedAs("weight")] public int _Weight;

    public int Weight => _Weight;
}
