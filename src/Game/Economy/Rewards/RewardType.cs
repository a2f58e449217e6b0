namespace MAVRO.Economy.Rewards;

/// <summary>Game data keeps the names.</summary>
public enum RewardType { Default, LootBox, Currency, Character, Trophy, Hoverboard, City, Upgrade, Powerup, SeasonHuntToken, ScoreMultiplier }
