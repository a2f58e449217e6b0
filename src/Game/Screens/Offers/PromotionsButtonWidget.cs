/*
 * Fills a fixed column of buttons with the promotions that may be shown now, then decides on the
 * free box and the sign for another game. ShowPromotions can be called again at any time, as it
 * sets each button on or off anew. Each PromotionMenuButton carries its own action and looks, and
 * hides itself when its time is over. The place left free by that is filled only at the next
 * ShowPromotions.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.UI;
using MAVRO.Notices.Popups;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Offers;

/// <summary>The signs of the home screen: what is on offer, and a tin that is free once.</summary>
public sealed class PromotionsButtonWidget : Component
{
    [Authored] private PromotionMenuButton[] _promotionButtons = [];
    [Authored] private SceneObject _freeTokenBoxButton;
    [Authored] private CrossPromotionButton _crossPromotionButton;

    /// <summary>For the last sign of the column, and where that hangs when offers fill it.</summary>
    [Authored] private SceneObject _roomBelowOffers, _roomElsewhere;

    private readonly PurchaseFlowController _purchaseFlowController;

    public PromotionsButtonWidget() => _purchaseFlowController = new(this);

    public void ShowPromotions()
    {
        // Both the next free button and the number filled so far. With three buttons and five
        // promotions of which the second is not valid, the first, third and fourth get places 0, 1
        // and 2, and the loop breaks at the fifth.
        var next = 0;
        foreach (var promotion in AppManagers.Shop.ResolvedPromotions)
        {
            if (next == _promotionButtons.Length) break;
            if (!AppManagers.Shop.IsValidPromotion(promotion, DisplayInfoType.HomeButton)) continue;
            if (promotion.PromotionData is not { HomeButtonPromotionDisplayData: { } display } data) continue;
            if (AppManagers.Shop.ArePromotionProductsOwned(data)) continue;
            // One product that cannot be paid for keeps the whole promotion away. A promotion
            // without a product list passes this check.
            if (data.ProductsData?.Exists(static product => !ShopManager.CanBePaid(product)) == true) continue;
            _promotionButtons[next].SceneObject.Active = true;
            _promotionButtons[next].SetData(display, promotion);
            next++;
        }
        // Just one of the two places is on: a full column sends the last sign elsewhere, and a
        // single free button keeps it below the offers.
        _roomElsewhere.Active = next == _promotionButtons.Length;
        _roomBelowOffers.Active = !_roomElsewhere.Active;
        // Goes on from where the filling stopped and clears what an earlier call may have left on.
        for (; next < _promotionButtons.Length; next++) _promotionButtons[next].SceneObject.Active = false;
        _freeTokenBoxButton.Active = !AppManagers.Shop.HasCollectedFreeTokenBox;
        ShowCrossPromotion();
    }

    [Authored] public void CollectFreeTokenBox() => _purchaseFlowController.FetchFreeTokenBox();

    private void ShowCrossPromotion()
    {
        var offers = AppManagers.CrossPromotions;
        // With nothing to show, MaxBy gives null, and the lookup below is then made with a null
        // id.
        var entry = offers.GetCrossPromotionsToShow(PopupPlacement.Pre, forButton: true).MaxBy(static entry => entry.Priority);
        var related = offers.GetEntryById(entry?.AssociatedPromotion);
        // Relies on a related entry being found only when there is an entry. Without a related one
        // the sign would have nothing to open, so it is hidden.
        if (related != null) _crossPromotionButton.Initialize(entry!, related);
        _crossPromotionButton.SceneObject.Active = related != null;
    }
}

/// <summary>A sign for one promotion, in its colours. It is taken down when the time is over.</summary>
public sealed class PromotionMenuButton : Component
{
    private const string UsualBackground = "button_buy", PressedEnding = "_pressed";

    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private MAVROButton _button;
    [Authored] private ImageLoader _widgetIconLoader;
    [Authored] private RichTextLocalized? _headlineText;
    [Authored] private Image _background, _pressedBackground;
    [Authored] private PromotionColorSchemaReceiver _colorReceiver;

    private readonly PurchaseFlowController _purchaseFlowController;
    /// <summary>
    /// Set only for a promotion with a timer; OnUpdate looks at the timer first for that reason.
    /// </summary>
    private DateTime _endTime;

    public PromotionMenuButton() => _purchaseFlowController = new(this);

    public void SetData(HomeButtonPromotionDisplayData display, ScheduledPromotionData promotion)
    {
        // Buttons are used again for other promotions, and a listener left behind would start the
        // old action too.
        _button.RemoveAllListeners();
        _button.OnClick.Add(PromotionsHelper.GetAction(_purchaseFlowController, display, promotion, queuePopup: false));
        _timeIndicator.SceneObject.Active = display.ShowTimer;
        if (display.ShowTimer)
        {
            _endTime = AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).EndTime;
            _timeIndicator.SetTargetTime(_endTime);
        }
        _widgetIconLoader.Request(display.IconId);
        SetBackground(display.BackgroundImageId);
        _colorReceiver.ApplySchema(display.SharedDisplayData?.ColorSchema);
        if (display.SharedDisplayData?.HeadlineTextKey is { Length: > 0 } key) _headlineText.OrNull()?.SetText(() => AppManagers.Localization.GetString(key));
    }

    protected override void OnUpdate()
    {
        // Without a timer _endTime may still be the default date, long past, and the button would
        // vanish at once if the first check were missing.
        if (_timeIndicator.SceneObject.Active && _endTime <= AppCore.Time.ClientTime) SceneObject.Active = false;
    }

    private void SetBackground(string? name)
    {
        if (SystemProvider.Instance.GetSystem<UIItemVisualsSystem>() is not { } visuals) return;
        // A missing or unknown name falls back before the ending is added, so both pictures come
        // from the same family: button_buy and button_buy_pressed. Only the plain name is checked,
        // so each background needs a pressed partner under the same name.
        if (string.IsNullOrEmpty(name) || visuals.GetBackground(name) == null) name = UsualBackground;
        (_background.Sprite, _pressedBackground.Sprite) = (visuals.GetBackground(name), visuals.GetBackground(name + PressedEnding));
    }
}
