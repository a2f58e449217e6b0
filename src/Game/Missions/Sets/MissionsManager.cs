using MAVRO.App;

namespace MAVRO.Missions.Sets;

/// <summary>Knows the missions of the current set.</summary>
public class MissionsManager
{
    public event Action? OnActiveMissionSetUpdated { add { } remove { } }

    public int CurrentMissionSetIndex => AppManagers.Profiles.Current.Missions.CurrentMissionSet;

    public void Initialize() { }
}
