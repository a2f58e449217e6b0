/*
 * Puts today's event on the stage of a popup, and looks again whenever game data is processed
 * while it is shown. With no active event it navigates back.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Today;

/// <summary>The event of the day, as a popup.</summary>
public sealed class DailyEventPopUpSlice : Slice
{
    [Authored] private DailyEventStage _stage;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, ShowToday); // midnight may pass
        // Empties the stage's EventId, so ShowToday finds a difference and builds the panel anew
        // even for the same event.
        _stage.Clear();
        ShowToday();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _stage.Cleanup();
    }

    private void ShowToday()
    {
        var live = AppManagers.LiveEvents.GetActiveDailyEvent();
        if (live == null) UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
        else if (live.EventId != _stage.EventId) _stage.Show(live, UIManager.Instance?.NavigationManager.CurrentView?.Name);
    }
}
