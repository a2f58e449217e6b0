/*
 * Prepares the invitation to connect each time the slice is about to be shown. The social provider
 * state is refreshed first, then the tag line is looked up, then the widgets are redrawn.
 */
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
        // Looked up at each PrepareShow, so another profile or language takes effect the next time
        // the slice is prepared, not while it is open.
        _descriptionText.Text = AppManagers.Localization.GetString(AppManagers.Profiles.Current.AllowsSocialRewards ? DescriptionKey : DescriptionNoRewardKey);
        _cloudSaveWidget.RefreshVisuals();
        _connectFacebookWidget.OrNull()?.Refresh();
    }
}
