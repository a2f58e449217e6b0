/*
 * Merges the tournament and the challenges of two profiles, with the result written into the
 * source. TopRunModelMerger takes one side's tournament as a whole. ChallengeModelMerger pairs
 * challenges by id, picks one of two different rounds, and joins the scores, tiers and elite state
 * of the same round in MergeChallengeStates. It then goes through the challenges in Before on both
 * sides, so it needs the merged instances first.
 */
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Challenges.TopRun;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

/// <summary>One tournament counts, not a mixture. A score for a tournament that is dropped is kept to be sent later.</summary>
public sealed class TopRunModelMerger : ModelMerger<TopRunModel>
{
    protected override void MergeInner(TopRunModel source, TopRunModel other, MergeGameSnapshot gameSnapshot)
    {
        // DateTime.MinValue means no tournament. If one side has one, that side counts whatever
        // the scores. With equal dates, or none on both sides, the higher score counts and a tie
        // goes to the other: 300 against 300 takes theirs.
        var (isOursSet, isTheirsSet) = (source.StartDate != DateTime.MinValue, other.StartDate != DateTime.MinValue);
        if (isOursSet && isTheirsSet && source.StartDate != other.StartDate)
        {
            if (other.StartDate < source.StartDate && source.CurrentScore > 0)
            {
                source.UnsubmittedScore.Score = source.CurrentScore;
                source.UnsubmittedScore.Metadata = source.CurrentTopScoreMetadata;
                source.UnsubmittedScore.ScoreDate = gameSnapshot.DateTime;
            }
            OverrideWith(source, other);
        }
        else if (isOursSet == isTheirsSet ? source.CurrentScore <= other.CurrentScore : isTheirsSet) OverrideWith(source, other);
    }

    /// <summary>
    /// These fields belong together, or a score would stand beside another tournament's date and
    /// country. UnsubmittedScore is left alone, so a score just put there survives.
    /// </summary>
    private static void OverrideWith(TopRunModel source, TopRunModel other)
    {
        (source.StartDate, source.LastClaimedStartDate) = (other.StartDate, other.LastClaimedStartDate);
        (source.CurrentScore, source.CurrentTopScoreMetadata) = (other.CurrentScore, other.CurrentTopScoreMetadata);
        (source.CurrentCountry, source.NextCountry) = (other.CurrentCountry, other.NextCountry);
        (source.PreviousBracket, source.PreviousScore) = (other.PreviousBracket, other.PreviousScore);
        source.HasUnclaimedReward = other.HasUnclaimedReward;
    }
}

/// <summary>Of two runs of one challenge, the harder one counts, then the later one. The same one takes the best of both, also where it went away with its last prize.</summary>
public sealed class ChallengeModelMerger : ModelMerger<ChallengeModel>
{
    /// <summary>
    /// With the same set entry, starts 7 hours apart are one round; exactly 12 hours apart they are
    /// two.
    /// </summary>
    private static readonly TimeSpan _halfADay = TimeSpan.FromHours(12);

    protected override void MergeInner(ChallengeModel source, ChallengeModel other, MergeGameSnapshot gameSnapshot)
    {
        MergeOrKeepCustom(source.ChallengeInstances, other.ChallengeInstances, (ours, theirs) =>
        {
            if (theirs.MultiplierOnStart != ours.MultiplierOnStart) return theirs.MultiplierOnStart > ours.MultiplierOnStart ? theirs : ours;
            // The same round is merged into ours in place. A later round replaces ours only if it
            // had begun by the time of the merge.
            if (IsSameRound(ours, theirs)) MergeChallengeStates(ours, theirs, source.GetNewFromRuns(ours.NameOfRound));
            else if (theirs.StartDate > ours.StartDate && theirs.StartDate < gameSnapshot.DateTime) return theirs;
            return ours;
        });
        // Passes 0 so that points from runs aren't added again here.
        foreach (var (id, gone) in source.Before.Concat(other.Before ?? []))
            if (source.ChallengeInstances.GetValueOrDefault(id) is { } challenge && gone != null && IsSameRound(challenge, gone)) MergeChallengeStates(challenge, gone, newFromRuns: 0);
    }

    /// <summary>Its day may begin some hours earlier or later where the other device is.</summary>
    private static bool IsSameRound(ChallengeInstanceData ours, ChallengeInstanceData theirs) => theirs.StartDate == ours.StartDate
        || theirs.CurrentSetEntryID == ours.CurrentSetEntryID && (theirs.StartDate - ours.StartDate).Duration() < _halfADay;

    private static void MergeChallengeStates(ChallengeInstanceData ours, ChallengeInstanceData theirs, long newFromRuns)
    {
        ours.CurrentScore = GetHighest(ours.CurrentScore.Value, theirs.CurrentScore.Value);
        ours.EndAccessTs = Math.Max(ours.EndAccessTs, theirs.EndAccessTs);
        // Tiers are paired by position, which makes sense only for lists of equal length. Two
        // missing lists pass as equal and the loop has nothing to do.
        if (ours.RewardTiers?.Count == theirs.RewardTiers?.Count)
        {
            var areTheirsAhead = theirs.LastSeenGroupId > ours.LastSeenGroupId; // a stage fits its goals to the player when it begins
            if (areTheirsAhead) ours.LastSeenGroupId = theirs.LastSeenGroupId;
            foreach (var (tier, other) in (ours.RewardTiers ?? []).Zip(theirs.RewardTiers ?? []))
            {
                if (areTheirsAhead) tier.RequiredScore = other.RequiredScore;
                // State and rewards move together, so that a tier's rewards match its state.
                if (other.State > tier.State) (tier.State, tier.Rewards) = (other.State, other.Rewards);
            }
        }
        // With theirs at 120, 30 new from runs and ours at 140, 10 are missing. The clamp gets
        // ours after the stage and goals were merged, so this has to stay below them.
        var missing = theirs.CurrentScore.Value + newFromRuns - ours.CurrentScore.Value;
        if (missing > 0) ours.CurrentScore += ChallengeManager.ClampStageChallenge(ours, missing);

        ours.EliteChallenge ??= theirs.EliteChallenge;
        if (ours.EliteChallenge is not { } elite || ours.CurrentScore < elite.UnlockingValue) return;
        (elite.Unlocked, elite.Participating) = (true, true);
        // Comes last because it needs the final score.
        elite.UpdateEliteChallengeRewards(ours.CurrentScore);
    }
}
