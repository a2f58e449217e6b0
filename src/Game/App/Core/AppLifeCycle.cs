using MAVRO.Base.Logging;

namespace MAVRO.App.Core;

/// <summary>Tells when the player leaves, comes back or quits. It outlives all scenes, so whoever subscribes unsubscribes.</summary>
public sealed class AppLifeCycle : Component
{
    public event Action? OnApplicationQuitEvent;
    public event Action<bool>? OnApplicationFocusEvent;
    public event Action<bool>? OnApplicationPauseEvent;

    protected override void OnQuit()
    {
        EngineLog.Info("[AppLifeCycle] - OnApplicationQuit");
        OnApplicationQuitEvent.Raise();
    }

    protected override void OnFocus(bool focused)
    {
        EngineLog.Info($"[AppLifeCycle] - OnApplicationFocus ({focused})");
        OnApplicationFocusEvent.Raise(focused);
    }

    protected override void OnPause(bool paused)
    {
        EngineLog.Info($"[AppLifeCycle] - OnApplicationPause ({paused})");
        OnApplicationPauseEvent.Raise(paused);
    }
}
