using MAVRO.App;
using MAVRO.Economy.Purchases;

namespace MAVRO.Economy.Shop;

/// <summary>Sells for real money.</summary>
public partial class ShopManager
{
    public async Task<PurchaseEventData> PurchaseWithIAP(ProductData product)
    {
        await Task.Yield();
        return PurchaseEventData.BuildFailure(product, AppManagers.IAP.CanMakePayments ? PurchaseError.Unknown : PurchaseError.ProductNotFound);
    }
}
