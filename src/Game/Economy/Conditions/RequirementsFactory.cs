/*
 * Turns a RequirementData into a condition object by looking up its type in one static table of
 * makers. The table starts with the conditions listed here, and Add puts in further ones or
 * replaces the maker of a type that is there already. Generate picks the maker and runs it,
 * FindMistake does the same just to learn whether the value can be read, and Validate asks a whole
 * collection. Makers have to be registered before data is read, because a type the table lacks
 * gives the condition that holds, without an error.
 */
namespace MAVRO.Economy.Conditions;

/// <summary>Makes conditions of what the game data says. An area adds those that ask about it, with <c>Add</c>.</summary>
public static class RequirementsFactory
{
    /// <summary>The condition that always holds.</summary>
    public static readonly AbstractRequirementInstance EmptyRequirement = new EmptyRequirementInstance();

    /// <summary>
    /// Makers that take the data build a new object per call, since the value belongs to that one
    /// condition. Those that ignore it hand out the shared object of GetCached, or EmptyRequirement
    /// for the Android and Google types, which therefore hold on whatever platform the game runs.
    /// PlatformIOS and PlatformAmazon fill in a fixed value and end up as the same class as
    /// Platform. A Dictionary doesn't bear writing while another thread reads, so Add and Generate
    /// must not overlap.
    /// </summary>
    private static readonly Dictionary<RequirementType, Func<RequirementData, AbstractRequirementInstance>> _conditions = new()
    {
        [RequirementType.IsPayee] = _ => GetCached<RequirementIsPayee>(),
        [RequirementType.IsNonPayee] = _ => GetCached<RequirementIsNonPayee>(),
        [RequirementType.InPeriodOfGrace] = _ => GetCached<RequirementInGracePeriod>(),
        [RequirementType.DefaultInterstitialRules] = _ => GetCached<RequirementDefaultInterstitialRules>(),
        [RequirementType.AccountCreationTime] = data => new RequirementAccountCreationTime(data),
        [RequirementType.RunCounts] = data => new RequirementRunCounts(data),
        [RequirementType.NumSessions] = data => new RequirementNumSessions(data),
        [RequirementType.DaysPlayed] = data => new RequirementDaysPlayed(data),
        [RequirementType.DaysSinceLastPlayed] = data => new RequirementDaysSinceLastPlayed(data),
        [RequirementType.UsesDefaultMusic] = _ => GetCached<RequirementUsesDefaultMusic>(),
        [RequirementType.PreviousGameVersion] = data => new RequirementPreviousGameVersion(data),
        [RequirementType.Region] = data => new RequirementRegion(data),
        [RequirementType.IsRegionTier] = data => new RequirementIsRegionTier(data),
        [RequirementType.SocialRewardsAllowed] = _ => GetCached<RequirementSocialRewardsAllowed>(),
        [RequirementType.SelectedHoverboard] = data => new RequirementSelectedHoverboard(data),
        [RequirementType.SelectedCharacter] = data => new RequirementSelectedCharacter(data),

        [RequirementType.HoursSinceLastIAP] = data => new RequirementHoursSinceLastIAP(data),
        [RequirementType.LastIAPTier] = data => new RequirementLastIAPTier(data),
        [RequirementType.CumulativeIAPSpent] = data => new RequirementCumulativeIAPSpent(data),
        [RequirementType.TotalIAPPurchased] = data => new RequirementTotalIAPPurchased(data),
        [RequirementType.HasDeferredPayments] = _ => GetCached<RequirementHasDeferredPayments>(),
        [RequirementType.IsProductOwned] = data => new RequirementProductOwned(data),
        [RequirementType.NoPromotionsInGroup] = data => new RequirementNoPromotionsInGroup(data),
        [RequirementType.ModifierNotActive] = data => new RequirementModifierNotActive(data),
        [RequirementType.HasCurrency] = data => new RequirementHasCurrency(data),
        [RequirementType.HasExpiredCurrency] = data => new RequirementHasExpiredCurrency(data),
        [RequirementType.NoDailyGift] = _ => GetCached<RequirementNoDailyGift>(),
        [RequirementType.NoFacebookGift] = _ => GetCached<RequirementNoFacebookGift>(),
        [RequirementType.IsInTimeSlot] = data => new RequirementIsInTimeslot(data),

        [RequirementType.PlatformAndroid] = _ => EmptyRequirement,
        [RequirementType.PlatformGoogle] = _ => EmptyRequirement,
        [RequirementType.PlatformAndroidOrIOS] = _ => EmptyRequirement,
        [RequirementType.PlatformIOS] = _ => new RequirementPlatform(new() { Value = "ios" }),
        [RequirementType.PlatformAmazon] = _ => new RequirementPlatform(new() { Value = "amazon" }),
        [RequirementType.Platform] = data => new RequirementPlatform(data),
        [RequirementType.HasInternet] = _ => GetCached<RequirementHasInternet>(),
        [RequirementType.AppDeprecated] = _ => GetCached<RequirementAppDeprecated>(),
        [RequirementType.IsAppInstalled] = data => new RequirementIsAppInstalled(data),
        [RequirementType.RandomChance] = data => new RequirementRandomChance(data)
    };

    /// <summary>Best called where the manager that can tell is made: all are there before the first condition is read.</summary>
    /// <param name="make">A <see cref="FormatException"/> says that the value can't be read.</param>
    public static void Add(RequirementType type, Func<RequirementData, AbstractRequirementInstance> make) => _conditions[type] = make;

    /// <summary>For a condition without a value.</summary>
    public static void Add<T>(RequirementType type) where T : AbstractRequirementInstance, new() => _conditions[type] = static _ => GetCached<T>();

    /// <summary>Whether they hold now.</summary>
    /// <param name="defaultValue">The answer where there are no conditions at all.</param>
    public static bool Validate(RequirementsCollection? requirements, bool defaultValue) => requirements?.Validate() ?? defaultValue;

    /// <summary>Where nothing is asked for, one condition serves all.</summary>
    public static AbstractRequirementInstance GetCached<T>() where T : AbstractRequirementInstance, new() => Cache<T>.Instance;

    /// <summary>What the game doesn't know always holds.</summary>
    internal static AbstractRequirementInstance Generate(RequirementData? data) =>
        data != null && _conditions.TryGetValue(data.Type, out var make) ? make(data) : EmptyRequirement;

    /// <summary>Why a condition cannot be read. None for one that can.</summary>
    internal static string? FindMistake(RequirementData data)
    {
        // The condition is made and thrown away, so a mistake shows up here only if its
        // constructor reads the value. With RequirementsHelper.ToInt, "abc" raises a
        // FormatException and "3000000000" an OverflowException, as it is beyond the range of int.
        // Other exceptions go on to the caller.
        try { _ = Generate(data); }
        catch (Exception e) when (e is FormatException or OverflowException) { return e.Message; }
        // Null also comes back for a type without a maker, because Generate answers that with
        // EmptyRequirement instead of failing.
        return null;
    }

    /// <summary>
    /// The runtime keeps separate static fields for each T, so this class does the work of a
    /// dictionary by type without a lookup. All who ask for the same T share one object, so such a
    /// condition must not keep anything that belongs to a single user of it.
    /// </summary>
    private static class Cache<T> where T : AbstractRequirementInstance, new()
    {
        /// <summary>
        /// Made when T is first asked for, and just once even if several threads ask together, as
        /// the runtime guards static initialisation.
        /// </summary>
        public static readonly T Instance = new();
    }
}
