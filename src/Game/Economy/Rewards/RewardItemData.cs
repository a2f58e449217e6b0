using MAVRO.Core.Json;

namespace MAVRO.Economy.Rewards;

/// <summary>Game data keeps the names.</summary>
public enum RewardType { Default, LootBox, Currency, Character, Trophy, Hoverboard, City, Upgrade, Powerup, SeasonHuntToken, ScoreMultiplier }

/// <summary>One thing that the game gives the player.</summary>
public sealed class RewardItemData
{
    [SerializedAs("type"), EnumAsString, IgnoreIfDefault] public RewardType Type;

    /// <summary>What is given: a currency, a box, a character with its outfit, as the type has it.</summary>
    [SerializedAs("id")] public string? ID;
    [SerializedAs("value")] public int Value = 1;

    /// <summary>For show: how often the amount was multiplied.</summary>
    [SerializedAs("multiplier"), IgnoreIfDefault] public int Multiplier;
    [SerializedAs("claimed"), IgnoreIfDefault] public bool Claimed;

    public RewardOrigin RewardOrigin { get; set; }
}
