/*
 * Turns the state of profile, shop, challenges, missions and other managers into badges in Model.
 * Initialize ties the gatherers to events: a loaded or merged profile and new game data start the
 * full pass in GatherNotifications, while other events refresh only their own part. Some gatherers
 * clear a place and add what still holds, others set or remove a single path by a condition. Those
 * that can be called without a profile check for it first. Mail and calendar are not in the full
 * pass and depend on their own events.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Profile;

namespace MAVRO.Notices.Badges;

/// <summary>Works out from how things stand what is new. What no longer holds goes by itself the day after, unless it says otherwise.</summary>
public partial class InGameNotificationsManager
{
    private static ShopManager Shop => AppManagers.Shop;

    /// <summary>
    /// Only ties the gatherers to their events; nothing is gathered until one of them comes. The
    /// managers used here must exist by then.
    /// </summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(Restart);
        AppManagers.Profiles.OnProfileMerged.Add(Restart);
        GameDataManager.Instance.OnPostGameDataProcessed.Add(GatherNotifications); // once it is known who is to be had, and how
        AppManagers.MailBox.OnMailUpdated.Add(GatherMail);
        AppManagers.Achievements.AchievementsStateSaved.Add(GatherAchievements);
        AppManagers.Calendars.OnCalendarUpdate.Add(GatherCalendar);
        AppManagers.Challenges.OnEliteChallengeJoined.Add(_ => GatherChallenges());
        AppManagers.Challenges.OnUpdateChallengeNotifications.Add(GatherChallenges);
        AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated.Add(GatherChallenges);
        AppManagers.Missions.OnProgressUpdated.Add(GatherMissions);
        AppManagers.AdPlacements.OnAdMeterProgressUpdated.Add(_ => GatherAdMeters());
    }

    /// <summary>Works out all badges anew.</summary>
    public void GatherNotifications()
    {
        // Without a profile the pass ends here, because GatherGifts, GatherTopRun and
        // GatherAdMeters read Current without a check.
        if (AppManagers.Profiles.Current == null) return;
        // Raised for the whole pass, since GatherAchievements and GatherChallenges call Broadcast
        // themselves. It is lowered before the closing Broadcast, which speaks for all changes
        // together.
        _isSuspended = true;
        var now = Now;
        // Goes before the gathering, so that nothing just added is swept away. Besides expired
        // badges it drops those dated later than now, as after a clock was set back, and those
        // without a path. Store badges all go, and GatherGifts and GatherAdMeters bring back the
        // ones that still hold.
        Model.RemoveAll(known => known.IsExpired(now) || known.CreationTime > now
            || string.IsNullOrEmpty(known.Path) || InGameNotificationsHelper.IsStoreNotificationPath(known.Path));
        GatherAchievements();
        foreach (var character in AppManagers.Characters.GetAvailableCharacters()) GatherCharacter(character);
        foreach (var board in AppManagers.Boards.GetAvailableBoards()) GatherBoard(board);
        GatherGifts();
        GatherSeason();
        GatherTopRun();
        GatherChallenges();
        GatherPromotions();
        GatherMissions();
        GatherAdMeters();
        _isSuspended = false;
        Broadcast();
    }

    private void Restart(ProfileModel profile)
    {
        GatherNotifications();
        // Removed before it is added, so that a profile that is loaded and later merged doesn't
        // call the gatherer twice for one change. The same goes for the shop below.
        profile.TopRun.OnChanged.Remove(GatherTopRun);
        profile.TopRun.OnChanged.Add(GatherTopRun);
        profile.Shop.OnChanged.Remove(GatherGifts);
        profile.Shop.OnChanged.Add(GatherGifts);
    }

    /// <summary>The medals that wait to be collected.</summary>
    private void GatherAchievements()
    {
        // Needed here as well, because saved achievements call this outside the full pass.
        if (AppManagers.Profiles.Current == null) return;
        // A finished tier counts only while the achievement as a whole is unfinished; afterwards
        // ShowOnly takes its badge away.
        var finished = AppManagers.Achievements.AllAchievements.Where(achievement => achievement is { IsTierCompleted: true, IsAchievementCompleted: false });
        ShowOnly(InGameNotificationsHelper.CategoryAchievements, finished.Select(achievement => achievement.NotificationPath), canBeSeen: true);
        Broadcast();
    }

    /// <summary>The prizes on the ladder that wait, on whatever day they were reached.</summary>
    private void GatherSeason()
    {
        // No season, one without data and an expired one all give an empty list, with which
        // ShowOnly clears every reward badge of the season.
        var tiers = AppManagers.SeasonHunt.CurrentSeasonHunt is { Data: not null, IsExpired: false } season ? season.Tiers : [];
        var waiting = tiers.Where(tier => tier is { HasBeenUnlocked: true, IsMainRewardClaimed: false });
        // The place is "hunts.season.reward" rather than the whole category, so other news of the
        // season would be left alone. Looking isn't enough to clear these: the reward has to be
        // claimed.
        ShowOnly(InGameNotificationsHelper.BuildNotificationPath(InGameNotificationsHelper.CategorySeasonHunt, InGameNotificationsHelper.NodeUnclaimedReward),
            waiting.Select(tier => InGameNotificationsHelper.SeasonHuntRewardNotification(tier.TierIndex)), canBeSeen: false);
    }

    /// <summary>Of all badges below a place, only these stay.</summary>
    private void ShowOnly(string place, IEnumerable<string> waiting, bool canBeSeen)
    {
        // Fixed in a set because it is used twice, for looking up and for adding; a path that
        // comes twice counts once.
        var paths = waiting.ToHashSet();
        // Badges that still hold stay in place instead of being made anew, and so keep what was
        // seen. If 1 and 2 are shown and 2 and 3 wait, 1 goes, 2 stays and 3 is added.
        Model.RemoveAll(known => FilterMatchesPath(place, known.Path ?? "") && !paths.Contains(known.Path!));
        foreach (var path in paths) AddOrUpdateNotification(path, UINotificationType.Generic, Tomorrow, canBeSeen);
    }

    /// <summary>
    /// For news without an end of its own: unless it is gathered again, the badge runs out by
    /// itself.
    /// </summary>
    private void ShowUntilTomorrow(string path) => AddOrUpdateNotification(path, UINotificationType.Generic, Tomorrow, canBeSeen: true);

    private void GatherCharacter(AvailableCharacter character)
    {
        foreach (var outfit in character.Data.Outfits)
        {
            // Only free outfits get a gift badge. Owned ones are passed on too, with a false
            // condition, so that the badge doesn't outlive the taking.
            if (character.GetProduct(outfit.ID) is not { IsFree: true }) continue;
            var path = InGameNotificationsHelper.OutfitNotification(character.ID, outfit.ID);
            RefreshPermanentNotification(path, UINotificationType.Gift, !character.IsOutfitOwned(outfit.ID), canBeSeen: true);
        }
        // Sits on the character's path, one level above the outfits, and tells how the character
        // itself can be had.
        AddSource(character, InGameNotificationsHelper.CharacterNotification(character.ID), UINotificationType.LiveEvent);
    }

    private void GatherBoard(AvailableBoard board)
    {
        for (var i = 0; i < board.SkinCount; i++)
        {
            // A skin may have no ID at its index, and one without a free product is no gift; both
            // are passed over.
            if (board.GetSkinId(i) is not { } upgrade || board.GetProduct(upgrade) is not { IsFree: true }) continue;
            var path = InGameNotificationsHelper.BoardUpgradeNotification(board.ID, upgrade);
            RefreshPermanentNotification(path, UINotificationType.Gift, !board.IsSkinOwned(upgrade), canBeSeen: true);
        }
        AddSource(board, InGameNotificationsHelper.BoardNotification(board.ID), UINotificationType.Event);
    }

    /// <summary>There is a way to get it now that there isn't always. The first that applies counts.</summary>
    private void AddSource(SkinnableItem item, string path, UINotificationType eventType)
    {
        // Sources are asked for the default outfit only, for boards too, so those of other skins
        // don't count.
        bool Has(ItemSource source) => item.HasSource(source, CharacterOutfitIdentifier.DefaultCharacterOutfit);
        string Related(ItemSource source) => item.GetRelatedSourceData(source, CharacterOutfitIdentifier.DefaultCharacterOutfit);
        void Show(UINotificationType type, DateTime end) => AddOrUpdateNotification(path, type, end, canBeSeen: true);

        // The order is season, calendar, live event, challenge. A source that has no end to show
        // falls through to the next: an item from the season and from a challenge gets the
        // challenge's badge while SeasonEnd is null.
        if (!item.IsOwned && Has(ItemSource.SeasonHunt) && AppManagers.SeasonHunt.SeasonEnd is { } seasonEnd)
            Show(UINotificationType.SeasonHunt, seasonEnd);
        else if (!item.IsOwned && item is AvailableCharacter && Has(ItemSource.Calendar) && AppManagers.Calendars.GetCalendar(Related(ItemSource.Calendar)) is { } calendar)
            Show(UINotificationType.Calendar, calendar.EndTime);
        else if (Has(ItemSource.LiveEvent_Multiplier))
        {
            var live = Related(ItemSource.LiveEvent_Multiplier);
            // The one source that can give a badge to something already owned, as long as the
            // event isn't a product event.
            if (!item.IsOwned || !AppManagers.LiveEvents.IsProductEvent(live)) Show(eventType, AppManagers.LiveEvents.GetTimeStatusForEvent(live).EndTime);
        }
        else if (!item.IsOwned && Has(ItemSource.Challenge) && AppManagers.Challenges.GetChallenge(Related(ItemSource.Challenge)) is { } challenge)
            Show(UINotificationType.Challenge, challenge.EndDate);
    }

    /// <summary>They are given in the shop, at home and in popups: wherever one was taken, its badges go.</summary>
    private void GatherGifts(ModelBase? _ = null)
    {
        // The weekly gift needs both a connected account and a profile that allows social rewards,
        // whatever the shop says.
        var canGiveWeekly = AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook) && AppManagers.Profiles.Current.AllowsSocialRewards;
        Refresh(InGameNotificationsHelper.FreeLootboxNotification, Shop.IsFreeLootBoxAvailable);
        Refresh(InGameNotificationsHelper.WeeklyFacebookGift, canGiveWeekly && Shop.IsFacebookWeeklyGiftAvailable);
        // One condition for both places, so that the badges in the shop and at home come and go
        // together. Once all required tokens are owned, neither is shown.
        var isTinThere = !Shop.HasCollectedFreeTokenBox && !CharactersManager.AreAllRequiredTokensOwned();
        Refresh(InGameNotificationsHelper.FreeTokenBoxGift, isTinThere);
        Refresh(InGameNotificationsHelper.FreeTokenBoxMain, isTinThere);

        void Refresh(string path, bool isThere) => RefreshPermanentNotification(path, UINotificationType.Generic, isThere, canBeSeen: true);
    }

    /// <summary>
    /// The unused parameter lets the method listen to OnChanged and still be called plainly in the
    /// full pass, as with GatherGifts.
    /// </summary>
    private void GatherTopRun(ModelBase? _ = null)
    {
        var isWaiting = AppManagers.Profiles.Current.TopRun.HasUnclaimedReward;
        RefreshPermanentNotification(InGameNotificationsHelper.TopRunUnclaimedReward, UINotificationType.Generic, isWaiting, canBeSeen: true);
    }

    private void GatherChallenges()
    {
        if (AppManagers.Profiles.Current == null) return;
        var challenges = AppManagers.Challenges;
        // Clears every challenge badge first, so whatever is still to be shown has to be added
        // again below.
        Model.RemoveAll(known => InGameNotificationsHelper.IsChallengeNotificationPath(known.Path ?? ""));
        foreach (var challenge in challenges.GetAllChallenges())
        {
            var isRelated = challenges.IsRelatedChallenge(challenge.ChallengeID, out var parent);
            // News of access is only for active main challenges that aren't marked as seen;
            // related ones are left out.
            if (!isRelated && !challenge.MarkAsSeen && challenges.GetActiveMainChallenges().Contains(challenge))
                Show(InGameNotificationsHelper.NewChallengeAccessNotification(challenge.ChallengeID!), canBeSeen: true);
            if (challenge.HasUnclaimedExclusiveReward() && parent?.HasUnclaimedExclusiveReward() == true) continue; // the other one leads there
            // Can't be cleared by looking, only by doing what is asked. Both kinds of badge end
            // with the challenge.
            if (AsksForAction(challenge)) Show(InGameNotificationsHelper.ChallengeActionPath(challenge.ChallengeID!), canBeSeen: false);

            void Show(string path, bool canBeSeen) => AddOrUpdateNotification(path, UINotificationType.Generic, challenge.EndDate, canBeSeen);
        }
        // Its path, "hunts.newDailyEvent", lies outside the category cleared above, so an earlier
        // badge survives the sweep.
        GatherDailyEvent();
        Broadcast();
    }

    private void GatherDailyEvent()
    {
        // The event last seen is kept in the profile, so the same event isn't announced again once
        // it is recorded there.
        if (AppManagers.LiveEvents.GetActiveDailyEvent() is { } live && live.EventId != AppManagers.Profiles.Current.UISeen.LastSeenDailyEvent)
            ShowUntilTomorrow(InGameNotificationsHelper.NewDailyEventNotification);
    }

    /// <summary>
    /// An exclusive reward counts at once, an elite reward only when the challenge no longer runs,
    /// and being eligible for the elite challenge counts without any reward.
    /// </summary>
    private static bool AsksForAction(ChallengeInstanceData challenge) => challenge.HasUnclaimedExclusiveReward()
        || (challenge.HasUnclaimedEliteReward() && !AppManagers.Challenges.IsRunning(challenge))
        || AppManagers.Challenges.GetEliteChallengeStatus(challenge) == EliteChallengeStatus.Eligible;

    private void GatherPromotions()
    {
        foreach (var promotion in Shop.GetActivePromotions())
        {
            // The end of the promotion's time slot holds for all its products. A promotion without
            // data simply has none.
            var end = AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).EndTime;
            foreach (var product in promotion.PromotionData?.ProductsData ?? [])
                foreach (var item in product.Items) GatherOffer(product, item, end);
        }
    }

    private void GatherOffer(ProductData product, RewardItemData item, DateTime end)
    {
        // Other items have no place of their own that a badge could lead to.
        if (!item.IsCharacter && !item.IsBoard) return;
        var isOwned = Shop.IsProductItemOwned(item);
        if (item.IsBoard || !Shop.IsProductOwned(product))
        {
            // The same paths as in GatherCharacter and GatherBoard, so the offer shows at the skin
            // itself and not in the shop.
            var path = item.IsCharacter
                ? InGameNotificationsHelper.OutfitNotification(CharacterOutfitIdentifier.FromID(item.ID!))
                : InGameNotificationsHelper.BoardUpgradeNotification(BoardUpgradeIdentifier.FromID(item.ID!));
            AddOrUpdateNotification(path, UINotificationType.LimitedTimeOffer, end, canBeSeen: true);
        }
        // This second badge leads to the offers in the shop and can come on top of the first. The
        // "or" belongs to the pattern, so being free and not owned is required of both types.
        if (product.IsFree && !isOwned && product.ProductType is ProductType.Character or ProductType.Hoverboard)
            ShowUntilTomorrow(InGameNotificationsHelper.OffersFreeNonConsumable(product.Id));
    }

    private void GatherMissions()
    {
        if (AppManagers.Profiles.Current == null) return;
        var count = AppManagers.Missions.UnclaimedCompletedMissions();
        // Numbers stand for how many wait, not for particular missions: two give
        // "missionCompleted.0" and "missionCompleted.1".
        for (var i = 0; i < count; i++) ShowUntilTomorrow(InGameNotificationsHelper.MissionCompletedNotification(i));
        if (count > 0) return;
        // Reached only when nothing waits: one number is cleared for each active mission.
        for (var i = 0; i < AppManagers.Profiles.Current.Missions.ActiveMissions.Count; i++)
            RemoveNotification(InGameNotificationsHelper.MissionCompletedNotification(i), UINotificationType.Generic);
    }

    /// <summary>The last one that was begun decides.</summary>
    private void GatherAdMeters()
    {
        var views = AppManagers.Profiles.Current.AdPlacement.AdMetersViews?.AdsViews;
        foreach (var (id, meter) in GameDataManager.Instance.AdPlacements?.AdMeter ?? [])
        {
            // A meter that was never begun is passed over, so it can't take away the badge of one
            // that is full. Without any views all are passed over.
            if (views?.TryGetValue(id, out var seen) != true) continue;
            // With three ads required, two views give no badge and three do.
            RefreshPermanentNotification(InGameNotificationsHelper.AdMeterClaimNotification, UINotificationType.AdReward, seen >= meter.AdsRequired, canBeSeen: true);
        }
    }

    private void GatherMail()
    {
        // Mail is numbered by count, so the old badges go first; otherwise fewer unread messages
        // would leave the higher numbers behind.
        Model.RemoveAll(known => InGameNotificationsHelper.IsMailNotificationPath(known.Path ?? ""));
        for (var i = 0; i < AppManagers.MailBox.GetUnreadCount(); i++) ShowUntilTomorrow(InGameNotificationsHelper.MailNotificationPath(i));
        Broadcast();
    }

    private void GatherCalendar()
    {
        // Without an active calendar nothing is touched, and badges given earlier end with their
        // calendar's DeactivationDate.
        if (AppManagers.Profiles.Current == null || AppManagers.Calendars.GetActiveCalendar() is not { } calendar) return;
        Refresh(InGameNotificationsHelper.CalendarDailyGiftUnclaimed, !AppManagers.Calendars.IsDailyGiftCollected(calendar));
        Refresh(InGameNotificationsHelper.CalendarMegaRewardUnclaimed, AppManagers.Calendars.IsMegaRewardUnclaimed(calendar));

        void Refresh(string path, bool isThere)
        {
            // Lasts as long as the calendar instead of until tomorrow, so a collected gift has to
            // be removed expressly.
            if (isThere) AddOrUpdateNotification(path, UINotificationType.Generic, calendar.DeactivationDate, canBeSeen: true);
            else RemoveNotification(path, UINotificationType.Generic);
        }
    }
}
