using System.Diagnostics;
using System.Globalization;
using MAVRO.Base.Logging;

namespace MAVRO.Bench;

/// <summary>
/// Measures what must stay fast and prints one table. A word as argument shows only the lines that contain it;
/// the name of an area measures only that. <c>--tsv</c> is for scripts.
/// </summary>
public static class Program
{
    /// <summary>Only for who names them: most take minutes. A city's is what "drawing" is for Galewick.</summary>
    private static readonly string[] _long = ["start", "marathon", "tour", "hollowpine", "lumenquay", "saffran"];
    private const string OneArea = "--area";

    /// <summary>To measure something new, add the class that does.</summary>
    private static readonly Dictionary<string, Func<IEnumerable<Row>>> _areas = new()
    {
        ["game"] = GameRows.Measure,
        ["start"] = GameRows.MeasureStart,
        ["json"] = JsonRows.Measure,
        ["pools"] = PoolRows.Measure,
        ["screens"] = ScreenRows.Measure,
        ["drawing"] = GameRows.MeasureTriangles,
        ["marathon"] = GameRows.MeasureMarathon,
        ["tour"] = GameRows.MeasureTour,
        ["hollowpine"] = () => GameRows.MeasureTriangles("hollowpine"),
        ["lumenquay"] = () => GameRows.MeasureTriangles("lumenquay"),
        ["saffran"] = () => GameRows.MeasureTriangles("saffran"),
    };

    public static int Main(string[] arguments)
    {
        var isForScripts = arguments.Contains("--tsv");
        var words = arguments.Where(argument => argument != "--tsv").ToArray();
        EngineLog.Sink = new TroubleOnly();
        if (words is [OneArea, var own, var wanted]) return Measure(own, wanted, isForScripts);

        Print(isForScripts, "area", "measure", "value", "unit", "at most", "baseline", "ratio", "at most", "");
        var word = words.FirstOrDefault() ?? "";
        if (_areas.ContainsKey(word)) return Measure(word, "", isForScripts);
        return _areas.Keys.Where(area => !_long.Contains(area)).Sum(area => MeasureApart(area, word, isForScripts));
    }

    /// <returns>How many promises are missed.</returns>
    private static int Measure(string area, string word, bool isForScripts)
    {
        var missed = 0;
        foreach (var row in _areas[area]())
        {
            if (!row.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) continue;
            if (row.IsMissed) missed++;
            Print(
                isForScripts, area, row.Name, Show(row.Measured), row.Unit, Show(row.Limit),
                Show(row.Baseline), Show(row.Ratio), Show(row.MostTimes), row.IsMissed ? "missed" : "");
        }
        return missed;
    }

    /// <summary>In a process of its own: a game starts only once in a process, and no area may profit from what another has compiled or loaded.</summary>
    private static int MeasureApart(string area, string word, bool isForScripts)
    {
        using var process = Process.Start(Environment.ProcessPath!, isForScripts ? [OneArea, area, word, "--tsv"] : [OneArea, area, word]);
        process.WaitForExit();
        return process.ExitCode;
    }

    private static void Print(bool isForScripts, params string[] cells) => Console.WriteLine(
        isForScripts ? string.Join('\t', cells) : $"{cells[0],-8}{cells[1],-58}{cells[2],9} {cells[3],-5}{cells[4],9}{cells[5],10}{cells[6],8}{cells[7],9}  {cells[8]}");

    private static string Show(double? value) => value?.ToString("0.##", CultureInfo.InvariantCulture) ?? "";

    /// <summary>What the game tells of its start would stand between the lines of the table.</summary>
    private sealed class TroubleOnly : ILogSink
    {
        private readonly ConsoleLogSink _console = new();

        public void Info(string tag, string message) { }
        public void Warning(string tag, string message) => _console.Warning(tag, message);
        public void Error(string tag, string message) => _console.Error(tag, message);
        public void Exception(Exception exception) => _console.Exception(exception);
    }
}
