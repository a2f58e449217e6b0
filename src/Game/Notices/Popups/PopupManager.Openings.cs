/*
 * Pairs popup types with a check for the moment and an action that opens them. The checks look at
 * the state of the managers each time they run, not when they are registered. The actions lead to
 * a shortcut, a helper or a queued view, and several do nothing when their subject has gone by
 * then.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.Content.Visuals;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Letters;
using MAVRO.Screens.Offers;
using MAVRO.Screens.RoofRace;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Notices.Popups;

/// <summary>How each popup opens, and what is checked just before.</summary>
public partial class PopupManager
{
    /// <summary>
    /// Both must hold: the profile has the status that asks for deletion, and a deletion job is
    /// still pending.
    /// </summary>
    private static bool IsDeletionDone => AppManagers.Profiles.Current.DataConsent.HasJobStatus(DataProtectionJobStatus.AskForDeletion) && AppManagers.DataProtection.HasAnyDeletionJobPending;

    private void AddOpenings()
    {
        Add(PopupType.Promotions, static _ => PromotionsHelper.CanShowPromotionPopups(), static _ => PromotionsHelper.TryShowPromotionPopup());
        // The active calendar is looked up twice, once to check and once to open. It may have
        // ended in between, so OpenCalendar takes null.
        Add(PopupType.Calendar, static _ => AppManagers.Calendars.GetActiveCalendar() != null, static _ => OpenCalendar(AppManagers.Calendars.GetActiveCalendar()));
        // Default challenges don't count: if only those are active, the popup doesn't come.
        Add(PopupType.ChallengeStarted, static _ => AppManagers.Challenges.GetActiveMainChallenges().Exists(challenge => !challenge.Default), OpenNextChallenge);
        Add(PopupType.DataDeletionRequest, static _ => IsDeletionDone, static _ => AppManagers.DataProtection.RequestFinishDeletionAction());
        // Needs both an unclaimed reward and an active top run. The result of the collecting is
        // dropped, so nothing here waits for it.
        Add(PopupType.TopRunOver, static _ => AppManagers.Profiles.Current.TopRun.HasUnclaimedReward && AppManagers.TopRun.ActiveTopRun != null, static entry => { _ = TopRunRewardButton.Collect(closeCurrent: false, isAskedFor: false); });
        // Without a requirement Validate lets the type pass, so the conditions in the game data
        // decide alone.
        Add(PopupType.SeasonStarted, requirement: null, OpenFeaturedCity);
        RewardedPopupHelper.AddTo(this);
        TryItemOffers.AddTo(this);
        AddExternal(PopupType.External_Request_GenericChallenge, "challenge_view", static id => GameShortcut.Open(ShortcutLocation.CityTour, id));
        AddExternal(PopupType.External_Request_SeasonHunt, "season_hunt_view", static _ => GameShortcut.Open(ShortcutLocation.SeasonHunt, null));
        // With an id the link leads to that calendar, without one to the calendar that is active
        // now.
        AddExternal(PopupType.External_Request_Calendar, "calendar_view", static id => OpenCalendar(string.IsNullOrEmpty(id) ? AppManagers.Calendars.GetActiveCalendar() : AppManagers.Calendars.GetCalendar(id)));
        AddExternal(PopupType.External_Request_Promotion, "promotion_view", static id => PromotionsHelper.TryShowPromotionPopup(id ?? ""));
        AddExternal(PopupType.External_Request_Offers, "offers_view", static _ => GameShortcut.Open(ShortcutLocation.Offers, null));
        AddExternal(PopupType.External_Request_Mail, "mailbox_view", static id => GameShortcut.Open(ShortcutLocation.MailBox, id));
    }

    /// <summary>
    /// Null opens nothing, which covers both an unknown id and a time without an active calendar.
    /// </summary>
    private static void OpenCalendar(CalendarInstanceData? calendar)
    {
        if (calendar != null) GameShortcut.Open(ShortcutLocation.Calendar, calendar.CalendarID);
    }

    /// <summary>Where the season takes place.</summary>
    private static void OpenFeaturedCity(PopupEntry entry)
    {
        // The view needs a city and an end of the season. If either is missing nothing is queued,
        // though Open has already counted the popup as seen.
        if (AppManagers.Cities.FeaturedCity is { Length: > 0 } city && AppManagers.SeasonHunt.SeasonEnd is { } end)
            UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig!, new WelcomeCityPopupStateInfo { cityId = city, tokenVisualsId = SeasonLook.Token, endSeasonTime = end });
    }

    private static void OpenNextChallenge(PopupEntry entry)
    {
        // The challenge is chosen only now, so it need not be the one that let the check pass. If
        // there is none left, nothing is queued.
        if (AppManagers.Challenges.GetNextChallengeToShow() is { } challenge) UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig!, new ChallengePopupStateInfo { ChallengeId = challenge.ChallengeID });
    }
}
