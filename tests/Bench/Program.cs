namespace MAVRO.Bench;

/// <summary>Measures what must stay fast and prints one table. A word as argument shows only the rows that contain it; "game" measures only the game.</summary>
public static class Program
{
    /// <summary>To measure something new, add the class that does.</summary>
    private static readonly Func<IEnumerable<Row>>[] _areas = [GameRows.Measure, JsonRows.Measure, PoolRows.Measure];

    public static int Main(string[] arguments)
    {
        var missed = 0;
        var areas = arguments is ["game"] ? [GameRows.Measure] : _areas;
        var word = arguments is [var typed] and not ["game"] ? typed : "";
        Console.WriteLine($"{"",-58}{"measured",12}{"at most",12}");
        foreach (var row in areas.SelectMany(measure => measure()))
        {
            if (!row.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) continue;
            var isMissed = row.Measured > row.Limit;
            if (isMissed) missed++;
            Console.WriteLine($"{row.Name,-58}{Show(row.Measured, row.Unit),12}{(row.Limit is { } limit ? Show(limit, row.Unit) : ""),12}{(isMissed ? "  missed" : "")}");
        }
        return missed;
    }

    private static string Show(double value, string unit) => FormattableString.Invariant($"{value:0.##} {unit}");
}
