using System.Diagnostics;

namespace MAVRO.Bench;

public static class Timing
{
    /// <summary>Milliseconds of the very first call, with all that the runtime has to make for it.</summary>
    public static double First(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>The median, in milliseconds, of each work. They take turns, so that a busy machine slows them alike.</summary>
    public static double[] Medians(int rounds, params Action[] works)
    {
        var times = works.Select(_ => new List<double>()).ToArray();
        for (var round = -rounds / 2; round < rounds; round++)
        {
            for (var i = 0; i < works.Length; i++)
            {
                GC.Collect(0);
                var time = First(works[i]);
                if (round >= 0) times[i].Add(time);
            }
        }
        return [.. times.Select(all => all.Order().ElementAt(all.Count / 2))];
    }
}
