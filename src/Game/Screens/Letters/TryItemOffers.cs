using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Popups;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Letters;

/// <summary>What happens when the letter has closed: the player was on the way somewhere.</summary>
public sealed record BuyTrialItemData(Action Callback);

/// <summary>Whom the player may borrow, and whom they may keep after that.</summary>
internal static class TryItemOffers
{
    private static readonly Random _random = new();

    /// <summary>The one that was looked at last is the one that opens.</summary>
    private static TryItemPopupData? _chosen;

    private static TryItemPopupData[] Popups => GameDataManager.Instance.RewardedPopups?.TryItemPopups ?? [];
    private static RewardedPopupModel Model => AppManagers.Profiles.Current.RewardedPopups;

    public static void AddTo(PopupManager popups)
    {
        popups.Add(PopupType.Rewarded_TryItem, static _ => (_chosen = Choose()) != null, static _ => RewardedPopupHelper.TryShowRewardedPopup(_chosen ?? Choose()));
        popups.Add(PopupType.BuyTrialItems, static _ => FindTried() != null, entry =>
        {
            if (FindTried() is not { } data || UIManager.Instance?.NavigationManager is not { } navigation) return;
            navigation.QueueNavigation(entry.ViewConfig!, new RewardedPopupStateInfo { RewardedPopupData = data, ParentViewConfig = navigation.HasCurrentView ? navigation.CurrentView : null, ResultCallback = (popups.ExtraData as BuyTrialItemData)?.Callback });
        });
    }

    /// <summary>Whoever was tried last and isn't there yet. What came in other ways meanwhile is listed after it.</summary>
    public static ProductData? FindProductToKeep(TryItemPopupState state) => state.LastOfferedProducts.FindLast(id => Find(id) is { } product && !IsOwned(product)) is { } id ? Find(id) : null;

    public static ProductData? Find(string? productId) => GameDataManager.Instance.Products?.GetProduct(productId);

    /// <summary>None if nobody was tried, or whoever it was can't be sold now.</summary>
    private static TryItemPopupData? FindTried()
    {
        if (Model.LastTriedPopupIndex < 0) return null;
        if (Popups.ElementAtOrDefault(Model.LastTriedPopupIndex) is { } data) return Model.HasTriedItemReadyToBuy(data.ID, FindProductToKeep(Model.GetOrCreateTryItemState(data.ID)) is { } product && ShopManager.CanBePaid(product)) ? data : null;
        Model.ResetLastTriedPopupIndex();
        return null;
    }

    private static TryItemPopupData? Choose()
    {
        var now = AppCore.Time.ClientTime;
        if (now - Model.LastTryItemReset >= TimeSpan.FromDays(1)) Model.ResetTryPopupStates(now);
        return Popups.Length > 0 && Popups[_random.Next(Popups.Length)] is var data && RewardedPopupHelper.HasFilm(data) && IsAnythingLeft(data) ? data : null;
    }

    private static bool IsAnythingLeft(TryItemPopupData data)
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
        return isLeft;
    }

    private static bool IsOwned(ProductData product) => product.GetMainItem() is { } item && AppManagers.Shop.IsProductItemOwned(item);
}
