using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>Buys for real money. There is no store yet.</summary>
public class IAPPurchasesManager
{
    /// <summary>There is a store. Without one, nobody is shown what it would sell.</summary>
    public bool CanMakePayments => false;

    /// <summary>The store has told its prices.</summary>
    public ListenerList<Action> OnProductsFetched { get; } = new();

    public void Initialize() { }

    /// <summary>None where the store doesn't sell it, or has not answered yet.</summary>
    public StoreProduct? GetProduct(string? id) => null;
}
