namespace MAVRO.Challenges.Cities;

/// <summary>Knows the cities one can run in.</summary>
public class CitiesManager
{
    public void Initialize() { }
}
