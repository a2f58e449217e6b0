using MAVRO.App;

namespace MAVRO.Economy.Rewards;

/// <summary>
/// One type of reward: how the player gets it, has it, and what it is called. The manager that keeps such things adds it in its constructor,
/// and rewards, shop and game data know it: <c>RewardKind.Add(RewardType.Trophy, new() { Give = … })</c>.
/// </summary>
public sealed class RewardKind
{
    private static readonly Dictionary<RewardType, RewardKind> _kinds = [];
    private static readonly RewardKind _unknown = new() { Give = (_, _) => { }, IsConsumable = false };

    public required Action<RewardItemData, RewardOrigin> Give { get; init; }

    /// <summary>In place of <see cref="Give"/> where it must wait for its turn.</summary>
    public Action<RewardItemData, RewardOrigin>? Queue { get; init; }

    /// <summary>Lists of rewards pass over those that are only given one by one.</summary>
    public bool IsOnlyGivenAlone { get; init; }

    /// <summary>Can be given again and again.</summary>
    public bool IsConsumable { get; init; } = true;

    /// <summary>The player still has a use for it.</summary>
    public Func<RewardItemData, bool> IsAvailable { get; init; } = _ => true;

    /// <summary>The shop needn't sell it any more.</summary>
    public Func<RewardItemData, bool> IsOwned { get; init; } = _ => false;

    /// <summary>None: it is counted like a currency.</summary>
    public Func<RewardItemData, string>? GetName { get; init; }

    /// <summary>What its id names is there. A name that the profile keeps as it is may wait there for a newer version.</summary>
    public Func<RewardItemData, bool> Knows { get; init; } = _ => true;

    /// <summary>More of it at once is a mistake, whoever sends it.</summary>
    public int Most { get; init; } = 1_000_000;

    /// <summary>What its id names: an enumeration, or a class of the game data.</summary>
    public Type? Named { get; init; }

    public static void Add(RewardType type, RewardKind kind) => _kinds[type] = kind;

    /// <summary>One that does nothing for a type that nobody gives.</summary>
    public static RewardKind Of(RewardType type) => Find(type) ?? _unknown;

    internal static RewardKind? Find(RewardType type)
    {
        _ = AppManagers.Instance; // with its managers the table is full
        return _kinds.GetValueOrDefault(type);
    }
}
