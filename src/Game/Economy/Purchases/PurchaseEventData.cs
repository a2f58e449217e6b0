/*
 * Couples a purchase's status with its product and error. The factory methods keep the two in
 * step: success and deferral carry PurchaseError.None, and the others name a reason.
 */
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Purchases;

/// <summary>How a purchase ended.</summary>
public sealed record PurchaseEventData(PurchaseStatus Status, ProductData? Product, PurchaseError Error, Currency? MissingCurrency = null)
{
    public static PurchaseEventData BuildSuccess(ProductData product) => new(PurchaseStatus.Success, product, PurchaseError.None);

    /// <summary>The store will say later whether it was paid.</summary>
    public static PurchaseEventData BuildDeferred(ProductData product) => new(PurchaseStatus.Deferred, product, PurchaseError.None);
    /// <summary>
    /// The product may be null here, for a failure where none can be named.
    /// </summary>
    public static PurchaseEventData BuildFailure(ProductData? product, PurchaseError error) => new(PurchaseStatus.Error, product, error);
    public static PurchaseEventData BuildAlreadyPurchased(ProductData product) => new(PurchaseStatus.AlreadyPurchased, product, PurchaseError.AlreadyPurchased);

    /// <summary>
    /// Of these factories, only this one fills MissingCurrency; elsewhere it stays null.
    /// </summary>
    public static PurchaseEventData BuildInsufficientFunds(ProductData product, Currency missing) =>
        new(PurchaseStatus.InsufficientFunds, product, PurchaseError.InsuffientFunds, missing);
}
