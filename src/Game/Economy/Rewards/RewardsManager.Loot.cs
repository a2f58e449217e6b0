/*
 * Turns a loot table into one concrete reward in two steps: an entry is picked by weight, with
 * overrides and fallbacks, and then its id, amount and multiplier are rolled. Opening a queued box
 * wraps this draw with taking the box from the wallet, giving the reward and raising the events.
 * Two counters steer the draw: boxes opened of a kind choose the override table, and the day's
 * rolls of a table choose the lucky multipliers. Each is read before it is raised, so the first
 * box and the first roll count as 0.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Rewards;

/// <summary>Opens boxes, and draws from loot tables for others too.</summary>
public partial class RewardsManager
{
    public const string MiniMysteryBoxId = "mini_mystery_box", MysteryBoxId = "mystery_box", SuperMysteryBoxId = "super_mystery_box";

    /// <summary>Of boxes found in runs. The lowest is opened first.</summary>
    public const int MiniMysteryBoxPriority = 2, MysteryBoxPriority = 1, SuperMysteryBoxPriority = 0;
    public const int JackpotThreshold = 100_000;

    private readonly MavroRandom _random = MavroRandomContainer.Instance.Random;

    public ListenerList<Action> MysteryBoxOpened { get; } = new();
    public ListenerList<Action> SuperMysteryBoxOpened { get; } = new();
    public ListenerList<Action> JackpotAquired { get; } = new();

    public PendingLootboxItem? PeekNextLootBoxInQueue() => AppManagers.Profiles.Current.Wallet.PeekNextPendingLootBox();

    /// <summary>Only while one waits: ask <see cref="PeekNextLootBoxInQueue"/> first.</summary>
    /// <param name="callback">Hears which box it was, and what was inside. The player has it by then.</param>
    public void OpenQueuedLootbox(Action<PendingLootboxItem, RewardItemData?> callback)
    {
        // The box leaves the queue before the draw, so it is used up even if nothing comes out.
        // The callback still runs then, with a null reward.
        var box = AppManagers.Profiles.Current.Wallet.DequeueLootBox() ?? throw new InvalidOperationException("There is no box to open");
        var reward = OpenLootBox(box.LootboxID ?? "");
        if (reward != null) AddReward(reward, RewardOrigin.Box);
        UpdateLootboxAchievements(box.LootboxID, reward);
        callback(box, reward);
    }

    /// <summary>Only draws: the caller gives it to the player.</summary>
    public RewardItemData? OpenLootBox(string id)
    {
        var profile = AppManagers.Profiles.Current;
        // Read before the count goes up: the first box of a kind has index 0 and so matches an
        // override with index 0. The count rises even if no table is found.
        var index = profile.Wallet.GetLootBoxesOpened(id);
        profile.Wallet.AddToOpenedLootBoxes(id);
        if (GameDataManager.Instance.LootBoxes?.GetLootBoxData(id)?.LootTable is not { } table)
        {
            EngineLog.Error($"No loot table for the box '{id}'");
            return null;
        }
        var reward = GetRewardItemFromLootTable(table, index);
        // Must follow the draw, because GetMultiplier reads this count. A draw that gave nothing
        // isn't counted. The count belongs to the box's own table, even if an override table
        // supplied the entry.
        if (reward != null) profile.LootRolled.IncrementEntry(table.ID);
        return reward;
    }

    /// <param name="lootBoxIndex">How many boxes of the kind were opened before. -1 where there is no box.</param>
    /// <returns>None if the player has no use for anything in it. That is logged.</returns>
    public virtual RewardItemData? GetRewardItemFromLootTable(LootTableData table, int lootBoxIndex = -1) => GetSeededRewardItemFromLootTable(table, _random, lootBoxIndex);

    /// <inheritdoc cref="GetRewardItemFromLootTable(LootTableData, int)"/>
    public RewardItemData? GetRewardItemFromLootTable(string tableId, int lootBoxIndex = -1)
    {
        if (GameDataManager.Instance.LootTables?.GetLootTableData(tableId) is { } table) return GetRewardItemFromLootTable(table, lootBoxIndex);
        EngineLog.Error($"There is no loot table '{tableId}'");
        return null;
    }

    /// <summary>
    /// The multiplier rule also comes from the table passed in, not from an override table that the
    /// entry may have been picked from.
    /// </summary>
    public virtual RewardItemData? GetSeededRewardItemFromLootTable(LootTableData table, MavroRandom random, int lootBoxIndex)
    {
        if (GetRewardFromLootTable(lootBoxIndex, table, random) is { } entry) return GetSeededRewardFromEntry(table, entry, random);
        EngineLog.Error($"{table.ID}: Invalid loot table entry was selected and no fallback behaviour could fix it.");
        return null;
    }

    public virtual LootTableEntryData? GetRewardFromLootTable(int lootBoxIndex, LootTableData table, MavroRandom random)
    {
        // Overrides can be chained, and the set ends a circle. If A leads to B and B back to A at
        // the same index, A can't be added again and B is used. Index -1 lies below the allowed
        // override indexes, so draws without a box keep their table.
        var visited = new HashSet<LootTableData> { table };
        while (table.GetRewardOverrideAt(lootBoxIndex)?.LootTable is { } other && visited.Add(other)) table = other;
        var entry = random.WeightedElement(table.Entries);
        // By now the table may be an override, and then its fallbacks apply, not those of the
        // first table.
        return IsValid(entry) ? entry : GetFallbackRewardFromLootTable(table, random, 0);
    }

    /// <param name="fallbackIndex">The first behaviour to try.</param>
    public LootTableEntryData? GetFallbackRewardFromLootTable(LootTableData table, MavroRandom random, int fallbackIndex)
    {
        foreach (var fallback in (table.FallbackBehaviours ?? []).Skip(fallbackIndex))
        {
            switch (fallback.Behaviour)
            {
                case RollFallbackBehaviour.Reroll:
                    // Useless entries are removed before the draw, so one reroll is enough. If
                    // nothing is left to draw, the next behaviour gets its turn.
                    if (random.WeightedElement(Array.FindAll(table.Entries, entry => entry.Weight > 0 && IsValid(entry))) is { } valid) return valid;
                    break;
                case RollFallbackBehaviour.Reward:
                    if (fallback.Reward == null) EngineLog.Error("Null reward for fallback behaviour of type `Reward`. Please fix. Loot table: " + table.ID);
                    if (IsValid(fallback.Reward)) return fallback.Reward;
                    break;
                // Ends the search: behaviours listed after this one aren't tried.
                default:
                    EngineLog.Error($"{table.ID}: Invalid fallback behaviour for loot table.");
                    return null;
            }
        }
        return null;
    }

    /// <summary>The player has a use for it.</summary>
    public bool IsValid(LootTableEntryData? entry) => entry?.Type switch
    {
        null => false,
        LootTableEntryType.Trophy => GetMissingTrophies(entry).Count > 0,
        LootTableEntryType.Token => string.IsNullOrEmpty(entry.ID) ? GetAvailableTokens().Count > 0 : HasTokensToReceive(entry.ID),
        LootTableEntryType.SeasonHuntToken => AppManagers.SeasonHunt.AllowLootTableSeasonTokens,
        LootTableEntryType.Currency => CanReceiveCurrency(Currency.ToCurrency(entry.ID)),
        _ => true
    };

    /// <summary>
    /// Doesn't check the entry. Ask IsValid first, since trophies and tokens without an id are
    /// picked from lists that are empty once the player has no use for them.
    /// </summary>
    public RewardItemData GetRewardFromEntry(LootTableData table, LootTableEntryData entry) => GetSeededRewardFromEntry(table, entry, _random);

    public RewardItemData GetSeededRewardFromEntry(LootTableData table, LootTableEntryData entry, MavroRandom random)
    {
        var reward = new RewardItemData { ID = entry.ID };
        switch (entry.Type)
        {
            case LootTableEntryType.Currency or LootTableEntryType.Token:
                reward.Type = RewardType.Currency;
                if (entry.Type == LootTableEntryType.Token && string.IsNullOrEmpty(entry.ID)) reward.ID = GetRandomCharacterTokenFromWeights(random);
                reward.Value = random.Range(entry.Min, entry.Max + 1);
                break;
            case LootTableEntryType.LootBox or LootTableEntryType.Powerup:
                reward.Type = entry.Type == LootTableEntryType.LootBox ? RewardType.LootBox : RewardType.Powerup;
                reward.Value = random.Range(entry.Min, entry.Max + 1);
                break;
            // The amount isn't rolled and stays at its default of 1.
            case LootTableEntryType.Trophy:
                (reward.Type, reward.ID) = (RewardType.Trophy, random.RandomElement(GetMissingTrophies(entry)));
                break;
            case LootTableEntryType.SeasonHuntToken:
                (reward.Type, reward.Value) = (RewardType.SeasonHuntToken, random.Range(entry.Min, entry.Max));
                break;
            // The type stays Default and the id is cleared, but the caller still gets a reward and
            // not null.
            default:
                EngineLog.Warning($"Unrecognized LootTableEntryType : {entry.Type}");
                reward.ID = null;
                break;
        }
        reward.Multiplier = GetMultiplier(table, entry);
        return reward;
    }

    /// <summary>Those that the player can still use.</summary>
    public List<WeightedToken> GetAvailableTokens() =>
        [.. (GameDataManager.Instance.LootTables?.GetWeightedTokens() ?? []).Where(token => HasTokensToReceive(token.ID!))];

    public string? GetRandomCharacterTokenFromWeights(MavroRandom random) => random.WeightedElement(GetAvailableTokens()).ID;

    /// <summary>
    /// An unknown set gives an empty list, which makes IsValid refuse the entry.
    /// </summary>
    public List<string> GetMissingTrophies(LootTableEntryData entry) =>
        GameDataManager.Instance.TrophySets?.GetDataById(entry.ID) is { } set ? AppManagers.Profiles.Current.Trophies.GetMissingTrophies(set.Targets) : [];

    /// <summary>How often the player may multiply it. Some rolls of the day are luckier than others.</summary>
    public int GetMultiplier(LootTableData? table, LootTableEntryData entry)
    {
        // Suppose the rule requires 2 and applies 4, with a chance of 0.25 at index 0. On the
        // day's first roll, an entry with multiplier 2 gets 4 if the drawn value is 0.1 and keeps
        // 2 if it is 0.6. An entry with multiplier 1 keeps 1 without a draw.
        if (table?.MultiplierOverride is not { } rule || entry.Multiplier < rule.RequiredMultiplier) return entry.Multiplier;
        if (!rule.GetOverrideForIndex(AppManagers.Profiles.Current.LootRolled.NumRolled(table.ID), out var lucky)) return entry.Multiplier;
        return _random.Value < lucky!.ActivationChance ? rule.AppliedMultiplier : entry.Multiplier;
    }

    /// <summary>
    /// Mini boxes raise nothing, not even a jackpot. The jackpot needs coins and looks at the
    /// amount before any multiplier: 100,000 counts, 99,999 doesn't.
    /// </summary>
    public void UpdateLootboxAchievements(string? boxId, RewardItemData? reward)
    {
        if (boxId is not (MysteryBoxId or SuperMysteryBoxId)) return;
        (boxId == SuperMysteryBoxId ? SuperMysteryBoxOpened : MysteryBoxOpened).Raise();
        if (reward is { Value: >= JackpotThreshold } && reward.GetCurrencyType() == CurrencyType.Coins) JackpotAquired.Raise();
    }
}
