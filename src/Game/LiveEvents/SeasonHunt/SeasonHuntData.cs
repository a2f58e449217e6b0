using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Wallet;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>A season: tokens lead up a ladder of rewards, day by day.</summary>
public sealed class SeasonHuntData : IThemed
{
    [SerializedAs("theme")] public string? ThemeId;

    /// <summary>Also names the season.</summary>
    [TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";
    public string SeasonTokenId = "";
    public CrewBonusData? CrewBonus;

    /// <summary>One for each day.</summary>
    public SeasonPartData[] SeasonParts = [];

    /// <summary>Goes on after the last day's rewards, without end.</summary>
    public RepeatingTierData? RepeatingTierData;

    /// <summary>In this order: below light words, below dark ones, two that take turns (tail, bows, the edge of letters), light, and rays.</summary>
    public string[] UIColors = [];

    /// <summary>The festival coin: a model in <c>prizes</c>, with its pictures.</summary>
    public string? CurrencyVisualsId;

    private SeasonHuntRewardData[]? _rewards;

    string? IThemed.Theme => ThemeId;

    /// <summary>Steps of nothing would never end.</summary>
    public bool HasRepeatingTiers => RepeatingTierData is { IncrementallyRepeatingTier.TokensRequired: > 0 };

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
    public SeasonHuntRewardData[] RewardsForRegularTiers => _rewards ??= [.. SeasonParts.SelectMany(part => part.Rewards)];

    public SeasonHuntRewardData? GetRewardDataForTier(int index) => index < RewardsForRegularTiers.Length ? RewardsForRegularTiers[index] : GetRewardDataForRepeatingTier(index);

    public SeasonHuntRewardData? GetRewardDataForRepeatingTier(int index)
    {
        var beyond = index - RewardsForRegularTiers.Length;
        if (beyond < 0)
        {
            EngineLog.Warning($"Attempting to get repeating tier data for index {index} when we have {RewardsForRegularTiers.Length} regular tiers. Hunt time slot id {TimeSlotId}. Should never happen");
            return null;
        }
        if (RepeatingTierData is not { } repeating) return null;
        if (beyond < repeating.FixedTiers.Length) return repeating.FixedTiers[beyond];
        var template = repeating.IncrementallyRepeatingTier;
        var last = repeating.FixedTiers is [.., var fixedTier] ? fixedTier.TokensRequired : SeasonParts.LastOrDefault()?.TotalTokens ?? 0;
        return new() { TierRewards = template.TierRewards, TokensRequired = last + (beyond - repeating.FixedTiers.Length + 1) * template.TokensRequired };
    }
}

/// <summary>A day of a season.</summary>
public sealed class SeasonPartData
{
    /// <summary>What its last reward takes, counted from the start of the season.</summary>
    public int TotalTokens;
    public SeasonHuntRewardData[] Rewards = [];
}

public sealed class SeasonHuntRewardData
{
    public RewardWithFallback[] TierRewards = [];
    public bool HasSpecialVisuals;

    /// <summary>Counted from the start of the season. 0 is a gift.</summary>
    public int TokensRequired;
    public int AvailableOnDay;
}

public sealed class RepeatingTierData
{
    /// <summary>They come first, each of them once.</summary>
    public SeasonHuntRewardData[] FixedTiers = [];

    /// <summary>Then this one again and again. Its tokens are those from one to the next.</summary>
    public SeasonHuntRewardData IncrementallyRepeatingTier = new();
}

/// <summary>What all seasons share.</summary>
public sealed class SeasonHuntConfigurationData
{
    /// <summary>For each token that is missing.</summary>
    public Currency? SkipPricePerToken;

    /// <summary>What is left of them when the season ends.</summary>
    public CurrencyConversionData? EventCoinsToCoins;
    public CurrencyConversionData? KeysToEventCoins;
}
