namespace MAVRO.Ads.CrossPromotion;

/// <summary>Points to other games.</summary>
public class CrossPromoPopupManager
{
    public void Initialize() { }
}
