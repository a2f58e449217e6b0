using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Base.Logging;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>Knows which films may be shown where, how many have been seen, and what they earn.</summary>
public partial class AdPlacementsManager
{
    /// <summary>Of all limits: none, and never.</summary>
    public const int UNCAPPED = -1, ALWAYS_CAPPED = 0;

    /// <summary>For twice the reward, three times, four times, and more.</summary>
    private static readonly AdPlacementOptionsId[] MultiplierVideoPlacementIds =
    [
        AdPlacementOptionsId.RewardDoublerID,
        AdPlacementOptionsId.RewardTriplerID,
        AdPlacementOptionsId.RewardQuadruplerID,
        AdPlacementOptionsId.RewardMultiplierFiveAndHigher
    ];

    private readonly AdPlacementsViews _adPlacementsSessionViews = new();
    private readonly Log _logger = new(LogChannels.Engine("AdPlacementsManager", LogLevel.Error | LogLevel.Warning | LogLevel.Info));

    /// <summary>Each hears the name of the placement.</summary>
    public ListenerList<Action<string>> OnRewardedAdRequested { get; } = new();
    public ListenerList<Action<string>> OnInterstitialRequested { get; } = new();
    public ListenerList<Action<string>> OnAdVisualizationFinished { get; } = new();

    private static AdPlacementsDataCollection? Data => GameDataManager.Instance.AdPlacements;
    private static AdPlacementsModel Model => AppManagers.Profiles.Current.AdPlacement;

    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(OnProfileLoaded);
        AppManagers.Profiles.OnProfileMerged.Add(OnProfileLoaded);
        GameDataManager.Instance.OnGameDataProcessed.Add(ResetAdPlacementsCap);
    }

    public AdPlacementData? GetAdPlacementData(AdPlacementOptionsId id) => GetAdPlacementData(id.Value);
    public AdPlacementData? GetAdPlacementData(string? id) => Find(data => data.ID == id);
    public AdPlacementData? GetAdPlacementByPlacementId(string placementName) => Find(data => data.AdPlacementID == placementName);

    /// <param name="index">0 doubles, 1 triples, and so on.</param>
    public AdPlacementData? GetAdPlacementForMultiplier(int index) => GetAdPlacementData(MultiplierVideoPlacementIds[Math.Min(index, MultiplierVideoPlacementIds.Length - 1)]);

    public bool IsAdPlacementCapped(AdPlacementOptionsId id, double secondsSinceShown = 0) => IsAdPlacementCapped(GetAdPlacementData(id), secondsSinceShown);
    public bool IsAdPlacementCapped(string? id, double secondsSinceShown = 0) => IsAdPlacementCapped(GetAdPlacementData(id), secondsSinceShown);

    /// <summary>No film now. What is not in the game data is never offered; what has a chance is drawn for at each question.</summary>
    /// <param name="secondsSinceShown">0 where nobody counts.</param>
    public bool IsAdPlacementCapped(BaseAdPlacementData? placement, double secondsSinceShown = 0) => placement switch
    {
        null or { SessionCap: ALWAYS_CAPPED } or { DailyCap: ALWAYS_CAPPED } => true,
        _ => IsCappedByAdverts(placement)
            || IsReached(placement.DailyCap, Model.AdPlacementsDailyViews.GetAdsShown(placement.AdPlacementID))
            || IsReached(placement.SessionCap, GetSessionViews(placement.AdPlacementID))
            || Random.Shared.NextSingle() > placement.Probability
            || placement.MinInterval > 0 && secondsSinceShown > 0 && secondsSinceShown < placement.MinInterval
    };

    public bool IsRviEnabled(AdPlacementOptionsId id) => IsRviEnabled(GetAdPlacementData(id));
    public bool IsRviEnabled(AdPlacementData? placement) => placement is { RviEnabled: true } && RequirementsFactory.Validate(placement.RviRequirements, defaultValue: false);

    /// <param name="callback">Called once in a later frame, unless the source was cancelled.</param>
    /// <param name="notify">The same question may be asked again and again, and counts once.</param>
    public void RequestRewardedVideo(string placementName, RequestType type, CancellationTokenSource source, Action<AdResponse> callback, bool notify)
    {
        if (notify) OnRewardedAdRequested.Raise(placementName);
        AdManager.Instance.RequestRewardedAd(placementName, type, source, callback);
    }

    /// <summary>The player has seen it to its end.</summary>
    public void NotifyRewardedAdShown(AdPlacementData placement)
    {
        AddSessionVisualization(placement.AdPlacementID);
        Model.UpdateVisualizations(placement.AdPlacementID);
        TryUpdateAdMeterVisualizations(placement.AdPlacementID);
        OnAdVisualizationFinished.Raise(placement.AdPlacementID);
    }

    /// <summary>What the next film at this place will bring.</summary>
    public RewardItemData? GetNextVideoReward(AdPlacementData placement)
    {
        if (placement.ID == Data?.DailyVideoPlacement?.ID) return GetNextDailyVideoReward();
        return placement.Reward ?? (placement.RewardLootTable is { } table ? AppManagers.Rewards.GetRewardItemFromLootTable(table) : null);
    }

    public void AddRewardFromAd(AdPlacementData placement)
    {
        if (GetNextVideoReward(placement) is { } reward) AddRewardFromAd(reward);
        else _logger.Warning("Error fetching next reward for placement id : " + placement.AdPlacementID);
    }

    public void AddRewardFromAd(RewardItemData reward) => AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);

    public int GetSessionViews(string name) => _adPlacementsSessionViews.GetAdsShown(name);
    public void AddSessionVisualization(string name) => _adPlacementsSessionViews.AddVisualization(name, AppCore.Time.ClientTime);
    public void ResetSessionVisualization(string name) => _adPlacementsSessionViews.Reset(name);

    /// <summary>A new day begins with no views.</summary>
    public void ResetAdPlacementsCap()
    {
        if (AppManagers.Profiles.Current != null && Model.AdPlacementsDailyViews.LastCapReset.Date != AppCore.Time.ClientTime.Date) Model.Reset();
    }

    private static AdPlacementData? Find(Predicate<AdPlacementData> isMeant) =>
        Data?.DailyVideoPlacement is { } daily && isMeant(daily) ? daily : Data?.AdPlacements.Find(isMeant);

    private static bool IsCappedByAdverts(BaseAdPlacementData placement) => placement is InterstitialPlacementData
        ? AdManager.Instance.IsInterstitialCapped(placement.AdPlacementID)
        : AdManager.Instance.IsRewardedAdCapped(placement.AdPlacementID);

    private static bool IsReached(int cap, int views) => cap != UNCAPPED && views >= cap;

    private void OnProfileLoaded(Profile.ProfileModel profile)
    {
        _dailyVideoLootableEntries = null; // those of somebody else
        ResetAdPlacementsCap();
    }
}
