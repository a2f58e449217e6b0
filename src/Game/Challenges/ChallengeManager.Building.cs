/*
 * Turns the rules in the game data into challenge instances and takes away those that the data no
 * longer allows. BuildChallengeFromGameData is the way in for one rule: it retires a disabled or
 * hidden challenge, leaves a pending one alone, and otherwise takes back an earlier instance or
 * makes a new one. Make fixes dates, scores, requirements and reward copies from the current entry
 * and the player's multiplier, then adds the elite ladder, which depends on the scores just made.
 * The results go into the manager's shared model, and OnChallengeCreated tells listeners of each
 * arrival or removal.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Track.Themes;

namespace MAVRO.Challenges;

/// <summary>From the game data's rules to a challenge of this player. What it asks for doesn't change any more once it is made.</summary>
public partial class ChallengeManager
{
    /// <summary>
    /// Read afresh on each use, so it can change while a challenge runs. Make therefore keeps its
    /// value in MultiplierOnStart.
    /// </summary>
    private static int BaseMultiplier => AppManagers.ScoreMultiplier.BaseMultiplier;

    /// <returns>Those that are new.</returns>
    public List<ChallengeInstanceData> BuildFromGameData()
    {
        var all = new List<ChallengeInstanceData>();
        // Without challenge data the list stays empty. Building also retires challenges along the
        // way, so this call has effects even when it returns nothing.
        foreach (var data in GameDataManager.Instance.Challenges?.Challenges ?? [])
            if (BuildChallengeFromGameData(data, out var built)) all.Add(built!);
        return all;
    }

    public bool BuildChallengeAndRelatedFromGameData(string id)
    {
        // False covers an unknown id as well as a challenge that is pending, retired or without an
        // entry for now. In none of these cases is the related challenge looked at.
        if (GameDataManager.Instance.Challenges?.GetById(id) is not { } data || !BuildChallengeFromGameData(data, out _)) return false;
        // The comparison with id stops a challenge that names itself from building itself again.
        // Whether the related one was new doesn't show in the result.
        if (!string.IsNullOrEmpty(data.RelatedChallenge) && data.RelatedChallenge != id) BuildChallengeAndRelatedFromGameData(data.RelatedChallenge);
        return true;
    }

    /// <returns>Whether there is a new one. One that is pending is never made anew.</returns>
    public bool BuildChallengeFromGameData(ChallengeData data, out ChallengeInstanceData? challenge)
    {
        challenge = null;
        // Disabled and invisible are treated alike: a requirement that stops being met retires a
        // challenge that the player already has.
        if (!data.ChallengeEnabled || !RequirementsFactory.Validate(data.VisibilityRequirement, defaultValue: true))
        {
            Retire(data.Id);
            return false;
        }
        if (HasPendingChallenge(data.Id)) return false;
        // From here on the old instance is gone, even if Make finds no entry for now and the
        // method returns false.
        RemoveIndividualChallenge(data.Id);
        challenge = TakeBack(data.Id) ?? Make(data);
        if (challenge == null) return false;
        // Listeners are called before the challenge is added, so they should use the instance they
        // are handed and not look it up by id.
        OnChallengeCreated.Raise(data.Id, challenge);
        AddIndividualChallenge(data.Id, challenge);
        return true;
    }

    /// <summary>Single precision, cut off, as in the scores that players know.</summary>
    public static int GetRoundedScoreRequirement(int score, float multiplier, int rounding) =>
        rounding < 1 ? (int)(score * multiplier) : rounding * (int)(score * multiplier / rounding);

    /// <summary>The one that went before it was over: the clock was wrong.</summary>
    private ChallengeInstanceData? TakeBack(string id)
    {
        // The same object comes back, with the progress it had. It leaves Before, so it can't be
        // taken back twice.
        if (!HasPendingChallenge(Model.Before.GetValueOrDefault(id))) return null;
        Model.Before.Remove(id, out var challenge);
        return challenge;
    }

    /// <returns>None where nothing is asked for now.</returns>
    private static ChallengeInstanceData? Make(ChallengeData data)
    {
        // The entry's start, not the moment of building, sets both dates: a player who comes late
        // gets only what is left of the duration.
        if (data.GetChallengeEntryForDate(Now, out var start, out _) is not { } entry) return null;
        // Both values go into every normal tier. A score of 1230 with multiplier 1.5 and rounding
        // 100 gives 1845, then 18 whole steps, so 1800; with rounding 0 it stays 1845.
        data.GetRequirementsMultiplier(BaseMultiplier, out var multiplier, out var rounding);
        var challenge = new ChallengeInstanceData
        {
            CurrentSetEntryID = entry.ID,
            ChallengeID = data.Id,
            Default = data.Default,
            StartDate = start,
            EndDate = start + entry.Duration,
            SunsetPeriodInSeconds = data.SunsetPeriodInSeconds,
            SuccessParameter = entry.SuccessParameter,
            SuccessBehaviour = entry.SuccessBehaviour,
            MatchmakingId = data.MatchmakingId,
            RuleSetId = entry.RuleSetId,
            MultiplierOnStart = BaseMultiplier,
            RelatedChallenge = data.RelatedChallenge,
            Requirements = MergeAllRequirements(data, entry),
            Kind = data.Kind,
            TargetCity = data.TargetCity,
            ParticipationCost = entry.ParticipationCost,
            RequirementsMultiplier = multiplier,
            RoundingValue = rounding,
            GroupRewardUnlockOffset = entry.GroupRewardUnlockOffset,
            RunHint = data.RunHint,
            GameMode = data.GameMode,
            Mutators = data.Mutators,
            RewardTiers = [.. entry.RewardTiers.Select(tier => Make<RewardTierData>(tier, multiplier, rounding))]
        };
        // The shared Make fills only what normal and elite tiers have in common. The rest is
        // paired by position, which works because RewardTiers was made from the same list in the
        // same order.
        foreach (var (tier, source) in challenge.RewardTiers.Zip(entry.RewardTiers))
            (tier.OriginalRequiredScore, tier.IsUnique) = (source.RequiredScore, source.IsUnique);
        // Must come after the reward tiers: an elite ladder that unlocks by tier reads their
        // scaled scores.
        if (entry.EliteChallenge is { } elite) challenge.EliteChallenge = Make(elite, challenge);
        return challenge;
    }

    /// <summary>
    /// Access comes from the challenge as a whole, participation from the current entry, and
    /// progress from the target city.
    /// </summary>
    private static ChallengeRequirements MergeAllRequirements(ChallengeData data, ChallengeSetEntry entry) => new()
    {
        Access = data.AccessRequirement,
        Participation = entry.ParticipationRequirement,
        Progress = AskForCity(data.TargetCity),
        LastCooldownCostReset = Now
    };

    /// <summary>Scores count only where the challenge takes place.</summary>
    private static RequirementsCollection AskForCity(string? city)
    {
        if (city == null) return new() { Data = [] };
        // The placeholder becomes a real city now, so a later change of the featured city doesn't
        // move a challenge that is under way.
        if (city == ChallengeInstanceData.DefaultCity) city = ThemeSystem.Instance.GetFeaturedOrBuiltInCityID();
        return new() { Data = [new() { Type = RequirementType.City, Value = city }] };
    }

    /// <summary>Rewards are copied: claiming writes into them, and an advert may multiply them.</summary>
    private static T Make<T>(RewardTier tier, float multiplier, int rounding) where T : RewardTierData, new() => new()
    {
        Rewards = [.. tier.Rewards.Select(reward => new RewardWithFallback { Reward = reward.Reward?.Clone(), FallbackReward = reward.FallbackReward?.Clone() })],
        AdRequired = tier.AdRequired,
        OptionalMultiplier = tier.OptionalMultiplier,
        GroupId = tier.GroupId,
        RequiredScore = GetRoundedScoreRequirement(tier.RequiredScore, multiplier, rounding)
    };

    /// <summary>Its goals are the same for the whole day.</summary>
    private static EliteChallengeInstanceData Make(EliteChallenge elite, ChallengeInstanceData challenge)
    {
        // The day's ticks are the seed, so a rebuild on the same day draws the same factor. It is
        // drawn once for all tiers: with factor 1.37 and rounding 50, a score of 1000 becomes
        // 1370, then 27 steps, so 1350.
        var factor = new MavroRandom(AppCore.Time.ClientToday.Ticks).Range(elite.RequiredScoreMultiplierMin, elite.RequiredScoreMultiplierMax);
        // UnlockingValue is always a score in the end. By tier, it is an index into the
        // challenge's tiers, and one out of range means the last tier, so there must be at least
        // one. By multiplied score, 500 with a base multiplier of 12 gives 6000.
        var made = new EliteChallengeInstanceData
        {
            Id = elite.Id,
            ReviveHint = elite.ReviveHint,
            MilestoneDisplayData = elite.MilestoneDisplayData,
            RewardTiers = [.. elite.Tiers.Select(tier => Make<EliteRewardTierData>(tier, factor, elite.RequiredScoreRounding))],
            UnlockingValue = elite.UnlockingType switch
            {
                EliteChallengeUnlockType.Tier => (challenge.RewardTiers.ElementAtOrDefault(elite.UnlockingValue) ?? challenge.RewardTiers[^1]).RequiredScore,
                EliteChallengeUnlockType.Score => elite.UnlockingValue,
                EliteChallengeUnlockType.MultipliedScore => BaseMultiplier * elite.UnlockingValue,
                _ => 0
            }
        };
        foreach (var (tier, source) in made.RewardTiers.Zip(elite.Tiers)) tier.Label = source.Label;
        return made;
    }

    /// <summary>The game data has it no longer. What was reached can still be claimed.</summary>
    private void Retire(string id)
    {
        if (GetChallenge(id) is not { } challenge) return;
        // Ended first, so that the check for unclaimed rewards below sees a finished challenge.
        if (IsRunning(challenge)) challenge.ForceExpire(Now);
        // It stays while something can be claimed. A later build comes here again and removes it
        // once nothing is left.
        if (NeedsToClaimPreviousChallenge(challenge)) return;
        OnChallengeCreated.Raise(id, null);
        RemoveIndividualChallenge(id);
    }
}
