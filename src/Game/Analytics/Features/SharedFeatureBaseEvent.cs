/*
 * Gives the events of live features one vocabulary. A derived event is made with one of the three
 * names and then passed through the With methods, each of which adds a group of details and
 * returns the same object. The Add...Validators methods mirror those groups, and a derived
 * GetValidator nests the ones that its events use. A group added to an event therefore needs its
 * counterpart in the validator. Game number, season and score multiplier are not passed in but
 * read from the managers while the event is built.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.Missions.Sets;

namespace MAVRO.Analytics.Features;

/// <summary>How a reward was taken. The numbers are sent.</summary>
public enum SharedFeatureClaimType { Default, ForcedAd, AdOptional_Accepted, AdOptional_Declined, ForcePaid }

/// <summary>
/// Sent by name, unlike the claim type, so members may be moved but not renamed without changing
/// the data.
/// </summary>
public enum SharedFeatureRequirementType { Coins, Points, Tokens, Percent }

/// <summary>
/// Turned into its name by the caller, as WithUnlockInfo takes a text.
/// </summary>
public enum SharedUnlockType { TokenPickups, Keys }

/// <summary>
/// A live feature has a reward ready, pays one, or is joined.
/// All features tell it in the same words: each step adds its details, in this order.
/// </summary>
public abstract class SharedFeatureBaseEvent(string name) : AnalyticsDataEvent(name)
{
    /// <summary>
    /// These are the event's names. GetValidator may look at them to choose its rules.
    /// </summary>
    public const string NameUnlocked = "feature_rw_unlock", NameClaimed = "feature_rw_claim", FeatureOptIn = "feature_optin";
    public const string FeatureIdKey = "feature_id", FeatureSubIdKey = "feature_sub_id", Location = "location",
        RequirementType = "req_type", RequirementValue = "req_val", RequirementReachValue = "req_reach_val", RequirementCondition = "req_condition",
        ScoreMultiplier = "score_multiplier", ClaimType = "claim_type", UnlockType = "unlock_type", TierNo = "tier_no", Tiers = "tiers";

    /// <summary>
    /// A null sub id or location is accepted here, but the validator doesn't let it pass.
    /// </summary>
    public SharedFeatureBaseEvent WithDefaultParameters(string featureId, string? subFeatureId, string? location)
    {
        AddFeature(featureId, subFeatureId, location);
        AddParameter(GameNumber, AppManagers.Profiles.Current.Stats.CurrentRun);
        return this;
    }

    /// <param name="runNumber">Lives in this game so far.</param>
    public SharedFeatureBaseEvent WithRunInfo(int runNumber)
    {
        // The multiplier as it is when the event is built, not as it was during the run.
        AddParameter(ScoreMultiplier, AppManagers.ScoreMultiplier.BaseMultiplier);
        AddParameter(RunNumber, runNumber);
        return this;
    }

    /// <param name="tiers">How many there are. The last one's index is told, to be compared with the tier's.</param>
    public SharedFeatureBaseEvent WithClaimInfo(SharedFeatureClaimType type, int tiers, int tier, SharedFeaturePlacementType placement)
    {
        // The place in the enum is what is sent: ForcedAd is 1, ForcePaid is 4. New members belong
        // at the end, or the old numbers change their meaning.
        AddParameter(ClaimType, (int)type);
        // Three arguments choose the overload without a type, so a claim has no unlock_type.
        return WithUnlockInfo(tiers, tier, placement);
    }

    /// <inheritdoc cref="WithClaimInfo"/>
    public SharedFeatureBaseEvent WithUnlockInfo(string type, int tiers, int tier, SharedFeaturePlacementType placement)
    {
        AddParameter(UnlockType, type);
        return WithUnlockInfo(tiers, tier, placement);
    }

    /// <inheritdoc cref="WithClaimInfo"/>
    public SharedFeatureBaseEvent WithUnlockInfo(int tiers, int tier, SharedFeaturePlacementType placement)
    {
        AddTier(tiers, tier);
        AddParameter(Placement, (int)placement);
        return this;
    }

    /// <inheritdoc cref="WithClaimInfo"/>
    public SharedFeatureBaseEvent WithUnlockInfo(string type, int tiers, int tier)
    {
        // Without a placement, which therefore stays out of the event altogether.
        AddParameter(UnlockType, type);
        AddTier(tiers, tier);
        return this;
    }

    /// <summary>
    /// The text chooses the private overload below, where all forms of requirements meet.
    /// </summary>
    public SharedFeatureBaseEvent WithRequirements(SharedFeatureRequirementType type, long reached, int required) => WithRequirements(type.ToString(), reached, required);

    /// <summary>
    /// Only this form adds a condition. The others leave the key out, which the validator allows.
    /// </summary>
    public SharedFeatureBaseEvent WithRequirements(string type, long reached, int required, string condition)
    {
        WithRequirements(type, reached, required);
        AddParameter(RequirementCondition, condition);
        return this;
    }

    /// <inheritdoc cref="WithClaimInfo"/>
    public SharedFeatureBaseEvent WithOptinInfo(string featureId, string? subFeatureId, string? location, int tiers)
    {
        // Stands in for WithDefaultParameters and is not to be chained after it: an opt-in has the
        // feature's details but no game number.
        AddFeature(featureId, subFeatureId, location);
        // The last tier's index, as in AddTier, but with no tier number beside it.
        AddParameter(Tiers, tiers - 1);
        AddParameter(ScoreMultiplier, AppManagers.ScoreMultiplier.BaseMultiplier);
        return this;
    }

    protected static AnalyticsDataEventValidator AddDefaultParametersValidators(AnalyticsDataEventValidator validator) =>
        AddFeatureValidators(validator).AddMandatoryNonNull<int>(GameNumber);

    /// <summary>
    /// A multiplier below 1 or above the largest doesn't pass.
    /// </summary>
    protected static AnalyticsDataEventValidator AddRunParametersValidators(AnalyticsDataEventValidator validator) => validator
        .AddMandatoryNonNull<int>(ScoreMultiplier, new PropertyValidatorBetween(1, LargestMultiplier)).AddMandatoryNonNull<int>(RunNumber);

    /// <summary>
    /// All of these are optional, because unlocks and claims each add only some. The unlock type
    /// may be missing, but once it is there it must not be null.
    /// </summary>
    protected static AnalyticsDataEventValidator AddClaimParametersValidators(AnalyticsDataEventValidator validator) => validator
        .Add<int>(ClaimType, isMandatory: false, mayBeNull: true)
        .Add<string>(UnlockType, isMandatory: false, mayBeNull: false)
        .Add<int>(Tiers, isMandatory: false, mayBeNull: true)
        .Add<int>(TierNo, isMandatory: false, mayBeNull: true)
        .Add<int>(Placement, isMandatory: false, mayBeNull: true);

    /// <summary>
    /// The types follow WithRequirements: what was reached is a long, what is required an int. A
    /// change on one side needs the same on the other.
    /// </summary>
    protected static AnalyticsDataEventValidator AddRequirementsParametersValidators(AnalyticsDataEventValidator validator) => validator
        .AddMandatoryNonNull<string>(RequirementType)
        .AddMandatoryNonNull<long>(RequirementReachValue)
        .AddMandatoryNonNull<int>(RequirementValue)
        .Add<string>(RequirementCondition, isMandatory: false, mayBeNull: false);

    /// <summary>
    /// Mirrors WithOptinInfo, so it takes the feature's keys without the game number.
    /// </summary>
    protected static AnalyticsDataEventValidator AddOptInParametersValidators(AnalyticsDataEventValidator validator) => AddFeatureValidators(validator)
        .AddMandatoryNonNull<int>(Tiers).AddMandatoryNonNull<int>(ScoreMultiplier, new PropertyValidatorBetween(1, LargestMultiplier));

    /// <summary>
    /// Shared by the default and the opt-in rules. The season's key must be there, yet may be null
    /// when there is no season.
    /// </summary>
    private static AnalyticsDataEventValidator AddFeatureValidators(AnalyticsDataEventValidator validator) => validator
        .AddMandatoryNonNull<string>(FeatureIdKey)
        .AddMandatoryNonNull<string>(FeatureSubIdKey)
        .AddMandatoryNonNull<string>(Location)
        .Add<string>(SeasonId, isMandatory: true, mayBeNull: true);

    private SharedFeatureBaseEvent WithRequirements(string type, long reached, int required)
    {
        AddParameter(RequirementType, type);
        AddParameter(RequirementReachValue, reached);
        AddParameter(RequirementValue, required);
        return this;
    }

    /// <summary>
    /// Both ways to begin an event come through here, so each has the four keys that
    /// AddFeatureValidators asks for.
    /// </summary>
    private void AddFeature(string id, string? subId, string? location)
    {
        AddParameter(FeatureIdKey, id);
        AddParameter(FeatureSubIdKey, subId);
        AddParameter(Location, location);
        AddParameter(SeasonId, AppManagers.SeasonHunt.GetSeasonIdIfExists());
    }

    private void AddTier(int tiers, int tier)
    {
        // The count becomes the last index: of 5 tiers 4 is sent, and a tier number of 4 is then
        // the final one.
        AddParameter(Tiers, tiers - 1);
        AddParameter(TierNo, tier);
    }
}
