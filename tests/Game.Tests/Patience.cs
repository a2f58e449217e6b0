using System.Diagnostics;

namespace MAVRO.Game.Tests;

/// <summary>For what other threads bring: a test waits for the thing itself. The time only ends those that wait in vain, so no busy machine needs nearly as much.</summary>
internal static class Patience
{
    private static readonly TimeSpan _longest = TimeSpan.FromMinutes(3);

    /// <param name="meanwhile">What goes on, such as the next frame.</param>
    public static void Until(Func<bool> reached, Action meanwhile)
    {
        for (var start = Stopwatch.GetTimestamp(); !reached(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < _longest, "It never came.");
            meanwhile();
        }
    }
}
