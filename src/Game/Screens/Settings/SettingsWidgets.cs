using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Settings;

/// <summary>A line of a list in which one is chosen.</summary>
public class SettingsButtonWidget : UIRecycleScrollingElement
{
    [Authored] private Label _buttonText;
    [Authored] private Image _checkBox;

    /// <summary>Brings the <see cref="Data"/> of the button.</summary>
    public event Action<string>? OnClicked;

    /// <summary>What it stands for.</summary>
    public string Data { get; protected set; } = "";

    public void InitializeButton(string buttonText, string buttonData) => (_buttonText.Text, Data) = (buttonText, buttonData);

    public void SetSelected(bool selected) => _checkBox.SceneObject.Active = selected;

    [Authored] public void HandleOnClicked() => OnClicked.Raise(Data);
}

/// <summary>A language, under the name that it has for those who speak it. One whose letters are missing here is pale, and says so in English.</summary>
public sealed class LanguageSettingsButtonWidget : SettingsButtonWidget
{
    private const float Pale = 0.5f;

    [Authored] private Label _languageCode;
    [Authored] private RichTextLocalized _languageLabel;
    [Authored] private MAVROButton _button;
    [Authored] private CanvasGroup _look;

    /// <summary>Two letters: of the country where the language is spoken in several ways.</summary>
    public static string GetCode(CultureInfo culture) => culture.Name[(culture.Name.LastIndexOf('-') + 1)..].ToUpperInvariant();

    public void InitializeButton(CultureInfo culture)
    {
        SceneObject.Name = Data = culture.Name;
        _languageCode.Text = GetCode(culture);
        if (LocalizationManager.HasLettersFor(culture)) _languageLabel.SetText(() => LocalizationHelper.GetLanguage(Data.ToLowerInvariant()));
        else
        {
            (_button.IsDisabled, _look.Alpha) = (true, Pale);
            var known = culture.Parent.Name.Length > 0 ? culture.Parent : culture; // zh-cn belongs to "Chinese (Simplified)"
            _languageLabel.SetText(() => $"{known.EnglishName}\n{AppManagers.Localization.GetString("ui.settings.needsFont")}");
        }
    }
}

/// <summary>Not to be touched in the middle of a run.</summary>
public sealed class DisableSettingItemDuringRun : Component
{
    protected override void OnCreated()
    {
        if (AppManagers.CoreRunner.IsInActiveRun) SceneObject.Active = false;
    }
}

public sealed class GameVersionLabel : Component
{
    [Authored] private Label _versionText;

    protected override void OnStarted() => _versionText.Text = AppManagers.Localization.FormatString("ui.settings.version", AppCore.Version);
}
