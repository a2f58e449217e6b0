using MAVRO.Accounts.Privacy;
using MAVRO.App;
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
    private static bool IsDeletionDone => AppManagers.Profiles.Current.DataConsent.HasJobStatus(DataProtectionJobStatus.AskForDeletion) && AppManagers.DataProtection.HasAnyDeletionJobPending;

    private void AddOpenings()
    {
        Add(PopupType.Promotions, static _ => PromotionsHelper.CanShowPromotionPopups(), static _ => PromotionsHelper.TryShowPromotionPopup());
        Add(PopupType.Calendar, static _ => AppManagers.Calendars.GetActiveCalendar() != null, static _ => GameShortcut.Open(ShortcutLocation.Calendar, AppManagers.Calendars.GetActiveCalendar()?.CalendarID));
        Add(PopupType.ChallengeStarted, static _ => AppManagers.Challenges.GetActiveMainChallenges().Exists(challenge => !challenge.Default), OpenNextChallenge);
        Add(PopupType.DataDeletionRequest, static _ => IsDeletionDone, static _ => AppManagers.DataProtection.RequestFinishDeletionAction());
        Add(PopupType.TopRunOver, static _ => AppManagers.Profiles.Current.TopRun.HasUnclaimedReward && AppManagers.TopRun.ActiveTopRun != null, static entry => { _ = TopRunRewardButton.Collect(closeCurrent: false); });
        RewardedPopupHelper.AddTo(this);
    }

    private static void OpenNextChallenge(PopupEntry entry)
    {
        if (AppManagers.Challenges.GetNextChallengeToShow() is { } challenge) UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig!, new ChallengePopupStateInfo { ChallengeId = challenge.ChallengeID });
    }
}
