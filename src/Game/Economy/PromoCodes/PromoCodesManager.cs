namespace MAVRO.Economy.PromoCodes;

/// <summary>Redeems promo codes.</summary>
public class PromoCodesManager
{
    public void Initialize() { }
}
