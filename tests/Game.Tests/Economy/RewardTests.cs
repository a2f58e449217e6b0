/*
 * Checks what players get and what they pay: purchases, parcels, loot tables, fallback rewards,
 * timed upgrades and the wallet's own reports. Most tests act on the shared managers and on the
 * profile and game data that a new Household sets up, and Dispose clears it away after each test.
 * Some change that game data in place before they act. Random draws start from fixed seeds, so a
 * failure can be repeated.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Game.Tests.Economy;

public sealed class RewardTests : IDisposable
{
    private readonly Household _household = new();

    /// <summary>
    /// Looked up anew at each use, so it follows the manager that is current at that moment.
    /// </summary>
    private static RewardsManager Rewards => AppManagers.Rewards;
    private static WalletModel Wallet => Household.Profile.Wallet;

    public void Dispose() => _household.Dispose();

    private static ProductData Product(string id) => GameDataManager.Instance.Products!.GetProduct(id)!;
    private static RewardItemData Give(string id, int value, int multiplier = 0) => new() { Type = RewardType.Currency, ID = id, Value = value, Multiplier = multiplier };

    /// <param name="change">How many coins there are beyond the price.</param>
    [Theory]
    [InlineData("basil", 0, PurchaseStatus.Success)]
    [InlineData("basil", -1, PurchaseStatus.InsufficientFunds)]
    [InlineData("magnet_1", 750, PurchaseStatus.Success)]
    [InlineData("free_token_box", 0, PurchaseStatus.Success)]
    [InlineData(null, 5, PurchaseStatus.Error)]
    [InlineData("nessa", 1000, PurchaseStatus.Error)] // who has left the game data
    public void Things_are_bought_once(string? id, int change, PurchaseStatus status)
    {
        // The price is taken from the household, so rows need only the difference: -1 means one
        // coin short. Without a product there is no price, and change is the whole balance.
        var coins = change + (id == null ? 0 : Household.PriceOf(id));
        // Only a success takes the price away. After a failure the balance must be exactly what it
        // was.
        var left = status == PurchaseStatus.Success ? change : coins;
        // "nobody" is a character the game data does not know. Buying nessa must then fail as a
        // whole: neither is the price taken nor are the 500 coins handed out.
        Product("nessa").Items = [Give("Coins", 500), new() { Type = RewardType.Character, ID = "nobody" }];
        Wallet.SetCurrency(CurrencyType.Coins, coins);
        Assert.Equal((status, left), (Buy(id), Wallet.GetCurrency(CurrencyType.Coins)));
        // The row without a product expects an error and ends here, which is why id can't be null
        // further down.
        if (status != PurchaseStatus.Success) return;
        Assert.True(AppManagers.Shop.IsProductOwned(Product(id!)));
        // The second try is refused without taking more coins.
        Assert.Equal((PurchaseStatus.AlreadyPurchased, left), (Buy(id), Wallet.GetCurrency(CurrencyType.Coins)));

        static PurchaseStatus Buy(string? id)
        {
            var stage = new Stage();
            var result = PurchaseStatus.None;
            AppManagers.Shop.TryPurchaseProduct(id == null ? null : Product(id), data => result = data.Status);
            // The answer must not come during the call itself, only in one of the frames run
            // afterwards.
            Assert.Equal(PurchaseStatus.None, result);
            for (var i = 0; i < 3; i++) stage.RunFrame(0.1f);
            return result;
        }
    }

    /// <summary>Two packs hold it.</summary>
    [Fact]
    public void An_upgrade_for_good_is_not_sold_twice()
    {
        Assert.False(AppManagers.Shop.IsProductOwned(Product("quorbi_welcomepack_03")));
        // Only the reward is given and nothing is bought, yet the other pack then counts as owned.
        Rewards.AddReward(Product("multiplier_pack").Items[0], RewardOrigin.Shop);
        Assert.True(AppManagers.Shop.IsProductOwned(Product("quorbi_welcomepack_03")));
    }

    [Fact]
    public void The_first_parcel_pays_for_the_next_one()
    {
        // The prize is read from the "first_parcel" table, which the first box is expected to use
        // instead of its usual one.
        var (coins, prize) = (Wallet.GetCurrency(CurrencyType.Coins), GameDataManager.Instance.LootTables!.GetLootTableData("first_parcel")!.Entries[0].Min);
        // A value of 2 puts two boxes into the queue.
        Rewards.AddReward(new() { Type = RewardType.LootBox, ID = RewardsManager.MiniMysteryBoxId, Value = 2 }, RewardOrigin.Pickup);
        Rewards.AddReward(new() { Type = RewardType.LootBox, ID = RewardsManager.MysteryBoxId }, RewardOrigin.Shop); // goes first
        // The box added last is opened first, ahead of the two small ones that were already
        // waiting.
        Rewards.OpenQueuedLootbox((box, reward) => Assert.Equal((RewardsManager.MysteryBoxId, prize), (box.LootboxID, reward!.Value)));
        Assert.Equal(coins + prize, Wallet.GetCurrency(CurrencyType.Coins));
        // Peeking leaves the box in place, so each pass has to take it out itself. Two passes and
        // then null show that exactly the two small ones were left.
        for (var left = 2; left > 0; left--)
        {
            Assert.Equal(RewardsManager.MiniMysteryBoxId, Rewards.PeekNextLootBoxInQueue()!.LootboxID);
            Wallet.DequeueLootBox();
        }
        Assert.Null(Rewards.PeekNextLootBoxInQueue());
    }

    /// <summary>Keepsakes for couriers that are not on offer and seasons that are not on are never drawn.</summary>
    [Fact]
    public void Every_parcel_holds_something_useful()
    {
        var random = new MavroRandom(7u);
        foreach (var table in GameDataManager.Instance.LootTables!.LootTables)
        {
            for (var i = 0; i < 500; i++)
            {
                // The generator is shared by the tables and runs on, so the 500 draws differ from
                // one another but are the same in each run of the test.
                var reward = Rewards.GetSeededRewardItemFromLootTable(table, random, 3);
                Assert.True(reward is { Value: > 0, ID.Length: > 0 } && Rewards.IsRewardAvailable(reward), $"{table.ID}: {reward?.ID}");
            }
        }
    }

    [Theory]
    [InlineData(RewardsManager.MiniMysteryBoxId)]
    [InlineData(RewardsManager.MysteryBoxId)]
    [InlineData(RewardsManager.SuperMysteryBoxId)]
    [InlineData("token_box")]
    public void Parcels_keep_their_promise(string id)
    {
        const int count = 100_000;
        // Seeded before the first opening, so that the discarded box is part of the same
        // repeatable sequence.
        MavroRandomContainer.Instance.Random.SetGenerator(MavroRandom.MakeRandomGen(11));
        Rewards.OpenLootBox(id); // may come from a table of its own
        // Entries that aren't valid for this player are left out, because their weight must not
        // count towards the chances below.
        var entries = Array.FindAll(GameDataManager.Instance.LootBoxes!.GetLootBoxData(id)!.LootTable!.Entries, Rewards.IsValid);
        var drawn = new int[entries.Length];
        for (var i = 0; i < count; i++)
        {
            var reward = Rewards.OpenLootBox(id)!;
            // The first entry that fits gets the count. If none fits, the index is -1 and the test
            // fails with an exception.
            drawn[Array.FindIndex(entries, entry => Holds(entry, reward))]++;
        }
        foreach (var (entry, times) in entries.Zip(drawn))
        {
            // An entry's chance is its share of the weights that remain after the filter.
            var chance = (double)entry.Weight / entries.Sum(other => other.Weight);
            // The margin is four times the square root of the expected count, plus one. For a
            // chance of 0.25, 25,000 hits are expected, the root is about 158, and roughly 24,367
            // to 25,633 are accepted. The root is never smaller than the standard deviation, and
            // the extra one leaves room when the expected count is 0.
            Assert.InRange(times, count * chance - 4 * Math.Sqrt(count * chance) - 1, count * chance + 4 * Math.Sqrt(count * chance) + 1);
        }

        // The range check applies to each entry type, since the switch binds tighter than the &&
        // before it. A token entry without an ID stands for whichever token was drawn.
        static bool Holds(LootTableEntryData entry, RewardItemData reward) => reward.Value >= entry.Min && reward.Value <= entry.Max && entry.Type switch
        {
            LootTableEntryType.Trophy => reward.Type == RewardType.Trophy,
            LootTableEntryType.Token when string.IsNullOrEmpty(entry.ID) => Currency.IsTokenType(reward.GetCurrencyType()),
            _ => entry.ID == reward.ID
        };
    }

    [Fact]
    public void Tables_that_lead_nowhere_end()
    {
        // The table has a single entry, a token of which the wallet already holds 10,000, so that
        // the draw has to turn to the fallbacks.
        var circle = new LootTableData { ID = "circle", Entries = [new() { Type = LootTableEntryType.Token, Weight = 1, ID = nameof(CurrencyType.TokenBrush) }] };
        Wallet.SetCurrency(CurrencyType.TokenBrush, 10_000);
        // Rerolling leads back to the same table, and the other fallback names no reward.
        circle.FallbackBehaviours = [new() { Behaviour = RollFallbackBehaviour.Reroll }, new() { Behaviour = RollFallbackBehaviour.Reward }];
        // The override points to the table's own ID and closes a second circle.
        circle.RewardOverrides = [new() { LootTableId = "circle" }];
        GameDataManager.Instance.LootTables!.LootTables = [circle];
        // Must follow the replacement of the list, so that the references are registered for the
        // new table.
        GameDataManager.Instance.LootTables.RegisterReferences();
        // The draw has to give up with null instead of going round forever.
        Assert.Null(Rewards.GetRewardItemFromLootTable("circle", 0));
    }

    [Fact]
    public void Lists_are_added_up_and_stay_as_they_are()
    {
        RewardItemData[] rewards = [Give("Keys", 5), Give("Coins", 100, 1), Give("Coins", 50, 3)];
        // Values of the same currency are summed, 100 + 50 = 150, while the multipliers 1 and 3
        // are not: the result has 3. Coins come out before Keys although Keys went in first.
        Assert.Equal(["Coins 150 x3", "Keys 5 x0"], Rewards.MergeAllRewards(rewards).Select(reward => $"{reward.ID} {reward.Value} x{reward.Multiplier}"));
        // The merged entries must be new objects, as the ones passed in still have their old
        // values.
        Assert.Equal([5, 100, 50], rewards.Select(reward => reward.Value));
    }

    [Theory]
    [InlineData(RewardType.Character, "pellor", 1, "Coins")]
    [InlineData(RewardType.Hoverboard, "default", 1, "Coins")]
    [InlineData(RewardType.Currency, "EventCoins", 3, "Coins")]
    [InlineData(RewardType.Character, "basil", 1, "basil")]
    public void Who_has_it_all_gets_something_else(RewardType type, string id, int value, string given)
    {
        // The fallback's amount counts per unit, so 3 EventCoins become three times that many
        // coins. Basil isn't owned yet and is handed on unchanged, hence the factor 1.
        var worth = given == id ? 1 : GameDataManager.Instance.General!.GlobalFallbackRewards![type.ToString()].Default!.Amount;
        var reward = Rewards.GetAvailableReward(new() { Reward = new() { Type = type, ID = id, Value = value } });
        Assert.Equal((given, (int)(value * worth)), (reward.ID, reward.Value));
    }

    [Fact]
    public void Upgrades_last_as_long_as_they_should()
    {
        var upgrades = Household.Profile.Upgrades;
        foreach (var id in new[] { "doubleCoins", "token_multiplier_low" }) Rewards.AddReward(new() { Type = RewardType.Upgrade, ID = id }, RewardOrigin.Shop);
        // 24 hours in milliseconds, read after the upgrades were added, so a one-day upgrade has
        // ended by then at the latest.
        var day = AppCore.Time.ClientUnixTime + 86_400_000;
        // A minute before the end both must still be there. The minute also covers time that
        // passes between adding the upgrades and reading the clock.
        upgrades.CheckExpired(day - 60_000);
        Assert.Equal(2, upgrades.ActiveModifiers.Count);
        upgrades.CheckExpired(day);
        Assert.True(upgrades.HasPermanentModifierFor("doubleCoins"));
        Assert.Single(upgrades.ActiveModifiers);
    }

    [Fact]
    public void The_wallet_tells_what_really_changed()
    {
        var told = new List<string>();
        // A wallet of its own, so that the household's coins and listeners play no part.
        var wallet = new WalletModel();
        // The format writes the sign out: +200, -200, and a plain 0 when nothing changed.
        wallet.OnCurrencyUpdated.Add((balance, delta, origin) => told.Add($"{balance.CurrencyType} {balance.Value} {delta:+0;-0;0} {origin}"));
        wallet.AddCurrency(CurrencyType.Coins, 200, RewardOrigin.Run);
        // Only 200 are there, so the report says -200 and not -500.
        wallet.RemoveCurrency(CurrencyType.Coins, 500);
        wallet.RemoveCurrency(CurrencyType.Keys, 3);
        // Real money is not kept in the wallet, and the expected list has no report for it.
        wallet.RemoveCurrency(new Currency { CurrencyType = CurrencyType.IAP, Value = 3 });
        wallet.AddCurrency(CurrencyType.EventCoins, 30, RewardOrigin.Mission, expiration: 10);
        wallet.AddCurrency(CurrencyType.EventCoins, 50, RewardOrigin.Mission, expiration: 20);
        Assert.Equal(["Coins 200 +200 Run", "Coins 0 -200 Default", "Keys 0 0 Default", "EventCoins 30 +30 Mission", "EventCoins 80 +50 Mission"], told);
        // The second gift moved the end from 10 to 20, and the moment 20 itself already counts as
        // expired.
        Assert.Equal((false, true), (wallet.HasExpired(19, CurrencyType.EventCoins), wallet.HasExpired(20, CurrencyType.EventCoins)));
        wallet.AddCurrency(CurrencyType.Coins, int.MaxValue, RewardOrigin.Run);
        // Adding to a full balance stays at int.MaxValue instead of wrapping round to a negative
        // number.
        wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Run);
        Assert.Equal(int.MaxValue, wallet.GetCurrency(CurrencyType.Coins));
    }
}
