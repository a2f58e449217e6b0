namespace MAVRO.Platform.Store;

public enum AppStore { GooglePlay, AmazonAppstore, AppleAppStore, Fake }

public enum InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown }

public enum PurchaseFailureReason
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
}

/// <summary>Pending: the transaction stays open, and comes again at the next start, until it is confirmed.</summary>
public enum PurchaseProcessingResult { Complete, Pending }

/// <summary>Sells products for real money. All of it happens on the main thread.</summary>
public interface IStorePackage
{
    /// <summary>May be called again, with other products.</summary>
    void Initialize(AppStore store, IReadOnlyCollection<ProductDefinition> products, IStoreListener listener);
}

/// <summary>Hears from the store, always in a later frame than the call that caused it.</summary>
public interface IStoreListener
{
    void OnInitialized(IStoreController controller);
    void OnInitializeFailed(InitializationFailureReason reason);

    /// <summary>A product is paid for. Also comes for what was bought earlier and never confirmed.</summary>
    PurchaseProcessingResult ProcessPurchase(StoreProduct product);
    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);

    /// <summary>The order stands, the money comes later.</summary>
    void OnDeferredPurchase(StoreProduct product);
}

/// <summary>A store that is ready to sell.</summary>
public interface IStoreController
{
    IReadOnlyCollection<StoreProduct> Products { get; }

    StoreProduct? Find(string id);
    void InitiatePurchase(StoreProduct product);
    void ConfirmPendingPurchase(StoreProduct product);
    bool IsPurchasedProductDeferred(StoreProduct product);

    /// <summary>Has everything that the player owns for good processed again.</summary>
    void RestoreTransactions(Action<bool> done);
}
