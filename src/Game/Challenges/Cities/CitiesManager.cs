using MAVRO.Economy.Conditions;
using MAVRO.Track.Themes;

namespace MAVRO.Challenges.Cities;

/// <summary>Knows the cities one can run in.</summary>
public class CitiesManager
{
    public CitiesManager()
    {
        RequirementsFactory.Add(RequirementType.City, data =>
        {
            var cities = RequirementsHelper.ToTexts(data.Value);
            return () => RequirementsHelper.CompareList(ThemeSystem.Instance.CurrentCity, cities, data.Operation);
        });
        RequirementsFactory.Add(RequirementType.HasNotTravelled, () => !ThemeSystem.Instance.HasTravelled);
    }

    /// <summary>That of the season. None without game data.</summary>
    public string? featuredCity { get; protected set; }

    public void Initialize() { }
}
