/*
 * Offers one button for each available language and switches the texts of the game after a
 * confirmation. A press keeps the wanted language and queues the popup; its callback ends the
 * waiting and, unless the answer is Negative, starts ChangeLanguage. That stores the preference,
 * loads the texts behind the overlay and marks the new language as current.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Work;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Settings;

/// <summary>All languages that the game speaks. After a question, everything on the screen changes at once.</summary>
public sealed class ChangeLanguageSlice : Slice
{
    private const string ChangeHeaderKey = "ui.settings.change", ChangeContentKey = "ui.shortTexts.confirmLanguage";

    [Authored] private Label _currentLanguageLabel;
    [Authored] private LanguageSettingsButtonWidget _buttonTemplate;
    [Authored] private Transform _settingsButtonRoot;

    private readonly List<LanguageSettingsButtonWidget> _buttons = [];
    /// <summary>
    /// The current one is the culture name of the loaded texts. The wanted one has a meaning only
    /// from a press until its answer.
    /// </summary>
    private string _currentLanguage = "", _wantedLanguage = "";
    /// <summary>
    /// Set by a press and cleared by the answer. While it is set, back and further presses are
    /// ignored, so _wantedLanguage can't change under an open question.
    /// </summary>
    private bool _waitingForConfirmation;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    private static LocalizationManager Texts => AppManagers.Localization;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(OnBackButton);
        foreach (var language in AppLanguage.AvailableLanguages)
        {
            var button = _buttonTemplate.Copy(_settingsButtonRoot.SceneObject);
            button.InitializeButton(CultureInfo.GetCultureInfo(language));
            button.OnClicked += HandleOnSelectLanguage;
            _buttons.Add(button);
        }
        ShowCurrent(Texts.CurrentCulture.Name);
    }

    private void OnBackButton()
    {
        if (!ThinkingOverlay.IsShowing && !_waitingForConfirmation) Navigation.GoBack();
    }

    private void HandleOnSelectLanguage(string language)
    {
        if (language == _currentLanguage || _waitingForConfirmation) return;
        (_wantedLanguage, _waitingForConfirmation) = (language, true);
        Navigation.QueueNavigation(ViewConfigIds.UiChangeLanguagePopupView, ChangeLanguagePopupStateInfo.Build(
            CultureInfo.GetCultureInfo(language), Texts.GetString(ChangeHeaderKey), Texts.GetString(ChangeContentKey), HandleOnChangeLanguageResult));
    }

    private void HandleOnChangeLanguageResult(UIDialogWindowResult result)
    {
        _waitingForConfirmation = false;
        // The callback gets no language, only a result, so the language is read from
        // _wantedLanguage.
        if (result != UIDialogWindowResult.Negative) ChangeLanguage(CultureInfo.GetCultureInfo(_wantedLanguage)).LetGo();
    }

    private async Task ChangeLanguage(CultureInfo culture)
    {
        LocalizationPrefs.Language = culture;
        ThinkingOverlay.Show();
        // The overlay has to go also when loading throws: while it is showing, OnBackButton does
        // nothing and the player would be stuck here.
        try { await Texts.Load(culture); }
        finally { ThinkingOverlay.Hide(); }
        // The screen may be gone after the wait. The name is read from Texts and not from the
        // argument, so what is marked is what is really loaded.
        if (this.IsAlive()) ShowCurrent(Texts.CurrentCulture.Name);
    }

    private void ShowCurrent(string language)
    {
        _currentLanguage = language;
        _currentLanguageLabel.Text = LocalizationHelper.GetLanguage(language.ToLowerInvariant());
        // Case is ignored here: a button with "pt-br" is marked for the culture "pt-BR".
        foreach (var button in _buttons) button.SetSelected(button.Data.Equals(language, StringComparison.OrdinalIgnoreCase));
    }
}
