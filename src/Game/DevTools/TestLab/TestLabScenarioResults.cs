using MAVRO.Analytics.Events;

namespace MAVRO.DevTools.TestLab;

/// <summary>One thing that was measured.</summary>
public sealed class TestLabScenarioDataEntry
{
    public string Name = "";
    public long Value;

    /// <summary>Unix time in milliseconds.</summary>
    public long Timestamp;
}

/// <summary>The results document: its members are these fields, in this order.</summary>
public sealed class TestLabScenarioResults
{
    public string? Name, ClientVersion;

    /// <summary>For the test service to fill in.</summary>
    public string? ClientBranch, GameDataVersion;
    public string? InnerException;
    public List<TestLabScenarioDataEntry> LoadingStats = [];

    public void AddStat(string key, long value) => LoadingStats.Add(new() { Name = key, Value = value, Timestamp = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() });
    public void AddEvent(string key) => AddStat("event_" + key, 0);
    public void AddAnalyticsEvent(AnalyticsDataEvent data) => AddStat("analytics_" + data.GetAutomatedTestMarketKey(), data.GetAutomatedTestMarkerValue());
    public void SortStats() => LoadingStats = [.. LoadingStats.OrderBy(entry => entry.Timestamp)];
}
