/*
 * Turns what a run yielded into challenge progress and opens rewards.
 * UpdateChallengeInstanceProgress checks that the challenge is active, picks the number that
 * counts, caps it for stages and stores it if it beats the old score; then tiers that were reached
 * become claimable. IncreaseChallengeGroup opens the next stage and runs the same tier check
 * again. Milestones and the report only read this state, starting from the challenge of the scene
 * and its related one.
 */
using System.Text;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Run;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges;

/// <summary>A run counts for the challenge of its scene, and for the one related to that.</summary>
public partial class ChallengeManager
{
    private const string NoChallenge = "N/A", Expired = "expired";

    /// <summary>Remembers how far the player is, to show after the run what it has added.</summary>
    public void TakeProgressSnapshot()
    {
        // Take it before the run is counted, or the gain is already included. Without a challenge
        // in the scene the former snapshot stays.
        if (SceneChallenge?.Challenge is { } challenge) LastChallengeProgressSnapshot = new(challenge);
    }

    /// <summary>The player may, it is on, and this is the right place.</summary>
    public bool IsChallengeActive(ChallengeInstanceData challenge) => Access.DoesPlayerQualify(challenge) && IsRunning(challenge) && challenge.ProgressRequirementsMet();

    /// <summary>
    /// A parameter not listed gives 0, which cannot beat a stored score of 0 or more, so nothing is
    /// recorded.
    /// </summary>
    public static long ScoreForRun(ChallengeSuccessParameter parameter, RunSessionData run) => parameter switch
    {
        ChallengeSuccessParameter.Score => run.EndGamePoints.Current.Value,
        ChallengeSuccessParameter.Coins => run.Coins.Current.Value,
        ChallengeSuccessParameter.ScoreOnBoard => run.EndGamePoints.OnBoard.Value,
        ChallengeSuccessParameter.ScoreRunning => run.EndGamePoints.OnRunning.Value,
        ChallengeSuccessParameter.CoinsOnBoard => run.Coins.OnBoard.Value,
        ChallengeSuccessParameter.CoinsRunning => run.Coins.OnRunning.Value,
        _ => 0
    };

    /// <summary>No run carries the player past a stage.</summary>
    public static long ClampStageChallenge(ChallengeInstanceData challenge, long value)
    {
        if (challenge.IsLastStage()) return value;
        var stage = challenge.GetCurrentStageScore();
        var isAddedUp = challenge.SuccessBehaviour == ChallengeSuccessBehaviour.Sum;
        // A sum may only take what the stage has left: goal 500, score 420, run 200 gives 80. Past
        // the goal, Math.Max makes it 0 instead of negative. Otherwise the value replaces the
        // score, so the goal itself is the cap.
        return Math.Min(value, isAddedUp ? Math.Max(0, stage - challenge.CurrentScore.Value) : stage);
    }

    public void UpdateLastSeenScore(ChallengeInstanceData challenge, long score) => Model.UpdateLastSeenScore(challenge, score);

    /// <summary>Goals of the next stage are fitted to what the player can do by now.</summary>
    /// <returns>There was one.</returns>
    public bool IncreaseChallengeGroup(ChallengeInstanceData challenge)
    {
        if (!Model.IncreaseGroup(challenge)) return false;
        // With the multiplier the challenge started with, goals stay as they are.
        if (BaseMultiplier != challenge.MultiplierOnStart && GameDataManager.Instance.Challenges?.GetById(challenge.ChallengeID) is { } data)
        {
            data.GetRequirementsMultiplier(BaseMultiplier, out var multiplier, out var rounding);
            var tiers = challenge.GetCurrentRewards().FindAll(tier => tier.OriginalRequiredScore >= 1);
            // Reckoned from the original goal, so scaling twice doesn't pile up. Goals below 1
            // were left out above and stay untouched.
            tiers.ForEach(tier => tier.RequiredScore = GetRoundedScoreRequirement(tier.OriginalRequiredScore, multiplier, rounding));
            if (tiers.Count > 0) Model.SetRewardsScore(challenge, multiplier, rounding);
        }
        // Comes after the scaling, because tiers are compared with RequiredScore.
        UpdateRewardStates(challenge, challenge.CurrentScore.Value); // the player may be past some of them
        OnChallengeGroupUpdated.Raise(challenge);
        return true;
    }

    /// <summary>What the challenge of this scene still asks for.</summary>
    public void GetRunMilestones(List<Milestone> milestones)
    {
        if (SceneChallenge?.Challenge is not { } challenge) return;
        milestones.AddRange(GetChallengeMilestones(challenge));
        if (GetChallenge(challenge.RelatedChallenge) is { } related) milestones.AddRange(GetChallengeMilestones(related));
    }

