/*
 * Queues a view and ends the step through the OnClose of the state info handed along with it.
 */
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.UI.Feedback;

/// <summary>Shows a view and waits until it closes.</summary>
public sealed class ShowViewWithCallbackUIFeedback(StateInfoWithCallbacks data, string viewConfigId) : UIEnqueueFeedback
{
    public override void Execute()
    {
        // Subscribed before queueing, so that no close goes unheard.
        data.OnClose += Terminate;
        UIManager.Instance?.NavigationManager.QueueNavigation(viewConfigId, data);
    }

    public override void Dismiss() => data.OnClose -= Terminate;
}
