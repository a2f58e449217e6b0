/*
 * Sells products without a real store. Initialize, purchases and restores put their outcomes into
 * one queue, and Run takes them out in the Updates step, so the listener hears them in the order
 * they were queued. A purchase lies in Preferences under an Open key until it is confirmed; then
 * that key goes, and anything but a consumable gets an Owned key instead. Make reads both keys, so
 * the next Initialize brings receipts back and has open purchases processed again.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using MAVRO.Engine;
using MAVRO.Engine.Device;
using MAVRO.Platform.Overlay;

namespace MAVRO.Platform.Store;

/// <summary>Stands in for a store: it asks before each purchase and says that no money is taken. It remembers what was bought and what was not yet confirmed, like a real one.</summary>
public sealed class LocalStore : IStorePackage, IStoreController
{
    /// <summary>The code for tests, which no money has.</summary>
    private const string Currency = "XTS", Prefix = "LocalStore.";

    /// <summary>
    /// Empty until the notice queued by Initialize has run; until then Find returns null. A further
    /// Initialize replaces the StoreProduct objects.
    /// </summary>
    private readonly Dictionary<string, StoreProduct> _products = [];

    /// <summary>The transaction of each product that was paid for.</summary>
    private readonly ConcurrentDictionary<string, string> _paid = [];
    private readonly Queue<Action> _notices = [];
    private readonly Preferences _memory;
    private readonly LocalOverlay _overlay;
    private AppStore _kind;
    private IStoreListener _listener = null!;

    public LocalStore(Stage stage)
    {
        (_memory, _overlay) = (stage.Part<Preferences>(), stage.Part<LocalOverlay>());
        stage.Join(FrameStep.Updates, Run);
    }

    /// <summary>What a product would cost, by its id.</summary>
    public Func<string, decimal> PriceOf { get; set; } = static _ => 0.99m;

    /// <summary>What a product is called, by its id.</summary>
    public Func<string, string> TitleOf { get; set; } = static id => id;

    public IReadOnlyCollection<StoreProduct> Products => _products.Values;

    public void Initialize(AppStore store, IReadOnlyCollection<ProductDefinition> products, IStoreListener listener)
    {
        (_kind, _listener) = (store, listener);
        _notices.Enqueue(() =>
        {
            _products.Clear();
            foreach (var definition in products) _products[definition.Id] = Make(definition);
            if (products.Count == 0) listener.OnInitializeFailed(InitializationFailureReason.NoProductsAvailable);
            else listener.OnInitialized(this);
            // Queued behind the call to OnInitialized, so the listener has its controller before
            // the first open purchase reaches ProcessPurchase.
            foreach (var product in _products.Values.Where(IsOpen)) _notices.Enqueue(() => Process(product));
        });
    }

    public StoreProduct? Find(string id) => _products.GetValueOrDefault(id);

    public async void InitiatePurchase(StoreProduct product)
    {
        // A product has one Open key, so a second purchase before the confirmation would overwrite
        // the first transaction.
        if (IsOpen(product))
        {
            _notices.Enqueue(() => _listener.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending));
            return;
        }
        var offer = _overlay.Translate("{0} for {1}. This is a stand-in for a store: no money is taken.");
        var text = string.Format(CultureInfo.InvariantCulture, offer, product.Metadata.LocalizedTitle, product.Metadata.LocalizedPriceString);
        var answer = await _overlay.Ask("Test purchase", text, "Buy", "Cancel");
        _notices.Enqueue(() =>
        {
            // 0 is the first button, Buy; every other answer counts as cancelled.
            if (answer == 0) Buy(product);
            else _listener.OnPurchaseFailed(product, PurchaseFailureReason.UserCancelled);
        });
    }

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        // Without an Open key there is nothing to confirm. This also ends the call for a restored
        // product that was confirmed long ago.
        if (!IsOpen(product)) return;
        _memory.Delete(OpenKey(product));
        // A consumable is used up by its confirmation: the receipt goes, and Knows denies the
        // transaction from then on.
        if (product.Definition.Type == ProductType.Consumable)
        {
            (product.TransactionId, product.Receipt) = (null, null);
            _paid.TryRemove(product.Definition.Id, out _);
        }
        else _memory.Set(OwnedKey(product), product.TransactionId!);
        // Saved once, after both changes, so this method never saves a state in which the Open key
        // is gone and the Owned key not yet there.
        _memory.Save();
    }

    public bool IsPurchasedProductDeferred(StoreProduct product) => false;

    public void RestoreTransactions(Action<bool> done)
    {
        foreach (var product in _products.Values)
            if (product.Definition.Type != ProductType.Consumable && product.HasReceipt) _notices.Enqueue(() => Process(product));
        // Queued last, so done is heard after the restored products have been processed.
        _notices.Enqueue(() => done(true));
    }

    /// <summary>Whether a purchase was really made here: what a backend asks the store about a receipt. Any thread may ask.</summary>
    public bool Knows(string productId, string transactionId) => _paid.TryGetValue(productId, out var known) && known == transactionId;

    /// <summary>
    /// The product "gems" gives LocalStore.Open.gems, and LocalStore.Owned.gems once it is
    /// confirmed.
    /// </summary>
    private static string OpenKey(StoreProduct product) => $"{Prefix}Open.{product.Definition.Id}";
    private static string OwnedKey(StoreProduct product) => $"{Prefix}Owned.{product.Definition.Id}";

    private bool IsOpen(StoreProduct product) => _memory.Has(OpenKey(product));

    private void Run()
    {
        // One notice a frame: three that wait take three frames. What a notice queues itself goes
        // behind those already waiting.
        if (_notices.TryDequeue(out var notice)) notice();
    }

    private StoreProduct Make(ProductDefinition definition)
    {
        var price = PriceOf(definition.Id);
        // The default price reads 0.99 XTS, or 0,99 XTS in a culture with a decimal comma.
        var shown = price.ToString("0.00", CultureInfo.CurrentCulture) + " " + Currency;
        var product = new StoreProduct(definition, new(shown, TitleOf(definition.Id), "", Currency, price));
        // The open transaction goes before the owned one, so an unconfirmed purchase comes back
        // with its own receipt.
        var transaction = _memory.GetText(OpenKey(product), _memory.GetText(OwnedKey(product)));
        if (transaction != "") AddReceipt(product, transaction);
        return product;
    }

    private void Buy(StoreProduct product)
    {
        var transaction = $"local-{Guid.NewGuid():N}";
        _memory.Set(OpenKey(product), transaction);
        _memory.Save(); // paid is paid, even if the program ends here
        AddReceipt(product, transaction);
        Process(product);
    }

    private void Process(StoreProduct product)
    {
        // After Pending the Open key stays, which is what brings the product back at the next
        // Initialize.
        if (_listener.ProcessPurchase(product) == PurchaseProcessingResult.Complete) ConfirmPendingPurchase(product);
    }

    private void AddReceipt(StoreProduct product, string transaction)
    {
        product.TransactionId = _paid[product.Definition.Id] = transaction;
        var purchase = JsonSerializer.Serialize(new { orderId = transaction, productId = product.Definition.Id });
        // For GooglePlay the purchase is wrapped once more, as a text in the field json. With the
        // outer receipt that makes three layers of JSON to parse one after the other; the other
        // stores have two.
        var payload = _kind == AppStore.GooglePlay ? JsonSerializer.Serialize(new { json = purchase }) : purchase;
        product.Receipt = JsonSerializer.Serialize(new { Store = _kind.ToString(), TransactionID = transaction, Payload = payload });
    }
}
