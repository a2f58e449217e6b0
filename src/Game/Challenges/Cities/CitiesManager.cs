namespace MAVRO.Challenges.Cities;

/// <summary>Knows the cities one can run in.</summary>
public class CitiesManager
{
    /// <summary>That of the season. None without game data.</summary>
    public string? featuredCity { get; protected set; }

    public void Initialize() { }
}
