using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;

namespace MAVRO.Bench;

/// <summary>Who holds a process's own memory: for who looks for the cause.</summary>
public static partial class MemoryShares
{
    public static void Print(string when)
    {
        if (Environment.GetEnvironmentVariable("BENCH_STEPS") != "1" || !OperatingSystem.IsLinux()) return;
        var collected = GC.GetGCMemoryInfo(GCKind.Any);
        var native = GetNativeMemory();
        var status = File.ReadLines("/proc/self/status").Where(line => line.StartsWith("Rss") || line.StartsWith("VmHWM")).Select(line => line.Replace('\t', ' '));
        Console.Error.WriteLine(FormattableString.Invariant($"memory {when}: {string.Join(", ", status)}"));
        var generations = collected.GenerationInfo.ToArray().Select(g => FormattableString.Invariant($"{g.SizeAfterBytes / 1e6:0}({g.FragmentationAfterBytes / 1e6:0})"));
        Console.Error.WriteLine(FormattableString.Invariant($"  collected heap: {collected.TotalCommittedBytes / 1e6:0} MB committed, {GC.GetTotalMemory(false) / 1e6:0} in use, ")
            + $"generations {string.Join(" ", generations)}");
        Console.Error.WriteLine(FormattableString.Invariant($"  native: {native.InUse / 1e6:0} MB in use, {native.Mapped / 1e6:0} in large blocks, {native.Free / 1e6:0} free but kept; ")
            + FormattableString.Invariant($"code {JitInfo.GetCompiledILBytes() / 1e6:0.0} MB of IL compiled"));
        var largest = Maps().OrderByDescending(map => map.Megabytes).Take(14);
        Console.Error.WriteLine("  largest maps: " + string.Join(", ", largest.Select(map => $"{map.Name} {map.Megabytes:0}")));
    }

    [LibraryImport("libc", EntryPoint = "mallinfo2")]
    private static partial NativeMemoryInfo GetNativeMemory();

    private static IEnumerable<(string Name, double Megabytes)> Maps()
    {
        var (sizes, name) = (new Dictionary<string, double>(), "");
        foreach (var line in File.ReadLines("/proc/self/smaps"))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length >= 5 && words[0].Contains('-')) name = words.Length > 5 ? Path.GetFileName(words[5]) : "?" + words[0][..5] + words[1];
            else if (line.StartsWith("Anonymous:")) sizes[name] = sizes.GetValueOrDefault(name) + double.Parse(words[1], CultureInfo.InvariantCulture) * 1024 / 1e6;
        }
        return sizes.Select(entry => (entry.Key, entry.Value));
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct NativeMemoryInfo
    {
        public readonly nuint Arena, FreeBlocks, SmallBlocks, MappedBlocks, Mapped, Unused, SmallFree, InUse, Free, Releasable;
    }
}
