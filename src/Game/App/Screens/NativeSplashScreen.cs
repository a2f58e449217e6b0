/*
 * Turns bootstrap progress into a bar and a percentage, then gives way either to the game or to an
 * error text. BootstrapsLoader drives it: it passes on each progress report and calls Hide after
 * success, or ShowFailure when the start failed and no restart is made.
 */
using System.Globalization;
using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.App.Screens;

/// <summary>Stands before everything until the game is there, and says how far it is.</summary>
public sealed class NativeSplashScreen : Component
{
    [Authored] private Image _progressBar;
    [Authored] private Label _gameVersionLabel;
    [Authored] private Label _progressLabel;

    /// <summary>Shown in place of the bar when the start has failed.</summary>
    [Authored] private Label _failureLabel;

    public bool IsShowing { get; private set; } = true;

    public void OnBootstrapProgress(BootstrapProgress progress)
    {
        _progressBar.FillAmount = progress.TotalProgress;
        // Rounded up and capped at 100, so 0.421 shows as 43%.
        _progressLabel.Text = $"{Math.Min((int)MathF.Ceiling(progress.TotalProgress * 100), 100)}%";
    }

    public void ShowFailure(Exception reason)
    {
        _progressLabel.SceneObject.Active = false;
        _failureLabel.SceneObject.Active = true;
        // The innermost exception is shown, as outer ones may merely wrap the cause.
        _failureLabel.Text = reason.GetBaseException().Message;
    }

    public void Hide(Action? callback)
    {
        // IsShowing is already false when the callback runs, but the object is still active until
        // it returns.
        IsShowing = false;
        callback?.Invoke();
        SceneObject.Active = false;
    }

    protected override void OnCreated() => _gameVersionLabel.Text = string.Format(CultureInfo.InvariantCulture, "{0}-{1}", AppCore.Version, Details.Instance.BuildNumber);
}
