/*
 * Sells through Google Play with the purchase flow of the base class; the purchase text inside the
 * payload goes to the backend as it is, and is parsed here just for its order id.
 */
using MAVRO.Backend.Services;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

public class GoogleIAPPurchasesImplementation(Log logger, IAPPurchasesService service) : AbstractIAPPurchasesImplementation(logger, service)
{
    public override IAPProvider Provider => IAPProvider.google;
    public override AppStore AppStore => AppStore.GooglePlay;

    /// <summary>
    /// Registered and requested ids both pass through here, because ProcessPurchase compares them
    /// case-sensitively: "Pack_A" becomes "pack_a".
    /// </summary>
    public override string ConvertIAPId(string rawId) => rawId.ToLowerInvariant();
    public override void RestoreProducts() => RestoreFromReceipts();
    public override string GetReceipt(StoreProduct product) => ProductPayload.Read<AndroidPayload>(product)?.json ?? "";

    /// <summary>
    /// Null makes the base class fall back to the product's TransactionId.
    /// </summary>
    protected override string? GetAnalyticsTransactionIdInternal(StoreProduct product) =>
        GetReceipt(product) is { Length: > 0 } receipt ? JsonApi.Deserialize<GoogleReceiptLight>(receipt)?.orderID : null;

    private sealed class AndroidPayload
    {
        /// <summary>The purchase as the store wrote it down.</summary>
        public string? json;
    }

    private sealed class GoogleReceiptLight
    {
        public string? orderID;
    }
}
