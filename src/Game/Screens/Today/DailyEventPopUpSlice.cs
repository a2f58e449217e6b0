using MAVRO.App;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Today;

/// <summary>The event of the day, as a letter.</summary>
public sealed class DailyEventPopUpSlice : Slice
{
    [Authored] private DailyEventStage _stage;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (AppManagers.LiveEvents.GetActiveDailyEvent() is { } live) _stage.Show(live, UIManager.Instance?.NavigationManager.CurrentView?.Name);
        else UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _stage.Cleanup();
    }
}
