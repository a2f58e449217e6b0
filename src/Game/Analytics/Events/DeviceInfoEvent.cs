/*
 * Describes the screen, graphics card, processor and memory of the device in one event. Configure
 * reads them from the engine at the moment of the call, so the screen's part has to exist on the
 * current stage by then. The validator is built from two lists of names, one for texts and one for
 * numbers.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Engine.Device;

namespace MAVRO.Analytics.Events;

/// <summary>What the game runs on. What the device doesn't tell is 0 or empty.</summary>
public sealed class DeviceInfoEvent() : AnalyticsDataEvent("device_info")
{
    public const string ScreenHeight = "screen_height", ScreenWidth = "screen_width", ScreenPpi = "screen_ppi",
        Gpu = "gpu", GpuRam = "gpu_ram", GpuShaderLevel = "gpu_shader_level", GpuAPI = "gpu_api", GpuMaxTextureSize = "gpu_max_texture_size",
        CpuName = "cpu", CpuThreads = "cpu_threads", CpuFrequency = "cpu_frequency", SystemMemory = "system_memory",
        SupportsInstancing = "supports_instancing";

    /// <summary>
    /// A parameter added in Configure has to be named here or in the list of numbers, or the
    /// validator won't know of it.
    /// </summary>
    private static readonly string[] _texts = [Gpu, GpuAPI, CpuName];
    private static readonly string[] _numbers =
    [
        ScreenHeight, ScreenWidth, ScreenPpi, GpuRam, GpuShaderLevel, GpuMaxTextureSize, CpuThreads, CpuFrequency, SystemMemory, SupportsInstancing
    ];

    public DeviceInfoEvent Configure()
    {
        var (screen, card, machine) = (Stage.Current.Part<Engine.Drawing.Screen>(), GraphicsCard.Current, Machine.Current);
        Clear();
        AddParameter(ScreenHeight, screen.Height);
        AddParameter(ScreenWidth, screen.Width);
        // The cast cuts off the fraction: 401.6 dots per inch become 401.
        AddParameter(ScreenPpi, (int)screen.DotsPerInch);
        // Lower case comes first, so that "(TM)" is found in any spelling. Then everything but
        // ASCII letters and digits goes: "Maker(TM) X-200 Pro" becomes "makerx200pro".
        AddParameter(Gpu, GetTrimmedGPUName(card.Name));
        AddParameter(GpuRam, card.MemoryMegabytes);
        AddParameter(GpuShaderLevel, card.ShaderLevel);
        AddParameter(GpuAPI, card.Api);
        AddParameter(GpuMaxTextureSize, card.LargestTexture);
        AddParameter(CpuName, machine.Processor);
        AddParameter(CpuThreads, machine.Threads);
        AddParameter(CpuFrequency, machine.Megahertz);
        AddParameter(SystemMemory, machine.MemoryMegabytes);
        // A bool is stored as 1 or 0, hence its place among the numbers.
        AddParameter(SupportsInstancing, card.HasInstancing);
        return this;
    }

    /// <summary>One name for all the ways in which makers write it.</summary>
    public static string GetTrimmedGPUName(string name) =>
        string.Concat(name.ToLowerInvariant().Replace("(tm)", "", StringComparison.Ordinal).Where(char.IsAsciiLetterOrDigit));

    public override AnalyticsDataEventValidator GetValidator()
    {
        var validator = new AnalyticsDataEventValidator();
        foreach (var text in _texts) validator.AddMandatoryNonNull<string>(text);
        foreach (var number in _numbers) validator.AddMandatoryNonNull<int>(number);
        return validator;
    }
}
