/*
 * Samples the frame rate into a ring of fixed size and turns that ring into a CSV table on
 * request. OnStarted looks up the pause flag and the two systems and sizes the ring, which has to
 * happen before the first sample is written. From then on OnLateUpdate drives three timers: the
 * tracked time, the refresh of the chunk name and the next sample. GetCsvReport walks the same
 * ring from its oldest entry and changes nothing.
 */
using System.Globalization;
using System.Text;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;
using MAVRO.Track.Routes;

namespace MAVRO.DevTools.Runs;

/// <summary>When frames are written down.</summary>
public enum FPSTrackMode
{
    /// <summary>All the time.</summary>
    Default,

    /// <summary>In runs, but not while they are paused.</summary>
    FromRunStart,

    /// <summary>In runs, pauses and all.</summary>
    StopWhenPaused
}

/// <param name="Time">Seconds that were tracked before.</param>
public readonly record struct FPSSample(float Time, float CurrentFPS, string? ChunkName, int RunNumber);

/// <summary>Remembers how fast the last ten minutes of running were, and on which pieces of track.</summary>
[Order(1000)] // after all others have moved
public sealed class FPSTracker : Component
{
    private const string CsvSeparator = ",", NewLine = "\n", CopyMark = "(Copy)";
    private const string RunSeparator = "#######################" + NewLine + "#######################" + NewLine;

    /// <summary>Cut to size once each: names are looked up all the time.</summary>
    private readonly Dictionary<string, string> _names = [];

    // All in seconds.
    [Authored] private float _chunkNameRefreshRate = 0.5f, _maxTrackInterval = 600, _sampleRate = 0.1f;
    [Authored] private FPSTrackMode _trackMode = FPSTrackMode.FromRunStart;
    [Authored] private FrameRateMonitor _monitor;

    /// <summary>
    /// A ring: _sampleIndex is the next slot to write, _sampleCount the number of filled ones. Once
    /// it is full, the next slot also holds the oldest sample.
    /// </summary>
    private FPSSample[] _sampleData = [];
    private GlobalBool? _runPaused;
    private RouteGenerationSystem? _routeSystem;
    private MainCharacterSystem? _characterSystem;
    private string? _currentChunkName;
    private int _sampleIndex, _sampleCount;
    private float _sampleTimer, _chunkNameRefreshTimer, _trackTimer;

    public static int TotalRuns => AppManagers.Profiles.Current.Stats.TotalRuns;

    /// <summary>
    /// Only FromRunStart halts for a pause; StopWhenPaused goes on through it. A pause flag that
    /// has not been looked up yet counts as not paused.
    /// </summary>
    private bool IsTracking => _monitor.IsActiveAndEnabled
        && (_trackMode == FPSTrackMode.Default || AppManagers.CoreRunner.IsInActiveRun)
        && !(_trackMode == FPSTrackMode.FromRunStart && _runPaused is { Value: true });

    /// <summary>A table for any spreadsheet, whatever language the machine speaks. A bar of signs stands between two runs.</summary>
    public string GetCsvReport()
    {
        var report = new StringBuilder()
            .AppendJoin(CsvSeparator, nameof(FPSSample.Time), nameof(FPSSample.CurrentFPS), nameof(FPSSample.ChunkName), nameof(FPSSample.RunNumber))
            .Append(NewLine);
        // The run starts at int.MaxValue so that no bar is put before the first row.
        var (oldest, run) = (_sampleCount < _sampleData.Length ? 0 : _sampleIndex, int.MaxValue);
        for (var i = 0; i < _sampleCount; i++)
        {
            var sample = _sampleData[(oldest + i) % _sampleData.Length];
            if (sample.RunNumber > run) report.Append(RunSeparator);
            run = sample.RunNumber;
            // The invariant culture writes 12.50 with a point; a decimal comma would split the
            // column in two.
            report.Append(CultureInfo.InvariantCulture, $"{sample.Time:0.00},{MathF.Round(sample.CurrentFPS)},{sample.ChunkName},{run}").Append(NewLine);
        }
        return report.ToString();
    }

    protected override void OnStarted()
    {
        _runPaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused);
        _characterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        _routeSystem = SystemProvider.Instance.GetSystem<RouteGenerationSystem>();
        // 600 s at 0.1 s each make 6000 slots. The quotient must round to at least 1, as the index
        // is taken modulo the length.
        _sampleData = new FPSSample[(int)MathF.Round(_maxTrackInterval / _sampleRate)];
    }

    protected override void OnLateUpdate()
    {
        if (!IsTracking) return;
        var seconds = VantorTime.unscaledDeltaTime;
        _trackTimer += seconds;
        // Comes before the sample, so that one due in the same frame already carries the new name.
        if (IsDue(ref _chunkNameRefreshTimer, seconds, _chunkNameRefreshRate)) RefreshChunkName();
        if (!IsDue(ref _sampleTimer, seconds, _sampleRate)) return;
        _sampleData[_sampleIndex] = new(_trackTimer, _monitor.CurrentFPS, _currentChunkName, TotalRuns);
        _sampleIndex = (_sampleIndex + 1) % _sampleData.Length;
        _sampleCount = Math.Min(_sampleCount + 1, _sampleData.Length);
    }

    private void RefreshChunkName()
    {
        // When no chunk is found, the last name stays in use.
        if (CurrentChunkLabel.Find(_routeSystem, _characterSystem) is { } chunk) _currentChunkName = ShortNameOf(chunk.SceneObject.Name);
    }

    private static bool IsDue(ref float timer, float seconds, float rate)
    {
        timer += seconds;
        if (timer < rate) return false;
        // Drops the overshoot: with frames of 0.03 s, a rate of 0.1 s is due every 0.12 s, so a
        // full ring can reach back further than _maxTrackInterval.
        timer = 0;
        return true;
    }

    private string ShortNameOf(string name)
    {
        if (_names.TryGetValue(name, out var known)) return known;
        // "Bridge(Copy)" is stored as "Bridge"; a name without the mark is stored whole.
        return _names[name] = name.IndexOf(CopyMark, StringComparison.Ordinal) is >= 0 and var end ? name[..end] : name;
    }
}
