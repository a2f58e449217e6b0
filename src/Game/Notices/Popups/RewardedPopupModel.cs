/*
 * Stores the state of popups with gifts: items offered to try, the last offline earnings and the
 * rewards given by promotions. States are created when first asked for by id. Methods that change
 * the model call NotifyChanges afterwards, so code that writes to the fields directly has to see
 * to that itself.
 */
using MAVRO.Profile;

namespace MAVRO.Notices.Popups;

/// <summary>What the popups with gifts have given, and what they offered to try.</summary>
public sealed class RewardedPopupModel : ModelBase
{
    public const string StaticIdentifier = "rewardedPopups", FilePath = "rewarded_popups.json";

    public Dictionary<string, TryItemPopupState> TryItemPopupStates = [];

    /// <summary>-1 while none has been tried.</summary>
    public int LastTriedPopupIndex = -1;
    public DateTime LastTimeOfflineEarningsGiven;
    public DateTime LastTryItemReset;
    public Dictionary<string, PromoRewardGivenInfo> CrossPromoRewardsGiven = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void ResetOfflineEarningsDate(DateTime time)
    {
        LastTimeOfflineEarningsGiven = time;
        NotifyChanges();
    }

    /// <summary>
    /// A new, empty info is stored without a notice; IncrementPromoRewardsGiven sends one once
    /// there is something to count.
    /// </summary>
    public PromoRewardGivenInfo GetOrCreatePromoRewardInfo(string id)
    {
        if (!CrossPromoRewardsGiven.TryGetValue(id, out var known)) CrossPromoRewardsGiven[id] = known = new();
        return known;
    }

    /// <param name="removeAt">When the offer is over: should it come again, it gives again.</param>
    public void IncrementPromoRewardsGiven(string id, DateTime removeAt)
    {
        var info = GetOrCreatePromoRewardInfo(id);
        (info.TimesGiven, info.RemoveAtTime) = (info.TimesGiven + 1, removeAt);
        NotifyChanges();
    }

    /// <summary>
    /// Forgets promotions whose time has passed, and with them their counts. One that ends exactly
    /// now stays until the next call.
    /// </summary>
    public void CleanExistingPromos(DateTime now)
    {
        var count = CrossPromoRewardsGiven.Count;
        // A Dictionary allows Remove during its own enumeration; adding here would make the loop
        // throw.
        foreach (var (id, info) in CrossPromoRewardsGiven)
            if (info.RemoveAtTime < now) CrossPromoRewardsGiven.Remove(id);
        // Gives notice only if something went, so a call without effect stays silent.
        if (CrossPromoRewardsGiven.Count < count) NotifyChanges();
    }

    public TryItemPopupState GetOrCreateTryItemState(string id)
    {
        if (TryItemPopupStates.TryGetValue(id, out var state)) return state;
        TryItemPopupStates[id] = state = new();
        // Creating a state is a change too, so even a lookup can give notice.
        NotifyChanges();
        return state;
    }

    public void AddTriedItemTo(string id, string productId)
    {
        // The list isn't checked for the product, so adding it twice keeps it twice.
        GetOrCreateTryItemState(id).LastOfferedProducts.Add(productId);
        NotifyChanges();
    }

    public void ResetTryPopupStates(DateTime now)
    {
        LastTryItemReset = now;
        // Drops run limits, impressions and pending purchase offers along with the offered
        // products. LastTriedPopupIndex stays; ResetLastTriedPopupIndex is there for that.
        TryItemPopupStates.Clear();
        NotifyChanges();
    }

    public void ResetLastTriedPopupIndex()
    {
        LastTriedPopupIndex = -1;
        NotifyChanges();
    }

    /// <summary>Where nothing can be sold now, the offer is dropped.</summary>
    public bool HasTriedItemReadyToBuy(string id, bool canBeSold)
    {
        // An unknown id gives false without creating a state.
        if (!TryItemPopupStates.TryGetValue(id, out var state) || !state.ShouldOfferPurchase) return false;
        if (canBeSold) return true;
        // The question changes the answer: after one call with canBeSold false, later calls return
        // false even if it can be sold again, until the flag is set anew.
        state.ShouldOfferPurchase = false;
        NotifyChanges();
        return false;
    }
}

public sealed class TryItemPopupState
{
    public int MinRunToShow;
    public int CurrentImpressions;

    /// <summary>Since the last daily reset. The last one was tried last.</summary>
    public List<string> LastOfferedProducts = [];
    public bool ShouldOfferPurchase;
}

public sealed class PromoRewardGivenInfo
{
    public int TimesGiven;
    public DateTime RemoveAtTime;
}
