/*
 * Runs the game data service end to end against a temporary folder and a pretend web server.
 * Service() builds a fresh service over the same _folder and _server, so calling it twice in a
 * test plays a restart of the program. Publish() fills _server with data whose keys are real SHA-1
 * hashes, and Requester() notes in _asked what was requested. The usual path is UpdateManifest,
 * StageGamedataUpdate, ApplyGamedataUpdate, and Load() then shows as one string which data is in
 * use.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Game.Tests.Base.Http;
using Convert = MAVRO.Base.Storage.Convert;

namespace MAVRO.Game.Tests.Backend;

public sealed class GameDataServiceTests : IDisposable
{
    private const string Secret = "s3cret";

    /// <summary>
    /// xUnit makes a new instance of this class for every test case, so folder, server and log
    /// start out fresh and Dispose can remove the whole folder.
    /// </summary>
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantor-service-");
    /// <summary>
    /// Maps the path of an address, without its host, to the text served there. A path that is not
    /// in here is answered with NotFound.
    /// </summary>
    private readonly Dictionary<string, string> _server = [];
    private readonly List<string> _asked = [];
    private readonly Sink _log = new();

    public GameDataServiceTests()
    {
        Directory.CreateDirectory(Path.Combine(_folder.FullName, "shipped"));
        File.WriteAllText(Path.Combine(_folder.FullName, "shipped", "runConfiguration.json"), "built in");
        File.WriteAllText(Path.Combine(_folder.FullName, "shipped", "shop.json"), "old shop");
    }

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task WithoutANetworkTheShippedDataIsUsed()
    {
        var service = Service();
        // Nothing has been published, so the server answers NotFound. The failed update must leave
        // the shipped manifest usable, which the next lines check.
        await Assert.ThrowsAsync<NotfoundException>(() => service.UpdateManifest(default));
        Assert.True((await service.LoadManifest(default)).IsValid);
        Assert.Equal("runConfiguration=built in;shop=old shop", await Load(service));
        Assert.Equal(GamedataOrigin.Static, (await service.ReadCurrentGamedataKey(default)).Origin);

        // One unknown name fails the whole request, although shop could have been delivered, and
        // the message names just the object that is absent.
        var unknown = await Assert.ThrowsAsync<ValidationException>(() => service.LoadGamedata(default, ["shop", "gone"]));
        Assert.Equal("Gamedata set does not contain object: gone", unknown.Message);
    }

    [Fact]
    public async Task AnUpdateIsFetchedThenAppliedThenKept()
    {
        // The order counts: the new manifest lists shop first, and Load() returns objects in that
        // order later on. The text of runConfiguration equals the shipped one, so both have the
        // same hash.
        var key = Publish(("shop", "new shop"), ("runConfiguration", "built in"));
        var service = Service();
        // No manifest is published for the variant high. The service has to ask for it, get
        // NotFound and fall back to default, which is why ExperimentLoaded ends as prices/default
        // below.
        await service.SetExperiment(new("prices", "high"), default);
        Assert.True((await service.UpdateManifest(default)).IsUpdateAvailable);
        await service.StageGamedataUpdate(default);
        // Staging fetches the new data but must not swap it in while the game is running, so the
        // old objects are still delivered.
        Assert.Equal("runConfiguration=built in;shop=old shop", await Load(service));
        await service.ApplyGamedataUpdate(default);
        // The first call used up what was staged, so a second has nothing left to apply and
        // throws.
        await Assert.ThrowsAsync<OstrelException>(() => service.ApplyGamedataUpdate(default));

        // With the server emptied, the next service can get the new data from the folder alone,
        // which proves that the update was stored.
        _server.Clear();
        var later = Service();
        Assert.Equal("shop=new shop;runConfiguration=built in", await Load(later));
        Assert.Equal((new ClientExperiment("prices", "default"), key), (later.ExperimentLoaded, later.GamedataLoaded!.Key));
        Assert.Equal(key, (await later.LoadManifest(default)).Gamedata);
        Assert.DoesNotContain(_asked, path => path.EndsWith("runconfiguration.json")); // it is the shipped one
        Assert.Contains(_asked, path => path.EndsWith("/high/manifest.json"));

        Assert.Equal("runConfiguration=built in;shop=old shop", await Load(Service(version: "2.0"))); // a new version brings its own
    }

    [Fact]
    public async Task ADamagedCopyOfTheShippedDataHarmsNobody()
    {
        var service = Service();
        await Load(service);
        await service.KeepProvenGamedata(default);
        string[] copies = [.. Directory.GetFiles(Path.Combine(_folder.FullName, "m")), .. Directory.GetFiles(Path.Combine(_folder.FullName, "o"))];
        Assert.Equal(3, copies.Length);
        foreach (var copy in copies) File.WriteAllText(copy, "cu");
        Assert.Equal("runConfiguration=built in;shop=old shop", await Load(Service()));
    }

    [Fact]
    public async Task ForgedDataIsRefusedAndTheOldStaysInUse()
    {
        Publish(("shop", "new shop"));
        // Changes the text but not the manifest, which still holds the hash of "new shop".
        // UpdateManifest therefore succeeds and the mismatch shows up when the object is
        // downloaded.
        _server[_server.Keys.Single(path => path.EndsWith("shop.json"))] = "forged";
        var service = Service();
        await service.UpdateManifest(default);
        var refusal = await Assert.ThrowsAsync<ValidationException>(() => service.StageGamedataUpdate(default));
        Assert.StartsWith("Downloaded gamedata object had invalid hash", refusal.Message);
        Assert.Equal("runConfiguration=built in;shop=old shop", await Load(service));

        // The secret occurs in the path of the client manifest alone, so this finds that one
        // entry. An empty object is readable JSON without the needed members and fails validation;
        // the cut-off text after it fails in the parser.
        _server[_server.Keys.Single(path => path.Contains(Secret))] = "{}";
        await Assert.ThrowsAsync<ValidationException>(() => Service().UpdateManifest(default));
        _server[_server.Keys.Single(path => path.Contains(Secret))] = "{\"game\":";
        await Assert.ThrowsAsync<ParsingException>(() => Service().UpdateManifest(default));
    }

    [Theory]
    [InlineData(HttpStatusCode.ServiceUnavailable, typeof(OfflineException))]
    [InlineData(HttpStatusCode.InternalServerError, typeof(NetworkException))]
    [InlineData(HttpStatusCode.NotFound, typeof(NotfoundException))]
    [InlineData(null, typeof(OfflineException))]
    public async Task NoMessageShowsTheSecret(HttpStatusCode? status, Type expected)
    {
        // A null status stands for a connection that never came about: the handler throws instead
        // of answering, which has to end as OfflineException just like ServiceUnavailable.
        var client = new HttpClient(new Answers((_, _) => status is { } code
            ? Task.FromResult(new HttpResponseMessage(code))
            : throw new HttpRequestException(HttpRequestError.ConnectionError, "refused")));
        var log = new Log(new LogChannelEngine("test", LogLevel.All, _log));
        var downloader = new HttpDownloader(log, new HttpRequester(log, client));
        // The slash in the secret has to be escaped within the address, so the secret may turn up
        // in two spellings. The check below searches for "s3c", which is part of both.
        var url = URL.ForClientManifest("host.test", new("game", "1", "android", "s3c/ret", "default"));
        var failure = await Assert.ThrowsAsync(expected, () => downloader.Download(url, default, "s3c/ret"));
        Assert.Contains("https://host.test/v1.0/game/1/android/***/manifest.json", failure.Message);
        // Joining the exception to a string takes in its inner exceptions too, so a secret hidden
        // deeper than the message is found as well.
        Assert.DoesNotContain("s3c", failure + _log.Text);
    }

    [Fact]
    public async Task ReferencesAreResolvedOnce()
    {
        var hash = new string('a', 40);
        // The line break at the end must be cut off, or the key would not equal the 40 characters
        // of the hash.
        _server["/v1.0/game/master/1.2"] = hash + "\n";
        var resolver = new ReferenceGamedataResolver(null, new HttpDownloader(null, Requester()), "data.test");
        for (var i = 0; i < 2; i++) Assert.Equal(hash, (await resolver.Resolve(new("game", "master/1.2"), default)).Key);
        Assert.Equal(hash, (await resolver.Resolve(new("game", hash), default)).Key);
        // Three calls made one request: the second was answered from memory, and a reference that
        // is a hash already needs no lookup.
        Assert.Single(_asked);
        _server["/v1.0/game/bad"] = "<html>";
        await Assert.ThrowsAsync<ValidationException>(() => resolver.Resolve(new("game", "bad"), default));
        // A path unknown to the server would give NotfoundException, so ValidationException shows
        // that the reference itself is refused.
        await Assert.ThrowsAsync<ValidationException>(() => resolver.Resolve(new("game", "../other"), default));
    }

    private DefaultOstrelService Service(string version = "1.0")
    {
        var client = new ClientIdentifier("game", version, "android", Secret, "default");
        var shipped = new ShippedGameData(Path.Combine(_folder.FullName, "shipped"), client, new Dictionary<string, string>());
        var (downloader, files) = (new HttpDownloader(null, Requester()), new FileStorageFactory(null, _folder.FullName));
        var resolver = new ReferenceGamedataResolver(null, downloader, "data.test");
        var gamedata = new DefaultGamedataManager(
            null, resolver,
            new(files.Create("m"), files.Create("o")),
            new StreamingAssetsGamedataReader(null, shipped.Open("gamedata")),
            new RemoteGamedataReader(downloader, "data.test"));
        var manifests = new DefaultClientManifestManager(
            new StoredClientManifestReader(files.Create("c")),
            new StreamingAssetsClientsManifestReader(shipped.Open("client")),
            new RemoteClientManifestReader(downloader, "data.test"));
        return new(null, client, manifests, gamedata, resolver, new DefaultStateManager(null, files.Create("s")), null);
    }

    /// <summary>
    /// The path is noted before the lookup, so requests that end in NotFound are in _asked too. The
    /// test of the variant high depends on that.
    /// </summary>
    private HttpRequester Requester() => new(null, new HttpClient(new Answers((request, _) =>
    {
        _asked.Add(request.RequestUri!.AbsolutePath);
        return Task.FromResult(_server.TryGetValue(request.RequestUri.AbsolutePath, out var text)
            ? new HttpResponseMessage { Content = new StringContent(text) }
            : new(HttpStatusCode.NotFound));
    })));

    /// <summary>
    /// Builds the chain that the service follows: the client manifest names the key of the data
    /// manifest, and that names the hash of every object. The key is the hash of the finished
    /// manifest text, so any change to the text moves it to another path.
    /// </summary>
    private string Publish(params (string Name, string Text)[] objects)
    {
        // File names are in lower case while the object keeps its own spelling: runConfiguration
        // is served as runconfiguration.json. The paths filled in below must follow the same rule.
        var list = string.Join(',', objects.Select(one => $$"""
            "{{one.Name}}":{"filename":"{{one.Name.ToLowerInvariant()}}.json","key":"{{Hash(one.Text)}}"}
            """));
        var manifest = "{\"game\":\"game\",\"spec\":\"1\",\"version\":\"9\",\"objects\":{" + list + "}}";
        var key = Hash(manifest);
        _server[$"/v1.0/game/{key}/manifest.json"] = manifest;
        foreach (var (name, text) in objects) _server[$"/v1.0/game/{key}/{name.ToLowerInvariant()}.json"] = text;
        // The unknown member and the null for services are there on purpose: the reader has to get
        // past both.
        _server[$"/v1.0/game/1.0/android/{Secret}/manifest.json"] =
            $$"""{"game":"game","secret":"{{Secret}}","version":"1.0","platform":"android","lifecycle":"production","gamedata":"{{key}}","unknown":[{}],"services":null}""";
        return key;
    }

    private static string Hash(string text) => System.Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(text)));

    private static async Task<string> Load(DefaultOstrelService service)
    {
        using var objects = await service.LoadGamedata(default);
        return string.Join(';', Enumerable.Range(0, objects.Length).Select(i => $"{objects[i].Identifier.Name}={Convert.ToString(objects[i].Stream, leaveOpen: true)}"));
    }

    private sealed class Sink : ILogSink
    {
        public string Text = "";
        public void Info(string tag, string message) => Text += message;
        public void Warning(string tag, string message) => Text += message;
        public void Error(string tag, string message) => Text += message;
        public void Exception(Exception exception) => Text += exception;
    }
}
