using System.Runtime.InteropServices;

namespace MAVRO.Engine.Device;

/// <summary>Says when the machine runs short of memory, so that what is not needed can go.</summary>
public sealed partial class MemoryWatch : StagePart
{
    private int _collections;

    /// <summary>Raised once for each time that it gets tight.</summary>
    public event Action? Low;

    private bool _isLow;

    /// <summary>What the window hears from the system, or a test.</summary>
    public void Report(bool isLow)
    {
        if (isLow == _isLow) return;
        _isLow = isLow;
        if (isLow) Low.Raise();
    }

    /// <summary>Frees what nobody holds any more and hands it back to the system. Runs make no garbage, so what loading leaves behind would otherwise stay for good. All threads stand still for a moment.</summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        if (!OperatingSystem.IsLinux()) return;
        try { _ = TrimNative(0); }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { } // not every Linux has this library of C
    }

    /// <summary>What drawing and pictures have freed, which the library of C keeps for later.</summary>
    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimNative(nuint kept);

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Input, Look);

    private void Look()
    {
        // The collector looks at the whole machine when it cleans up thoroughly; asking more often would say the same.
        var collections = GC.CollectionCount(2);
        if (collections == _collections) return;
        _collections = collections;
        var memory = GC.GetGCMemoryInfo();
        Report(memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes);
    }
}
