using MAVRO.Base.Json;

namespace MAVRO.Challenges.TopRun;

/// <summary>What the backend asks for each bracket: in this week, and in the one before.</summary>
public sealed class TopRunBracketDefinitions : IAfterDeserializeCallback
{
    public TopRunTournamentDefinition past = new();
    public TopRunTournamentDefinition current = new();

    public int CurrentCount => current.Count;
    public int PastCount => past.Count;

    void IAfterDeserializeCallback.AfterDeserialize() => (past, current) = (past ?? new(), current ?? new());

    public void Initialize()
    {
        past.Initialize();
        current.Initialize();
    }

    /// <inheritdoc cref="TopRunTournamentDefinition.GetBracketEntryCondition"/>
    public long GetCurrentBracketEntryCondition(string bracket, IReadOnlyList<string> sortedBrackets) => current.GetBracketEntryCondition(bracket, sortedBrackets);

    /// <inheritdoc cref="TopRunTournamentDefinition.GetBracketEntryCondition"/>
    public long GetPastBracketEntryCondition(string bracket, IReadOnlyList<string> sortedBrackets) => past.GetBracketEntryCondition(bracket, sortedBrackets);

    public bool IsBracketInCurrentTournament(string bracket) => current.IsBracketInTournament(bracket);
    public bool IsBracketInPastTournament(string bracket) => past.IsBracketInTournament(bracket);
    public int GetCurrentBracketMaxUsers(string bracket) => current.GetBracketMaxUsers(bracket);
    public int GetPastBracketMaxUsers(string bracket) => past.GetBracketMaxUsers(bracket);
}

public sealed class TopRunTournamentDefinition : IAfterDeserializeCallback
{
    public TopRunMatchmakingRules matchmaking = new();

    /// <summary>The score at which the next better bracket begins. 0: this one asks for none itself.</summary>
    public Dictionary<string, long>? bounds;

    public int Count => bounds?.Count ?? 0;

    void IAfterDeserializeCallback.AfterDeserialize() => matchmaking ??= new();

    /// <summary>A bracket with a limit takes part, also where nobody named a score for it.</summary>
    public void Initialize()
    {
        foreach (var bracket in matchmaking.bracketMaxUsers?.Keys ?? (IEnumerable<string>)[]) (bounds ??= []).TryAdd(bracket, 0);
    }

    public bool IsBracketInTournament(string bracket) => bounds?.ContainsKey(bracket) == true;

    /// <summary>How many get into it. 0: there is no limit.</summary>
    public int GetBracketMaxUsers(string bracket) => matchmaking.bracketMaxUsers?.GetValueOrDefault(bracket) ?? 0;

    /// <returns>The score that one needs.</returns>
    /// <param name="sortedBrackets">The worst first.</param>
    public long GetBracketEntryCondition(string bracket, IReadOnlyList<string> sortedBrackets)
    {
        var place = 0;
        while (place < sortedBrackets.Count && sortedBrackets[place] != bracket) place++;
        if (place < 1 || place == sortedBrackets.Count || BoundOf(bracket) == 0) return 0;
        return BoundOf(sortedBrackets[place - 1]);
    }

    private long BoundOf(string bracket) => bounds?.GetValueOrDefault(bracket) ?? 0;
}

public sealed class TopRunMatchmakingRules
{
    public Dictionary<string, int>? bracketMaxUsers = [];
}
