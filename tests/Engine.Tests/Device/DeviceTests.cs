using MAVRO.Engine.Device;

namespace MAVRO.Engine.Tests.Device;

public sealed class DeviceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> _failures = [];

    private string PreferencesFile => Path.Combine(_folder, "new", "preferences.json");

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Preferences_outlive_the_program_and_a_write_that_broke_off()
    {
        using (var stage = MakeStage(out var preferences))
        {
            preferences.Set("Language", "pt-BR");
            preferences.Set("Tier", 7);
            preferences.Set("Old", 1);
            preferences.Delete("Old");
            stage.RunFrame(0); // nobody saved, and the process may die now
            File.WriteAllText(PreferencesFile + ".new", "{ \"Lang");

            using var again = MakeStage(out var read);
            Assert.Equal(("pt-BR", 7, 3), (read.GetText("Language"), read.GetInt("Tier"), read.GetInt("Old", 3)));
            Assert.Equal((0, "en"), (read.GetInt("Language"), read.GetText("Tier", "en"))); // of the other kind
            Assert.False(read.Has("Old"));
        }
        Assert.Empty(_failures);
    }

    [Fact]
    public void Broken_preferences_are_kept_aside_and_reported()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PreferencesFile)!);
        File.WriteAllText(PreferencesFile, "no braces");

        using var stage = MakeStage(out var preferences);
        preferences.Set("Tier", 1);
        preferences.Save();

        Assert.Equal("no braces", File.ReadAllText(PreferencesFile + ".broken"));
        Assert.Contains("preferences.json.broken", Assert.Single(_failures));
        using var again = MakeStage(out var read);
        Assert.Equal(1, read.GetInt("Tier"));
    }

    [Theory]
    [InlineData("https://example.org/a?b=c d&e=ü#f", "https://example.org/a?b=c%20d&e=%C3%BC#f")]
    [InlineData("http://example.org/help", "https://example.org/help")]
    [InlineData("HTTPS://Example.org", "https://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("steam://run/1", null)]
    [InlineData("https://example.org@elsewhere.test/", null)]
    [InlineData("--help", null)]
    [InlineData("/bin/sh", null)]
    [InlineData("", null)]
    public void Only_web_pages_are_opened(string address, string? expected)
    {
        using var stage = new Stage();
        var links = stage.Part<WebLinks>();
        Assert.False(links.Open(address)); // no window, no browser
        string? opened = null;
        links.Opener = safe => (opened = safe) != null;

        Assert.Equal(expected != null, links.Open(address));
        Assert.Equal(expected, opened);
    }

    [Fact]
    public void Memory_that_gets_tight_is_told_once()
    {
        using var stage = new Stage();
        var watch = stage.Part<MemoryWatch>();
        var heard = 0;
        watch.Low += () => heard++;

        foreach (var isLow in new[] { false, true, true, false, true }) watch.Report(isLow);

        Assert.Equal(2, heard);
    }

    [Fact]
    public void The_machine_is_known_well_enough()
    {
        var machine = Machine.Current;

        Assert.True(machine.Threads > 0 && machine.MemoryMegabytes > 100);
        Assert.Matches("^[0-9a-f]{32}$", machine.UniqueId);
    }

    private Stage MakeStage(out Preferences preferences)
    {
        var stage = new Stage { Failed = (_, e) => _failures.Add(e.Message) };
        preferences = stage.Part<Preferences>();
        preferences.Open(PreferencesFile);
        return stage;
    }
}
