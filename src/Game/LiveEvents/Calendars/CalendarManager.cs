namespace MAVRO.LiveEvents.Calendars;

/// <summary>Runs the login calendars.</summary>
public class CalendarManager
{
    public void Initialize() { }
}
