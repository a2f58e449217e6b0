namespace MAVRO.Economy.Shop;

/// <summary>Sells.</summary>
public class ShopManager
{
    public void Initialize() { }
}
