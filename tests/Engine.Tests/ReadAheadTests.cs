using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace MAVRO.Engine.Tests;

public sealed class ReadAheadTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-ahead-").FullName;
    private readonly ContentLibrary _content = new(typeof(ReadAheadTests).Assembly);
    private readonly BlockingCollection<string> _read = [];

    public ReadAheadTests()
    {
        foreach (var (file, text) in new Dictionary<string, string>
        {
            ["top.xml"] = """<Album Next="more" Pages="good.page" />""",
            ["more.xml"] = """<Album Next="top" Pages="good.page, torn.page" />""",
            ["good.page"] = "words",
            ["torn.page"] = "",
            ["unnamed.page"] = "words",
        }) File.WriteAllText(Path.Combine(_folder, file), text);
        _content.AddFolder(_folder);
        _content.Importers[".page"] = (id, bytes) =>
        {
            _read.Add(id);
            return bytes.Length > 0 ? new Page() : throw new InvalidDataException("it is empty");
        };
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void What_is_named_is_read_once_before_anybody_asks_and_damage_is_told_to_who_asks()
    {
        var warnings = new List<string>();
        (_content.Warn, _content.Substitutes[".page"]) = (warnings.Add, () => new Page());

        _content.ReadAhead("top");
        Assert.Equal(["good.page", "torn.page"], new[] { NextRead(), NextRead() }.Order());
        Assert.Empty(warnings);

        var album = _content.Get<Album>("top");
        Assert.Empty(_read);
        Assert.True(album.Pages[0].Id > 0, "It is stored content, whichever thread made it.");
        Assert.Equal(["torn.page was refused: it is empty"], warnings);
    }

    [Fact]
    public void A_file_that_failed_ahead_is_a_mistake_and_is_read_anew_when_mended()
    {
        _content.ReadAhead("torn.page");
        NextRead();
        Assert.Contains("it is empty", Assert.Throws<ContentException>(() => _content.Get<Page>("torn.page")).Message);

        File.WriteAllText(Path.Combine(_folder, "torn.page"), "words");
        Assert.NotNull(_content.Get<Page>("torn.page"));
    }

    [Fact]
    public void What_was_forgotten_stays_with_its_holder_and_is_read_anew_for_the_next()
    {
        var held = _content.Get<Page>("good.page");
        _content.Forget(id => id.StartsWith("good"));
        var next = _content.Get<Page>("good.page");
        Assert.NotSame(held, next);
        Assert.Same(next, _content.Get<Page>("good.page"));
    }

    [Fact]
    public void A_forgotten_template_leaves_the_memory()
    {
        _content.Add("part", () => "<Object />");
        _content.Add("whole", () => """<Object> <Copy Of="part" /> </Object>""");
        var whole = Load();
        _content.Forget(_ => true);
        GC.Collect();
        Assert.False(whole.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Load() => new(_content.Get<SceneObject>("whole"));
    }

    private string NextRead() => _read.TryTake(out var id, TimeSpan.FromSeconds(30)) ? id : throw new TimeoutException("Nothing was read.");

    public sealed class Page : DataAsset;

    public sealed class Album : DataAsset
    {
        [Authored] public Album? Next { get; private set; }
        [Authored] public Page[] Pages { get; private set; } = [];
    }
}
