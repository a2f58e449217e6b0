using MAVRO.Analytics.Attribution;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>
/// What buying is like in any store: one purchase at a time, then the backend checks the receipt, then the player gets what
/// was paid for, then the store hears that all is done. Until then the transaction stays open with the store and comes again
/// at the next start.
/// </summary>
public abstract partial class AbstractIAPPurchasesImplementation(Log logger, IAPPurchasesService service) : IStoreListener
{
    private readonly Analytics.Events.IAPPurchaseDataEvent _event = new();

    /// <summary>Transactions that somebody is working on.</summary>
    private readonly HashSet<string> _inHand = [];
    private IStoreController? _controller;
    private TaskCompletionSource<IAPPurchaseResult>? _pending;
    private string? _requested;

    public event Action? OnProductsFetched;
    public event Action<List<StoreProduct>>? OnProductsRestored;

    /// <summary>None where there is no store.</summary>
    public IStorePackage? Package { get; set; }
    public abstract IAPProvider Provider { get; }
    public abstract AppStore AppStore { get; }
    public virtual bool CanMakePayments => Package != null;

    protected InitializationState State { get; set; }
    protected List<StoreProduct> RestoredProducts { get; } = [];
    protected IReadOnlyList<ProductDefinition> Definitions { get; private set; } = [];

    public InitializationState GetState() => State;

    /// <summary>Has the store get ready to sell these.</summary>
    public void FetchProducts(IReadOnlyCollection<IAPPurchase> products)
    {
        if (State == InitializationState.InProgress || !CanMakePayments) return;
        State = InitializationState.InProgress;
        Definitions = [.. products.Select(product => new ProductDefinition(product.Id, product.Type switch
        {
            IAPType.Subscription => Platform.Store.ProductType.Subscription,
            IAPType.NonConsumable => Platform.Store.ProductType.NonConsumable,
            _ => Platform.Store.ProductType.Consumable
        }))];
        ReadDeferredStoredData();
        InitializePurchasing();
    }

    /// <summary>Once more, if it went wrong.</summary>
    public void AttempToFetchIfNeeded(IReadOnlyCollection<IAPPurchase> products)
    {
        if (State == InitializationState.Failed) FetchProducts(products);
    }

    /// <summary>None until the store is ready, and for what it doesn't sell.</summary>
    public virtual StoreProduct? GetProduct(string id) =>
        State == InitializationState.Success && _controller?.Find(id) is { IsAvailableToPurchase: true } product ? product : null;

    public virtual bool IsProductAvailableToPurchase(string id) => GetProduct(id) != null;

    /// <summary>Never fails with an exception. One at a time.</summary>
    public Task<IAPPurchaseResult> Purchase(string? rawId)
    {
        if (string.IsNullOrEmpty(rawId)) return Refuse(IAPPurchaseErrors.ProductNotFoundInStore);
        if (!CanMakePayments) return Refuse(IAPPurchaseErrors.IAPDisabled);
        if (AppCore.Network.IsCompletelyOffline) return Refuse(IAPPurchaseErrors.NetworkDisabled);
        if (!AppCore.Network.IsAvailable) return Refuse(IAPPurchaseErrors.NetworkLost);
        if (State != InitializationState.Success) return Refuse(IAPPurchaseErrors.PurchasingUnavailable);
        var id = ConvertIAPId(rawId);
        if (GetProduct(id) is not { } product) return Refuse(IAPPurchaseErrors.ProductNotFoundInStore);
        if (!IsProductAvailableToPurchase(id)) return Refuse(IAPPurchaseErrors.ProductNotAvailableForPurchase);
        if (product.Definition.Type == Platform.Store.ProductType.NonConsumable && GetReceipt(product).Length > 0)
            return Task.FromResult(Describe(PurchaseStatus.AlreadyPurchased, product));
        if (_pending != null) return Refuse(IAPPurchaseErrors.ExistingPurchasePending);
        (_pending, _requested) = (new(), id);
        var answer = _pending.Task;
        InitiatePurchase(product);
        return answer;

        static Task<IAPPurchaseResult> Refuse(PurchaseError error) => Task.FromResult(new IAPPurchaseResult(PurchaseStatus.Error, error));
    }

