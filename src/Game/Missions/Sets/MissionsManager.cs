namespace MAVRO.Missions.Sets;

/// <summary>Knows the missions of the current set.</summary>
public class MissionsManager
{
    public void Initialize() { }
}