    /// <summary>For reports: what was played.</summary>
    public string GetRunChallengeAnalyticsMap()
    {
        if (SceneChallenge?.Challenge is not { } challenge || !Access.DoesPlayerQualify(challenge)) return NoChallenge;
        // Over, but with something left to claim, is told apart from having no challenge at all.
        if (!IsRunning(challenge)) return challenge.HasClaimableRewards() ? Expired : NoChallenge;
        // Gives "id.entry", or "id.entry,relatedId.relatedEntry" with a related challenge.
        var text = new StringBuilder().Append(challenge.ChallengeID).Append('.').Append(challenge.CurrentSetEntryID);
        if (GetChallenge(challenge.RelatedChallenge) is { } related) text.Append(',').Append(related.ChallengeID).Append('.').Append(related.CurrentSetEntryID);
        return text.ToString();
    }

    private List<Milestone> GetChallengeMilestones(ChallengeInstanceData challenge)
    {
        // Each challenge is checked by itself, so an inactive one adds nothing while its related
        // one still can.
        if (!IsChallengeActive(challenge)) return [];
        var display = GameDataManager.Instance.Challenges?.GetById(challenge.ChallengeID)?.MilestoneDisplayData;
        var ui = GetChallengeUIData(challenge.ChallengeID);
        var milestones = challenge.GetLockedRewardTiers().ConvertAll(tier => Make(challenge, tier.RequiredScore, display, ui, ui?.Icon));
        // Goes on only with an elite challenge that is still locked; its unlocking value becomes
        // one more target after the tiers.
        if (challenge.EliteChallenge is not { Unlocked: false } elite) return milestones;
        var last = Make(challenge, elite.UnlockingValue, elite.MilestoneDisplayData, ui, icon: null);
        last.Priority = 1;
        milestones.Add(last);
        return milestones;
    }

    /// <summary>
    /// Texts come from the milestone display data first, then from the challenge's UI. For the
    /// image it is the other way round: a given icon wins, and the elite milestone passes none to
    /// get its own image.
    /// </summary>
    private static Milestone Make(ChallengeInstanceData challenge, int target, MilestoneDisplayData? display, ChallengeUIData? ui, string? icon)
    {
        var milestone = new Milestone
        {
            Target = target,
            Base = challenge.CurrentScore.Value,
            ChallengeID = challenge.ChallengeID,
            SuccessParameter = challenge.SuccessParameter,
            SuccessBehaviour = challenge.SuccessBehaviour,
            DisplayData = new()
            {
                TitleTextKey = display?.TitleTextKey ?? ui?.HeaderTitleKey,
                GroupId = display?.GroupId ?? MilestoneDisplayData.DefaultMilestoneGroupId,
                DropdownTextKey = display?.DropdownTextKey,
                ImageId = string.IsNullOrEmpty(icon) ? display?.ImageId : icon,
                SchemaId = ui?.HeaderColorSchema
            }
        };
        milestone.SetTypeFromParameter();
        return milestone;
    }

    /// <returns>The run has changed something.</returns>
    public bool UpdateChallengeInstanceProgress(ChallengeInstanceData challenge, RunSessionData run)
    {
        // During an active run IsRunning goes by the start time of the run, so a challenge that
        // ended midway still counts if this is called before the run is over.
        if (!IsChallengeActive(challenge)) return false;
        var value = ScoreForRun(challenge.SuccessParameter, run);
        return UpdateChallengeInstance(challenge, challenge.IsStagedChallenge() ? ClampStageChallenge(challenge, value) : value);
    }

    private bool UpdateChallengeInstance(ChallengeInstanceData challenge, long value)
    {
        var isAddedUp = challenge.SuccessBehaviour == ChallengeSuccessBehaviour.Sum;
        var score = isAddedUp ? challenge.CurrentScore.Value + value : value;
        // The score never falls: a best of 400 ignores a run of 300, and a sum ignores a run that
        // adds 0.
        if (score <= challenge.CurrentScore.Value) return false;
        // Takes the share of this run alone, not the new total.
        if (isAddedUp) Model.AddNewFromRuns(challenge.NameOfRound, value);
        Model.SetScore(challenge, score);
        UpdateRewardStates(challenge, score);
        GetChallengeGroup(challenge.ChallengeID!)?.Me?.SetScore(score);
        return true;
    }

    private void UpdateRewardStates(ChallengeInstanceData challenge, long score)
    {
        var isStaged = challenge.IsStagedChallenge();
        for (var i = 0; i < challenge.RewardTiers.Count; i++)
        {
            var tier = challenge.RewardTiers[i];
            // Only locked tiers pass, so a claimed one is never reopened and repeated calls raise
            // no second event. At score 500, goals of 300 and 500 open and 800 stays locked. In a
            // staged challenge, tiers of groups beyond the last seen one wait, even if the score
            // is enough.
            if (isStaged && tier.GroupId > challenge.LastSeenGroupId || score < tier.RequiredScore || tier.State != RewardState.Locked) continue;
            Model.SetRewardState(challenge, tier, RewardState.Unclaimed);
            OnChallengeUpdated.Raise(challenge.ChallengeID!, RewardState.Unclaimed);
            OnChallengeRewardUnlocked.Raise(new(challenge, tier, i));
        }
        // Raised even when no tier has changed.
        OnUpdateChallengeNotifications.Raise();
    }
}
