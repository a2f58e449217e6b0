using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Platform;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>
/// Buys for real money, where there is a store. The game as it is shipped has none; a developer's build can open the one in
/// <c>DevTools/FakeStore</c>.
/// </summary>
public class IAPPurchasesManager
{
    private const string LegacyDoubleCoinsIAPId = "com.drakko.vantors.doublecoins";
    private const string LegacyDoubleCoinsDiscountIAPId = "com.drakko.vantors.doublecoinsdiscount";
    private const string CurrentDoubleCoinsIAPId = "com.drakko.vantorzolters.doublecoins";

    /// <summary>Old bundles that are no longer known: nobody is told that they are missing.</summary>
    private static readonly string[] LegacyNonSupportedIAPIds =
        ["quorbi_starter_pack_01", "quorbi_starter_pack_02", "quorbi_holiday_pack_01", "quorbi_holiday_pack_02", "quorbi_crew_pack_01", "quorbi_crew_pack_02"];

    private List<IAPPurchase>? _registered;

    public IAPPurchasesManager() => Use(new GoogleIAPPurchasesImplementation(MakeLog(), new()));

    public AbstractIAPPurchasesImplementation Implementation { get; private set; } = null!;

    /// <summary>There is a store. Without one, nobody is shown what it would sell.</summary>
    public bool CanMakePayments => Implementation.CanMakePayments;

    /// <summary>The store has told its prices.</summary>
    public ListenerList<Action> OnProductsFetched { get; } = new();

    /// <summary>The player has what the store knew of. Also if that was nothing.</summary>
    public ListenerList<Action<RestoreProductsEventData>> OnProductsRestored { get; } = new();

    /// <summary>A payment that took its time is there, and can be claimed.</summary>
    public ListenerList<Action> OnDeferredPurchaseArrived { get; } = new();

    public bool IsLoaded => GetState() == InitializationState.Success;
    public bool HasAnyDeferredPurchase => Implementation.HasAnyDeferredPurchase;

