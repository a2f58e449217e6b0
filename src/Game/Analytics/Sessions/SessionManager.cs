namespace MAVRO.Analytics.Sessions;

/// <summary>Knows when a session begins and ends.</summary>
public class SessionManager
{
    public void Initialize() { }
    public void Update() { }
}
