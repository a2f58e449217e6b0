/*
 * Hands rewards to the current profile by way of RewardKind, a registry that holds for each reward
 * type how it is recognised, given, queued and named. The constructor registers five types, so it
 * has to run before a reward of one of them is given. AddReward takes single rewards and gives the
 * kinds marked IsOnlyGivenAlone itself; the others go on to AddRewardToWallet, where lists arrive
 * too. Unknown rewards are first put by in the wallet and come back through AddReward when
 * GiveKept finds them known. Purchased power-ups and upgrades skip the registry.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Rewards;

/// <summary>Gives the player what was won or bought, whatever it is. Use <see cref="AddReward"/> for single things.</summary>
public partial class RewardsManager
{
    /// <summary>
    /// MostLootBoxes bounds the Value of one box reward, as AddLootBox adds an entry per unit;
    /// MostAtOnce bounds the length of a list. IsPlausible tests both and still accepts exactly
    /// 100.
    /// </summary>
    private const int MostLootBoxes = 100, MostAtOnce = 100;

    private readonly UpgradesMetaHelper _upgrades = new();

    /// <summary>A character or a board.</summary>
    public ListenerList<Action> OnNonConsumableAdded { get; } = new();

    /// <summary>
    /// The delegates look up managers and game data only when they are called, so neither has to be
    /// ready while this runs.
    /// </summary>
    public RewardsManager()
    {
        // As long as the box data isn't loaded, each box counts as known. Afterwards an id that
        // the data lacks counts as unknown.
        RewardKind.Add(RewardType.LootBox, new()
        {
            Named = typeof(LootBoxData),
            Knows = reward => GameDataManager.Instance.LootBoxes is not { } boxes || boxes.GetLootBoxData(reward.ID ?? "") != null,
            Most = MostLootBoxes,
            Give = (reward, origin) => AddLootBox(reward, origin, mustWait: ShouldQueueLootboxFrom(origin)),
            Queue = (reward, origin) => AddLootBox(reward, origin, mustWait: true),
            GetName = reward => LocalizationHelper.GetLootBoxDescription(reward.ID)
        });
        // The id has to be the exact name of a CurrencyType member, in the same case. A number
        // written as text or a missing id isn't known.
        RewardKind.Add(RewardType.Currency, new()
        {
            Named = typeof(CurrencyType),
            Knows = reward => Enum.IsDefined(typeof(CurrencyType), reward.ID ?? ""),
            Give = AddCurrency,
            IsAvailable = reward => CanReceiveCurrency(reward.GetCurrencyType()),
            IsOwned = reward => AppManagers.Shop.IsCurrencyOwned(reward.GetCurrencyType())
        });
        // AddRewardToWallet never reaches this Give, so an upgrade inside a list is left out.
        RewardKind.Add(RewardType.Upgrade, new()
        {
            Named = typeof(ProductModifier),
            Knows = IsModifier,
            IsOnlyGivenAlone = true,
            Give = (reward, _) => _upgrades.HandleModifierPurchased(reward),
            IsOwned = reward => AppManagers.Profiles.Current.Upgrades.HasModifierFor(reward.ID!)
        });
        // Shares its handler with upgrades but isn't marked IsOnlyGivenAlone, so lists can give it
        // too.
        RewardKind.Add(RewardType.ScoreMultiplier, new() { Knows = IsModifier, Give = (reward, _) => _upgrades.HandleModifierPurchased(reward) });
        // Value is compared as a level, not an amount: a reward of 3 is owned from level 3
        // upwards, and not yet at level 2.
        RewardKind.Add(RewardType.Powerup, new()
        {
            IsOnlyGivenAlone = true,
            IsConsumable = false,
            Give = (reward, origin) => AppManagers.Profiles.Current.Upgrades.UpgradePowerupLevel(reward.ID!, reward.Value, origin),
            IsOwned = reward => AppManagers.Profiles.Current.Upgrades.GetPowerupLevel(reward.ID!) >= reward.Value
        });
    }

    public void AddReward(RewardItemData reward, RewardOrigin origin)
    {
        if (KeepIfUnknown(reward, origin)) return;
        // Kinds given alone have to be dealt with here, because AddRewardToWallet would drop them
        // without a word.
        if (RewardKind.Of(reward.Type) is { IsOnlyGivenAlone: true } kind) kind.Give(reward, origin);
        else AddRewardToWallet(reward, origin, forceQueue: false);
    }

    /// <summary>Passes over power-up levels and upgrades.</summary>
    /// <param name="forceQueue">A box waits for its turn, also where it would be the next one to open.</param>
    public void AddRewardToWallet(RewardItemData? reward, RewardOrigin origin, bool forceQueue)
    {
        // Keeping the unknown comes before the checks below, since a type that has no kind yet
        // would otherwise end in the warning and be lost.
        if (reward == null || KeepIfUnknown(reward, origin)) return;
        // Zero passes, and for a box it still means one.
        if (reward.Value < 0) // whoever sent it
        {
            EngineLog.Error($"A reward of {reward.Value} {reward.ID} was refused.");
            return;
        }
        if (RewardKind.Find(reward.Type) is not { } kind)
        {
            EngineLog.Warning($"{reward.Type} received as a reward! This shouldn't be happening yet!");
            return;
        }
        if (kind.IsOnlyGivenAlone) return;
        (forceQueue && kind.Queue != null ? kind.Queue : kind.Give)(reward, origin);
        // Comes after Give, so that listeners find the reward handed over. It is raised per
        // reward: three such rewards in a list raise it three times.
        if (!kind.IsConsumable) OnNonConsumableAdded.Raise();
    }

    /// <summary>
    /// One by one in the given order. A reward that is kept, refused or passed over doesn't stop
    /// those after it.
    /// </summary>
    public void AddRewardsToWallet(IEnumerable<RewardItemData> rewards, RewardOrigin origin)
    {
        foreach (var reward in rewards) AddRewardToWallet(reward, origin, forceQueue: false);
    }

    /// <summary>
    /// Needs an id on each reward and doesn't ask whether it is known; nothing is kept for later
    /// here.
    /// </summary>
    public void AddPurchasedPowerup(IEnumerable<RewardItemData> rewards, RewardOrigin origin)
    {
        foreach (var reward in rewards) AppManagers.Profiles.Current.Upgrades.UpgradePowerupLevel(reward.ID!, reward.Value, origin);
    }

    /// <summary>
    /// Each item goes to the modifier handler, whatever its Type says.
    /// </summary>
    public void AddPurchasedUpgrade(ProductData product) => product.Items.ForEach(AddPurchasedUpgrade);
    public void AddPurchasedUpgrade(RewardItemData reward) => _upgrades.HandleModifierPurchased(reward);

    /// <summary>The next level of each power-up.</summary>
    public virtual List<ProductData> GetPurchasablePowerupUpgrades() => _upgrades.GetProductsForPowerupUpgrade();

    /// <summary>Once for each player who signs in, told by the character that comes with it.</summary>
    public void GiveSocialProviderRewards(AuthProvider provider)
    {
        if (provider != AuthProvider.Facebook || !AppManagers.Profiles.Current.AllowsSocialRewards) return;
        var characters = AppManagers.Characters.GetFromSource(ItemSource.FacebookLogin).Select(entry => entry.Identifier).ToList();
        // The first character of this source is the mark that the rewards were given. It is handed
        // over further down, so a later call stops here, even if another character is missing.
        if (characters.Count > 0 && AppManagers.Characters.IsOwned(characters[0])) return;
        // Clones, so that the wallet and the views don't get the objects of the shop data. Without
        // shop data the list starts empty and only characters are added.
        var rewards = (GameDataManager.Instance.Shop?.FreeStuff.AdditionalFacebookConnectRewards ?? []).Select(reward => reward.Clone()).ToList();
        // Runs only when AddRange reads it. That has to be before AddRewardsToWallet, after which
        // the characters would no longer be missing.
        var missing = characters.Where(character => !AppManagers.Characters.IsOwned(character));
        rewards.AddRange(missing.Select(character => new RewardItemData { Type = RewardType.Character, ID = character.ToString() }));
        AddRewardsToWallet(rewards, RewardOrigin.SocialUnlock);
        // Shown after giving: without a view system the player has the rewards all the same.
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(rewards, RewardPlacement.Default);
    }

    /// <summary>When a modifier bought now ends, in unix milliseconds on the player's clock.</summary>
    public long GetProductExpiration(ProductModifier modifier) => AppManagers.Scheduler.GetExpirationFromDuration(modifier.Duration * 1000L, modifier.ExpirationStrategy);

    /// <summary>
    /// Event coins take their end from the season hunt; for other currencies the wallet is passed
    /// 0.
    /// </summary>
    public long GetCurrencyExpiration(CurrencyType type) => type == CurrencyType.EventCoins ? AppManagers.SeasonHunt.GetEventCoinsExpirationValue() : 0;

    /// <summary>Adds up what is of the same kind. The list given stays as it is.</summary>
    public List<RewardItemData> MergeAllRewards(IEnumerable<RewardItemData> rewards)
    {
        var merged = new List<RewardItemData>();
        foreach (var reward in rewards.OrderBy(reward => reward.ID, StringComparer.CurrentCulture))
        {
            // Sums go into the clone of the first one found. Two rewards with the same id, 50 with
            // multiplier 1 and 30 with multiplier 2, become 80 with multiplier 2.
            var same = merged.FindLast(known => IsSame(known, reward));
            if (same == null) merged.Add(reward.Clone());
            else (same.Value, same.Multiplier) = (same.Value + reward.Value, Math.Max(same.Multiplier, reward.Multiplier));
        }
        return merged;

        // Two ids decide alone, without a look at the type; if either is missing, the type
        // decides. Rewards without an id are sorted first, so a later one of the same type can be
        // added to them.
        static bool IsSame(RewardItemData known, RewardItemData reward) =>
            string.IsNullOrEmpty(known.ID) || string.IsNullOrEmpty(reward.ID) ? known.Type == reward.Type : known.ID == reward.ID;
    }

    /// <summary>
    /// A kind without GetName, or whose GetName returns null, gets the currency text with its
    /// amount.
    /// </summary>
    public string GetLocalizedRewardName(RewardItemData reward) =>
        RewardKind.Of(reward.Type).GetName?.Invoke(reward) ?? LocalizationHelper.GetCurrencyRewardText(reward.GetCurrencyType(), reward.Value);

    /// <summary>Boxes from elsewhere are opened at once.</summary>
    protected virtual bool ShouldQueueLootboxFrom(RewardOrigin origin) =>
        origin is RewardOrigin.Default or RewardOrigin.Pickup or RewardOrigin.WordHunt or RewardOrigin.WeekendWordEvent;

    /// <summary>
    /// While the product data is missing this is false, so modifiers count as unknown then, unlike
    /// boxes.
    /// </summary>
    private static bool IsModifier(RewardItemData reward) => GameDataManager.Instance.Products?.Modifiers.ContainsKey(reward.ID ?? "") == true;

    private void AddCurrency(RewardItemData reward, RewardOrigin origin)
    {
        var type = reward.GetCurrencyType();
        AppManagers.Profiles.Current.Wallet.AddCurrency(type, reward.Value, origin, GetCurrencyExpiration(type));
    }

    /// <summary>
    /// Each unit becomes a pending entry of its own: a Value of 3 adds three, 0 still adds one.
    /// </summary>
    private static void AddLootBox(RewardItemData reward, RewardOrigin origin, bool mustWait)
    {
        for (var i = 0; i < Math.Max(1, reward.Value); i++)
            AppManagers.Profiles.Current.Wallet.AddPendingLootBox(reward.ID ?? "", origin, addToFrontOfQueue: !mustWait);
    }
}
