using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Popups;

/// <summary>A first popup: it explains something once, and leads there.</summary>
public abstract class FTUEPopupBase : InfoSlice
{
    /// <summary>Without one that of this object.</summary>
    [Authored] private SendFTUEStepEvent? _ftueStepEvent;

    /// <summary>Under which it counts as seen.</summary>
    [Authored] private string _id = "";

    /// <summary>Otherwise it is read once it was shown.</summary>
    protected virtual bool HasGiftToTake => false;

    protected static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public override void Show()
    {
        base.Show();
        if (!HasGiftToTake) MarkAsSeen();
        SendStep(this, _ftueStepEvent);
    }

    [Authored] public virtual void ButtonAction() => Navigation.QueueGoBackNavigation();

    protected void MarkAsSeen() => AppManagers.Profiles.Current.UISeen.AddFTUEPopup(_id);

    internal static void SendStep(Component screen, SendFTUEStepEvent? step)
    {
        step = step.OrNull() ?? screen.SceneObject.Get<SendFTUEStepEvent>();
        if (step == null) AppLegacyLoggers.Instance.UI.Warning(" Missing reference for FTUEStepEvent. Analytics event will not be sent");
        else step.SendAnalyticsEvent();
    }

    /// <summary>And the screen below it, unless the popup came by itself: at home or after a run.</summary>
    protected static void CloseWithScreenBelow()
    {
        var hasScreenBelow = Navigation.HistoryStack is [_, .., { ViewConfigId: not ViewConfigIds.UiEndRunView }, _];
        Navigation.QueueGoBackNavigation();
        if (hasScreenBelow) Navigation.QueueGoBackNavigation();
    }
}
