using System.Diagnostics;
using System.Runtime;

namespace MAVRO.Bench;

public static class Timing
{
    /// <summary>Of one work, in bytes.</summary>
    private const long MostGarbage = 200_000_000;

    /// <summary>Milliseconds of the very first call, with all that the runtime has to make for it.</summary>
    public static double First(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>
    /// The median, in milliseconds, of each work. They take turns, so that a busy machine slows them alike, and garbage is collected
    /// in between: whom it would hit is chance.
    /// </summary>
    public static double[] Medians(int rounds, params Action[] works)
    {
        var times = works.Select(_ => new List<double>()).ToArray();
        for (var round = -rounds / 2; round < rounds; round++)
        {
            for (var i = 0; i < works.Length; i++)
            {
                GC.TryStartNoGCRegion(MostGarbage);
                var time = First(works[i]);
                if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) GC.EndNoGCRegion();
                if (round >= 0) times[i].Add(time);
            }
        }
        return [.. times.Select(all => all.Order().ElementAt(all.Count / 2))];
    }
}
