namespace MAVRO.Economy.Purchases;

/// <summary>Buys for real money.</summary>
public class IAPPurchasesManager
{
    public void Initialize() { }
}
