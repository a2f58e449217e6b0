namespace MAVRO.Ads.Placements;

/// <summary>The places for adverts that code knows.</summary>
public static class AdPlacementOptionsId
{
    public const string ReviveWithAdsID = "reviveWithAds", DailyVideoID = "dailyVideo", CoinKingID = "coinKing", ExtraTimeForAd = "extraTimeForAd", FreeCoinsID = "freeCoins", SkipCharacterID = "skipCharacter";
    public const string NeedHoverBoardsID = "needHoverBoards", NeedHeadStartID = "needHeadStart", NeedScoreBoosterID = "needScoreBooster";
    public const string RewardDoublerID = "rewardDoubler", RewardTriplerID = "rewardTripler", RewardQuadruplerID = "rewardQuadrupler", RewardMultiplierFiveAndHigher = "rewardMultiplierFiveAndHigher";
    public const string ChallengeRewardID = "challengeReward", ChallengeRewardDoublerID = "challengeRewardDoubler";
}
