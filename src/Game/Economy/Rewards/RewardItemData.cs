using System.Collections.Frozen;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Rewards;

/// <summary>One thing that the game gives the player.</summary>
public sealed class RewardItemData
{
    /// <summary>Files name a type by its word or by its number.</summary>
    private static readonly FrozenDictionary<string, RewardType> _types = Enum.GetValues<RewardType>()
        .SelectMany(static type => (KeyValuePair<string, RewardType>[])[new($"{type}", type), new($"{type:D}", type)])
        .ToFrozenDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>The name of <see cref="Type"/>. One that this version doesn't know stays as it is, for the next.</summary>
    [SerializedAs("type"), IgnoreIfDefault] public string? TypeName;

    /// <summary>What is given: a currency, a box, a character with its outfit, as the type has it.</summary>
    [SerializedAs("id")] public string? ID;
    [SerializedAs("value"), MinimumValue(0)] public int Value = 1;

    /// <summary>For show: how often the amount was multiplied.</summary>
    [SerializedAs("multiplier"), IgnoreIfDefault, MinimumValue(0)] public int Multiplier;
    [SerializedAs("claimed"), IgnoreIfDefault] public bool Claimed;

    public RewardOrigin RewardOrigin { get; set; }

    public RewardType Type
    {
        get => TypeName == null ? RewardType.Default : _types.GetValueOrDefault(TypeName);
        set => TypeName = value == RewardType.Default ? null : Enum.GetName(value);
    }

    /// <summary>This version can give it.</summary>
    public bool IsKnown
    {
        get
        {
            if (TypeName != null && !_types.ContainsKey(TypeName)) return false;
            if (RewardKind.Find(Type) is not { } kind) return true;
            return (ID != null || kind.Named == null) && kind.Knows(this);
        }
    }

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

    /// <summary>A copy that nobody has claimed yet.</summary>
    public RewardItemData Clone() => new() { TypeName = TypeName, ID = ID, Value = Value, Multiplier = Multiplier, RewardOrigin = RewardOrigin };

    /// <summary>As much of the same.</summary>
    public bool MatchesContent(RewardItemData other) => Type == other.Type && Value == other.Value && Type switch
    {
        RewardType.Hoverboard => GetBoardUpgradeId().Equals(other.GetBoardUpgradeId()),
        RewardType.Character => GetCharacterOutfitId().Equals(other.GetCharacterOutfitId()),
        _ => ID == other.ID
    };
}
