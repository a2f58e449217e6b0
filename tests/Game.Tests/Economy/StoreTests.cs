/*
 * Plays purchases for real money from the request to the coins in the wallet, including the ways
 * they can break off. Start stands for launching the game: it builds a new stage and a new store
 * on the same preferences file, so what was paid for outlives a restart. TestStore lets a test
 * choose the backend's answer and leave out the final report to the store, while Run passes frames
 * until an answer can arrive. Each test presses the buttons of the payment card itself, since no
 * purchase goes on without that.
 */
using System.Net;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Platform.Overlay;
using MAVRO.Platform.Store;

namespace MAVRO.Game.Tests.Economy;

/// <summary>Real money, before a store that remembers what was paid for and never seen through.</summary>
public sealed class StoreTests : IDisposable
{
    private const int Worth = 100;

    private readonly Household _household = new();
    /// <summary>
    /// Holds the preferences across restarts within one test, and is separate for each test.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-store-").FullName;
    private readonly SwitchedNetwork _network = new();
    /// <summary>
    /// The game data writes the ID as "Money", while the local store is asked for "money".
    /// </summary>
    private readonly ProductData _coins = new()
    {
        Id = "money",
        ProductType = MAVRO.Economy.Shop.ProductType.CurrencyPack,
        Cost = new() { CurrencyType = CurrencyType.IAP, IAPId = "Money", IAPType = IAPType.Consumable, Value = 1 },
        Items = [new() { Type = MAVRO.Economy.Rewards.RewardType.Currency, ID = "Coins", Value = Worth }]
    };

    private Stage _stage = null!;
    private TestStore _store = null!;

    public StoreTests()
    {
        // Has to come before Start, which fetches the products from this list.
        GameDataManager.Instance.Products!.Products = new() { [_coins.Id] = _coins };
        // From zero, the balance shows exactly what the purchases have granted.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 0);
        AppCore.Network.Initialize(_network);
        Start();
    }

    public void Dispose()
    {
        (_network.Available, _network.EverAvailable) = (false, false);
        // The manager outlives the test, so it gets an ordinary implementation in place of the
        // test's store.
        AppManagers.IAP.Use(new GoogleIAPPurchasesImplementation(Log.Null, new()));
        _stage.Dispose();
        _household.Dispose();
        // Last, after the stage that uses the preferences file in it is gone.
        Directory.Delete(_folder, true);
    }

    /// <summary>How it ends at once, what the player has then, and what they have after the next start, when everything that was paid for has been claimed.</summary>
    [Theory]
    [InlineData("paid", PurchaseStatus.Success, Worth, Worth)]
    [InlineData("cancelled", PurchaseStatus.Error, 0, 0)]
    [InlineData("receipt refused", PurchaseStatus.Error, 0, 0)]
    [InlineData("backend down", PurchaseStatus.Error, 0, Worth)]
    [InlineData("line cut", PurchaseStatus.Error, 0, Worth)]
    [InlineData("killed before the grant", PurchaseStatus.None, 0, Worth)]
    [InlineData("killed after the grant", PurchaseStatus.Success, Worth, Worth)]
    [InlineData("offline", PurchaseStatus.Error, 0, 0)]
    public void Paid_once_is_granted_once(string story, PurchaseStatus status, int now, int later)
    {
        // A conflict is a final no: the coins don't come later either. An unavailable backend or a
        // broken line leaves the question open, and the purchase is granted after the next start.
        _store.Check = story switch
        {
            "receipt refused" => () => Answer(HttpStatusCode.Conflict),
            "backend down" => () => Answer(HttpStatusCode.ServiceUnavailable),
            "line cut" => () => throw new HttpRequestException(),
            _ => () => Answer(HttpStatusCode.OK)
        };
        // The coins are there but the store never learns of it, so it offers the purchase again at
        // the next start. It must not be granted a second time.
        _store.IsKilled = story == "killed after the grant";
        _network.Available = story != "offline";
        var result = PurchaseStatus.None;
        // The store is used directly with a listener that does nothing, so the payment goes
        // through without the game noticing and the result stays None.
        if (story == "killed before the grant") _store.Package!.Initialize(AppStore.GooglePlay, [new("money", MAVRO.Platform.Store.ProductType.Consumable)], new NobodyListens());
        else AppManagers.Shop.TryPurchaseProduct(_coins, data => result = data.Status);
        Run();
        // Button 0 pays and button 1 cancels. A story that brings up no card is let through by the
        // question mark.
        _stage.Part<LocalOverlay>().Card?.Press(story == "cancelled" ? 1 : 0);
        Run(() => result == status);
        Assert.Equal((status, now), (result, Coins));

        // The first start may grant what is still owed; the next two show that nothing is added
        // again. Start also creates a new TestStore, which answers OK and reports to the store, so
        // the trouble of the story is over.
        for (var start = 0; start < 3; start++)
        {
            _stage.Dispose();
            Start();
            Run();
            Assert.Equal(Coins < later, AppManagers.IAP.HasAnyDeferredPurchase); // no popup promises what the player has
            var claim = AppManagers.Shop.ClaimDeferredPurchases();
            Run(() => claim.IsCompleted);
            Assert.Equal((later, false), (Coins, AppManagers.IAP.HasAnyDeferredPurchase));
        }
    }

