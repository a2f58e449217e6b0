using MAVRO.App;
using MAVRO.Content.Localization;

namespace MAVRO.Screens.Today;

/// <summary>The name of an event, in one label or on two: the last word stands apart then. A single word stands on both.</summary>
public sealed class DailyEventNameWidget : Component
{
    [Authored] private RichTextLocalized _firstText;
    [Authored] private RichTextLocalized? _secondText;

    public void SetEventText(string eventId)
    {
        _firstText.SetText(() => _secondText.IsAlive() ? Split(GetName(eventId)).First : GetName(eventId));
        _secondText.OrNull()?.SetText(() => Split(GetName(eventId)).Second);
    }

    public static (string First, string Second) Split(string name) => name.LastIndexOf(' ') is >= 0 and var gap ? (name[..gap], name[(gap + 1)..]) : (name, name);

    private static string GetName(string eventId) => AppManagers.LiveEvents.GetEventDisplayName(eventId) ?? "";
}
