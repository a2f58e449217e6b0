/*
 * Sells through Apple's store, and restores by having the store replay what is owned: the
 * purchases pass through ProcessPurchase, ProcessInternal gathers them, and the final callback
 * reports the list.
 */
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>This store brings everything again that the player owns when asked to restore.</summary>
public sealed class IOSIAPPurchasesImplementation(Log logger, IAPPurchasesService service) : AbstractIAPPurchasesImplementation(logger, service)
{
    private bool _isRestoring;

    public override IAPProvider Provider => IAPProvider.apple;
    public override AppStore AppStore => AppStore.AppleAppStore;

    public override void RestoreProducts()
    {
        RestoredProducts.Clear();
        if (State != InitializationState.Success)
        {
            // Listeners get the empty list, so a restore asked for too early is still answered.
            NotifyProductsRestored();
            return;
        }
        // Set before asking, or a replayed purchase could be handled as a newly paid one.
        _isRestoring = true;
        RestoreFromStore(_ => OnRestoredFinalized());
    }

    public override string GetReceipt(StoreProduct product) => ProductPayload.Read(product)?.Payload ?? "";

    /// <summary>What can be used up is never restored: it has just been paid for.</summary>
    protected override bool ProcessInternal(StoreProduct product)
    {
        if (!_isRestoring || product.Definition.Type == ProductType.Consumable) return true;
        RestoredProducts.Add(product);
        // Makes ProcessPurchase return Complete at once, so the item isn't also announced as
        // waiting to be claimed.
        return false;
    }

    protected override bool IsPurchasedProductDeferred(StoreProduct product) => false;
    protected override string? GetAnalyticsTransactionIdInternal(StoreProduct product) => product.TransactionId;

    private void OnRestoredFinalized()
    {
        _isRestoring = false;
        NotifyProductsRestored();
    }
}
