using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>Where adverts may be shown, and how often. In all limits -1 is none and 0 is never.</summary>
public sealed class AdPlacementsDataCollection : IReferencedSection
{
    [SerializedAs("adPlacements")] public List<AdPlacementData> AdPlacements = [];
    [SerializedAs("dailyVideo")] public DailyVideoPlacement? DailyVideoPlacement;
    [SerializedAs("interstitialsData")] public InterstitialsData? InterstitialsData;
    [SerializedAs("adMeters")] public Dictionary<string, AdMeterData> AdMeter = [];

    public void RegisterReferences() => TypedKeyReferences.CreateEntry<AdMeterData>().Register(() => AdMeter);
}

public abstract class BaseAdPlacementData
{
    [SerializedAs("id"), Required] public string ID = "";

    /// <summary>What the advert library calls it. Views are counted by this.</summary>
    [SerializedAs("adPlacementId")] public string AdPlacementID = "";
    [SerializedAs("dailyCap")] public int DailyCap;
    [SerializedAs("sessionCap")] public int SessionCap;

    /// <summary>Seconds from one view to the next.</summary>
    [SerializedAs("minInterval")] public int MinInterval;
    [SerializedAs("probability")] public float Probability = 1;
}

public sealed class DailyVideoPlacement : AdPlacementData
{
    /// <summary>How many the end of a run offers. Below 1: any number.</summary>
    [SerializedAs("endRunSessionCap")] public int EndRunSessionCap;
}

/// <summary>Adverts that nobody asked for.</summary>
public sealed class InterstitialsData
{
    /// <summary>The first whose conditions hold counts.</summary>
    [SerializedAs("globalCaps")] public List<InterstitialsGlobalCapData> GlobalCaps = [];
    [SerializedAs("interstitials")] public List<InterstitialPlacementData> InterstitialPlacements = [];
}

public sealed class InterstitialsGlobalCapData
{
    [SerializedAs("sessionCap")] public int SessionCap;
    [SerializedAs("dailyCap")] public int DailyCap;
    [SerializedAs("minInterval")] public int MinInterval;
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;
}

public sealed class InterstitialPlacementData : BaseAdPlacementData
{
    [SerializedAs("interstitialRequirements")] public RequirementsCollection? InterstitialRequirements;
}

/// <summary>So many adverts, then a reward.</summary>
public sealed class AdMeterData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("adsRequired")] public int AdsRequired;
    [SerializedAs("isActive")] public bool IsActive;
    [SerializedAs("rewards")] public List<RewardWithFallback> Rewards = [];

    /// <summary>Only these count, where there are any; else all but the others.</summary>
    [SerializedAs("activePlacementIds")] public List<string> ActivePlacementIds = [];
    [SerializedAs("inactivePlacementIds")] public List<string> InactivePlacementIds = [];

    public string JsonKey => Id;
}