    /// <summary>
    /// Has the receipt checked, gives the player what was paid for, and only then tells the store that all is done.
    /// Whatever goes wrong on the way, the transaction stays open and comes again.
    /// </summary>
    /// <param name="grant">Done once the player has it and it has been saved.</param>
    public async Task<IAPValidateResponse> Deliver(IAPPurchaseResult paid, Func<Task<bool>> grant)
    {
        _inHand.Add(KeyOf(paid.Product!));
        var response = await Validate(paid);
        if (!response.IsSuccess) return response;
        var isGranted = false;
        try { isGranted = await grant(); }
        finally
        {
            if (isGranted) Consume(paid);
            else LeaveOpen(paid.Product!);
        }
        return response;
    }

    /// <summary>Tells the store that all is done.</summary>
    public void Consume(IAPPurchaseResult result)
    {
        if (result.Product == null) return;
        Forget(result.Product);
        Consume(result.Product);
    }

    /// <summary>
    /// Has the backend check the receipt. A receipt that is no good is done with; if nobody could say, the transaction stays open and comes again.
    /// </summary>
    public async Task<IAPValidateResponse> Validate(IAPPurchaseResult result)
    {
        var (store, product) = (result.Product!, GetProductDataByIAPId(result.Product!.Definition.Id));
        IAPValidateResponse response;
        try { response = await ExecuteValidation(GetValidateRequest(result)); }
        catch
        {
            LeaveOpen(store);
            throw;
        }
        if (response.IsSuccess)
        {
            AppManagers.Analytics.Configure(isEnabled: true, AppManagers.Analytics.GetSample(), isConverted: true);
            AppManagers.Analytics.LogEvent(_event.AsValid(product, result));
            UserAttributionManager.Instance.TrackIAP(store.Metadata.LocalizedPrice, store.Metadata.IsoCurrencyCode);
            return response;
        }
        response.PurchaseError = IAPPurchaseErrors.From(response.StatusCode);
        if (response.PurchaseError == IAPPurchaseErrors.InternalServerError) AppManagers.Analytics.LogEvent(_event.AsNonPossibleToValidate(product, result));
        if (IAPPurchaseErrors.IsFinal(response.PurchaseError)) Consume(result);
        else LeaveOpen(store);
        return response;
    }

    /// <summary>None if the game data sells nothing by that id.</summary>
    public ProductData? GetProductDataByIAPId(string iapId)
    {
        return GameDataManager.Instance.Products?.Products.Values.FirstOrDefault(IsSoldAs);

        bool IsSoldAs(ProductData product) =>
            product.Cost?.IAPId is { Length: > 0 } id && ConvertIAPId(id).Equals(iapId, StringComparison.OrdinalIgnoreCase);
    }

    public string? GetAnalyticsTransactionId(StoreProduct? product)
    {
        if (product is not { HasReceipt: true }) return null;
        try { return GetAnalyticsTransactionIdInternal(product) is { Length: > 0 } id ? id : product.TransactionId; }
        catch (Exception e)
        {
            logger.Warning($"The receipt of {product.Definition.Id} can't be read: {e.Message}");
            return product.TransactionId;
        }
    }

    /// <summary>As the store names its products.</summary>
    public virtual string ConvertIAPId(string rawId) => rawId;

    /// <summary>Asks for what the player owns for good.</summary>
    public abstract void RestoreProducts();

    /// <summary>What the backend can check. Empty if there is none.</summary>
    public abstract string GetReceipt(StoreProduct product);

    public void OnInitialized(IStoreController controller)
    {
        (_controller, State) = (controller, InitializationState.Success);
        NotifyProductsFetched();
    }

    public void OnInitializeFailed(InitializationFailureReason reason)
    {
        logger.Warning($"The store isn't ready: {reason}");
        State = InitializationState.Failed;
    }

