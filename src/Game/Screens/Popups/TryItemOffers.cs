using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Popups;

namespace MAVRO.Screens.Popups;

/// <summary>Whom the player may borrow, and whom they may keep after that.</summary>
internal static class TryItemOffers
{
    private static readonly Random _random = new();

    private static TryItemPopupData[] Popups => GameDataManager.Instance.RewardedPopups?.TryItemPopups ?? [];
    private static RewardedPopupModel Model => AppManagers.Profiles.Current.RewardedPopups;

    /// <summary>The one that was looked at last is the one that opens.</summary>
    public static TryItemPopupData? Chosen { get; private set; }

    /// <summary>Whoever was tried last and isn't there yet. What came in other ways meanwhile is listed after it.</summary>
    public static ProductData? FindProductToKeep(TryItemPopupState state) =>
        Find(state.LastOfferedProducts.FindLast(id => Find(id) is { } product && !IsOwned(product)));

    public static ProductData? Find(string? productId) => GameDataManager.Instance.Products?.GetProduct(productId);

    /// <summary>None if nobody was tried, or whoever it was can't be sold now.</summary>
    public static TryItemPopupData? FindTried()
    {
        if (Model.LastTriedPopupIndex < 0) return null;
        if (Popups.ElementAtOrDefault(Model.LastTriedPopupIndex) is not { } data)
        {
            Model.ResetLastTriedPopupIndex();
            return null;
        }
        var product = FindProductToKeep(Model.GetOrCreateTryItemState(data.ID));
        return Model.HasTriedItemReadyToBuy(data.ID, product != null && ShopManager.CanBePaid(product)) ? data : null;
    }

    public static TryItemPopupData? Choose()
    {
        var now = AppCore.Time.ClientTime;
        if (now - Model.LastTryItemReset >= TimeSpan.FromDays(1)) Model.ResetTryPopupStates(now);
        return Popups.Length > 0 ? Popups[_random.Next(Popups.Length)] : null;
    }

    public static bool IsAnythingLeft(TryItemPopupData data)
    {
        var state = Model.GetOrCreateTryItemState(data.ID);
        if (AppManagers.Profiles.Current.Stats.TotalRuns < state.MinRunToShow || state.LastOfferedProducts.Count >= data.AvailableProducts.Length) return false;
        var isLeft = false;
        foreach (var entry in data.AvailableProducts)
        {
            if (state.LastOfferedProducts.Contains(entry.ProductId) || Find(entry.ProductId) is not { } product) continue;
            if (IsOwned(product)) state.LastOfferedProducts.Add(entry.ProductId);
            else isLeft |= ShopManager.CanBePaid(product);
        }
        if (isLeft) Chosen = data;
        return isLeft;
    }

    private static bool IsOwned(ProductData product) => product.GetMainItem() is { } item && AppManagers.Shop.IsProductItemOwned(item);
}
