/*
 * Answers conditions about purchases, the purse, offers and timed events. Purchase history,
 * modifiers and currencies come from the current profile, while ownership, promotions and gifts
 * come from the shop, and time slots from the scheduler. Conditions with a number leave the
 * comparison to their base class, which has read the target when it was built. The others keep
 * their data and look things up at each Validate, so a purchase made in between counts.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Economy.Wallet;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

// What the player has, has bought, and can get.

/// <summary>Never for who hasn't bought anything.</summary>
public sealed class RequirementHoursSinceLastIAP(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    /// <summary>
    /// The check for a date comes first, so that a player without purchases fails also where the
    /// data asks for more than some number of hours.
    /// </summary>
    public override bool Validate() => !Profile.Stats.LastIAPDate.IsNever() && Compare(Since(Profile.Stats.LastIAPDate).TotalHours);
}

public sealed class RequirementLastIAPTier(RequirementData data) : RequirementWithOperatorIntInstance(data) { public override bool Validate() => Compare(Profile.Stats.LastIAPTier); }
public sealed class RequirementCumulativeIAPSpent(RequirementData data) : RequirementWithOperatorIntInstance(data) { public override bool Validate() => Compare(Profile.Stats.TotalIAPCurrencySpent); }
public sealed class RequirementTotalIAPPurchased(RequirementData data) : RequirementWithOperatorIntInstance(data) { public override bool Validate() => Compare(Profile.Stats.TotalIAPs); }
public sealed class RequirementHasDeferredPayments : AbstractRequirementInstance { public override bool Validate() => AppManagers.IAP.HasAnyDeferredPurchase; }

/// <summary>With the operation Not: not owned. What isn't sold is neither.</summary>
public sealed class RequirementProductOwned(RequirementData data) : AbstractRequirementInstance
{
    public override bool Validate()
    {
        // Not turns the answer round. An owned product gives true != false and holds, but with Not
        // true != true, which fails; one that isn't owned holds only with Not.
        if (GameDataManager.Instance.Products?.GetProduct(data.Value) is { } product)
            return AppManagers.Shop.IsProductOwned(product) != (data.Operation == RequirementOperation.Not);
        EngineLog.Error($"Product {data.Value} not found in requirement RequirementProductOwned");
        // Fails also with Not, so a mistyped product id doesn't pass as one that the player lacks.
        // The error is logged again at each Validate.
        return false;
    }
}

public sealed class RequirementNoPromotionsInGroup(RequirementData data) : AbstractRequirementInstance
{
    /// <summary>
    /// A missing value is passed on as an empty group name.
    /// </summary>
    public override bool Validate() => AppManagers.Shop.AllPromotionsInGroupOwned(data.Value ?? "");
}
public sealed class RequirementModifierNotActive(RequirementData data) : AbstractRequirementInstance { public override bool Validate() => !Profile.Upgrades.HasModifierFor(data.Value ?? ""); }

/// <summary>The value is written "Coins:100".</summary>
public sealed class RequirementHasCurrency(RequirementData data) : AbstractRequirementInstance
{
    /// <summary>
    /// "Coins:100" gives Coins here and 100 below. A null value stays null, which TryParse turns
    /// down, so the condition fails.
    /// </summary>
    private readonly string? _currency = data.Value?.Split(':')[0];
    /// <summary>
    /// Read when the condition is built, unlike the currency name. Without a colon there is no
    /// second part, and ToInt is given null.
    /// </summary>
    private readonly int _amount = ToInt(data.Value?.Split(':').ElementAtOrDefault(1));

    /// <summary>
    /// The name must match a CurrencyType including case. An unknown name fails without an error,
    /// and the wallet isn't asked.
    /// </summary>
    public override bool Validate() => Enum.TryParse<CurrencyType>(_currency, out var type) && Profile.Wallet.CanAfford(type, _amount);
}

public sealed class RequirementHasExpiredCurrency(RequirementData data) : AbstractRequirementInstance
{
    /// <summary>
    /// Whether something has expired is judged by the client's time at the moment of asking. An
    /// unknown currency name fails.
    /// </summary>
    public override bool Validate() => Enum.TryParse<CurrencyType>(data.Value, out var type) && Profile.Wallet.HasExpired(AppCore.Time.ClientUnixTime, type);
}

public sealed class RequirementNoDailyGift : AbstractRequirementInstance { public override bool Validate() => !AppManagers.Shop.IsFreeLootBoxAvailable; }

public sealed class RequirementNoFacebookGift : AbstractRequirementInstance
{
    /// <summary>
    /// Any one reason is enough: no connection to Facebook, no social rewards allowed for this
    /// player, or no weekly gift available now. The gift is there only when all three fail.
    /// </summary>
    public override bool Validate() =>
        !AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook)
        || !Profile.AllowsSocialRewards
        || !AppManagers.Shop.IsFacebookWeeklyGiftAvailable;
}

public sealed class RequirementIsInTimeslot(RequirementData data) : AbstractRequirementInstance { public override bool Validate() => AppManagers.Scheduler.GetTimeSlotStatus(data.Value).Happening; }