    public static Log MakeLog() => new(LogChannels.Engine("IAPPurchasesManager", LogLevel.Error | LogLevel.Warning | LogLevel.Debug));

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        Implementation.Package = Stage.Current.Part<PlatformServices>().Store;
        GameDataManager.Instance.OnGameDataProcessed.Add(FetchProducts);
        AppManagers.Profiles.OnProfileLoaded.Add(_ => FetchProducts());
        AppManagers.Profiles.OnProfileMerged.Add(_ => FetchProducts());
        AppCore.Network.OnChanged.Add(OnNetworkStatusChanged);
    }

    /// <summary>From now on another store sells.</summary>
    public void Use(AbstractIAPPurchasesImplementation implementation)
    {
        Implementation = implementation;
        implementation.OnProductsFetched += OnProductsFetched.Raise;
        implementation.OnProductsRestored += OnInternalProductsRestored;
        implementation.OnDeferredProductArrived += _ => OnDeferredPurchaseArrived.Raise();
    }

    /// <summary>Tells the store what the game sells now.</summary>
    public void FetchProducts()
    {
        _registered = GetIAPPProducts();
        Implementation.FetchProducts(_registered);
    }

    /// <summary>All that costs real money.</summary>
    public List<IAPPurchase> GetIAPPProducts()
    {
        var products = Sold.Where(product => !product.IsDynamic && product.Cost!.IsIAP);
        return [.. products.Select(product => new IAPPurchase(ConvertIAPId(product.Cost!.IAPId!), product.Cost.IAPType))];
    }

    /// <summary>Those of these that are bought for good.</summary>
    public List<IAPPurchase> GetIAPPProducts(string?[]? ids)
    {
        var known = new Dictionary<string, IAPType>();
        foreach (var product in Sold)
            if (product.Cost!.IAPType != IAPType.Consumable) known[ConvertIAPId(product.Cost.IAPId!)] = product.Cost.IAPType;
        var current = (ids ?? []).Where(id => !string.IsNullOrEmpty(id)).Select(id => Modernize(id!));
        return [.. current.Where(known.ContainsKey).Select(id => new IAPPurchase(id, known[id]))];
    }

    public InitializationState GetState() => Implementation.GetState();

    /// <summary>None where the store doesn't sell it, or has not answered yet.</summary>
    public StoreProduct? GetProduct(string? id) => string.IsNullOrEmpty(id) ? null : Implementation.GetProduct(ConvertIAPId(id));
    public string ConvertIAPId(string rawId) => Implementation.ConvertIAPId(rawId);
    public ProductData? GetProductDataByIAPId(string iapId) => Implementation.GetProductDataByIAPId(iapId);

    /// <summary>What has been paid for and waits to be claimed.</summary>
    public IEnumerable<ProductData> GetDeferredProducts() =>
        Implementation.DeferredProducts.Select(paid => GetProductDataByIAPId(paid.Definition.Id)).OfType<ProductData>();

    public string GetReceipt(StoreProduct product) => Implementation.GetReceipt(product);
    public void RestoreProducts() => Implementation.RestoreProducts();

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.Purchase"/>
    public Task<IAPPurchaseResult> Purchase(string? id) => Implementation.Purchase(id);

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.Deliver"/>
    public Task<IAPValidateResponse> Deliver(IAPPurchaseResult paid, Func<Task<bool>> grant) => Implementation.Deliver(paid, grant);

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.Validate"/>
    public Task<IAPValidateResponse> Validate(IAPPurchaseResult result) => Implementation.Validate(result);

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.Consume(IAPPurchaseResult)"/>
    public void Consume(IAPPurchaseResult result) => Implementation.Consume(result);

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.ConsumeDeferredPurchases"/>
    public Task<IAPPurchaseResult[]> ConsumeDeferredPurchases(Func<IAPPurchaseResult, Task<bool>> grant) => Implementation.ConsumeDeferredPurchases(grant);

    /// <inheritdoc cref="AbstractIAPPurchasesImplementation.ValidateDeferredPurchases"/>
    public Task<IAPValidateResponse[]> ValidateDeferredPurchases() => Implementation.ValidateDeferredPurchases();

    private static IEnumerable<ProductData> Sold =>
        GameDataManager.Instance.Products?.Products.Values.Where(product => !string.IsNullOrEmpty(product.Cost?.IAPId)) ?? [];

    /// <summary>The coin doubler was sold under other names before.</summary>
    private string Modernize(string id)
    {
        var isOld = id.Equals(LegacyDoubleCoinsIAPId, StringComparison.OrdinalIgnoreCase)
            || id.Equals(LegacyDoubleCoinsDiscountIAPId, StringComparison.OrdinalIgnoreCase);
        return ConvertIAPId(isOld ? CurrentDoubleCoinsIAPId : id);
    }

    private void OnNetworkStatusChanged(bool isAvailable)
    {
        if (isAvailable && _registered != null) Implementation.AttempToFetchIfNeeded(_registered);
    }

    private void OnInternalProductsRestored(List<StoreProduct> products)
    {
        var restored = new RestoreProductsEventData();
        foreach (var id in products.Select(product => Modernize(product.Definition.Id)).Where(id => id.Length > 0))
        {
            if (GetProductDataByIAPId(id) is not { } product)
            {
                if (!LegacyNonSupportedIAPIds.Contains(id)) ReportMissing(id);
            }
            else if (!AppManagers.Shop.IsProductOwned(product))
            {
                restored.AddRestoredProduct(product);
                AppManagers.Shop.AddOnlyNonConsumableProductsToProfile(product, RewardOrigin.PurchaseRestored);
            }
        }
        if (restored.RestoredProducts.Count > 0) AppManagers.Characters.TryGetSpecialCharacter(ItemSource.FirstIAP, RewardOrigin.FreeUnlock);
        OnProductsRestored.Raise(restored);
    }

    private static void ReportMissing(string id)
    {
        var message = string.Format(CultureInfo.InvariantCulture, "[RestorePurchasesShopWidget] Failed trying to find product: {0}", id);
        EngineLog.Warning(message);
        CrashReportWrapper.LogException(new VantorException(message));
    }
}
