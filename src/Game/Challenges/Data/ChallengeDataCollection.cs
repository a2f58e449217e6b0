/*
 * Holds the challenge data as it is read from JSON: shared settings, UI categories, elite
 * challenges, the challenges themselves and the entries that sets are built from. GetById looks
 * one challenge up by its id, while RegisterReferences offers three of the collections to the
 * typed key registry, one for each entry type.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Wallet;
using MAVRO.Run.Hints;

namespace MAVRO.Challenges.Data;

/// <summary>The challenges there are.</summary>
public sealed class ChallengeDataCollection : IReferencedSection
{
    [SerializedAs("common"), Required] public CommonChallengeData Common = new();
    [SerializedAs("uiCategories"), Required] public ChallengeUiCategory[] ChallengeUiCategories = [];
    [SerializedAs("eliteChallenges"), Required] public Dictionary<string, EliteChallenge> EliteChallenges = [];
    [SerializedAs("challenges"), Required] public ChallengeData[] Challenges = [];

    /// <summary>What sets are made of.</summary>
    [SerializedAs("challengeDefinitions")] public ChallengeSetEntry[] ChallengeDefinitions = [];

    /// <summary>
    /// Ids match without regard to case and the first match wins. A null or unknown id gives null,
    /// since Equals with null is false.
    /// </summary>
    public ChallengeData? GetById(string? id) => Array.Find(Challenges, challenge => challenge.Id.Equals(id, StringComparison.OrdinalIgnoreCase));

    public void RegisterReferences()
    {
        // Lambdas are handed over rather than the collections, so what gets read is whatever the
        // field holds when the lambda runs, even if it was replaced after registration.
        TypedKeyReferences.CreateEntry<ChallengeSetEntry>().Register(() => ChallengeDefinitions);
        TypedKeyReferences.CreateEntry<EliteChallenge>().Register(() => EliteChallenges);
        TypedKeyReferences.CreateEntry<RunHint>().Register(() => Common.RunHints);
    }
}

/// <summary>What all challenges share.</summary>
public sealed class CommonChallengeData
{
    [SerializedAs("runHints"), Required] public Dictionary<string, RunHint> RunHints = [];
    [SerializedAs("defaultSkipStageValue")] public Currency? DefaultSkipStageValue;
    [SerializedAs("minHoursBetweenChallengesPopups")] public int MinHoursBetweenChallengesPopups = 4;

    // Prices by the time that is left.
    [SerializedAs("skipCooldownConfiguration")] public CurrencyConversionData? SkipCooldownConfiguration;
    [SerializedAs("skipStageConfiguration")] public CurrencyConversionData? SkipStageConfiguration;
    [SerializedAs("skipStageCurrency")] public Currency? SkipStageCurrency;
}
