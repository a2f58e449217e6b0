using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Rewards;

/// <summary>Game data keeps the names.</summary>
public enum RewardType { Default, LootBox, Currency, Character, Trophy, Hoverboard, City, Upgrade, Powerup, SeasonHuntToken, ScoreMultiplier }

/// <summary>One thing that the game gives the player.</summary>
public sealed class RewardItemData
{
    [SerializedAs("type"), EnumAsString, IgnoreIfDefault] public RewardType Type;

    /// <summary>What is given: a currency, a box, a character with its outfit, as the type has it.</summary>
    [SerializedAs("id")] public string? ID;
    [SerializedAs("value"), MinimumValue(0)] public int Value = 1;

    /// <summary>For show: how often the amount was multiplied.</summary>
    [SerializedAs("multiplier"), IgnoreIfDefault] public int Multiplier;
    [SerializedAs("claimed"), IgnoreIfDefault] public bool Claimed;

    public RewardOrigin RewardOrigin { get; set; }

    /// <summary>Can be given again and again.</summary>
    public bool IsConsumable => RewardKind.Of(Type).IsConsumable;
    public bool IsCurrency => Type == RewardType.Currency;
    public bool IsCharacter => Type == RewardType.Character;
    public bool IsBoard => Type == RewardType.Hoverboard;

    /// <summary>Screens let it fly to its counter.</summary>
    public bool HasFlyingFeedback => Type is RewardType.Currency or RewardType.SeasonHuntToken;

    public CurrencyType GetCurrencyType() => IsCurrency ? Currency.ToCurrency(ID) : CurrencyType.None;
    public CharacterOutfitIdentifier GetCharacterOutfitId() => CharacterOutfitIdentifier.FromID(ID!);
    public BoardUpgradeIdentifier GetBoardUpgradeId() => BoardUpgradeIdentifier.FromID(ID!);

    /// <summary>Not yet claimed.</summary>
    public RewardItemData Clone() => new() { Type = Type, ID = ID, Value = Value, Multiplier = Multiplier, RewardOrigin = RewardOrigin };

    /// <summary>As much of the same.</summary>
    public bool MatchesContent(RewardItemData other) => Type == other.Type && Value == other.Value && Type switch
    {
        RewardType.Hoverboard => GetBoardUpgradeId().Equals(other.GetBoardUpgradeId()),
        RewardType.Character => GetCharacterOutfitId().Equals(other.GetCharacterOutfitId()),
        _ => ID == other.ID
    };
}
