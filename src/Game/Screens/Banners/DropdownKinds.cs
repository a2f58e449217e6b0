/*
 * Holds the banners that show plain text and warnings. Each one ties its sources to the panel in
 * ListenForNotices, and the panel calls Initialize just before the banner is shown. The texts are
 * put together when the notice arrives, so a waiting banner keeps the language of that moment.
 * GenericDropdown plays two parts, chosen by its DropDownType.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Text;
using MAVRO.Events;

namespace MAVRO.Screens.Banners;

/// <summary>Says one thing. One of them welcomes who came along with the first purchase: nobody else does.</summary>
public sealed class GenericDropdown : Dropdown
{
    private const string ConnectedToKey = "ui.dropdown.connectedTo", DisconnectedFromKey = "ui.dropdown.disconnectedFrom";

    [Authored] private Label _labelText;

    public void Initialize(string text) => _labelText.Text = text;

    protected internal override void ListenForNotices(DropdownPanel panel)
    {
        // The early return keeps this banner off the general sources. HandleGenericDropdown queues
        // for the GenericDropdown type whoever calls it, so if both banners listened, each general
        // notice would be queued twice.
        if (DropDownType == DropdownType.FirstPaidCharacterUnlockDropdown)
        {
            Listen(AppManagers.Characters.OnCharacterAdded, (character, _) =>
            {
                // Characters that came from any other source are passed over without a notice.
                if (!AppManagers.Characters.HasSource(character, ItemSource.FirstIAP)) return;
                var text = $"{AppManagers.Localization.GetString("ui.boards.youUnlocked")} {LocalizationHelper.GetCharacterName(character.Character!)}";
                panel.QueueDropdown(DropDownType, dropdown => ((GenericDropdown)dropdown).Initialize(text));
            });
            return;
        }
        Listen(EventProvider.Ui_DropdownShown, panel.HandleGenericDropdown);
        Listen(AppManagers.IAP.OnDeferredPurchaseArrived, () => panel.HandleGenericDropdown(AppManagers.Localization.GetString("ui.deferrediap.claim_body")));
        Listen(AppManagers.Auth.OnProviderConnected, provider => TellProvider(panel, ConnectedToKey, provider));
        Listen(AppManagers.Auth.OnProviderDisconnected, provider => TellProvider(panel, DisconnectedFromKey, provider));
    }

    private static void TellProvider(DropdownPanel panel, string key, AuthProvider provider)
    {
        // A provider that the social integration doesn't know has no name to show, so nothing is
        // said.
        if (AppManagers.Auth.SocialIntegration.GetSocialProvider(provider) is not { } known) return;
        panel.HandleGenericDropdown($"{AppManagers.Localization.GetString(key)}\n{known.PrettySocialProviderID}");
    }
}

/// <summary>Says what is wrong, and what to do.</summary>
public sealed class UserWarningDropdown : Dropdown
{
    [Authored] private Label _headerText, _descriptionText;
    [Authored] private ImageLoader? _imageLoader;
    [Authored] private SceneObject? _imageContainer;

    /// <summary>
    /// Stays set after the banner has gone. Equals therefore tells only what was shown last, and
    /// the panel asks it only while this banner is the active one.
    /// </summary>
    private UserWarning? _info;

    public void Initialize(UserWarning warning)
    {
        _info = warning;
        (_headerText.Text, _descriptionText.Text) = (warning.Header ?? "", warning.Description ?? "");
        // The container is hidden when there is no image key, so that a picture from an earlier
        // warning doesn't stay beside the new text.
        if (_imageContainer.IsAlive()) _imageContainer.Active = !string.IsNullOrEmpty(warning.ImageKey);
        if (_imageLoader.IsAlive()) _imageLoader.Request(warning.ImageKey);
    }

    public bool Equals(UserWarning warning) => warning == _info;

    /// <summary>There is no connection, and the player may know why.</summary>
    public static void TellOffline()
    {
        var texts = AppManagers.Localization;
        // Goes through the event and not to a panel, so it can be called from anywhere. It shows
        // up only if a UserWarningDropdown is listening and the panel accepts notices at that
        // time.
        EventProvider.Ui_UserWarning.DispatchEvent(new(texts.GetString("ui.dropdown.connectionError"), texts.GetString("ui.dropdown.checkSettings")));
    }

    protected internal override void ListenForNotices(DropdownPanel panel)
    {
        // The panel drops a warning equal to the one on screen, but one that equals a waiting
        // warning is still queued.
        Listen(EventProvider.Ui_UserWarning, panel.HandleUserWarning);
        Listen(AppManagers.Localization.OnLocalizationFailed, _ =>
        {
            var texts = AppManagers.Localization;
            panel.HandleUserWarning(new(texts.GetString("ui.errors.errorHeaderOops"), texts.GetString("ui.myData.dataError")));
        });
    }
}
