using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Authoring;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Run.Results;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Shop;
using MAVRO.UI.Common;

namespace MAVRO.Game.Tests.Screens;

public sealed class ShopPageTests : IDisposable
{
    private readonly ContentLibrary _content = GameContent.Library;
    private readonly UIStage _ui = new();
    private readonly Household _household = new();

    public void Dispose()
    {
        _household.Dispose();
        _ui.Dispose();
    }

    /// <summary>No card for what needs a store for real money, and no heading without cards: neither at first nor when the last card is bought.</summary>
    [Fact]
    public void WhatHasNothingToSellLeavesThePage()
    {
        GameDataManager.Instance.Shop!.ShopLayout =
        [
            new() { Layout = "widget_gridLayoutGroup", Widgets = [Heading("money"), Card("widget_currency", "coins_pack_4")] },
            new() { Layout = "widget_gridLayoutGroup", Widgets = [Heading("for good"), Card("widget_doubler", "coin_doubler")] },
            new() { Layout = "widget_gridLayoutGroup", Widgets = [Heading("coins"), Card("widget_currency", "coins_pack_1"), Card("widget_unknown", "coins_pack_2")] },
        ];
        var list = Copy("menus/shop/store");
        string Shown()
        {
            var cards = list.RecycleScrollingSlots.Select(slot => (slot?.Element as ShopWidget)?.ShopWidgetData).OfType<ShopWidgetData>();
            return string.Join(", ", cards.Select(data => data.Text ?? data.ProductId));
        }

        Assert.Equal("for good, coin_doubler, coins, coins_pack_1", Shown());

        AppManagers.Shop.ProcessPurchasedProduct(GameDataManager.Instance.Products!.GetProduct("coin_doubler")!);
        _ui.Run(10);
        Assert.Equal("coins, coins_pack_1", Shown());
    }

    /// <summary>A group of offers closes up, and when it is empty its heading says so.</summary>
    [Fact]
    public void OffersLeaveWhenTheyAreBought()
    {
        Household.Profile.Stats.AddTotalRuns(8);
        DataProcessor.ProcessData();
        GameDataManager.Instance.Shop!.OffersLayout = GameDataManager.Instance.Shop.GetOffersLayout()[..3]; // the rest has to do with seasons
        var page = Copy("menus/shop/offers").SceneObject;
        string Shown() => string.Join(", ", page.GetAllBelow<ShopWidget>().Select(widget => widget.ShopWidgetData!.Promotion ?? widget.ShopWidgetData.Widget));
        Assert.Equal("widget_offerHeading, widget_offers, firstDelivery", Shown());

        AppManagers.Shop.ProcessPurchasedProduct(GameDataManager.Instance.Products!.GetProduct("quorbi_welcomepack_01")!);
        _ui.Run(10);
        Assert.Equal("widget_offerHeading", Shown());
    }

    /// <summary>After a run there is room for one thing: the first levels of power-ups, then what is on these days, and once it is bought, coins that count twice.</summary>
    [Fact]
    public void WhatIsOnTheseDaysIsOfferedAfterARun()
    {
        Household.Profile.Stats.AddTotalRuns(9); // every second run has a film in its place
        DataProcessor.ProcessData();
        var banner = _content.Get<SceneObject>("slices/slice_end_run").Copy().GetBelow<EndRunBanner>()!;
        string Shown()
        {
            banner.Refresh();
            _ui.Run(2);
            if (banner.SceneObject.GetBelow<EndRunSingleProductPromoWidget>() is not { } offer) return "none";
            return string.Join(' ', offer.SceneObject.GetAllBelow<BaseRewardWidget>().Select(_ => "thing"));
        }
        void Buy(string product) => AppManagers.Shop.ProcessPurchasedProduct(GameDataManager.Instance.Products!.GetProduct(product)!);
        Assert.Equal("", Shown()); // a power-up has its picture, and nothing in it
        Buy("magnet_1");
        Buy("doubleScore_1");
        Assert.Equal("thing thing", Shown());
        Buy("quorbi_welcomepack_01");
        Assert.Equal("none", Shown());
    }

    private UIRecycleScrolling Copy(string page)
    {
        var list = _content.Get<SceneObject>(page).Copy(_ui.Show("""<Rect Size="1000 1600" />""")).Get<UIRecycleScrolling>()!;
        _ui.Run(10);
        return list;
    }

    private static ShopWidgetData Heading(string text) => new() { Widget = "widget_heading", Text = text };
    private static ShopWidgetData Card(string widget, string product) => new() { Widget = widget, ProductId = product };
}
