/*
 * Reports challenges: a tier reached, a tier claimed, or the player joining. The static methods
 * each make a new event and chain the shared steps onto it, taking score, tiers and city from the
 * challenge. Unlocks and claims start with Describe, while joining has its own shorter set of
 * details, and GetValidator tells the two apart by the event's name. The elite events reuse all of
 * this and differ in which tier details they send.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Challenges.Data;
using MAVRO.Missions.Sets;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Features;

/// <summary>What happens in the challenges. Each goes by its own id.</summary>
public class ChallengesSharedEvent(string name) : SharedFeatureBaseEvent(name)
{
    /// <summary>
    /// The index is compared with the count less one: of 3 tiers, index 2 is the last. The score is
    /// read now, so it has to be up to date before the call.
    /// </summary>
    public static SharedFeatureBaseEvent AsUnlock(ChallengeInstanceData challenge, RewardTierData tier, int index, int runNumber) => new ChallengesSharedEvent(NameUnlocked)
        .Describe(challenge, runNumber)
        .WithUnlockInfo(challenge.RewardTiers.Count, index, SharedFeaturePlacementType.Default)
        .WithRequirements(GetRequirementType(challenge), challenge.CurrentScore.Value, tier.RequiredScore);

    public static SharedFeatureBaseEvent AsClaim(ChallengeInstanceData challenge, RewardTierData tier, int index, int runNumber) => new ChallengesSharedEvent(NameClaimed)
        .Describe(challenge, runNumber)
        .WithClaimInfo(GetClaimType(tier), challenge.RewardTiers.Count, index, SharedFeaturePlacementType.Default)
        .WithRequirements(GetRequirementType(challenge), challenge.CurrentScore.Value, tier.RequiredScore);

    /// <summary>
    /// Goes round Describe: there is no run yet to tell of, and the target city is sent as it is,
    /// without the current city in its place.
    /// </summary>
    public static SharedFeatureBaseEvent AsOptin(ChallengeInstanceData challenge) =>
        new ChallengesSharedEvent(FeatureOptIn).WithOptinInfo(challenge.ChallengeID!, challenge.CurrentSetEntryID, challenge.TargetCity, challenge.RewardTiers.Count);

    /// <summary>
    /// The order counts. A tier that must have an advert is ForcedAd even if it has an optional one
    /// too, and Declined is reached only when the line before it has not matched. The claimed
    /// multiplier must therefore be set before the event is made.
    /// </summary>
    public static SharedFeatureClaimType GetClaimType(RewardTierData tier) => tier switch
    {
        { MustWatchAdToClaim: true } => SharedFeatureClaimType.ForcedAd,
        { HasOptionalAd: true, ClaimedWithOptionalMultiplier: true } => SharedFeatureClaimType.AdOptional_Accepted,
        { HasOptionalAd: true } => SharedFeatureClaimType.AdOptional_Declined,
        _ => SharedFeatureClaimType.Default
    };

    /// <summary>
    /// The three ways to count coins are one type here; every other parameter is sent as Points.
    /// </summary>
    public static SharedFeatureRequirementType GetRequirementType(ChallengeInstanceData challenge) => challenge.SuccessParameter switch
    {
        ChallengeSuccessParameter.Coins or ChallengeSuccessParameter.CoinsOnBoard or ChallengeSuccessParameter.CoinsRunning => SharedFeatureRequirementType.Coins,
        _ => SharedFeatureRequirementType.Points
    };

    /// <summary>
    /// An opt-in has no game number, run or requirements, so the longer chain would find mandatory
    /// keys missing. In that chain the claim details are optional, which lets the elite unlock
    /// through without any tier.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => Name == FeatureOptIn
        ? AddOptInParametersValidators(new())
        : AddRequirementsParametersValidators(AddClaimParametersValidators(AddRunParametersValidators(AddDefaultParametersValidators(new()))));

    /// <summary>Where it may be played anywhere, that is here.</summary>
    protected SharedFeatureBaseEvent Describe(ChallengeInstanceData challenge, int runNumber)
    {
        // A null or empty target stands for any city.
        var city = string.IsNullOrEmpty(challenge.TargetCity) ? ThemeSystem.Instance.CurrentCity : challenge.TargetCity;
        return WithDefaultParameters(challenge.ChallengeID!, challenge.CurrentSetEntryID, city).WithRunInfo(runNumber);
    }
}

/// <summary>The second ladder of a challenge: joining it, and its one reward.</summary>
public sealed class EliteChallengesSharedEvent(string name) : ChallengesSharedEvent(name)
{
    /// <param name="tier">The first of the challenge itself.</param>
    public static SharedFeatureBaseEvent AsUnlock(ChallengeInstanceData challenge, RewardTierData tier, int runNumber) => new EliteChallengesSharedEvent(NameUnlocked)
        .Describe(challenge, runNumber)
        .WithRequirements(GetRequirementType(challenge), challenge.CurrentScore.Value, tier.RequiredScore);

    /// <summary>
    /// Hides the method of the base class, so the class named in the call decides which one runs.
    /// The tiers counted are those of the elite ladder; without one the count is 0 and tiers is
    /// sent as -1. Score and type of requirement are still the challenge's own.
    /// </summary>
    public static new SharedFeatureBaseEvent AsClaim(ChallengeInstanceData challenge, RewardTierData tier, int index, int runNumber) => new EliteChallengesSharedEvent(NameClaimed)
        .Describe(challenge, runNumber)
        .WithClaimInfo(GetClaimType(tier), challenge.EliteChallenge?.RewardTiers.Count ?? 0, index, SharedFeaturePlacementType.Default)
        .WithRequirements(GetRequirementType(challenge), challenge.CurrentScore.Value, tier.RequiredScore);
}
