using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;

namespace MAVRO.Challenges.Data;

/// <summary>The few players whom one competes with in a challenge.</summary>
public sealed class ChallengeGroup : IAfterDeserializeCallback
{
    [SerializedAs("start")] public DateTime Start;
    [SerializedAs("end")] public DateTime End;
    [SerializedAs("players")] public List<ChallengeMetaPlayer>? Players;

    /// <summary>So long a group is shown before it is asked for again.</summary>
    public static TimeSpan GroupUpdateMinTime { get; } = TimeSpan.FromMinutes(5);

    /// <summary>The one of them who plays here.</summary>
    public ChallengeMetaPlayer? Me { get; set; }
    public DateTime FetchTime { get; set; }

    public bool HasExpired(DateTime now) => now >= End;
    public bool NeedsRefresh(DateTime now) => now >= FetchTime + GroupUpdateMinTime;

    /// <summary>It is fresh, and of the player who is signed in now.</summary>
    public bool HasCachedUsers() => Players is { Count: > 0 } && !HasExpired(AppCore.Time.ServerTime) && !NeedsRefresh(AppCore.Time.ClientTime) && Me?.uid == AppManagers.Auth.GetUserId();

    void IAfterDeserializeCallback.AfterDeserialize() => Players?.RemoveAll(player => player == null);
}

public sealed class ChallengeMetaPlayer : MetaPlayer
{
    [SerializedAs("matchmakingValue")] public int MatchmakingValue;

    /// <summary>Taken out of the metadata once.</summary>
    public SafeLong Score { get; private set; }

    public void CacheScore() => Score = GetScore();

    public override void SetScore(long score)
    {
        base.SetScore(score);
        Score = score;
    }
}
