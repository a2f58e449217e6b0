/*
 * Checks the advert library from its start to the closing of an advert, and the ring buffer and
 * native bridge beside it. Most advert tests go through AdStage, which starts the shared AdManager
 * with a scripted service: the test sets what the service has, runs simulated time and compares
 * what was heard. Tests of the start itself use a bare Stage and call Initialize on their own. The
 * small classes at the end play the outside world: a hook that throws, networks that write down
 * what they are told, and a bridge that the test answers by hand.
 */
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Mediation;
using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Collections;
using MAVRO.Base.Logging;
using MAVRO.Engine.Input;
using MAVRO.Platform;
using MAVRO.Platform.Ads;

namespace MAVRO.Game.Tests.Ads;

public sealed class AdLibraryTests
{
    [Fact]
    public void A_game_whose_adverts_do_not_start_has_none_and_goes_on()
    {
        using var stage = new Stage();
        Utils.Offer<BrokenHook>(_ => new());
        MediationAdManagerProvider.Offer();
        // The hook throws inside Initialize, yet the exception must not reach the caller. The hook
        // is withdrawn in any case, or it would break the start in later tests too.
        try { AdManager.Instance.Initialize(Log.Null, new("me", 0, 30, 0, true, DateTime.UnixEpoch)); }
        finally { Utils.Withdraw<BrokenHook>(); }
        Assert.False(AdManager.Instance.IsInitialized);
        Assert.True(AdManager.Instance.IsRewardedAdCapped("film"));
        Assert.Throws<AdManagerNotInitialized>(() => AdManager.Instance.CreateRewardedAd("film", null));
        string? id = null;
        // The callback has to come at once, since no frame is run before the check. Without a
        // started library it gets the default identifier.
        AdManager.Instance.RequestAdvertisingIdentifierAsync((given, _, _) => id = given);
        Assert.Equal(AdSystemConstants.DefaultAdvertisingIdentifier, id);
    }

    /// <summary>Told: whether nothing may be sold, whether it is a child, whether to be left alone.</summary>
    [Theory]
    [InlineData(12, true, false, "vantor_children True True True")]
    [InlineData(15, true, false, "vantor_children False True True")]
    [InlineData(20, true, true, "vantor_children False False False")]
    [InlineData(20, true, false, "vantor False False False")]
    [InlineData(20, false, false, "vantor True False True")]
    public void The_service_hears_who_is_a_child_and_who_wants_to_be_left_alone(int age, bool hasConsent, bool isForChildren, string told)
    {
        using var stage = new AdStage(age, hasConsent, isForChildren);
        var data = stage.Service.MetaData;
        // With consent, ages 12 and 15 both count as children, but only at 12 is selling forbidden
        // as well. A grown-up without consent gets that ban and the opt-out without being called a
        // child.
        Assert.Equal(told, $"{stage.Service.AppKey} {data["do_not_sell"]} {data["is_child_directed"]} {data["DeviceID_OptOut"]}");
        // The device identifier may be present only if the player has not opted out. For the
        // others the key must be missing altogether.
        Assert.Equal(data["DeviceID_OptOut"] == "False", data.ContainsKey("g_idfv"));
    }

    [Fact]
    public void Networks_hear_of_consent_before_and_after_the_service_starts()
    {
        using var stage = new Stage();
        var networks = new Networks();
        stage.Part<PlatformServices>().AdNetworks = networks;
        // At this point no mediation has been offered, so the networks hear nothing. The second
        // Initialize, after Offer, is the one that reaches them.
        AdManager.Instance.Initialize(Log.Null, null);
        Assert.Equal("", networks.Heard);
        MediationAdManagerProvider.Offer();
        AdManager.Instance.Initialize(Log.Null, new("me", 0, 15, 0, true, DateTime.UnixEpoch));
        Assert.Equal("limited False, consent True, child True", networks.Heard);
    }

    [Theory]
    [InlineData(RequestType.Single, 1)]
    [InlineData(RequestType.Multiple, 11)]
    public void Who_wants_an_advert_sooner_or_later_gets_more_attempts(RequestType type, int attempts)
    {
        using var stage = new AdStage();
        stage.Service.IsRewardedVideoAvailable = false;
        var answers = new List<ResponseStatus>();
        AdStage.Manager.RequestRewardedAd("film", type, new(), response => answers.Add(response.Status));
        // An attempt takes about 20 seconds. A single one is still silent after 19 s and has timed
        // out by 25 s; eleven are silent after 219 s and have timed out by 235 s, the extra
        // seconds leaving room for pauses between them.
        stage.Run(attempts * 20 - 1);
        Assert.Empty(answers);
        stage.Run(attempts + 5);
        Assert.Equal([ResponseStatus.Timeout], answers);
    }

