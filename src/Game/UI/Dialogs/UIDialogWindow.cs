/*
 * Shows a message or a question taken from the navigation context and hands back one answer. Both
 * PrepareShow and UpdateContext fill the window, so newer info replaces the texts and the
 * callback. The two buttons, the corner button and the back key all end in Report, which closes
 * the window and calls back.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Text;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.UI.Dialogs;

/// <summary>Tells something, or asks a question with two answers. It answers once and closes.</summary>
public class UIDialogWindow : Slice
{
    [Authored] private Label _headerText, _contentText, _positiveButtonText, _negativeButtonText;
    [Authored] private SceneObject _cornerCloseButton, _negativeButton;

    private UIDialogWindowResult _cornerCloseResult;
    private Action<UIDialogWindowResult>? _onResultCallback;
    private bool _reportedResult;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(HandleOnClickCornerCloseButton);
        SetDialogContentFromContext();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        SetDialogContentFromContext();
    }

    [Authored] public void ReportPositiveResult() => Report(UIDialogWindowResult.Positive);
    [Authored] public void ReportNegativeResult() => Report(UIDialogWindowResult.Negative);
    [Authored] public void HandleOnClickCornerCloseButton() => Report(_cornerCloseResult);

    protected virtual void SetDialogContentFromContext()
    {
        if (NavigationContext == null || !NavigationContext.TryGet<UIDialogWindowStateInfo>(out var info))
        {
            EngineLog.Warning("No state info given to DialogWindow. Closing immediately");
            // Without info there is nothing to ask and nobody to answer, so the labels stay as
            // they are and the window only queues its own closing.
            UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
            return;
        }
        SetDialogContent(info);
    }

    protected void SetDialogContent(UIDialogWindowStateInfo info)
    {
        _cornerCloseButton.Active = info.ShowCornerCloseButton;
        // Needed even when the corner button is hidden, as the back key answers with it too.
        _cornerCloseResult = info.CornerCloseButtonResult;
        (_headerText.Text, _contentText.Text) = (info.HeaderText, info.ContentText);
        (_positiveButtonText.Text, _negativeButtonText.Text) = (info.PositiveButtonText, info.NegativeButtonText);
        _negativeButton.Active = info.DialogWindowType == UIDialogWindowType.Choice;
        _onResultCallback = info.OnResultCallback;
    }

    private void Report(UIDialogWindowResult result)
    {
        // Only the first answer counts: a second press while the window closes neither goes back
        // another step nor calls back twice.
        if (_reportedResult) return;
        _reportedResult = true;
        // Goes back before the callback runs, so this step cannot take away a screen that the
        // callback opens.
        UIManager.Instance?.NavigationManager.GoBack();
        _onResultCallback?.Invoke(result);
    }
}
