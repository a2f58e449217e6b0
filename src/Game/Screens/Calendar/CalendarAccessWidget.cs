using MAVRO.App;
using MAVRO.LiveEvents.Calendars;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Calendar;

/// <summary>Home's way to the calendar. It is there while there is one, and turns gold while the large gift waits.</summary>
public sealed class CalendarAccessWidget : Component
{
    [Authored] private SceneObject _root, _defaultBackground, _goldBackground;
    [Authored] private SceneObject? _news;
    [Authored] private MAVROButton _button;

    private static CalendarManager Manager => AppManagers.Calendars;

    public void UpdateState()
    {
        var calendar = Manager.GetActiveCalendar();
        _root.Active = calendar != null;
        if (calendar == null) return;
        (_goldBackground.Active, _defaultBackground.Active) = (calendar.HasUnclaimedMegaReward, !calendar.HasUnclaimedMegaReward);
        _news.OrNull()?.Active = calendar.HasUnclaimedMegaReward || !Manager.IsDailyGiftCollected(calendar);
    }

    public static void HandleOpenPopup()
    {
        if (Manager.GetActiveCalendar() is { } calendar) UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCalendarPopupView, new CalendarStateInfo(calendar));
    }

    protected override void OnCreated()
    {
        Listen(Manager.OnCalendarUpdate, UpdateState);
        _button.OnClick += HandleOpenPopup;
        UpdateState();
    }
}
