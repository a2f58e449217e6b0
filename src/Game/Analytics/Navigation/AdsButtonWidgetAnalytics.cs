using MAVRO.Analytics.Events;
using MAVRO.App;

namespace MAVRO.Analytics.Navigation;

/// <summary>What a button for adverts stands for, which says how its place is told.</summary>
public enum AdsButtonAnalyticsType { Default, DailyVideo, Revive }

/// <summary>What buttons for adverts report: that one was pressed, and what came of it.</summary>
public static class AdsButtonWidgetAnalytics
{
    /// <param name="adReady">There was an advert to show.</param>
    public static void LogClickedAs(AdsButtonAnalyticsType type, string placement, bool adReady, string screen)
    {
        var clicked = new RewardedAdClickedEvent();
        clicked.ConfigureGeneric(adReady, screen);
        Log(type, placement, clicked);
    }

    /// <param name="hasCompleted">The player has seen it to its end.</param>
    public static void LogServedAs(AdsButtonAnalyticsType type, string placement, bool hasCompleted, string screen)
    {
        var served = new RewardedAdServedEvent();
        served.ConfigureGeneric(hasCompleted, screen);
        Log(type, placement, served);
    }

    private static void Log(AdsButtonAnalyticsType type, string placement, RewardedAdEvent told)
    {
        ConfigureCustom(type, placement, told);
        AppManagers.Analytics.LogEvent(told);
    }

    private static void ConfigureCustom(AdsButtonAnalyticsType type, string placement, RewardedAdEvent told)
    {
        switch (type)
        {
            case AdsButtonAnalyticsType.Default: told.ConfigureAsDefault(placement); break;
            case AdsButtonAnalyticsType.DailyVideo: told.ConfigureAsDaily(placement); break;
            case AdsButtonAnalyticsType.Revive: told.ConfigureAsRevive(placement); break;
        }
    }
}
