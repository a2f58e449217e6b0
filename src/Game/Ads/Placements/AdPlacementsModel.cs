using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Profile;

namespace MAVRO.Ads.Placements;

/// <summary>How many films the player has seen today, and where; how far meters are, and which prize of the day comes next.</summary>
public sealed class AdPlacementsModel : ModelBase
{
    public const string StaticIdentifier = "adPlacements", FilePath = "ad_placements.json";

    [SerializedAs("dailyVideoRewardIndex")] public int DailyVideoRewardIndex;

    /// <summary>Of today's prizes. 0 means none yet.</summary>
    [SerializedAs("dailyVideoRewardsSeed")] public uint DailyVideoRewardsSeed;
    [SerializedAs("adPlacementsDailyCap")] public AdPlacementsViews AdPlacementsDailyViews = new();
    [SerializedAs("interstitialViews")] public InterstitialViews InterstitialViews = new();
    [SerializedAs("adMetersViews")] public AdMetersViews? AdMetersViews = new();

    /// <summary>Films of the day, today.</summary>
    [SerializedAs("totalDailyCount")] public int TotalDailyCount;
    [SerializedAs("multipleReviveTimestamp")] public DateTime MultipleReviveTimestamp;
    [SerializedAs("multipleReviveCount")] public int MultipleReviveCount;
    [SerializedAs("earned"), IgnoreIfDefault] public EarnedByFilm? Earned;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    private AdMetersViews Meters => AdMetersViews ??= new();

    public void UpdateVisualizations(string placementId)
    {
        AdPlacementsDailyViews.AddVisualization(placementId, AppCore.Time.ClientTime);
        NotifyChanges();
    }

    /// <returns>False if the meter was full.</returns>
    public bool UpdateAdMeterViews(string meterId, int max, out int current)
    {
        if (!Meters.AddViews(meterId, max, out current)) return false;
        NotifyChanges();
        return true;
    }

    public int GetAdMeterViews(string meterId) => Meters.GetAdsViews(meterId);

    public void ResetAdMeter(string meterId)
    {
        Meters.Reset(meterId);
        NotifyChanges();
    }

    public void DailyVideoWatched()
    {
        DailyVideoRewardIndex++;
        TotalDailyCount++;
        NotifyChanges();
    }

    public void ResetDailyVideoRewardIndex()
    {
        DailyVideoRewardIndex = 0;
        NotifyChanges();
    }

    /// <summary>A new day begins with nothing watched.</summary>
    public void Reset()
    {
        AdPlacementsDailyViews.Reset(AppCore.Time.ClientTime);
        InterstitialViews.Reset();
        (TotalDailyCount, DailyVideoRewardIndex, DailyVideoRewardsSeed) = (0, 0, 0);
        NotifyChanges();
    }

    public void SetEarned(EarnedByFilm? earned)
    {
        Earned = earned;
        NotifyChanges();
    }

    public void InterstitialShownAt(DateTime time)
    {
        InterstitialViews.ShowNow(time);
        NotifyChanges();
    }

    /// <param name="time">As Unix time: its low half counts.</param>
    public void TrySetDailyVideoSeed(long time)
    {
        if (DailyVideoRewardsSeed != 0) return;
        DailyVideoRewardsSeed = unchecked((uint)time);
        NotifyChanges();
    }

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

/// <summary>What a film brings that is over but has not closed.</summary>
public sealed class EarnedByFilm
{
    [SerializedAs("placement")] public string PlacementId = "";
    [SerializedAs("gifts")] public List<RewardItemData> Gifts = [];
    [SerializedAs("note")] public string Note = "";
}

/// <summary>Views by the name of the placement.</summary>
public sealed class AdPlacementsViews
{
    [SerializedAs("adsShown")] public Dictionary<string, int> AdsShown = [];
    [SerializedAs("lastCapReset")] public DateTime LastCapReset;
    [SerializedAs("lastTimeShown")] public DateTime LastTimeShown;

    public int GetAdsShown(string id) => AdsShown.GetValueOrDefault(id);
    public void AddVisualization(string id, DateTime time) => (AdsShown[id], LastTimeShown) = (GetAdsShown(id) + 1, time);
    public void Reset(string id) => AdsShown.Remove(id);

    public void Reset(DateTime time)
    {
        AdsShown.Clear();
        LastCapReset = time;
    }
}

public sealed class InterstitialViews
{
    [SerializedAs("dailyShowCount")] public int DailyShowCount;

    /// <summary>Since the profile was loaded.</summary>
    [NotSerialized] public int SessionShowCount;
    [SerializedAs("lastTimeShown")] public DateTime LastTimeShown;

    public void ShowNow(DateTime time) => (DailyShowCount, SessionShowCount, LastTimeShown) = (DailyShowCount + 1, SessionShowCount + 1, time);
    public void Reset() => (DailyShowCount, LastTimeShown) = (0, DateTime.MinValue);
}

/// <summary>Views toward a reward for watching so many.</summary>
public sealed class AdMetersViews
{
    [SerializedAs("adsViews")] public Dictionary<string, int>? AdsViews = [];

    public int GetAdsViews(string id) => AdsViews?.GetValueOrDefault(id) ?? 0;
    public void Reset(string id) => (AdsViews ??= [])[id] = 0;

    /// <returns>False if there were as many as count.</returns>
    public bool AddViews(string id, int max, out int current)
    {
        current = GetAdsViews(id);
        if (current == max) return false;
        (AdsViews ??= [])[id] = ++current;
        return true;
    }
}
