/*
 * Shows the player's settings and writes each change to the profile's SettingsModel. PrepareShow
 * fills the controls from the stored values and then listens to the sliders, to the chosen music
 * and to merged profiles; the methods marked Authored answer the buttons. Wherever the stored
 * value may differ from what the control shows, the control is set again from the model. The
 * screen also leads to language, consent, legal texts and support, and can copy a report for
 * support. Volumes are heard while dragging, but the notice of changes waits until the slice is
 * destroyed.
 */
using System.Globalization;
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Texts;
using MAVRO.Base.Work;
using MAVRO.Content.Localization;
using MAVRO.Engine.Device;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.Events;
using MAVRO.Profile.Models;
using MAVRO.Screens.Accounts;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Settings;

/// <summary>Sound, language, reminders and what the player has agreed to. Everything takes effect at once, also in the middle of a run.</summary>
public sealed class SettingsSlice : Slice
{
    private const string EnabledKey = "ui.common.enabled", DisabledKey = "ui.common.disabled", DefaultMusicKey = "ui.songTitles.default";
    private const string WithdrawConsentTitleKey = "ui.myData.withdrawConsentTitle", WithdrawConsentTextKey = "ui.myData.withdrawConsentText";
    private const string DataConnectionErrorKey = "ui.myData.connectionError", ConnectionProblemKey = "connectionProblem";

    /// <summary>Held so long, the version tells support all there is to know.</summary>
    private const float SecondsForFullReport = 3;
    /// <summary>
    /// How many characters of the hash are shown at most.
    /// </summary>
    private const int GamedataIdLength = 8;

    [Authored] private RichTextLocalized _selectedMusic, _currentLanguageText, _currentCountryText;
    [Authored] private ToggleButton _musicButton, _soundEffectsButton, _topRunFriendsButton, _remindersButton;
    [Authored] private Slider _musicVolumeSlider, _soundVolumeSlider;
    [Authored] private SceneObject _remindersScrollViewItem;

    /// <summary>To take consent back, and to give it after all.</summary>
    [Authored] private SceneObject _consentItem, _improveItem;
    [Authored] private Label _spaceLabel;

    /// <summary>Which game data is played: support asks for it.</summary>
    [Authored] private Label? _gamedataInfoText;
    [Authored] private MAVROButton _versionButton;
    [Authored] private RichTextLocalized? _strangePadText;

    [Authored] private CloudSaveFlow? _cloudSave;
    [Authored] private RichTextLocalized? _topRunFriendsStatusText, _remindersStatusText;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    private static SettingsModel Settings => AppManagers.Profiles.Current.Settings;
    private static LocalizationManager Texts => AppManagers.Localization;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Below the safe age the reminders can't be seen here, so they can't be switched on from
        // this screen either.
        _remindersScrollViewItem.Active = AppManagers.DataProtection.IsOfSafeAge;
        ShowConsent();
        // This and the other nullable controls may be missing from a layout, so each is reached
        // through OrNull and skipped when it isn't there.
        _cloudSave.OrNull()?.Refresh();
        _spaceLabel.Text = Texts.FormatString("ui.settings.freeSpace", AppCore.Instance.StorageSpace.GetFormattedAvailableSpace());
        // A function is passed instead of a text, so the name is looked up when the text is needed
        // and not while the screen is being prepared. Without such a pad the line is empty.
        _strangePadText.OrNull()?.SetText(static () => Stage.Current.Part<InputEvents>().StrangePad is { } name ? Texts.FormatString("ui.settings.strangePad", name) : "");
        _currentLanguageText.SetText(static () => LocalizationHelper.GetLanguage(Texts.CurrentCulture.Name.ToLowerInvariant()));
        _currentCountryText.SetText(static () => LocalizationHelper.GetCountryName(AppManagers.TopRun.CurrentCountry));
        SetGamedataInfo();

