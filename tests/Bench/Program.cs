using System.Globalization;

namespace MAVRO.Bench;

/// <summary>
/// Measures what must stay fast and prints one table. A word as argument shows only the lines that contain it;
/// the name of an area measures only that. <c>--tsv</c> is for scripts.
/// </summary>
public static class Program
{
    /// <summary>Takes minutes: only for who names it.</summary>
    private const string Marathon = "marathon";

    /// <summary>To measure something new, add the class that does.</summary>
    private static readonly Dictionary<string, Func<IEnumerable<Row>>> _areas = new() { ["game"] = GameRows.Measure, ["json"] = JsonRows.Measure, ["pools"] = PoolRows.Measure, ["screens"] = ScreenRows.Measure, ["drawing"] = GameRows.MeasureTriangles, [Marathon] = GameRows.MeasureMarathon };

    public static int Main(string[] arguments)
    {
        var isForScripts = arguments.Contains("--tsv");
        var word = arguments.FirstOrDefault(argument => argument != "--tsv") ?? "";
        var areas = _areas.ContainsKey(word) ? [word] : _areas.Keys.Where(area => area != Marathon).ToArray();
        if (areas is [var only]) word = only == word ? "" : word;
        Print(isForScripts, "area", "measure", "value", "unit", "at most", "baseline", "ratio", "at most", "");
        var missed = 0;
        foreach (var area in areas)
            foreach (var row in _areas[area]())
            {
                if (!row.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) continue;
                if (row.IsMissed) missed++;
                Print(isForScripts, area, row.Name, Show(row.Measured), row.Unit, Show(row.Limit), Show(row.Baseline), Show(row.Ratio), Show(row.MostTimes), row.IsMissed ? "missed" : "");
            }
        return missed;
    }

    private static void Print(bool isForScripts, params string[] cells) => Console.WriteLine(
        isForScripts ? string.Join('\t', cells) : $"{cells[0],-8}{cells[1],-58}{cells[2],9} {cells[3],-5}{cells[4],9}{cells[5],10}{cells[6],8}{cells[7],9}  {cells[8]}");

    private static string Show(double? value) => value?.ToString("0.##", CultureInfo.InvariantCulture) ?? "";
}
