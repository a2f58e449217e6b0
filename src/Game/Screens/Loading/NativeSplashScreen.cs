using MAVRO.App;
using MAVRO.App.Bootstrap;
using MAVRO.App.Core;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Loading;

/// <summary>Stands before everything until the game is there, and says how far it is.</summary>
public sealed class NativeSplashScreen : Component
{
    [Authored] private SplashCover _cover;
    [Authored] private Image _progressBar;
    [Authored] private Label _gameVersionLabel;
    [Authored] private Label _progressLabel;

    /// <summary>Makes room when the start has failed.</summary>
    [Authored] private SceneObject _logo;

    /// <summary>Shown in place of the bar when the start has failed.</summary>
    [Authored] private Label _failureLabel;
    [Authored] private MAVROButton _retryButton;

    /// <summary>In English, unless the texts were there before things went wrong.</summary>
    [Authored] private Label _retryCaption;

    public bool IsShowing { get; private set; } = true;

    public void OnBootstrapProgress(BootstrapProgress progress)
    {
        _progressBar.FillAmount = progress.TotalProgress;
        _progressLabel.Text = $"{Math.Min((int)MathF.Ceiling(progress.TotalProgress * 100), 100)}%";
    }

    public void ShowFailure(Exception reason)
    {
        _logo.Active = _progressLabel.SceneObject.Parent!.Active = false;
        _failureLabel.SceneObject.Active = true;
        _failureLabel.Text = reason.GetBaseException().Message;
        _retryButton.SceneObject.Active = AppLifeCycle.Restart != null;
        if (AppManagers.Localization.IsLoaded) _retryCaption.Text = AppManagers.Localization.GetString("ui.errors.tryAgain");
        _retryButton.OnClick.Add(() => AppLifeCycle.Restart?.Invoke());
    }

    public void Hide(Action? callback)
    {
        IsShowing = false;
        _cover.Leave();
        callback?.Invoke();
        SceneObject.Active = false;
    }

    protected override void OnCreated() => _gameVersionLabel.Text = AppCore.Version;
}
