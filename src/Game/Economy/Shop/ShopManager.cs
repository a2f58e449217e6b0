using MAVRO.Analytics.Attribution;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>Sells: for what is in the wallet, for a film, or for real money where there is a store.</summary>
public partial class ShopManager
{
    private readonly Log _logger = new(LogChannels.Engine("ShopManager", LogLevel.Error | LogLevel.Info));

    /// <summary>Something was bought, and has been handed over.</summary>
    public ListenerList<Action<ProductData>> PurchaseComplete { get; } = new();

    private static ShopModel Model => AppManagers.Profiles.Current.Shop;
    private static WalletModel Wallet => AppManagers.Profiles.Current.Wallet;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ =>
        {
            CleanupResolvedPromotions();
            HandleGameDataProcessed();
        });
        GameDataManager.Instance.OnGameDataProcessed.Add(HandleGameDataProcessed);
    }

    /// <summary>It can be paid here. Cards of what can't are left out, and nobody misses them.</summary>
    public static bool CanBePaid(ProductData product) => product.Cost is not { IsIAP: true } || AppManagers.IAP.CanMakePayments;

    /// <summary>An advert as the price has been watched by now.</summary>
    /// <param name="callback">Hears exactly once, a frame later at the earliest.</param>
    public void TryPurchaseProduct(ProductData? product, Action<PurchaseEventData>? callback) => PurchaseAndTell(product, callback).LetGo();

    private async Task PurchaseAndTell(ProductData? product, Action<PurchaseEventData>? callback)
    {
        await Task.Yield();
        PurchaseEventData result;
        try { result = await Purchase(product); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"Could not buy {product?.Id}", e);
            result = PurchaseEventData.BuildFailure(product, IAPPurchaseErrors.Unknown);
        }
        callback?.Invoke(result);
    }

    public PurchaseEventData PurchaseWithCurrency(ProductData product)
    {
        var cost = product.Cost!;
        if (!Wallet.CanAfford(cost)) return PurchaseEventData.BuildInsufficientFunds(product, Wallet.GetMissingCurrency(cost));
        if (cost.CurrencyType != CurrencyType.None) Wallet.RemoveCurrency(cost);
        return PurchaseEventData.BuildSuccess(product);
    }

    /// <summary>Hands over what was paid for.</summary>
    public void ProcessPurchasedProduct(ProductData product) => Process(product, AddProductToProfile);

    public void AddProductToProfile(ProductData product, RewardOrigin origin) => Add(product, product.Items, origin);

    /// <summary>For what was bought on another device or before: coins and boxes were used up there.</summary>
    public void AddOnlyNonConsumableProductsToProfile(ProductData product, RewardOrigin origin) =>
        Add(product, product.Items.FindAll(item => !item.IsConsumable || item.Type == RewardType.Upgrade), origin);

    /// <summary>Counts a purchase of something that the promotion offers only so many times, though nobody remembered the offer.</summary>
    public void ForceSavePurchaseCountForProduct(ScheduledPromotionData promotion, ProductData product)
    {
        Model.SaveResolvedPromotion(promotion, AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).StartTime);
        Model.AddProductToResolvedPromotion(promotion, product);
        Model.IncrementPurchaseCount(promotion, product);
    }

    private static RewardOrigin GetOriginOf(ProductData product) => product switch
    {
        { IsFree: true } => RewardOrigin.FreeUnlock,
        { Cost.IsToken: true } => RewardOrigin.TokenUnlock,
        { Cost.IsIAP: true } => RewardOrigin.RealCurrencyPurchase,
        _ => RewardOrigin.IngameCurrencyPurchase
    };

    /// <summary>Whatever is for sale can be had. Clocks may have been put right meanwhile.</summary>
    private static void HandleGameDataProcessed()
    {
        AppManagers.Profiles.Current?.Shop.FollowClock(AppCore.Time.ClientTime);
        AddSourcesFromGroup(BoardsManager.BoardsProductGroupId);
        AddSourcesFromGroup(CharactersManager.CharactersProductGroupId);
    }

    private static void AddSourcesFromGroup(string id)
    {
        foreach (var product in GameDataManager.Instance.Shop?.GetProductGroup(id)?.Products ?? [])
        {
            var source = product.ProductType == ProductType.Bundle ? ItemSource.Bundle : ItemSource.Purchase;
            foreach (var item in product.Items)
            {
                if (item.IsCharacter) AppManagers.Characters.AddSource(item.ID!, source, product.Id);
                if (item.IsBoard) AppManagers.Boards.AddSource(item.ID!, source, product.Id);
            }
        }
    }

    private void Process(ProductData product, Action<ProductData, RewardOrigin> add)
    {
        if (product.Cost is { IsIAP: true })
        {
            AppManagers.Characters.TryGetSpecialCharacter(ItemSource.FirstIAP, RewardOrigin.FreeUnlock);
            if (AppManagers.Profiles.Current.Stats.TotalIAPs == 0) UserAttributionManager.Instance.TrackFirstTimePurchase();
            AppManagers.Profiles.Current.Stats.ProcessIAP(product.ReferenceIAPCost, product.ReferenceIAPTier, AppCore.Time.ClientTime);
        }
        add(product, GetOriginOf(product));
        if (IsPromotionProduct(product, out var promotion) && promotion != null) CountPurchase(promotion, product);
        PurchaseComplete.Raise(product);
    }

    private void CountPurchase(ScheduledPromotionData promotion, ProductData product)
    {
        var isCounted = Model.IncrementPurchaseCount(promotion, product);
        if (!isCounted && promotion.PromotionData?.GetPurchaseCapForProduct(product) > 0) ForceSavePurchaseCountForProduct(promotion, product);
    }

    private void Add(ProductData product, List<RewardItemData> items, RewardOrigin origin)
    {
        if (product.CanOnlyBeBoughtOnce && Wallet.OwnsProduct(product.Id))
        {
            _logger.Error($"Trying to buy product {product.Id}, which is already owned");
            return;
        }
        // With something unknown nothing is given: it is all paid back, or tried again. Coins come last, for the same reason.
        if (items.Find(item => !item.IsKnown) is { } missing) throw new VantorException($"{product.Id} holds {missing.ID}, which nobody knows");
        foreach (var item in items.OrderBy(item => item.IsConsumable).ToList()) AppManagers.Rewards.AddReward(item, origin);
        if (product.CanOnlyBeBoughtOnce) Wallet.AddOwnedProduct(product.Id);
    }

    private async Task<PurchaseEventData> Purchase(ProductData? product)
    {
        if (product?.Cost == null)
        {
            CrashReportWrapper.LogException(new VantorException("Attempted to purchase an unexpectedly null product"));
            return PurchaseEventData.BuildFailure(product, PurchaseError.ProductNotFound);
        }
        if (IsProductOwned(product)) return PurchaseEventData.BuildAlreadyPurchased(product);
        if (product.Cost.IsIAP) return await PurchaseWithIAP(product);
        var result = PurchaseWithCurrency(product);
        if (result.Status != PurchaseStatus.Success) return result;
        try { ProcessPurchasedProduct(product); }
        catch when (product.Cost is { Value: > 0 } paid)
        {
            // Nobody pays for what can't be handed over.
            Wallet.AddCurrency(paid.CurrencyType, paid.Value, RewardOrigin.Default, AppManagers.Rewards.GetCurrencyExpiration(paid.CurrencyType));
            throw;
        }
        return result;
    }
}
