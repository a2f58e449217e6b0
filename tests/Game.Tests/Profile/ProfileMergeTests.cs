/*
 * Feeds pairs of profiles to the merger that ProfileParts makes and checks what is left in the
 * first, which is changed in place. Two_devices_become_one takes its cases from the rows above it:
 * PartTexts turns the short texts into profiles with one part filled, and the expected text is
 * held against the result. The other two tests cover what a row can not say, a time between two
 * seasons and parts that are missing or broken. Time and season are handed to the merge, so the
 * results do not hang on the day of the run.
 */
using MAVRO.Accounts.Identity;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

/// <summary>What becomes of this device's progress when another device's comes in: every rule of every part.</summary>
public sealed class ProfileMergeTests
{
    /// <summary>
    /// A row names the part, then our side, their side and what must hold afterwards; @ marks a
    /// date. Many cases come twice with the sides swapped, because both devices merge and should
    /// agree. In the second wallet row, currency 20 ends at 10 here and at 20 there, so their 4
    /// replaces our 90. Currency 22 ends at 20 on both sides, and the larger 12 counts. Currency 23
    /// has expirationType 2 and keeps our 3. Currency 6, far below, keeps our 520 although their
    /// end is 21,600,000 later, six hours in milliseconds, so the later end alone does not decide.
    /// </summary>
    [Theory]
    // Amounts: the larger, or all of the season that ends later. What counts in runs stays. The rest adds up, waiting boxes too.
    [InlineData("wallet", "{'currencies':{'1':{'value':5},'2':{'value':8}}}", "{'currencies':{'1':{'value':7},'2':{'value':1},'3':{'value':2,'expirationValue':9,'expirationType':1}}}",
        "{'currencies':{'1':{'value':7},'2':{'value':8},'3':{'value':2,'expirationValue':9,'expirationType':1}}}")]
    [InlineData("wallet",
        "{'currencies':{'20':{'value':90,'expirationType':1,'expirationValue':10},'21':{'value':5,'expirationType':1,'expirationValue':20},'22':{'value':5,'expirationType':1,'expirationValue':20},'23':{'value':3,'expirationType':2,'expirationValue':4}}}",
        "{'currencies':{'20':{'value':4,'expirationType':1,'expirationValue':20},'21':{'value':9,'expirationType':1,'expirationValue':10},'22':{'value':12,'expirationType':1,'expirationValue':20},'23':{'value':8,'expirationType':2,'expirationValue':9}}}",
        "{'currencies':{'20':{'value':4,'expirationValue':20},'21':{'value':5,'expirationValue':20},'22':{'value':12,'expirationValue':20},'23':{'value':3,'expirationValue':4}}}")]
    [InlineData("wallet",
        "{'currencyAllowedInRun':{'1':false,'2':true},'lootBoxesOpened':{'a':5},'ownedOnlyBuyOnceProducts':['a','b'],'lootboxQueue':{'unopenedLootboxes':[{'lootboxId':'x'}]}}",
        "{'currencyAllowedInRun':{'1':true,'2':false,'3':false},'lootBoxesOpened':{'a':3,'b':7},'ownedOnlyBuyOnceProducts':['b','c','c'],'lootboxQueue':{'unopenedLootboxes':[{'lootboxId':'x'},{'lootboxId':'y'}]}}",
        "{'currencyAllowedInRun':{'1':true,'2':true,'3':null},'lootBoxesOpened':{'a':5,'b':7},'ownedOnlyBuyOnceProducts':['a','b','c'],'lootboxQueue':{'unopenedLootboxes':[{'lootboxId':'x'},{'lootboxId':'y'}]}}")]
    // What runs have brought since the last copy went out comes on top.
    [InlineData("wallet", "{'currencies':{'1':{'value':1000},'2':{'value':3}},'newFromRuns':{'1':700,'2':1}}", "{'currencies':{'1':{'value':1500},'2':{'value':2}}}", "{'currencies':{'1':{'value':2200},'2':{'value':3}}}")]
    // Who said first how old they are is believed.
    [InlineData("dataConsent", "{'Age':30,'RegistrationDate':@10,'Consent':2}", "{'Age':0,'RegistrationDate':@1,'Consent':3}", "{'Age':30,'RegistrationDate':@10,'Consent':2}")]
    [InlineData("dataConsent", "{'Age':30,'RegistrationDate':@10,'Consent':2}", "{'Age':40,'Consent':3}", "{'Age':30,'Consent':2}")]
    [InlineData("dataConsent", "{'Age':30,'RegistrationDate':@10,'Consent':2}", "{'Age':40,'RegistrationDate':@11,'Consent':3}", "{'Age':30,'Consent':2}")]
    [InlineData("dataConsent", "{'Age':30,'RegistrationDate':@10,'Consent':2,'Region':'fr','ATTAuthorizationStatus':3}", "{'Age':40,'RegistrationDate':@9,'Consent':3,'Region':'de','DataJobStatus':2}",
        "{'Age':40,'RegistrationDate':@9,'Consent':3,'Region':'fr','ATTAuthorizationStatus':3,'DataJobStatus':0}")]
    [InlineData("dataConsent", "{'Age':30,'RegistrationDate':@10,'Consent':3,'ATTAuthorizationStatus':2}", "{'Age':30,'RegistrationDate':@10,'Consent':2,'ATTAuthorizationStatus':3}", "{'Consent':3,'ATTAuthorizationStatus':2}")]
    [InlineData("dataConsent", "{'RegistrationDate':@10}", "{'Age':40,'RegistrationDate':@10,'ATTAuthorizationStatus':2}", "{'Age':40,'ATTAuthorizationStatus':2}")]
    // Off anywhere is off everywhere.
    [InlineData("settings",
        "{'musicEnabled':true,'soundEnabled':true,'remindersEnabled':false,'topRunFriendsVisible':true,'musicVolume':0.25,'soundVolume':0.75,'selectedMusic':'rain','selectedMusicVersion':'1'}",
        "{'musicEnabled':false,'soundEnabled':true,'remindersEnabled':true,'topRunFriendsVisible':false,'musicVolume':0.5,'soundVolume':0.125,'selectedMusic':'','selectedMusicVersion':'2'}",
        "{'musicEnabled':false,'soundEnabled':true,'remindersEnabled':false,'topRunFriendsVisible':false,'musicVolume':0.5,'soundVolume':0.75,'selectedMusic':'rain','selectedMusicVersion':'1'}")]
    [InlineData("settings", "{'selectedMusic':'rain'}", "{'selectedMusic':'sun'}", "{'selectedMusic':'sun'}")]
    [InlineData("stats",
        "{'totalRuns':5,'totalTimeInRuns':10,'numSessions':9,'daysPlayed':1,'totalIAPs':2,'totalIAPCurrencySpent':1,'lastIAPTier':3,'highscore':7,'lastStoredDailyLogin':@1,'lastDatePlayed':@5,'prevDateLastPlayed':@2,'lastIAPDate':@9}",
        "{'totalRuns':6,'totalTimeInRuns':9,'numSessions':8,'daysPlayed':2,'totalIAPs':1,'totalIAPCurrencySpent':5,'lastIAPTier':1,'highscore':8000000000,'lastStoredDailyLogin':@2,'lastDatePlayed':@4,'prevDateLastPlayed':@3,'lastIAPDate':@8}",
        "{'totalRuns':6,'totalTimeInRuns':10,'numSessions':9,'daysPlayed':2,'totalIAPs':2,'totalIAPCurrencySpent':5,'lastIAPTier':3,'highscore':8000000000,'lastStoredDailyLogin':@2,'lastDatePlayed':@5,'prevDateLastPlayed':@3,'lastIAPDate':@9}")]
    // The older identity is the player's.
    [InlineData("identity", "{'profileID':'young','creationDate':@5,'name':'Mina','profilePictureUrl':'a','device':'desk','gameVersion':'2'}", "{'profileID':'old','creationDate':@1,'name':'','profilePictureUrl':'b','device':'phone','gameVersion':'1'}",
        "{'profileID':'old','creationDate':@1,'name':'Mina','profilePictureUrl':'b','device':'desk','gameVersion':'2'}")]
    [InlineData("identity", "{'profileID':'old','creationDate':@5}", "{'profileID':'young','creationDate':@6,'name':'Juno'}", "{'profileID':'old','creationDate':@5,'name':'Juno'}")]
    [InlineData("identity", "{'profileID':'young','creationDate':@5}", "{'creationDate':@1}", "{'profileID':'young','creationDate':@5}")]
    // What is only borrowed keeps its end, unless the other device has it for good.
    [InlineData("boards",
        "{'selected':'tram','owned':{'tram':{'value':{'id':'tram','ownedUpgrades':{'jump':{'value':false},'glow':{'value':true}}},'expirationType':1,'expirationValue':99},'kite':{'value':{'id':'kite'},'expirationType':1,'expirationValue':99}}}",
        "{'selected':'comet','owned':{'tram':{'value':{'id':'tram','ownedUpgrades':{'jump':{'value':true},'glow':{'value':false},'zap':{'value':false}}},'expirationType':1,'expirationValue':200},'kite':{'value':{'id':'kite'}},'comet':{'value':{'id':'comet'},'expirationType':2,'expirationValue':3},'ghost':{'value':{'id':''}}}}",
        "{'selected':'tram','owned':{'tram':{'expirationValue':99,'value':{'ownedUpgrades':{'jump':{'value':true},'glow':{'value':true},'zap':{'value':false}}}},'kite':{'expirationType':null,'expirationValue':null},'comet':{'expirationType':2,'expirationValue':3},'ghost':null}}")]
    [InlineData("characters",
        "{'selected':{'character':'mina'},'owned':{'mina':{'value':{'id':'mina','ownedOutfits':[{'value':'default'},{'value':''}],'lastOutfit':'default'},'expirationType':1,'expirationValue':99},'odo':{'value':{'id':'odo'},'expirationType':2,'expirationValue':1}}}",
        "{'selected':{'character':'juno'},'owned':{'mina':{'value':{'id':'mina','ownedOutfits':[{'value':'default'},{'value':'rain'}],'lastOutfit':'rain'},'expirationType':1,'expirationValue':200},'odo':{'value':{'id':'odo'}},'juno':{'value':{'id':'juno'}}}}",
        "{'selected':{'character':'mina'},'owned':{'mina':{'expirationValue':99,'value':{'ownedOutfits':[{'value':'default'},{'value':'rain'}],'lastOutfit':'default'}},'odo':{'expirationType':null},'juno':{'value':{'id':'juno'}}}}")]
    // The later set of missions counts; within one set each mission takes the better progress.
    [InlineData("missions", "{'currentMissionSet':4,'activeMissions':[{'missionGoal':9}],'hasVisitedMissionsScreen':true}",
        "{'currentMissionSet':6,'activeMissions':[{'missionGoal':5,'missionProgress':3,'claimedProgress':1}],'missionSetLastAdsCheckUpdateTime':@3,'currentSkipWithAdsMission':1}",
        "{'currentMissionSet':6,'activeMissions':[{'missionGoal':5,'missionProgress':3,'claimedProgress':3}],'missionSetLastAdsCheckUpdateTime':@3,'currentSkipWithAdsMission':1,'scoreMultiplierLastVisit':7,'hasVisitedMissionsScreen':true}")]
    [InlineData("missions", "{'currentMissionSet':4,'activeMissions':[{'missionGoal':9}]}", "{'currentMissionSet':3,'activeMissions':[{'missionGoal':9,'missionProgress':5}],'missionSetLastAdsCheckUpdateTime':@3}", "{'currentMissionSet':4,'activeMissions':[{'missionProgress':0}]}")]
    [InlineData("missions", "{'currentMissionSet':4,'missionSetLastAdsCheckUpdateTime':@5,'activeMissions':[{'missionGoal':9,'missionProgress':2,'claimedProgress':2},{'missionGoal':9,'missionProgress':2}]}",
        "{'currentMissionSet':4,'missionSetLastAdsCheckUpdateTime':@4,'activeMissions':[{'missionGoal':9,'missionProgress':5,'claimedProgress':4,'missionCompleted':true},{'missionGoal':8,'missionProgress':7},{'missionGoal':3,'missionProgress':1}]}",
        "{'missionSetLastAdsCheckUpdateTime':@5,'activeMissions':[{'missionProgress':5,'claimedProgress':4,'missionCompleted':true},{'missionGoal':9,'missionProgress':2},{'missionGoal':3,'missionProgress':1,'claimedProgress':1}]}")]
    [InlineData("achievements", "{'Achievements':[{'Type':'jumps','Progress':5,'Tier':1}]}", "{'Achievements':[{'Type':'jumps','Progress':3,'Tier':2},{'Type':'rolls','Progress':1}]}", "{'Achievements':[{'Type':'jumps','Progress':5,'Tier':2},{'Type':'rolls','Progress':1}]}")]
    [InlineData("achievements", "{'Achievements':[{'Type':'PickupKeys','Tier':1},{'Type':'Jackpots','Tier':1}]}", "{'Achievements':[{'Type':'PickupKeys','Progress':25},{'Type':'Jackpots','Progress':25}]}",
        "{'Achievements':[{'Progress':0,'Tier':1},{'Progress':25,'Tier':1}]}")]
    [InlineData("trophies", "{'TrophiesEarned':['cup']}", "{'TrophiesEarned':['medal','cup']}", "{'TrophiesEarned':['cup','medal']}")]
    [InlineData("trophies", "{'TrophiesEarned':['cup'],'Spent':{'medal':1}}", "{'TrophiesEarned':['medal','ribbon'],'Spent':{'cup':1}}", "{'TrophiesEarned':['ribbon'],'Spent':{'cup':1,'medal':1}}")]
    // One tournament counts. A score for one that is dropped is sent later.
    [InlineData("topRun", "{'StartDate':@14,'CurrentScore':5000,'CurrentTopScoreMetadata':[{'key':'board'}],'FriendRuns':{'mina':1}}", "{'StartDate':@7,'CurrentScore':10,'CurrentCountry':'fr','FriendRuns':{'juno':2}}",
        "{'StartDate':@7,'CurrentScore':10,'CurrentCountry':'fr','UnsubmittedScore':{'score':5000,'scoreDate':@now,'metadata':[{'key':'board'}]},'FriendRuns':{'mina':1,'juno':null}}")]
    [InlineData("topRun", "{'StartDate':@7,'CurrentScore':5000}", "{'StartDate':@14,'CurrentScore':10}", "{'StartDate':@14,'CurrentScore':10,'UnsubmittedScore':{'score':0}}")]
    [InlineData("topRun", "{'StartDate':@7,'CurrentScore':10}", "{'CurrentScore':5000}", "{'StartDate':@7,'CurrentScore':10}")]
    [InlineData("topRun", "{'CurrentScore':5000}", "{'StartDate':@7,'CurrentScore':10,'PreviousBracket':'gold'}", "{'StartDate':@7,'CurrentScore':10,'PreviousBracket':'gold'}")]
    [InlineData("topRun", "{'StartDate':@7,'CurrentScore':11,'CurrentCountry':'de'}", "{'StartDate':@7,'CurrentScore':10,'CurrentCountry':'fr'}", "{'CurrentScore':11,'CurrentCountry':'de'}")]
    [InlineData("topRun", "{'CurrentScore':10,'CurrentCountry':'de'}", "{'CurrentScore':10,'CurrentCountry':'fr'}", "{'CurrentCountry':'fr'}")]
    // The harder run of a challenge counts, then the later one that has begun. The same one takes the best of both.
    [InlineData("genericChallenges",
        "{'challengeStates':{'harder':{'ruleSetId':'ours'},'easier':{'ruleSetId':'ours','multiplierOnStart':2},'later':{'ruleSetId':'ours','startDate':@10},'future':{'ruleSetId':'ours','startDate':@10},'earlier':{'ruleSetId':'ours','startDate':@10}}}",
        "{'challengeStates':{'harder':{'ruleSetId':'theirs','multiplierOnStart':2},'easier':{'ruleSetId':'theirs','startDate':@11},'later':{'ruleSetId':'theirs','startDate':@11},'future':{'ruleSetId':'theirs','startDate':@25},'earlier':{'ruleSetId':'theirs','startDate':@9},'new':{'ruleSetId':'theirs'}}}",
        "{'challengeStates':{'harder':{'ruleSetId':'theirs'},'easier':{'ruleSetId':'ours'},'later':{'ruleSetId':'theirs'},'future':{'ruleSetId':'ours'},'earlier':{'ruleSetId':'ours'},'new':{'ruleSetId':'theirs'}}}")]
    [InlineData("genericChallenges", "{'challengeStates':{'city':{'startDate':@10,'currentScore':50,'rewardStates':[{'State':10},{'State':0}]}}}",
        "{'challengeStates':{'city':{'startDate':@10,'currentScore':120,'endAccess':99,'lastSeenGroupId':1,'rewardStates':[{'State':1},{'State':1,'RequiredScore':90}],'eliteChallenge':{'unlockingValue':100,'rewardTiers':[{'RequiredScore':90},{'RequiredScore':110},{'RequiredScore':200}]}}}}",
        "{'challengeStates':{'city':{'currentScore':120,'endAccess':99,'lastSeenGroupId':1,'rewardStates':[{'State':10},{'State':1,'RequiredScore':90}],'eliteChallenge':{'unlocked':true,'participating':true,'rewardTiers':[{'State':0},{'State':1},{'State':0}]}}}}")]
    [InlineData("genericChallenges", "{'challengeStates':{'city':{'startDate':@10,'currentScore':50,'rewardStates':[{'State':0}],'eliteChallenge':{'unlockingValue':100}}}}",
        "{'challengeStates':{'city':{'startDate':@10,'currentScore':20,'rewardStates':[{'State':1},{'State':1}]}}}", "{'challengeStates':{'city':{'currentScore':50,'rewardStates':[{'State':0}],'eliteChallenge':{'unlocked':false}}}}")]
    // Only progress in the present season counts, and it is May. No prize is given twice.
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'april','CollectedTokens':900}", "{'CurrentTimeSlotId':'may','CollectedTokens':10}", "{'CurrentTimeSlotId':'may','CollectedTokens':10}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10}", "{'CurrentTimeSlotId':'april','CollectedTokens':900}", "{'CurrentTimeSlotId':'may','CollectedTokens':10}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'march','CollectedTokens':10}", "{'CurrentTimeSlotId':'april','CollectedTokens':900}", "{'CurrentTimeSlotId':'march','CollectedTokens':10}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'UnlockedRewardTime':@1}", "{'CurrentTimeSlotId':'may','CollectedTokens':11,'ShownNewSeasonPopup':true,'UnlockedRewardTime':@2}", "{'CollectedTokens':11,'ShownNewSeasonPopup':true,'UnlockedRewardTime':@1}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'Rewards':[{'MainRewardsStatus':[2]},{'MainRewardsStatus':[1]}]}",
        "{'CurrentTimeSlotId':'may','CollectedTokens':10,'Rewards':[{'MainRewardsStatus':[2]},{'MainRewardsStatus':[2]}],'LastUnlockedTierSeen':4}", "{'Rewards':[{'MainRewardsStatus':[2]},{'MainRewardsStatus':[2]}],'LastUnlockedTierSeen':4}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10}", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'LastUnlockedTierSeen':4}", "{'LastUnlockedTierSeen':0}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':11,'Rewards':[{'MainRewardsStatus':[1]}]}", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'Rewards':[{'MainRewardsStatus':[2]}]}", "{'CollectedTokens':11,'Rewards':[{'MainRewardsStatus':[2]}]}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'Rewards':[{'MainRewardsStatus':[2]},{'TierIndex':1,'MainRewardsStatus':[2]}]}", "{'CurrentTimeSlotId':'may','CollectedTokens':11,'Rewards':[{'MainRewardsStatus':[1]}]}",
        "{'CollectedTokens':11,'Rewards':[{'MainRewardsStatus':[2]},{'TierIndex':1,'MainRewardsStatus':[2]}]}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':11,'Rewards':[{'MainRewardsStatus':[1]},{'TierIndex':1,'MainRewardsStatus':[2],'WasLost':true}]}",
        "{'CurrentTimeSlotId':'may','CollectedTokens':10,'Rewards':[{'MainRewardsStatus':[2],'WasLost':true},{'TierIndex':1,'MainRewardsStatus':[2]}]}",
        "{'Rewards':[{'MainRewardsStatus':[1]},{'MainRewardsStatus':[2],'WasLost':null}]}")]
    [InlineData("seasonHunt", "{'CurrentTimeSlotId':'may','CollectedTokens':10,'newFromRuns':{'april':900,'may':4}}", "{'CurrentTimeSlotId':'may','CollectedTokens':30}", "{'CollectedTokens':34}")]
    // Who played yesterday or today counts, and days that touch join to one streak. None gets shorter by it.
    [InlineData("wordHunt", "{'LastCheckedDate':@20,'CurrentStreak':1,'CurrentLetterIndex':2}", "{'LastCheckedDate':@19,'CurrentStreak':3,'CurrentLetterIndex':4}", "{'LastCheckedDate':@20,'CurrentStreak':3,'CurrentLetterIndex':2}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@20,'CurrentStreak':2,'CurrentLetterIndex':0}", "{'LastCheckedDate':@19,'CurrentStreak':1,'CurrentLetterIndex':9}", "{'LastCheckedDate':@20,'CurrentStreak':2}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@10,'CurrentStreak':1,'CurrentLetterIndex':3}", "{'LastCheckedDate':@5,'CurrentStreak':9,'CurrentLetterIndex':3}", "{'LastCheckedDate':@5,'CurrentStreak':9}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@10,'CurrentStreak':1,'CurrentLetterIndex':3}", "{'LastCheckedDate':@5,'CurrentStreak':9,'CurrentLetterIndex':2}", "{'LastCheckedDate':@10,'CurrentStreak':1}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@18,'CurrentStreak':3}", "{'LastCheckedDate':@20,'CurrentStreak':1,'CurrentLetterIndex':4}", "{'LastCheckedDate':@20,'CurrentStreak':5,'CurrentLetterIndex':4}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@17,'CurrentStreak':3}", "{'LastCheckedDate':@20,'CurrentStreak':1}", "{'LastCheckedDate':@20,'CurrentStreak':1}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@20,'CurrentStreak':2}", "{'LastCheckedDate':@17,'CurrentStreak':5}", "{'LastCheckedDate':@20,'CurrentStreak':8}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@20,'CurrentStreak':2}", "{'LastCheckedDate':@10,'CurrentStreak':5}", "{'CurrentStreak':2}")]
    [InlineData("wordHunt", "{'LastCheckedDate':@15,'CurrentStreak':1}", "{'LastCheckedDate':@20,'CurrentStreak':10}", "{'CurrentStreak':10}")]
    [InlineData("characterHunt", "{'CurrentEventStart':@1,'CurrentWordIndex':3}", "{'CurrentEventStart':@8,'CurrentWordIndex':1,'HasCompletedPreviousCharacter':true,'PendingCharacterRewards':[4]}",
        "{'CurrentEventStart':@8,'CurrentWordIndex':1,'HasCompletedPreviousCharacter':true,'PendingCharacterRewards':[4]}")]
    [InlineData("characterHunt", "{'CurrentEventStart':@8,'CurrentWordIndex':1}", "{'CurrentEventStart':@1,'CurrentWordIndex':3}", "{'CurrentEventStart':@8,'CurrentWordIndex':1}")]
    [InlineData("characterHunt", "{'CurrentEventStart':@8,'CurrentWordIndex':1}", "{'CurrentEventStart':@8,'CurrentLetterIndex':99}", "{'CurrentWordIndex':1,'CurrentLetterIndex':0}")]
    [InlineData("characterHunt", "{'CurrentWordIndex':1}", "{'CurrentWordIndex':1,'PendingCharacterRewards':[4]}", "{'PendingCharacterRewards':[4]}")]
    // Whoever has another profile has played before.
    [InlineData("tutorial", "{}", "{'tutorialCompletionTime':@now}", "{'runTutorialCompleted':true,'hoverboardAllowed':true,'finalHoverboardNudgeShown':true,'tutorialCompletionTime':@now}")]
    [InlineData("tutorial", "{'runTutorialCompleted':true,'tutorialCompletionTime':@5}", "{'tutorialCompletionTime':@3}", "{'hoverboardAllowed':false,'tutorialCompletionTime':@3}")]
    [InlineData("inGameNotifications", "{'CurrentNotifications':[{'Path':'shop','Type':2,'CreationTime':@5,'SeenPath':'shop'},{'Path':'home','Type':2,'CreationTime':@5}]}",
        "{'CurrentNotifications':[{'Path':'shop','Type':2,'CreationTime':@6,'CanBeSeen':true},{'Path':'home','Type':2,'CreationTime':@4,'Expiration':@9,'SeenPath':'home','CanBeSeen':true},{'Path':'home','Type':3}]}",
        "{'CurrentNotifications':[{'CreationTime':@5,'SeenPath':'shop','CanBeSeen':false},{'CreationTime':@4,'Expiration':@9,'SeenPath':'home','CanBeSeen':true},{'Path':'home','Type':3}]}")]
    [InlineData("rateApp", "{'AskAfterRunNumber':3,'HasRated':true}", "{'AskAfterRunNumber':9,'NeverAskForRating':true}", "{'AskAfterRunNumber':3,'HasRated':true,'NeverAskForRating':true}")]
    // The day's adverts stand on the side whose day began first; on the same day, on the side with more.
    [InlineData("adPlacements",
        "{'multipleReviveTimestamp':@5,'multipleReviveCount':1,'totalDailyCount':9,'adPlacementsDailyCap':{'lastCapReset':@10},'interstitialViews':{'dailyShowCount':1},'adMetersViews':{'adsViews':{'a':5,'b':1}}}",
        "{'multipleReviveTimestamp':@6,'multipleReviveCount':2,'totalDailyCount':3,'dailyVideoRewardIndex':4,'dailyVideoRewardsSeed':7,'adPlacementsDailyCap':{'lastCapReset':@9,'adsShown':{'x':3}},'interstitialViews':{'dailyShowCount':2},'adMetersViews':{'adsViews':{'b':2,'c':3}}}",
        "{'multipleReviveTimestamp':@6,'multipleReviveCount':2,'totalDailyCount':3,'dailyVideoRewardIndex':4,'dailyVideoRewardsSeed':7,'adPlacementsDailyCap':{'lastCapReset':@9,'adsShown':{'x':3}},'interstitialViews':{'dailyShowCount':1},'adMetersViews':{'adsViews':{'a':5,'b':2,'c':3}}}")]
    [InlineData("adPlacements", "{'multipleReviveTimestamp':@6,'multipleReviveCount':1,'totalDailyCount':1,'adPlacementsDailyCap':{'lastCapReset':@9}}", "{'multipleReviveTimestamp':@5,'multipleReviveCount':2,'totalDailyCount':3,'adPlacementsDailyCap':{'lastCapReset':@10}}",
        "{'multipleReviveTimestamp':@6,'multipleReviveCount':1,'totalDailyCount':1,'adPlacementsDailyCap':{'lastCapReset':@9}}")]
    [InlineData("adPlacements", "{'totalDailyCount':1,'adPlacementsDailyCap':{'lastCapReset':@9}}", "{'totalDailyCount':3,'dailyVideoRewardIndex':4,'adPlacementsDailyCap':{'lastCapReset':@9}}", "{'totalDailyCount':3,'dailyVideoRewardIndex':4}")]
    [InlineData("rewardedPopups", "{'LastTryItemReset':@5,'LastTimeOfflineEarningsGiven':@5,'LastTriedPopupIndex':1}", "{'LastTryItemReset':@6,'LastTimeOfflineEarningsGiven':@4,'LastTriedPopupIndex':2}",
        "{'LastTryItemReset':@6,'LastTimeOfflineEarningsGiven':@5,'LastTriedPopupIndex':1}")]
    [InlineData("UISeen",
        "{'updateAppViewLastSeen':@5,'lastSeenPopupTime':@5,'ftuePopupsSeen':['a'],'challengesSeenData':{'a':@5,'b':@5,'c':'0001-01-01T00:00:00Z'},'localMailsSeen':{'a':false},'lastSeenTooltipIds':{'a':@5},'lastSeenDailyEvent':'ours','newSeasonPopupShownForID':'ours','lastChallengePopupSeen':'ours'}",
        "{'updateAppViewLastSeen':@6,'lastSeenPopupTime':@4,'ftuePopupsSeen':['b'],'challengesSeenData':{'a':@6,'b':'0001-01-01T00:00:00Z','c':@6,'d':@6},'localMailsSeen':{'a':true,'b':false},'lastSeenTooltipIds':{'a':@6,'b':@1},'hasSeenFirstTimeWelcome':true,'lastSeenDailyEvent':'theirs','newSeasonPopupShownForID':'theirs','lastChallengePopupSeen':'theirs'}",
        "{'updateAppViewLastSeen':@6,'lastSeenPopupTime':@5,'ftuePopupsSeen':['a','b'],'challengesSeenData':{'a':@6,'b':@5,'c':@6,'d':@6},'localMailsSeen':{'a':true,'b':null},'lastSeenTooltipIds':{'a':@6,'b':@1},'hasSeenFirstTimeWelcome':true,'lastSeenDailyEvent':'ours','newSeasonPopupShownForID':'ours','lastChallengePopupSeen':'ours'}")]
    [InlineData("UISeen",
        "{'popupSeenInfo':{'1':{'lastSeenTime':@5,'totalTimesSeen':9,'dailyTimesSeen':1}},'promotionsSeenInfo':{'a':{'lastSeenTime':@5,'removeAtTime':@9}}}",
        "{'popupSeenInfo':{'1':{'lastSeenTime':@6,'totalTimesSeen':8,'dailyTimesSeen':2},'2':{'totalTimesSeen':3},'3':null},'promotionsSeenInfo':{'a':{'lastSeenTime':@6,'removeAtTime':@8},'b':{'removeAtTime':@7}},'crossPromotionsSeen':{'a':{}}}",
        "{'popupSeenInfo':{'1':{'lastSeenTime':@6,'totalTimesSeen':9,'dailyTimesSeen':2},'2':{'totalTimesSeen':3},'3':null},'promotionsSeenInfo':{'a':{'lastSeenTime':@6,'removeAtTime':@9},'b':{'removeAtTime':@7}},'crossPromotionsSeen':{'a':null}}")]
    [InlineData("freeContent",
        "{'socialMediaLinksClicked':['a'],'lastCollectedFreeLootboxTime':@5,'lastWeekFacebookGiftWasCollected':7,'adLootBoxesClaimedCount':1,'resolvedPromotions':{'a':{'offerTime':@5,'timeSlotId':'ours'},'b':{'offerTime':@5,'timeSlotId':'ours'}}}",
        "{'socialMediaLinksClicked':['b'],'lastCollectedFreeLootboxTime':@6,'lastWeekFacebookGiftWasCollected':6,'adLootBoxesClaimedCount':2,'freeTokenBoxClaimed':true,'resolvedPromotions':{'a':{'offerTime':@6,'timeSlotId':'theirs','productsOffered':{'cap':{'purchaseCount':1}}},'b':{'offerTime':@4,'timeSlotId':'theirs'},'c':{'timeSlotId':'theirs'}}}",
        "{'socialMediaLinksClicked':['a','b'],'lastCollectedFreeLootboxTime':@6,'lastWeekFacebookGiftWasCollected':7,'adLootBoxesClaimedCount':1,'freeTokenBoxClaimed':true,'resolvedPromotions':{'a':{'offerTime':@6,'timeSlotId':'theirs','productsOffered':{'cap':{'purchaseCount':1}}},'b':{'offerTime':@5,'timeSlotId':'ours'},'c':{'timeSlotId':'theirs'}}}")]
    // What lasts longer, for good at best, and the stronger one of the two.
    [InlineData("upgrades",
        "{'powerupLevels':{'magnet':4,'jetpack':1},'activeModifiers':{'a':{'value':{'id':'ours','value':2}},'b':{'value':{'id':'ours','value':2},'expirationType':1,'expirationValue':100},'c':{'value':{'id':'ours','value':2},'expirationType':1,'expirationValue':100},'d':{'value':{'id':'ours','value':2},'expirationType':1,'expirationValue':100}}}",
        "{'powerupLevels':{'magnet':2,'jetpack':3,'shoes':1},'activeModifiers':{'a':{'value':{'id':'theirs','value':3},'expirationType':1,'expirationValue':100},'b':{'value':{'id':'theirs','value':2}},'c':{'value':{'id':'theirs','value':1},'expirationType':1,'expirationValue':200},'d':{'value':{'id':'theirs','value':3},'expirationType':1,'expirationValue':50},'e':{'value':{'id':'theirs'}}}}",
        "{'powerupLevels':{'magnet':4,'jetpack':3,'shoes':1},'activeModifiers':{'a':{'value':{'id':'theirs'},'expirationType':null},'b':{'value':{'id':'ours'},'expirationType':null,'expirationValue':null},'c':{'value':{'id':'ours'},'expirationValue':200},'d':{'value':{'id':'theirs'},'expirationValue':100},'e':{'value':{'id':'theirs'}}}}")]
    [InlineData("cloudSync", "{'lastSync':'ours'}", "{'lastSync':'theirs'}", "{'lastSync':'theirs'}")]
    [InlineData("cloudSync", "{'lastSync':'ours'}", "{'lastSync':''}", "{'lastSync':''}")]
    [InlineData("walletOnRun", "{'coins':5}", "{'coins':9}", "{'coins':5}")]
    // A calendar that began anew replaces the older one. The same one takes what was claimed on either side.
    [InlineData("calendars",
        "{'AssignedCalendars':{'a':true},'CalendarInstances':{'later':{'CalendarID':'ours','StartTime':@10},'future':{'CalendarID':'ours','StartTime':@10},'earlier':{'CalendarID':'ours','StartTime':@10}}}",
        "{'AssignedCalendars':{'a':false,'b':true,'c':false},'CalendarInstances':{'later':{'CalendarID':'theirs','StartTime':@11},'future':{'CalendarID':'theirs','StartTime':@25},'earlier':{'CalendarID':'theirs','StartTime':@9},'new':{'CalendarID':'theirs'}}}",
        "{'AssignedCalendars':{'a':true,'b':true,'c':null},'CalendarInstances':{'later':{'CalendarID':'theirs'},'future':{'CalendarID':'ours'},'earlier':{'CalendarID':'ours'},'new':{'CalendarID':'theirs'}}}")]
    [InlineData("calendars",
        "{'CalendarInstances':{'a':{'WatchedAdsCount':3,'ExpirationUnlockMegaReward':true,'TotalClaimsToUnlockMegaReward':5,'MegaRewardStatus':1,'DailyRewardStates':[{'Status':10,'ClaimDate':@5},{'Status':1}]}}}",
        "{'CalendarInstances':{'a':{'WatchedAdsCount':2,'ShowRealDate':true,'MarkAsSeen':true,'TotalClaimsToUnlockMegaReward':6,'MegaReward':{},'MegaRewardStatus':10,'DailyRewardStates':[{'Status':1,'ClaimDate':@6,'IsSpecial':true},{'Status':10,'Rewards':[{}]}]}}}",
        "{'CalendarInstances':{'a':{'WatchedAdsCount':3,'ShowRealDate':true,'MarkAsSeen':true,'ExpirationUnlockMegaReward':false,'TotalClaimsToUnlockMegaReward':6,'MegaRewardStatus':10,'DailyRewardStates':[{'Status':10,'ClaimDate':@6,'IsSpecial':true},{'Status':1}]}}}")]
    [InlineData("calendars", "{'CalendarInstances':{'a':{'WatchedAdsCount':1,'MegaReward':{},'DailyRewardStates':[{'Status':1}]}}}", "{'CalendarInstances':{'a':{'WatchedAdsCount':2,'MegaReward':{},'MegaRewardStatus':10,'DailyRewardStates':[{'Status':10}]}}}",
        "{'CalendarInstances':{'a':{'WatchedAdsCount':2,'MegaRewardStatus':10,'DailyRewardStates':[{'Status':10}]}}}")]
    [InlineData("calendars", "{'CalendarInstances':{'a':{'DailyRewardStates':[{'Status':1}]}}}", "{'CalendarInstances':{'a':{'WatchedAdsCount':2,'MegaRewardStatus':10,'DailyRewardStates':[{'Status':10},{}]}}}",
        "{'CalendarInstances':{'a':{'WatchedAdsCount':2,'MegaRewardStatus':0,'DailyRewardStates':[{'Status':1}]}}}")]
    // A first week goes on when another device joins.
    [InlineData("calendars",
        "{'CalendarInstances':{'first':{'Type':1,'StartTime':@14,'EndTime':@21,'DailyRewardStates':[{'Status':10}]},'second':{'Type':1,'StartTime':@18,'EndTime':@25,'DailyRewardStates':[{'Status':1}]}}}",
        "{'CalendarInstances':{'first':{'Type':1,'StartTime':@18,'EndTime':@25,'DailyRewardStates':[{'Status':1}]},'second':{'Type':1,'StartTime':@14,'EndTime':@21,'DailyRewardStates':[{'Status':10}]}}}",
        "{'CalendarInstances':{'first':{'StartTime':@14,'DailyRewardStates':[{'Status':10}]},'second':{'StartTime':@14,'DailyRewardStates':[{'Status':10}]}}}")]
    // Midnight comes hours later where the other device is, in the same day and the same season.
    [InlineData("wallet", "{'currencies':{'6':{'value':520,'expirationType':1,'expirationValue':1790000000000}}}", "{'currencies':{'6':{'value':10,'expirationType':1,'expirationValue':1790021600000}}}",
        "{'currencies':{'6':{'value':520,'expirationValue':1790000000000}}}")]
    [InlineData("genericChallenges", "{'challengeStates':{'daily':{'startDate':'2026-05-17T22:00:00Z','currentScore':53000,'rewardStates':[{'State':10}]}}}",
        "{'challengeStates':{'daily':{'startDate':'2026-05-18T04:00:00Z','rewardStates':[{'State':0}]}}}", "{'challengeStates':{'daily':{'currentScore':53000,'rewardStates':[{'State':10}]}}}")]
    [InlineData("lootRolled", "{'entries':[{'id':'a','lastUpdateDay':@5,'nextRolledIndex':1},{'id':'b','lastUpdateDay':@5,'nextRolledIndex':1}]}",
        "{'entries':[{'id':'c','nextRolledIndex':2},{'id':'a','lastUpdateDay':@6,'nextRolledIndex':2},{'id':'b','lastUpdateDay':@4,'nextRolledIndex':2}]}", "{'entries':[{'id':'a','lastUpdateDay':@6,'nextRolledIndex':2},{'id':'b','lastUpdateDay':@5,'nextRolledIndex':1},{'id':'c'}]}")]
    public void Two_devices_become_one(string part, string ours, string theirs, string expected)
    {
        // Our side is the one that is changed, so the order matters wherever a rule prefers a
        // side. Our coins of walletOnRun stay 5 against their 9, and our selected board stays
        // "tram", but the lastSync of cloudSync is theirs. One entry can also be made of both.
        // Modifier c has our value 2 until 100 against their 1 until 200 and becomes ours until
        // 200. Modifier d has our 2 until 100 against their 3 until 50 and becomes theirs until
        // 100. In dataConsent their earlier date brings age and consent, yet our region "fr"
        // stays.
        var source = PartTexts.Read(part, ours);
        for (var times = 0; times < 2; times++) // the same copy may come again
        {
            ProfileParts.MakeMergers().Merge(source, PartTexts.Read(part, theirs), new(PartTexts.Now, "may"));
            // The expected text names only what a row is about, and null says that a value must
            // not be there, such as the borrowed board "kite" losing its end. Some numbers appear
            // on neither side. In the challenge "city" the merged score of 120 passes the
            // unlockingValue of 100, so the elite challenge is unlocked. Of its tiers at 90, 110
            // and 200 only 110 gets State 1: 90 lies below the unlocking value and 200 is not
            // reached. A mission taken from their side counts as claimed up to its progress, so
            // progress 3 with claimedProgress 1 becomes 3 and 3.
            PartTexts.AssertHolds(expected, source);
        }
    }

    /// <summary>
    /// A test of its own, because the rows above are merged with "may" as the season. Here there is
    /// none, so no progress can belong to the present one, and the merge has to leave our side
    /// alone instead of looking for the better of the two.
    /// </summary>
    [Fact]
    public void Between_two_seasons_the_hunt_stays_as_it_is()
    {
        // Neither side names a time slot. The two would therefore match each other, and a plain
        // comparison would match them with the missing season as well. Then the rule for one and
        // the same season would apply, where the larger number of tokens wins as 11 does against
        // 10 in the rows above, and 900 would come in.
        var source = PartTexts.Read("seasonHunt", "{'CollectedTokens':10}");
        // The null stands where the other test passes "may". A merge must accept it, since it is
        // an ordinary state between two seasons and no error. The time is still given, as other
        // parts need it.
        ProfileParts.MakeMergers().Merge(source, PartTexts.Read("seasonHunt", "{'CollectedTokens':900}"), new(PartTexts.Now, null));
        // Our 10 must be left. 900 would mean that the missing season was taken for one that both
        // sides share, and 910 that the two were added up.
        PartTexts.AssertHolds("{'CollectedTokens':10}", source);
    }

    /// <summary>A part that is missing was never there, and one that makes no sense costs only itself.</summary>
    [Fact]
    public void A_merge_goes_through_all_parts_whatever_one_of_them_holds()
    {
        // Both profiles begin with the defaults of every part, so the lines below set only what
        // matters here. The next line takes the whole consent part away from the other side and
        // gives ours an age. A merge that read the missing part as an empty one, or stopped at it,
        // would show in the asserts.
        ProfileModel source = new(), other = new();
        (source.DataConsent.Age, other.DataConsent) = (30, null!);
        (source.Identity.IsNewAccount, source.Identity.HasBeenMigratedFromDrakko) = (true, true);
        // Something good in a part beside the broken ones. Its entry can reach the source only if
        // the merge gets to this part in spite of them. Our list is empty, so the entry has to be
        // added as new.
        other.LootRolled.LootRolledEntries.Add(new() { Id = "a" });
        // The list itself is there, but it holds a null where an achievement belongs. Achievements
        // are matched by their type, and a null has none to offer. Unlike the missing consent
        // part, this is found only while the part is being merged, so whatever goes wrong there
        // has to stay inside this one part.
        other.Achievements.Achievements.Add(null!);
        // The second good part. Together with the loot entry it makes it less likely that the test
        // passes only because the one good part happens to be merged before the broken ones.
        other.Trophies.TrophiesEarned.Add("cup");
        // The call must not throw, whatever the parts hold, or the test ends here. It runs once,
        // as what a second round does is covered by the rows above.
        ProfileParts.MakeMergers().Merge(source, other, new(PartTexts.Now, null));
        // The age of 30 shows that a missing part changes nothing on our side. The other two
        // values came over from the other profile. Single throws if a list is empty or has more
        // than one entry, so an entry that was lost or added twice fails here as well. Nothing is
        // asked of the achievements, because only the parts around the broken one are promised to
        // come through.
        Assert.Equal((30, "cup", "a"), (source.DataConsent.Age, source.Trophies.TrophiesEarned.Single(), source.LootRolled.LootRolledEntries.Single().Id));
        // Both flags were set to true on our side, and the other profile left them at their
        // defaults. After a merge the player is no longer new, as there was progress on another
        // device too, so both must be false. The pattern also fails if the identity is null.
        Assert.True(source.Identity is IdentityModel { IsNewAccount: false, HasBeenMigratedFromDrakko: false });
        // Our trophies, loot entries and identity have changed by now, yet no model may be marked
        // as dirty. The merger only changes the data and leaves the marking to its caller. Whoever
        // uses it directly can not count on Dirty to get the result saved, and a merger that
        // begins to set the flag breaks this rule.
        Assert.DoesNotContain(source.Models, model => model.Dirty);
    }
}
