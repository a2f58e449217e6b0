using System.Net;
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Game.Tests.Base.Http;

namespace MAVRO.Game.Tests.Backend;

public sealed class RestTests : IIdentityTokens
{
    private readonly List<string> _sent = [];
    private string _token = "first";
    private Func<HttpRequestMessage, HttpResponseMessage> _server = _ => new(HttpStatusCode.OK);

    public RestTests()
    {
        var services = AppServices.Instance;
        services.Identity = this;
        services.Initialize(new HttpClient(new Answers(async (request, _) =>
        {
            var body = request.Content == null ? "" : await request.Content.ReadAsStringAsync();
            _sent.Add($"{request.Method} {request.RequestUri} {request.Headers.Authorization?.Parameter} {body}".Trim());
            return _server(request);
        })));
        services.SetupEndpoint("https://meta.test");
    }

    Task<AuthIdentityToken> IIdentityTokens.ProvideIdentityToken(CancellationToken cancellation) => Task.FromResult(new AuthIdentityToken(_token, DateTime.MaxValue));

    Task IIdentityTokens.RefreshIdentityAfterExpiration()
    {
        _token = "second";
        return Task.CompletedTask;
    }

    [Fact]
    public async Task CallsHaveTheFormThatTheBackendKnows()
    {
        _server = _ => Answer("""{"Version":3,"PROFILE":"p","ts":"2024-03-01T17:05:09Z"}""");
        Assert.Equal((true, 3, "p"), await new ProfileService().GetProfile() is var profile ? (profile.IsSuccess, profile.Version, profile.Profile) : default);
        await new ProfileService().StoreProfile(new() { Profile = "p", Version = 2 });
        await new ChallengesService().CreateChallengeGroup(new() { ChallengeID = "c", GamedataHash = "" });
        await new ChallengesService().GetChallengeGroup("c7/../x");
        await new DataProtectionService().RequestDownload();
        await new IAPPurchasesService().ValidateIAPPurchase(new() { Provider = MAVRO.Economy.Purchases.IAPProvider.google });
        await new TopRunService().GetTournamentGroup();
        var metrics = new PostMetricsRequest();
        metrics.AddMetric(Metric.NumOfRuns, 5);
        await new FriendsService().PostMetrics(metrics);
        Assert.Equal(
        [
            "GET https://meta.test/v1.0/profile first",
            """POST https://meta.test/v1.0/profile first {"profile":"p","version":2}""",
            """POST https://meta.test/v1.0/challenge/group first {"matchmakingStartValue":0,"challengeID":"c","matchmakingId":null}""",
            "GET https://meta.test/v2.0/challenge/c7%2F..%2Fx/group first",
            "POST https://meta.test/v1.0/gdpr/assemble first \"\"",
            """POST https://meta.test/v1.0/shop/purchase first {"provider":"google","productId":null,"receipt":null,"type":null}""",
            "GET https://meta.test/v3.0/tournament/group first",
            """POST https://meta.test/v1.0/metrics first {"metrics":{"1":{"id":1,"value":5}}}""",
        ], _sent);
    }

    [Fact]
    public async Task NoCallFailsForTheNetworksSake()
    {
        _server = request => request.Headers.Authorization!.Parameter == "first" ? new(HttpStatusCode.Unauthorized) : Answer("""{"mail":[{"ID":"a"}]}""");
        Assert.Equal("a", (await new MailBoxService().GetMail()).Mailbox![0].ID);

        _server = _ => new(HttpStatusCode.Unauthorized);
        Assert.Equal(HttpStatusCode.Unauthorized, (await new MailBoxService().GetMail()).StatusCode);
        Assert.Equal(4, _sent.Count);

        _server = _ => Answer("""{"error":"no","kind":4}""", HttpStatusCode.NotFound);
        Assert.Equal((false, "no", 4), await new DataProtectionService().GetStatus() is var known ? (known.IsSuccess, known.error, known.kind) : default);

        _server = _ => Answer("<html>", HttpStatusCode.OK);
        Assert.Equal((false, null, "<html>"), await new DataProtectionService().GetStatus() is var odd ? (odd.IsSuccess, odd.Job, odd.RawResponse) : default);

        _server = _ => throw new HttpRequestException("offline");
        Assert.Equal((HttpStatusCode.BadGateway, 1), await new ProfileService().GetProfile() is var lost ? (lost.StatusCode, lost.Version) : default);

        _token = "";
        var before = _sent.Count;
        Assert.Equal(HttpStatusCode.ServiceUnavailable, (await new ProfileService().GetProfile()).StatusCode);
        Assert.Equal(before, _sent.Count);

        _token = "first";
        AppServices.Instance.SetupEndpoint("http://meta.test"); // would show the token to everybody on the way
        Assert.False((await new ProfileService().GetProfile()).IsSuccess);
        Assert.Equal(before, _sent.Count);
    }

