using System.Net;
using MAVRO.Accounts.Auth;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Game.Tests.Base.Http;

namespace MAVRO.Game.Tests.Accounts;

public sealed class AuthServiceTests : IAuthClock
{
    private const string Session = """{"idToken":"i2","idTokenTtl":3600,"refreshToken":"r2","user":{"id":"u","links":[{"type":"Facebook","id":"f"}]}}""";

    private readonly List<string> _sent = [];
    private readonly HttpBackend _backend;
    private HttpStatusCode _status = HttpStatusCode.OK;
    private string _answer = Session;

    public AuthServiceTests()
    {
        var client = new HttpClient(new Answers(async (request, _) =>
        {
            _sent.Add($"{request.RequestUri} {request.Headers.Authorization?.ToString() ?? "-"} {(request.Content == null ? "-" : await request.Content.ReadAsStringAsync())}");
            return new(_status) { Content = new StringContent(_answer), ReasonPhrase = "why" };
        }));
        _backend = new(this, new HttpRequester(Log.Null, client), new("https://meta.test/api/"), "v2.0");
    }

    public DateTime NowUTC { get; private set; } = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public async Task RequestsHaveTheFormThatTheBackendKnows()
    {
        var (user, refresh, identity) = await _backend.Register(default);
        Assert.Equal((new AuthUser("u", null, null, [new("facebook", "f")]), "r2", NowUTC.AddHours(1)), (user, refresh.Token, identity.ExpiresAt));
        await _backend.Refresh(new("r1"), default);
        await _backend.WhoAmI(new("i1", default), default);
        await _backend.Login(AuthProviderCredentials.ForGamecenter("p", "s", "k", "n", ulong.MaxValue), default);
        await _backend.Disconnect(new("i1", default), AuthProvider.Play, default);
        Assert.Equal([
            "https://meta.test/v2.0/auth/register - -",
            """https://meta.test/v2.0/auth/refresh - {"refreshToken":"r1","fbAccessToken":null}""",
            "https://meta.test/v2.0/auth/whoami Bearer i1 -",
            """https://meta.test/v2.0/auth/gamecenter/login - {"playerId":"p","verification":{"signature":"s","publicKeyUrl":"k","salt":"n","timestamp":18446744073709551615}}""",
            "https://meta.test/v2.0/auth/play/disconnect Bearer i1 -"], _sent);
    }

    [Theory]
    [InlineData(HttpStatusCode.Conflict, Session, typeof(ProviderConflictException), "Provider account is already linked Provider(play): why")]
    [InlineData(HttpStatusCode.PreconditionFailed, Session, typeof(ProviderAlreadyLinkedException), "User is already linked to provider Provider(play): why")]
    [InlineData(HttpStatusCode.Forbidden, Session, typeof(InvalidResponseException), "Failed POST https://meta.test/v2.0/auth/play/connect, reason: why")]
    [InlineData(HttpStatusCode.OK, "null", typeof(InvalidResponseException), "No user in backend response")]
    [InlineData(HttpStatusCode.OK, """{"user":{"id":""}}""", typeof(InvalidResponseException), "Invalid user in backend response")]
    [InlineData(HttpStatusCode.OK, "<html>", typeof(ParseException), null)]
    public async Task RefusalsSayWhatIsWrong(HttpStatusCode status, string answer, Type kind, string? message)
    {
        (_status, _answer) = (status, answer);
        var failure = await Assert.ThrowsAsync(kind, () => _backend.Connect(new("i1", default), AuthProviderCredentials.ForPlay("c"), default));
        if (message != null) Assert.Equal(message, failure.Message);
    }

    [Theory]
    [InlineData(5, "i1")]
    [InlineData(-5, "i1")] // the backend minds if it must
    [InlineData(-11, "i2")]
    public async Task ATokenIsRenewedSomeSecondsAfterItsEnd(int seconds, string expected)
    {
        var stored = new AuthStoredIdentity(new("u", null, null, null), new("r1"), new("i1", NowUTC.AddSeconds(seconds)));
        var service = new DefaultAuthService(Log.Null, this, new Memory(stored), _backend, TimeSpan.FromSeconds(10));
        await Assert.ThrowsAsync<IdentityNotAvailableException>(() => service.ProvideIdentityToken(default));
        await service.Load(default);
        await Assert.ThrowsAsync<IdentityAlreadyLoadedException>(() => service.Load(default));
        Assert.Equal(expected, (await service.ProvideIdentityToken(default)).Token);
    }

    /// <summary>Two calls find the token run out, and the backend takes each refresh token once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task WhoIsLateWithAUsedTokenSignsNobodyOut(bool isRefusalFaster)
    {
        var (taken, both, session, refusal) = (new List<string>(), new TaskCompletionSource(), new TaskCompletionSource(), new TaskCompletionSource());
        var client = new HttpClient(new Answers(async (request, _) =>
        {
            var token = await request.Content!.ReadAsStringAsync();
            var isTaken = taken.Contains(token);
            taken.Add(token);
            if (isTaken) both.SetResult();
            await (isTaken ? refusal : session).Task;
            return new(isTaken ? HttpStatusCode.BadRequest : HttpStatusCode.OK) { Content = new StringContent(Session) };
        }));
        var memory = new Memory(new(new("u", null, null, null), new("r1"), default));
        var backend = new HttpBackend(this, new HttpRequester(Log.Null, client), new("https://meta.test"), "v2.0");
        var service = new DefaultAuthService(Log.Null, this, memory, backend, TimeSpan.FromSeconds(10));
        await service.Load(default);
        var calls = new[] { service.ProvideIdentityToken(default), service.ProvideIdentityToken(default) };
        await both.Task;
        foreach (var answer in isRefusalFaster ? [refusal, session] : new[] { session, refusal }) answer.SetResult();
        Assert.Equal(("i2", "i2", "u"), ((await calls[0]).Token, (await calls[1]).Token, service.User.ID));
    }

    [Fact]
    public void AnIdentityIsStoredInOneForm()
    {
        var end = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc).AddTicks(1200);
        var identity = new AuthStoredIdentity(new("u", "Ada", null, [new("Play", "p")]), new("secret1"), new("secret2", end));
        var text = AuthJson.Serialize(identity);
        Assert.Equal("""{"user":{"id":"u","name":"Ada","picture":null,"links":[{"provider":"play","id":"p"}]},"refreshToken":{"token":"secret1"},"identityToken":{"token":"secret2","expiresAt":"2026-03-01T12:00:00.0001200Z"}}""", text);
        Assert.Equal(identity, AuthJson.Deserialize<AuthStoredIdentity>(text));
        Assert.DoesNotContain("secret", identity.ToString());
    }

    private sealed class Memory(AuthStoredIdentity identity) : IAuthStorage
    {
        public Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct) => Task.FromResult(identity);
        public Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct) => Task.CompletedTask;
        public Task Clear(CancellationToken ct) => Task.CompletedTask;
    }
}
