using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Notices.Badges;
using MAVRO.UI.Navigation;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Today;

/// <summary>The event of the day. Opening the page is what makes it old news.</summary>
public sealed class DailyEventTab : TabbedPanel
{
    [Authored] private DailyEventStage _stage;
    [Authored] private SceneObject _noEventsRoot;

    /// <summary>What reports call the screen that it is a page of.</summary>
    [Authored] private ViewConfigId _referenceView;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(GameDataManager.Instance.OnGameDataProcessed, ShowNext);
        Show();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _stage.Cleanup();
    }

    /// <summary>Where midnight has brought another event.</summary>
    private void ShowNext()
    {
        if (AppManagers.LiveEvents.GetActiveDailyEvent()?.EventId != _stage.EventId) Show();
    }

    private void Show()
    {
        var live = AppManagers.LiveEvents.GetActiveDailyEvent();
        _noEventsRoot.Active = live == null;
        if (live == null)
        {
            _stage.Clear();
            return;
        }
        _stage.Show(live, _referenceView.value);
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.NewDailyEventNotification, UINotificationType.Generic);
        AppManagers.Profiles.Current.UISeen.SetLastSeenDailyEvent(live.EventId);
    }
}
