/*
 * Builds the arguments that fill the objective banner and the revive screen of a challenge run.
 * The base class formats the score, while the timed subclass takes the base banner, adds the total
 * time to it, and pairs the revive score with the seconds still left. Both banners get their
 * number from GetTargetScore.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Run.GameModes;

namespace MAVRO.Challenges.Data;

/// <summary>What the texts about a challenge that is being played are filled with.</summary>
public class ChallengeUIDataProvider(ChallengeInstanceData? instanceData)
{
    public virtual string[] GetObjectiveBannerArguments(int requiredScore) => [AppManagers.Localization.FormatNumber(GetTargetScore(requiredScore))];
    public virtual string[] GetReviveScreenArguments(int scoreDifference) => [scoreDifference.ToShortenNumber()];

    /// <summary>What is left to do in this run.</summary>
    public int GetTargetScore(int requiredScore)
    {
        // Without instance data this returns too, as null is not Sum, so the lines below can rely
        // on it.
        if (instanceData?.SuccessBehaviour != ChallengeSuccessBehaviour.Sum) return requiredScore;
        // The manager's instance goes before the one passed in. With 5000 required and 3200
        // collected, 1800 are left.
        var left = requiredScore - (AppManagers.Challenges.GetChallenge(instanceData.ChallengeID) ?? instanceData).CurrentScore;
        if (left > 0) return (int)left;
        AppLegacyLoggers.Instance.UI.Error("We're past the last tier's score! The Objective banner shouldn't appear");
        return 0;
    }
}

/// <summary>For runs against the clock, whose texts also name a time.</summary>
public sealed class TLRChallengeUIDataProvider(ChallengeInstanceData? instanceData, float totalSeconds) : ChallengeUIDataProvider(instanceData)
{
    public override string[] GetObjectiveBannerArguments(int requiredScore) => [.. base.GetObjectiveBannerArguments(requiredScore), Format(totalSeconds)];
    public override string[] GetReviveScreenArguments(int scoreDifference) =>
        [AppManagers.Localization.FormatNumber(scoreDifference), Format(AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()?.TimeLeft ?? 0)];

    /// <summary>
    /// Fractions of a second are cut off, not rounded: 90.7 becomes "1:30".
    /// </summary>
    private static string Format(float seconds) => TimeSpan.FromSeconds(seconds).ToString(@"m\:ss", System.Globalization.CultureInfo.InvariantCulture);
}
