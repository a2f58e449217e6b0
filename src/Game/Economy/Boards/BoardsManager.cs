namespace MAVRO.Economy.Boards;

/// <summary>Knows the player's hoverboards.</summary>
public class BoardsManager
{
    public void Initialize() { }
}
