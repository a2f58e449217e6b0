using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace MAVRO.Engine.Device;

/// <summary>What the program may know of the machine it runs on. What can't be found out is 0 or empty. Any thread may read it.</summary>
public sealed record Machine
{
    /// <summary>This machine, or what a test puts in its place.</summary>
    public static Machine Current { get; set; } = Read();

    /// <summary>As its owner calls it.</summary>
    public string Name { get; init; } = "";
    public string Model { get; init; } = "";

    /// <summary>The operating system with its version, and its family: Linux, Windows, macOS.</summary>
    public string System { get; init; } = "";
    public string SystemFamily { get; init; } = "";

    /// <summary>Stays the same from start to start, says nothing about the machine and means nothing to other programs.</summary>
    public string UniqueId { get; init; } = "";
    public string Processor { get; init; } = "";
    public int Threads { get; init; }
    public int Megahertz { get; init; }
    public int MemoryMegabytes { get; init; }

    /// <summary>The player's language and region, as in "pt-BR". Empty if the system speaks none.</summary>
    public string Locale { get; init; } = "";

    private static Machine Read() => new()
    {
        Name = Environment.MachineName,
        Model = Line("/sys/devices/virtual/dmi/id/product_name"),
        System = RuntimeInformation.OSDescription,
        SystemFamily = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : OperatingSystem.IsLinux() ? "Linux" : "",
        UniqueId = MakeId(Line("/etc/machine-id")),
        Processor = FromProcessorList("model name") is { Length: > 0 } name ? name : RuntimeInformation.ProcessArchitecture.ToString(),
        Threads = Environment.ProcessorCount,
        Megahertz = double.TryParse(FromProcessorList("cpu MHz"), CultureInfo.InvariantCulture, out var speed) ? (int)speed : 0,
        MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
        Locale = CultureInfo.CurrentUICulture.Name,
    };

    /// <summary>The system's own id is not to leave the machine: a digest does as well.</summary>
    private static string MakeId(string own) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(own == "" ? Environment.MachineName : own), "MAVRO"u8))[..32];

    private static string FromProcessorList(string name) =>
        Lines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal))?.Split(':', 2)[^1].Trim() ?? "";

    private static string Line(string path) => Lines(path).FirstOrDefault()?.Trim() ?? "";

    private static string[] Lines(string path)
    {
        try { return File.Exists(path) ? File.ReadAllLines(path) : []; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return []; }
    }
}
