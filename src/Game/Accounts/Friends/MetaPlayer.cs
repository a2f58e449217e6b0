using MAVRO.App;
using MAVRO.Base.Json;

namespace MAVRO.Accounts.Friends;

/// <summary>A player as others see one in lists.</summary>
public class MetaPlayer : BaseMetaPlayer
{
    public const string MultiplierKey = "multiplier", CharacterKey = "character", BoardKey = "board";

    [SerializedAs("name")] public string? Name;
    [SerializedAs("picture")] public string? ProfilePictureUrl;
    [SerializedAs("uid")] public string? uid;

    /// <summary>The one who plays here.</summary>
    public bool IsMe { get; set; }

    /// <summary>Picks a name for who has none.</summary>
    public int FakeDataIndex { get; set; }

    /// <summary>The player's own may have changed since.</summary>
    public string? GetProfilePictureUrl() => IsMe ? AppManagers.Profiles.Current.Identity.ProfilePictureUrl : ProfilePictureUrl;

    public string GetProfilePictureId() => $"{uid}_profile_picture";
}

public class LeaderboardMetaPlayer : MetaPlayer
{
    public long Highscore { get; set; }

    public override long GetScore() => Highscore;
}

/// <summary>Somebody from the town, for players without friends here.</summary>
public sealed class DefaultLeaderboardMetaPlayer : LeaderboardMetaPlayer;
