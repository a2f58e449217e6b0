using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Purchases;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Shop;

/// <summary>Sells for real money.</summary>
public partial class ShopManager
{
    private readonly IAPPurchaseDataEvent _purchaseEvent = new();

    /// <summary>Also hands over what was paid for: the store hears of it only after that.</summary>
    public async Task<PurchaseEventData> PurchaseWithIAP(ProductData product)
    {
        var (store, cost) = (AppManagers.IAP, product.Cost!);
        if (string.IsNullOrEmpty(cost.IAPId))
        {
            await Task.Yield();
            CrashReportWrapper.LogException(new VantorException($"{product.Id}'s IAPId is null for Currency of type {cost.CurrencyType}, value {cost.Value}"));
            return PurchaseEventData.BuildFailure(product, IAPPurchaseErrors.ProductNotFoundInStore);
        }
        var result = await store.Purchase(cost.IAPId);
        switch (result.PurchaseStatus)
        {
            case PurchaseStatus.Error:
                if (result.Error == IAPPurchaseErrors.IAPDisabled) AppManagers.Analytics.LogEvent(_purchaseEvent.AsSystemNotAvailable(result));
                else
                {
                    CrashReportWrapper.Log($"[ShopMetaController] Error PurchaseIAPProduct. - Error reason {result.Error}");
                    AppManagers.Analytics.LogEvent(_purchaseEvent.AsFailure(product, result));
                }
                return PurchaseEventData.BuildFailure(product, result.Error!); // the transaction stays as it is: an older one may be paid for
            case PurchaseStatus.AlreadyPurchased:
                AppManagers.Analytics.Configure(isEnabled: true, AppManagers.Analytics.GetSample(), isConverted: true);
                AppManagers.Analytics.LogEvent(_purchaseEvent.AsAlreadyCompleted(product, result));
                Process(product, AddOnlyNonConsumableProductsToProfile); // coins that came with it were spent long ago
                if (await AppManagers.Profiles.WhenSaved()) store.Consume(result);
                return PurchaseEventData.BuildSuccess(product);
            case PurchaseStatus.Deferred:
                AppManagers.Analytics.LogEvent(_purchaseEvent.AsDeferredPurchase(product, result));
                return PurchaseEventData.BuildDeferred(product);
        }
        var response = await store.Deliver(result, () => GrantPaidProduct(product, result.Product!));
        if (response.IsSuccess) return PurchaseEventData.BuildSuccess(product);
        CrashReportWrapper.Log($"[ShopMetaController] Validation IAP Purchase error. - Status Code: {response.StatusCode} - Error: {response.PurchaseError}");
        return PurchaseEventData.BuildFailure(product, response.PurchaseError);
    }

    /// <summary>Hands over payments that took their time. What the game doesn't know stays open: a later version may.</summary>
    /// <returns>What is new.</returns>
    public async Task<List<ProductData>> ClaimDeferredPurchases()
    {
        var claimed = new List<ProductData>();
        await AppManagers.IAP.ConsumeDeferredPurchases(paid =>
        {
            if (AppManagers.IAP.GetProductDataByIAPId(paid.Product!.Definition.Id) is not { } product) return Task.FromResult(false);
            AppManagers.Analytics.LogEvent(_purchaseEvent.AsDeferredPurchaseClaimed(product, paid));
            if (!Model.HasGranted(paid.Product.TransactionId)) claimed.Add(product);
            return GrantPaidProduct(product, paid.Product);
        });
        return claimed;
    }

    /// <summary>Once for each transaction, however often the store brings it again.</summary>
    /// <returns>Whether it is safely on the disk.</returns>
    public Task<bool> GrantPaidProduct(ProductData product, StoreProduct paid)
    {
        if (!Model.HasGranted(paid.TransactionId))
        {
            ProcessPurchasedProduct(product);
            Model.RememberGranted(paid.TransactionId);
        }
        return AppManagers.Profiles.WhenSaved();
    }
}
