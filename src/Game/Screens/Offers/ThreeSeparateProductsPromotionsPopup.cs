/*
 * Lays out a promotion's products in a row of widgets, each with a price to buy at or a button to
 * where the item can be seen. SetProducts fills the whole row when state is applied, when the
 * context updates and as the callback handed to a purchase. For each product it works out a score
 * multiplier and calls OfferPersonWidget.SetData. That asks GetWayToLook for a view, and a null
 * view means the product is for sale.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Season;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Offers;

/// <summary>Three couriers or boards, each with an answer of its own: its price, or the way to where it can be seen.</summary>
public sealed class ThreeSeparateProductsPromotionsPopup : PromotionPopup
{
    /// <summary>
    /// Its length is the most products that can be shown, and its order is the order of the
    /// products.
    /// </summary>
    [Authored] private OfferPersonWidget[] _rewardItemWidgets = [];

    /// <summary>What was bought elsewhere meanwhile can be looked at now.</summary>
    public override void UpdateContext()
    {
        base.UpdateContext();
        SetProducts();
    }

    protected override void ApplyStateInfo(ProductPromotionStateInfo info)
    {
        base.ApplyStateInfo(info);
        SetProducts();
    }

    private void SetProducts()
    {
        // Without promotion data or a product list the widgets stay as they are.
        if (PromotionData?.ProductsData is not { } products) return;
        // A mismatch is only reported. With 3 widgets, 2 products leave the third widget hidden,
        // and of 4 products the last is not shown.
        if (products.Count != _rewardItemWidgets.Length)
            AppLegacyLoggers.Instance.Meta.Warning(string.Format(CultureInfo.InvariantCulture, "Product widgets and producst numbers don't match! Product widgets: {0} Products: {1}", _rewardItemWidgets.Length, products.Count));
        for (var i = 0; i < _rewardItemWidgets.Length; i++)
        {
            _rewardItemWidgets[i].SceneObject.Active = i < products.Count;
            if (i >= products.Count) continue;
            // A linked event decides the source: with one, characters and boards get that event's
            // value; without one, the item gets its crew multiplier. A missing item, or another
            // kind of item during an event, gives 0.
            var multiplier = GetEventMultiplier(products[i].GetMainItem());
            _rewardItemWidgets[i].SetData(products[i], multiplier, () => SetProducts(), _purchaseFlowController);
        }
    }

    /// <summary>What somebody adds to the score while the event lasts; without one, while the season does.</summary>
    private int GetEventMultiplier(RewardItemData? item) => (PromotionData.LinkedEventId, item) switch
    {
        ({ Length: > 0 } live, { IsCharacter: true }) => AppManagers.ScoreMultiplier.GetCharacterEventMultiplierValue(item.GetCharacterOutfitId().Character, live),
        ({ Length: > 0 } live, { IsBoard: true }) => AppManagers.ScoreMultiplier.GetBoardEventMultiplierValue(item.GetBoardUpgradeId().Board, live),
        (null or "", not null) => AppManagers.ScoreMultiplier.GetCrewMultiplier(item),
        _ => 0
    };
}

/// <summary>One of three: who it is, and what one can do about it.</summary>
public sealed class OfferPersonWidget : Component
{
    /// <summary>As large as somebody from head to toe. Anything else is shown whole.</summary>
    private const float ThingScale = 0.52f;

    private const string LookKey = "ui.common.view";

    [Authored] private ImageLoader _picture;
    [Authored] private RichTextLocalized _name, _outfitName;
    [Authored] private SceneObject _ownedGroup, _eventMultiplier;
    [Authored] private Label _eventMultiplierText;
    [Authored] private PriceDisplay _price;
    [Authored] private MAVROButton _purchaseButton, _viewButton;
    [Authored] private RichTextLocalized _viewText;

    public void SetData(ProductData product, int eventMultiplier, Action onPurchased, PurchaseFlowController purchases)
    {
        var item = product.GetMainItem();
        // Characters use a picture of their own, the icon's name with _full added, at full size.
        // Other things use the plain icon at ThingScale in width and height, with depth left at 1.
        _picture.Request(ProductLook.GetIcon(product) + (item is { IsCharacter: true } ? "_full" : ""));
        _picture.Transform.LocalScale = item is { IsCharacter: true } ? Vector3.One : new(ThingScale, ThingScale, 1);
        _name.SetText(() => item switch
        {
            { IsCharacter: true } => LocalizationHelper.GetCharacterName(item.GetCharacterOutfitId().Character!),
            { IsBoard: true } => LocalizationHelper.GetBoardName(item.GetBoardUpgradeId().Board!),
            _ => ProductLook.GetName(product)
        });
        // A board gets a second name only when its upgrade is not the default one; things that are
        // neither character nor board leave it empty.
        _outfitName.SetText(() => item switch
        {
            { IsCharacter: true } when item.GetCharacterOutfitId() is var id => LocalizationHelper.GetOutfitName(id.Character!, id.Outfit!),
            { IsBoard: true } when item.GetBoardUpgradeId() is { IsDefault: false } => ProductLook.GetName(product),
            _ => ""
        });
        // A multiplier of 0 hides the group, and 5 reads "+5".
        _eventMultiplier.Active = eventMultiplier > 0;
        _eventMultiplierText.Text = string.Create(CultureInfo.InvariantCulture, $"+{eventMultiplier}");
        // The or belongs to the pattern and binds before the &&, so ownership is asked for
        // characters and boards alike, while other things count as not owned here.
        var isOwned = item is { IsCharacter: true } or { IsBoard: true } && AppManagers.Shop.IsProductOwned(product);
        var (view, state) = GetWayToLook(item, isOwned);
        (_ownedGroup.Active, _outfitName.SceneObject.Active) = (isOwned, !isOwned);
        _price.SceneObject.Active = view == null;
        _viewButton.SceneObject.Active = view != null;
        // SetData runs again on the same widget after purchases and context updates. Earlier
        // listeners must go first, or one tap would start a purchase for each earlier call.
        _purchaseButton.RemoveAllListeners();
        _viewButton.RemoveAllListeners();
        _purchaseButton.OnClick.Add(() => purchases.DoPurchase(product, onPurchased));
        if (view == null) _price.SetPrice(product);
        // From here on only the view button is prepared, which stays hidden while the product is
        // for sale.
        if (view == null) return;
        _viewButton.OnClick.Add(() => UIManager.Instance?.NavigationManager.QueueNavigation(view, state));
        // An owned item gets the general label. Otherwise the way leads to the season, and the key
        // is the season prefix followed by the current theme's ID.
        _viewText.SetText(() => AppManagers.Localization.GetString(isOwned ? LookKey : SeasonHuntTopBanner.SeasonNames + AppManagers.SeasonHunt.CurrentSeasonHunt?.Data?.ThemeId));
    }

    /// <summary>None while it is for sale. What the season gives is earned there.</summary>
    private static (string? View, StateInfo? State) GetWayToLook(RewardItemData? item, bool isOwned)
    {
        // The default is a pair of nulls, which SetData reads as for sale. Anything but a
        // character or a board ends here.
        if (item is not ({ IsCharacter: true } or { IsBoard: true })) return default;
        IItemSkinIdentifier skin = item.IsCharacter ? item.GetCharacterOutfitId() : item.GetBoardUpgradeId();
        // Ownership comes before the season, so an owned item that the season also gives leads to
        // the collection.
        if (isOwned)
            return (item.IsCharacter ? ViewConfigIds.UiCharactersPopupView : ViewConfigIds.UiBoardsPopupView, new ItemPanelStateInfo { AutoSelectItem = skin });
        // An unowned item found among the season's rewards gets a view and thereby loses its
        // price; the reward is passed on for the season view to scroll to. One that is not found
        // stays for sale.
        if (AppManagers.SeasonHunt.FindSeasonHuntItemReward(skin) is not { } reward) return default;
        return (ViewConfigIds.UiSeasonHuntView, new SeasonHuntPanelStateInfo { AutoScrollReward = reward });
    }
}
