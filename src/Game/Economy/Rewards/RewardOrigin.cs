namespace MAVRO.Economy.Rewards;

/// <summary>Where a reward came from. Files keep the names.</summary>
public enum RewardOrigin
{
    Default, Pickup, SeasonHunt, WordHunt, Mission, Shop, Mailbox, Promocodes, Box, BoxDuplication,
    RealCurrencyPurchase, IngameCurrencyPurchase, Achievement, RewardedVideo, PurchaseRestored,
    SocialTwitter, SocialFacebook, SocialYoutube, FacebookConnect, SocialUnlock,
    FreeUnlock, TokenUnlock, DailyGift, FTUE, WeekendWordEvent, Run, SurpriseGift, OfflineEarnings, SocialInstagram, SocialTiktok,
    TopRun, MissionSkip, DailyChallenge, CurrencyExchange, TryAnItem, SocialCampaign, Calendar, CrossPromotion, AdMeter
}

public static class RewardOriginExtensions
{
    /// <summary>What comes from outside may be something that the game doesn't offer now.</summary>
    public static bool IsExternalRewardOrigin(this RewardOrigin origin) =>
        origin is RewardOrigin.PurchaseRestored or RewardOrigin.Mailbox or RewardOrigin.RealCurrencyPurchase;
}
