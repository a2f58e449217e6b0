using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;

namespace MAVRO.Challenges.Data;

/// <summary>The few players whom one competes with in a challenge.</summary>
public sealed class ChallengeGroup
{
    [SerializedAs("start")] public DateTime Start;
    [SerializedAs("end")] public DateTime End;
    [SerializedAs("players")] public List<ChallengeMetaPlayer>? Players;
}

public sealed class ChallengeMetaPlayer : MetaPlayer
{
    [SerializedAs("matchmakingValue")] public int MatchmakingValue;
}
