using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Challenges.Data;

/// <summary>The challenges as they stand for this player.</summary>
public sealed class ChallengeModel : ModelBase
{
    public const string StaticIdentifier = "genericChallenges", FilePath = "generic_challenges.json";

    [SerializedAs("challengeStates")] public Dictionary<string, ChallengeInstanceData> ChallengeInstances = [];

    /// <summary>-1 for none.</summary>
    public float CityTourLastScrollPos = -1;
    public DateTime CityTourLastScrollTime;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}
