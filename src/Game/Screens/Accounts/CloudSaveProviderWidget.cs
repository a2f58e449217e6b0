/*
 * Draws the status of one ConnectSocialProviderWidget as one of three groups and passes the
 * player's presses on to it. ToggleConnection shows progress at once, then leaves the work to the
 * inner widget. The provider events of the auth manager switch the groups meanwhile, and Settled
 * finally draws the status that the inner widget has arrived at.
 */
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.SignIn;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Accounts;

/// <summary>The copy of the progress that one service keeps: there, on its way, or not yet.</summary>
public sealed class CloudSaveProviderWidget : Component
{
    [Authored] private ConnectSocialProviderWidget _connectSocialProviderWidget;
    [Authored] private SceneObject _disconnectedGroup, _processingGroup, _connectedGroup;
    [Authored] private SceneObject? _defaultBackground, _connectedBackground;
    [Authored] private Label? _processingText;

    /// <summary>When the copy was made.</summary>
    [Authored] private Label? _savedText;

    public ConnectSocialProviderWidget SocialProviderWidget => _connectSocialProviderWidget;

    private static LocalizationManager Texts => AppManagers.Localization;

    public void RefreshVisuals()
    {
        // Reads the stored status without working it out again, so call RefreshState on the inner
        // widget first where it may be out of date.
        SceneObject.Active = _connectSocialProviderWidget.ConnectionStatus != SocialConnectionStatus.NotAvailable;
        Show(_connectSocialProviderWidget.ConnectionStatus);
    }

    /// <summary>Who has no other copy is asked before letting go of this one.</summary>
    [Authored]
    public void ToggleConnection()
    {
        // Connecting needs no question. Otherwise the dialog appears only if there is exactly one
        // link; with two, or with no list at all, Negative is passed on directly and disconnecting
        // begins.
        if (_connectSocialProviderWidget.ConnectionStatus == SocialConnectionStatus.NotConnected)
        {
            UpdateProcessingText("connecting");
            ShowInProgress();
            _connectSocialProviderWidget.ConnectOrDisconnect();
        }
        else if (AppManagers.Auth.GetLinks()?.Length != 1) OnDisconnectResponse(UIDialogWindowResult.Negative);
        else UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            Texts.GetString("ui.cloudSave.disconnectHeader"), Texts.GetString("ui.cloudSave.disconnectBody"),
            UIDialogWindowHelper.DefaultCancelText, LocalizationHelper.GetUIFlowText("disconnect"),
            showCornerButton: false, UIDialogWindowResult.Positive, OnDisconnectResponse));
    }

    /// <summary>
    /// Changes the groups alone. The inner widget's status must stay as it is, because
    /// ConnectOrDisconnect ignores a press while that says Processing.
    /// </summary>
    public void ShowInProgress() => Show(SocialConnectionStatus.Processing);

    public void UpdateProcessingText(string flowText)
    {
        if (_processingText.IsAlive()) _processingText.Text = LocalizationHelper.GetUIFlowText(flowText);
    }

    protected override void OnCreated()
    {
        var auth = AppManagers.Auth;
        Listen(auth.OnProviderConnected, HandleOnConnected);
        // Both events lead to the disconnected group. If a failed attempt leaves the account
        // connected, Settled corrects the picture.
        Listen(auth.OnProviderDisconnected, HandleOnFailed);
        Listen(auth.OnProviderFailed, HandleOnFailed);
        _connectSocialProviderWidget.Settled += RefreshVisuals; // an account that could not be let go is still there
    }

    private void OnDisconnectResponse(UIDialogWindowResult answer)
    {
        // Positive means staying connected here, and every other answer goes ahead. Mind this when
        // changing the dialog's buttons or the direct call in ToggleConnection.
        if (answer == UIDialogWindowResult.Positive) return;
        UpdateProcessingText("disconnecting");
        ShowInProgress();
        _connectSocialProviderWidget.ConnectOrDisconnect();
    }

    private void HandleOnConnected(AuthProvider provider)
    {
        if (IsMine(provider)) Show(SocialConnectionStatus.Connected);
    }

    private void HandleOnFailed(AuthProvider provider)
    {
        if (IsMine(provider)) Show(SocialConnectionStatus.NotConnected);
    }

    /// <summary>
    /// The events tell of all providers, so each widget has to pick out its own.
    /// </summary>
    private bool IsMine(AuthProvider provider) => provider == _connectSocialProviderWidget.SocialProviderID.ToAuthProvider();

    /// <summary>
    /// NotAvailable matches none of the three groups and leaves them all off, with the default
    /// background on.
    /// </summary>
    private void Show(SocialConnectionStatus status)
    {
        _disconnectedGroup.Active = status == SocialConnectionStatus.NotConnected;
        _processingGroup.Active = status == SocialConnectionStatus.Processing;
        _connectedGroup.Active = status == SocialConnectionStatus.Connected;
        _connectedBackground.OrNull()?.Active = status == SocialConnectionStatus.Connected;
        _defaultBackground.OrNull()?.Active = status != SocialConnectionStatus.Connected;
        if (!_savedText.IsAlive()) return;
        var lastUpload = AppManagers.Profiles.Current.CloudSync.LastUpload;
        // A time from the year 1900 or before counts as no upload and leaves the text empty; one
        // from 1901 on is shown in local time.
        _savedText.Text = lastUpload is { Year: > 1900 } time ? Texts.FormatDateSimplified(time.ToLocalTime()) : "";
    }
}
