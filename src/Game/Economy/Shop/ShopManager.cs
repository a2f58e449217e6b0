using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.Economy.Shop;

/// <summary>Sells for what is in the wallet. There is no store for real money yet.</summary>
public class ShopManager
{
    private readonly Log _logger = new(LogChannels.Engine("ShopManager", LogLevel.Error | LogLevel.Info));

    /// <summary>Something was bought, and has been handed over.</summary>
    public event Action<ProductData>? PurchaseComplete;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded += _ => HandleGameDataProcessed();
        GameDataManager.Instance.OnGameDataProcessed.Add(HandleGameDataProcessed);
    }

    /// <summary>An advert as the price has been watched by now.</summary>
    /// <param name="callback">Hears exactly once, a frame later at the earliest.</param>
    public async void TryPurchaseProduct(ProductData? product, Action<PurchaseEventData>? callback)
    {
        await Task.Yield();
        PurchaseEventData result;
        try { result = Purchase(product); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"Could not buy {product?.Id}", e);
            result = PurchaseEventData.BuildFailure(product, PurchaseError.Unknown);
        }
        callback?.Invoke(result);
    }

    public PurchaseEventData PurchaseWithCurrency(ProductData product)
    {
        var (wallet, cost) = (AppManagers.Profiles.Current.Wallet, product.Cost!);
        if (!wallet.CanAfford(cost)) return PurchaseEventData.BuildInsufficientFunds(product, wallet.GetMissingCurrency(cost));
        if (cost.CurrencyType != Wallet.CurrencyType.None) wallet.RemoveCurrency(cost);
        return PurchaseEventData.BuildSuccess(product);
    }

    /// <summary>What can be bought again and again is never owned.</summary>
    public bool IsProductOwned(ProductData product) => product.CanOnlyBeBoughtOnce
        ? AppManagers.Profiles.Current.Wallet.OwnsProduct(product.Id)
        : product.ContainsNonConsumable && product.Items.TrueForAll(IsProductItemOwned);

    public bool IsProductItemOwned(RewardItemData item)
    {
        var profile = AppManagers.Profiles.Current;
        return item.Type switch
        {
            RewardType.Currency => Wallet.Currency.IsTokenType(item.GetCurrencyType()) && !AppManagers.Rewards.HasTokensToReceive(item.GetCurrencyType()),
            RewardType.Character => profile.Characters.HasOutfit(CharacterOutfitIdentifier.FromID(item.ID!)),
            RewardType.Hoverboard => profile.Boards.HasBoardUpgrade(BoardUpgradeIdentifier.FromID(item.ID!)),
            RewardType.Upgrade => profile.Upgrades.HasModifierFor(item.ID!),
            RewardType.Powerup => profile.Upgrades.GetPowerupLevel(item.ID!) >= item.Value,
            _ => false
        };
    }

    /// <summary>Hands over what was paid for.</summary>
    public void ProcessPurchasedProduct(ProductData product)
    {
        var origin = product.IsFree ? RewardOrigin.FreeUnlock : product.Cost is { IsToken: true } ? RewardOrigin.TokenUnlock : RewardOrigin.IngameCurrencyPurchase;
        AddProductToProfile(product, origin);
        PurchaseComplete?.Invoke(product);
    }

    public void AddProductToProfile(ProductData product, RewardOrigin origin)
    {
        if (product.CanOnlyBeBoughtOnce)
        {
            var wallet = AppManagers.Profiles.Current.Wallet;
            if (wallet.OwnsProduct(product.Id))
            {
                _logger.Error($"Trying to buy product {product.Id}, which is already owned");
                return;
            }
            wallet.AddOwnedProduct(product.Id);
        }
        foreach (var item in product.Items) AppManagers.Rewards.AddReward(item, origin);
    }

    /// <summary>Whatever is for sale can be had.</summary>
    private static void HandleGameDataProcessed()
    {
        AddSourcesFromGroup(BoardsManager.BoardsProductGroupId);
        AddSourcesFromGroup(CharactersManager.CharactersProductGroupId);
    }

    private static void AddSourcesFromGroup(string id)
    {
        foreach (var product in Array.Find(GameDataManager.Instance.Shop?.Groups ?? [], group => group.Id == id)?.ProductIds.Select(GetProduct).OfType<ProductData>() ?? [])
        {
            var source = product.ProductType == ProductType.Bundle ? ItemSource.Bundle : ItemSource.Purchase;
            foreach (var item in product.Items)
            {
                if (item.IsCharacter) AppManagers.Characters.AddSource(item.ID!, source, product.Id);
                if (item.IsBoard) AppManagers.Boards.AddSource(item.ID!, source, product.Id);
            }
        }
    }

    private static ProductData? GetProduct(string id) => GameDataManager.Instance.Products?.GetProduct(id);

    private PurchaseEventData Purchase(ProductData? product)
    {
        if (product?.Cost is null or { IsIAP: true })
        {
            CrashReportWrapper.LogException(new VantorException("Attempted to purchase an unexpectedly null product"));
            return PurchaseEventData.BuildFailure(product, PurchaseError.ProductNotFound);
        }
        if (IsProductOwned(product)) return PurchaseEventData.BuildAlreadyPurchased(product);
        var result = PurchaseWithCurrency(product);
        if (result.Status == PurchaseStatus.Success) ProcessPurchasedProduct(product);
        return result;
    }
}
