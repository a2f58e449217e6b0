/*
 * Listens for low memory and answers by running MemoryWatch.GiveBack on a pool thread, one
 * clean-up at a time. Signals that come in between are logged and otherwise dropped.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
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

    private void CleanUp()
    {
        CrashReportWrapper.Log("Application::LowMemoryEvent");
        if (_memoryCleanUpInProgress) return;
        _memoryCleanUpInProgress = true;
        GiveBack().LetGo();
    }

    private async Task GiveBack()
    {
        // The flag is cleared even if the clean-up throws; otherwise one failure would block all
        // later ones.
        try { await Task.Run(MemoryWatch.GiveBack); }
        finally { _memoryCleanUpInProgress = false; }
    }
}