    [Fact]
    public void One_request_after_another_and_a_cancelled_one_is_forgotten()
    {
        using var stage = new AdStage();
        stage.Service.IsRewardedVideoAvailable = false;
        var (first, answers) = (new CancellationTokenSource(), new List<string>());
        // This request keeps trying, as nothing is available, and so holds up those behind it.
        AdStage.Manager.RequestRewardedAd("first", RequestType.Multiple, first, _ => answers.Add("first"));
        var screensAgo = new CancellationTokenSource();
        // Fifty requests that share one source, like those of screens the player has left. They
        // are cancelled while they still wait and must neither answer nor delay the second one.
        for (var i = 0; i < 50; i++) AdStage.Manager.RequestRewardedAd("left behind", RequestType.Single, screensAgo, _ => answers.Add("left behind"));
        AdStage.Manager.RequestRewardedAd("second", RequestType.Single, new(), _ => answers.Add("second"));
        screensAgo.Cancel();
        stage.Run(3);
        // Only after the first is cancelled does an advert become available, so "second" can be
        // answered within two seconds only if the cancelled requests are skipped quickly. None of
        // those may call back.
        first.Cancel();
        stage.Service.IsRewardedVideoAvailable = true;
        stage.Run(2);
        Assert.Equal(["second"], answers);
    }

    /// <summary>The end of a run waits until an advert has closed: that must always be said, and in a later frame.</summary>
    [Theory]
    [InlineData("OpenInterstitial FailLoading CloseInterstitial", "Success")]
    [InlineData("FailInterstitial", "not shown")]
    [InlineData("", "not shown")]
    [InlineData("OpenInterstitial", "Success")]
    public void An_advert_that_nobody_asked_for_always_closes(string events, string heard)
    {
        using var stage = new AdStage();
        var isOver = false;
        Assert.False(AdStage.Manager.PlayLoadedInterstitial("ReturnToMain"));
        AdStage.Manager.CreateInterstitial("ReturnToMain", stage);
        // Creating it twice must still leave one advert: after a single play, none is ready.
        AdStage.Manager.CreateInterstitial("ReturnToMain", stage);
        Assert.True(AdStage.Manager.PlayLoadedInterstitial("ReturnToMain"));
        Assert.False(AdStage.Manager.HasInterstitialReady("ReturnToMain"));
        // Added only after playing has begun, so a close that was told inside
        // PlayLoadedInterstitial would be missed and the test would fail.
        AdStage.Manager.OnAnyAdClosed.Add(Close);
        // The words are method names of ScriptedAds, called in this order. An empty string calls
        // nothing, which stands for a service that stays silent.
        foreach (var told in events.Split(' ', StringSplitOptions.RemoveEmptyEntries)) typeof(ScriptedAds).GetMethod(told)!.Invoke(stage.Service, null);
        // Long enough for the library to stop waiting by itself: without a closing event, an
        // advert that had opened counts as Success and one that had not as not shown.
        stage.Run(140);
        AdStage.Manager.OnAnyAdClosed.Remove(Close);
        Assert.True(isOver);
        Assert.Equal([heard], stage.Heard);

        void Close() => isOver = true;
    }

    /// <summary>Left Control closes them.</summary>
    [Theory]
    [InlineData(0, 1.0, "Failure")]
    [InlineData(0, 4.0, "Success")]
    [InlineData(1, 4.0, "Failure")]
    public void A_developer_can_have_simulated_adverts(float failures, double press, string heard)
    {
        // A film lasts three seconds here, so closing it after one second fails and after four
        // succeeds. A failure rate of 1 makes even the fully watched film fail.
        using var stage = new AdStage(configuration: $"""<EditorAdConfiguration> <RewardedAdRequestConfig WatchDuration="3" WatchFailureRate="{failures}" CappedAdPlacement="revive" /> </EditorAdConfiguration>""");
        Assert.Equal((true, false), (AdStage.Manager.IsRewardedAdCapped("revive"), AdStage.Manager.IsRewardedAdCapped("film")));
        Assert.True(stage.Watch());
        stage.Run(press);
        Assert.True(stage.IsSilent);
        stage.Press(Key.LeftControl);
        stage.Run(0.5);
        Assert.Equal([heard], stage.Heard);
        Assert.False(stage.IsSilent);
    }

