/*
 * Turns the store's failure reasons and the backend's HTTP statuses into shared errors, each with
 * its own code. The purchase implementation picks some of them itself when it refuses a purchase
 * before asking the store, and uses one From overload when the store reports a failure and the
 * other when validation does. After a failed validation, IsFinal decides what becomes of the
 * transaction: a final error closes it with the store, any other leaves it open to come again.
 */
using System.Net;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>What can go wrong with real money. Players tell support the code.</summary>
public static class IAPPurchaseErrors
{
    // From the store, or before it was asked.
    public static readonly PurchaseError Unknown = Make(nameof(Unknown), 2000);
    public static readonly PurchaseError DuplicateTransaction = Make(nameof(DuplicateTransaction), 2001);
    public static readonly PurchaseError PaymentDeclined = Make(nameof(PaymentDeclined), 2002);
    public static readonly PurchaseError ProductNotFoundInStore = Make(nameof(ProductNotFoundInStore), 2003);
    public static readonly PurchaseError PurchasingUnavailable = Make(nameof(PurchasingUnavailable), 2004);
    public static readonly PurchaseError SignatureInvalid = Make(nameof(SignatureInvalid), 2005);
    public static readonly PurchaseError UserCancelled = Make(nameof(UserCancelled), 2006);
    public static readonly PurchaseError ExistingPurchasePending = Make(nameof(ExistingPurchasePending), 2007);
    public static readonly PurchaseError IAPDisabled = Make(nameof(IAPDisabled), 2008);
    /// <summary>
    /// Given when the network is completely offline, which Purchase checks first; NetworkLost is
    /// for a network that is merely unavailable.
    /// </summary>
    public static readonly PurchaseError NetworkDisabled = Make(nameof(NetworkDisabled), 2009);
    public static readonly PurchaseError ProductNotAvailableForPurchase = Make(nameof(ProductNotAvailableForPurchase), 2010);
    public static readonly PurchaseError NetworkLost = Make(nameof(NetworkLost), 2011);

    // From the backend, which checks the receipt.
    public static readonly PurchaseError BadRequest = Make(nameof(BadRequest), 3000);
    /// <summary>
    /// Not final, so the transaction stays open and the same receipt can be checked again later.
    /// </summary>
    public static readonly PurchaseError Unauthorized = Make(nameof(Unauthorized), 3001);
    public static readonly PurchaseError PaymentRequired = Make(nameof(PaymentRequired), 3002);
    public static readonly PurchaseError Forbidden = Make(nameof(Forbidden), 3003);
    public static readonly PurchaseError NotFound = Make(nameof(NotFound), 3004);
    public static readonly PurchaseError InternalServerError = Make(nameof(InternalServerError), 3005);
    public static readonly PurchaseError UnknownValidationError = Make(nameof(UnknownValidationError), 3006);
    /// <summary>
    /// Numbered among the backend's errors, but it comes from the store's side: the fallback for a
    /// failure reason that From doesn't list.
    /// </summary>
    public static readonly PurchaseError Undefined = Make(nameof(Undefined), 3007);
    public static readonly PurchaseError Conflict = Make(nameof(Conflict), 3008);

    public static PurchaseError From(PurchaseFailureReason reason) => reason switch
    {
        PurchaseFailureReason.PurchasingUnavailable => PurchasingUnavailable,
        PurchaseFailureReason.ExistingPurchasePending => ExistingPurchasePending,
        PurchaseFailureReason.ProductUnavailable => ProductNotFoundInStore,
        PurchaseFailureReason.SignatureInvalid => SignatureInvalid,
        PurchaseFailureReason.UserCancelled => UserCancelled,
        PurchaseFailureReason.PaymentDeclined => PaymentDeclined,
        PurchaseFailureReason.DuplicateTransaction => DuplicateTransaction,
        PurchaseFailureReason.Unknown => Unknown,
        _ => Undefined
    };

    /// <summary>
    /// The named statuses must stand before the range, which would otherwise take them. What is
    /// left splits at 500: 429 becomes UnknownValidationError, 503 becomes InternalServerError.
    /// Neither is final, so a busy or broken backend doesn't cost the player the purchase.
    /// </summary>
    public static PurchaseError From(HttpStatusCode status) => status switch
    {
        HttpStatusCode.BadRequest => BadRequest,
        HttpStatusCode.Unauthorized => Unauthorized,
        HttpStatusCode.PaymentRequired => PaymentRequired,
        HttpStatusCode.Forbidden => Forbidden,
        HttpStatusCode.NotFound => NotFound,
        HttpStatusCode.Conflict => Conflict,
        < HttpStatusCode.InternalServerError => UnknownValidationError,
        _ => InternalServerError
    };

    /// <summary>The receipt itself is no good, and won't become better.</summary>
    public static bool IsFinal(PurchaseError error) => error == BadRequest || error == PaymentRequired || error == Forbidden || error == NotFound || error == Conflict;

    /// <summary>
    /// The two shared PurchaseError values are the same for all, so name and code alone tell the
    /// errors apart.
    /// </summary>
    private static PurchaseError Make(string name, int code) => new(name, PurchaseError.Failed, PurchaseError.TryLater, code);
}
