/*
 * Checks how purchases, the waiting overlay and dialogs behave when several of them meet. The
 * fixture sets up a stage and a household, then registers two small test systems in the roles of
 * the reward view and the not-enough-currency dialog. The purchase callbacks and one of these
 * systems write into the same list, so a test compares what was heard and also in which order.
 * Tests run frames on the stage by hand before they look at results that take time.
 */
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Screens;

public sealed class PurchaseTests : IDisposable
{
    private readonly UIStage _ui = new();
    private readonly Household _household = new();
    private readonly Showcase _showcase = new();
    private readonly List<string> _heard = [];
    private readonly SceneObject _owner = new("owner");
    /// <summary>
    /// Numbers handed out by Register. Dispose gives them back to Unregister, so neither test
    /// system stays in the shared SystemProvider for the next test.
    /// </summary>
    private readonly int[] _systems;

    public PurchaseTests() => _systems = [SystemProvider.Instance.Register(_showcase), SystemProvider.Instance.Register(new Desk(_heard))];

    private static WalletModel Wallet => Household.Profile.Wallet;

    public void Dispose()
    {
        foreach (var system in _systems) SystemProvider.Instance.Unregister(system);
        _household.Dispose();
        _ui.Dispose();
    }

    [Fact]
    public void EveryPurchaseEndsWithOneAnswerAndFreeHands()
    {
        var purchases = new PurchaseFlowController(_owner);
        void Buy(string product) => purchases.DoPurchase(GameDataManager.Instance.Products!.GetProduct(product), () => _heard.Add("bought " + product), () => _heard.Add("no " + product));
        string[] Answers()
        {
            // Asserted before a frame has run: each Buy, even of an unknown product, must block
            // input at once and free it within three frames.
            Assert.True(InteractionBlocker.IsBlocking);
            _ui.Run(3);
            Assert.False(InteractionBlocker.IsBlocking || ThinkingOverlay.IsShowing);
            // Copied before Clear because the callbacks and Desk keep using this same list;
            // returning _heard itself would hand back an emptied one.
            string[] heard = [.. _heard];
            _heard.Clear();
            return heard;
        }

        // Leaves the player 50 short of the box once the hoverboard is paid. Were the box 500,
        // left would be 450.
        var left = Household.PriceOf("mystery_box_single") - 50;
        Wallet.SetCurrency(CurrencyType.Coins, Household.PriceOf("hoverboard_single") + left);
        Buy("hoverboard_single");
        Buy("mystery_box_single"); // too early
        // The hoverboard has not answered yet, as its reward is still on show. The box is refused
        // without a word from Desk, so the reason is the purchase under way and not the coins.
        Assert.Equal(["no mystery_box_single"], Answers());
        Assert.Equal(RewardOrigin.IngameCurrencyPurchase, _showcase.Origin);
        // The success callback has to come inside this call, since no frame runs before the list
        // is compared.
        _showcase.Close();
        Assert.Equal(["bought hoverboard_single"], _heard);
        _heard.Clear();

        Buy("mystery_box_single");
        Assert.Equal(["50 Coins missing for mystery_box_single", "no mystery_box_single"], Answers());
        Buy("nothing");
        Assert.Equal(["no nothing"], Answers());
        // The hoverboard was paid once, and the refusals cost nothing.
        Assert.Equal(left, Wallet.GetCurrency(CurrencyType.Coins));
    }

    [Fact]
    public void WhoLeavesInTheMiddleTakesOnlyItsOwnOverlayAlong()
    {
        ThinkingOverlay.Show(); // somebody else waits
        var purchases = new PurchaseFlowController(_owner);
        purchases.ShowOverlay();
        _owner.Destroy();
        _ui.Run(3);
        // Destruction and this late call may release the flow's overlay only once between them. A
        // second release would take away the one shown first; none would keep the overlay up after
        // the single Hide below.
        purchases.HideOverlay();
        Assert.True(ThinkingOverlay.IsShowing);
        ThinkingOverlay.Hide();
        Assert.False(ThinkingOverlay.IsShowing);
    }

    [Fact]
    public void EveryDialogGetsItsTurn()
    {
        _ui.AddView(ViewConfigIds.UiDialogWindowPopupView);
        _ui.AddView("home");
        _ui.Open("home");
        var dialogs = new SharedViewConfigSystem();
        // ToArray matters: a lazy query would build new dialogs on each loop, and Assert.Same
        // compares references.
        var questions = Enumerable.Range(1, 3)
            .Select(i => UIDialogWindowStateInfo.AsMessage($"{i}", "", "", showCornerButton: false, UIDialogWindowResult.Positive, null)).ToArray();
        foreach (var question in questions) dialogs.ShowDialog(question);
        foreach (var question in questions)
        {
            // All three were asked for at once, so GoBack must bring up the next in order, given a
            // few frames.
            _ui.Run(5);
            Assert.Same(question, _ui.Navigation.CurrentViewContext!.Get<UIDialogWindowStateInfo>());
            _ui.Navigation.GoBack();
        }
        _ui.Run(5);
        Assert.Equal("home", _ui.Navigation.CurrentViewId);
        dialogs.Destroy();
    }

    /// <summary>Shows what was bought until it is closed.</summary>
    private sealed class Showcase : BaseThemeSystem<RewardViewSystem>, RewardViewSystem
    {
        public event Action? OnLastRewardShown;
        public RewardOrigin Origin { get; private set; }
        public bool IsDisplaying => false;

        public void Close() => OnLastRewardShown.Raise();
        public void ShowRewardViewForProduct(ProductData product, RewardPlacement placement, ViewConfigId nextView, RewardOrigin origin) => Origin = origin;
        public void ShowMultipleRewardViews(IEnumerable<RewardItemData> rewards, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null) { }
        public void QueueRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null) { }
        public NavigationContext? ShowRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null) => null;
        public NavigationContext? ShowQueuedLootboxRewardView(PendingLootboxItem lootbox, RewardPlacement placement, ViewConfigId nextView = default) => null;
    }

    /// <summary>
    /// Never calls onDone, so the "no" after a shortage comes from the purchase flow without
    /// waiting for this dialog.
    /// </summary>
    private sealed class Desk(List<string> heard) : BaseThemeSystem<NotEnoughCurrencySystem>, NotEnoughCurrencySystem
    {
        public void ShowWithProduct(CurrencyType type, int amount, ProductData? product, Action<bool>? onDone) => heard.Add($"{amount} {type} missing for {product?.Id}");
        public void Show(CurrencyType type, Action<bool>? onDone, bool showRewardScreen) { }
        public void Show(CurrencyType type, int amount, Action<bool>? onDone, bool showRewardScreen) { }
        public void Dismiss(bool unpause) { }
    }
}
