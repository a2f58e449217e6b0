using MAVRO.Base.Logging;

namespace MAVRO.App.Core;

/// <summary>Tells when the player leaves, comes back or quits. It outlives all scenes, so whoever subscribes unsubscribes.</summary>
public sealed class AppLifeCycle : Component
{
    private static readonly Log _logger = new(LogChannels.Engine("AppLifeCycle", LogLevel.Error | LogLevel.Warning)); // settings may let it tell more

    /// <summary>Starts the program anew, where there is a window to do it for.</summary>
    public static Action? Restart { get; set; }

    public ListenerList<Action> OnApplicationQuitEvent { get; } = new();
    public ListenerList<Action<bool>> OnApplicationFocusEvent { get; } = new();
    public ListenerList<Action<bool>> OnApplicationPauseEvent { get; } = new();

    protected override void OnQuit()
    {
        _logger.Info("[AppLifeCycle] - OnApplicationQuit");
        OnApplicationQuitEvent.Raise();
    }

    protected override void OnFocus(bool focused)
    {
        _logger.Info($"[AppLifeCycle] - OnApplicationFocus ({focused})");
        OnApplicationFocusEvent.Raise(focused);
    }

    protected override void OnPause(bool paused)
    {
        _logger.Info($"[AppLifeCycle] - OnApplicationPause ({paused})");
        OnApplicationPauseEvent.Raise(paused);
    }
}
