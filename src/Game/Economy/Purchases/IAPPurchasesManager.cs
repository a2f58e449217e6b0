namespace MAVRO.Economy.Purchases;

/// <summary>Buys for real money.</summary>
public class IAPPurchasesManager
{
    /// <summary>There is a store. Without one, nobody is shown what it would sell.</summary>
    public bool CanMakePayments => false;

    public void Initialize() { }
}