        // Has to come before the sliders are listened to. Otherwise filling them would run the
        // volume handlers and mark the settings as changed just by opening the screen.
        ShowSettings();
        _musicVolumeSlider.ValueChanged += OnMusicVolumeChanged;
        _soundVolumeSlider.ValueChanged += OnSoundVolumeChanged;
        Listen(Settings.OnSelectedMusicChanged, ShowSelectedMusic);
        Listen(AppManagers.Profiles.OnProfileMerged, _ => ShowSettings()); // one may sign in here
        ShowSelectedMusic();
    }

    /// <summary>
    /// Turns the stored value round and doesn't read the button.
    /// </summary>
    [Authored] public void ToggleMusic() => Settings.SetMusicEnabled(!Settings.MusicEnabled);
    [Authored] public void ToggleSoundEffects() => Settings.SetSoundEnabled(!Settings.SoundEnabled);

    [Authored]
    public void ToggleTopRunFriends()
    {
        Settings.SetTopRunFriendsVisible(!Settings.TopRunFriendsVisible);
        ShowStates();
    }

    /// <summary>Who wants reminders is asked by the device too, and may say no there.</summary>
    [Authored]
    public void ToggleReminders() => ChangeReminders().LetGo();

    private async Task ChangeReminders()
    {
        // Switching off needs no permission. Switching on stores what the device allows: if the
        // player refuses there, RemindersEnabled stays false.
        if (Settings.RemindersEnabled) Settings.SetRemindersEnabled(false);
        else
        {
            await AppManagers.DeviceNotifications.RequestAuthorization();
            Settings.SetRemindersEnabled(AppManagers.DeviceNotifications.HasAuthorization);
        }
        if (!this.IsAlive()) return; // closed meanwhile
        // The press may have shown the button as on; after a refusal it is set back to off here,
        // and the status text follows.
        _remindersButton.SilentToggle(Settings.RemindersEnabled);
        ShowStates();
    }

    [Authored] public void HandleOnChangeLanguage() => Navigation.QueueNavigation(ViewConfigIds.UiChangeLanguageView, null);

    [Authored] public void VisitPrivacyWebpage() => Visit(AppCore.Instance.NativeStoreManager.GetPrivacyPolicyUrl(), "leaveAppPrivacy", ViewConfigIds.UiPrivacyView);
    [Authored] public void VisitTermsOfServiceWebpage() => Visit(AppCore.Instance.NativeStoreManager.GetTermsAndConditionsUrl(), "leaveAppTermsOfService", ViewConfigIds.UiTermsView);

    [Authored]
    public void VisitSupportWebpage()
    {
        var address = AppCore.Instance.NativeStoreManager.GetSupportUrl();
        // Only a real address gets the query. If it were added to an empty one, the text would no
        // longer be empty, and Visit would offer to open it instead of the game's own help page.
        if (address.Length > 0) address = string.Format(CultureInfo.InvariantCulture, "{0}?{1}", address, CustomerSupportUserInfo.GetQueryParametersString());
        Visit(address, "leaveAppSupport", ViewConfigIds.UiHelpView);
    }

    /// <summary>Back from a question that may have been answered.</summary>
    public override void UpdateContext()
    {
        base.UpdateContext();
        ShowConsent();
    }

    [Authored]
    public void HandleImproveAdExperienceButton()
    {
        // The consent view is opened only with a network; without one the player gets the error
        // message instead.
        if (AppCore.Network.IsAvailable) Navigation.QueueNavigation(ViewConfigIds.UiDataConsentView, null);
        else ShowErrorDialog();
    }

    [Authored]
    public void HandleWithdrawConsentButton()
    {
        if (!AppCore.Network.IsAvailable)
        {
            ShowErrorDialog();
            return;
        }
        // Yes is the first button here and the corner counts as Negative, so closing the question
        // leaves the consent as it is.
        Navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            Texts.GetString(WithdrawConsentTitleKey), Texts.GetString(WithdrawConsentTextKey), UIDialogWindowHelper.DefaultYesText, UIDialogWindowHelper.DefaultNoText,
            showCornerButton: true, UIDialogWindowResult.Negative, OnWithdrawConsentAnswered));
    }

    /// <summary>The first signs of its hash tell one set from another.</summary>
    [Authored]
    public void SetGamedataInfo()
    {
        var (data, hash) = (GameDataManager.Instance, GameDataManager.Instance.GamedataHash);
        // Math.Min keeps the range valid for a hash shorter than eight characters. A remote set
        // with the hash "a1b2c3d4e5f6" is shown as "a1b2c3d4 (Remote)", an empty hash as "
        // (Local)" or " (Remote)".
        _gamedataInfoText.OrNull()?.Text = string.Format(CultureInfo.InvariantCulture, "{0} ({1})", hash[..Math.Min(hash.Length, GamedataIdLength)], data.IsRemoteGamedata ? "Remote" : "Local");
    }

    /// <summary>Bound to the version, which nobody presses but on the advice of support.</summary>
    [Authored]
    public void CollectAndCopyUserData()
    {
        (_versionButton.PressDuration >= SecondsForFullReport ? CustomerSupportUserInfo.BuildFull() : CustomerSupportUserInfo.BuildSimple()).CopyToClipboard();
        _spaceLabel.SceneObject.Active = true; // support may want to hear it
        // The report itself isn't shown, so this is how the player learns that it was copied.
        EventProvider.Ui_DropdownShown.DispatchEvent("Copied Info To Clipboard");
    }

    protected override void OnDestroyed()
    {
        // The slider handlers set the values and mark them as changed, many times in one drag. The
        // notice is given once, when the screen goes.
        Settings.NotifyChanges(); // the volumes
    }

    private static void ShowErrorDialog() => Navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
        LocalizationHelper.GetUIFlowText(ConnectionProblemKey), Texts.GetString(DataConnectionErrorKey), UIDialogWindowHelper.DefaultOKText,
        showCornerButton: true, UIDialogWindowResult.Negative, null));

    /// <summary>Where no address is named, the game has a page of its own.</summary>
    private static void Visit(string address, string question, string ownPage)
    {
        // The player is asked before leaving the game, while a page of its own opens without a
        // question.
        if (address.Length > 0) ShowLeaveAppDialogWindow(LocalizationHelper.GetShortText(question), address);
        else Navigation.QueueNavigation(ownPage, null);
    }

    /// <summary>
    /// The address is opened from the callback, so nothing leaves the game before the dialog calls
    /// it.
    /// </summary>
    private static void ShowLeaveAppDialogWindow(string text, string address) => Navigation.QueueNavigation(
        ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsLeaving(text, () => Stage.Current.Part<WebLinks>().Open(address)));

    /// <summary>Who is too young to decide isn't asked.</summary>
    private void ShowConsent()
    {
        // The two items are never visible together. With consent given the first shows; without it
        // the second shows, or neither if the player is below the legal age.
        _consentItem.Active = AppManagers.Profiles.Current.DataConsent.Consent == ConsentStatus.Given;
        _improveItem.Active = !_consentItem.Active && AppManagers.DataProtection.IsOfLegalAgeForConsent;
    }

    private void OnWithdrawConsentAnswered(UIDialogWindowResult answer)
    {
        // The no and the corner both end here, and nothing is stored or logged.
        if (answer != UIDialogWindowResult.Positive) return;
        AppManagers.DataProtection.SetConsent(ConsentStatus.Refused);
        AppManagers.Analytics.LogEvent(new DataConsentEvent().Configure(ConsentStatus.Refused));
        // The dialog may outlive this screen. The consent is then still stored, only the items
        // aren't redrawn.
        if (this.IsAlive()) ShowConsent();
    }

    private void OnMusicVolumeChanged(float percent)
    {
        // The slider counts in percent and the settings in fractions: 35 is stored as 0.35, and
        // ShowSettings multiplies by 100 on the way back.
        Settings.MusicVolume = percent / 100;
        Settings.MarkAsDirty(); // whoever leaves the game from here keeps it
        // Without an AudioManager the volume is still stored, just not heard.
        AudioManager.Instance.OrNull()?.MixerController.SetCustomVolume(VantorMixerGroup.Music, Settings.MusicVolume);
    }

    private void OnSoundVolumeChanged(float percent)
    {
        // Stored before the mixer is looked for, so the early return below loses no setting.
        Settings.SoundVolume = percent / 100;
        Settings.MarkAsDirty();
        if (AudioManager.Instance.OrNull()?.MixerController is not { } mixer) return;
        mixer.SetCustomVolume(VantorMixerGroup.Effects, Settings.SoundVolume);
        // One slider drives two groups: the sounds of the interface follow the effects.
        mixer.SetCustomVolume(VantorMixerGroup.UI, Settings.SoundVolume);
    }

    /// <summary>
    /// Runs at opening and again after a profile was merged, because the merge may have brought
    /// other values than those on the screen.
    /// </summary>
    private void ShowSettings()
    {
        _musicButton.SilentToggle(Settings.MusicEnabled);
        _soundEffectsButton.SilentToggle(Settings.SoundEnabled);
        _remindersButton.SilentToggle(Settings.RemindersEnabled);
        _topRunFriendsButton.SilentToggle(Settings.TopRunFriendsVisible);
        (_musicVolumeSlider.Value, _soundVolumeSlider.Value) = (Settings.MusicVolume * 100, Settings.SoundVolume * 100);
        ShowStates();
    }

    /// <summary>
    /// The game data gives a text key for the chosen piece, which is then translated. With no data,
    /// no choice or no name found, the title of the default is shown.
    /// </summary>
    private void ShowSelectedMusic() => _selectedMusic.SetText(() =>
        GameDataManager.Instance.General?.GetMusicName(Settings.SelectedMusic) is { Length: > 0 } name ? Texts.GetString(name) : Texts.GetString(DefaultMusicKey));

    private void ShowStates()
    {
        // The setting is read inside the function, so the text follows the value at the time it is
        // asked for.
        _topRunFriendsStatusText.OrNull()?.SetText(() => Texts.GetString(Settings.TopRunFriendsVisible ? EnabledKey : DisabledKey));
        _remindersStatusText.OrNull()?.SetText(() => Texts.GetString(Settings.RemindersEnabled ? EnabledKey : DisabledKey));
    }
}
