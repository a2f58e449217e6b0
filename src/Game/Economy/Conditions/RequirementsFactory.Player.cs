/*
 * Maps types of condition to functions that build a check from its RequirementData. It works in
 * two steps: the outer function runs when the condition is built and can read the value into a
 * number or list, and the Func<bool> it returns runs whenever the condition is asked. The profile,
 * shop, network and clock belong in the second step, or the answer would be frozen. Numbers belong
 * in the first, because RequirementsCollection catches FormatException and OverflowException only
 * while it builds.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

// Questions about the player, the purse, the shop and the device.
public static partial class RequirementsFactory
{
    /// <summary>
    /// One generator serves the random conditions built here, so they all draw from the same
    /// sequence.
    /// </summary>
    private static readonly MavroRandom _random = new();

    /// <summary>
    /// To add a condition, give its type an entry here. The entries are set by index, so a second
    /// one for the same type would silently replace the first instead of throwing. Helpers such as
    /// WithNumber take the player's side as a function, which lets it be read afresh when the
    /// condition is asked.
    /// </summary>
    private static readonly Dictionary<RequirementType, Func<RequirementData, Func<bool>>> _conditions = new()
    {
        [RequirementType.Unused] = _ => _always,
        [RequirementType.IsPayee] = _ => () => Profile.IsPayee,
        [RequirementType.IsNonPayee] = _ => () => !Profile.IsPayee,
        [RequirementType.InPeriodOfGrace] = _ => IsGracePeriodOver,
        [RequirementType.DefaultInterstitialRules] = _ => () => !Profile.IsPayee && IsGracePeriodOver(),
        [RequirementType.AccountCreationTime] = data => WithNumber(data, () => Since(Profile.Identity.CreationDate).TotalHours),
        [RequirementType.RunCounts] = data => WithCounts(data, () => Profile.Stats.TotalRuns),
        [RequirementType.NumSessions] = data => WithCounts(data, () => Profile.Stats.NumSessions),
        [RequirementType.DaysPlayed] = data => WithCounts(data, () => Profile.Stats.DaysPlayed),
        [RequirementType.DaysSinceLastPlayed] = data => Once(() => Profile.Stats.PrevDateLastPlayed, WithNumber(data, () => Since(Profile.Stats.PrevDateLastPlayed).TotalDays)),
        [RequirementType.UsesDefaultMusic] = _ => () => Profile.Settings.SelectedMusic == null,
        [RequirementType.PreviousGameVersion] = data =>
        {
            // The target can't change, so it is worked out once; the player's version is read at
            // each question.
            var target = VersionToInt(data.Value);
            // A player without a previous version is judged by the current one.
            return () => Compare(VersionToInt(Profile.Identity.PreviousGameVersion is { Length: > 0 } previous ? previous : Profile.Identity.GameVersion), target, data.Operation);
        },
        [RequirementType.SelectedHoverboard] = data => new RequirementSelectedHoverboard(data).Validate,
        [RequirementType.SelectedCharacter] = data => new RequirementSelectedCharacter(data).Validate,

        [RequirementType.HoursSinceLastIAP] = data => Once(() => Profile.Stats.LastIAPDate, WithNumber(data, () => Since(Profile.Stats.LastIAPDate).TotalHours)),
        [RequirementType.LastIAPTier] = data => WithCount(data, () => Profile.Stats.LastIAPTier),
        [RequirementType.CumulativeIAPSpent] = data => WithCount(data, () => Profile.Stats.TotalIAPCurrencySpent),
        [RequirementType.TotalIAPPurchased] = data => WithCount(data, () => Profile.Stats.TotalIAPs),
        [RequirementType.IsProductOwned] = data => () => IsProductOwned(data.Value) is { } isOwned && isOwned == (data.Operation != RequirementOperation.Not),
        [RequirementType.NoPromotionsInGroup] = data => () => AppManagers.Shop.AllPromotionsInGroupOwned(data.Value ?? ""),
        [RequirementType.ModifierNotActive] = data => () => !Profile.Upgrades.HasModifierFor(data.Value ?? ""),
        [RequirementType.HasCurrency] = data =>
        {
            // "Coins:100" becomes Coins and 100. A null value becomes "", which still splits into
            // one empty part, so parts[0] below exists in any case.
            var parts = (data.Value ?? "").Split(':');
            // Read before anyone asks, so that an amount that can't be read shows up while the
            // collection is built. Without a colon ToInt is given null.
            var amount = ToInt(parts.ElementAtOrDefault(1));
            // A name that isn't a CurrencyType, or differs in case, makes the condition fail
            // before the wallet is asked.
            return () => Enum.TryParse<CurrencyType>(parts[0], out var type) && Profile.Wallet.CanAfford(type, amount);
        },
        [RequirementType.HasExpiredCurrency] = data => () => Enum.TryParse<CurrencyType>(data.Value, out var type) && Profile.Wallet.HasExpired(AppCore.Time.ClientUnixTime, type),
        [RequirementType.NoDailyGift] = _ => () => !AppManagers.Shop.IsFreeLootBoxAvailable,
        [RequirementType.NoFacebookGift] = _ => () => !AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook) || !Profile.AllowsSocialRewards || !AppManagers.Shop.IsFacebookWeeklyGiftAvailable,
        [RequirementType.IsInTimeSlot] = data => () => AppManagers.Scheduler.GetTimeSlotStatus(data.Value).Happening,

        [RequirementType.IsAppInstalled] = data => () => AppCore.Instance.UserAttribution.CanOpenUrl(data.Value ?? ""),
        [RequirementType.PlatformAndroid] = _ => _always,
        [RequirementType.PlatformGoogle] = _ => _always,
        [RequirementType.PlatformAndroidOrIOS] = _ => _always,
        [RequirementType.PlatformIOS] = _ => _never,
        [RequirementType.PlatformAmazon] = _ => _never,
        [RequirementType.Platform] = data => () => data.Operation is RequirementOperation.Equal or RequirementOperation.NonEqual && data.Value == Platform == (data.Operation == RequirementOperation.Equal),
        [RequirementType.HasInternet] = _ => () => AppCore.Network.IsAvailable,
        [RequirementType.AppDeprecated] = _ => () => OstrelHelperAsync.Instance.Manifest is { Lifecycle: ManifestLifecycle.deprecated },
        [RequirementType.RandomChance] = data =>
        {
            // Read once, while the draw below is made anew for each question.
            var chance = (float)ToDouble(data.Value);
            // The bound itself is left out: with a chance of 0.25, a draw of 0.2 holds and one of
            // 0.25 doesn't.
            return () => _random.Value < chance;
        },
        [RequirementType.Region] = data =>
        {
            // The list is split once and kept by the check, while the player's region is looked up
            // at each question.
            var regions = ToTexts(data.Value);
            return () => CompareList(Profile.DataConsent.Region, regions, data.Operation);
        },
        [RequirementType.IsRegionTier] = data =>
        {
            // Only the value is used; an operator in the data changes nothing, as the check below
            // is for equality.
            var tier = ToInt(data.Value);
            // Without general data the left side is null, which equals no tier, so the condition
            // fails.
            return () => GameDataManager.Instance.General?.GetRegionTier(Profile.DataConsent.Region) == tier;
        },
        [RequirementType.SocialRewardsAllowed] = _ => () => Profile.AllowsSocialRewards
    };

    /// <summary>
    /// Looked up at each use and not kept, so a check built earlier follows when the current
    /// profile changes.
    /// </summary>
    private static ProfileModel Profile => AppManagers.Profiles.Current;

    /// <summary>
    /// Despite InPeriodOfGrace, true means that the period has passed: with a limit of 60 minutes,
    /// an account of 59 gives false and one of 60 gives true. Without general data the limit is 0.
    /// DefaultInterstitialRules relies on the same direction.
    /// </summary>
    private static bool IsGracePeriodOver() => Since(Profile.Identity.CreationDate).TotalMinutes >= (GameDataManager.Instance.General?.InterstitialGracePeriodInMinutes ?? 0);

    /// <summary>
    /// Gives three answers: owned, not owned, or null for an unknown product. The caller compares
    /// only an answer that isn't null. With Not, a product that isn't owned gives false == false
    /// and holds, while an owned one gives true == false and fails.
    /// </summary>
    private static bool? IsProductOwned(string? id)
    {
        // Both the product and its ownership are looked up at each question, so a purchase counts
        // at once.
        if (GameDataManager.Instance.Products?.GetProduct(id) is { } product) return AppManagers.Shop.IsProductOwned(product);
        EngineLog.Error($"Product {id} not found in requirement RequirementProductOwned");
        // A plain false here would let an unknown id pass as "not owned" when the operation is
        // Not.
        return null;
    }
}
