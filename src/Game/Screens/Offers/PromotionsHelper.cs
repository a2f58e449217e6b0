/*
 * Turns a promotion's call to action into an Action for the caller to invoke, and answers layout
 * questions for popups, end-run banners and buttons. GetAction dispatches on the type; opening a
 * popup falls back to OpenView when there is no popup display data, and an owned promotion is
 * viewed instead of bought. View names are looked up in ViewConfigSystem and reached through the
 * NavigationManager. A null action means that no route was found.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Economy.Items;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Offers;

/// <summary>Where a tap on a promotion leads, and how its popup and its banner are laid out. What it gives back are actions: nothing happens until they are invoked.</summary>
public static partial class PromotionsHelper
{
    private static ShopManager Shop => AppManagers.Shop;
    /// <summary>
    /// May be null, and the lookups then end like a missing mapping: they log and open nothing.
    /// </summary>
    private static ViewConfigSystem? Views => SystemProvider.Instance.GetSystem<ViewConfigSystem>();

    /// <param name="queuePopup">The popup that is open closes first.</param>
    public static Action? GetAction(PurchaseFlowController purchases, BasePromotionDisplayData display, ScheduledPromotionData promotion, bool queuePopup) =>
        GetAction(purchases, display.GetCallActionType(), promotion.PromotionData?.ProductsData?.FirstOrDefault(), promotion, queuePopup);

    /// <inheritdoc cref="GetAction(PurchaseFlowController, BasePromotionDisplayData, ScheduledPromotionData, bool)"/>
    public static Action? GetAction(PurchaseFlowController purchases, CallToActionType type, ProductData? product, ScheduledPromotionData promotion, bool queuePopup)
    {
        switch (type)
        {
            case CallToActionType.OpenPopup: return OpenPopupCallAction(promotion, product, queuePopup);
            // Ownership is tested while the action is built, not when it is invoked, so build a
            // new action once ownership has changed.
            case CallToActionType.PurchaseOrView: return PurchaseOrViewCallAction(GetPromotion(promotion), product, purchases);
            // InspectAction gets false whatever the caller passed, so no GoBack closes the open
            // popup before the product is shown.
            case CallToActionType.Inspect: return InspectAction(product, queuePopup: false);
            case CallToActionType.OpenStore: return () => GameShortcut.Open(ShortcutLocation.Shop, null);
            case CallToActionType.OpenOffers: return () => GameShortcut.Open(ShortcutLocation.Offers, null);
            // The challenge is looked up when the action runs; a promotion without data passes a
            // null ID.
            case CallToActionType.OpenChallenge: return () => GameShortcut.Open(ShortcutLocation.CityTour, GetPromotion(promotion)?.LinkedChallengeId);
            case CallToActionType.OpenMeCharacters: return () => GameShortcut.Open(ShortcutLocation.Characters, null);
            case CallToActionType.OpenMeBoards: return () => GameShortcut.Open(ShortcutLocation.Boards, null);
            default:
                AppLegacyLoggers.Instance.Meta.Warning($"Unhandled call to action type: {type}");
                return null;
        }
    }

    /// <summary>Without a popup, the product itself is shown.</summary>
    public static Action? OpenPopupCallAction(ScheduledPromotionData scheduled, ProductData? product, bool queuePopup)
    {
        var promotion = GetPromotion(scheduled);
        if (GetPromotionPopupStateInfo(scheduled) is not { } state)
        {
            AppLegacyLoggers.Instance.Meta.Warning($" Promotion id {scheduled.ID} doesn't have a valid Popup Display set in game data. Will proceed to open a view...");
            return () => OpenView(promotion, product, queuePopup);
        }
        // A state exists only when GetPromotion found a promotion with popup display data, so
        // promotion is not null from here on.
        var type = GetPromotionPopupTypeByPromotionProduct(promotion!);
        // The view is resolved before the action is returned, so the caller learns of a missing
        // mapping at once through the null.
        if (Views?.GetViewPromotionType(type).value is { Length: > 0 } view) return () => Navigate(view, state);
        AppLegacyLoggers.Instance.Meta.Error($"OpenPopup Action: No ViewConfig is mapped to subtype {type}");
        return null;
    }

    /// <summary>Buys what is left to buy, or shows what the player has.</summary>
    public static Action PurchaseOrViewCallAction(PromotionData? promotion, ProductData? product, PurchaseFlowController purchases) =>
        promotion != null && Shop.ArePromotionProductsOwned(promotion)
            ? () => OpenView(promotion, product, queuePopup: false)
            : () => purchases.DoPurchase(product);

    /// <summary>
    /// Gives null without a product or without a view for its type. The state for the view is built
    /// only when the action runs.
    /// </summary>
    public static Action? InspectAction(ProductData? product, bool queuePopup)
    {
        if (product == null) return null;
        if (Views?.GetInspectViewForProductType(product.ProductType).value is not { Length: > 0 } view)
        {
            AppLegacyLoggers.Instance.Meta.Error($"Inspect Action: No ViewConfig is mapped to product type {product.ProductType}");
            return null;
        }
        return () =>
        {
            // Going back comes before the new view is queued, so that it concerns the popup that
            // is already open.
            if (queuePopup) UIManager.Instance?.NavigationManager.GoBack();
            var context = NavigationContext.Build(view, GetInspectStateInfo(product));
            // Consumables carry their product ID along for analytics, beside the state that the
            // view itself reads.
            if (product.IsConsumableType) context.Set(new AnalyticsStateInfo(product.Id));
            UIManager.Instance?.NavigationManager.QueueNavigation(context);
        };
    }

    /// <summary>Shows the character or the board, in the collection.</summary>
    public static void OpenView(PromotionData? promotion, ProductData? product, bool queuePopup)
    {
        var item = product?.GetMainItem();
        // In a promotion of exactly one bundle, the first character or board in it replaces the
        // main item. From coins, a board and a character in that order, the board is shown. With
        // neither in the bundle, the main item stays.
        if (promotion?.ProductsData is [{ ProductType: ProductType.Bundle } bundle]) item = bundle.Items.Find(ValidNavigationForItem) ?? item;
        if (!ValidNavigationForItem(item))
        {
            AppLegacyLoggers.Instance.UI.Warning($"[PromotionsHelper] Product type {item?.Type} not valid! Unhandled navigation..");
            return;
        }
        if (Views?.GetViewConfigByRewardType(item!.Type).value is not { Length: > 0 } view)
        {
            AppLegacyLoggers.Instance.UI.Warning($" Navigation failed! There isn't a view mapped for {item!.Type}!");
            return;
        }
        // Closing waits until both item and view are known, so a failed navigation leaves the open
        // popup where it is.
        if (queuePopup) UIManager.Instance?.NavigationManager.GoBack();
        // An item that is no character must be a board here, since ValidNavigationForItem let
        // nothing else through.
        IItemSkinIdentifier skin = item!.IsCharacter ? item.GetCharacterOutfitId() : item.GetBoardUpgradeId();
        Navigate(view, new ItemPanelStateInfo { AutoSelectItem = skin });
    }

    /// <summary>
    /// Null matches neither pattern and counts as invalid, which is why OpenView may treat the item
    /// as present after this check.
    /// </summary>
    public static bool ValidNavigationForItem(RewardItemData? item) => item is { IsCharacter: true } or { IsBoard: true };

    /// <summary>None without a popup.</summary>
    public static ProductPromotionStateInfo? GetPromotionPopupStateInfo(ScheduledPromotionData promotion) =>
        GetPromotion(promotion)?.PopupPromotionDisplayData is { } display ? new() { ScheduledPromotionData = promotion, PromotionDisplayData = display } : null;

    /// <summary>
    /// Consumables are decided first, whatever their product type. A character or board product
    /// without a main item fails its case guard and falls to the default, which logs an error and
    /// gives null.
    /// </summary>
    public static StateInfo? GetInspectStateInfo(ProductData product)
    {
        if (product.IsConsumableType) return new ConsumableItemPurchasePopupStateInfo { Product = product };
        var item = product.GetMainItem();
        switch (product.ProductType)
        {
            case ProductType.Character when item?.GetCharacterOutfitId() is { } id:
                return new SkinnableItemPurchasePopupStateInfo { Item = AppManagers.Characters.GetCharacter(id.Character), SelectedSkinId = id.Outfit };
            case ProductType.Hoverboard when item?.GetBoardUpgradeId() is { } id:
                return new SkinnableItemPurchasePopupStateInfo { Item = AppManagers.Boards.GetBoard(id.Board), SelectedSkinId = id.Upgrade };
            case ProductType.Upgrade:
                return new MultiplierUpgradeStateInfo { Product = product, Text = product.Name, Description = product.Description };
            default:
                AppLegacyLoggers.Instance.Meta.Error("Product type not supported : " + product.ProductType);
                return null;
        }
    }

    /// <summary>
    /// A configured subtype other than Default wins. Otherwise the number of products decides:
    /// exactly 3 give ThreeSeparateItems, while 1, 2, 4 or a missing list give SingleProduct.
    /// </summary>
    public static PromotionPopupType GetPromotionPopupTypeByPromotionProduct(PromotionData promotion)
    {
        if (promotion.PopupPromotionDisplayData?.SubType is { } type and not PromotionPopupType.Default) return type;
        return promotion.ProductsData is { Count: 3 } ? PromotionPopupType.ThreeSeparateItems : PromotionPopupType.SingleProduct;
    }

    /// <summary>
    /// A configured type other than Default stands, and so does Default when there are no sales.
    /// Only Default with at least one sale is refined: mixed content is tested first, then a lone
    /// bundle becomes SingleProduct, and the rest stay Default.
    /// </summary>
    public static PromotionEndRunBannerWidgetType GetEndRunBannerTypeByPromotionProduct(PromotionData promotion)
    {
        var type = promotion.EndRunBannerDisplayData?.SubType ?? PromotionEndRunBannerWidgetType.Default;
        if (type != PromotionEndRunBannerWidgetType.Default || promotion.ProductSales is not { Length: > 0 }) return type;
        if (promotion.HasMixedContent()) return PromotionEndRunBannerWidgetType.MixedContent;
        return promotion.ProductsData is [{ ProductType: ProductType.Bundle }] ? PromotionEndRunBannerWidgetType.SingleProduct : type;
    }

    /// <summary>Not for one bundle of nothing but things to keep.</summary>
    public static bool ShouldShowThumbnails(PromotionData promotion) => promotion.GetConsumablesFromPromoBundle() is not { Count: 0 };

    /// <summary>
    /// Must agree with GetAction on what a tap does. For PurchaseOrView it therefore makes the same
    /// ownership test as PurchaseOrViewCallAction: owned means View, otherwise Purchase. Inspect
    /// gets no button state, and other types get View. A promotion with a null or empty product
    /// list logs a warning and gives None.
    /// </summary>
    public static PurchaseDisplayState GetButtonVisualState(BasePromotionDisplayData display, PromotionData promotion)
    {
        var type = display.GetCallActionType();
        if (type == CallToActionType.Inspect) return PurchaseDisplayState.None;
        if (type != CallToActionType.PurchaseOrView) return PurchaseDisplayState.View;
        if (promotion.ProductsData is { Count: > 0 }) return Shop.ArePromotionProductsOwned(promotion) ? PurchaseDisplayState.View : PurchaseDisplayState.Purchase;
        AppLegacyLoggers.Instance.UI.Warning($" Error fetching the product from the promotion {promotion.ID} . This shouldn't happen, please check the config for this promotion!");
        return PurchaseDisplayState.None;
    }

    /// <summary>
    /// Data attached to the schedule wins; the shop is asked by ID only when there is none, and the
    /// result may still be null.
    /// </summary>
    private static PromotionData? GetPromotion(ScheduledPromotionData promotion) => promotion.PromotionData ?? Shop.GetPromotionData(promotion.ID);
    /// <summary>
    /// Without a UIManager instance this does nothing.
    /// </summary>
    private static void Navigate(string view, StateInfo? state) => UIManager.Instance?.NavigationManager.QueueNavigation(view, state);
}
