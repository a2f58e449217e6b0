using MAVRO.UI.Feedback;
using MAVRO.UI.Navigation;

namespace MAVRO.Notices.Popups;

/// <summary>Shows a first popup, if it is due, and waits until it closes.</summary>
public sealed class ShowFTUEItemUIFeedback(FTUEPopupItem ftueItem, StateInfoWithCallbacks data, bool forceShow = false) : UIEnqueueFeedback
{
    public override void Execute()
    {
        data.OnClose += Terminate;
        if (!forceShow && !ftueItem.ShouldShow())
        {
            Terminate();
            return;
        }
        ftueItem.ShowPopup(data);
        data.OnOpen?.Invoke();
    }

    public override void Dismiss() => data.OnClose -= Terminate;
}
