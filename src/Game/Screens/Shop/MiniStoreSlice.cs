/*
 * Fills a scroll view with packs of coins and then of keys, taken from the shop layout named
 * singleCurrencyItems. PrepareShow builds the list and has it built again when game data is
 * processed while the slice is shown. ShowPacks finds the layout, Build sorts its widgets into the
 * two lists by currency, and Add copies a template into the view for each entry.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.Shop.Products;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Shop;

/// <summary>Sells coins and keys without leaving the place where they are missing.</summary>
public sealed class MiniStoreSlice : Slice
{
    private const string SingleCurrencyItems = "singleCurrencyItems", Heading = "widget_heading";

    [Authored] private SceneObject _scrollViewContent;
    [Authored] private ShopWidgetCollection _shopWidgetCollection;

    /// <summary>Who comes along with the first purchase for money.</summary>
    [Authored] private SceneObject _firstPaidCharacterWidget;

    private readonly List<ShopWidgetData> _coinWidgets = [], _keyWidgets = [];

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(AppManagers.Shop.PurchaseComplete, OnPurchaseSuccess);
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, ShowPacks);
        _firstPaidCharacterWidget.Active = FirstPaidCharacterShopWidget.IsSomebodyOffered;
        ShowPacks();
    }

    private void OnPurchaseSuccess(ProductData product) => _firstPaidCharacterWidget.Active = false;

    private void ShowPacks()
    {
        // With no layouts to read, the view keeps what it had, because clearing happens in Build.
        if (GameDataManager.Instance.Shop?.GetShopLayout() is not { Length: > 0 } layouts)
        {
            EngineLog.Info("no shop data");
            return;
        }
        foreach (var layout in layouts)
        {
            if (layout.Identifier != SingleCurrencyItems) continue;
            if (layout.Widgets.Length == 0)
            {
                EngineLog.Warning("Mini store View was unable to fetch proper Shop Layout Data");
                return;
            }
            // The loop goes on after this. If two layouts carry the identifier, the later one
            // replaces the earlier, since Build empties the view first.
            Build(layout.Widgets);
        }
    }

    private void Build(ShopWidgetData[] widgets)
    {
        // A product that contains both currencies lands in both lists and is shown twice.
        Select(widgets, CurrencyType.Coins, _coinWidgets);
        Select(widgets, CurrencyType.Keys, _keyWidgets);
        _scrollViewContent.Clear();
        var index = 0;
        // The index runs on through both lists: after three coin packs (0, 1, 2) the first pack of
        // keys gets 3. A missing coin template also keeps the keys from being added.
        if (Add(_coinWidgets, "ui.store.coins", ref index)) Add(_keyWidgets, "ui.store.keys", ref index);
    }

    /// <summary>The packs of one currency, the smallest first.</summary>
    private static void Select(ShopWidgetData[] widgets, CurrencyType type, List<ShopWidgetData> into)
    {
        var packs = widgets.Where(data => data.Product is { } product && ShopManager.CanBePaid(product) && product.ContainsCurrencyOfType(type));
        into.Clear();
        // A product without a main item counts as 0 and comes first. Packs of equal value keep the
        // order of the layout, as OrderBy is stable.
        into.AddRange(packs.OrderBy(data => data.Product!.GetMainItem()?.Value ?? 0));
    }

    /// <returns>False if a template is missing.</returns>
    private bool Add(List<ShopWidgetData> widgets, string heading, ref int index)
    {
        // The heading is built with -1 and uses up no index. If its template is missing the packs
        // still follow, whereas a missing pack template ends the build.
        if (widgets.Count > 0)
            _shopWidgetCollection.GetAsset(Heading)?.Copy(_scrollViewContent).BuildElement(new() { Widget = Heading, Text = heading }, -1, null);
        foreach (var data in widgets)
        {
            if (_shopWidgetCollection.GetAsset(data.Widget) is not { } template)
            {
                EngineLog.Warning("No ShopWidget found for Widget Type '" + data.Widget + "'");
                return false;
            }
            template.Copy(_scrollViewContent).BuildElement(data, index++, null);
        }
        return true;
    }
}
