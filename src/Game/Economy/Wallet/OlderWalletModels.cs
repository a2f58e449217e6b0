/*
 * Reads two older layouts of the wallet under the identifier of WalletModel. They share all fields
 * but the currencies, which are plain amounts in WalletModelV1 and amounts that can expire in
 * WalletModelV2.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Wallet;

// How wallets were stored before. Only read.

public abstract class OlderWalletModel : ModelBase
{
    [SerializedAs("lootboxQueue")] public PendingLootboxesV1? LootboxQueue = new();
    [SerializedAs("currencyAllowedInRun")] public Dictionary<CurrencyType, bool>? CurrencyAllowedInRun = [];
    [SerializedAs("lootBoxesOpened")] public Dictionary<string, int>? LootBoxesOpened = [];
    [SerializedAs("ownedOnlyBuyOnceProducts")] public List<string>? OwnedOnlyBuyOnceProducts = [];

    public override string Identifier => WalletModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class WalletModelV1 : OlderWalletModel
{
    [SerializedAs("currencies")] public Dictionary<CurrencyType, int>? Currencies = [];
}

public sealed class WalletModelV2 : OlderWalletModel
{
    [SerializedAs("currencies")] public Dictionary<CurrencyType, ExpirableValue<int>>? Currencies = [];
}

public sealed class PendingLootboxesV1
{
    [SerializedAs("unopenedLootboxes")] public Dictionary<RewardOrigin, List<PendingLootboxItem>?>? UnopenedLootBoxes = [];

    /// <summary>
    /// Joins the lists of all origins into a new one, which no longer tells the origin by key. A
    /// missing dictionary or a null list counts as empty.
    /// </summary>
    public List<PendingLootboxItem> UnopenedToList() => UnopenedLootBoxes?.Values.SelectMany(boxes => boxes ?? []).ToList() ?? [];
}
