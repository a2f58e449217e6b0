namespace MAVRO.Ads.Placements;

/// <summary>Knows which adverts may be shown where.</summary>
public class AdPlacementsManager
{
    public void Initialize() { }
}
