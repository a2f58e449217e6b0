/*
 * Checks popups against the game data, the player's history and custom requirements, and opens
 * those that pass. Screens get a PopupCollection from GetEligiblePopups, or ask for one type with
 * TryShowSpecific; both go through IsEntryValid, and both openings end in Open. Open records the
 * popup before it hands over to the PopupOpening of its type. Initialize has to run first, as it
 * registers the openings and requirements that the rest looks up by type.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Conditions;
using MAVRO.Profile.Models;
using MAVRO.Screens.Popups;

namespace MAVRO.Notices.Popups;

/// <summary>
/// Decides which popup may open by itself now, and remembers each that did.
/// When is game data; what has to be checked at the moment, and how it opens, areas say themselves:
/// <c>AppManagers.Popups.Add(PopupType.Calendar, new CustomPopupRequirementCalendar(), new PopupOpeningCalendarStarted())</c>.
/// </summary>
public partial class PopupManager
{
    /// <summary>
    /// Opens the types that have no opening of their own by queueing the view named in their entry.
    /// </summary>
    private static readonly PopupOpeningBasic _basicOpening = new();
    /// <summary>
    /// Stands in for types without a history, so that asking doesn't create one. It is shared: only
    /// read it. Its counts are 0 and its time is the earliest date, so intervals have long passed.
    /// </summary>
    private static readonly PopupSeenInfo _unseen = new();

    /// <summary>
    /// A type that is missing here passes Validate.
    /// </summary>
    private readonly Dictionary<PopupType, ICustomPopupRequirement> _customRequirements = [];
    private readonly Dictionary<PopupType, PopupOpening> _customOpeningLogic = [];
    /// <summary>
    /// Starts at -1 so that HasOpenedSinceRun is false for a player with 0 runs and no popup yet.
    /// </summary>
    private int _runsAtLastPopup = -1;

    /// <summary>
    /// Lets entries in the game data use the rating check among their requirements.
    /// </summary>
    public PopupManager() => RequirementsFactory.Add<RequirementShouldAskForRating>(RequirementType.ShouldAskForRating);

    /// <summary>Something came by itself since the last run. That is enough.</summary>
    public bool HasOpenedSinceRun => _runsAtLastPopup == AppManagers.Profiles.Current.Stats.TotalRuns;

    private static PopupData? Data => GameDataManager.Instance.Popups;
    private static UISeenModel Seen => AppManagers.Profiles.Current.UISeen;
    private static DateTime Now => AppCore.Time.ClientTime;

    public void Initialize()
    {
        // Before the listener is registered, so that the external types are known when a request
        // arrives.
        AddOpenings();
        AppCore.Instance.UserAttribution.RegisterToAttributionReceived(OnAttributionReceived);
    }

    /// <param name="requirement">None: the game data alone decides.</param>
    public void Add(PopupType type, ICustomPopupRequirement? requirement, PopupOpening opening)
    {
        // Null leaves a requirement that was added earlier for this type in place; it doesn't
        // remove it.
        if (requirement != null) _customRequirements[type] = requirement;
        _customOpeningLogic[type] = opening;
    }

    public PopupCollection GetEligiblePopups(PopupPlacement placements)
    {
        // No game data means an empty collection with a budget of 0.
        if (Data is not { } data) return new();
        var popups = new PopupCollection(data.MaxPopupsPerTime);
        // The order matters, as the collection keeps it. Placements are flags: for Pre | EndRun,
        // which is 5, the entries of Post are skipped.
        foreach (var placement in (ReadOnlySpan<PopupPlacement>)[PopupPlacement.Pre, PopupPlacement.Post, PopupPlacement.EndRun])
        {
            // The interval between popups of any type holds back a whole placement, before its
            // entries are looked at.
            if (!placements.HasFlag(placement) || IsTooEarly(data)) continue;
            popups.Add(data.GetEntries(placement).Where(entry => IsEntryValid(entry, placement)), placement);
        }
        return popups;
    }

    /// <summary>Whatever the rest is up to: only its own conditions count.</summary>
    public bool TryShowSpecific(PopupType type, PopupPlacement placement, object? extraData = null)
    {
        // The entry is the first of this type in any placement, searched as Pre, Post, EndRun. The
        // placement given only goes to the custom requirement and into the entry. The interval
        // between popups isn't asked, but the caps and interval of the entry are.
        if (Data?.GetForType(type) is not { } entry || !IsEntryValid(entry, placement)) return false;
        ShowSpecific(new(entry, placement), extraData);
        return true;
    }

    /// <summary>Opens it without asking whether it may.</summary>
    public void ShowSpecific(PopupPlacementType popup, object? extraData = null)
    {
        // Set before Open, because an opening may validate again with the placement stored in the
        // entry.
        popup.Entry.Placement = popup.Placement;
        Open(popup.Entry, extraData);
    }

    /// <summary>It counts as seen even if there turns out to be nothing to show.</summary>
    public void Open(PopupEntry entry, object? extraData = null)
    {
        UpdateSeenInfo(entry);
        NotePopup();
        var opening = _customOpeningLogic.GetValueOrDefault(entry.Type, _basicOpening);
        // Set each time, null included: openings are kept and reused, and would otherwise still
        // hold the data of the last call.
        opening.SetExtraData(extraData);
        opening.Open(entry);
    }

    /// <summary>One that isn't planned here has come by itself.</summary>
    public void NotePopup() => _runsAtLastPopup = AppManagers.Profiles.Current.Stats.TotalRuns;

    /// <summary>
    /// Asks the custom requirement only, not the caps, intervals or conditions of the game data.
    /// </summary>
    public bool Validate(PopupPlacement placement, PopupType type) =>
        !_customRequirements.TryGetValue(type, out var requirement) || requirement.Validate(placement);

    /// <summary>What may have an effect is asked last. A popup that the game doesn't have yet never comes.</summary>
    public bool IsEntryValid(PopupEntry entry, PopupPlacement placement) =>
        (string.IsNullOrEmpty(entry.ViewConfig) || GameContent.Library.Has("views/" + entry.ViewConfig))
        && RequirementsFactory.Validate(entry.Requirements, defaultValue: true)
        && CanSee(Seen.PopupSeenInfo.GetValueOrDefault(entry.Type, _unseen), entry, Now)
        && Validate(placement, entry.Type);

    public static bool CanSee(PopupSeenInfo seen, PopupEntry entry, DateTime now)
    {
        // With a cap of 3, a popup seen twice passes and one seen three times doesn't. With -1
        // even 0 is enough to stop it.
        if (entry.TotalCap != 0 && seen.TotalTimesSeen >= entry.TotalCap) return false;
        if (entry.SessionCap != 0 && seen.SessionTimesSeen >= entry.SessionCap) return false;
        // The stored count is only reset when the popup is next shown, so it may be from an
        // earlier day. That is why the day is compared before the count is used.
        if (entry.DailyCap != 0 && seen.LastSeenTime.DayOfYear == now.DayOfYear && seen.DailyTimesSeen >= entry.DailyCap) return false;
        var minutes = (now - seen.LastSeenTime).TotalMinutes;
        // The interval must be exceeded: with 30 minutes, a popup seen exactly 30 minutes ago
        // still waits, and one seen 31 minutes ago may come. An interval of 0 or less doesn't
        // limit.
        return entry.PopupIntervalMinutes <= 0 || minutes <= 0 || minutes > entry.PopupIntervalMinutes; // a clock that was set back forbids nothing
    }

    /// <summary>For one that opened another way.</summary>
    public static void MarkAsSeen(PopupType type, bool updateTime, bool updateCounts) =>
        Seen.MarkPopupAsSeen(Seen.GetOrCreatePopupSeenInfo(type), Now, updateTime, updateCounts);

    private static void UpdateSeenInfo(PopupEntry entry)
    {
        var info = Seen.GetOrCreatePopupSeenInfo(entry.Type);
        // Before the popup is marked, since the reset compares the old time with today. Afterwards
        // both would be the same day, and yesterday's count would go on.
        info.CheckIfNeedsDailyReset(Now);
        // The time for popups of all types together, which IsTooEarly reads; the info above
        // belongs to this type alone.
        Seen.LastSeenPopupTime = Now;
        Seen.MarkPopupAsSeen(info, Now, updateTime: true, updateCounts: true);
    }

    private void AddOpenings()
    {
        Add(PopupType.Promotions, new CustomPopupRequirementPromotions(), new PopupOpeningPromotions());
        Add(PopupType.Calendar, new CustomPopupRequirementCalendar(), new PopupOpeningCalendarStarted());
        Add(PopupType.ChallengeStarted, new CustomPopupRequirementChallenges(), new PopupOpeningChallengeStarted());
        Add(PopupType.DataDeletionRequest, new CustomPopupRequirementDataDeletionRequest(), new PopupOpeningDataDeletionRequest());
        Add(PopupType.TopRunOver, new CustomPopupRequirementTopRun(), new PopupOpeningTopRun());
        Add(PopupType.SeasonStarted, requirement: null, new PopupOpeningSeasonStart());
        Add(PopupType.BuyTrialItems, new CustomPopupRequirementBuyTrialItem(), new PopupOpeningBuyTrialItems());
        // One instance serves all four types, so it also holds the extra data of whichever was
        // opened last.
        var rewarded = new PopupOpeningRewarded();
        Add(PopupType.Rewarded_OfflineEarnings, new CustomPopupRequirementOfflineEarnings(), rewarded);
        Add(PopupType.Rewarded_TimedRiches, new CustomPopupRequirementTimedRiches(), rewarded);
        Add(PopupType.Rewarded_SurpriseGift, new CustomPopupRequirementSurpriseGift(), rewarded);
        Add(PopupType.Rewarded_TryItem, new CustomPopupRequirementTryItems(), rewarded);
        // The requirement and the opening use the same key, so the request that is checked is the
        // one that gets taken.
        AddExternal(PopupType.External_Request_GenericChallenge, PopupOpeningExternalChallenge.ExternalPopupRequestKey, new PopupOpeningExternalChallenge());
        AddExternal(PopupType.External_Request_SeasonHunt, PopupOpeningExternalSeasonHunt.ExternalPopupRequestKey, new PopupOpeningExternalSeasonHunt());
        AddExternal(PopupType.External_Request_Calendar, PopupOpeningExternalCalendar.ExternalPopupRequestKey, new PopupOpeningExternalCalendar());
        AddExternal(PopupType.External_Request_Promotion, PopupOpeningExternalPromotion.ExternalPopupRequestKey, new PopupOpeningExternalPromotion());
        AddExternal(PopupType.External_Request_Offers, PopupOpeningExternalOffers.ExternalPopupRequestKey, new PopupOpeningExternalOffers());
        AddExternal(PopupType.External_Request_Mail, PopupOpeningExternalMailbox.ExternalPopupRequestKey, new PopupOpeningExternalMailbox());
    }

    /// <summary>
    /// With an interval of 60, 45 seconds after the last popup is too early and 60 is not. A last
    /// time in the future, after the clock was set back, doesn't hold anything up.
    /// </summary>
    private static bool IsTooEarly(PopupData data) => (Now - Seen.LastSeenPopupTime).TotalSeconds is > 0 and var seconds && seconds < data.PopupIntervalSeconds;
}
