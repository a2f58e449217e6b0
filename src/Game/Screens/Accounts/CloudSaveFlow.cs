/*
 * Shows the offline or online elements by the state of the network and brings the provider widgets
 * up to date. Refresh chooses between the two and also hides the whole object during a run or when
 * no provider is allowed.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;

namespace MAVRO.Screens.Accounts;

/// <summary>Where the progress is kept: on this device, and with whom else. Not there for players who are too young for such accounts.</summary>
public sealed class CloudSaveFlow : Component
{
    [Authored] private CloudSaveProviderWidget[] _widgets = [];
    [Authored] private SceneObject[] _offlineElements = [], _onlineElements = [];
    [Authored] private SceneObject? _facebookDisclaimer;

    /// <summary>As the settings show it.</summary>
    public void Refresh()
    {
        SceneObject.Active = AppManagers.Auth.SocialIntegration.GetAllowedProviders().Count > 0 && !AppManagers.CoreRunner.IsInActiveRun;
        if (AppCore.Network.IsAvailable) ShowOnline();
        else ShowOffline();
    }

    public void ShowOnline()
    {
        Show(isOnline: true);
        _facebookDisclaimer.OrNull()?.Active = AppManagers.Auth.SocialIntegration.IsProviderAllowed(AuthProvider.Facebook);
    }

    public void ShowOffline() => Show(isOnline: false);

    public void RefreshWidgets()
    {
        foreach (var widget in _widgets)
        {
            // The state has to come first: RefreshVisuals only draws the status that RefreshState
            // has worked out. The other way round, the widget would show the status from the time
            // before.
            widget.SocialProviderWidget.RefreshState();
            widget.RefreshVisuals();
        }
    }

    [Authored] public void HandleRefreshWidgets() => RefreshWidgets();

    private void Show(bool isOnline)
    {
        foreach (var element in _offlineElements) element.Active = !isOnline;
        foreach (var element in _onlineElements) element.Active = isOnline;
        RefreshWidgets();
    }
}