    public PurchaseProcessingResult ProcessPurchase(StoreProduct product)
    {
        logger.Info("Process: " + product.Definition.Id);
        if (_requested != product.Definition.Id && !ProcessInternal(product)) return PurchaseProcessingResult.Complete;
        if (_inHand.Contains(KeyOf(product))) return PurchaseProcessingResult.Pending;
        if (_requested == product.Definition.Id)
        {
            _inHand.Add(KeyOf(product));
            Answer(Describe(PurchaseStatus.Success, product));
        }
        else if (AppManagers.Profiles.Current?.Shop.HasGranted(product.TransactionId) == true) _ = FinishGranted(product);
        else if (!IsPurchasedProductDeferred(product) && GetReceipt(product).Length > 0)
            Arrive(product); // paid for, and nobody waits for it: the game was closed too early, or the money took its time
        return PurchaseProcessingResult.Pending;
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        logger.Info("Failed: " + product.Definition.Id);
        if (_requested == product.Definition.Id) Answer(Describe(PurchaseStatus.Error, product) with { Error = IAPPurchaseErrors.From(reason) });
        RemoveDeferredStoredData(GetTransactionId(product));
    }

    public void OnDeferredPurchase(StoreProduct product)
    {
        logger.Info("Deferred: " + product.Definition.Id);
        if (_requested == product.Definition.Id) Answer(Describe(PurchaseStatus.Deferred, product));
        AddDeferredStoredData(GetTransactionId(product));
    }

    protected virtual void InitializePurchasing() => Package!.Initialize(AppStore, Definitions, this);
    protected virtual void InitiatePurchase(StoreProduct product) => _controller!.InitiatePurchase(product);
    protected virtual void Consume(StoreProduct product) => _controller?.ConfirmPendingPurchase(product);
    protected virtual bool IsPurchasedProductDeferred(StoreProduct product) => _controller?.IsPurchasedProductDeferred(product) == true;
    protected virtual Task<IAPValidateResponse> ExecuteValidation(IAPValidateRequest request) => service.ValidateIAPPurchase(request);

    protected virtual IAPValidateRequest GetValidateRequest(IAPPurchaseResult result) => new()
    {
        Provider = Provider,
        ProductId = result.Product!.Definition.Id,
        Receipt = GetReceipt(result.Product),
        Type = result.Product.Definition.Type == Platform.Store.ProductType.Subscription ? "subscription" : "consumable"
    };

    /// <returns>False if nobody is to hear of it.</returns>
    protected virtual bool ProcessInternal(StoreProduct product) => true;
    protected virtual string? GetTransactionId(StoreProduct product) => product.TransactionId;
    protected abstract string? GetAnalyticsTransactionIdInternal(StoreProduct product);

    protected void NotifyProductsFetched() => OnProductsFetched.Raise();
    protected void NotifyProductsRestored() => OnProductsRestored.Raise(RestoredProducts);

    /// <summary>Those of the store that the player has a receipt for.</summary>
    protected void RestoreFromReceipts()
    {
        RestoredProducts.Clear();
        if (State == InitializationState.Success)
            RestoredProducts.AddRange(_controller!.Products.Where(product => product is { Definition.Type: Platform.Store.ProductType.NonConsumable, HasReceipt: true }));
        NotifyProductsRestored();
    }

    /// <summary>Has the store itself look.</summary>
    protected void RestoreFromStore(Action<bool> done) => _controller!.RestoreTransactions(done);

    private string KeyOf(StoreProduct product) => $"{product.Definition.Id} {GetTransactionId(product)}";
    private IAPPurchaseResult Describe(PurchaseStatus status, StoreProduct product) => new(status, Product: product, AnalyticsTransactionId: GetAnalyticsTransactionId(product));

    private void Answer(IAPPurchaseResult result)
    {
        var pending = _pending;
        (_pending, _requested) = (null, null);
        pending?.TrySetResult(result);
    }
}
