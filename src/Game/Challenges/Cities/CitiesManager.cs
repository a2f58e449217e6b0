using MAVRO.App;
using MAVRO.Backend.GameData;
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

    /// <summary>That of the season. None outside all seasons.</summary>
    public string? FeaturedCity { get; protected set; }

    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded += _ => DetermineCurrentlyFeaturedCity();
        GameDataManager.Instance.OnGameDataProcessed.Add(DetermineCurrentlyFeaturedCity);
    }

    /// <summary>The first whose time it is.</summary>
    public void DetermineCurrentlyFeaturedCity()
    {
        if (AppManagers.Profiles.Current == null) return;
        FeaturedCity = Array.Find(GameDataManager.Instance.Cities?.FeaturedCityData ?? [], city => AppManagers.Scheduler.GetTimeSlotStatus(city.TimeSlot).Happening)?.FeaturedCityID;
    }
}
