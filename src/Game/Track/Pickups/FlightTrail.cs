namespace MAVRO.Track.Pickups;

/// <summary>Lays coins in the air, for as long as the character flies.</summary>
public interface FlightTrail
{
    void Lay(Vector3 start, float landingZ);
    void TakeAway();
}

/// <summary>Draws pick-ups to a character who jumps high, while anybody asks for it.</summary>
public interface JumpMagnet
{
    void AddMagnetOwner(object owner);
    void RemoveMagnetOwner(object owner);
}
