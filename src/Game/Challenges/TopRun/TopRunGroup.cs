using MAVRO.Accounts.Friends;
using MAVRO.App.Core;
using MAVRO.Base.Json;

namespace MAVRO.Challenges.TopRun;

/// <summary>The players of one country who compete in the weekly tournament.</summary>
public sealed class TopRunGroup : IAfterDeserializeCallback
{
    public int week;
    public DateTime start, end;

    /// <summary>The code of the country.</summary>
    public string? tournamentId;
    public string? currentTournamentId;

    /// <summary>The best first.</summary>
    public List<TournamentMetaPlayer> players = [];

    /// <summary>The one of them who plays here.</summary>
    public TournamentMetaPlayer? Me { get; set; }

    /// <summary>The player has done better than the backend knows.</summary>
    public bool ShouldUpdateRemoteScore { get; set; }

    public bool HasExpired => AppCore.Time.ServerTime > end;

    void IAfterDeserializeCallback.AfterDeserialize() => players = [.. (players ?? []).Where(player => player != null)];

    public void SortPlayersByScore() => players = [.. players.OrderByDescending(player => player.GetScore())];
}

public sealed class TournamentScoreSet
{
    /// <summary>Of this week and of the last.</summary>
    public long current, past;
}

/// <summary>Somebody in the tournament.</summary>
public sealed class TournamentMetaPlayer : MetaPlayer
{
    public TournamentScoreSet scores = new();

    public override long GetScore() => scores.current;

    /// <summary>With what the score was made.</summary>
    public void SetScoreMetadata(int multiplier, string? character, string? board)
    {
        SetData(MultiplierKey, multiplier.ToString(System.Globalization.CultureInfo.InvariantCulture));
        SetData(CharacterKey, character);
        SetData(BoardKey, board);
    }
}
