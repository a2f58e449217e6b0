using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;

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

/// <summary>A language, under the name that it has for those who speak it.</summary>
public sealed class LanguageSettingsButtonWidget : SettingsButtonWidget
{
    [Authored] private Label _languageCode;
    [Authored] private RichTextLocalized _languageLabel;

    /// <summary>Two letters: of the country where the language is spoken in several ways.</summary>
    public static string GetCode(CultureInfo culture) => culture.Name[(culture.Name.LastIndexOf('-') + 1)..].ToUpperInvariant();

    public void InitializeButton(CultureInfo culture)
    {
        SceneObject.Name = Data = culture.Name;
        _languageCode.Text = GetCode(culture);
        _languageLabel.SetText(() => LocalizationHelper.GetLanguage(Data.ToLowerInvariant()));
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
