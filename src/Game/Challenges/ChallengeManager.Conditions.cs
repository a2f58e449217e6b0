using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges;

// What the game data asks about challenges.
public partial class ChallengeManager
{
    public ChallengeManager()
    {
        RequirementsFactory.Add(RequirementType.HasUnclaimedChallenge, () => GetAllChallenges().Exists(NeedsToClaimPreviousChallenge));
        RequirementsFactory.Add(RequirementType.ShouldShowChallengeOnBoarding, data => () => GetChallenge(data.Value) is { MarkAsSeen: false } challenge && Access.DoesPlayerQualify(challenge));
        RequirementsFactory.Add(RequirementType.HoursSinceChallengeStartPopup, () => GetNextChallengeToShow() != null); // the hours have never mattered
        RequirementsFactory.Add(RequirementType.ChallengeActive, data => () => GameDataManager.Instance.Challenges?.GetById(data.Value) is { ChallengeEnabled: true } challenge
            && RequirementsFactory.Validate(challenge.VisibilityRequirement, defaultValue: true) && challenge.GetChallengeEntryForDate(Now, out _, out _) != null);
    }
}
