using MAVRO.Profile;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>The login calendars that the player has been given.</summary>
public sealed class CalendarModel : ModelBase
{
    public const string StaticIdentifier = "calendars", FilePath = "calendars.json";

    public Dictionary<string, CalendarInstanceData> CalendarInstances = [];

    /// <summary>Every one there ever was: none comes twice.</summary>
    public Dictionary<string, bool> AssignedCalendars = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}
