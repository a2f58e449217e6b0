using MAVRO.App;

namespace MAVRO.Missions.Sets;

/// <summary>Knows the missions of the current set.</summary>
public class MissionsManager
{
    public event Action? OnActiveMissionSetUpdated { add { } remove { } }

    /// <summary>All missions of the set are done: its reward waits.</summary>
    public event Action? OnMissionSetClaimable { add { } remove { } }

    /// <inheritdoc cref="OnMissionSetClaimable"/>
    public bool IsActiveSetClaimable => false;

    public int CurrentMissionSetIndex => AppManagers.Profiles.Current.Missions.CurrentMissionSet;

    public void Initialize() { }
}
