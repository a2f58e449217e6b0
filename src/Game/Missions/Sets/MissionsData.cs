using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Sets;

/// <summary>All missions, in the order in which they are played.</summary>
public sealed class MissionsData
{
    /// <summary>The sets that are played once each.</summary>
    [SerializedAs("story"), Required] public MissionSetData[] StorySets = [];

    /// <summary>What comes after the story, again and again.</summary>
    [SerializedAs("repeatable"), Required] public MissionSetData[] RepeatableSets = [];

    // What it costs to have a mission completed: more with each set, up to a limit.
    [SerializedAs("skipPriceMin"), MinimumValue(0)] public int SkipPriceMin;
    [SerializedAs("skipPriceMax"), MinimumValue(0)] public int SkipPriceMax;
    [SerializedAs("skipInflation"), MinimumValue(0)] public int SkipInflation;
    [SerializedAs("targetIconMapping")] public TargetIconMapping[]? Icons;

    /// <summary>From one choice of a mission that an advert completes to the next.</summary>
    [SerializedAs("completedMissionsAdsHoursInterval")] public int CompletedMissionsAdsHoursInterval = 8;

    public string? GetIconId(MissionTarget target) => Array.Find(Icons ?? [], mapping => mapping.Target == target)?.Icon;
}

public sealed class MissionSetData
{
    [SerializedAs("missionSet"), Required] public MissionData[] Missions = [];
    [SerializedAs("reward")] public RewardItemData? Reward;
}

public sealed class MissionData
{
    [SerializedAs("target"), EnumAsString, Required] public MissionTarget Target;
    [SerializedAs("condition"), EnumAsString] public MissionCondition Condition;

    /// <summary>A count, or seconds.</summary>
    [SerializedAs("goal"), MinimumValue(0), Required] public int Goal;
}

public sealed class TargetIconMapping
{
    [SerializedAs("target"), EnumAsString] public MissionTarget Target;
    [SerializedAs("icon")] public string? Icon;
}
