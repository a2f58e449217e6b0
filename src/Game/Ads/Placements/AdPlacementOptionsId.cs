/*
 * Gives the ids of advert places a type of their own, compared by their text because it is a
 * record. AdPlacementsManager.GetAdPlacementData matches Value against the ID in the game data
 * with ==, so spelling and case must agree with the data. An id without data finds null, which
 * IsAdPlacementCapped treats as capped.
 */
namespace MAVRO.Ads.Placements;

/// <summary>A place where the player may ask for a film. These are the ones that code knows.</summary>
public sealed record AdPlacementOptionsId(string? Value)
{
    public static readonly AdPlacementOptionsId DailyVideoID = new("dailyVideo"), CoinKingID = new("coinKing"), FreeCoinsID = new("freeCoins"), FreeLootBoxID = new("freeLootBox");
    public static readonly AdPlacementOptionsId ReviveWithAdsID = new("reviveWithAds"), ExtraTimeForAd = new("extraTimeForAd");
    public static readonly AdPlacementOptionsId NeedHoverBoardsID = new("needHoverBoards"), NeedHeadStartID = new("needHeadStart"), NeedScoreBoosterID = new("needScoreBooster");
    public static readonly AdPlacementOptionsId RewardDoublerID = new("rewardDoubler"), RewardTriplerID = new("rewardTripler");
    /// <summary>
    /// GetAdPlacementForMultiplier stops at the last of the four multiplier ids: index 2 gives
    /// rewardQuadrupler, index 3 and index 7 both give rewardMultiplierFiveAndHigher.
    /// </summary>
    public static readonly AdPlacementOptionsId RewardQuadruplerID = new("rewardQuadrupler"), RewardMultiplierFiveAndHigher = new("rewardMultiplierFiveAndHigher");
    public static readonly AdPlacementOptionsId ChallengeRewardID = new("challengeReward"), ChallengeRewardDoublerID = new("challengeRewardDoubler");
    public static readonly AdPlacementOptionsId MissedCalendarRewardID = new("missedCalendarReward");
    public static readonly AdPlacementOptionsId SkipMissionID = new("skipMission"), SkipCharacterID = new("skipCharacter"), SkipCharacterCooldown = new("skipCharacterCooldown");
    public static readonly AdPlacementOptionsId GachaBoxDuplicationID = new("gachaBoxDuplication"), WorldMapTryCityID = new("worldMapTryCity"), FlashDealsDefault = new("flashDealsDefault");

    /// <summary>
    /// Tells that there is text, not that the game data knows the place.
    /// </summary>
    public bool IsValid => !string.IsNullOrEmpty(Value);

    public override string ToString() => Value ?? "";
}
