using System.Net;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges.TopRun;

public enum TopRunStatus { Default, Refreshing, Ready }

/// <summary>How far the week of a group is.</summary>
public enum TopRunGroupStatus { Default, Active, Expired, Unclaimed, Claimed }

/// <summary>The weekly tournament: the player's best run of the week beside those of some rivals. This half knows the group; the other one counts runs and pays.</summary>
public partial class TopRunManager
{
    public const string FallbackCountry = "cz", ProgressProviderKey = "TopRunManagerProvider";

    /// <summary>So long after its end a tournament still takes what was run before.</summary>
    public const int ExpirationBufferSeconds = 30;

    public static readonly TimeSpan RequestRetryMinTime = TimeSpan.FromSeconds(5);

    private readonly TopRunService _service = new();
    private readonly TopRunClaimedEvent _claimed = new();
    private readonly Log _logger = new(LogChannels.Engine("TopRunManager", LogLevel.Error));
    private DateTime _nextUpdate, _lastCreateAttempt;
    private Task<bool>? _fetch;

    public TopRunManager()
    {
        RequirementsFactory.Add<RequirementHasTopRunRewards>(RequirementType.HasTopRunRewards);
        RequirementsFactory.Add(RequirementType.HoursFromTopRunEnd, static data => new RequirementHoursFromTopRunEnd(data));
    }

    public ListenerList<Action> OnTopRunStatusChanged { get; } = new();

    /// <summary>None before the backend has told of one.</summary>
    public TopRunGroup? ActiveTopRun { get; private set; }
    public TopRunStatus Status { get; private set; }
    public TopRunData TopRunData => GameDataManager.Instance.TopRun ?? new();

    /// <summary>The code of the country that the player runs for. Who never chose one runs for their own.</summary>
    public string CurrentCountry
    {
        get
        {
            if (Model.CurrentCountry is { Length: > 0 } country) return country;
            return Model.CurrentCountry = FindCountry(AppManagers.Profiles.Current.DataConsent.Region) ?? FallbackCountry;
        }
    }

    private bool IsFetching => _fetch is { IsCompleted: false };

    private static TopRunModel Model => AppManagers.Profiles.Current.TopRun;

    private static TopRunScoreMetadata CurrentScoreMetadata =>
        new(AppManagers.ScoreMultiplier.BaseMultiplier, AppManagers.Characters.SelectedCharacter.Character, AppManagers.Boards.SelectedBoard);

    public void Initialize() => ProgressTracker.RegisterProgressProvider(this);

    /// <summary>From the next tournament on. The same one once more takes the choice back.</summary>
    public void SetWantedCountry(string? country)
    {
        if (FindCountry(country) is { } known) Model.SetNextCountry(known);
        else EngineLog.Warning("Trying to set invalid top run country: " + country);
    }

    /// <returns>The key of it.</returns>
    public string GetBracketName(string? bracket) => Array.Find(TopRunData.Rules.Brackets, data => data.Bracket == bracket)?.Name ?? "";

    /// <summary>A group that is over and paid for is asked for again and again, until there is another one.</summary>
    public bool ShouldUpdateTopRun()
    {
        if (ActiveTopRun == null || AppCore.Time.ClientTime >= _nextUpdate) return true;
        if (!ActiveTopRun.HasExpired || Model.HasUnclaimedReward) return false;
        return AppCore.Time.ClientTime > _lastCreateAttempt + RequestRetryMinTime;
    }

    /// <returns>Whether there is a tournament. Those who ask while it is being fetched share the answer.</returns>
    public async Task<bool> FetchAndSetTournamentAsync(bool forceUpdate)
    {
        if (!AppCore.Network.IsAvailable) return false;
        if (!IsFetching && !forceUpdate && !ShouldUpdateTopRun()) return ActiveTopRun != null;
        return await Share(async () => await SetTournamentAsync(await FetchTournamentAsync()));
    }

    public TopRunGroupStatus GetGroupStatus(TopRunGroup? group)
    {
        if (group is not { HasExpired: true }) return group == null ? TopRunGroupStatus.Default : TopRunGroupStatus.Active;
        if (Model.HasUnclaimedReward) return TopRunGroupStatus.Unclaimed;
        return Model.LastClaimedStartDate == group.start ? TopRunGroupStatus.Claimed : TopRunGroupStatus.Expired;
    }

    private string? FindCountry(string? country) =>
        string.IsNullOrEmpty(country) ? null : Array.Find(TopRunData.Countries, known => known.Equals(country, StringComparison.OrdinalIgnoreCase));

    /// <summary>One at a time, or an older answer could take the place of a newer one.</summary>
    private Task<bool> Share(Func<Task<bool>> ask) => IsFetching ? _fetch! : _fetch = Ask(ask);

    /// <summary>Whatever happens, nobody waits for ever.</summary>
    private async Task<bool> Ask(Func<Task<bool>> ask)
    {
        SetStatus(TopRunStatus.Refreshing);
        try { return await ask(); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("The tournament could not be fetched", e);
            return false;
        }
        finally { SetStatus(TopRunStatus.Ready); }
    }

    private void SetStatus(TopRunStatus status)
    {
        if (Status == status) return;
        Status = status;
        OnTopRunStatusChanged.Raise();
    }

    private Task<TournamentResponse> FetchTournamentAsync()
    {
        _nextUpdate = AppCore.Time.ClientTime.AddSeconds(TopRunData.UpdateFrequency);
        return _service.GetTournamentGroup();
    }

