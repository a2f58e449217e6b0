namespace MAVRO.Challenges.Cities;

/// <summary>Cities and what one can do there.</summary>
public sealed class CityDataCollection;
