using MAVRO.Base.Json;

namespace MAVRO.Notices.Popups;

/// <summary>When and how often a popup was shown.</summary>
public sealed class PopupSeenInfo
{
    [SerializedAs("lastSeenTime")] public DateTime LastSeenTime;
    [SerializedAs("totalTimesSeen")] public int TotalTimesSeen;
    [SerializedAs("dailyTimesSeen")] public int DailyTimesSeen;

    /// <summary>How often it was seen since the program started.</summary>
    [NotSerialized] public int SessionTimesSeen;

    /// <summary>The count of the day begins anew with each day.</summary>
    public void CheckIfNeedsDailyReset(DateTime now)
    {
        if (LastSeenTime.DayOfYear != now.DayOfYear) DailyTimesSeen = 0;
    }

    public override string ToString() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{LastSeenTime} - {TotalTimesSeen}, {DailyTimesSeen}, {SessionTimesSeen}");
}
