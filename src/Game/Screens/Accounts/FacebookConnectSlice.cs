using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Accounts;

/// <summary>Invites the player to connect: friends join the race, and progress is safe.</summary>
public sealed class FacebookConnectSlice : Slice
{
    private const string DescriptionKey = "ui.fb.friendsTagLine", DescriptionNoRewardKey = "ui.fb.topRunPrompt";

    [Authored] private CloudSaveProviderWidget _cloudSaveWidget;
    [Authored] private ConnectFacebookWidget? _connectFacebookWidget;
    [Authored] private Label _descriptionText;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _cloudSaveWidget.SocialProviderWidget.RefreshState();
        _descriptionText.Text = AppManagers.Localization.GetString(AppManagers.Profiles.Current.AllowsSocialRewards ? DescriptionKey : DescriptionNoRewardKey);
        _cloudSaveWidget.RefreshVisuals();
        _connectFacebookWidget.OrNull()?.Refresh();
    }
}

/// <summary>Calls for friends until the player is connected, wherever friends would be seen.</summary>
public sealed class ConnectFacebookWidget : Component
{
    [Authored] private ConnectSocialProviderWidget _socialProviderWidget;
    [Authored] private SceneObject? _connectToFacebookPrompt, _thinkingGroup;
    [Authored] private bool _hideWhenConnected = true;

    public void Refresh()
    {
        var status = _socialProviderWidget.ConnectionStatus;
        if (_hideWhenConnected) SceneObject.Active = status is SocialConnectionStatus.NotConnected or SocialConnectionStatus.Processing;
        _thinkingGroup.OrNull()?.Active = status == SocialConnectionStatus.Processing;
        _connectToFacebookPrompt.OrNull()?.Active = status == SocialConnectionStatus.NotConnected;
    }

    protected override void OnCreated()
    {
        var auth = AppManagers.Auth;
        auth.OnProviderConnected += Hear;
        auth.OnProviderDisconnected += Hear;
        auth.OnProviderFailed += Hear;
    }

    protected override void OnDestroyed()
    {
        var auth = AppManagers.Auth;
        auth.OnProviderConnected -= Hear;
        auth.OnProviderDisconnected -= Hear;
        auth.OnProviderFailed -= Hear;
    }

    private void Hear(AuthProvider provider)
    {
        if (provider == AuthProvider.Facebook) Refresh();
    }
}
