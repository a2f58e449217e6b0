/*
 * Sells through Amazon's store with the purchase flow of the base class, and adds how the receipt
 * is taken out of the store's payload and completed for the backend.
 */
using MAVRO.Backend.Services;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

public sealed class AmazonIAPPurchasesImplementation(Log logger, IAPPurchasesService service) : AbstractIAPPurchasesImplementation(logger, service)
{
    public override IAPProvider Provider => IAPProvider.amazon;
    public override AppStore AppStore => AppStore.AmazonAppstore;

    public override void RestoreProducts() => RestoreFromReceipts();

    /// <summary>With the user whom the receipt itself names.</summary>
    public override string GetReceipt(StoreProduct product)
    {
        // Empty when there is no receipt or no receiptJson inside it; the base class then neither
        // takes a non-consumable for already purchased nor announces an unclaimed payment.
        if (ProductPayload.Read<AmazonPayload>(product) is not { ReceiptJson: { } receipt } payload) return "";
        // The payload names the user beside the receipt, so the id must be copied in before
        // serializing. It replaces whatever the receipt held, even with null.
        receipt.UserId = payload.UserId;
        return JsonApi.Serialize(receipt) ?? "";
    }

    protected override bool IsPurchasedProductDeferred(StoreProduct product) => false;
    protected override string? GetAnalyticsTransactionIdInternal(StoreProduct product) => product.TransactionId;

    private sealed class AmazonPayload
    {
        [SerializedAs("receiptJson")] public AmazonReceiptJson? ReceiptJson;
        [SerializedAs("userId")] public string? UserId;
    }

    private sealed class AmazonReceiptJson
    {
        [SerializedAs("receiptId")] public string? ReceiptId;
        [SerializedAs("sku")] public string? Sku;
        [SerializedAs("itemType")] public string? ItemType;
        [SerializedAs("purchaseDate")] public string? PurchaseDate;
        [SerializedAs("userId")] public string? UserId;
    }
}
