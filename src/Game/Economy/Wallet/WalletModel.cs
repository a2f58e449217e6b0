using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Rewards;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Wallet;

/// <summary>What the player can spend, and the boxes that wait to be opened.</summary>
public sealed partial class WalletModel : ModelBase
{
    public const string StaticIdentifier = "wallet", FilePath = "wallet.json";

    [SerializedAs("currencies")] public Dictionary<CurrencyType, ExpirableValue<SafeInt>> Currencies = [];
    [SerializedAs("lootboxQueue")] public PendingLootboxes LootboxQueue = new();

    /// <summary>Boosters that the player has used before, and so may use in runs.</summary>
    [SerializedAs("currencyAllowedInRun")] public Dictionary<CurrencyType, bool> CurrencyAllowedInRun = [];
    [SerializedAs("lootBoxesOpened")] public Dictionary<string, int> LootBoxesOpened = [];
    [SerializedAs("ownedOnlyBuyOnceProducts")] public List<string> OwnedOnlyBuyOnceProducts = [];

    /// <summary>The last ones, see <see cref="TryReceive"/>.</summary>
    [SerializedAs("receivedGrants")] public List<string> ReceivedGrants = [];

    /// <inheritdoc cref="Keep"/>
    [SerializedAs("keptRewards")] public List<KeptReward> KeptRewards = [];

    /// <summary>The new balance, by how much it changed, and why.</summary>
    public ListenerList<Action<Currency, int, RewardOrigin>> OnCurrencyUpdated { get; } = new();

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>Also of what has expired.</summary>
    public int GetCurrency(CurrencyType type) => Currencies.TryGetValue(type, out var entry) ? entry.Value.Value : 0;
    public bool HasCurrency(CurrencyType type) => GetCurrency(type) > 0;
    public bool CanAfford(CurrencyType type, int amount) => GetCurrency(type) >= amount;
    public bool CanAfford(Currency price) => price.IsIAP || CanAfford(price.CurrencyType, price.Value);

    /// <summary>Nothing or less if it suffices.</summary>
    public Currency GetMissingCurrency(CurrencyType type, int amount) => new() { CurrencyType = type, Value = amount - GetCurrency(type) };

    /// <inheritdoc cref="GetMissingCurrency(CurrencyType, int)"/>
    public Currency GetMissingCurrency(Currency price) => GetMissingCurrency(price.CurrencyType, price.Value);

    /// <param name="expiration">For event coins: the end of all of them.</param>
    public void AddCurrency(CurrencyType type, int amount, RewardOrigin origin, long expiration = 0)
    {
        var entry = EntryOf(type);
        entry.Value = (int)Math.Clamp((long)entry.Value.Value + amount, int.MinValue, int.MaxValue);
        entry.ExpirationValue = expiration;
        if (Currency.IsExpirable(type)) entry.ExpirationType = ExpirationType.Time;
        NotifyCurrency(type, amount, origin);
    }

    public void SetCurrency(CurrencyType type, int value, long expirationValue = 0)
    {
        var entry = EntryOf(type);
        (entry.Value, entry.ExpirationValue) = (value, expirationValue);
        if (Currency.IsExpirable(type)) entry.ExpirationType = ExpirationType.Time;
        NotifyCurrency(type, value, RewardOrigin.Default);
    }

    /// <summary>Takes what there is, if it is less.</summary>
    public void RemoveCurrency(CurrencyType type, int amount, RewardOrigin origin = RewardOrigin.Default)
    {
        var entry = EntryOf(type);
        var taken = Math.Min(amount, entry.Value.Value);
        entry.Value -= taken;
        NotifyCurrency(type, -taken, origin);
    }

    /// <summary>Real money is taken elsewhere.</summary>
    public void RemoveCurrency(Currency price, RewardOrigin origin = RewardOrigin.Default)
    {
        if (!price.IsIAP) RemoveCurrency(price.CurrencyType, price.Value, origin);
    }

    public void RemoveCurrency(CurrencyType type)
    {
        var balance = GetCurrency(type);
        if (balance > 0 && Currencies.Remove(type)) NotifyCurrency(type, -balance, RewardOrigin.Default);
    }

    public bool HasExpired(long unixTimeMs, CurrencyType type) => HasCurrency(type) && Currencies[type].IsExpired(unixTimeMs);

    public void MarkCurrencyAsAllowedInRun(CurrencyType type)
    {
        CurrencyAllowedInRun[type] = true;
        NotifyChanges();
    }

    public bool OwnsProduct(string productId) => OwnedOnlyBuyOnceProducts.Contains(productId);

    public void AddOwnedProduct(string productId)
    {
        OwnedOnlyBuyOnceProducts.Add(productId);
        NotifyChanges();
    }

    /// <summary>Empties it without telling anybody.</summary>
    public void Clear()
    {
        Currencies.Clear();
        LootboxQueue.ClearAll();
        CurrencyAllowedInRun.Clear();
        LootBoxesOpened.Clear();
        OwnedOnlyBuyOnceProducts.Clear();
    }

    /// <summary>Whoever follows the balances hears of all of them.</summary>
    public void TellBalances()
    {
        foreach (var type in Currencies.Keys.ToArray()) OnCurrencyUpdated.Raise(new() { CurrencyType = type, Value = GetCurrency(type) }, 0, RewardOrigin.Default);
    }

    private ExpirableValue<SafeInt> EntryOf(CurrencyType type)
    {
        if (!Currencies.TryGetValue(type, out var entry)) Currencies[type] = entry = ExpirableFactory.Permanent(new SafeInt());
        return entry;
    }

    private void NotifyCurrency(CurrencyType type, int delta, RewardOrigin origin)
    {
        var isFromRun = origin == RewardOrigin.Run && type is CurrencyType.Coins or CurrencyType.Keys; // the first boards, a gift to everybody, are noted as of a run, too
        if (isFromRun || delta < 0) AddNewFromRuns($"{type:D}", delta);
        NotifyChanges();
        OnCurrencyUpdated.Raise(new() { CurrencyType = type, Value = GetCurrency(type) }, delta, origin);
    }
}