    [Fact]
    public async Task TheLogNamesTheAddressThatFailedAndKeepsItsSecrets()
    {
        var sink = new Sink();
        using var client = new HttpClient(new Answers((_, _) => throw new HttpRequestException("offline")));
        var resolver = new DefaultRequestResolver(new(new LogChannelEngine("rest", LogLevel.All, sink)), client, () => this);
        await resolver.SendRequest<RestResponse>("https://me:secret@meta.test/mail?secret=1", HttpMethod.Get, null, addAuthToken: true, null);
        Assert.Equal("Failed: GET https://meta.test/mail\noffline", Assert.Single(sink.Errors));
    }

    /// <summary>Somebody may have left while the list was made.</summary>
    [Fact]
    public async Task PlayersThatAreNoneCostNoneOfTheOthers()
    {
        _server = _ => Answer("""{"friends":[null,{"uid":"a"}],"metrics":[null,{"uid":"a"}],"group":{"players":[null,{"uid":"a"}]}}""");
        Assert.Single((await new FriendsService().GetFriends()).friends!);
        Assert.Single((await new FriendsService().GetFriendMetrics(new())).metrics!);
        Assert.Single((await new TopRunService().GetTournamentGroup()).group!.players);
        Assert.Single((await new ChallengesService().GetChallengeGroup("a")).Group!.Players!);
    }

    /// <summary>Their runs bring coins: those that were paid for don't count again after a failure, and whoever begins anew counts at once.</summary>
    [Fact]
    public async Task RunsOfFriendsCountOnce()
    {
        AppManagers.Profiles.SetActiveProfile(new());
        AppManagers.Profiles.Current.TopRun.SetFriendRun(new() { uid = "a", Runs = 90 });
        var since = new List<long>();
        foreach (var runs in (int?[])[null, 95, 3, 7])
        {
            var answer = """{"metrics":[{"uid":"a","entries":{"1":{"value":RUNS}}}]}""".Replace("RUNS", $"{runs}");
            _server = _ => runs == null ? new(HttpStatusCode.BadGateway) : Answer(answer);
            var friend = new FriendMetaPlayer { uid = "a" };
            await new FriendsManager().UpdateFriendsMetrics(new() { ["a"] = friend });
            since.Add(friend.RunsSinceLastCollect);
        }
        Assert.Equal([0, 5, 0, 4], since);
    }

    [Fact]
    public void ReferencesAreGatheredByBranch()
    {
        var groups = GameDataService.TransformToReferenceData("""
            [{"branch":"master","version":"1.2"},{"branch":"beta","version":"1.3"},{"branch":"master","version":"1.4"},{"branch":"master","version":"9","experiment":"x"}]
            """).ReferenceCollection!;
        Assert.Equal(["beta 1.3", "master 1.2 1.4"], groups.Select(group => $"{group.Branch} {string.Join(' ', group.Versions)}"));
        Assert.Equal([150, 150, 1], GetFriendMetricsRequest.GenerateRequests(Enumerable.Range(0, 301).Select(i => $"{i}"), 150).Select(request => request.uids.Count));
    }

    private static HttpResponseMessage Answer(string text, HttpStatusCode status = HttpStatusCode.OK) => new(status) { Content = new StringContent(text) };
}
