namespace MAVRO.Challenges.TopRun;

/// <summary>The players of one country who compete in the weekly tournament.</summary>
public sealed class TopRunGroup
{
    public int week;
    public DateTime start, end;

    /// <summary>The code of the country.</summary>
    public string? tournamentId;
    public string? currentTournamentId;
}
