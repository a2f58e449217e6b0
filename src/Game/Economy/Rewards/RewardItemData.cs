namespace MAVRO.Economy.Rewards;

public enum RewardType { Default, LootBox, Currency, Character, Trophy, Hoverboard, City, Upgrade, Powerup, SeasonHuntToken, ScoreMultiplier }

/// <summary>One thing that the game gives the player.</summary>
public sealed class RewardItemData
{
    public RewardType Type;

    /// <summary>What is given: a currency, a box, a character with its outfit, as the type has it.</summary>
    public string? ID;
    public int Value = 1;

    /// <summary>For show: how often the amount was multiplied.</summary>
    public int Multiplier;
    public bool Claimed;

    public RewardOrigin RewardOrigin { get; set; }
}
