/*
 * Tests how assets are requested, shared, released and replaced by fallbacks, using small text
 * files in a temporary folder. The constructor writes the files, indexes them in a library and
 * gives that to the shared AssetManager. Loaders report through callbacks, which the tests collect
 * as strings in _news. RunUntil drives frames and manager updates until a condition holds, so the
 * order and number of entries in _news show who was told what, and when.
 */
using System.Net;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Game.Tests.Base.Http;

namespace MAVRO.Game.Tests.Content;

public sealed class AssetTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantor-assets-");
    private readonly Stage _stage = new();
    private readonly AssetManager _manager;
    private readonly List<string> _news = [];

    public AssetTests()
    {
        // The two twins make the bare name ambiguous, while "b/twin" still names one file.
        foreach (var (path, text) in new[] { ("texts/first.txt", "1"), ("texts/second.txt", "2"), ("a/twin.txt", "a"), ("b/twin.txt", "b") })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder.FullName, path))!);
            File.WriteAllText(Path.Combine(_folder.FullName, path), text);
        }
        var library = new ContentLibrary();
        library.AddFolder(_folder.FullName);
        _manager = AssetManager.Instance;
        _manager.Content = new KeyedAssets(library);
    }

    public void Dispose()
    {
        _stage.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void OneRequestServesAll_AndNobodyHearsWithinACall()
    {
        var (early, late) = (Loader("early"), Loader("late"));
        early.Request("First");
        RunUntil(() => _news.Count == 1);
        late.Request("FIRST");
        // The asset is already loaded, yet the second loader has heard nothing when its Request
        // returns; its news comes with a later update. "FIRST" and "First" reach the same asset.
        Assert.Equal(["early:1"], _news);
        RunUntil(() => _news.Count == 2);
        Assert.Equal("late:1", _news[1]);
        Assert.Same(early.GetAsset(), late.GetAsset());

        early.Request("second");
        late.ClearRequest();
        RunUntil(() => _news.Count == 3);
        // One loader moved on to another asset and the other cleared its request, so nobody holds
        // "first" any more and it goes back to idle.
        Assert.Equal((RequestStatus.Idle, "2"), (_manager.GetRequest<TextAsset>("first")!.Status, early.GetAsset()!.Text));
    }

    /// <summary>A screen that comes back shows its pictures in its first frame. The news of them comes as always.</summary>
    [Fact]
    public void APictureThatWasShownIsThereAtOnce()
    {
        File.WriteAllText(Path.Combine(_folder.FullName, "kite.png"), "");
        // The importer ignores the file's bytes, so an empty kite.png is enough to yield a sprite.
        var library = new ContentLibrary([.. GameContent.Code]) { Importers = { [".png"] = static (_, _) => new Sprite(new Texture(2, 2)) } };
        library.AddFolder(_folder.FullName);
        library.Add("sign", static () => """<Rect> <Image /> <ImageLoader Image="#" /> </Rect>""");
        _manager.Content = new KeyedAssets(library);

        var first = Show();
        // Until the sprite arrives the image is fully transparent, so no empty rectangle is seen.
        Assert.Equal((null, 0), (first.Sprite, first.Color.A));
        RunUntil(() => _news.Count == 1);
        var again = Show();
        // The second copy has the same sprite and full alpha straight after Request, while the
        // count of 1 shows that its Loaded event is still to come.
        Assert.Equal((first.Sprite, 1, 1), (again.Sprite, again.Color.A, _news.Count));
        RunUntil(() => _news.Count == 2);

        Image Show()
        {
            // Each call works on its own copy, so the second sign starts with a fresh loader and
            // image.
            var sign = library.Get<SceneObject>("sign").Copy();
            var loader = sign.Get<ImageLoader>()!;
            loader.Loaded += _ => _news.Add("loaded");
            loader.Request("kite", null);
            return sign.Get<Image>()!;
        }
    }

    [Fact]
    public void FailuresFindTheirFallback()
    {
        var loader = Loader("x");
        // Fallbacks chain without regard to case: "gone" leads to "Gone too", and that to
        // "second", whose text is 2. The failures on the way are not reported; only the final
        // success is.
        loader.RegisterAssetFallback("Gone", "Gone too");
        loader.RegisterAssetFallback("gone TOO", "second");
        loader.Request("gone");
        RunUntil(() => _news.Count == 1);
        Assert.Equal(("x:2", true), (_news[0], loader.IsFallback));

        loader.Request("twin"); // two files of that name
        RunUntil(() => _news.Count == 2);
        // A loader that has just failed can be used again, and the folder in the name settles
        // which twin is meant.
        loader.Request("b/twin");
        RunUntil(() => _news.Count == 3);
        Assert.Equal(["x:2", "x failed", "x:b"], _news);
    }

    [Fact]
    public void AGroupReportsOnceWhenAllAreDone()
    {
        var group = new AbstractAssetLoaderGroup();
        group.OnRequestSingleSuccess += request => _news.Add("one " + request.AssetId);
        group.OnRequestSingleError += request => _news.Add("no " + request.AssetId);
        group.OnRequestsSuccess += () => _news.Add("all");
        group.OnRequestsError += () => _news.Add("not all");
        group.Register<TextAsset>("first");
        group.Register<TextAsset>("gone");
        group.Load();
        // Three entries are due: one success, one failure and the summary, which comes last. A
        // single missing asset makes it "not all".
        RunUntil(() => group.IsComplete && _news.Count == 3);
        Assert.Equal(("not all", "gone"), (_news[2], group.GetFirstFailed()));

        group.ReleaseAll();
        group.Register<TextAsset>("first");
        group.Register<TextAsset>("gone");
        // Now the missing asset has a substitute, so the group succeeds. The substitute's text is
        // found under the id that was registered, "gone".
        group.RegisterFallback<TextAsset>("Gone", "second");
        group.Load();
        RunUntil(() => _news.Count == 6);
        Assert.Equal(("all", "2"), (_news[5], group.GetAsset<TextAsset>("gone")!.Text));
    }

    [Fact]
    public void AFailingClientKeepsNothingFromTheOthers()
    {
        var broken = new Broken();
        // One throwing client is attached before the good loader and one after it, so neither
        // position may keep the news from that loader.
        _manager.GetRequest<TextAsset>("first")!.Load(broken);
        Loader("x").Request("first");
        _manager.GetRequest<TextAsset>("first")!.Load(new Broken());
        RunUntil(() => _news.Count == 1);
    }

    /// <summary>A list that is scrolled fast: who wanted the picture has gone before its turn came.</summary>
    [Fact]
    public void WhatNobodyWaitedForIsThereForTheNext()
    {
        // Fills the loading slots with assets that do not exist, so that "first" has to queue and
        // can be given up while it waits.
        for (var i = 0; i < new AssetManagerConcurrencySettings().MaxKeyedAssetsLoads; i++) Loader("other").Request("gone" + i);
        var (early, late) = (Loader("early"), Loader("late"));
        early.Request("first");
        early.ClearRequest();
        // Goes on only once the abandoned request has had its turn, as the late loader must find
        // what is left of it.
        RunUntil(() => _manager.GetRequest<TextAsset>("first")!.Status != RequestStatus.WaitingForLoadingSlot);
        late.Request("first");
        // Also stops at "late failed", so that a failure shows up in the assertion below and not
        // as endless waiting.
        RunUntil(() => _news.Exists(news => news.StartsWith("late", StringComparison.Ordinal)));
        Assert.Contains("late:1", _news);
    }

    /// <summary>
    /// The last three addresses differ only in what is asked for, not in the answer: the stub would
    /// send a good picture for the http and localhost ones, so their failure has to come from the
    /// address itself.
    /// </summary>
    [Theory]
    [InlineData("https://pictures.test/good", "10 x 10")]
    [InlineData("https://pictures.test/text", "failed")]
    [InlineData("https://pictures.test/cut", "failed")]
    [InlineData("https://pictures.test/gone", "failed")]
    [InlineData("file:///etc/hostname", "failed")]
    [InlineData("http://pictures.test/good", "failed")]
    [InlineData("https://localhost/good", "failed")]
    public void PicturesComeFromTheWebOnce(string url, string expected)
    {
        var asked = 0;
        var png = System.Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAoAAAAKCAYAAACNMs+9AAAAFUlEQVR42mNk+M9Qz0AEYBxVSF+FAAhKDveksOjmAAAAAElFTkSuQmCC");
        _ = _manager.Initialize(new HttpClient(new Answers((request, _) =>
        {
            asked++;
            var isGone = request.RequestUri!.AbsolutePath == "/gone";
            // "/cut" loses its last 25 bytes and "/text" is three bytes that form no picture, so
            // both arrive with status OK and must fail when they are read.
            byte[] body = request.RequestUri.AbsolutePath switch { "/text" => [1, 2, 3], "/cut" => png[..^25], _ => png };
            return Task.FromResult(new HttpResponseMessage(isGone ? HttpStatusCode.NotFound : HttpStatusCode.OK) { Content = new ByteArrayContent(body) });
        })));
        _manager.KnownHosts.Add("pictures.test");
        RunUntil(() => _manager.Initialized);

        // A new id for each case keeps requests of earlier cases from answering; both rounds share
        // it.
        var id = Guid.NewGuid().ToString();
        for (var round = 0; round < 2; round++)
        {
            var loader = new AbstractAssetLoader<Sprite>(null, true);
            loader.OnRequestSuccess += sprite => _news.Add($"{sprite.Width} x {sprite.Height}");
            loader.OnRequestError += () => _news.Add("failed");
            loader.RequestExternal(id, url);
            RunUntil(() => _news.Count == round + 1);
            Assert.Equal(expected, _news[round]);
            loader.ClearRequest();
            // The second round may start only when the request is idle, or it would merely join
            // the live one. A single call to the web then shows that the picture was kept.
            RunUntil(() => _manager.AssetRequests[id].Status == RequestStatus.Idle);
        }
        // For failures the number of calls is left open.
        Assert.True(expected == "failed" || asked == 1);
    }

    private AbstractAssetLoader<TextAsset> Loader(string name)
    {
        var loader = new AbstractAssetLoader<TextAsset>(null, true);
        loader.OnRequestSuccess += asset => _news.Add($"{name}:{asset.Text}");
        loader.OnRequestError += () => _news.Add(name + " failed");
        return loader;
    }

    /// <summary>
    /// The stage runs a frame of a sixtieth of a second before the manager updates, and the
    /// condition is tried between such steps.
    /// </summary>
    private void RunUntil(Func<bool> isDone) => Patience.Until(isDone, () =>
    {
        _stage.RunFrame(1 / 60f);
        _manager.Update();
    });

    /// <summary>
    /// Throws from both callbacks, so it disturbs the manager whether the load succeeds or fails.
    /// </summary>
    private sealed class Broken : IAssetClient
    {
        public string? Identifier { get; set; }
        public object? Owner { get; set; }
        public void OnAssetLoadSuccess(AssetRequest request) => throw new InvalidOperationException("broken");
        public void OnAssetLoadError(AssetRequest request) => throw new InvalidOperationException("broken");
    }
}
