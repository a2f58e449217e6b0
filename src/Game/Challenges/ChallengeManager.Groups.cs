/*
 * Keeps the groups of competitors and sends the player's scores to the backend.
 * FetchChallengeGroup returns a held group while its users are cached, otherwise requests it, and
 * creates one if the backend has none or an expired one; HandleGroupReceived prepares each group
 * and stores it by challenge id. For scores, the manager acts as a progress provider:
 * ShouldSubmitProgress looks for news, PackProgressForSubmission notes what is sent, and
 * OnProgressSubmitSuccess marks just that as submitted. Creating a group submits the scores first.
 */
using System.Globalization;
using System.Net;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Challenges.Data;
using MAVRO.Run;

namespace MAVRO.Challenges;

/// <summary>The few players whom one competes with, and what they are told of one's own scores.</summary>
public partial class ChallengeManager : IProgressProvider
{
    private readonly Dictionary<string, ChallengeGroup> _challengeGroups = [];
    private readonly ChallengesService _service = new();

    /// <summary>As they stood when they were sent: a run may end before the answer comes.</summary>
    private readonly Dictionary<string, long> _sentScores = [];

    public string ProviderKey => ProgressProviderKey;

    /// <summary>
    /// The backend's id joins the challenge and the country: "daily" and "DE" give "daily_DE".
    /// Groups and scores must both use it to meet.
    /// </summary>
    public static string GetSubmissionChallengeId(string? id) => string.Format(CultureInfo.InvariantCulture, "{0}_{1}", id, AppManagers.TopRun.CurrentCountry);

    /// <summary>Both take part: the related one first.</summary>
    public bool UpdateLocalProgress(RunSessionData run)
    {
        if (SceneChallenge?.Challenge is not { } challenge) return false;
        var hasRelatedChanged = GetChallenge(challenge.RelatedChallenge) is { } related && UpdateChallengeInstanceProgress(related, run);
        // The challenge's own update stands first, so it runs whatever the related one returned.
        // Swapping the two sides would skip it.
        return UpdateChallengeInstanceProgress(challenge, run) || hasRelatedChanged;
    }

    /// <summary>
    /// With a current scene, only that scene's challenge can cause a submission; without one, any
    /// challenge can.
    /// </summary>
    public bool ShouldSubmitProgress() => IsScoreShared
        && (AppManagers.Scenes.Current != null ? SceneChallenge?.Challenge is { } challenge && HasNews(challenge) : ChallengeInstances.Values.Any(HasNews));

    public ChallengeScore[] PackProgressForSubmission()
    {
        // Notes the scores of all challenges, though only those with a MatchmakingId are sent. On
        // success the others count as submitted too, so they don't ask for a submission again and
        // again.
        foreach (var (id, challenge) in ChallengeInstances) _sentScores[id] = challenge.CurrentScore.Value;
        return [.. ChallengeInstances.Values.Where(challenge => !string.IsNullOrEmpty(challenge.MatchmakingId)).Select(Pack)];
    }

    public void OnProgressSubmitSuccess()
    {
        // If 500 was sent and a run has since made it 700, 500 is written here and HasNews stays
        // true. A challenge that wasn't there when packing keeps its old value.
        foreach (var (id, challenge) in ChallengeInstances) challenge.LastSubmittedScore = _sentScores.GetValueOrDefault(id, challenge.LastSubmittedScore.Value);
    }

    /// <summary>
    /// Leaving LastSubmittedScore alone is enough: the scores still count as news for the next
    /// attempt.
    /// </summary>
    public void OnProgressSubmitFailed() { }

    public ChallengeGroup? GetChallengeGroup(string id) => _challengeGroups.GetValueOrDefault(id);

    /// <summary>None where nobody competes, or nobody answers.</summary>
    public async Task<ChallengeGroup?> FetchChallengeGroup(string id, CancellationToken cancellation)
    {
        try
        {
            await Task.Yield();
            if (GetChallenge(id) is not { MatchmakingId: { Length: > 0 } } challenge || !Access.DoesPlayerQualify(challenge)) return null;
            return await ShowOrRequestCompetitorsAsync(id, challenge, cancellation);
        }
        catch (OperationCanceledException) { return null; }
        catch (Exception e)
        {
            _logger.ErrorFormat("Exception while trying to fetch challenge competitors {0}", e);
            return null;
        }
    }

    /// <summary>The player alone, while there is no group.</summary>
    public ChallengeMetaPlayer GetDummyMePlayer(ChallengeInstanceData challenge)
    {
        var me = new ChallengeMetaPlayer { IsMe = true, uid = AppManagers.Auth.GetUserId() };
        me.SetScore(challenge.CurrentScore.Value);
        return me;
    }

