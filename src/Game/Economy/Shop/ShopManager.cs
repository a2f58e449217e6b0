namespace MAVRO.Economy.Shop;

/// <summary>Sells.</summary>
public class ShopManager
{
    /// <summary>Something was bought, and has been handed over.</summary>
    public event Action<ProductData>? PurchaseComplete { add { } remove { } }

    public void Initialize() { }
}
