/*
 * Keeps advert counts in two dictionaries, one for rewarded and one for interstitial adverts,
 * keyed by place. The methods that count requests, impressions and finished showings go through
 * GetGroup, which makes a group on first use, and raise one of its counters. SessionAdsWatcher
 * feeds the data, SessionAdsTotalCountDataEvent reads the groups at the session's end, and Clean
 * then empties both dictionaries.
 */
namespace MAVRO.Analytics.Sessions;

/// <summary>What came of the adverts at one place.</summary>
public sealed class SessionAdDataGroup
{
    public string Placement = "";
    public int Impressions;
    public int Requested;
    public int Visualized;
}

/// <summary>Counts adverts by place, in the order in which the places were first used.</summary>
public sealed class SessionData
{
    public OrderedDictionary<string, SessionAdDataGroup> RewardedVideoPlacements { get; } = [];
    public OrderedDictionary<string, SessionAdDataGroup> InterstitialPlacements { get; } = [];

    /// <summary>In milliseconds, one for each advert since the start of the game.</summary>
    public List<long> RewardedAdLoadingTime { get; } = [];

    public bool HasData => RewardedVideoPlacements.Count + InterstitialPlacements.Count > 0;

    public void AddInterstitialRequested(string placement) => CountRequested(InterstitialPlacements, placement);
    public void AddInterstitialImpression(string placement) => CountImpressionInto(InterstitialPlacements, placement);
    public void AddRewardedAdRequested(string placement) => CountRequested(RewardedVideoPlacements, placement);
    public void AddRewardedAdVisualized(string placement) => CountVisualizedInto(RewardedVideoPlacements, placement);
    public void AddRewardedAdImpression(string placement) => CountImpressionInto(RewardedVideoPlacements, placement);
    public void AddRewardedAdLoadingTime(long milliseconds) => RewardedAdLoadingTime.Add(milliseconds);
    /// <summary>
    /// Whole milliseconds, the rest cut off: 100 and 201 give 301 / 2 = 150. With no times it
    /// returns 0 rather than divide by zero.
    /// </summary>
    public long GetAverageLoadingTime() => RewardedAdLoadingTime.Count == 0 ? 0 : RewardedAdLoadingTime.Sum() / RewardedAdLoadingTime.Count;

    /// <summary>
    /// Leaves RewardedAdLoadingTime as it is, so the average spans sessions.
    /// </summary>
    public void Clean()
    {
        RewardedVideoPlacements.Clear();
        InterstitialPlacements.Clear();
    }

    private static void CountRequested(OrderedDictionary<string, SessionAdDataGroup> groups, string placement) => GetGroup(groups, placement).Requested++;
    private static void CountVisualizedInto(OrderedDictionary<string, SessionAdDataGroup> groups, string placement) => GetGroup(groups, placement).Visualized++;
    private static void CountImpressionInto(OrderedDictionary<string, SessionAdDataGroup> groups, string placement) => GetGroup(groups, placement).Impressions++;

    private static SessionAdDataGroup GetGroup(OrderedDictionary<string, SessionAdDataGroup> groups, string placement)
    {
        // The new group is stored before it is returned, and being a class it is shared, so the
        // caller's ++ lands in the dictionary. Names are compared with their case: "Shop" and
        // "shop" get separate groups.
        if (!groups.TryGetValue(placement, out var group)) groups[placement] = group = new() { Placement = placement };
        return group;
    }
}
