using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Common;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Shop;

/// <summary>
/// Anything that stands on a page of the shop. The page asks the template whether it has something to show for a description, then binds an instance to it, and later perhaps to another.
/// What the template is asked may depend on nothing but the description, the game data and the managers.
/// </summary>
public abstract class ShopWidget : UIRecycleScrollingElement
{
    protected readonly PurchaseFlowController _purchaseFlowController;
    private Action<ShopWidget>? _onUpdateLayout;

    protected ShopWidget() => _purchaseFlowController = new(this);

    [Authored] public LayoutCellSize WidgetLayoutCellSize { get; private set; } = LayoutCellSize.Size1x1;

    /// <summary>Of the widget in its page.</summary>
    public int Index { get; private set; }
    public ShopWidgetData? ShopWidgetData { get; private set; }

    /// <summary>What it shows now.</summary>
    public ProductData? ProductData { get; protected set; }
    public bool ShowrewardViewAfterPurchase { get; set; } = true;

    /// <summary>One that this widget began.</summary>
    protected bool IsPurchaseInProgress { get; private set; }

    /// <summary>Whether there is a reason to show it.</summary>
    public virtual bool ShouldShowWidget(ShopWidgetData? data) => true;

    /// <summary>A heading goes when the last card below it does.</summary>
    public virtual bool IsNothingAlone => false;

    /// <param name="onViewportChange">Hears whether a widget that reports it can be seen.</param>
    public virtual void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) { }

    /// <summary>Where its badge leads. Empty if it never has one.</summary>
    public virtual string GetBreadcrumbNotificationPath(ShopWidgetData data) => string.IsNullOrEmpty(data.Promotion) ? "" : InGameNotificationsHelper.ShopNotification(data.Promotion);

    /// <param name="onUpdateLayout">Hears when a purchase left nothing to show.</param>
    public virtual void BuildElement(ShopWidgetData data, int index, Action<ShopWidget>? onUpdateLayout)
    {
        ShopWidgetData = data;
        Index = index;
        _onUpdateLayout = onUpdateLayout;
        ProductData = null;
        RefreshWidget();
    }

    public abstract void RefreshWidget();

    [Authored] public void Refresh() => RefreshWidget();

    /// <summary>The promotion that it shows now.</summary>
    public virtual ScheduledPromotionData? FindValidPromotionData(ShopWidgetData data) => AppManagers.Shop.FindValidPromotionForWidget(data);

    [Authored]
    public virtual void HandleOnClickPurchaseButton()
    {
        switch (ShopWidgetData?.Action)
        {
            case ShopWidgetAction.MultiplierPopup:
                var info = new MultiplierUpgradeStateInfo
                {
                    Product = ShopWidgetData.Product,
                    Text = ShopWidgetData.Text,
                    Description = ShopWidgetData.Description,
                };
                UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMultiplierUpgradePopupView, info);
                break;
            case ShopWidgetAction.Purchase: TryToPurchase(ProductData, RewardOrigin.Default, ShowrewardViewAfterPurchase); break;
        }
    }

    public virtual bool InterestedInProduct(ProductData product)
    {
        if (ShopWidgetData?.Product is not { } own) return false;
        return own.Id == product.Id || (product.ProductType == ProductType.Bundle && product.Items.Exists(item => CompareBaseSkinnables(item, own) || own.ContainsItem(item)));
    }

    protected override void OnCreated() => Listen(AppManagers.Shop.PurchaseComplete, HandlePurchaseCompleted);

    protected override void OnDestroyed() => CleanupElement();

    protected virtual void HandlePurchaseCompleted(ProductData product)
    {
        if (!InterestedInProduct(product)) return;
        if (ShouldShowWidget(ShopWidgetData)) RefreshWidget();
        else Leave();
    }

    /// <summary>There is nothing more to show.</summary>
    protected void Leave()
    {
        SceneObject.Active = false;
        _onUpdateLayout?.Invoke(this);
    }

    /// <summary>One at a time.</summary>
    protected void TryToPurchase(ProductData? product, RewardOrigin origin, bool showRewardView)
    {
        if (product == null || IsPurchaseInProgress) return;
        IsPurchaseInProgress = true;
        _purchaseFlowController.DoPurchase(product, HandlePurchaseEnded, HandlePurchaseEnded, origin, RewardPlacement.Store, showRewardView);
    }

    private void HandlePurchaseEnded() => IsPurchaseInProgress = false;

    /// <summary>Outfits and extras can be bought once their courier or board is there: then what sells them has to look again.</summary>
    private static bool CompareBaseSkinnables(RewardItemData item, ProductData own)
    {
        if (item.IsCharacter)
        {
            var outfit = CharacterOutfitIdentifier.FromID(item.ID!);
            return outfit.IsDefault ? own.ContainsItem(item) : AppManagers.Characters.IsOwned(CharacterOutfitIdentifier.DefaultFromCharacter(outfit.Character!));
        }
        if (!item.IsBoard) return false;
        var upgrade = BoardUpgradeIdentifier.FromID(item.ID!);
        return upgrade.IsDefault ? own.ContainsItem(item) : AppManagers.Boards.IsOwned(new BoardUpgradeIdentifier(upgrade.Board));
    }
}
