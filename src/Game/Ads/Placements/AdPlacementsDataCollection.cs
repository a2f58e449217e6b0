namespace MAVRO.Ads.Placements;

/// <summary>Where adverts may be shown, and how often.</summary>
public sealed class AdPlacementsDataCollection;
