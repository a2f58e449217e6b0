/*
 * Decides which offers for other games may be shown, and rewards players who follow one.
 * GetCrossPromotionsToShow filters the entries of the game data, and both the choice of a single
 * offer and the check for any build on it. GetStateInfo turns an entry into the image or video its
 * view needs; ShowCrossPromotionEntry queues that view and counts it as seen. Seen counts and
 * reward claims are kept in the current profile. Initialize must run first, as it sets up
 * CrossPromoManager and registers this kind of popup.
 */
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Device;
using MAVRO.Notices.Popups;
using MAVRO.Profile.Models;
using MAVRO.UI.Root;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>Chooses which other game is offered, where and how often. The game data say which there are.</summary>
public class CrossPromoPopupManager
{
    /// <summary>
    /// Looked up at each use, so the counts are those of whichever profile is current.
    /// </summary>
    private static UISeenModel Seen => AppManagers.Profiles.Current.UISeen;
    /// <summary>
    /// Empty while the game data bring no popups, so the filters below simply find nothing.
    /// </summary>
    private static CrossPromotionPopupEntry[] Entries => GameDataManager.Instance.Popups?.CrossPromotionPopups ?? [];

    public void Initialize()
    {
        CrossPromoManager.Instance.Init(Log.Null, new HttpRequester(Log.Null, AppCore.Network.HttpClient));
        AppManagers.Popups.Add(PopupType.CrossPromotion, new CustomPopupRequirementCrossPromotion(this), new PopupOpeningCrossPromotion(this));
    }

    /// <param name="forButton">Signs on the home screen in place of popups.</param>
    public List<CrossPromotionPopupEntry> GetCrossPromotionsToShow(PopupPlacement placement, bool forButton)
    {
        // Offline nothing is offered, not even entries whose pictures or films come with the game.
        if (!AppCore.Network.IsAvailable) return [];
        var now = AppCore.Time.ClientTime;
        // PopupPlacement.None lets entries of any placement through; otherwise the entry must list
        // the placement by its name. IsBelowCaps comes last: it may create or reset a seen record
        // in the profile, and this way does so only for entries that passed the other tests.
        return [.. Entries.Where(entry => entry.IsMainMenuButton == forButton
            && AppManagers.Scheduler.GetTimeSlotStatus(entry.TimeSlot).Happening
            && RequirementsFactory.Validate(entry.Requirements, defaultValue: true)
            && (placement == PopupPlacement.None || entry.Placements.Contains($"{placement}"))
            && IsBelowCaps(entry, now))];
    }

    /// <summary>The most important one; of equals the first.</summary>
    public CrossPromotionPopupEntry? GetCrossPromotionToShow(PopupPlacement placement)
    {
        // With no offer left MaxBy gives null, and so does this method.
        var chosen = GetCrossPromotionsToShow(placement, forButton: false).MaxBy(entry => entry.Priority);
        // Written into the entry itself, so choosing the same entry for another placement
        // overwrites it.
        chosen?.Placement = placement;
        return chosen;
    }

    public bool HasCrossPromotion(PopupPlacement placement) => GetCrossPromotionsToShow(placement, forButton: false).Count > 0;

    public CrossPromotionPopupEntry? GetEntryById(string? id) => string.IsNullOrEmpty(id) ? null : Array.Find(Entries, entry => entry.Id == id);

    public CrossPromoStateInfo GetStateInfo(CrossPromotionPopupEntry entry)
    {
        // Whatever isn't a video is treated as an image; ImageData stays null if the entry isn't
        // marked as an image either.
        if (!entry.IsVideo) return new(entry) { ImageData = GetImage(entry) };
        return new(entry)
        {
            VideoData = entry.IsKeyedAssetVideo ? new VideoDataKeyedAsset(entry.KeyedAssetVideoKey!) : new VideoDataUrl(GetVideoUrl(entry)),
            VideoPreviewImageKey = entry.VideoPreviewImageKey,
            VideoPreviewImageUrl = entry.VideoPreviewImageURL,
            AutoPlay = entry.AutoPlay,
            AllowReplay = entry.AllowReplay,
        };
    }

