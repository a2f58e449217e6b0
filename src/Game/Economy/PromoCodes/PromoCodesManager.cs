namespace MAVRO.Economy.PromoCodes;

/// <summary>Redeems promo codes.</summary>
public class PromoCodesManager
{
    /// <summary>A code was good, and the player hasn't been given what it brings.</summary>
    public bool HasPendingClaims => false;

    public void Initialize() { }

    /// <summary>Gives and shows it.</summary>
    public void ConsumePending() { }
}
