using System.Diagnostics;
using System.Globalization;

namespace MAVRO.Game.Tests.Run;

/// <summary>Asks the benchmark, which is built for release: what a debug build allocates is not what a player's does.</summary>
public sealed class GarbageTests
{
    [Fact, Trait("Length", "Long")]
    public void Ten_thousand_frames_of_a_run_allocate_only_for_what_is_won_or_saved()
    {
        var project = Path.Combine(AppContext.BaseDirectory, "../../../../tests/Bench");
        var start = new ProcessStartInfo("dotnet", ["run", "-c", "Release", "--project", project, "--", "game", "--tsv"]) { RedirectStandardOutput = true };
        start.Environment["GALLIUM_NOOP"] = "1"; // the driver takes every call and paints nothing: ten times quicker
        using var bench = Process.Start(start)!;
        var rows = bench.StandardOutput.ReadToEnd().Split('\n').Select(line => line.Split('\t')).Where(cells => cells is ["game", ..]).ToList();
        double[] Of(string name) => [.. rows.Where(cells => cells[1].Trim() == name).Select(cells => double.Parse(cells[2], CultureInfo.InvariantCulture))];

        Assert.Equal([10_000], Of("The run after that one, from its first frame"));
        Assert.InRange(Of("all others")[1], 0, 2); // something rare may still happen for the first time
        Assert.InRange(Of("all others")[0], 0, 50); // the first run: once for each thing that the runtime meets
        Assert.InRange(Of("for a save, a banner or a parcel")[0], 0, 60); // each kind of banner comes for the first time
        Assert.InRange(Of("for a save, a banner or a parcel")[1], 0, 30);
    }
}
