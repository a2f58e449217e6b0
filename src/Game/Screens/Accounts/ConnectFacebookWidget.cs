/*
 * Shows a prompt or a sign of progress, depending on the status of the inner provider widget, and
 * looks again whenever the auth manager reports on Facebook. RefreshOneOf chooses between two such
 * widgets by whether the profile still allows social rewards.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;

namespace MAVRO.Screens.Accounts;

/// <summary>Calls for friends until the player is connected, wherever friends would be seen.</summary>
public sealed class ConnectFacebookWidget : Component
{
    [Authored] private ConnectSocialProviderWidget _socialProviderWidget;
    [Authored] private SceneObject? _connectToFacebookPrompt, _thinkingGroup;
    [Authored] private bool _hideWhenConnected = true;

    /// <summary>Of two, one shows: the first while the player still gets something for connecting.</summary>
    /// <returns>That one.</returns>
    public static ConnectFacebookWidget? RefreshOneOf(ConnectFacebookWidget? rewarded, ConnectFacebookWidget? unrewarded)
    {
        // Either may be missing. If the chosen one is, the other is hidden all the same and the
        // result is null.
        var (shown, hidden) = AppManagers.Profiles.Current.AllowsSocialRewards ? (rewarded, unrewarded) : (unrewarded, rewarded);
        hidden.OrNull()?.SceneObject.Active = false;
        shown.OrNull()?.Refresh();
        return shown.OrNull();
    }

    public void Refresh()
    {
        // RefreshState never arrives at Processing, so calling it during an attempt would wipe out
        // that status and bring the prompt back too early.
        if (_socialProviderWidget.ConnectionStatus != SocialConnectionStatus.Processing) _socialProviderWidget.RefreshState();
        var status = _socialProviderWidget.ConnectionStatus;
        // Hides the object for NotAvailable as well as for Connected. With the setting off, its
        // activity is left as it is.
        if (_hideWhenConnected) SceneObject.Active = status is SocialConnectionStatus.NotConnected or SocialConnectionStatus.Processing;
        _thinkingGroup.OrNull()?.Active = status == SocialConnectionStatus.Processing;
        _connectToFacebookPrompt.OrNull()?.Active = status == SocialConnectionStatus.NotConnected;
    }

    protected override void OnCreated()
    {
        var auth = AppManagers.Auth;
        Listen(auth.OnProviderConnected, Hear);
        Listen(auth.OnProviderDisconnected, Hear);
        Listen(auth.OnProviderFailed, Hear);
    }

    private void Hear(AuthProvider provider)
    {
        if (provider == AuthProvider.Facebook) Refresh();
    }
}
