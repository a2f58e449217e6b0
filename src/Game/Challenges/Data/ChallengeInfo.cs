using MAVRO.App;
using MAVRO.App.Scenes;

namespace MAVRO.Challenges.Data;

/// <summary>The challenge that is played in a scene.</summary>
public sealed class ChallengeInfo(ChallengeInstanceData? challenge) : DefaultSceneInfo
{
    public const string Daily = "dailyChallenge";

    public ChallengeInstanceData? Challenge { get; set; } = challenge;

    /// <summary>A way to play may bring its own.</summary>
    public ChallengeUIDataProvider ChallengeUIDataProvider { get; set; } = new(challenge);

    /// <summary>Without a challenge if there is none of that name.</summary>
    public static ChallengeInfo FromName(string id) => new(AppManagers.Challenges.GetChallenge(id));
    public static ChallengeInfo FromNothing() => new(null);
    public static ChallengeInfo FromChallenge(ChallengeInstanceData challenge) => new(challenge);
}

public static class ChallengeInfoExtensions
{
    public static bool HasChallenge(this ChallengeInfo? info) => info?.Challenge != null;
    public static ChallengeInstanceData? GetChallenge(this ChallengeInfo? info) => info?.Challenge;
    public static string? GetChallengeId(this ChallengeInfo? info) => info?.Challenge?.ChallengeID;
    public static bool HasNonDefaultChallenge(this ChallengeInfo? info) => info?.Challenge is { Default: false };

    /// <summary>It was made anew while its scene is loaded.</summary>
    public static void TrySetNewChallenge(this ChallengeInfo? info, string id, ChallengeInstanceData? challenge)
    {
        if (info != null && (info.Challenge == null || info.Challenge.ChallengeID == id)) info.Challenge = challenge;
    }

    /// <summary>It is the one that everybody plays at home.</summary>
    public static bool HasDefaultChallenge(this ChallengeInfo? info) => info?.Challenge is { Default: true };
}
