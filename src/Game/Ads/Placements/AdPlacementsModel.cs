using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Ads.Placements;

/// <summary>How many adverts the player has seen today, and where.</summary>
public sealed class AdPlacementsModel : ModelBase
{
    public const string StaticIdentifier = "adPlacements", FilePath = "ad_placements.json";

    [SerializedAs("dailyVideoRewardIndex")] public int DailyVideoRewardIndex;

    /// <summary>0 means none yet.</summary>
    [SerializedAs("dailyVideoRewardsSeed")] public uint DailyVideoRewardsSeed;
    [SerializedAs("adPlacementsDailyCap")] public AdPlacementsViews AdPlacementsDailyViews = new();
    [SerializedAs("interstitialViews")] public InterstitialViews InterstitialViews = new();
    [SerializedAs("adMetersViews")] public AdMetersViews? AdMetersViews = new();
    [SerializedAs("totalDailyCount")] public int TotalDailyCount;
    [SerializedAs("multipleReviveTimestamp")] public DateTime MultipleReviveTimestamp;
    [SerializedAs("multipleReviveCount")] public int MultipleReviveCount;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>Revives with a row of rewards, since the first one of this day.</summary>
    public int GetMultipleReviveCount(DateTime time)
    {
        if (time - MultipleReviveTimestamp < TimeSpan.FromDays(1)) return MultipleReviveCount;
        (MultipleReviveTimestamp, MultipleReviveCount) = (time, 0);
        NotifyChanges();
        return 0;
    }

    public void UseMultipleRevive()
    {
        MultipleReviveCount++;
        NotifyChanges();
    }
}

public sealed class AdPlacementsViews
{
    [SerializedAs("adsShown")] public Dictionary<string, int> AdsShown = [];
    [SerializedAs("lastCapReset")] public DateTime LastCapReset;
    [SerializedAs("lastTimeShown")] public DateTime LastTimeShown;
}

public sealed class InterstitialViews
{
    [SerializedAs("dailyShowCount")] public int DailyShowCount;

    /// <summary>Since the profile was loaded.</summary>
    [NotSerialized] public int SessionShowCount;
    [SerializedAs("lastTimeShown")] public DateTime LastTimeShown;
}

/// <summary>Views toward a reward for watching so many.</summary>
public sealed class AdMetersViews
{
    [SerializedAs("adsViews")] public Dictionary<string, int>? AdsViews = [];
}
