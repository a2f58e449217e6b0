namespace MAVRO.Profile;

/// <summary>Holds the player's profile.</summary>
public class ProfileManager
{
    public void Update() { }
}
