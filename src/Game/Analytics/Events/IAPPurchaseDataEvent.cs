/*
 * Reports how a real-money purchase ended. The caller picks the method that fits the outcome, and
 * it passes a status to the private Configure, which rebuilds the parameters. Details come from
 * two places: the store's product inside the result gives currency and price, and the game's own
 * product gives id, type and sale. Either may be missing, and then its parameters are left out
 * rather than sent as null.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Shop;
using MAVRO.Platform.Store;

namespace MAVRO.Analytics.Events;

/// <summary>What became of a purchase. The numbers are sent.</summary>
public enum IAPPurchaseDataEventStatus
{
    /// <summary>
    /// The numbers follow the order, from 0 for CannotValidate to 8 for SystemNotAvailable. A
    /// member put in between would shift the later ones and change the meaning of numbers already
    /// reported, so new ones belong at the end.
    /// </summary>
    CannotValidate, TransactionValidated, TransactionNotValidated, TransactionCancelledByUser, TransactionCancelledBySystem,
    PurchaseAlreadyCompleted, PurchaseDeferred, PurchaseDeferredClaimed, SystemNotAvailable
}

/// <summary>A purchase for real money, and what became of it.</summary>
public sealed class IAPPurchaseDataEvent() : AnalyticsDataEvent("transaction")
{
    private const string TransactionStatus = "transaction_status", TransactionId = "transaction_id", InternalErrorCode = "internal_error_code",
        Currency = "currency", ValueLocal = "value_local", ProductId = "product_id", ProductType = "product_type",
        SalesId = "sales_id", SalesType = "sales_type";

    public IAPPurchaseDataEvent AsNonPossibleToValidate(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.CannotValidate, product, result);
    public IAPPurchaseDataEvent AsValid(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.TransactionValidated, product, result);
    public IAPPurchaseDataEvent AsValidationFailed(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.TransactionNotValidated, product, result);
    public IAPPurchaseDataEvent AsAlreadyCompleted(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.PurchaseAlreadyCompleted, product, result);
    public IAPPurchaseDataEvent AsDeferredPurchase(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.PurchaseDeferred, product, result);
    public IAPPurchaseDataEvent AsDeferredPurchaseClaimed(ProductData? product, IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.PurchaseDeferredClaimed, product, result);
    /// <summary>
    /// Drops the product on both sides, so neither currency and price nor id and type are added.
    /// The with expression changes a copy and leaves the caller's result as it was.
    /// </summary>
    public IAPPurchaseDataEvent AsSystemNotAvailable(IAPPurchaseResult result) => Configure(IAPPurchaseDataEventStatus.SystemNotAvailable, null, result with { Product = null });

    public IAPPurchaseDataEvent AsFailure(ProductData? product, IAPPurchaseResult result)
    {
        // A cancellation by the user gives status 3, and another error gives 4, even if it wasn't
        // a cancellation in the strict sense.
        var status = result.Error == IAPPurchaseErrors.UserCancelled
            ? IAPPurchaseDataEventStatus.TransactionCancelledByUser
            : IAPPurchaseDataEventStatus.TransactionCancelledBySystem;
        return Configure(status, product, result);
    }

    /// <summary>
    /// Currency, price and the sale's details are optional because Configure adds them only when
    /// their source is there.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(TransactionStatus)
        .Add<string>(TransactionId, isMandatory: false, mayBeNull: true)
        .Add<int>(InternalErrorCode, isMandatory: false, mayBeNull: true)
        .Add<string>(Currency, isMandatory: false, mayBeNull: true)
        .Add<double>(ValueLocal, isMandatory: false, mayBeNull: true)
        .AddMandatoryNonNull<string>(ProductId)
        .AddMandatoryNonNull<string>(ProductType)
        .Add<string>(SalesId, isMandatory: false, mayBeNull: true)
        .Add<string>(SalesType, isMandatory: false, mayBeNull: true);

    private IAPPurchaseDataEvent Configure(IAPPurchaseDataEventStatus status, ProductData? product, IAPPurchaseResult result)
    {
        Clear();
        AddParameter(TransactionStatus, (int)status);
        // An empty id is treated like a missing one, so the parameter is absent and not blank.
        if (!string.IsNullOrEmpty(result.AnalyticsTransactionId)) AddParameter(TransactionId, result.AnalyticsTransactionId);
        // Sent for successful purchases too: without an error the code is -1.
        AddParameter(InternalErrorCode, result.Error?.ErrorInternalCode ?? -1);
        // The type of the argument picks the right Add: the store's product here, the game's
        // product on the next line.
        if (result.Product is { } store) Add(store);
        if (product != null) Add(product);
        return this;
    }

    private void Add(StoreProduct store)
    {
        AddParameter(Currency, store.Metadata.IsoCurrencyCode);
        // The price is in the currency named just before it, so amounts from different stores
        // can't be added up without that code.
        AddParameter(ValueLocal, store.Metadata.LocalizedPrice);
    }

    private void Add(ProductData product)
    {
        AddParameter(ProductId, product.Id);
        // The shop's own type name, not the analytics type that currency_spent uses. A Character
        // product is "Character" here, whether or not its outfit is the default.
        AddParameter(ProductType, product.ProductType.ToString());
        // The sale's id is added only during a sale, but the sales type goes out either way:
        // without a sale it is "NoDiscount".
        if (product.ProductSalesInfo is { } sale) AddParameter(SalesId, sale.SaleTimeSlotID);
        AddParameter(SalesType, (product.ProductSalesInfo?.DiscountType ?? DiscountType.NoDiscount).ToString());
    }
}
