namespace MAVRO.Analytics;

/// <summary>Sends what happened to those who count.</summary>
public class AnalyticsManager;