    public void ShowCrossPromotionEntry(CrossPromotionPopupEntry entry)
    {
        // An entry without a view is neither shown nor counted.
        if (string.IsNullOrEmpty(entry.ViewConfig)) return;
        UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig, GetStateInfo(entry));
        MarkAsSeen(entry.Id);
    }

    /// <summary>For whoever follows an offer, whether or not the other game is there.</summary>
    /// <returns>Something was given.</returns>
    public bool GiveRewardIfApplicable(CrossPromotionPopupEntry? entry)
    {
        // Buttons on the home screen pay nothing, and neither does a missing entry or one without
        // a reward.
        if (entry is not { IsMainMenuButton: false, Reward: { } reward }) return false;
        var given = AppManagers.Profiles.Current.RewardedPopups;
        // A negative limit means no limit, and 0 never pays. With a limit of 1 the offer pays
        // while TimesGiven is 0 and stops once it is 1.
        if (entry.MaxRewardClaims >= 0 && given.GetOrCreatePromoRewardInfo(entry.Id).TimesGiven >= entry.MaxRewardClaims) return false;
        AppManagers.Rewards.AddReward(reward, RewardOrigin.CrossPromotion);
        given.IncrementPromoRewardsGiven(entry.Id, AppManagers.Scheduler.GetTimeSlotStatus(entry.TimeSlot).EndTime);
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.QueueRewardView(reward, RewardPlacement.CrossPromotion);
        return true;
    }

    /// <summary>Also counts for the popups of this kind as a whole.</summary>
    public void MarkCrossPromoAsSeen(string id)
    {
        PopupManager.MarkAsSeen(PopupType.CrossPromotion, updateTime: true, updateCounts: true);
        MarkAsSeen(id);
    }

    private static void MarkAsSeen(string id)
    {
        var now = AppCore.Time.ClientTime;
        Seen.MarkPopupAsSeen(GetSeenInfo(id, now), now, updateTime: true, updateCounts: true);
    }

    private static RendererData<ImageLoader>? GetImage(CrossPromotionPopupEntry entry)
    {
        // Null tells GetStateInfo that there is no picture to load.
        if (!entry.IsImage) return null;
        return entry.IsKeyedAssetImage ? new ImageDataKeyedAsset(entry.KeyedAssetImageKey!) : new ImageDataUrl(entry.ExternalImageURL);
    }

    private static bool IsBelowCaps(CrossPromotionPopupEntry entry, DateTime now)
    {
        var seen = GetSeenInfo(entry.Id, now);
        // The daily, total and session counts must each be below their own cap; one that is
        // reached is enough to hold the offer back.
        return IsBelow(entry.DailyCap, seen.DailyTimesSeen) && IsBelow(entry.TotalCap, seen.TotalTimesSeen) && IsBelow(entry.SessionCap, seen.SessionTimesSeen);
    }

    /// <summary>
    /// A negative cap sets no limit, and 0 lets nothing through. A cap of 3 passes at 2 times seen
    /// and fails at 3.
    /// </summary>
    private static bool IsBelow(int cap, int times) => cap < 0 || times < cap;

    private static PopupSeenInfo GetSeenInfo(string id, DateTime now)
    {
        var info = Seen.GetOrCreateCrossPromotionPopupSeenInfo(id);
        // Comes before the counts are read or raised, so that those of an earlier day don't weigh
        // on today's cap.
        info.CheckIfNeedsDailyReset(now);
        return info;
    }

    /// <summary>Game data come from outside: a name with a path in it, or an address of somebody who may not send pictures, leads nowhere.</summary>
    private static string GetVideoUrl(CrossPromotionPopupEntry entry)
    {
        if (!entry.IsStreamingAssetsVideo)
        {
            var address = WebLinks.MakeSafe(entry.ExternalVideoURL!);
            // The null check must come first, as new Uri throws on null. An address on an unlisted
            // host gives an empty text.
            return address != null && AssetManager.Instance.KnownHosts.Contains(new Uri(address).Host) ? address : "";
        }
        var name = entry.InternalVideoURL!;
        // GetFileName cuts off all up to the last separator: "a/b" becomes "b", differs and is
        // turned down, while "intro" stays the same and passes. The backslash is tested by itself
        // because not all platforms take it for a separator or an invalid character.
        var isPlainName = name == Path.GetFileName(name) && name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0 && !name.Contains('\\');
        return isPlainName ? Path.Combine(GameContent.Folder, "videos", name + ".film") : "";
    }
}
