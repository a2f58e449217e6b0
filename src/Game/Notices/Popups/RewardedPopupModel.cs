using MAVRO.Profile;

namespace MAVRO.Notices.Popups;

/// <summary>What the popups with gifts have given, and what they offered to try.</summary>
public sealed class RewardedPopupModel : ModelBase
{
    public const string StaticIdentifier = "rewardedPopups", FilePath = "rewarded_popups.json";

    public Dictionary<string, TryItemPopupState> TryItemPopupStates = [];

    /// <summary>-1 for none.</summary>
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