    /// <summary>As on a new device: the store remembers, nobody pays again, and it is a purchase all the same.</summary>
    [Fact]
    public void What_the_store_says_is_paid_for_counts_as_bought()
    {
        // The products must be fetched again below, so that the store works with the changed type.
        _coins.Cost!.IAPType = IAPType.NonConsumable;
        _coins.Items.Add(new() { Type = MAVRO.Economy.Rewards.RewardType.Character, ID = "basil" });
        AppManagers.IAP.FetchProducts();
        Run();
        // The first player pays and gets the coins. The second has a fresh profile and gets none,
        // but still gets the character, the gift for a first purchase and a count of one purchase.
        foreach (var coins in (int[])[Worth, 0])
        {
            AppManagers.Profiles.SetActiveProfile(new());
            MAVRO.Economy.Promotions.DataProcessor.ProcessData();
            var result = PurchaseStatus.None;
            AppManagers.Shop.TryPurchaseProduct(_coins, data => result = data.Status);
            Run();
            // There may be no card in the second round, as the store already has the payment.
            _stage.Part<LocalOverlay>().Card?.Press(0);
            Run(() => result == PurchaseStatus.Success);
            var (characters, gift) = (Household.Profile.Characters, GameDataManager.Instance.Characters!.DefaultCharacters.FirstIAPCharacterID);
            Assert.Equal((coins, 1, true, true), (Coins, Household.Profile.Stats.TotalIAPs, characters.HasOutfit(new("basil", "default")), characters.HasOutfit(new(gift, "default"))));
        }
    }

    [Fact]
    public void Two_wishes_at_once_cost_once_and_both_are_answered()
    {
        var results = new List<PurchaseError>();
        // Both requests are made before a frame runs, so the second meets one that is still open.
        // It is refused first, and the paid one is answered after it.
        for (var i = 0; i < 2; i++) AppManagers.Shop.TryPurchaseProduct(_coins, data => results.Add(data.Error));
        Run();
        _stage.Part<LocalOverlay>().Card!.Press(0);
        Run(() => results.Count == 2);
        Assert.Equal([IAPPurchaseErrors.ExistingPurchasePending, PurchaseError.None], results);
        // Coins for a single purchase, and no second card left waiting.
        Assert.Equal((Worth, null), (Coins, _stage.Part<LocalOverlay>().Card));
    }

