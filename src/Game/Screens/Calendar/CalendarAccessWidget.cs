using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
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
    [Authored] private ImageLoader? _icon;

    /// <summary>For a calendar without an icon of its own.</summary>
    [Authored] private Sprite? _defaultIcon;

    /// <summary>Below the icon, in the colour of the calendar.</summary>
    [Authored] private Image? _field;

    private static CalendarManager Manager => AppManagers.Calendars;

    public void UpdateState()
    {
        var calendar = Manager.GetActiveCalendar();
        _root.Active = calendar != null;
        if (calendar == null) return;
        ShowLook(calendar.UIData);
        (_goldBackground.Active, _defaultBackground.Active) = (calendar.HasUnclaimedMegaReward, !calendar.HasUnclaimedMegaReward);
        _news.OrNull()?.Active = calendar.HasUnclaimedMegaReward || !Manager.IsDailyGiftCollected(calendar);
    }

    public static void HandleOpenPopup()
    {
        if (Manager.GetActiveCalendar() is { } calendar)
            UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCalendarPopupView, new CalendarStateInfo(calendar));
    }

    private void ShowLook(CalendarUI? look)
    {
        if (look?.AccesPointIcon is { Length: > 0 } icon) _icon.OrNull()?.Request(icon, _defaultIcon);
        else if (_defaultIcon != null) _icon.OrNull()?.ShowLoaded(_defaultIcon);
        var colors = CalendarPopupSlice.GetSchema(look);
        _field.OrNull()?.SceneObject.Active = colors != null;
        if (colors != null) _field.OrNull()?.Color = colors.MenuButtonBackground;
    }

    protected override void OnCreated()
    {
        Listen(Manager.OnCalendarUpdate, UpdateState);
        _button.OnClick.Add(HandleOpenPopup);
        UpdateState();
    }
}
