/*
 * Checks what the game tells its analytics and crash services: when events are sent, held back or
 * dropped, what they contain and how sums are made. The nested Service plays both services and
 * writes down what reaches it. Start first brings up that service and then the manager, with Await
 * running stage frames until each task is done. Consent is given separately through FollowConsent,
 * because a started manager still holds events back until then. Some tests use the static
 * AppManagers and CrashReportWrapper, whose state is shared between tests.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics;
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Runs;
using MAVRO.Analytics.Sessions;
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.App.StartUp;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Device;
using MAVRO.Platform.Reporting;
using MAVRO.Run.Revive;

namespace MAVRO.Game.Tests.Analytics;

public sealed class AnalyticsTests : IDisposable
{
    /// <summary>
    /// The manager keeps its sample file here. A folder for each test stops one from reading
    /// another's choice, while two managers in one test can share it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-analytics-").FullName;
    private readonly Stage _stage = new();
    private readonly Service _service = new();

    public void Dispose()
    {
        _stage.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Nothing_is_sent_before_the_player_agrees_nor_after_they_change_their_mind()
    {
        var (analytics, heard, consent) = (new AnalyticsManager(_folder), 0, new DataConsentModel());
        // Listeners hear of events whether or not they are sent. The six logged below, ages 1 to 5
        // and the consent, all count.
        analytics.OnEvent.Add(_ => heard++);
        var age = new AgeDefinedDataEvent();

        // Logged before the manager has started, this one is not kept; only 2 and 3 wait for
        // consent.
        analytics.LogEvent(age.Configure(1));
        Start(analytics);
        foreach (var known in new[] { 2, 3 }) analytics.LogEvent(age.Configure(known)); // one object, used again while it waits
        Assert.Empty(_service.Heard);

        consent.Consent = ConsentStatus.Given; // a player who agreed long ago
        analytics.FollowConsent(consent);
        // The waiting events come out with the newest first. Both values are right although one
        // object was used for them, so the parameters must be held apart from the event.
        Assert.Equal(["age_gate age=3", "age_gate age=2"], _service.Heard);

        consent.SetConsent(ConsentStatus.Refused);
        // Force does not get past a refusal, and age 4 isn't kept for later either: after the new
        // consent only 5 arrives.
        analytics.LogEvent(age.Configure(4), force: true);
        // The refusal itself is still reported, but through LogAnonymousEvent, which the fake
        // marks with "by nobody".
        analytics.LogEvent(new DataConsentEvent().Configure(ConsentStatus.Refused));
        consent.SetConsent(ConsentStatus.Given);
        analytics.LogEvent(age.Configure(5));
        Assert.Equal(["data_consent outcome=Refused, by nobody", "age_gate age=5"], _service.Heard[2..]);
        Assert.Equal(6, heard);
        // Ids are noted for named events only, here ages 3, 2 and 5, and each must have its own id
        // of 22 characters.
        Assert.Equal(3, _service.Ids.Distinct().Count(id => id.Length == 22));
    }

    [Fact]
    public void Who_says_no_at_once_is_counted_as_that_and_no_more()
    {
        var analytics = new AnalyticsManager(_folder);
        Start(analytics);
        // This waits for an answer, and the refusal that follows discards it, so only the refusal
        // is counted.
        analytics.LogEvent(new AgeDefinedDataEvent().Configure(30));
        analytics.LogEvent(new DataConsentEvent().Configure(ConsentStatus.Refused));
        analytics.FollowConsent(new() { Consent = ConsentStatus.Refused });
        Assert.Equal(["data_consent outcome=Refused, by nobody"], _service.Heard);
    }

    [Fact]
    public void Without_a_service_only_forced_events_wait_for_it()
    {
        var analytics = new AnalyticsManager(_folder);
        // StartAsync returns this status, so it has to be set before Start to take effect.
        _service.Status = ServiceStatus.Failed;
        Start(analytics);
        analytics.FollowConsent(new() { Consent = ConsentStatus.Given });
        analytics.LogEvent(new AgeDefinedDataEvent().Configure(1));
        // The plain event above is lost while the service is down, but a forced one is kept until
        // a later start succeeds.
        analytics.LogEvent(new AgeDefinedDataEvent().Configure(2), force: true);

        _service.Status = ServiceStatus.Available;
        Start(analytics);
        Assert.Equal(["age_gate age=2"], _service.Heard);
    }

    [Theory]
    [InlineData(25, true)]
    [InlineData(26, false)]
    public void Only_some_players_tell_more_and_the_choice_lasts(int sample, bool isSent)
    {
        var preferences = _stage.Part<Preferences>();
        // The values first lie in the preferences, and the first manager must carry them into its
        // folder. After DeleteAll the second can only have them from the file.
        preferences.Set("didSampleRun", 0);
        preferences.Set("sampledValueKey", sample);
        preferences.Set("IapConverted", 0);
        Start(new(_folder));
        preferences.DeleteAll();

        var analytics = new AnalyticsManager(_folder);
        Start(analytics);
        analytics.FollowConsent(new() { Consent = ConsentStatus.Given });
        analytics.LogSampledEvent(BootstrapStepEvent.AsDone("Load", 7));
        // The 0 stored under IapConverted is expected back as true, so the stored number must not
        // be read as an ordinary flag.
        Assert.Equal((sample, true), (analytics.GetSample(), analytics.GetIapConverted()));
        Assert.Equal(isSent ? ["bootstrap_step step=Load status=1 loading_time=7"] : [], _service.Heard);
    }

    [Fact]
    public void A_damaged_sample_file_is_made_anew()
    {
        // The text breaks off in the middle of a name and can't be parsed. The first start must
        // replace it, and the second manager shows that the new file can be read.
        File.WriteAllText(Path.Combine(_folder, "sample_data.json"), "{\"SampleVal");
        Start(new(_folder));
        var again = new AnalyticsManager(_folder);
        Start(again);
        Assert.InRange(again.GetSample(), 0, 98);
        // Spaces are taken out so that the check doesn't depend on how the JSON is laid out.
        Assert.Contains("\"DidSampleRun\":true", File.ReadAllText(Path.Combine(_folder, "sample_data.json")).Replace(" ", ""));
    }

    [Fact]
    public void Faults_reported_before_the_service_is_ready_reach_it_in_order()
    {
        CrashReportWrapper.SetConsent(true);
        // Without a service the reports have to wait, but only because consent was given first;
        // otherwise the fault would be dropped, as the next test shows.
        CrashReportWrapper.Service = null;
        CrashReportWrapper.LogException(new InvalidOperationException("fell"));
        CrashReportWrapper.SetCustomKey("language", "fr");
        CrashReportWrapper.SetCustomKey("region_code", "");
        CrashReportWrapper.Log("stood up");
        StartService();
        // The language is told twice, as a key of the crash report and as a user property, and the
        // empty region leaves no trace. TakeLast skips whatever the service heard before these.
        Assert.Equal(["fell", "language=fr", "property language=fr", "stood up"], _service.Reports.TakeLast(4));
    }

    [Fact]
    public void No_service_hears_of_faults_or_who_plays_unless_the_player_agrees()
    {
        StartService();
        CrashReportWrapper.SetConsent(false);
        // Whatever the start reported is cleared away, so the list shows only what gets through
        // after the refusal.
        _service.Reports.Clear();
        CrashReportWrapper.LogException(new InvalidOperationException("fell"));
        CrashReportWrapper.SetProfileId("mina");
        Assert.Empty(_service.Reports);
        CrashReportWrapper.SetConsent(true);
        // The profile id is remembered while consent is missing and told once it is given; the
        // fault from that time is gone for good.
        Assert.Contains("vantor_profile_id=mina", _service.Reports);
        Assert.DoesNotContain("fell", _service.Reports);
    }

    [Fact]
    public void The_sums_of_a_session_are_told_after_a_day_away()
    {
        AppManagers.Profiles.SetActiveProfile(new());
        var (session, told) = (new SessionManager(), new List<string>());
        // A named function, so that the very same listener can be taken off the static manager at
        // the end.
        void Note(AnalyticsDataEvent data) => told.Add(Describe(data.Name, data.GetParameters()));
        AppManagers.Analytics.OnEvent.Add(Note);
        session.StartSession();
        for (var i = 0; i < 2; i++) session.AdsWatcher.OnRewardedAdRequested("revive");
        // Fills Visualized, while the requests and the impressions come through the watcher. The
        // banner impression below must not be added to the rewarded film's.
        AppManagers.AdPlacements.NotifyRewardedAdShown(new() { AdPlacementID = "revive" });
        session.AdsWatcher.OnAdImpression(new() { AdUnit = "rewarded_video", Placement = "revive" });
        session.AdsWatcher.OnAdImpression(new() { AdUnit = "banner", Placement = "revive" });
        session.AdsWatcher.OnRewardedAdRequested("daily");

        void BeAway(float hours)
        {
            session.OnAppFocus(false);
            // One update with a huge time step stands for the whole absence, from losing the focus
            // to getting it back.
            VantorTime.deltaTime = hours * 3600;
            session.Update();
            session.OnAppFocus(true);
        }
        BeAway(23.9f);
        // Absences aren't added up: 23.9 and 1 make 24.9 hours, but neither is a full day, so
        // nothing is told.
        BeAway(1);
        Assert.Empty(told);
        // Exactly 24 hours is enough. The sums then go out as one event for each placement, in the
        // order they were first asked for.
        BeAway(24);
        session.OnAppQuit(); // nothing new to tell
        AppManagers.Analytics.OnEvent.Remove(Note);
        // The time step is static as well, and the day it holds would leak into later tests.
        VantorTime.deltaTime = 0;
        Assert.Equal(
        [
            "ad_totals rewarded_video=[{\"Placement\":\"revive\",\"Impressions\":1,\"Requested\":2,\"Visualized\":1}]",
            "ad_totals rewarded_video=[{\"Placement\":\"daily\",\"Impressions\":0,\"Requested\":1,\"Visualized\":0}]"
        ], told);
    }

    [Fact]
    public void A_revive_begins_a_new_life_but_not_a_new_game()
    {
        // The helper reads its score from the shared run session, so both are reset before
        // counting starts.
        var (helper, points) = (new AnalyticsHelper(), AppManagers.CoreRunner.RunSessionData.Points.Current);
        points.Reset();
        helper.Reset();
        void Score(int more)
        {
            points.Add(more);
            // Adding points alone doesn't update the statistics; the helper has to be told after
            // each change.
            helper.HandlePointsChanged();
        }
        Score(120);
        Score(180);
        helper.HandleCoinsCollected(5);
        // The revive closes the first life with 300 points and 5 coins. The new life starts from
        // zero and reaches 150 and 2, while the game as a whole goes on to 450 and 7.
        helper.HandleRevive(ReviveChoiceType.Key);
        Score(150);
        helper.HandleCoinsCollected(2);
        // Clearing the score afterwards must not change the statistics already gathered.
        points.Reset();
        var (life, game) = (helper.Stats.CurrentRunStats, helper.Stats.TotalRunStats);
        Assert.Equal((2, 1, 0, 150, 450, 2, 7), (helper.Stats.RunNumber, helper.Stats.TotalKeyRevives, helper.Stats.TotalAdRevives, life.Points, game.Points, life.CoinsCollected, game.CoinsCollected));
    }

    /// <summary>Each event must pass its own validator.</summary>
    [Fact]
    public void Events_are_as_they_describe_themselves()
    {
        AnalyticsDataEvent[] events =
        [
            new BootstrapStartedEvent().Configure(), BootstrapStepEvent.AsStart("a"), new BootstrapCompletedEvent().Configure("Given", 0, 30, "de", true, 12, 900), new BootstrapFailedEvent().Configure("a", "b"),
            new ScreenShownEvent().Configure("home", 5, null, null), new PopupClosedEvent().Configure("a", new() { Name = "view" }, PopupClosedEvent.ActionClaim), new NewProfileCreatedDataEvent().Configure("id"),
            new SaveGameTransferEvent().Configure(false, SaveGameTransferEvent.TransferStatus.Successful), WarningDataEvent.AsCrossPromoFailedToLoad(), new AccountDeletionDataEvent().Configure("a", "b", 1, 4),
            new AccountDeletionDataEvent().Configure("a", "cancel", 4), new DataConsentEvent().Configure(ConsentStatus.Default), new DataHandlingEvent().Configure("Confirm"), new AgeDefinedDataEvent().Configure(65),
            new SocialProviderLinkEvent().Configure("a", "b"), new ATTPromptResponse().Configure(0), new SelectedMusicChangedDataEvent().Configure(null), new CityTravelDataEvent().Configure(1, "a", null, true),
            new PermanentlyUnlockedEvent().Configure(AnalyticsProductType.Board, "kite", RewardOrigin.Shop), new BoxOpenedEvent().Configure("crate", RewardOrigin.Pickup), new CurrencyReceivedEvent().Configure(CurrencyType.Coins, 5, RewardOrigin.Run, 9),
            new CurrencySpentEvent().Configure(new ProductData
            {
                Id = "kite",
                ProductType = ProductType.Hoverboard,
                Cost = new() { CurrencyType = CurrencyType.Keys, Value = 3 },
                Items = [new() { Type = RewardType.Hoverboard, ID = "kite.jump", Value = 0 }]
            }, 2, 0),
            new ReviveOfferedEvent().Configure(new() { Choice = ReviveChoiceType.Key, Revived = true, KeyCost = 2 }, 4, 1, true, "HighScore", 120)
        ];
        // Validators see the parameters without the last one. This rests on their order: a new
        // parameter put at the very end would be left out in place of the present one.
        Assert.All(events, data => Assert.Null(data.GetValidator()!.Validate(data.Name, data.GetParameters().SkipLast(1).ToDictionary())));
        Assert.Equal("bootstrap_completed online=1 loading_time=900 network_latency=12 consent=Given att=0 age=30 region=de", Describe(events[2].Name, events[2].GetParameters()));
        // This and the checks next to it pick events by position, so an event added near either
        // end of the list moves them. A box picked up on the way is told as coming from the run.
        Assert.Equal("box_opened box_type=crate source=Run", Describe(events[^4].Name, events[^4].GetParameters()));
        // The id "kite.jump" makes this a board ability rather than a board, and a reward with the
        // value 0 is still told as one item.
        Assert.Equal("currency_spent currency_type=Keys currency_spent=3 currency_balance_after=2 currency_balance_after_in_run=0 product_type=BoardAbility product_id=kite item_quantity=1", Describe(events[^2].Name, events[^2].GetParameters()));
        // Letters become small, and spaces, the hyphen and the mark in brackets disappear.
        Assert.Equal("malig76mp10", DeviceInfoEvent.GetTrimmedGPUName("Mali-G76 MP10 (TM)"));
    }

    [Theory]
    [InlineData("age", 66, "Invalid value - age needs to be between 1 & 65 but it's 66")]
    [InlineData("age", null, "Null Value for key: age")]
    [InlineData("age", "old", "Invalid Type for key: age - String but it was expected Int32")]
    [InlineData("size", 1, "size is missing in the definition of the validator|Missing Field age")]
    public void Tools_learn_what_is_wrong_with_an_event(string name, object? value, string errors) =>
        Assert.StartsWith(errors, string.Join('|', new AgeDefinedDataEvent().GetValidator().Validate("age_gate", new Dictionary<string, object?> { [name] = value })!));

    [Fact]
    public void Tools_learn_of_what_the_service_would_cut()
    {
        // Each value lies at a limit or just past it: 41 characters in a name and 101 in a value
        // are reported, while 100 are still allowed.
        var errors = AnalyticsDataEventValidator.DefaultFirebaseRelatedValidation(new('e', 41), new Dictionary<string, object?> { ["a"] = new string('v', 100), ["b"] = new string('v', 101) });
        Assert.Equal(["[Firebase] - Event Name Max characters (40) reached => 41", "FIREBASE: Parameter Value Max characters (100) reached => b::101"], errors);
    }

    [Theory]
    [InlineData(ProductType.Character, "juno", "Character")]
    [InlineData(ProductType.Character, "juno.default", "Character")]
    [InlineData(ProductType.Character, "juno.rain", "Outfit")]
    [InlineData(ProductType.Hoverboard, "plank", "Board")]
    [InlineData(ProductType.Hoverboard, "plank.", "BoardAbility")]
    [InlineData(ProductType.CurrencyPack, "coins", "Consumable")]
    [InlineData(ProductType.City, "oslo", "None")]
    public void Products_are_told_apart(ProductType type, string item, string description)
    {
        // Currency packs and cities also get a board as their reward here, so their rows show that
        // the product's own type decides.
        var reward = type == ProductType.Character ? RewardType.Character : RewardType.Hoverboard;
        var product = new ProductData { ProductType = type, Items = [new() { Type = reward, ID = item }] };
        Assert.Equal(description, AnalyticsDataEvent.GetAnalyticsProductTypeDescription(product));
    }

    /// <summary>
    /// The event_id is left out because it differs for each event and could not be compared with
    /// fixed text.
    /// </summary>
    private static string Describe(string name, IEnumerable<KeyValuePair<string, object?>> parameters) =>
        string.Join(' ', parameters.Where(parameter => parameter.Key != "event_id").Select(parameter => $"{parameter.Key}={parameter.Value}").Prepend(name));

    private void Start(AnalyticsManager analytics)
    {
        // The service must have answered before the manager starts, since its status decides
        // whether events can be sent.
        StartService();
        Await(analytics.Initialize());
    }

    /// <summary>
    /// The same object is handed over twice, once as the analytics service and once as the crash
    /// reporter.
    /// </summary>
    private void StartService() => Await(FirebaseInitHelper.Begin(_service, _service, new LocalSettings()));

    private void Await(Task task)
    {
        // The work may need frames to go on, so they are run by hand, ten at most. A task that
        // hangs, fails or is cancelled ends the test here.
        for (var i = 0; i < 10 && !task.IsCompleted; i++) _stage.RunFrame(1 / 60f);
        Assert.True(task.IsCompletedSuccessfully);
    }

    private sealed class Service : IAnalyticsService, ICrashReportService
    {
        public ServiceStatus Status { get; set; }
        public List<string> Heard { get; } = [];
        public List<string> Ids { get; } = [];
        public List<string> Reports { get; } = [];

        public Task<ServiceStatus> StartAsync() => Task.FromResult(Status);
        public void SetCollection(bool isOn) { }
        /// <summary>
        /// The word "property" keeps these apart from the keys of crash reports, which go to the
        /// same list.
        /// </summary>
        public void SetUserProperty(string name, string value) => Reports.Add($"property {name}={value}");

        public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters)
        {
            Heard.Add(Describe(name, parameters));
            // Single also checks the event: it throws if the id is missing or there twice.
            Ids.Add((string)parameters.Single(parameter => parameter.Key == "event_id").Value!);
        }

        /// <summary>
        /// No id is taken here, so Ids counts only events sent under a player's name.
        /// </summary>
        public void LogAnonymousEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters) => Heard.Add($"{Describe(name, parameters)}, by nobody");

        public void Report(Exception exception) => Reports.Add(exception.Message);
        public void AddLine(string text) => Reports.Add(text);
        public void SetKey(string key, string value) => Reports.Add($"{key}={value}");
    }
}