    [Fact]
    public void A_second_film_waits_for_the_first()
    {
        using var stage = new AdStage();
        Assert.True(stage.Watch());
        // The first film is still on, so the second is turned down and does not appear in Shown.
        Assert.False(stage.Watch());
        stage.Service.Open();
        stage.Service.Reward();
        stage.Service.Close();
        // Asked for right after the close, before the test has run a frame itself: a closed film
        // must not block the next one.
        Assert.True(stage.Watch());
        stage.Run(1);
        Assert.Equal(["Success"], stage.Heard);
        Assert.Equal(["film", "film"], stage.Service.Shown);
        stage.Service.Open();
        stage.Service.Reward();
        Assert.False(stage.Watch());
        // The second film has paid but has not closed. Quitting must still hand over the reward,
        // which makes two.
        stage.Quit();
        Assert.Equal(2, stage.Rewards);
    }

    [Fact]
    public async Task A_row_between_two_threads_keeps_all_in_order()
    {
        var row = new ConcurrentRingBuffer<int>(3);
        // The size asked for is rounded up: 3 gives 4 and 0 gives 2.
        Assert.Equal((4, 2), (row.Capacity, new ConcurrentRingBuffer<int>(0).Capacity));
        Assert.False(row.TryDequeue(out _));
        // One thread writes and one reads. A thousand numbers do not fit into four places, so
        // Enqueue has to wait for room and Dequeue for a number; a lost, doubled or swapped one
        // breaks the comparison.
        var producer = Task.Run(() => { for (var i = 1; i <= 1000; i++) row.Enqueue(i); });
        for (var i = 1; i <= 1000; i++) Assert.Equal(i, row.Dequeue());
        await producer;
    }

    [Theory]
    [InlineData("""{ "Status": 1, "answer": "42" }""", "Success 42")]
    [InlineData("{", "")] // nothing to tell
    public void Code_outside_the_program_answers_to_an_object_by_its_name(string answer, string heard)
    {
        using var stage = new Stage();
        var (service, answers) = (new Outside(), new List<string>());
        service.EnqueueRequest(new(response => answers.Add($"{response.Status} {response.answer}"), new()));
        for (var frame = 0; frame < 60; frame++)
        {
            // The answer arrives two seconds into a run of six, called on the bridge object that
            // the service has placed below the root. Broken JSON must neither throw nor produce an
            // answer.
            if (frame == 20) stage.Root.GetBelow<OutsideBridge>()!.OnActionComplete(answer);
            service.Update();
            stage.RunFrame(0.1f);
        }
        Assert.Equal(heard, string.Join(' ', answers));
    }

    private sealed class Question(Action<Answer> callback, CancellationTokenSource source) : NativeServiceRequest<Answer>(callback, source, 0, 10)
    {
        /// <summary>
        /// Sends nothing. It only checks that the request is told the name of the object to answer
        /// to; the test itself gives the answer.
        /// </summary>
        public override void Execute(string bridge) => Assert.Equal(nameof(OutsideBridge), bridge);
    }

    private sealed class Answer : NativeServiceResponse
    {
        public string answer = "";
    }

    private sealed class OutsideBridge : NativeBridgeHelper<Question>;
    private sealed class Outside : NativeBridgeService<Question, Answer, OutsideBridge>;

    private sealed class BrokenHook : IAdapterOnPreInit
    {
        public void OnPreInit(AdUserData user) => throw new InvalidOperationException("no such network");
    }

    private sealed class Networks : IAdNetworks
    {
        /// <summary>
        /// Calls are appended to one string, so a comparison covers their values, their order and
        /// how often they came.
        /// </summary>
        public string Heard { get; private set; } = "";

        public void EnableLDU(bool isLimited) => Heard += $"limited {isLimited}";
        public void SetAdColonyConsent(bool isConsentGiven, bool isUnderAge) => Heard += $", consent {isConsentGiven}, child {isUnderAge}";
    }
}
