/*
 * Describes one dialog for UIDialogWindow, which reads it from the navigation context. The setters
 * are protected, so outside code gets a filled one from the factory methods: AsMessage for one
 * button, AsChoice for two, and AsLeaving, which builds on AsChoice. The answer comes back through
 * OnResultCallback.
 */
using MAVRO.Content.Localization;
using MAVRO.UI.Navigation;

namespace MAVRO.UI.Dialogs;

/// <summary>
/// Message comes first and is thus the default, which AsMessage relies on: it sets no type.
/// </summary>
public enum UIDialogWindowType { Message, Choice }

/// <summary>What a dialog says and asks. All texts are shown as they are, in the player's language already.</summary>
public class UIDialogWindowStateInfo : StateInfo
{
    public UIDialogWindowType DialogWindowType { get; protected init; }
    /// <summary>
    /// Governs just the button; the back key gives CornerCloseButtonResult either way.
    /// </summary>
    public bool ShowCornerCloseButton { get; protected init; }

    /// <summary>What the corner button and the back key answer.</summary>
    public UIDialogWindowResult CornerCloseButtonResult { get; protected init; }
    public string HeaderText { get; protected init; } = "";
    public string ContentText { get; protected init; } = "";
    public string PositiveButtonText { get; protected init; } = "";
    public string NegativeButtonText { get; protected init; } = "";
    public Action<UIDialogWindowResult>? OnResultCallback { get; protected init; }

    /// <summary>
    /// The text of the negative button stays empty, as the window shows that button for a choice
    /// only.
    /// </summary>
    public static UIDialogWindowStateInfo AsMessage(
        string title, string message, string label,
        bool showCornerButton, UIDialogWindowResult cornerButtonResult, Action<UIDialogWindowResult>? callback) => new()
        {
            HeaderText = title,
            ContentText = message,
            PositiveButtonText = label,
            ShowCornerCloseButton = showCornerButton,
            CornerCloseButtonResult = cornerButtonResult,
            OnResultCallback = callback,
        };

    public static UIDialogWindowStateInfo AsChoice(
        string title, string message, string label, string cancelLabel,
        bool showCornerButton, UIDialogWindowResult cornerButtonResult, Action<UIDialogWindowResult>? callback) => new()
        {
            DialogWindowType = UIDialogWindowType.Choice,
            HeaderText = title,
            ContentText = message,
            PositiveButtonText = label,
            NegativeButtonText = cancelLabel,
            ShowCornerCloseButton = showCornerButton,
            CornerCloseButtonResult = cornerButtonResult,
            OnResultCallback = callback,
        };

    /// <summary>Asks before the player leaves: the large button stays, the small one goes.</summary>
    public static UIDialogWindowStateInfo AsLeaving(string message, Action leave) => AsChoice(
        LocalizationHelper.GetUILeavingTitle(), message, UIDialogWindowHelper.DefaultStayText, UIDialogWindowHelper.DefaultLeaveText,
        showCornerButton: false, UIDialogWindowResult.Positive, answer =>
        {
            // Positive means staying, so the stay button and the back key, which answers Positive
            // here, only close the dialog. Negative alone runs leave.
            if (answer == UIDialogWindowResult.Negative) leave();
        });
}
