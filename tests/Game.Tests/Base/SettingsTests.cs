/*
 * Checks how settings are put together from the defaults in code, a shipped folder and a personal
 * folder, the later ones overriding the earlier. Each test writes JSON into two temporary folders
 * and fetches through a SettingsManager that is given the personal reader first. Fetched objects
 * are cached, so a changed file shows after a fetch with fresh set.
 */
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;

namespace MAVRO.Game.Tests.Base;

public sealed class SettingsTests : IDisposable
{
    private readonly DirectoryInfo _personal = Directory.CreateTempSubdirectory("vantor-own-"), _shipped = Directory.CreateTempSubdirectory("vantor-shipped-");

    public void Dispose()
    {
        _personal.Delete(recursive: true);
        _shipped.Delete(recursive: true);
    }

    /// <summary>
    /// The slash becomes an underscore in the file name, hence pace_settings.json below.
    /// </summary>
    [Settings("pace/settings")]
    private sealed class Pace
    {
        public int Steps = 1;
        public string Name = "code";
        public bool IsFast { get; set; } = true;
        public LogLevel Level;
    }

    [Fact]
    public void EachFileChangesOnlyWhatItNames()
    {
        var manager = new SettingsManager(new SettingsReaderFiles(_personal.FullName), new SettingsReaderFiles(_shipped.FullName));
        Assert.Equal((1, "code"), (manager.Fetch<Pace>().Steps, manager.Fetch<Pace>().Name));

        Write(_shipped, "pace_settings.json", """{"steps":5,"isFast":false,"Name":"shipped", /* by name */ "Level":"Warning",}""");
        Write(_personal, "pace_settings.json", """{"Name":"own"}""");
        // The files are there by now, but the cached object still answers with the 1 from the
        // code.
        Assert.Equal(1, manager.Fetch<Pace>().Steps);
        var fresh = manager.Fetch<Pace>(fresh: true);
        Assert.Equal((5, "own", false, LogLevel.Warning), (fresh.Steps, fresh.Name, fresh.IsFast, fresh.Level));
        Assert.Same(fresh, manager.Fetch<Pace>());

        // Steps can't be read from a list. The whole personal file is then dropped, even the Name
        // before the error, and the shipped one counts.
        Write(_personal, "pace_settings.json", """{"Name":"half","Steps":[]}""");
        Assert.Equal("shipped", manager.Fetch<Pace>(fresh: true).Name);
        // The using closes the file before Fetch opens it; its size alone reaches 200 million
        // bytes without any text being written.
        using (var huge = File.Create(Path.Combine(_personal.FullName, "pace_settings.json"))) huge.SetLength(200_000_000);
        Assert.Equal("shipped", manager.Fetch<Pace>(fresh: true).Name);
        Assert.Throws<InvalidOperationException>(() => manager.Fetch<SettingsTests>());
    }

    [Fact]
    public void ChannelLevelsAreMergedByName()
    {
        // Levels may be numbers as well as names. The dictionaries are joined key by key: beta is
        // in both and takes the personal 4, Info.
        Write(_shipped, "mavro.logging.channels.json", """{"Levels":{"alpha":1,"beta":2}}""");
        Write(_personal, "mavro.logging.channels.json", """{"Levels":{"beta":4,"gamma":8}}""");
        var settings = new SettingsManager(new SettingsReaderFiles(_personal.FullName), new SettingsReaderFiles(_shipped.FullName)).Fetch<LogChannelSettings>();
        Assert.Equal(new() { ["alpha"] = LogLevel.Error, ["beta"] = LogLevel.Info, ["gamma"] = LogLevel.Debug }, settings.Levels);
    }

    private static void Write(DirectoryInfo folder, string name, string text) => File.WriteAllText(Path.Combine(folder.FullName, name), text);
}
