using System.Text.Json.Nodes;
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Identity;
using MAVRO.Accounts.SignIn;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Game.Tests.Base.Http;
using MAVRO.Platform.Backend.Meta;

namespace MAVRO.Game.Tests.Accounts;

/// <summary>The account manager with real files and the backend that is built in.</summary>
public sealed class SignInTests : IDisposable
{
    private const string Address = "https://meta.test";

    private readonly string _folder = Directory.CreateTempSubdirectory("signin").FullName, _before = AppFolders.Persistent;
    private readonly HttpClient _client;
    private MetaBackend _backend;
    private bool _isOffline;

    public SignInTests()
    {
        AppFolders.Persistent = _folder;
        _backend = new(Path.Combine(_folder, "backend.json"), []);
        _client = new(new Answers((request, cancellation) => _isOffline ? throw new HttpRequestException("The cable is out.") : _backend.Answer(request, cancellation)));
    }

    private string IdentityFile => Path.Combine(_folder, "auth", "vantor-prod", "identity");

    public void Dispose()
    {
        AppFolders.Persistent = _before;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task PlayersKeepTheirAccountAndNobodyElseCanReadIt()
    {
        var first = await Start();
        Assert.True((await first.ProvideIdentityToken(default)).IsValid);
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(IdentityFile));

        _isOffline = true;
        var second = await Start();
        Assert.Equal((first.GetUserId(), true), (second.GetUserId(), (await second.ProvideIdentityToken(default)).IsValid));
    }

    /// <summary>Only the backend can answer whoever is new, and nobody is made to wait for it.</summary>
    [Fact]
    public async Task TheDeviceKnowsAtOnceWhetherAnAccountIsLinked()
    {
        var (manager, silence) = (new AuthManager(), new TaskCompletionSource<HttpResponseMessage>());
        manager.Setup(Address, new(new Answers((_, _) => silence.Task)));
        var start = manager.InitializeUser();
        await manager.WaitForIdentity(default).WaitAsync(TimeSpan.FromSeconds(30));
        Assert.False(start.IsCompleted);
        silence.SetException(new HttpRequestException("The cable is out."));
        await start;
    }

    [Fact]
    public async Task WithoutANetworkTheGameStartsAllTheSame()
    {
        _isOffline = true;
        var manager = await Start();
        Assert.Equal((null, false), (manager.GetUserId(), (await manager.ProvideIdentityToken(default)).IsValid));
        _isOffline = false;
        await manager.InitializeUser(); // as when the network is back
        Assert.NotNull(manager.GetUserId());
    }

    [Theory]
    [InlineData("""{"user":{"id":"gone","links":[]},"refreshToken":{"token":"x.1.y"},"identityToken":{"token":null,"expiresAt":"0001-01-01T00:00:00"}}""")] // the backend has forgotten the player
    [InlineData("""{"user":null,"refreshToken":{"token":"x"}}""")]
    [InlineData("""{"user":{"id":"a"},"refreshToken":{"token":"x"},"identityToken":{"token":"y","expiresAt":"tomorrow"}}""")]
    [InlineData("""{"user":{"id":""")]
    public async Task AnIdentityThatIsNoGoodIsReplaced(string stored)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(IdentityFile)!);
        File.WriteAllText(IdentityFile, stored);
        var manager = await Start();
        Assert.True((await manager.ProvideIdentityToken(default)).IsValid);
        Assert.Contains(manager.GetUserId()!, File.ReadAllText(IdentityFile));
    }

    [Fact]
    public async Task TheFirstVersionsOfTheGameLeaveTheirAccountBehind()
    {
        var old = await Start();
        var identity = JsonNode.Parse(File.ReadAllText(IdentityFile))!;
        old.Setup(Address, _client);
        await old.Delete(default);
        Assert.False(File.Exists(IdentityFile));
        Directory.CreateDirectory(Path.Combine(_folder, "Quorbi"));
        File.WriteAllText(Path.Combine(_folder, "Quorbi", "auth_storage.json"), new JsonObject
        {
            ["User"] = new JsonObject { ["id"] = (string?)identity["user"]!["id"], ["links"] = new JsonArray(new JsonObject { ["id"] = "123", ["type"] = "Facebook" }) },
            ["RefreshToken"] = new JsonObject { ["Data"] = (string?)identity["refreshToken"]!["token"] },
        }.ToJsonString());
        _isOffline = true;
        Assert.Equal([new AuthUserLink(AuthProvider.Facebook, "123")], (await Start()).GetLinks()!);
        _isOffline = false;
        var manager = await Start();
        Assert.Equal(((string?)identity["user"]!["id"], true), (manager.GetUserId(), File.Exists(IdentityFile)));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("meta")]
    [InlineData("http://meta.test")] // anybody on the way could read the token
    public async Task WithoutAGoodAddressNobodyIsAsked(string? address)
    {
        var manager = new AuthManager();
        manager.Setup(address, _client);
        await manager.InitializeUser();
        Assert.False((await manager.ProvideIdentityToken(default)).IsValid);
    }

    [Fact]
    public async Task AnAccountElsewhereBringsThePlayerBack()
    {
        var (first, second) = (await Start("ada"), default(AuthManager));
        Assert.Equal(AuthConnectionResult.Success, await first.ConnectSocialProvider(AuthProvider.Play, default));
        Assert.True(first.IsConnectedToProvider(AuthProvider.Play));
        var id = first.GetUserId();
        await first.Delete(default);

        second = await Start("ada");
        Assert.NotEqual(id, second.GetUserId());
        Assert.Equal((AuthConnectionResult.ConflictResolved, id), (await second.ConnectSocialProvider(AuthProvider.Play, default), second.GetUserId()));
        Assert.Equal(AuthConnectionResult.Failed, await second.ConnectSocialProvider(AuthProvider.Apple, default));
        await second.DisconnectFromAllProviders(default);
        Assert.Equal((id, 0), (second.GetUserId(), second.GetLinks()!.Length));
    }

    [Fact]
    public async Task AFailedChangeOfPlayersLeavesThePresentOne()
    {
        var manager = await Start();
        var id = manager.GetUserId();
        Assert.Equal(AuthConnectionResult.Failed, await manager.ResolveProvidersConflict(AuthProviderCredentials.ForPlay("nobody.1"), default));
        Assert.Equal(id, manager.GetUserId());
    }

    /// <param name="friend">An account at Play Games that the player can sign in with.</param>
    private async Task<AuthManager> Start(string? friend = null)
    {
        var manager = new AuthManager();
        if (friend != null) manager.SocialIntegration.Add(log => new Account(log, friend));
        manager.Setup(Address, _client);
        await manager.InitializeUser();
        return manager;
    }

    private sealed class Account(Log logger, string name) : SocialProvider(logger)
    {
        private int _proofs;

        public override AuthProvider AuthProvider => AuthProvider.Play;
        public override string PrettySocialProviderID => "Play Games";
        public override bool IsAllowed => true;
        public override bool ProvidesFriends => false;
        public override string ProviderAccessToken => "";

        public override Task<bool> InitializeProviderAsync(bool consentGiven) => Task.FromResult(true);
        public override Task<bool> ConnectToProvider() => Task.FromResult(_isConnected = true);
        public override Task DisconnectFromProvider() => Task.FromResult(_isConnected = false);
        public override Task<AuthProviderCredentials?> GetAuthCredentials() => Task.FromResult<AuthProviderCredentials?>(AuthProviderCredentials.ForPlay($"{name}.{++_proofs}"));
    }
}
