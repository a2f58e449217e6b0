using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges.Cities;

/// <summary>Knows the cities one can run in.</summary>
public class CitiesManager
{
    public CitiesManager()
    {
        RequirementsFactory.Add(RequirementType.City, static data => new RequirementIsCity(data));
        RequirementsFactory.Add<RequirementHasNotTravelled>(RequirementType.HasNotTravelled);
    }

    /// <summary>That of the season. None outside all seasons.</summary>
    public string? FeaturedCity { get; protected set; }

    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ => DetermineCurrentlyFeaturedCity());
        GameDataManager.Instance.OnGameDataProcessed.Add(DetermineCurrentlyFeaturedCity);
    }

    /// <summary>The first whose time it is.</summary>
    public void DetermineCurrentlyFeaturedCity()
    {
        if (AppManagers.Profiles.Current == null) return;
        var all = GameDataManager.Instance.Cities?.FeaturedCityData ?? [];
        FeaturedCity = Array.Find(all, city => AppManagers.Scheduler.GetTimeSlotStatus(city.TimeSlot).Happening)?.FeaturedCityID;
    }
}
