using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads.Capping;
using MAVRO.Economy.Rewards;
using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Run.Revive;

namespace MAVRO.Ads.Placements;

/// <summary>Knows which adverts may be shown where, and what they earn.</summary>
public class AdPlacementsManager
{
    private readonly Dictionary<string, ClientCappingConditional> _conditions = new() { [AdPlacementOptionsId.ReviveWithAdsID] = new ReviveWithAdsConditional() };
    private readonly Dictionary<string, int> _sessionViews = [];
    private static readonly string[] MultiplierVideoPlacementIds = [AdPlacementOptionsId.RewardDoublerID, AdPlacementOptionsId.RewardTriplerID, AdPlacementOptionsId.RewardQuadruplerID, AdPlacementOptionsId.RewardMultiplierFiveAndHigher];

    /// <summary>Drawn once, so that the player gets what was shown.</summary>
    private RewardItemData? _nextDailyVideoReward;

    /// <summary>Each hears the place.</summary>
    public event Action<string>? OnInterstitialRequested, OnRewardedAdRequested, OnRewardedAdVisualized;

    public ListenerList<Action> OnDailyVideoWatched { get; } = new();

    private static AdPlacementsDataCollection? Data => GameDataManager.Instance.AdPlacements;

    /// <summary>A new day begins with no views.</summary>
    private static AdPlacementsModel Today
    {
        get
        {
            var (model, today) = (AppManagers.Profiles.Current.AdPlacement, AppCore.Time.ClientToday);
            if (model.AdPlacementsDailyViews.LastCapReset.Date == today) return model;
            (model.AdPlacementsDailyViews, model.TotalDailyCount) = (new() { LastCapReset = AppCore.Time.ClientTime }, 0);
            model.NotifyChanges();
            return model;
        }
    }

    public void Initialize() => Stage.Current.Part<PlatformServices>().Ads.Initialize("", [LocalAds.RewardedVideoUnit]);

    public void NotifyInterstitialRequested(string placement) => OnInterstitialRequested.Raise(placement);
    public void NotifyRewardedAdRequested(string placement) => OnRewardedAdRequested.Raise(placement);

    /// <summary>The player has seen it to its end.</summary>
    public void NotifyRewardedAdVisualized(string placement)
    {
        AddSessionVisualization(placement);
        var (model, views) = (Today, Today.AdPlacementsDailyViews.AdsShown);
        views[placement] = views.GetValueOrDefault(placement) + 1;
        model.NotifyChanges();
        OnRewardedAdVisualized.Raise(placement);
    }

    /// <summary>None: nothing limits it.</summary>
    public AdPlacementData? GetAdPlacementData(string placement) =>
        Data?.DailyVideoPlacement is { } daily && daily.ID == placement ? daily : Data?.AdPlacements.Find(data => data.ID == placement);

    public bool IsAdPlacementCapped(string placement) =>
        _conditions.GetValueOrDefault(placement) is { IsPlacementCapped: true }
        || GetAdPlacementData(placement) is { } data
        && (IsReached(data.SessionCap, GetSessionViews(placement)) || IsReached(data.DailyCap, Today.AdPlacementsDailyViews.AdsShown.GetValueOrDefault(placement)));

    /// <param name="index">0 doubles, 1 triples, and so on.</param>
    public string GetAdPlacementForMultiplier(int index) => MultiplierVideoPlacementIds[Math.Min(index, MultiplierVideoPlacementIds.Length - 1)];

    public int GetSessionViews(string name) => _sessionViews.GetValueOrDefault(name);
    public void AddSessionVisualization(string name) => _sessionViews[name] = GetSessionViews(name) + 1;
    public void ResetSessionVisualization(string name) => _sessionViews.Remove(name);
    public int GetDailyVideoEndRunCap() => Data?.DailyVideoPlacement?.EndRunSessionCap ?? 0;

    /// <summary>What the next film at this place will bring.</summary>
    public RewardItemData? GetNextVideoReward(AdPlacementData placement) => placement is DailyVideoPlacement ? GetNextDailyVideoReward() : placement.Reward;

    public RewardItemData? GetNextDailyVideoReward() =>
        _nextDailyVideoReward ??= Data?.DailyVideoPlacement is not { } daily ? null : daily.Reward ?? (daily.RewardLootTableId is { } table ? AppManagers.Rewards.GetRewardItemFromLootTable(table, Today.TotalDailyCount) : null);

    public void HandleDailyVideoWatchedSuccessfully(RewardItemData reward)
    {
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
        _nextDailyVideoReward = null;
        Today.TotalDailyCount++;
        Today.NotifyChanges();
        OnDailyVideoWatched.Raise();
    }

    private static bool IsReached(int cap, int views) => cap >= 0 && views >= cap;
}
