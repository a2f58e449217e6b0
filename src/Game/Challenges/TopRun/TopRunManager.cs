using System.Net;
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Economy.Conditions;
using MAVRO.Run;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.TopRun;

/// <summary>The weekly tournament: the player's best run of the week beside those of some rivals. Brackets and rewards aren't handed out yet.</summary>
public class TopRunManager : IProgressProvider
{
    public const string ProgressProviderKey = "TopRunManagerProvider";

    private const string FallbackCountry = "cz", TitleKey = "ui.toprun.title";

    private readonly TopRunService _service = new();
    private DateTime _nextUpdate;
    private Task<bool>? _fetch;

    /// <summary>The reward of a week was taken. Hears the bracket that it was for.</summary>
    public ListenerList<Action<string>> OnCollectTopRunReward { get; } = new();

    public TopRunManager()
    {
        RequirementsFactory.Add(RequirementType.HasTopRunRewards, () => Model is { HasUnclaimedReward: true } && Model.UnsubmittedScore.Score > 0);
        RequirementsFactory.Add(RequirementType.HoursFromTopRunEnd, data =>
        {
            var isLeft = RequirementsFactory.WithNumber(data, () => -RequirementsFactory.Since(ActiveTopRun!.end).TotalHours);
            return () => ActiveTopRun != null && isLeft();
        });
    }

    /// <summary>None before the backend has told of one.</summary>
    public TopRunGroup? ActiveTopRun { get; private set; }
    /// <summary>The code of the country that the player runs for.</summary>
    public string CurrentCountry => Model.CurrentCountry is { Length: > 0 } country ? country : FallbackCountry;
    public string ProviderKey => ProgressProviderKey;
    public bool ShouldUpdateTopRun => ActiveTopRun is not { HasExpired: false } || AppCore.Time.ClientTime >= _nextUpdate;

    private static TopRunModel Model => AppManagers.Profiles.Current.TopRun;

    public void Initialize() => ProgressTracker.RegisterProgressProvider(this);

    /// <returns>Whether there is a tournament. Those who ask while it is being fetched share the answer.</returns>
    public async Task<bool> FetchAndSetTournamentAsync(bool forceUpdate)
    {
        if (!AppCore.Network.IsAvailable) return false;
        if (!forceUpdate && !ShouldUpdateTopRun) return true;
        try
        {
            return await (_fetch ??= Fetch());
        }
        finally { _fetch = null; }
    }

    /// <summary>The rivals who are still ahead.</summary>
    public void GetRunMilestone(List<Milestone> milestones, int currentScore)
    {
        if (ActiveTopRun is not { HasExpired: false, Me: { } me } group) return;
        var best = Math.Max(me.GetScore(), currentScore);
        foreach (var rival in group.players)
            if (rival.GetScore() > best) milestones.Add(new() { Player = rival, Target = rival.GetScore(), MilestoneType = MilestoneType.TopRun, DisplayData = new() { TitleTextKey = TitleKey } });
    }

    /// <summary>Only who has linked an account shares scores with others.</summary>
    public bool ShouldSubmitProgress() => ActiveTopRun is { HasExpired: false, ShouldUpdateRemoteScore: true } && AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);

    public ChallengeScore[] PackProgressForSubmission() => ActiveTopRun is { Me: { } me } group ? [new() { TournamentId = group.tournamentId, MatchmakingValue = Model.CurrentScore, Metadata = me.Metadata }] : [];
    public void OnProgressSubmitSuccess() => ActiveTopRun?.ShouldUpdateRemoteScore = false;
    public void OnProgressSubmitFailed() { }

    public bool UpdateLocalProgress(RunSessionData run)
    {
        long score = run.EndGamePoints.Current.Value;
        if (ActiveTopRun is not { HasExpired: false, Me: { } me } group || score <= me.GetScore()) return false;
        (me.scores.current, group.ShouldUpdateRemoteScore) = (score, true);
        me.SetScoreMetadata(run.MultiplierUsed, AppManagers.Characters.SelectedCharacter.Character, AppManagers.Boards.SelectedBoard);
        group.SortPlayersByScore();
        (Model.CurrentScore, Model.CurrentTopScoreMetadata) = (score, me.Metadata);
        Model.NotifyChanges();
        return true;
    }

    private async Task<bool> Fetch()
    {
        _nextUpdate = AppCore.Time.ClientTime.AddSeconds((GameDataManager.Instance.TopRun ?? new()).UpdateFrequency);
        var answer = await _service.GetTournamentGroup();
        if (answer.StatusCode == HttpStatusCode.NotFound || answer is { IsSuccess: true, group.HasExpired: true }) answer = await Create();
        if (answer is not { IsSuccess: true, group: { } group })
        {
            EngineLog.Warning($"Unexpected top run error. Status Code: {(int)answer.StatusCode} - Error: {answer.error}");
            return false;
        }
        Prepare(group);
        ActiveTopRun = group;
        return true;
    }

    /// <summary>A new week begins at nothing.</summary>
    private async Task<TournamentResponse> Create()
    {
        var answer = await _service.CreateTournamentGroup(new() { tournamentId = CurrentCountry });
        if (!answer.IsSuccess) return answer;
        (Model.PreviousScore, Model.CurrentScore, Model.CurrentTopScoreMetadata) = (Model.CurrentScore, 0, null);
        Model.NotifyChanges();
        return answer;
    }

    private static void Prepare(TopRunGroup group)
    {
        var id = AppManagers.Auth.GetUserId();
        var me = group.players.Find(player => player.uid == id);
        if (me == null) group.players.Add(me = new() { uid = id });
        (me.IsMe, group.Me) = (true, me);
        me.scores.current = Math.Max(me.scores.current, Model.CurrentScore);
        if (Model.CurrentTopScoreMetadata is { } metadata) me.Metadata = metadata;
        var number = 0; // in an order that stays, so that nobody changes their name
        foreach (var rival in group.players.Where(player => !player.IsMe).OrderBy(player => player.uid, StringComparer.Ordinal)) rival.FakeDataIndex = number++;
        group.SortPlayersByScore();
        if (Model.CurrentCountry == group.tournamentId && Model.StartDate == group.start) return;
        (Model.CurrentCountry, Model.StartDate) = (group.tournamentId, group.start);
        Model.NotifyChanges();
    }
}
