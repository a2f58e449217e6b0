using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;

namespace MAVRO.Economy.Shop;

/// <summary>Gives something for nothing now and then.</summary>
public partial class ShopManager
{
    public const string FreeTokenBoxId = "free_token_box";

    /// <summary>What a part of an address says about where it leads.</summary>
    private static readonly (string Word, RewardOrigin Origin)[] _socialMedia =
    [
        ("facebook", RewardOrigin.SocialFacebook), ("twitter", RewardOrigin.SocialTwitter), ("youtube", RewardOrigin.SocialYoutube),
        ("instagram", RewardOrigin.SocialInstagram), ("tiktok", RewardOrigin.SocialTiktok), ("campaign", RewardOrigin.SocialCampaign)
    ];

    /// <summary>All six gifts for following a link have been taken.</summary>
    public ListenerList<Action> OnAllSocialMediaClaimed { get; } = new();

    /// <summary>The products that are given for following a link.</summary>
    public string[] SocialMediaRewards { get; } =
        ["free_social_media_facebook", "free_social_media_twitter", "free_social_media_youtube", "free_social_media_instagram", "free_social_media_tiktok", "free_social_media_discord"];

    public bool IsFreeLootBoxAvailable => GetTimeToNextFreeLootBox() < 1;

    /// <summary>A film shortens the wait.</summary>
    public bool CanGetFreeLootBoxFromAds => Model.AdLootBoxesClaimedCount < FreeStuff.MaxAdLootBoxes;
    public bool HasCollectedFreeTokenBox => Model.FreeTokenBoxClaimed || Wallet.OwnsProduct(FreeTokenBoxId);
    public bool AllSocialMediaRewardsClaimed => Array.TrueForAll(SocialMediaRewards, IsSocialMediaRewardClaimed);

    /// <summary>Once a week, and not in the very first week.</summary>
    public bool IsFacebookWeeklyGiftAvailable => WeeklyGift is { Happening: true } week && week.Occurrence != Model.LastWeekFacebookGiftWasCollected;

    private static FreeStuffData FreeStuff => GameDataManager.Instance.Shop?.FreeStuff ?? new();
    private static TimeSlotStatus WeeklyGift => AppManagers.Scheduler.GetTimeSlotStatus(FreeStuff.WeeklyFacebookGiftTimeSlot);

    public void HandleCollectFreeLootBox() => Model.UpdateLastCollectedFreeLootboxTime(AppCore.Time.ClientTime);
    public void HandleCollectFreeAdLootBox() => Model.CollectAdLootBox();

    /// <summary>In seconds. Nothing or less: there is one.</summary>
    public int GetTimeToNextFreeLootBox()
    {
        var seconds = Math.Truncate((AppCore.Time.ClientTime - Model.LastCollectedFreeLootboxTime).TotalSeconds);
        return (int)Math.Max(int.MinValue, FreeStuff.FreeLootBoxTime - seconds);
    }

    /// <summary>Once claimed, it stays so.</summary>
    public void SetFreeTokenBoxClaimed(bool claimed)
    {
        if (claimed) Model.SetFreeTokenClaimed();
    }

    public void CollectWeeklyFacebookGift() => Model.SetLastWeekFacebookGiftWasCollected(WeeklyGift.Occurrence);
    public bool IsSocialMediaRewardClaimed(string productId) => Model.SocialMediaRewardsClaimed.Contains(productId);

    /// <returns>False if it was claimed before.</returns>
    public bool SetSocialMediaRewardClaimed(string productId)
    {
        var isNew = Model.AddSocialMediaRewardsClaimed(productId);
        if (AllSocialMediaRewardsClaimed) OnAllSocialMediaClaimed.Raise();
        return isNew;
    }

    public static RewardOrigin GetSourceFromSocialMediaLink(string url) =>
        Array.Find(_socialMedia, page => url.Contains(page.Word, StringComparison.Ordinal)).Origin;

    /// <summary>Whoever calls opens the page.</summary>
    public void TryToClaimSocialMediaProduct(ProductData product, string url)
    {
        if (!SetSocialMediaRewardClaimed(product.Id)) return;
        AddProductToProfile(product, GetSourceFromSocialMediaLink(url));
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(product.Items, RewardPlacement.Default);
    }
}
