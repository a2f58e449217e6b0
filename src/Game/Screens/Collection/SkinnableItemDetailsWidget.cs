/*
 * Shows one item in detail and keeps its skin buttons, event, offer timer, bundle button and
 * action button in step with the selected skin. DisplayItem settles on a skin, and for a new item
 * or skin loads the model and calls Populate, which rebuilds the skin buttons. Every change of
 * skin ends in ShowSkinDetails, which redraws the parts that depend on it and raises
 * OnSelectionSkinChanged. Item, SelectedSkin and SelectedSkinButton are the shared state, and most
 * steps take Item to be set. Subclasses supply the model, the names and the look of the buttons.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Items;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Run.Results;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Offers;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Collection;

/// <summary>One courier or board, large, with all its skins, until when it is on offer, and what can be done about it.</summary>
public abstract class SkinnableItemDetailsWidget : Component
{
    /// <summary>A portrait stands here until the model is there, so nobody waits.</summary>
    [Authored] private RunnerPicture _figure;
    [Authored] private RichTextLocalized _itemNameText, _skinNameText;

    /// <summary>Where there is a choice of skins.</summary>
    [Authored] private SceneObject? _skinButtonsRoot;
    [Authored] private NonConsumableItemSkinButton? _skinButtonTemplate;
    [Authored] private UIElementSpawner? _uiElementSpawner;
    [Authored] private SkinnableItemActionButton _actionButton;

    /// <summary>Names the event that gives it more score for a while.</summary>
    [Authored] private EventNameWidget? _eventName;
    [Authored] private AddedMultiplierWidget _multiplierWidget;
    [Authored] private CrewMultiplierWidget? _crewMultiplierWidget;
    [Authored] private UITimeIndicator? _offerTimer;
    [Authored] private MAVROButton? _bundleOfferButton;

    /// <summary>
    /// Holds the buttons now spawned, in skin order. Populate hands them all back to the spawner
    /// before it makes new ones.
    /// </summary>
    protected readonly List<NonConsumableItemSkinButton> _skinButtons = [];

    public ListenerList<Action<string>> OnSelectionSkinChanged { get; } = new(1);

    /// <summary>Its model is shown.</summary>
    public bool IsLoaded { get; protected set; }
    public string SelectedSkin { get; private set; } = "";
    public NonConsumableItemSkinButton? SelectedSkinButton { get; private set; }
    public SkinnableItem? Item { get; private set; }
    public abstract TemporaryMultiplierType MultiplierType { get; }
    public abstract string ProductGroupId { get; }

    protected RunnerPicture Figure => _figure;
    protected SkinnableItemActionButton ActionButton => _actionButton;
    protected abstract RewardType PictureType { get; }

    /// <summary>What it adds for the season's crew.</summary>
    protected abstract int GetCrewMultiplierForItem();

    protected abstract void LoadAndShowItem();
    protected abstract void BuildSkinButton(NonConsumableItemSkinButton button, string skin);
    protected abstract string GetLocalizedItemName();
    protected abstract string GetLocalizedSkinName(string skin);
    protected virtual bool ShouldShowSkinName(string skin) => true;

    public void DisplayItem(SkinnableItem item, string? skin, bool forceRebuild)
    {
        if (string.IsNullOrEmpty(skin) || (_uiElementSpawner.IsAlive() && !ItemWays.IsOpen(item, skin)))
            skin = item.GetSkinId(0)!; // what has no button here can't be chosen
        // Compared before SelectedSkin is overwritten, otherwise a change of skin would go
        // unnoticed. After OnDisabled Item is null, so the first call counts as another item and
        // loads in full.
        var isOther = Item?.ID != item.ID || skin != SelectedSkin;
        SelectedSkin = skin;
        if (!isOther && !forceRebuild)
        {
            // Same item and skin: the model and the skin buttons stay, and only the details are
            // drawn again. The item held so far is kept too, not the one passed in.
            Refresh();
            return;
        }
        Item = item;
        LoadAndShowItem();
        Populate();
    }

    /// <summary>Something of it was added: what the player has of it is known anew.</summary>
    protected void Reload(SkinnableItem? item)
    {
        // Nothing is replaced while no item is shown. SelectedSkin is left alone and the model
        // isn't loaded again, only the texts and buttons are rebuilt.
        if (Item == null || item == null) return;
        Item = item;
        Populate();
    }

    public virtual void SetVisible(bool isVisible) => SceneObject.Active = isVisible;

    public virtual void Populate()
    {
        if (Item == null) return;
        _itemNameText.SetText(GetLocalizedItemName);
        _crewMultiplierWidget.OrNull()?.ShowBonus(GetCrewMultiplierForItem());
        _actionButton.Item = Item;
        _actionButton.SetBundleOfferButton(_bundleOfferButton);
        // Without a spawner there are no skin buttons to choose from, so the details are shown
        // directly. Otherwise SelectSkinButton does it at the end.
        if (!_uiElementSpawner.IsAlive())
        {
            ShowSkinDetails(SelectedSkin);
            return;
        }
        foreach (var button in _skinButtons) _uiElementSpawner.Despawn(button.Transform);
        _skinButtons.Clear();
        // The old button went back to the spawner. If it were still held, SelectSkinButton would
        // switch off a button that may by now stand for another skin.
        SelectedSkinButton = null;
        for (var i = 0; i < Item.SkinCount; i++)
        {
            var skin = Item.GetSkinId(i)!;
            // The first skin gets a button even if it isn't open. DisplayItem falls back to that
            // skin, so its choice has a button to land on.
            if (i > 0 && !ItemWays.IsOpen(Item, skin)) continue;
            var button = _uiElementSpawner.Spawn(_skinButtonTemplate!);
            button.SceneObject.Active = true;
            _skinButtons.Add(button);
            BuildSkinButton(button, skin);
            button.UpdateButtonNotifications(Item.ID, Item.IsSkinOwned(skin));
        }
        // One button is no choice, so the row is hidden unless there are at least two.
        _skinButtonsRoot!.Active = _skinButtons.Count > 1;
        if (_skinButtons.Find(button => button.SkinId == SelectedSkin) is { } selected) SelectSkinButton(selected);
    }

    /// <summary>The same again, after something changed.</summary>
    public virtual void Refresh() => ShowSkinDetails(SelectedSkin);

    protected virtual void HandleSkinButtonSelected(NonConsumableItemSkinButton button)
    {
        // Touching the selected button again would only reload the same model.
        if (button == SelectedSkinButton) return;
        SelectSkinButton(button);
        LoadAndShowItem();
    }

    protected virtual void ShowSkinDetails(string skin)
    {
        _skinNameText.SceneObject.Active = ShouldShowSkinName(skin);
        _skinNameText.SetText(() => GetLocalizedSkinName(skin));
        // Everything optional is switched off first, and the steps below switch on only what fits
        // this skin. Without this, a timer or event of the last skin would stay.
        HideEventAndPromotionElements();
        ShowEvent(skin);
        ShowOfferTimer(GetEndOfOffer(skin));
        // Must run before UpdateActionButton, because the action button's LockedUnlessOffered
        // depends on whether the bundle button is already showing.
        if (!Item!.IsSkinOwned(skin)) TryShowBundleButtons(skin);
        UpdateActionButton(skin);
        OnSelectionSkinChanged.Raise(skin);
    }

    protected virtual void UpdateActionButton(string skin)
    {
        _actionButton.SetSelectedSkin(skin);
        if (SelectedSkinButton.OrNull()?.NotificationNode is { } node) _actionButton.ButtonNotificationNode?.SyncToNode(node);
    }

    protected Sprite? PictureOf(string skin) => ItemPictures.FindWhole(new() { Type = PictureType, ID = $"{Item!.ID}{ItemSkinIdentifier.Separator}{skin}" });

    /// <summary>Content has samples for the eye.</summary>
    protected override void OnCreated() => _skinButtonsRoot.OrNull()?.Clear();

    /// <summary>
    /// Forgetting the item makes the next DisplayItem load everything, even for the same item and
    /// skin.
    /// </summary>
    protected override void OnDisabled() => Item = null;

    private void SelectSkinButton(NonConsumableItemSkinButton button)
    {
        SelectedSkinButton.OrNull()?.SetSelectionState(false);
        (SelectedSkinButton, SelectedSkin) = (button, button.SkinId);
        button.SetSelectionState(true);
        ShowSkinDetails(SelectedSkin);
        // Comes last, after ShowSkinDetails has synced the action button's badge to this button's
        // node.
        button.NotificationNode?.ClearNotification();
    }

    private void HideEventAndPromotionElements()
    {
        _eventName.OrNull()?.SceneObject.Active = false;
        _multiplierWidget.SceneObject.Active = false;
        _bundleOfferButton.OrNull()?.SceneObject.Active = false;
        _offerTimer.OrNull()?.SceneObject.Active = false;
    }

    private void ShowEvent(string skin)
    {
        // The two sources are combined as flags, so either kind of live event is enough.
        if (!Item!.HasSource(ItemSource.LiveEvent_Multiplier | ItemSource.LiveEvent_CharacterHunt, skin)) return;
        _multiplierWidget.SceneObject.Active = true;
        _eventName.OrNull()?.SceneObject.Active = true;
        _eventName.OrNull()?.ShowItemEventName(Item);
        _multiplierWidget.SetItemMultipliers(Item.ID, MultiplierType);
    }

    /// <summary>As long as there is a way to it that there isn't always. The first one counts.</summary>
    private DateTime? GetEndOfOffer(string skin)
    {
        string Related(ItemSource source) => Item!.GetRelatedSourceData(source, skin);

        // The first source that matches decides, even if its end turns out to be null. A skin in
        // both a season and a calendar gets the season's end.
        if (Item!.HasSource(ItemSource.SeasonHunt, skin)) return AppManagers.SeasonHunt.SeasonEnd;
        if (Item.HasSource(ItemSource.Challenge, skin)) return AppManagers.Challenges.GetChallenge(Related(ItemSource.Challenge))?.EndDate;
        foreach (var source in (ReadOnlySpan<ItemSource>)[ItemSource.LiveEvent_Multiplier, ItemSource.LiveEvent_CharacterHunt])
            if (Item.HasSource(source, skin)) return GetEndOf(GameDataManager.Instance.LiveEvents?.GetLiveEventData(Related(source))?.TimeSlotId);
        return Item.HasSource(ItemSource.Calendar, skin) ? AppManagers.Calendars.GetCalendar(Related(ItemSource.Calendar))?.EndTime : null;
    }

    /// <summary>
    /// A time slot that isn't running right now gives null, which ShowOfferTimer takes as nothing
    /// to show.
    /// </summary>
    private static DateTime? GetEndOf(string? timeSlotId) => AppManagers.Scheduler.GetTimeSlotStatus(timeSlotId) is { Happening: true } slot ? slot.EndTime : null;

    private void ShowOfferTimer(DateTime? end)
    {
        // A null end leaves the timer as it is instead of hiding it, so a later call can't wipe an
        // end set earlier.
        if (!_offerTimer.IsAlive() || end == null || Item!.IsSkinOwned(SelectedSkin)) return;
        _offerTimer.SceneObject.Active = true;
        _offerTimer.SetTargetTime(end.Value);
    }

    /// <summary>An offer may hold it together with other things.</summary>
    private void TryShowBundleButtons(string skin)
    {
        ScheduledPromotionData? bundle = null;
        var isTimed = false;
        // Promotions whose products are all owned are passed over. The first one left may replace
        // the timer set from the item's source, and later ones may not. For the button it is the
        // other way round: the last bundle found wins.
        foreach (var product in AppManagers.Shop.GetProductsWithItemInGroup(Item!.ItemData, skin, ProductGroupId) ?? [])
        {
            if (!AppManagers.Shop.IsPromotionProduct(product.Id, out var promotion) || promotion == null) continue;
            if (AppManagers.Shop.ArePromotionProductsOwned(promotion.ID)) continue;
            if (!isTimed) ShowOfferTimer(GetEndOf(promotion.TimeSlotId));
            isTimed = true;
            if (product.ProductType == ProductType.Bundle) bundle = promotion;
        }
        if (bundle == null || !_bundleOfferButton.IsAlive() || !AppManagers.Shop.IsValidPromotion(bundle, DisplayInfoType.Popup)) return;
        if (PromotionsHelper.OpenPopupCallAction(bundle, product: null, queuePopup: false) is not { } open) return;
        _bundleOfferButton.SceneObject.Active = true;
        // ShowSkinDetails runs again and again on the same button. Without this, one click would
        // open the popup once for every earlier pass.
        _bundleOfferButton.RemoveAllListeners();
        _bundleOfferButton.OnClick.Add(open);
    }
}
