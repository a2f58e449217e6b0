/*
 * Answers conditions about the player from the current profile, mostly by handing a number, date
 * or text to the Compare of a base class. The target is read once, when the condition is built,
 * but the profile is read at each Validate, so an answer can change as the player goes on. Ages
 * are measured against the client's clock. Where the general game data is missing, the grace
 * period counts as 0 minutes and the region tier fails.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

// What kind of player it is, and where they live.

public sealed class RequirementIsPayee : AbstractRequirementInstance { public override bool Validate() => Profile.IsPayee; }
public sealed class RequirementIsNonPayee : AbstractRequirementInstance { public override bool Validate() => !Profile.IsPayee; }

/// <summary>The days without adverts are over. The name has always said the opposite.</summary>
public sealed class RequirementInGracePeriod : AbstractRequirementInstance
{
    /// <summary>
    /// Holds from the moment the account's age reaches the limit: with 60 minutes, 59.5 fails and
    /// 60 holds.
    /// </summary>
    public override bool Validate() => Since(Profile.Identity.CreationDate).TotalMinutes >= (GameDataManager.Instance.General?.InterstitialGracePeriodInMinutes ?? 0);
}

public sealed class RequirementDefaultInterstitialRules : AbstractRequirementInstance
{
    /// <summary>
    /// Holds for a player who hasn't paid and whose time without adverts has passed. The second
    /// condition takes no data, so one cached instance can serve here.
    /// </summary>
    public override bool Validate() => !Profile.IsPayee && RequirementsFactory.GetCached<RequirementInGracePeriod>().Validate();
}

/// <summary>How many hours ago the player began.</summary>
public sealed class RequirementAccountCreationTime(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    /// <summary>
    /// The fraction counts: an account made 90 minutes ago is compared as 1.5 hours.
    /// </summary>
    public override bool Validate() => Compare(Since(Profile.Identity.CreationDate).TotalHours);
}
/// <summary>
/// One match in the list is enough. With targets 3 and 5, Equal holds at 3 runs and at 5; NonEqual
/// holds at any number, since no number equals both.
/// </summary>
public sealed class RequirementRunCounts(RequirementData data) : RequirementIntArrayInstance(data) { public override bool Validate() => Compare(Profile.Stats.TotalRuns); }
public sealed class RequirementNumSessions(RequirementData data) : RequirementIntArrayInstance(data) { public override bool Validate() => Compare(Profile.Stats.NumSessions); }
public sealed class RequirementDaysPlayed(RequirementData data) : RequirementIntArrayInstance(data) { public override bool Validate() => Compare(Profile.Stats.DaysPlayed); }

/// <summary>Never for who hasn't played on another day.</summary>
public sealed class RequirementDaysSinceLastPlayed(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    /// <summary>
    /// The date is checked first, so that one that was never set isn't turned into a number of days
    /// and compared.
    /// </summary>
    public override bool Validate() => !Profile.Stats.PrevDateLastPlayed.IsNever() && Compare(Since(Profile.Stats.PrevDateLastPlayed).TotalDays);
}

public sealed class RequirementUsesDefaultMusic : AbstractRequirementInstance { public override bool Validate() => Profile.Settings.SelectedMusic == null; }

/// <summary>The version that the player had before the last update.</summary>
public sealed class RequirementPreviousGameVersion(RequirementData data) : RequirementWithOperatorIntInstance(VersionToInt(data.Value), data.Operation)
{
    /// <summary>
    /// Without a previous version the current one is compared, so a player who has never updated
    /// still gets an answer. Numbers keep the order that text would lose: 1.9.0 is 1009000, below
    /// 1.10.0 with 1010000. That holds while minor and patch stay below 1000.
    /// </summary>
    public override bool Validate() => Compare(VersionToInt(Profile.Identity.PreviousGameVersion is { Length: > 0 } previous ? previous : Profile.Identity.GameVersion));

    /// <summary>2.15.3 is 2015003. Anything but three numbers is 0.</summary>
    private static int VersionToInt(string? version) => version?.Split('.') is [var major, var minor, var patch] ? ToInt(major) * 1_000_000 + ToInt(minor) * 1000 + ToInt(patch) : 0;
}

/// <summary>
/// An empty region fails with every operation, also NonEqual, because the base class turns down
/// empty text first.
/// </summary>
public sealed class RequirementRegion(RequirementData data) : RequirementStringArrayInstance(data) { public override bool Validate() => Compare(Profile.DataConsent.Region); }

/// <summary>
/// The operation is fixed to Equal, so whatever operator the data gives has no effect.
/// </summary>
public sealed class RequirementIsRegionTier(RequirementData data) : RequirementWithOperatorIntInstance(ToInt(data.Value), RequirementOperation.Equal)
{
    /// <summary>
    /// General data is needed to turn the region into a tier; without it the condition fails for
    /// every tier.
    /// </summary>
    public override bool Validate() => GameDataManager.Instance.General is { } general && Compare(general.GetRegionTier(Profile.DataConsent.Region));
}

public sealed class RequirementSocialRewardsAllowed : AbstractRequirementInstance { public override bool Validate() => Profile.AllowsSocialRewards; }
