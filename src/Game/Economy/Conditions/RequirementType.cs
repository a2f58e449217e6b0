/*
 * Names the conditions that the game data can ask for, and serves as the key by which
 * RequirementsFactory finds the matching check. RequirementData reads the type as text, so
 * renaming a member breaks the data that uses the old name.
 */
namespace MAVRO.Economy.Conditions;

/// <summary>Every condition there is.</summary>
public enum RequirementType
{
    /// <summary>
    /// Being -1, this leaves 0 to IsPayee, so an unset field of this type means IsPayee and not
    /// None.
    /// </summary>
    None = -1,
    /// <summary>
    /// InPeriodOfGrace is checked by IsGracePeriodOver, so it holds after the period and not during
    /// it.
    /// </summary>
    IsPayee, IsNonPayee, InPeriodOfGrace, AccountCreationTime, ATTPermission, PlatformIOS, PlatformAndroid, DefaultInterstitialRules,
    Region, Coppa, NonCoppa, RandomChance, City, HasNotTravelled, IsProductOwned, NoPromotionsInGroup,
    HasInternet, HasSocialProviders, FacebookAllowed, NoFacebookConnection, SocialRewardsAllowed, RunCounts, HasDeferredPayments, ShouldAskForRating,
    Unused, AppDeprecated, HasExpiredCurrency, SeasonStarted, NoSocialConnection, HasAnyMail, HoursFromSeasonEnd, HasTopRunRewards,
    HoursFromTopRunEnd, HasUnclaimedChallenge, ShouldShowChallengeOnBoarding, HasUnlockedHuntTierOlderThan, HasNeverSeenTooltipId,
    HasCurrency, UsesDefaultMusic, NoDailyGift, NoFacebookGift, BaseMultiplier, SelectedHoverboard, SelectedCharacter, IsAppInstalled,
    HoursSinceChallengeStartPopup, HasActiveSeasonHunt, ModifierNotActive, PreviousGameVersion, HoursSinceSeasonStartPopup, NumSessions,
    UnclaimedCalendarRewardStreak, UnclaimedCalendarMegaReward, IsInTimeSlot, AnyUnclaimedCalendarReward, HoursSinceLastIAP,
    LastIAPTier, CumulativeIAPSpent, TotalIAPPurchased, DaysPlayed, DaysSinceLastPlayed, IsRegionTier, UnclaimedMissionSet, HasReadMailId,
    /// <summary>
    /// PlatformAndroidOrIOS and PlatformGoogle lead to _always and PlatformAmazon to _never; only
    /// Platform compares the value in the data.
    /// </summary>
    ViewCountSession, PlatformAndroidOrIOS, PlatformAmazon, PlatformGoogle, Platform, ChallengeActive
}