    public Task SubmitLocalChallengeProgress() => ProgressTracker.SubmitProgress(this, null);
    public Task<ChallengeResponse> RequestChallengeGroup(string id) => _service.GetChallengeGroup(GetSubmissionChallengeId(id));

    private static bool HasNews(ChallengeInstanceData challenge) => challenge.CurrentScore.Value != challenge.LastSubmittedScore.Value;

    private ChallengeScore Pack(ChallengeInstanceData challenge)
    {
        // MatchmakingValue is the multiplier from when the challenge was made, the same that
        // CreateChallengeGroupAsync sends, not the player's present one.
        var score = new ChallengeScore { TournamentId = GetSubmissionChallengeId(challenge.ChallengeID), MatchmakingValue = challenge.MultiplierOnStart };
        // With a group, the metadata of the player's entry in it is sent, which
        // HandleGroupReceived has raised to the current score where that was higher.
        if (GetChallengeGroup(challenge.ChallengeID!)?.Me is { } me) score.Metadata = me.Metadata;
        else score.SetScore(challenge.CurrentScore.Value);
        return score;
    }

    private async Task<ChallengeGroup?> ShowOrRequestCompetitorsAsync(string id, ChallengeInstanceData challenge, CancellationToken cancellation)
    {
        if (GetChallengeGroup(id) is { } known)
        {
            if (known.HasCachedUsers()) return known;
            // Dropped before the request, so a failed answer leaves no stale group behind.
            _challengeGroups.Remove(id);
        }
        var answer = await RequestChallengeGroup(id);
        // Checked after the wait, so a cancelled caller's answer is never stored.
        // FetchChallengeGroup turns the exception into null.
        cancellation.ThrowIfCancellationRequested();
        // An answer without a group counts as not expired, and its status code then decides.
        var hasExpired = answer.Group?.HasExpired(AppCore.Time.ServerTime) ?? false;
        if (answer is { IsSuccess: true, Group: { } group } && !hasExpired) return HandleGroupReceived(id, group, challenge);
        // An expired group and a missing one lead to the same step. Any other failure ends in
        // null, and only codes from 500 up are logged.
        if (hasExpired || answer.StatusCode == HttpStatusCode.NotFound) return await CreateChallengeGroupAsync(id, challenge, cancellation);
        if ((int)answer.StatusCode > 499) _logger.ErrorFormat(" Get Challenge failed. Status Code: {0} - Error: {1}", (int)answer.StatusCode, answer.error);
        return null;
    }

    /// <summary>The backend must know the score before it chooses the others.</summary>
    private async Task<ChallengeGroup?> CreateChallengeGroupAsync(string id, ChallengeInstanceData challenge, CancellationToken cancellation)
    {
        await SubmitLocalChallengeProgress();
        var answer = await _service.CreateChallengeGroup(new()
        {
            ChallengeID = GetSubmissionChallengeId(id),
            MatchMakingStartValue = challenge.MultiplierOnStart,
            MatchmakingId = challenge.MatchmakingId,
            GamedataHash = GameDataManager.Instance.GamedataHash
        });
        // The group may already exist on the backend by now; a later fetch can ask for it.
        cancellation.ThrowIfCancellationRequested();
        if (answer.IsSuccess) return answer.Group is { } group ? HandleGroupReceived(id, group, challenge) : null;
        _logger.WarningFormat("Create Challenge Group failed. Status Code: {0} - Error: {1}", (int)answer.StatusCode, answer.error);
        return null;
    }

    /// <summary>The player's own score is the better of what is known here and there.</summary>
    private ChallengeGroup HandleGroupReceived(string id, ChallengeGroup group, ChallengeInstanceData challenge)
    {
        // A missing list is replaced in the group itself, so that the player can be added to it
        // below.
        var (uid, players) = (AppManagers.Auth.GetUserId(), group.Players ??= []);
        // Must run before the scores are compared further down.
        players.ForEach(player => player.CacheScore());
        group.Me = players.FindLast(player => player.uid == uid);
        // The player is always in the list, even if the backend left them out. Other code can then
        // rely on Me.
        if (group.Me == null) players.Add(group.Me = new() { uid = uid });
        group.Me.IsMe = true;
        if (group.Me.Score.Value < challenge.CurrentScore.Value) group.Me.SetScore(challenge.CurrentScore.Value);
        // Numbers the others without a gap: in a list of A, the player and B, A gets 0 and B gets
        // 1.
        var number = 0;
        foreach (var player in players)
            if (player != group.Me) player.FakeDataIndex = number++;
        group.FetchTime = AppCore.Time.ClientTime;
        return _challengeGroups[id] = group;
    }
}
