/*
 * Puts the shop and its promotions through price changes, rotating choices, purchase limits, gifts
 * and popup cooldowns. Most tests call Open to replace products, groups, time slot and promotion
 * in the shared game data, then Look or DataProcessor.ProcessData to have the managers work out
 * what is on offer. Changes to the data or the clock reach the resolved promotions only with such
 * a pass. Time comes from a clock the tests set themselves, so a year passes in a loop. The tests
 * of gifts and of a whole year use the real data instead.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Offers;

namespace MAVRO.Game.Tests.Economy;

/// <summary>A small shop with one promotion, whose time slot is always open.</summary>
public sealed class OfferTests : IDisposable
{
    /// <summary>
    /// The deal is a template without price or amount; a promotion has to supply both. The packs
    /// for real money carry an iapId, which a sale must keep.
    /// </summary>
    private const string Products = """
        {
            "basil": { "id": "basil", "productType": "Character", "cost": { "currencyType": "Coins", "value": 100 }, "items": [{ "type": "Character", "id": "basil" }] },
            "nessa": { "id": "nessa", "productType": "Character", "cost": { "currencyType": "Coins", "value": 999 }, "items": [{ "type": "Character", "id": "nessa" }] },
            "money1": { "id": "money1", "productType": "CurrencyPack", "cost": { "currencyType": "IAP", "value": 5, "iapId": "one" }, "items": [{ "type": "Currency", "id": "Coins", "value": 10 }] },
            "money2": { "id": "money2", "productType": "CurrencyPack", "cost": { "currencyType": "IAP", "value": 9, "iapId": "two" }, "items": [{ "type": "Currency", "id": "Coins", "value": 20 }] },
            "full": { "id": "full", "productType": "CurrencyPack", "cost": { "currencyType": "Keys", "value": 3 }, "items": [{ "type": "Currency", "id": "Coins", "value": 99 }] },
            "deal": { "id": "deal", "productType": "CurrencyPack", "isDynamic": true, "items": [{ "type": "Currency", "id": "Hoverboards" }] }
        }
        """;

    /// <summary>
    /// Stands before the household, so that the new profile is already created at this time.
    /// Dispose goes the other way round.
    /// </summary>
    private readonly WallClock _clock = new("2027-03-01 12:00");
    private readonly Household _household = new();

    private static ProductDataCollection Catalogue => GameDataManager.Instance.Products!;

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
    }

    /// <summary>What everything costs while the sales last. Afterwards it is as it was, however often one looked.</summary>
    [Theory]
    [InlineData("""{ "productID": "basil", "discountPercentage": 0.7 }""", "basil Coins 70")]
    [InlineData("""{ "productID": "nessa", "discountPercentage": 0.9 }""", "nessa Coins 899")]
    [InlineData("""{ "productGroupID": "characters", "discountPercentage": 0.5 }, { "productID": "basil", "discountPercentage": 0.7 }""", "basil Coins 70, nessa Coins 499")]
    [InlineData("""{ "productID": "basil", "discountPrice": { "currencyType": "Keys", "value": 2 } }""", "basil Keys 2")]
    [InlineData("""{ "productGroupID": "money", "discountPrice": { "currencyType": "IAP", "value": 1 } }""", "money1 IAP 1 one, money2 IAP 1 two")]
    [InlineData("""{ "productGroupID": "money", "discountPercentage": 0.5 }""", "")]
    [InlineData("""{ "productID": "basil", "replacementProduct": "full" }""", "basil: full Keys 3")]
    [InlineData("""{ "productID": "gone", "discountPercentage": 0.5 }, { "productGroupID": "gone", "discountPercentage": 0.5 }""", "")]
    public void Sales_change_prices_for_a_while(string sales, string changed)
    {
        // The percentage is the share still to be paid, and fractions are dropped: 999 at 0.9 is
        // 899.1 and becomes 899, at 0.5 it becomes 499. A percentage leaves prices in real money
        // unchanged. Where basil is in a group at 0.5 and also named at 0.7, it costs 70. Unknown
        // ids are passed over.
        Open("Default", sales);
        var usual = Describe();
        // Passes must not build on each other: basil at 0.7 stays at 70 and doesn't sink to 49.
        for (var i = 0; i < 3; i++)
        {
            DataProcessor.ProcessData();
            // Leaves just the lines that differ from the usual ones, so an effect on some other
            // product would show up too.
            Assert.Equal(changed, string.Join(", ", Describe().Except(usual)));
        }
        // No time slot has this id, so the promotion closes and the next pass has to restore the
        // old prices.
        GameDataManager.Instance.Promotions!.AdHocPromotions[0].TimeSlotId = "never";
        DataProcessor.ProcessData();
        Assert.Equal(usual, Describe());

        static List<string> Describe() => [.. Catalogue.Products.Select(entry => Say(entry.Key, entry.Value))];

        // The key is put in front when another product has taken its place, as in "basil: full
        // Keys 3". Trimming removes the gaps left by a missing price or iapId.
        static string Say(string key, ProductData product) =>
            (key == product.Id ? "" : key + ": ") + $"{product.Id} {product.Cost?.CurrencyType} {product.Cost?.Value} {product.Cost?.IAPId}".TrimEnd();
    }

    [Fact]
    public void A_choice_stays_for_its_time_and_then_changes()
    {
        // Equal weights and a new choice every 3600 seconds, starting at 12:00.
        Open("RandomNotOwned", """{ "productID": "basil", "weight": 1 }, { "productID": "nessa", "weight": 1 }""", offerFrequency: 3600);
        var first = Look();
        // 12:59 is still within the first hour, 13:01 in the second.
        _clock.Now = _clock.Now.AddMinutes(59);
        Assert.Equal(first, Look());
        _clock.Now = _clock.Now.AddMinutes(2);
        var second = Look();
        Assert.NotEqual(first, second);
        _clock.Now = _clock.Now.AddMinutes(-2); // the player turned the clock back
        // The choice follows from the time, so the same hour brings the same product again.
        Assert.Equal(first, Look());

        // Now 14:59. With the first product owned, the second is the only one left to choose.
        _clock.Now = _clock.Now.AddHours(2);
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = first }, RewardOrigin.Mission);
        Assert.Equal(second, Look());
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = second }, RewardOrigin.Mission);
        _clock.Now = _clock.Now.AddHours(2);
        // With both owned there is nothing to offer, and the list is empty rather than repeating
        // something.
        Assert.Equal("", Look());
    }

    /// <summary>A template becomes what the promotion says, and is sold as often as it says.</summary>
    [Fact]
    public void A_deal_can_be_had_so_many_times()
    {
        Open("Default", """{ "productID": "deal", "itemAmount": 6, "discountPrice": { "currencyType": "Coins", "value": 950 }, "purchaseCap": 2 }""");
        for (var bought = 0; bought < 2; bought++)
        {
            // The promotion is resolved anew before each purchase, so the second round sees what
            // the first one has used up.
            Look();
            var deal = AppManagers.Shop.ResolvedPromotions[0].PromotionData!.ProductsData![0];
            Assert.Equal((950, 6, false), (deal.Cost!.Value, deal.GetMainQuantity(), AppManagers.Shop.IsProductOwned(deal)));
            AppManagers.Shop.ProcessPurchasedProduct(deal);
        }
        Look();
        // Two purchases reach the cap, and from then on the deal counts as owned, although it
        // holds nothing lasting.
        Assert.True(AppManagers.Shop.IsProductOwned(AppManagers.Shop.ResolvedPromotions[0].PromotionData!.ProductsData![0]));
        Assert.True(AppManagers.Shop.ArePromotionProductsOwned("offer"));
        // The template still has an amount of 1, not 6: the promotion fills in a product of its
        // own and leaves the catalogue's alone.
        Assert.Equal(1, Catalogue.GetProduct("deal")!.Items[0].Value);
    }

    /// <summary>Managers forget who owns what before each pass: were one not to enter it again, it would be sold again.</summary>
    [Fact]
    public void What_is_owned_stays_so_even_if_the_offers_fail()
    {
        Open("Default", """{ "productID": "basil" }""");
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = "basil.wedding" }, RewardOrigin.Mission);
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Hoverboard, ID = "oar.bell" }, RewardOrigin.Mission);
        foreach (var isSound in (bool[])[true, false])
        {
            // Makes the promotions fail during the pass, to see that ownership is entered all the
            // same.
            if (!isSound) GameDataManager.Instance.Promotions!.AdHocPromotions = null!;
            DataProcessor.ProcessData();
            // Just basil.wedding and oar.bell were given. The default outfit and the board itself
            // come with them.
            Assert.True(AppManagers.Characters.IsOwned("basil.default") && AppManagers.Characters.IsOwned("basil.wedding") && AppManagers.Boards.IsOwned("oar") && AppManagers.Boards.IsOwned("oar.bell"));
            // Has to be cleared after a failure as well, or the data would seem to be in work for
            // ever.
            Assert.False(DataProcessor.ProcessInProgress);
        }
    }

    /// <summary>A year of somebody who takes the offer at the door every day.</summary>
    [Fact]
    public void Nothing_is_sold_twice()
    {
        var (profile, shop, products) = (Household.Profile, AppManagers.Shop, Catalogue.Products);
        profile.Identity.CreationDate = _clock.Now;
        // Tutorial and runs are set before the first pass, because the player is meant to be past
        // the beginning.
        profile.Tutorial.MarkTutorialAsCompleted(_clock.Now);
        profile.Stats.TotalRuns = 20;
        var bought = new HashSet<string>();
        DataProcessor.ProcessData();
        // 8760 steps of an hour. The scheduler is updated in each, but the player buys at noon
        // only.
        for (var hour = 0; hour < 365 * 24; hour++)
        {
            _clock.Now = _clock.Now.AddHours(1);
            profile.Stats.TryToCountNewDay(_clock.Now);
            AppManagers.Scheduler.Update();
            if (_clock.Now.Hour != 12) continue;
            // Takes the first product not yet owned. Days without a promotion, or with everything
            // owned, are skipped.
            if (shop.GetActivePromotionByDisplayType(DisplayInfoType.HomeButton)?.PromotionData!.ProductsData!.Find(product => !shop.IsProductOwned(product)) is not { } offer) continue;
            // Consumables may come back and aren't recorded. For the rest, Add returns false if
            // the id was bought before.
            Assert.True(!offer.ContainsNonConsumable || bought.Add(offer.Id), $"{offer.Id} is sold a second time");
            shop.ProcessPurchasedProduct(offer);
        }

        // Guards against passing for the wrong reason: with hardly any sales, nothing could be
        // sold twice.
        Assert.True(bought.Count > 15, string.Join(", ", bought));
        // Ids missing from the catalogue are left out, as there is no product to ask about.
        Assert.All(bought.Where(products.ContainsKey), id => Assert.True(shop.IsProductOwned(products[id]), $"{id} is for sale again"));
    }

    [Fact]
    public void Gifts_come_again()
    {
        var shop = AppManagers.Shop;
        Assert.True(shop.IsFreeLootBoxAvailable && shop.CanGetFreeLootBoxFromAds);
        shop.HandleCollectFreeLootBox();
        shop.HandleCollectFreeAdLootBox();
        _clock.Now = _clock.Now.AddSeconds(10.9);
        // Of 14400 seconds 14389.1 remain, reported as 14390.
        Assert.Equal((false, false, 4 * 3600 - 10), (shop.IsFreeLootBoxAvailable, shop.CanGetFreeLootBoxFromAds, shop.GetTimeToNextFreeLootBox()));
        _clock.Now = _clock.Now.AddHours(4);
        shop.HandleCollectFreeLootBox();
        // The two boxes wait separately: taking the free one doesn't use up the one for ads.
        Assert.True(shop.CanGetFreeLootBoxFromAds);
        // The last collection now lies a year ahead. The wait must not grow by that year but stay
        // at four hours.
        _clock.Now = _clock.Now.AddYears(-1); // it had run ahead
        DataProcessor.ProcessData();
        Assert.Equal(4 * 3600, shop.GetTimeToNextFreeLootBox());

        // Available at once, and again seven days after it was taken.
        foreach (var days in (int[])[0, 7])
        {
            _clock.Now = _clock.Now.AddDays(days);
            Assert.True(shop.IsFacebookWeeklyGiftAvailable);
            shop.CollectWeeklyFacebookGift();
            Assert.False(shop.IsFacebookWeeklyGiftAvailable);
        }
        GameDataManager.Instance.Shop!.FreeStuff.WeeklyFacebookGiftTimeSlotId = "never";
        Assert.False(shop.IsFacebookWeeklyGiftAvailable);
    }

    /// <summary>Also if the player's progress is replaced by an older one meanwhile.</summary>
    [Fact]
    public void An_offer_doesnt_open_by_itself_again_too_soon()
    {
        Open("Default", """{ "productID": "basil" }""");
        Look();
        var promotion = AppManagers.Shop.ResolvedPromotions[0].PromotionData!;
        Assert.True(PromotionsHelper.CanShowPopup(promotion));
        PromotionsHelper.ResetCooldownForPopup(new() { MainScreenCooldownSeconds = 3600 }, promotion);
        // The cooldown must not be kept in the profile, or this would end it early.
        AppManagers.Profiles.SetActiveProfile(new());
        _clock.Now = _clock.Now.AddMinutes(59);
        Assert.False(PromotionsHelper.CanShowPopup(promotion));
        // Exactly 3600 seconds have passed, and the limit itself already counts as over.
        _clock.Now = _clock.Now.AddMinutes(1);
        Assert.True(PromotionsHelper.CanShowPopup(promotion));
    }

    private static string Look()
    {
        DataProcessor.ProcessData();
        // Gives the ids on offer after a fresh pass, or an empty string if there are none.
        return string.Join(", ", AppManagers.Shop.ResolvedPromotions.SelectMany(promotion => promotion.PromotionData!.ProductsData!).Select(product => product.Id));
    }

    /// <param name="offerFrequency">For a choice that changes.</param>
    private static void Open(string type, string sales, int offerFrequency = 0)
    {
        var data = GameDataManager.Instance.DataObject!;
        // Read anew for each test, so nothing a sale did to a product is carried over.
        data.Products!.Products = JsonApi.Deserialize<Dictionary<string, ProductData>>(Products)!;
        data.Shop!.Groups = [new() { Id = "characters", ProductIds = ["basil", "nessa"] }, new() { Id = "money", ProductIds = ["money1", "money2"] }];
        // The slot begins with the event PromotionOffered instead of at a fixed date, so it
        // doesn't depend on where the clock stands.
        data.Scheduler!.EventBasedTimeSlots = [new TimeSlotData { ID = "always", TimeSlotType = TimeSlotType.EventBasedStartTime, EventId = "PromotionOffered", DurationInSeconds = 60 }];
        // A frequency above 0 puts the offer among the userCateredPromotions, 0 among the
        // adHocPromotions. Tests that reach into AdHocPromotions therefore must not pass one.
        data.Promotions = JsonApi.Deserialize<PromotionDataCollection>($$"""
            {
                "promotions": [{ "id": "offer", "type": "{{type}}", "productSales": [{{sales}}] }],
                "{{(offerFrequency > 0 ? "userCateredPromotions" : "adHocPromotions")}}": [{ "id": "offer", "timeSlot": "always", "offerFrequency": {{offerFrequency}} }]
            }
            """)!;
    }
}
