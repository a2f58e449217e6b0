using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

/// <summary>Turns conditions of the game data into questions about the player. An area adds those that ask about it: <see cref="Add"/>.</summary>
public static class RequirementsFactory
{
    private const string Platform = "google";
    private static readonly MavroRandom _random = new();
    private static readonly Func<bool> _always = () => true, _never = () => false;

    /// <summary>From what the game data says to the question. Values are read once, at the first evaluation.</summary>
    private static readonly Dictionary<RequirementType, Func<RequirementData, Func<bool>>> _conditions = new()
    {
        [RequirementType.Unused] = _ => _always,
        [RequirementType.IsPayee] = _ => () => Profile.IsPayee,
        [RequirementType.IsNonPayee] = _ => () => !Profile.IsPayee,
        [RequirementType.InPeriodOfGrace] = _ => IsGracePeriodOver,
        [RequirementType.DefaultInterstitialRules] = _ => () => !Profile.IsPayee && IsGracePeriodOver(),
        [RequirementType.AccountCreationTime] = data => WithNumber(data, () => SinceCreation.TotalHours),
        [RequirementType.RunCounts] = data => WithCounts(data, () => Profile.Stats.TotalRuns),
        [RequirementType.NumSessions] = data => WithCounts(data, () => Profile.Stats.NumSessions),
        [RequirementType.DaysPlayed] = data => WithCounts(data, () => Profile.Stats.DaysPlayed),
        [RequirementType.TotalIAPPurchased] = data => WithNumber(data, () => Profile.Stats.TotalIAPs),
        [RequirementType.UsesDefaultMusic] = _ => () => Profile.Settings.SelectedMusic == null,
        [RequirementType.PreviousGameVersion] = data =>
        {
            var target = VersionToInt(data.Value);
            return () => Compare(VersionToInt(Profile.Identity.PreviousGameVersion is { Length: > 0 } previous ? previous : Profile.Identity.GameVersion), target, data.Operation);
        },
        [RequirementType.IsProductOwned] = data => () => IsProductOwned(data.Value) is { } isOwned && isOwned == (data.Operation != RequirementOperation.Not),
        [RequirementType.ModifierNotActive] = data => () => !Profile.Upgrades.HasModifierFor(data.Value ?? ""),
        [RequirementType.HasCurrency] = data =>
        {
            var parts = (data.Value ?? "").Split(':');
            var amount = ToInt(parts.ElementAtOrDefault(1));
            return () => Enum.TryParse<CurrencyType>(parts[0], out var type) && Profile.Wallet.CanAfford(type, amount);
        },
        [RequirementType.HasExpiredCurrency] = data => () => Enum.TryParse<CurrencyType>(data.Value, out var type) && Profile.Wallet.HasExpired(AppCore.Time.ClientUnixTime, type),
        [RequirementType.HasNeverSeenTooltipId] = data => () => !Profile.UISeen.LastSeenTooltipIds.ContainsKey(data.Value ?? ""),
        [RequirementType.RandomChance] = data =>
        {
            var chance = (float)ToDouble(data.Value);
            return () => _random.Value < chance;
        },
        [RequirementType.PlatformAndroid] = _ => _always,
        [RequirementType.PlatformGoogle] = _ => _always,
        [RequirementType.PlatformAndroidOrIOS] = _ => _always,
        [RequirementType.PlatformIOS] = _ => _never,
        [RequirementType.PlatformAmazon] = _ => _never,
        [RequirementType.Platform] = data => () => data.Operation is RequirementOperation.Equal or RequirementOperation.NonEqual && data.Value == Platform == (data.Operation == RequirementOperation.Equal),
        [RequirementType.Region] = data =>
        {
            var regions = ToTexts(data.Value);
            return () => CompareList(Profile.DataConsent.Region, regions, data.Operation);
        },
        [RequirementType.IsRegionTier] = data =>
        {
            var tier = ToInt(data.Value);
            return () => GameDataManager.Instance.General?.GetRegionTier(Profile.DataConsent.Region) == tier;
        },
        [RequirementType.SocialRewardsAllowed] = _ => () => Profile.AllowsSocialRewards
    };

    private static ProfileModel Profile => AppManagers.Profiles.Current;
    private static TimeSpan SinceCreation => AppCore.Time.ClientTime - Profile.Identity.CreationDate;

    /// <summary>Best called where the manager that can tell is made: all are there before the first condition is read.</summary>
    /// <param name="make">Reads the value once and gives the question. A <see cref="FormatException"/> says that it can't be read.</param>
    public static void Add(RequirementType type, Func<RequirementData, Func<bool>> make) => _conditions[type] = make;

    /// <summary>Whether they hold now.</summary>
    /// <param name="defaultValue">The answer where there are no conditions at all.</param>
    public static bool Validate(RequirementsCollection? requirements, bool defaultValue) => requirements?.Validate() ?? defaultValue;

    /// <summary>What cannot be read, or asks for something that the game doesn't have, never holds. That is logged once.</summary>
    internal static Func<bool> Generate(RequirementData? data)
    {
        if (data == null) return _always;
        try
        {
            if (_conditions.TryGetValue(data.Type, out var make)) return make(data);
            EngineLog.Warning($"Nothing answers the condition {data.Type} yet: it doesn't hold");
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            EngineLog.Error($"The condition {data.Type} cannot be read: '{data.Value}'");
        }
        return _never;
    }

    /// <summary>Why a condition cannot be read. None for one that can, and for one that the game doesn't have yet.</summary>
    internal static string? FindMistake(RequirementData data)
    {
        try { _ = _conditions.GetValueOrDefault(data.Type)?.Invoke(data); }
        catch (Exception e) when (e is FormatException or OverflowException) { return e.Message; }
        return null;
    }

    public static Func<bool> WithNumber(RequirementData data, Func<double> read)
    {
        var target = ToDouble(data.Value);
        return () => Compare(read(), target, data.Operation);
    }

    private static Func<bool> WithCounts(RequirementData data, Func<int> read)
    {
        var targets = ToInts(data.Value);
        return () => CompareAny(read(), targets, data.Operation);
    }

    private static bool IsGracePeriodOver() => SinceCreation.TotalMinutes >= (GameDataManager.Instance.General?.InterstitialGracePeriodInMinutes ?? 0);

    private static bool? IsProductOwned(string? id)
    {
        if (GameDataManager.Instance.Products?.GetProduct(id) is { } product) return AppManagers.Shop.IsProductOwned(product);
        EngineLog.Error($"Product {id} not found in requirement RequirementProductOwned");
        return null;
    }
}
