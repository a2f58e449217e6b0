using MAVRO.Base.Logging;
using MAVRO.Engine.Device;

namespace MAVRO.App.Core;

/// <summary>Gives memory back when the machine runs short of it.</summary>
public sealed class AppMemory
{
    private bool _memoryCleanUpInProgress;

    public void Initialize(AppLifeCycle? lifeCycle)
    {
        var watch = Stage.Current.Part<MemoryWatch>();
        watch.Low += CleanUp;
        if (lifeCycle != null) lifeCycle.OnApplicationQuitEvent.Add(() => watch.Low -= CleanUp);
    }

    /// <summary>Runs make no garbage, so what loading leaves behind would otherwise stay for good. All threads stand still for a moment.</summary>
    public static void GiveBack() => MemoryWatch.GiveBack();

    private async void CleanUp()
    {
        CrashReportWrapper.Log("Application::LowMemoryEvent");
        if (_memoryCleanUpInProgress) return;
        _memoryCleanUpInProgress = true;
        try { await Task.Run(GiveBack); }
        finally { _memoryCleanUpInProgress = false; }
    }
}