    private async Task<bool> SetTournamentAsync(TournamentResponse response)
    {
        var group = response.group;
        if ((int)response.StatusCode > 499) _logger.ErrorFormat(" Tournament response failed. Status Code: {0} - Error: {1}", (int)response.StatusCode, response.error);
        if (response.StatusCode == HttpStatusCode.PreconditionFailed)
        {
            ActiveTopRun?.end = ActiveTopRun.end.AddSeconds(ExpirationBufferSeconds); // it is being counted
            return ActiveTopRun != null;
        }
        if (response.StatusCode == HttpStatusCode.NotFound) group = await CreateTournamentAsync();
        else if (group == null || !response.IsSuccess)
        {
            _logger.ErrorFormat(" Unexpected top run error. Status Code: {0} - Error: {1}", (int)response.StatusCode, response.error);
            return false;
        }
        if (group != null && !Model.StartDate.IsNever() && Model.StartDate < group.start) BeginAnew(); // the answer that told of it was lost
        var status = GetGroupStatus(group);
        _logger.InfoFormat("Group status is {0}", status);
        switch (status)
        {
            case TopRunGroupStatus.Active:
                if (Model.HasUnclaimedReward) Model.SetHasUnclaimedReward(false);
                CheckUnsubmittedScore(group!);
                break;
            case TopRunGroupStatus.Expired:
                Model.SetHasUnclaimedReward(true);
                if (Counts(group!)) Model.ApplyUnsubmittedScore(); // run while nobody could be told
                break;
            case TopRunGroupStatus.Claimed when await AppManagers.Profiles.WhenSaved(): group = await CreateTournamentAsync() ?? group; break;
        }
        ProcessTopRunGroup(group);
        SetActiveTopRunGroup(group);
        return group != null;
    }

    /// <summary>The end of the old week for the backend, too: what that has brought must be safe on the disk by then.</summary>
    private async Task<TopRunGroup?> CreateTournamentAsync()
    {
        if (AppCore.Time.ClientTime <= _lastCreateAttempt + RequestRetryMinTime && AppCore.Time.ClientTime >= _lastCreateAttempt)
        {
            await Task.Yield();
            return null;
        }
        var country = Model.NextCountry is { Length: > 0 } next ? next : CurrentCountry;
        var response = await _service.CreateTournamentGroup(new() { tournamentId = country, gamedataHash = GameDataManager.Instance.GamedataHash });
        _lastCreateAttempt = AppCore.Time.ClientTime;
        if (response.StatusCode == HttpStatusCode.Conflict) _logger.Warning("Client thought that there was no active tournament and server disagreed");
        if (response is not { IsSuccess: true, group: { } group })
        {
            _logger.ErrorFormat(" Tournament response failed while creating a tournament group. Status Code: {0} - Error: {1}", (int)response.StatusCode, response.error);
            return null;
        }
        BeginAnew();
        CheckUnsubmittedScore(group);
        return group;
    }

    private static void BeginAnew()
    {
        Model.Reset();
        Model.SwapCountry();
    }

    /// <summary>Makes of what the backend sent what the player sees.</summary>
    private void ProcessTopRunGroup(TopRunGroup? group)
    {
        if (group == null) return;
        group.Initialize(TopRunData.Rules.Brackets);
        FindMe(group);
        group.end = group.end.AddSeconds(ExpirationBufferSeconds).RoundUp(TimeSpan.FromMinutes(1));
        group.SortPlayersByUid();
        var number = 0; // in an order that stays, so that nobody changes their name
        foreach (var player in group.players)
            if (!player.IsMe) player.FakeDataIndex = number++;
        group.pastWeek = group.week > 1 ? group.week - 1 : 52;
        group.rewards = TopRunData.Rules.Brackets.ToDictionary(
            bracket => bracket.Bracket,
            bracket => Array.ConvertAll(bracket.Rewards, reward => AppManagers.Rewards.GetAvailableReward(reward).Clone()));
        TakeOwnScores(group);
        group.ReevaluateBrackets();
        group.EvaluatePastBrackets();
        if (!string.IsNullOrEmpty(Model.PreviousBracket)) group.Me!.PastBracket = Model.PreviousBracket; // what was really won
    }

    private void FindMe(TopRunGroup group)
    {
        var uid = AppManagers.Auth.GetUserId();
        var me = group.players.Find(player => player.uid == uid);
        if (me == null)
        {
            _logger.WarningFormat("No player with my UID present in top run group. Uid {0}", uid);
            group.players.Add(me = new() { uid = uid, scores = { current = Model.CurrentScore.Value } });
            me.SetScoreMetadata(CurrentScoreMetadata);
        }
        else if (string.IsNullOrEmpty(me.GetCharacterId())) me.SetIfNotExist(CurrentScoreMetadata);
        (me.IsMe, group.Me) = (true, me);
    }

    /// <summary>The backend may not have heard of the best run yet.</summary>
    private void TakeOwnScores(TopRunGroup group)
    {
        var me = group.Me!;
        if (me.scores.current < Model.CurrentScore.Value && (ActiveTopRun?.Me is not { } known || known.uid == me.uid))
        {
            me.scores.current = Model.CurrentScore.Value;
            me.Metadata = Model.CurrentTopScoreMetadata ?? me.Metadata;
            group.ShouldUpdateRemoteScore = true;
        }
        me.scores.past = Math.Max(me.scores.past, Model.PreviousScore.Value);
    }

    private void SetActiveTopRunGroup(TopRunGroup? group)
    {
        if (group != null)
        {
            group.Me!.scores.current = Model.CurrentScore.Value;
            group.ReevaluateBrackets();
            if (Model.StartDate != group.start) Model.SetStartDate(group.start);
            if (Model.CurrentCountry != group.tournamentId) Model.ReplaceCountry(group.tournamentId);
        }
        ActiveTopRun = group;
    }
}
