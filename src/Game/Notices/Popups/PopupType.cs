/*
 * Names each popup type, so that game data, history and openings can refer to the same one.
 */
namespace MAVRO.Notices.Popups;

/// <summary>The popups that open by themselves. Files keep the numbers.</summary>
public enum PopupType
{
    None, DeferredPayment, RateUs, BuyTrialItems, DataDeletionRequest, FTUE_CloudSave, FTUE_Connect, AppUpdate, SeasonOver, SeasonStarted,
    Promotions, Rewarded_OfflineEarnings, Rewarded_TimedRiches, Rewarded_SurpriseGift, Rewarded_TryItem, ChallengeStarted, CrossPromotion, Calendar, TopRunOver,
    /// <summary>
    /// Starts at 40, apart from the others, which end at 18; new types belong at the end of a
    /// group.
    /// </summary>
    External_Request_GenericChallenge = 40, External_Request_SeasonHunt, External_Request_Calendar,
    External_Request_Promotion, External_Request_Offers, External_Request_Mail
}
