using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;

namespace MAVRO.Challenges.TopRun;

/// <summary>The players of one country who compete in the weekly tournament, and who of them is in which bracket.</summary>
public sealed class TopRunGroup : IAfterDeserializeCallback
{
    private string[] _sortedPastBracketIds = [];

    public int week;
    public int pastWeek;

    /// <summary>The first moment that counts, and the first that doesn't.</summary>
    public DateTime start, end;

    /// <summary>The code of the country.</summary>
    public string? tournamentId;
    public string? currentTournamentId;
    public TopRunBracketDefinitions brackets = new();

    /// <summary>The best first, once the brackets are known.</summary>
    public List<TournamentMetaPlayer> players = [];

    /// <summary>What each bracket brings.</summary>
    [NotSerialized] public Dictionary<string, RewardItemData[]> rewards = [];

    /// <summary>The one of them who plays here.</summary>
    public TournamentMetaPlayer? Me { get; set; }

    /// <summary>The player has done better than the backend knows.</summary>
    public bool ShouldUpdateRemoteScore { get; set; }

    /// <summary>The brackets of this week, the worst first.</summary>
    public string[] SortedBracketIds { get; private set; } = [];

    public bool HasExpired => AppCore.Time.ServerTime > end;
    public TimeSpan TimeLeft => end - AppCore.Time.ServerTime;

    /// <summary>Of the player here. The best has 1.</summary>
    public int MyRank => players.FindIndex(static player => player.IsMe) + 1;

    void IAfterDeserializeCallback.AfterDeserialize() => (players, brackets) = ([.. (players ?? []).Where(player => player != null)], brackets ?? new());

    public bool IsDateWithinTournament(DateTime date) => start <= date && date < end;

    /// <summary>Only those brackets count that the game data and the backend both know.</summary>
    public void Initialize(TopRunBracketData[] bracketData)
    {
        brackets.Initialize();
        string[] sorted = [.. bracketData.OrderBy(bracket => bracket.SortingOrder).Select(bracket => bracket.Bracket)];
        SortedBracketIds = Array.FindAll(sorted, brackets.IsBracketInCurrentTournament);
        _sortedPastBracketIds = Array.FindAll(sorted, brackets.IsBracketInPastTournament);
    }

    public void SortPlayersByScore() => players = [.. players.OrderByDescending(player => player.scores.current).ThenBy(player => player.uid, StringComparer.Ordinal)];
    public void SortPlayersByUid() => players = [.. players.OrderBy(player => player.uid, StringComparer.InvariantCulture)];
    public static List<TournamentMetaPlayer> SortPlayersByPastScore(IEnumerable<TournamentMetaPlayer> list) =>
        [.. list.OrderByDescending(player => player.scores.past).ThenBy(player => player.uid, StringComparer.Ordinal)];

    public void ReevaluateBrackets()
    {
        SortPlayersByScore();
        EvaluateBrackets(players, SortedBracketIds, brackets.current, static player => player.scores.current, static (player, bracket) => player.CurrentBracket = bracket);
    }

    /// <summary>For the medals of last week.</summary>
    public void EvaluatePastBrackets() =>
        EvaluateBrackets(
            SortPlayersByPastScore(players), _sortedPastBracketIds, brackets.past,
            static player => player.scores.past, static (player, bracket) => player.PastBracket = bracket);

    /// <summary>From the best player and the best bracket down: who doesn't get into one, and everybody after them, tries the next.</summary>
    public static void EvaluateBrackets(
        IEnumerable<TournamentMetaPlayer> sortedPlayers, IReadOnlyList<string> sortedBrackets, TopRunTournamentDefinition definition,
        Func<TournamentMetaPlayer, long> getScore, Action<TournamentMetaPlayer, string> setBracket)
    {
        var (current, placed) = (sortedBrackets.Count - 1, 0);
        foreach (var player in sortedPlayers)
        {
            var score = getScore(player);
            for (var i = current; i >= 0; i--, placed = 0)
            {
                var (bracket, most) = (sortedBrackets[i], definition.GetBracketMaxUsers(sortedBrackets[i]));
                if (score <= 0 && i > 0 || score < definition.GetBracketEntryCondition(bracket, sortedBrackets) || most > 0 && placed >= most) continue;
                setBracket(player, bracket);
                (current, placed) = (i, placed + 1);
                break;
            }
        }
    }

    /// <summary>The nearest who is ahead of such a run. None for the best.</summary>
    public TournamentMetaPlayer? GetNextMilestone(long runScore) => players.Where(player => !player.IsMe && player.scores.current > runScore).MinBy(player => player.scores.current);

    public bool TryGetBracketRewards(string? bracket, out RewardItemData[] found)
    {
        found = rewards.GetValueOrDefault(bracket ?? "") ?? [];
        return rewards.ContainsKey(bracket ?? "");
    }

    public long GetCurrentBracketEntryCondition(string bracket) => brackets.GetCurrentBracketEntryCondition(bracket, SortedBracketIds);
    public int GetCurrentBracketMaxUsers(string bracket) => brackets.GetCurrentBracketMaxUsers(bracket);

    /// <summary>How many win this medal or a better one. 0: there is no limit.</summary>
    public int GetPlacesDownTo(string bracket)
    {
        var places = 0;
        for (var i = SortedBracketIds.Length - 1; i >= 0; i--)
        {
            if (GetCurrentBracketMaxUsers(SortedBracketIds[i]) is not (> 0 and var most)) return 0;
            places += most;
            if (SortedBracketIds[i] == bracket) return places;
        }
        return 0;
    }
}
