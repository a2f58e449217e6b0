/*
 * Reports what the player gains and spends inside the game: unlocked items, opened boxes,
 * currency, promo codes and achievements. Callers hand over the values, balances included, and
 * Configure writes them under fixed names after clearing the previous ones. Currency events take
 * the currency's name from the shared base class, so receiving and spending describe it alike.
 * Enum values are sent as their names, which ties reports to the spelling of the members.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;

namespace MAVRO.Analytics.Events;

/// <summary>
/// Type and origin are sent as enum names and the item by its id. The type is chosen by the caller,
/// not worked out from a product here.
/// </summary>
public sealed class PermanentlyUnlockedEvent() : AnalyticsDataEvent("permanently_unlocked")
{
    private const string ItemType = "item_type", ItemId = "item_id";

    public PermanentlyUnlockedEvent Configure(AnalyticsProductType type, string itemId, RewardOrigin origin)
    {
        Clear();
        AddParameter(ItemType, type.ToString());
        AddParameter(ItemId, itemId);
        AddParameter(Source, origin.ToString());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(ItemType)
        .AddMandatoryNonNull<string>(ItemId)
        .AddMandatoryNonNull<string>(Source);
}

/// <summary>
/// The box is identified by its id, sent as the box type.
/// </summary>
public sealed class BoxOpenedEvent() : AnalyticsDataEvent("box_opened")
{
    private const string BoxType = "box_type";

    public BoxOpenedEvent Configure(string boxId, RewardOrigin origin)
    {
        Clear();
        AddParameter(BoxType, boxId);
        // A box picked up is reported as coming from the run, so Pickup is sent as "Run". Other
        // origins keep their own names.
        AddParameter(Source, (origin == RewardOrigin.Pickup ? RewardOrigin.Run : origin).ToString());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(BoxType)
        .AddMandatoryNonNull<string>(Source);
}

/// <summary>
/// The amount goes out under "currency_received", the same text as the event's name.
/// </summary>
public sealed class CurrencyReceivedEvent() : AnalyticsDataEvent("currency_received")
{
    public CurrencyReceivedEvent Configure(Economy.Wallet.CurrencyType currency, int amount, RewardOrigin origin, int balance)
    {
        Clear();
        // Event coins get the id of the last active season hunt after a dot, "EventCoins.7" if
        // that id is 7. Without such a season the plain name is sent, as for other currencies.
        AddParameter(CurrencyType, GetCurrencyTypeDescription(currency));
        AddParameter(CurrentyReceived, amount);
        // The balance comes from the caller and isn't worked out from the amount, so it has to be
        // read after the currency was added.
        AddParameter(CurrencyBalanceAfter, balance);
        AddParameter(Source, origin.ToString());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(CurrencyType)
        .AddMandatoryNonNull<int>(CurrentyReceived)
        .AddMandatoryNonNull<int>(CurrencyBalanceAfter)
        .AddMandatoryNonNull<string>(Source);
}

/// <summary>
/// Can be filled from single values or from a product. The product form needs a Cost, since it
/// reads the currency and price from it and throws when it is null. It passes its values on to the
/// longer form, so parameters are added in one place.
/// </summary>
public sealed class CurrencySpentEvent() : AnalyticsDataEvent("currency_spent")
{
    private const string CurrencySpent = "currency_spent", ProductType = "product_type", ProductId = "product_id", ItemQuantity = "item_quantity";

    /// <param name="balanceInRun">What else the player has while a run goes on.</param>
    public CurrencySpentEvent Configure(Economy.Wallet.CurrencyType currency, int cost, int balance, int balanceInRun, string productType, string productId, int quantity)
    {
        Clear();
        AddParameter(CurrencyType, GetCurrencyTypeDescription(currency));
        // The cost is sent as given, with no change of sign.
        AddParameter(CurrencySpent, cost);
        AddParameter(CurrencyBalanceAfter, balance);
        AddParameter(CurrencyBalanceAfterInRun, balanceInRun);
        // For a product this is the analytics type, not the shop's: a CurrencyPack appears as
        // "Consumable" here, while the real-money transaction event sends "CurrencyPack".
        AddParameter(ProductType, productType);
        AddParameter(ProductId, productId);
        AddParameter(ItemQuantity, quantity);
        return this;
    }

    /// <param name="product">One that has a price in the game.</param>
    public CurrencySpentEvent Configure(ProductData product, int balance, int balanceInRun) => Configure(
        product.Cost!.CurrencyType, product.Cost.Value, balance, balanceInRun, GetAnalyticsProductTypeDescription(product), product.Id, product.GetMainQuantity());

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(CurrencyType)
        .AddMandatoryNonNull<int>(CurrencySpent)
        .AddMandatoryNonNull<int>(CurrencyBalanceAfter)
        .AddMandatoryNonNull<int>(CurrencyBalanceAfterInRun)
        .AddMandatoryNonNull<string>(ProductType)
        .AddMandatoryNonNull<string>(ProductId)
        .AddMandatoryNonNull<int>(ItemQuantity);
}

/// <summary>
/// The code is sent unchanged, without trimming or a change of case.
/// </summary>
public sealed class PromoCodeRedeemedEvent() : AnalyticsDataEvent("promocode_redeemed")
{
    private const string PromoCode = "promocode";

    /// <param name="code">As the player has it.</param>
    public PromoCodeRedeemedEvent Configure(string code)
    {
        Clear();
        AddParameter(PromoCode, code);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(PromoCode);
}

/// <summary>
/// Reported under the name "achievement_claimed", which differs from the class name.
/// </summary>
public sealed class AchievementCollectedEvent() : AnalyticsDataEvent("achievement_claimed")
{
    private const string Type = "type", TierGoal = "goal", Tier = "tier", KeysCollected = "keys_collected";

    public AchievementCollectedEvent Configure(string type, int goal, int tier, int rewardValue)
    {
        Clear();
        AddParameter(Type, type);
        AddParameter(TierGoal, goal);
        AddParameter(Tier, tier);
        // The value of the reward is sent as a number of keys, so the caller has to pass an amount
        // of keys.
        AddParameter(KeysCollected, rewardValue);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(Type).AddMandatoryNonNull<int>(TierGoal).AddMandatoryNonNull<int>(Tier).AddMandatoryNonNull<int>(KeysCollected);
}
