/*
 * Runs the desktop versions of adverts, store, sign-in, reporting and reminders on a stage without
 * a window, and checks what a player and the game would get from them. Listeners write short words
 * into _heard, Run lets frames pass, and Heard returns the words since the last look and forgets
 * them. Cards on the overlay are answered by a press or by keys. Restart ends the stage and starts
 * another on the same folder, so what was saved there can be told from what was only in memory.
 */
using System.Diagnostics;
using MAVRO.Engine.Device;
using MAVRO.Engine.Input;
using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Platform.Notifications;
using MAVRO.Platform.Overlay;
using MAVRO.Platform.Reporting;
using MAVRO.Platform.SignIn;
using MAVRO.Platform.Store;

namespace MAVRO.Game.Tests.Platform;

public sealed class PlatformTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> _heard = [];
    /// <summary>
    /// These three belong together and are replaced as one by Restart, so a test must not hold on
    /// to an older one.
    /// </summary>
    private Stage _stage;
    private PlatformServices _services;
    private LocalOverlay _overlay;

    public PlatformTests() => (_stage, _services, _overlay) = Start();

    public void Dispose()
    {
        // The stage goes first, since its preferences live in the folder that is deleted next.
        _stage.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_rewarded_video_tells_its_story_in_order_and_never_inside_a_call()
    {
        var ads = Listen();
        Run(1.5f);
        Assert.Equal("available", Heard());

        // The call itself must report nothing: events come with the frames that follow, so the
        // game is never called back from inside its own call.
        ads.ShowRewardedVideo("revive");
        Assert.Equal("", Heard());
        Run(2);
        Assert.Equal("gone opened impression revive", Heard());
        // Two seconds have passed and three remain, so the reward is due after five, within the
        // next Run.
        Assert.Equal("This program shows no adverts.\n3 seconds to go.", _overlay.Card!.Text.Text);
        Run(4);
        Assert.Equal("reward revive", Heard());

        _overlay.Card.Press(0);
        Assert.Equal("", Heard());
        Run(0.5f);
        Assert.Equal("closed", Heard());
        // A video that was shown is used up, and the next one takes a moment to become available.
        Assert.False(ads.IsRewardedVideoAvailable);
        Run(1);
        Assert.Equal("available", Heard());
    }

    [Fact]
    public void A_video_closed_early_gives_nothing()
    {
        var ads = Listen();
        Run(1.5f);
        ads.ShowRewardedVideo("revive");
        Run(2);
        // Throws away the words of the opening, so that the next check sees only what closing
        // brings.
        Heard();

        var input = _stage.Part<InputEvents>();
        input.Send(new KeyEvent(Key.Back, IsDown: true));
        _stage.RunFrame(1 / 60f);

        Assert.Empty(input.Keys); // the game below does not go back, too
        Run(0.5f);
        Assert.Equal("closed", Heard());
        // Little more than half a second after closing, no new video is there yet, so showing one
        // fails.
        ads.ShowRewardedVideo("again");
        Run(0.1f);
        Assert.Equal("failed", Heard());
    }

    /// <summary>
    /// The first button is chosen at the start, so Space alone answers 0 and Down before it answers
    /// 1. Back gives the last button, here 2 for Later.
    /// </summary>
    [Theory]
    [InlineData(0, Key.Space, Key.Enter)]
    [InlineData(1, Key.Down, Key.Space)]
    [InlineData(0, Key.Right, Key.Up, Key.Up, Key.Enter)]
    [InlineData(2, Key.Back)]
    public async Task Keys_answer_a_card(int answer, params Key[] keys)
    {
        // The task ends when a card is answered, so it is awaited only after the keys are sent and
        // the card is gone.
        var asked = _overlay.Ask("Sign in", "", "Yes", "No", "Later");
        Run(0.1f);
        foreach (var key in keys)
        {
            _stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
            Run(0.1f);
        }
        Assert.Null(_overlay.Card);
        Assert.Equal(answer, await asked);
    }

    [Theory]
    [InlineData(ProductType.Consumable)]
    [InlineData(ProductType.NonConsumable)]
    public void What_was_paid_comes_again_until_it_is_confirmed(ProductType type)
    {
        var shop = new Shop(type, _heard);
        _services.Store!.Initialize(AppStore.GooglePlay, shop.Products, shop);
        Run(0.1f);
        // The controller is there only once a frame has brought OnInitialized, hence the Run
        // before it.
        shop.Controller!.InitiatePurchase(shop.Coins);
        Run(0.1f);
        Assert.Contains("no money is taken", _overlay.Card!.Text.Text);
        _overlay.Card.Press(0);
        Run(0.1f);
        Assert.Equal("ready paid", Heard());
        // Kept now, because Coins is looked up in the new controller after the restart.
        var transaction = shop.Coins.TransactionId!;

        Restart(); // killed before the coins were granted
        _services.Store!.Initialize(AppStore.GooglePlay, shop.Products, shop);
        Run(0.1f);
        Assert.Equal("ready paid", Heard());
        // The same transaction comes back, not a second purchase, so the game can tell that it is
        // one payment.
        Assert.Equal(transaction, shop.Coins.TransactionId);
        Assert.True(((LocalStore)_services.Store!).Knows("coins", transaction));
        shop.Controller.ConfirmPendingPurchase(shop.Coins);

        Restart();
        _services.Store!.Initialize(AppStore.GooglePlay, shop.Products, shop);
        Run(0.1f);
        Assert.Equal("ready", Heard());
        // Once confirmed, a consumable is used up and can be bought again without a receipt, while
        // a non-consumable keeps its receipt for good.
        Assert.Equal(type == ProductType.NonConsumable, shop.Coins.HasReceipt);
    }

    [Fact]
    public void A_purchase_can_be_refused()
    {
        var shop = new Shop(ProductType.Consumable, _heard);
        _services.Store!.Initialize(AppStore.GooglePlay, shop.Products, shop);
        Run(0.1f);
        shop.Controller!.InitiatePurchase(shop.Coins);
        Run(0.1f);
        // Back refuses the card, and the store reports this as a failed purchase with the reason
        // UserCancelled.
        _overlay.Card!.Press(Key.Back);
        Run(0.1f);

        Assert.Equal("ready UserCancelled", Heard());
        Assert.False(shop.Coins.HasReceipt);
    }

    [Fact]
    public void An_account_outlives_the_program_until_one_signs_out()
    {
        SignInStatus? status = null;
        // The answer comes only after the card is pressed and frames have run, so status stays
        // null until then.
        _services.PlayGames.Authenticate(answer => status = answer);
        Run(0.1f);
        _overlay.Card!.Press(0);
        Run(0.1f);
        Assert.Equal(SignInStatus.Success, status);
        var id = _services.PlayGames.UserId;

        Restart();
        // No card is needed this time: the account and its ID are read back from what was saved.
        Assert.Equal((true, id), (_services.PlayGames.IsAuthenticated, _services.PlayGames.UserId));
        Assert.False(_services.Facebook.IsLoggedIn);
        var codes = new List<string>();
        _services.PlayGames.GetAnotherServerAuthCode(codes.Add);
        _services.PlayGames.GetAnotherServerAuthCode(codes.Add);
        Run(0.1f);
        // Each request has to bring a new code, not the same one twice.
        Assert.Equal(2, codes.Distinct().Count());

        _services.PlayGames.SignOut();
        Restart();
        Assert.False(_services.PlayGames.IsAuthenticated);
    }

    [Fact]
    public void Nothing_is_noted_of_a_player_who_did_not_agree_and_the_file_stays_small()
    {
        var file = Path.Combine(_folder, "reports.jsonl");
        // The block closes the journal, so that the file is complete before it is read.
        using (var journal = new Journal(file, largest: 2000))
        {
            var reporting = new LocalReporting(journal);
            reporting.LogEvent("early", []);
            reporting.SetCollection(true);
            // JSON has no number for NaN, yet the event must still be written with its coins.
            reporting.LogEvent("run", [new("coins", 12L), new("speed", double.NaN)]);
            // From here on LogEvent writes nothing, while the line "jumped" is still expected in
            // the file.
            reporting.SetCollection(false);
            reporting.LogEvent("late", []);
            reporting.AddLine("jumped");
            reporting.Report(new InvalidOperationException("fell"));
        }
        var text = File.ReadAllText(file);
        Assert.Contains("\"coins\":12", text);
        Assert.Contains("jumped", text);
        Assert.DoesNotContain("early", text);
        Assert.DoesNotContain("late", text);

        using (var journal = new Journal(file, largest: 2000))
            for (var i = 0; i < 200; i++) journal.Write("step", ("number", i));
        // A full journal moves to ".old" and begins anew. Two files of about 2000 bytes stay below
        // 4500 together, though 200 entries were written, and the newest entry is in the current
        // file.
        Assert.InRange(new FileInfo(file).Length + new FileInfo(file + ".old").Length, 2000, 4500);
        Assert.Contains("\"number\":199", File.ReadAllText(file));
    }

    [Fact]
    public void Reminders_appear_when_they_are_due()
    {
        var now = new DateTime(2030, 1, 1);
        var notifications = (DesktopNotifications)_services.Notifications;
        (notifications.Now, notifications.Show) = (() => now, shown => _heard.Add(shown.Text));
        // IDs count up from 1 in the order of sending, not of time, so the reminder at two hours,
        // sent last, has the ID 3.
        foreach (var hour in new[] { 3, 1, 2 }) notifications.Send(new() { Text = $"{hour}", FireTime = now.AddHours(hour) }, "Default");
        notifications.CancelScheduled(3); // that at two

        Run(0.1f);
        Assert.Equal("", Heard());
        // At two hours the first is due. The cancelled one would be due as well, so its absence
        // shows that cancelling worked.
        now = now.AddHours(2);
        Run(0.1f);
        Assert.Equal("1", Heard());
        now = now.AddHours(2);
        Run(0.1f);
        Assert.Equal("3", Heard());
    }

    /// <summary>No shell reads them, whatever they say.</summary>
    [Fact]
    public void Words_of_a_reminder_are_handed_over_as_they_are()
    {
        // Quotes, backticks, a line break and $( ) would all mean something to a shell that read
        // them.
        var words = new LocalNotification { Title = "\"; $(date) 'now'", Text = "one\n\"two\" & `three`" };
        // The words are separate arguments after "--", which ends the options, so a title that
        // begins with a dash is not taken for one.
        foreach (var tool in (ProcessStartInfo[])[DesktopNotifications.AskLinux(words), DesktopNotifications.AskMac(words)])
            Assert.Equal(["--", words.Title, words.Text], tool.ArgumentList.TakeLast(3));
        var windows = DesktopNotifications.AskWindows(words);
        // The arguments are the same whatever the reminder says: the words travel in environment
        // variables instead.
        Assert.Equal(DesktopNotifications.AskWindows(new()).ArgumentList, windows.ArgumentList);
        Assert.Equal((words.Title, words.Text), (windows.Environment["VANTOR_TITLE"], windows.Environment["VANTOR_TEXT"]));
    }

    private (Stage, PlatformServices, LocalOverlay) Start()
    {
        var stage = new Stage();
        // The same file for every stage of a test is what lets purchases and accounts outlive a
        // Restart.
        stage.Part<Preferences>().Open(Path.Combine(_folder, "preferences.json"));
        stage.Part<PlatformServices>().Store = new LocalStore(stage);
        return (stage, stage.Part<PlatformServices>(), stage.Part<LocalOverlay>());
    }

    private void Restart()
    {
        _stage.Dispose();
        (_stage, _services, _overlay) = Start();
    }

    private IAdMediation Listen()
    {
        var ads = _services.Ads;
        ads.RewardedVideoAvailabilityChanged += isThere => _heard.Add(isThere ? "available" : "gone");
        ads.RewardedVideoOpened += () => _heard.Add("opened");
        ads.RewardedVideoClosed += () => _heard.Add("closed");
        ads.RewardedVideoShowFailed += _ => _heard.Add("failed");
        ads.Rewarded += reward => _heard.Add("reward " + reward.Placement);
        ads.ImpressionReady += impression => _heard.Add("impression " + impression.Placement);
        // Comes after the subscriptions, so that the first news of an available video is not
        // missed.
        ads.Initialize("key", [LocalAds.RewardedVideoUnit]);
        return ads;
    }

    private string Heard()
    {
        var text = string.Join(' ', _heard);
        _heard.Clear();
        return text;
    }

    private void Run(float seconds)
    {
        // Time passes in frames of a sixtieth of a second, so Run(0.5f) is 30 frames and takes no
        // real half second.
        for (var i = 0; i < seconds * 60; i++) _stage.RunFrame(1 / 60f);
    }

    private sealed class Shop(ProductType type, List<string> heard) : IStoreListener
    {
        public IStoreController? Controller { get; private set; }
        public ProductDefinition[] Products { get; } = [new("coins", type)];
        /// <summary>
        /// Looked up anew each time, so after a restart it is the product of the new controller. It
        /// needs OnInitialized to have come first.
        /// </summary>
        public StoreProduct Coins => Controller!.Find("coins")!;

        public void OnInitialized(IStoreController controller)
        {
            Controller = controller;
            heard.Add("ready");
        }

        public void OnInitializeFailed(InitializationFailureReason reason) => heard.Add(reason.ToString());

        public PurchaseProcessingResult ProcessPurchase(StoreProduct product)
        {
            heard.Add("paid");
            // Pending leaves the purchase open until ConfirmPendingPurchase, and so the store
            // brings it again after a restart.
            return PurchaseProcessingResult.Pending;
        }

        public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason) => heard.Add(reason.ToString());
        public void OnDeferredPurchase(StoreProduct product) => heard.Add("deferred");
    }
}
