using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.Missions.Sets;

/// <summary>The set of missions that the player works on.</summary>
public sealed class MissionsModel : ModelBase
{
    public const string StaticIdentifier = "missions", FilePath = "missions.json";

    /// <summary>Counts the sets of the story first, then those that repeat. It only grows.</summary>
    [SerializedAs("currentMissionSet")] public SafeInt CurrentMissionSet;
    [SerializedAs("activeMissions")] public List<MissionEntry> ActiveMissions = [];
    [SerializedAs("missionSetLastAdsCheckUpdateTime")] public DateTime MissionSetLastAdsCheckUpdateTime;

    /// <summary>Which mission an advert may complete. -1 for none.</summary>
    [SerializedAs("currentSkipWithAdsMission")] public int CurrentSkipWithAdsMission = -1;
    [SerializedAs("hasVisitedMissionsScreen")] public bool HasVisitedMissionsScreen;
    [SerializedAs("scoreMultiplierLastVisit")] public int ScoreMultiplierLastVisit = -1;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void CompleteSet()
    {
        CurrentMissionSet++;
        (CurrentSkipWithAdsMission, MissionSetLastAdsCheckUpdateTime) = (-1, default);
        ActiveMissions.Clear();
        NotifyChanges();
    }

    public bool IsActiveSetCompleted() => ActiveMissions.TrueForAll(mission => mission.Completed);

    /// <summary>Some progress has not been shown yet.</summary>
    public bool IsActiveSetClaimable() => ActiveMissions.Exists(mission => !mission.Claimed);
    public bool IsActiveSetCompletedAndClaimed() => IsActiveSetCompleted() && !IsActiveSetClaimable();

    public void SetHasVisitedMissionsScreen(bool value)
    {
        HasVisitedMissionsScreen = value;
        NotifyChanges();
    }
}