    [Fact]
    public void What_was_just_paid_for_is_not_taken_for_restored()
    {
        var store = new IOSIAPPurchasesImplementation(Log.Null, new()) { Package = _store.Package };
        AppManagers.IAP.Use(store);
        AppManagers.IAP.FetchProducts();
        Run();
        store.RestoreProducts();
        var paid = new StoreProduct(new("money", MAVRO.Platform.Store.ProductType.Consumable), new("", "", "", "", 0)) { TransactionId = "7", Receipt = """{"Payload":"paid"}""" };
        // A consumable that arrives after restoring, without a request, is kept as a deferred
        // purchase and stays pending at the store.
        Assert.Equal((PurchaseProcessingResult.Pending, true), (store.ProcessPurchase(paid), AppManagers.IAP.HasAnyDeferredPurchase));

        _coins.Cost!.IAPType = IAPType.NonConsumable;
        AppManagers.IAP.FetchProducts();
        Run();
        store.RestoreProducts();
        // Restoring came first, but this purchase was asked for since. Handing the product over
        // must complete the request at once, before another frame runs.
        var answer = store.Purchase("Money");
        store.ProcessPurchase(store.GetProduct("Money")!);
        Assert.True(answer.IsCompleted);
        Run();
        // Closes the card that the request opened, which is still on the stage.
        _stage.Part<LocalOverlay>().Card!.Press(1);
        Run();
    }

    /// <summary>
    /// Read from the active profile each time, because one test changes it midway.
    /// </summary>
    private static int Coins => Household.Profile.Wallet.GetCurrency(CurrencyType.Coins);
    private static Task<IAPValidateResponse> Answer(HttpStatusCode status) => Task.FromResult(new IAPValidateResponse { IsSuccess = status == HttpStatusCode.OK, StatusCode = status });

    /// <summary>
    /// A previous stage has to be disposed before the call. The new store is put in place before
    /// the products are fetched, so that they come from it.
    /// </summary>
    private void Start()
    {
        _stage = new Stage();
        _stage.Part<Preferences>().Open(Path.Combine(_folder, "preferences.json"));
        _store = new() { Package = _stage.Part<PlatformServices>().Store = new LocalStore(_stage) };
        AppManagers.IAP.Use(_store);
        AppManagers.IAP.FetchProducts();
        Run();
    }

    private void Run()
    {
        // Twenty frames of 0.1 seconds, two seconds of game time.
        for (var i = 0; i < 20; i++) _stage.RunFrame(0.1f);
    }

    /// <summary>Until then: files are written on the side.</summary>
    private void Run(Func<bool> isDone)
    {
        // These frames run even if the condition already holds, which gives a wrong extra grant
        // time to show. After that, frames and profile updates go on until it does.
        Run();
        Patience.Until(isDone, () =>
        {
            _stage.RunFrame(0.1f);
            AppManagers.Profiles.Update();
        });
    }

    private sealed class TestStore() : GoogleIAPPurchasesImplementation(Log.Null, new())
    {
        public Func<Task<IAPValidateResponse>> Check { get; set; } = () => Answer(HttpStatusCode.OK);

        /// <summary>The game ends before it could tell the store.</summary>
        public bool IsKilled { get; set; }

        /// <summary>
        /// Asks Check anew at each validation. As the method is async, an exception thrown there
        /// ends up in the task, like a failed request.
        /// </summary>
        protected override async Task<IAPValidateResponse> ExecuteValidation(IAPValidateRequest request) => await Check();

        protected override void Consume(StoreProduct product)
        {
            // Without this call the store keeps the purchase as unfinished.
            if (!IsKilled) base.Consume(product);
        }
    }

    /// <summary>The player pays, and the game is gone before it hears.</summary>
    private sealed class NobodyListens : IStoreListener
    {
        /// <summary>
        /// Pays as soon as the store is ready, without a request from the shop.
        /// </summary>
        public void OnInitialized(IStoreController controller) => controller.InitiatePurchase(controller.Find("money")!);
        public void OnInitializeFailed(InitializationFailureReason reason) { }
        /// <summary>
        /// Pending leaves the purchase open, so the store hands it over again at the next start.
        /// </summary>
        public PurchaseProcessingResult ProcessPurchase(StoreProduct product) => PurchaseProcessingResult.Pending;
        public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason) { }
        public void OnDeferredPurchase(StoreProduct product) { }
    }
}
