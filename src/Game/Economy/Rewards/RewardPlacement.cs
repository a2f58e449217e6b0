/*
 * Handed to the reward screens to say in which flow a reward is shown, while RewardOrigin records
 * how the player came by it.
 */
namespace MAVRO.Economy.Rewards;

/// <summary>The flow that a reward comes from.</summary>
public enum RewardPlacement
{
    Default, OpenLootbox, EndRun, CharactersScreen, BoardsScreen, AchievementsScreen, DailyEventPopup, Store, NotEnoughCoinsOrKeys, NotEnoughEventCoins,
    SeasonHuntRewards, CharacterEventRewards, TopRunResult, NotEnoughOtherCurrency, CharacterTokenPurchase, ChallengeRewards, CrossPromotion,
}
