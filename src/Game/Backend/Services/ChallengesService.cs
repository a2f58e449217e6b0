/*
 * Creates a challenge group, fetches one and submits scores. Each method gives CallAsync a path
 * and a callback that does the Get or Post, so that a refused token can be renewed and the request
 * built again. The group calls return a ChallengeResponse, the scores a plain BaseResponse.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;
using MAVRO.Challenges.Data;

namespace MAVRO.Backend.Services;

/// <summary>Puts players into small groups that compete in a challenge.</summary>
public sealed class ChallengesService() : AppServiceBase("challenge")
{
    public Task<ChallengeResponse> CreateChallengeGroup(CreateChallengeGroupRequest request) => CallAsync("challenge/group", url => Post<ChallengeResponse>(url, request));
    /// <summary>
    /// Escaping keeps the id one step of the path: "a/b" becomes "a%2Fb". The version given here
    /// takes the place of ServiceVersion.
    /// </summary>
    public Task<ChallengeResponse> GetChallengeGroup(string challengeId) => CallAsync($"challenge/{Uri.EscapeDataString(challengeId)}/group", "/v2.0", url => Get<ChallengeResponse>(url));
    public Task<BaseResponse> SubmitNewHighScores(SubmitChallengeScoresRequest request) => CallAsync("challenge/score", url => Post<BaseResponse>(url, request));
}

public sealed class CreateChallengeGroupRequest
{
    [SerializedAs("matchmakingStartValue")] public int MatchMakingStartValue;
    [SerializedAs("gamedataHash"), IgnoreIfDefault] public string? GamedataHash;
    [SerializedAs("challengeID")] public string? ChallengeID;
    [SerializedAs("matchmakingId")] public string? MatchmakingId;
}

public sealed class ChallengeResponse : BaseResponse
{
    /// <summary>
    /// May be null even after a success, since the default resolver accepts an empty body.
    /// </summary>
    [SerializedAs("group")] public ChallengeGroup? Group;
}

public sealed class SubmitChallengeScoresRequest
{
    [SerializedAs("scores")] public List<ChallengeScore> Scores = [];
}

public sealed class ChallengeScore : BaseMetaPlayer
{
    [SerializedAs("tournamentId")] public string? TournamentId;
    /// <summary>
    /// A long, while MatchMakingStartValue is an int: 3,000,000,000 fits here but not there.
    /// </summary>
    [SerializedAs("matchmakingValue")] public long MatchmakingValue;
}
