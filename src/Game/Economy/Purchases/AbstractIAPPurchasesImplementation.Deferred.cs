using System.Text;
using MAVRO.App;
using MAVRO.Backend.Services;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>Payments that took their time, and those that the game didn't see through.</summary>
public abstract partial class AbstractIAPPurchasesImplementation
{
    private const string DeferredFileName = "deferred_iap.json";

    private readonly FileStorage _deferredStorage = new(Path.Combine(AppFolders.Persistent, "iap_deferred_data"), logger);
    private readonly List<StoreProduct> _deferredProducts = [];
    private DeferredPaymentsData _deferredData = new();

    public event Action<StoreProduct>? OnDeferredProductArrived;

    /// <summary>Something has been paid for that the player hasn't got yet.</summary>
    public bool HasAnyDeferredPurchase => _deferredProducts.Count > 0;
    public IReadOnlyList<StoreProduct> DeferredProducts => _deferredProducts;

    /// <summary>Hands over what has arrived, one by one.</summary>
    /// <param name="grant">As for <see cref="Deliver"/>.</param>
    /// <returns>What the player has now.</returns>
    public async Task<IAPPurchaseResult[]> ConsumeDeferredPurchases(Func<IAPPurchaseResult, Task<bool>> grant)
    {
        var claimed = new List<IAPPurchaseResult>();
        foreach (var product in _deferredProducts.ToArray())
        {
            var (result, isClaimed) = (Describe(PurchaseStatus.Success, product), false);
            try { await Deliver(result, async () => isClaimed = await grant(result)); }
            catch (Exception e) { CrashReportWrapper.LogVantorException($"Could not hand over {product.Definition.Id}", e); } // the others may still be good
            if (isClaimed) claimed.Add(result);
        }
        return [.. claimed];
    }

    /// <summary>Asks the backend about what has arrived. What is no good won't be offered any more.</summary>
    public Task<IAPValidateResponse[]> ValidateDeferredPurchases() =>
        Task.WhenAll(_deferredProducts.ToArray().Select(product => Validate(Describe(PurchaseStatus.Deferred, product))));

    protected void ReadDeferredStoredData()
    {
        try
        {
            _deferredData = new();
            if (!_deferredStorage.Exists(DeferredFileName)) return;
            using var text = new StreamReader(_deferredStorage.ReadStream(DeferredFileName));
            _deferredData = JsonApi.Deserialize<DeferredPaymentsData>(text.ReadToEnd()) ?? new();
        }
        catch (Exception e) { logger.Error($"DeferredData failed to load - {e}"); }
        _deferredData.ClearExpired();
    }

    protected void AddDeferredStoredData(string? id)
    {
        if (string.IsNullOrEmpty(id)) return;
        _deferredData.Add(id);
        WriteDeferredStoredData();
    }

    private void RemoveDeferredStoredData(string? id)
    {
        if (_deferredData.Remove(id)) WriteDeferredStoredData();
    }

    private void WriteDeferredStoredData()
    {
        try { _deferredStorage.WriteTransactional(DeferredFileName, new MemoryStream(Encoding.UTF8.GetBytes(JsonApi.Serialize(_deferredData)!))); }
        catch (Exception e) { logger.Error($"DeferredData failed to write - {e}"); }
    }

    /// <summary>The player may claim it.</summary>
    private void Arrive(StoreProduct product)
    {
        _deferredProducts.RemoveAll(known => KeyOf(known) == KeyOf(product)); // the store made a new one of it
        _deferredProducts.Add(product);
        OnDeferredProductArrived.Raise(product);
    }

    /// <summary>The player has it: only the store never heard so.</summary>
    private async Task FinishGranted(StoreProduct product)
    {
        _inHand.Add(KeyOf(product));
        if (await AppManagers.Profiles.WhenSaved()) Consume(Describe(PurchaseStatus.Success, product));
        else LeaveOpen(product);
    }

    /// <summary>Nobody could say whether it is good, or it can't be given now. It stays in reach, and comes again at the next start.</summary>
    private void LeaveOpen(StoreProduct product)
    {
        _inHand.Remove(KeyOf(product));
        AddDeferredStoredData(GetTransactionId(product));
    }

    private void Forget(StoreProduct product)
    {
        _inHand.Remove(KeyOf(product));
        _deferredProducts.RemoveAll(known => KeyOf(known) == KeyOf(product));
        RemoveDeferredStoredData(GetTransactionId(product));
    }
}
