/*
 * Posts a tournament request to create a group or gets the existing one, both on the same path and
 * answered as a TournamentResponse.
 */
using MAVRO.Base.Json;
using MAVRO.Challenges.TopRun;

namespace MAVRO.Backend.Services;

/// <summary>Runs the weekly tournament.</summary>
public sealed class TopRunService() : AppServiceBase("top_run")
{
    /// <summary>
    /// Both calls below name /v3.0 themselves instead of taking their version from here.
    /// </summary>
    public override string ServiceVersion => "/v2.0";

    public Task<TournamentResponse> CreateTournamentGroup(TournamentRequest request) => CallAsync("tournament/group", "/v3.0", url => Post<TournamentResponse>(url, request));
    public Task<TournamentResponse> GetTournamentGroup() => CallAsync("tournament/group", "/v3.0", url => Get<TournamentResponse>(url));
}

public sealed class TournamentRequest
{
    public string? tournamentId;
    [IgnoreIfDefault] public string? gamedataHash;
}

public sealed class TournamentResponse : BaseResponse
{
    public TopRunGroup? group;
}
