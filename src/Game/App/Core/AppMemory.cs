using MAVRO.Analytics.Reports;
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
        if (lifeCycle != null) lifeCycle.OnApplicationQuitEvent += () => watch.Low -= CleanUp;
    }

    private async void CleanUp()
    {
        CrashReportWrapper.Log("Application::LowMemoryEvent");
        if (_memoryCleanUpInProgress) return;
        _memoryCleanUpInProgress = true;
        try { await Task.Run(() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive)); }
        finally { _memoryCleanUpInProgress = false; }
    }
}
