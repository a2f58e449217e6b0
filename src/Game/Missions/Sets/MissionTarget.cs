/*
 * Names what can be counted, so that event handlers can report an amount and each mission can pick
 * out its own.
 */
namespace MAVRO.Missions.Sets;

/// <summary>What a mission counts. Files keep the numbers.</summary>
public enum MissionTarget
{
    /// <summary>
    /// Numbers follow the order, None being 0 and BeatHighScore 1, so a name put in between shifts
    /// those after it.
    /// </summary>
    None, BeatHighScore, BuyMysteryBox, BoardTrain, CollectCoins, CollectHeadstarts, CollectHoverboards, CollectKeys, CollectScore, CollectScoreBoosters,
    CompleteWords, DodgeBarriers, Jump, JumpTrains, LoseBefore, PickupCoins, PickupJetpacks, PickupKeys, PickupMagnets, PickupMysteryBoxes,
    PickupPogoSticks, PickupPowerups, PickupScoreMultiplers, PickupSpringShoes, PickupWordTokens, Roll, SkipMissions,
    SpendCoins, SpendHeadstarts, SpendHoverboards, SpendKeys, SpendScoreBoosters, StayInLane,
    StumbleIntoBarriers, StumbleIntoBushes, StumbleIntoLights, StumbleIntoTrains, DailyChallengeClaim, DailyChallengeComplete
}
