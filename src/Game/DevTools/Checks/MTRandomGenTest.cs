using System.Globalization;
using System.Text;
using MAVRO.Base.Chance;

namespace MAVRO.DevTools.Checks;

/// <summary>Whether chance goes on where it stopped: what is kept of a generator is its seed and how often it was asked.</summary>
public static class MTRandomGenTest
{
    private const uint Seed = 123554;
    private const int DrawnBefore = 10000, Compared = 100;

    public static string TestIncrement()
    {
        var first = new MTRandomGen(Seed);
        for (var i = 0; i < DrawnBefore; i++) first.NextUint();
        var second = new MTRandomGen(first.Seed, first.SeedIncrement);
        var failures = new StringBuilder();
        for (var i = 0; i < Compared; i++)
        {
            var (one, other) = (first.NextUint(), second.NextUint());
            if (one != other) failures.Append(CultureInfo.InvariantCulture, $" Increment: {DrawnBefore + i} {one}/{other} FAIL").AppendLine();
        }
        return "MTRandomGenTest.TestIncrement: " + (failures.Length == 0 ? "SUCCESS" : $"FAILED\n{failures}");
    }
}
