/*
 * Plays the part of a store, with delays and failures taken from the settings. OpenIfWanted hands
 * an instance to the purchase manager; after that the overrides start Open, Sell and
 * ExecuteValidation, which wait and then report success or failure through the base class.
 * Products can be had only once State is Success, so Open sets that before it delivers deferred
 * purchases.
 */
using System.Net;
using MAVRO.App;
using MAVRO.Backend.Services;
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Economy.Purchases;
using MAVRO.Platform.Store;

namespace MAVRO.DevTools.FakeStore;

/// <summary>Sells everything for nothing, and fails when asked to: <see cref="DebugIAPSettings"/>. The game takes the same way as with a real store.</summary>
public sealed class DebugIAPPurchasesImplementation(Log logger, IAPPurchasesService service) : AbstractIAPPurchasesImplementation(logger, service)
{
    private const string Receipt = "fake_receipt";
    private readonly Dictionary<string, StoreProduct> _products = [];

    public override IAPProvider Provider => IAPProvider.none;
    public override AppStore AppStore => AppStore.Fake;
    public override bool CanMakePayments => true;

    /// <summary>
    /// Read afresh at each use, so edited settings apply from the next step on. Methods keep one
    /// copy in a local, so that a step doesn't change its mind while it waits.
    /// </summary>
    private static DebugIAPSettings Wishes => Settings.Fetch<DebugIAPSettings>(fresh: true);

    /// <summary>To call before the managers are initialised.</summary>
    public static void OpenIfWanted()
    {
        if (Settings.Manager.Has<DebugIAPSettings>()) AppManagers.IAP.Use(new DebugIAPPurchasesImplementation(IAPPurchasesManager.MakeLog(), new()));
    }

    public void Debug_FailedInitialization() => OnInitializeFailed(InitializationFailureReason.PurchasingUnavailable);

    public void Debug_Initialization()
    {
        // State comes first, because GetProduct returns null until it is Success, and listeners
        // may ask for products as soon as they are notified.
        State = InitializationState.Success;
        NotifyProductsFetched();
    }

    /// <summary>It sells whatever is asked for.</summary>
    public override StoreProduct? GetProduct(string id) =>
        State == InitializationState.Success ? _products.GetValueOrDefault(id) ?? Make(new(id, ProductType.Consumable)) : null;

    public override string ConvertIAPId(string rawId) => rawId.ToLowerInvariant();
    public override string GetReceipt(StoreProduct product) => Receipt;

    public override void RestoreProducts()
    {
        var wishes = Wishes;
        // Without this, products of an earlier restore would be listed again.
        RestoredProducts.Clear();
        var isDefined = wishes.RestoreType == DebugIAPRestoreType.Defined;
        var bought = isDefined ? AppManagers.IAP.GetIAPPProducts(wishes.IAPsToRestore) : AppManagers.IAP.GetIAPPProducts();
        // Before initialisation has succeeded GetProduct gives null for each, OfType drops them,
        // and the restore reports an empty list.
        RestoredProducts.AddRange(bought.Select(purchase => GetProduct(purchase.Id)).OfType<StoreProduct>());
        NotifyProductsRestored();
    }

    /// <summary>
    /// The task isn't awaited: the caller goes on at once and hears the outcome through the base
    /// class's callbacks.
    /// </summary>
    protected override void InitializePurchasing() => Open().LetGo();
    protected override void InitiatePurchase(StoreProduct product) => Sell(product).LetGo();

    private async Task Open()
    {
        // With the same id twice the first definition stays. Ids that aren't defined here are made
        // up by GetProduct on each call, as consumables, and aren't kept.
        foreach (var definition in Definitions) _products.TryAdd(definition.Id, Make(definition));
        var wishes = Wishes;
        await Wait(wishes.InitializationDelay);
        if (wishes.TriggerInitializationFailure)
        {
            OnInitializeFailed(wishes.InitializationFailureReason);
            return;
        }
        Debug_Initialization();
        if (!wishes.Deferred) return;
        // These stand for purchases that were paid for while the game was closed, so they arrive
        // right after initialisation, without a call to Sell. With no ids listed nothing arrives.
        foreach (var product in (wishes.DeferredIAPIds ?? []).Select(GetProduct).OfType<StoreProduct>())
        {
            AddDeferredStoredData(product.Definition.Id);
            ProcessPurchase(product);
        }
    }

    private async Task Sell(StoreProduct product)
    {
        var wishes = Wishes;
        await Wait(wishes.PurchaseDelay);
        if (wishes.TriggerPurchaseFailure)
        {
            OnPurchaseFailed(product, wishes.PurchaseFailureReason);
            return;
        }
        // A deferred purchase is announced first and completed later: with both delays at 1,
        // OnDeferredPurchase comes after one second and ProcessPurchase after two.
        if (wishes.Deferred)
        {
            OnDeferredPurchase(product);
            await Wait(wishes.DeferredDelay);
        }
        ProcessPurchase(product);
    }

    protected override async Task<IAPValidateResponse> ExecuteValidation(IAPValidateRequest request)
    {
        var wishes = Wishes;
        await Wait(wishes.ValidationDelay);
        // The failure code is used only when a failure is asked for, so setting the code alone
        // changes nothing.
        return new()
        {
            ProductId = request.ProductId,
            IsSuccess = !wishes.TriggerValidateFailure,
            StatusCode = wishes.TriggerValidateFailure ? wishes.ValidationFailureCode : HttpStatusCode.Accepted
        };
    }

    protected override void Consume(StoreProduct product) { }
    protected override bool IsPurchasedProductDeferred(StoreProduct product) => false;
    protected override string GetTransactionId(StoreProduct product) => "fake_transaction_id";
    protected override string GetAnalyticsTransactionIdInternal(StoreProduct product) => "fake_analytics_transaction_id";

    /// <summary>
    /// Zero goes on without waiting; a negative number of seconds makes Task.Delay throw.
    /// </summary>
    private static Task Wait(int seconds) => Task.Delay(TimeSpan.FromSeconds(seconds));
    private static StoreProduct Make(ProductDefinition definition) => new(definition, new("0.00", "Debug Title", "Debug Description", "XTS", 0)) { Receipt = Receipt };
}
