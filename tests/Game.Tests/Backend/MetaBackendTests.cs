/*
 * Lets the game's own services talk to a MetaBackend that runs in the same process. The
 * constructor starts the backend through Restart() and points the shared AppServices at it, with
 * this class as the source of identity tokens. Tests sign in first, store the tokens in _token and
 * _refresh, and then use the services, or Call() when the bare status code matters. They move
 * _clock to let time pass and change _content or _contests to alter what the backend offers; what
 * it remembers lies in backend.json in _folder.
 */
using System.Net;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.Services;
using MAVRO.Base.Files;
using MAVRO.Content;
using MAVRO.Economy.PromoCodes;
using MAVRO.Economy.Purchases;
using MAVRO.Platform.Backend;
using MAVRO.Platform.Backend.Meta;

namespace MAVRO.Game.Tests.Backend;

/// <summary>The game's own client speaks with the backend that is built in.</summary>
public sealed class MetaBackendTests : IIdentityTokens, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("meta").FullName;
    /// <summary>
    /// The backend gets this very object, not a copy, and tests put mails and promo codes into it
    /// while the backend is running. It has to look them up anew when asked.
    /// </summary>
    private readonly JsonObject _content;
    /// <summary>
    /// Shared by test and backend. It stands still until a test moves it, so times can be compared
    /// exactly.
    /// </summary>
    private readonly SetClock _clock = new();
    /// <summary>
    /// Filled by a test after the backend has started, so the backend must keep this dictionary
    /// itself and look into it on demand.
    /// </summary>
    private readonly Dictionary<string, Contest> _contests = [];
    private readonly HttpClient _client;
    private readonly LocalBackend _program = new(new HttpClientHandler());
    /// <summary>
    /// The player who is signed in, as the game's services see it. A test has to set both before it
    /// calls a service.
    /// </summary>
    private string _token = "", _refresh = "";

    public MetaBackendTests()
    {
        _ = GameContent.Library; // finds the shipped files
        // Two files have the same name: this one is shipped and says what the backend offers,
        // while the one in _folder is its memory.
        _content = JsonNode.Parse(AssetReader.MakeScoped("").ReadString("backend.json"))!.AsObject();
        _client = new(_program);
        // Must come before the first call, since nothing answers for "meta" until then.
        Restart();
        // One instance serves all tests, so each constructor has to give it its own identity and
        // client anew.
        var services = AppServices.Instance;
        services.Identity = this;
        services.Initialize(_client);
        services.SetupEndpoint(LocalBackend.AddressOf("meta"));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The end given here is never reached, although the backend does let tokens lapse. A new one
    /// is fetched through RefreshIdentityAfterExpiration, on which tests rely that move the clock
    /// by days and don't sign in again.
    /// </summary>
    Task<AuthIdentityToken> IIdentityTokens.ProvideIdentityToken(CancellationToken cancellation) => Task.FromResult(new AuthIdentityToken(_token, DateTime.MaxValue));
    async Task IIdentityTokens.RefreshIdentityAfterExpiration() => (_token, _refresh) = await SignIn("refresh", $$"""{"refreshToken":"{{_refresh}}"}""");

    [Fact]
    public async Task PlayersAreKnownByTheirTokensAndLinks()
    {
        var (first, refresh) = await SignIn("register");
        // The part before the dot is the account and the rest may change: ada.1, ada.2 and ada.4
        // are all the same one, while "ada" without a dot is refused as malformed.
        Assert.Equal(HttpStatusCode.OK, await Call("facebook/connect", """{"token":"ada.1"}""", first));
        // Two refusals to keep apart: this player has an account already and can't take another
        // (PreconditionFailed), while below, ada belongs to someone else (Conflict).
        Assert.Equal(HttpStatusCode.PreconditionFailed, await Call("facebook/connect", """{"token":"bea.1"}""", first));
        var (second, _) = await SignIn("register");
        Assert.Equal(HttpStatusCode.Conflict, await Call("facebook/connect", """{"token":"ada.2"}""", second));
        Assert.Equal(HttpStatusCode.BadRequest, await Call("facebook/connect", """{"token":"ada"}""", second));
        Assert.Equal(HttpStatusCode.BadRequest, await Call("play/disconnect", null, first));
        // Links count per service: ada is connected through facebook, so signing in through play
        // doesn't find her.
        Assert.Equal(HttpStatusCode.NotFound, await Call("play/login", """{"authcode":"ada.3"}"""));
        // An identity token must not pass for a refresh token, or a short-lived one could be
        // renewed without end.
        Assert.Equal(HttpStatusCode.BadRequest, await Call("refresh", $$"""{"refreshToken":"{{first}}"}"""));

        // Two hours are more than an identity token lasts, but the refresh token has to outlive
        // both the time and the restart.
        _clock.Now += TimeSpan.FromHours(2);
        Restart();
        Assert.Equal(HttpStatusCode.Unauthorized, await Call("whoami", null, first));
        var (renewed, _) = await SignIn("refresh", $$"""{"refreshToken":"{{refresh}}","fbAccessToken":null}""");
        var (returned, _) = await SignIn("facebook/login", """{"token":"ada.4"}""");
        // Refresh and facebook login lead to the same player. The clock hasn't moved between the
        // two, so even the tokens are equal.
        Assert.Equal(renewed, returned);
        // A single letter added to the token must be enough to have it refused.
        Assert.Equal(HttpStatusCode.Unauthorized, await Call("whoami", null, $"{renewed}a"));
        Assert.Equal(HttpStatusCode.OK, await Call("whoami", null, renewed));
    }

    [Fact]
    public async Task ProgressOutlivesTheProgramUntilThePlayerDeletesIt()
    {
        (_token, _refresh) = await SignIn("register");
        // A player without stored progress gets a success with a null profile, not an error.
        Assert.Equal((true, null), await new ProfileService().GetProfile() is var none ? (none.IsSuccess, none.Profile) : default);
        // The letter outside ASCII shows that the text survives the request, the file and the way
        // back unchanged.
        Assert.True((await new ProfileService().StoreProfile(new() { Profile = "{\"coins\":\"ä\"}", Version = 4 })).IsSuccess);
        Restart();
        var kept = await new ProfileService().GetProfile();
        Assert.Equal(("{\"coins\":\"ä\"}", 4, _clock.Now.UtcDateTime), (kept.Profile, kept.Version, kept.Updated));

        var protection = new DataProtectionService();
        var job = (await protection.RequestDeletion(new(null))).Job!;
        Assert.Equal((DataProcessingJobKind.Delete, DataProcessingJobState.Done), (job.Kind, job.State));
        Assert.Equal(DataProcessingJobState.Done, (await protection.GetStatus()).Job!.State);
        // Looks into the file itself, because deleted progress must be gone from the disk and not
        // merely from the answers.
        Assert.DoesNotContain("coins", File.ReadAllText(Path.Combine(_folder, "backend.json")));
    }

    [Fact]
    public async Task TheTournamentLastsAWeekAndRivalsGetBetter()
    {
        // The turn of the year is the hard case for weeks: this Thursday lies in ISO week 53,
        // which starts on Monday 28 December and ends before Monday 4 January of the next year.
        _clock.Now = new(2026, 12, 31, 12, 0, 0, TimeSpan.Zero); // a Thursday
        (_token, _refresh) = await SignIn("register");
        var service = new TopRunService();
        Assert.Equal(HttpStatusCode.NotFound, (await service.GetTournamentGroup()).StatusCode);
        var joined = (await service.CreateTournamentGroup(new() { tournamentId = "cz" })).group!;
        Assert.Equal((53, new DateTime(2026, 12, 28), new DateTime(2027, 1, 4), "cz"), (joined.week, joined.start, joined.end, joined.tournamentId));
        // One tournament a week: having joined cz, the player can't join de until the week is
        // over.
        Assert.Equal(HttpStatusCode.Conflict, (await service.CreateTournamentGroup(new() { tournamentId = "de" })).StatusCode);

        await new ChallengesService().SubmitNewHighScores(new() { Scores = [new() { TournamentId = "cz", MatchmakingValue = 7000 }] });
        var halfway = Scores(await service.GetTournamentGroup());
        // Now the week is long past, so the 9000 sent next must not count: the player's final
        // score stays at 7000.
        _clock.Now += TimeSpan.FromDays(30);
        await new ChallengesService().SubmitNewHighScores(new() { Scores = [new() { TournamentId = "cz", MatchmakingValue = 9000 }] }); // too late
        var final = Scores(await service.GetTournamentGroup());
        // The player comes first in the list, followed by 39 rivals.
        Assert.Equal((40, 7000, 7000), (final.Count, halfway[0], final[0]));
        // Pairs the scores by position, so this also needs the rivals to keep their order between
        // two answers. None may lose points as time passes.
        Assert.All(final.Zip(halfway), pair => Assert.True(pair.First >= pair.Second));
        Assert.True(final.Sum() > halfway.Sum());
        // The bounds are wide because the rivals' scores are drawn by chance. The player should
        // end neither at the top nor at the bottom.
        Assert.InRange(final.Count(score => score > 7000), 5, 30);

        var next = await service.CreateTournamentGroup(new() { tournamentId = "de" });
        // The new week starts from 0, and last week's result is still there under "past".
        Assert.Equal((0, 7000), (Scores(next)[0], Scores(next, "past")[0]));

        // The group just joined now lies almost a year ahead. It must not count as the current
        // one, or the player would be locked out until that date.
        _clock.Now -= TimeSpan.FromDays(365); // it had been wrong
        Assert.Equal(HttpStatusCode.NotFound, (await service.GetTournamentGroup()).StatusCode);
        // The clock stands at 30 January 2026, so the new week ends on 2 February of the same
        // year.
        Assert.Equal(_clock.Now.Year, (await service.CreateTournamentGroup(new() { tournamentId = "de" })).group!.end.Year);
    }

    [Fact]
    public async Task AChallengeHasAFewRivals()
    {
        (_token, _refresh) = await SignIn("register");
        var service = new ChallengesService();
        Assert.Equal(HttpStatusCode.NotFound, (await service.GetChallengeGroup("daily_cz")).StatusCode);
        await service.CreateChallengeGroup(new() { ChallengeID = "daily_cz", MatchMakingStartValue = 3, MatchmakingId = "daily" });
        var score = new ChallengeScore { TournamentId = "daily_cz" };
        score.SetScore(1234);
        await service.SubmitNewHighScores(new() { Scores = [score] });
        // Joining again must neither fail nor form a new group: the 1234 sent before is still
        // there afterwards.
        await service.CreateChallengeGroup(new() { ChallengeID = "daily_cz", MatchMakingStartValue = 3, MatchmakingId = "daily" }); // the first answer may have been lost
        var group = (await service.GetChallengeGroup("daily_cz")).Group!;
        Assert.Equal((10, 1234), (group.Players!.Count, group.Players[0].GetScore()));
        Assert.InRange(_clock.Now.UtcDateTime, group.Start, group.End);
    }

    /// <summary>Between the prizes of a challenge, as far as its day has come.</summary>
    [Fact]
    public async Task RivalsRunAllDay()
    {
        var day = _clock.Now.UtcDateTime.Date;
        // Found by the MatchmakingId "daily" below, not by the ChallengeID. The goals set the
        // range in which the rivals' scores should end up.
        _contests["daily"] = new(day, day.AddDays(1), LowestGoal: 5000, HighestGoal: 150_000);
        (_token, _refresh) = await SignIn("register");
        var service = new ChallengesService();
        await service.CreateChallengeGroup(new() { ChallengeID = "daily_cz", MatchMakingStartValue = 1, MatchmakingId = "daily" });
        var sums = new List<long>();
        // Starts at 7:08 and takes samples at about 7, 11, 15 and 19 o'clock. At 23 it stops,
        // before the contest's day is over.
        for (; _clock.Now.Hour < 23; _clock.Now += TimeSpan.FromHours(4))
            sums.Add((await service.GetChallengeGroup("daily_cz")).Group!.Players!.Sum(player => player.GetScore()));
        Assert.True(sums[0] > 0);
        // The sums must be in rising order already, so rivals never lose points during the day.
        Assert.Equal(sums.Order(), sums);
        // The player sends no score, so the sum is that of the 9 rivals. With at most 200,000 for
        // each, it can't exceed 1,800,000.
        Assert.InRange(sums[^1], Math.Max(sums[0] + 1, 30_000), 9 * 200_000);
    }

    [Fact]
    public async Task FriendsComeWithALinkedAccount()
    {
        (_token, _refresh) = await SignIn("register");
        var service = new FriendsService();
        // Friends come from the linked account, so before the connection there are none.
        Assert.Equal(0, (await service.GetFriends()).total);
        await Call("facebook/connect", """{"token":"ada.1"}""", _token);
        var friends = (await service.GetFriends()).friends!;
        Assert.All(friends, friend => Assert.NotEmpty(friend.Name!));
        var metrics = (await service.GetFriendMetrics(new() { uids = [.. friends.Select(friend => friend.uid!)] })).metrics!;
        // There has to be one set of metrics for every uid asked for.
        Assert.Equal(friends.Length, metrics.Length);
        Assert.All(metrics, entry => Assert.True(entry.TryGetMetric(Metric.Highscore) > 0 && entry.TryGetMetric(Metric.NumOfRuns) > 0));
    }

    [Fact]
    public async Task GiftsAreGivenOnceAndPurchasesChecked()
    {
        // The second mail expired long ago and must not be shown, which is why a single one is
        // expected below.
        _content["mail"] = JsonNode.Parse("""[{"id":"hello","header":"Hello","attachments":[{"type":"Currency","id":"Keys","value":2}]},{"id":"old","expires":"2001-01-01T00:00:00Z"}]""");
        _content["promoCodes"] = JsonNode.Parse("""{"TRAM":{"attachments":[{"type":"Currency","id":"Coins","value":50}]},"LATE":{"expires":"2001-01-01T00:00:00Z"}}""");
        (_token, _refresh) = await SignIn("register");
        var mails = new MailBoxService();
        Assert.Equal("Hello", Assert.Single((await mails.GetMail()).Mailbox!).Header);
        Assert.Equal(2, (await mails.ClaimMail(new() { ID = "hello" })).Attachments![0].Value);
        Assert.Equal(2, (await mails.ClaimMail(new() { ID = "hello" })).Attachments![0].Value); // the first answer may have been lost
        // Reading closes the matter: until then a claim can be repeated, afterwards it is a
        // conflict and the mail leaves the box.
        await mails.ReadMail(new() { ID = "hello" });
        Assert.Equal(HttpStatusCode.Conflict, (await mails.ClaimMail(new() { ID = "hello" })).StatusCode);
        Assert.Empty((await mails.GetMail()).Mailbox!);

        var codes = new PromoCodeService();
        for (var i = 0; i < 2; i++) Assert.Equal("Coins", (await codes.RedeemPromoCode("TRAM")).Attachments![0].ID); // the first answer may have been lost
        // A code is answered again for a while, in case the answer was lost. After two days that
        // time is up and the same call is a conflict.
        _clock.Now += TimeSpan.FromDays(2);
        // Three refusals that the game must tell apart: redeemed before, expired, and unknown.
        Assert.Equal(
            [HttpStatusCode.Conflict, HttpStatusCode.TooManyRequests, HttpStatusCode.NotFound],
            [(await codes.RedeemPromoCode("TRAM")).StatusCode, (await codes.RedeemPromoCode("LATE")).StatusCode, (await codes.RedeemPromoCode("?")).StatusCode]);

        var (manager, links) = (new PromoCodesManager(), AppCore.Instance.UserAttribution);
        _content["promoCodes"]!["BELL"] = JsonNode.Parse("""{"attachments":[{"type":"Powerup","id":"magnet","value":1}]}""");
        _content["promoCodes"]!["LAMP"] = JsonNode.Parse("""{"attachments":[{"type":"Powerup","id":"jetpack","value":1}]}""");
        manager.Initialize();
        AppManagers.Profiles.SetActiveProfile(new());
        // A link carries the code as escaped JSON under "_p", whereas the handler below passes it
        // on already unpacked.
        links.FakeTrigger(new Dictionary<string, string> { ["_p"] = Uri.EscapeDataString("""{"vantor_promo_code":"BELL"}""") });
        manager.CodeRedeemed.Add(code =>
        {
            // Another link comes before the first is seen through.
            if (code == "BELL") links.OnUserAttributionDataReceived(new Dictionary<string, string> { ["vantor_promo_code"] = "LAMP" });
        });
        // LAMP arrives while BELL is being redeemed, and the same run has to take it up as well.
        await manager.RedeemAllPending();
        // What waits to be claimed is the later gift, but the levels checked next show that the
        // first one wasn't lost.
        Assert.Equal((PromoCodeResultCode.Success, "jetpack"), (manager.PendingToClaim!.Result, manager.PendingToClaim.Attachments![0].ID));
        var upgrades = AppManagers.Profiles.Current.Upgrades;
        Assert.Equal((1, 1), (upgrades.GetPowerupLevel("magnet"), upgrades.GetPowerupLevel("jetpack")));
        // A link without a code must leave nothing to redeem.
        links.OnUserAttributionDataReceived(new Dictionary<string, string> { ["another"] = "link" });
        Assert.False(manager.HasPendingRedeems);
        // Upper and lower case make no difference. The answer differs from the one after the
        // profile is replaced, so it depends on what the profile has noted.
        Assert.Equal(PromoCodeResultCode.AlreadyRedeemed, (await manager.Redeem("bell")).Result);
        // The new profile knows nothing of the code, while the backend does and gives the same
        // gift again, since its clock hasn't moved since.
        AppManagers.Profiles.SetActiveProfile(new()); // as if the game had ended before the gift was saved
        Assert.Equal(PromoCodeResultCode.Success, (await manager.Redeem("bell")).Result);

        // Restart() counts one purchase as paid: coins with order 7. Order 8 below is refused.
        var purchase = new IAPValidateRequest { Provider = IAPProvider.google, ProductId = "coins", Receipt = """{"orderId":"7","productId":"coins"}""", Type = "consumable" };
        Assert.Equal("coins", (await new IAPPurchasesService().ValidateIAPPurchase(purchase)).ProductId);
        purchase.Receipt = """{"orderId":"8"}""";
        Assert.False((await new IAPPurchasesService().ValidateIAPPurchase(purchase)).IsSuccess);
    }

    [Fact]
    public async Task WhatCouldNotBeRememberedHasNotHappened()
    {
        _content["mail"] = JsonNode.Parse("""[{"id":"hello","attachments":[{"type":"Currency","id":"Keys","value":2}]}]""");
        (_token, _refresh) = await SignIn("register");
        // A folder with the name of the file that the backend writes first makes saving fail. It
        // is put there after signing in, because registering has to save too.
        var inTheWay = Directory.CreateDirectory(Path.Combine(_folder, "backend.json.new"));
        Assert.Equal(HttpStatusCode.InternalServerError, (await new MailBoxService().ClaimMail(new() { ID = "hello" })).StatusCode);
        inTheWay.Delete();
        // The failed claim must have left no trace, so the gift is handed out as soon as saving
        // works again.
        Assert.Equal(2, (await new MailBoxService().ClaimMail(new() { ID = "hello" })).Attachments![0].Value);
    }

    [Fact]
    public async Task WhateverBitTurnsInItsMemoryItAnswers()
    {
        await SignIn("register");
        // The fixed seed gives the same 500 damages in every run, so a failure can be repeated.
        var (file, random) = (Path.Combine(_folder, "backend.json"), new Random(2));
        var whole = File.ReadAllBytes(file);
        for (var i = 0; i < 500; i++)
        {
            // Starts from the whole file every time, so the damages don't add up.
            var damaged = whole.ToArray();
            // Turns one bit, worth 1 to 128, in one byte. The file may then be broken JSON,
            // invalid text, or readable with a wrong value.
            damaged[random.Next(damaged.Length)] ^= (byte)(1 << random.Next(8));
            File.WriteAllBytes(file, damaged);
            // A new backend is needed for the damaged file to be read, since the running one has
            // its memory already.
            Restart();
            await SignIn("register");
        }
    }

    [Fact]
    public async Task MailsComeOneAfterTheOther()
    {
        // The first mail comes at once, the second when two days have passed. The link is taken
        // out of the body and delivered as an address and a label of its own.
        _content["mail"] = JsonNode.Parse("""[{"id":"first","body":"Hello.<link=https://a.test>Look</link>"},{"id":"second","afterDays":2,"body":"A picture: <img url=b width=3>none</img>"}]""");
        (_token, _refresh) = await SignIn("register");
        var mail = Assert.Single((await new MailBoxService().GetMail()).Mailbox!);
        Assert.Equal(("Hello.", "https://a.test", "Look"), (mail.Body, mail.Link, mail.LinkLabel));
        _clock.Now += TimeSpan.FromDays(2);
        (_token, _refresh) = await SignIn("refresh", $$"""{"refreshToken":"{{_refresh}}"}""");
        Assert.Equal(["first", "second"], (await new MailBoxService().GetMail()).Mailbox!.Select(one => one.ID));
    }

    /// <summary>
    /// Reads the raw answer to get at both weeks, "current" and "past", in the order in which the
    /// backend lists the players.
    /// </summary>
    private static List<long> Scores(TournamentResponse response, string week = "current") =>
        [.. JsonNode.Parse(response.RawResponse!)!["group"]!["players"]!.AsArray().Select(player => (long)player!["scores"]![week]!)];

    /// <summary>
    /// Plays a new start of the program: a new backend reads the same file and takes the place of
    /// the old one under "meta". What was kept in memory alone is gone, while content, clock and
    /// contests stay the same objects. The fixed seed makes the rivals repeatable.
    /// </summary>
    private void Restart()
    {
        var backend = new MetaBackend(Path.Combine(_folder, "backend.json"), _content, _clock, new Random(1))
        {
            IsPaid = (product, order) => (product, order) == ("coins", "7"),
            Contests = _contests,
        };
        _program.Serve("meta", backend.Answer);
    }

    /// <summary>
    /// For register, refresh and the logins, which are sent without a bearer token since they are
    /// what hands out the tokens.
    /// </summary>
    private async Task<(string Identity, string Refresh)> SignIn(string call, string? body = null)
    {
        using var response = await Send(call, body, "");
        var session = await response.Content.ReadFromJsonAsync<JsonObject>();
        return ((string)session!["idToken"]!, (string)session["refreshToken"]!);
    }

    /// <summary>
    /// Goes past the game's services, so a test sees Unauthorized itself, with no renewal of the
    /// token in between.
    /// </summary>
    private async Task<HttpStatusCode> Call(string call, string? body, string token = "")
    {
        using var response = await Send(call, body, token);
        return response.StatusCode;
    }

    private Task<HttpResponseMessage> Send(string call, string? body, string token)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, $"{LocalBackend.AddressOf("meta")}/v2.0/auth/{call}");
        if (body != null) request.Content = new StringContent(body);
        if (token != "") request.Headers.Authorization = new("Bearer", token);
        return _client.SendAsync(request);
    }

    private sealed class SetClock : TimeProvider
    {
        /// <summary>
        /// Shortly after seven in the morning, which leaves RivalsRunAllDay most of a day to go
        /// through.
        /// </summary>
        public DateTimeOffset Now { get; set; } = new(2026, 5, 6, 7, 8, 9, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }
}
