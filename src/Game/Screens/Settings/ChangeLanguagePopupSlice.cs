/*
 * Asks the player to confirm one language before it is applied. The opener packs the language, the
 * texts and its callback with Build and hands them to the navigation; when the window is filled,
 * it takes them back out of NavigationContext, shows the code of the language and leaves the rest
 * to the base dialog. The window switches no language itself, the answer goes to the callback.
 */
using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Engine.Text;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Settings;

public sealed class ChangeLanguagePopupStateInfo : UIDialogWindowStateInfo
{
    /// <summary>The one to switch to.</summary>
    public required CultureInfo Language { get; init; }

    /// <summary>
    /// The corner button answers Negative, so a caller that goes on at anything but Negative takes
    /// closing the window as a no.
    /// </summary>
    public static ChangeLanguagePopupStateInfo Build(CultureInfo language, string title, string message, Action<UIDialogWindowResult> callback) => new()
    {
        Language = language,
        DialogWindowType = UIDialogWindowType.Choice,
        HeaderText = title,
        ContentText = message,
        PositiveButtonText = UIDialogWindowHelper.DefaultOKText,
        NegativeButtonText = UIDialogWindowHelper.DefaultCancelText,
        ShowCornerCloseButton = true,
        CornerCloseButtonResult = UIDialogWindowResult.Negative,
        OnResultCallback = callback,
    };
}

/// <summary>Asks whether it is to be this language.</summary>
public sealed class ChangeLanguagePopupSlice : UIDialogWindow
{
    [Authored] private Label _languageCode;

    protected override void SetDialogContentFromContext()
    {
        // Without its state there is neither a language to show nor a callback to answer, so the
        // window leaves again before anything is read from info.
        if (NavigationContext == null || !NavigationContext.TryGet<ChangeLanguagePopupStateInfo>(out var info))
        {
            EngineLog.Warning("No state info given to ChangeLanguagePopup. Closing immediately");
            UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
            return;
        }
        _languageCode.Text = LanguageSettingsButtonWidget.GetCode(info.Language);
        SetDialogContent(info);
    }
}
