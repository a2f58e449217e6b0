namespace MAVRO.App.Network;

/// <summary>Passes on when the program rests and when it ends.</summary>
public sealed class AppStateCallback : Component
{
    public Action<bool>? OnAppPaused { get; set; }
    public Action? OnAppQuit { get; set; }

    protected override void OnPause(bool paused) => OnAppPaused?.Invoke(paused);
    protected override void OnQuit() => OnAppQuit?.Invoke();
}
