/*
 * Maps the best source of the viewed item and skin to a button state, and each state to what it
 * shows and what a click does. The owner sets Item and then calls SetSelectedSkin, which refreshes
 * the button once both are known. GetTypeBySource picks the state and, on the way, stores in
 * _relatedData the challenge or calendar that the show callbacks and click handlers read later.
 * Subclasses supply the item identifier and the reactions to select, play and upgrade.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Season;
using MAVRO.Track.Themes;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Collection;

[Authored]
public sealed class NonConsumableItemActionButtonState : MultiButtonState<string>;

/// <summary>Takes what is looked at, buys it, switches it on, leads to where it can be had, or says what stands in the way.</summary>
public abstract class SkinnableItemActionButton : MultiStateButton<string>
{
    private const string FreePurchaseKey = "ui.store.free";

    [Authored] private NonConsumableItemActionButtonState[] _buttonStates = [];
    [Authored] private PriceDisplay _purchaseButtonPrice;

    /// <summary>Says the same as the skin that is looked at.</summary>
    [Authored] private BreadcrumbNotificationNode? _buttonNotification;

    /// <summary>On the way to the season that has it.</summary>
    [Authored] private RichTextLocalized? _seasonName;
    [Authored] private SeasonHuntTokenImageLoader? _seasonToken;

    /// <summary>On the way to the challenge that has it.</summary>
    [Authored] private RichTextLocalized? _challengeCity;
    [Authored] private ImageLoader? _challengePicture;
    private readonly PurchaseFlowController _purchaseFlowController;

    /// <summary>Which challenge or calendar it is.</summary>
    private string _relatedData = "";

    protected SkinnableItemActionButton() => _purchaseFlowController = new(this);

    /// <summary>Something was bought, and seen. The screen that sold it has given way to a new one by then.</summary>
    public static ListenerList<Action<SkinnableItem>> Bought { get; } = new();

    /// <summary>
    /// Setting this alone redraws nothing. SetSelectedSkin has to follow, so that item and skin
    /// change together before the refresh.
    /// </summary>
    public SkinnableItem? Item { get; set; }
    public string SelectedSkin { get; private set; } = "";
    public BreadcrumbNotificationNode? ButtonNotificationNode => _buttonNotification.OrNull();
    protected MAVROButton? BundleOfferButton { get; private set; }
    protected bool IsShowingDefaultSkin => SelectedSkin == Item?.GetSkinId(0);

    /// <summary>A bundle is the way to what is locked: then it has a button of its own.</summary>
    protected string LockedUnlessOffered => BundleOfferButton is { SceneObject.Active: true } ? ActionButtonType.Hidden : ActionButtonType.Locked;

    /// <summary>
    /// Only the reference is kept. LockedUnlessOffered reads whether that button is active at the
    /// moment it is asked, so the bundle button must be shown or hidden before this one is
    /// refreshed.
    /// </summary>
    public void SetBundleOfferButton(MAVROButton? button) => BundleOfferButton = button;

    public void SetSelectedSkin(string skin)
    {
        SelectedSkin = skin;
        RefreshIfShown();
    }

    public override void UpdateButton(string state)
    {
        // Hidden is a state like the others, but it also switches the whole object off. Any other
        // state switches it on again, even after Hide.
        SceneObject.Active = state != ActionButtonType.Hidden;
        base.UpdateButton(state);
    }

    public void Hide() => SceneObject.Active = false;
    /// <summary>
    /// Undoes Hide without overruling the state: a button whose current state is Hidden stays off.
    /// </summary>
    public void Show() => SceneObject.Active = !IsCurrentType(ActionButtonType.Hidden);

    public void SetSelectedItemPrice(PriceDisplay display)
    {
        // Without an item, or without a product for this skin, the display keeps what it showed
        // before.
        if (Item?.GetProduct(SelectedSkin) is not { } product) return;
        if (product.IsFree) display.ForcePriceText(static () => AppManagers.Localization.GetString(FreePurchaseKey), showIcon: false);
        else display.SetPrice(product);
    }

    protected override IReadOnlyList<MultiButtonState<string>> GetButtonStates() => _buttonStates;
    protected virtual IItemSkinIdentifier? GetItemIdentifier() => null;
    protected virtual void OnSelectButtonPressed() { }
    protected virtual void OnPlayButtonPressed() { }
    protected virtual void OnUpgradeButtonToggled(bool isOn) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        // These callbacks fill in the parts that belong to one state when that state is shown. The
        // other states need no data of their own here.
        HookOnShowCallback(ActionButtonType.Purchase, ShowPurchaseButton);
        HookOnShowCallback(ActionButtonType.SeasonHunt, ShowSeason);
        HookOnShowCallback(ActionButtonType.Challenge, ShowChallenge);
    }

    protected override void OnButtonClicked(string state)
    {
        // States that aren't listed do nothing when clicked. Try shares the handler of Play, and
        // Tokens that of Purchase, since the product itself decides what is paid.
        switch (state)
        {
            case ActionButtonType.Select:
                OnSelectButtonPressed();
                break;
            case ActionButtonType.Play or ActionButtonType.Try:
                OnPlayButtonPressed();
                break;
            case ActionButtonType.Purchase or ActionButtonType.Tokens:
                OnPurchaseButtonPressed();
                break;
            case ActionButtonType.SeasonHunt:
                OnViewSeasonHuntButtonPressed();
                break;
            case ActionButtonType.Challenge:
                OnViewChallengeButtonPressed();
                break;
            case ActionButtonType.Calendar:
                OnViewCalendarButtonPressed();
                break;
        }
    }

    protected override void OnToggleClicked(string state, bool isOn)
    {
        if (state == ActionButtonType.UpgradeToggle) OnUpgradeButtonToggled(isOn);
    }

    private void OnPurchaseButtonPressed()
    {
        // The item is captured at the click, so Bought names the one that was paid for even if
        // Item has changed by the time the purchase ends.
        if (Item is { } item) _purchaseFlowController.DoPurchase(item.GetProduct(SelectedSkin), () => Bought.Raise(item));
    }

    private void OnViewCalendarButtonPressed() => GameShortcut.Open(ShortcutLocation.Calendar, _relatedData);

    private void OnViewSeasonHuntButtonPressed()
    {
        // The base GetItemIdentifier returns null, so this click leads nowhere unless a subclass
        // overrides it.
        if (GetItemIdentifier() is not { } item) return;
        var info = new SeasonHuntPanelStateInfo { AutoScrollReward = AppManagers.SeasonHunt.FindSeasonHuntItemReward(item) };
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiSeasonHuntView, info);
    }

    private void OnViewChallengeButtonPressed()
    {
        // The challenge is looked up again at the click, because it may be gone since the button
        // was drawn. Then nothing opens.
        if (AppManagers.Challenges.GetChallenge(_relatedData) != null) GameShortcut.Open(ShortcutLocation.ChallengePopup, _relatedData);
    }

    private void ShowPurchaseButton() => SetSelectedItemPrice(_purchaseButtonPrice);

    private void ShowSeason()
    {
        // The token is loaded before the season is checked, so it is requested even when there is
        // no theme. In that case the name keeps its earlier text.
        _seasonToken.OrNull()?.LoadToken();
        if (AppManagers.SeasonHunt.CurrentSeasonHunt?.Data?.ThemeId is not { } theme) return;
        _seasonName.OrNull()?.SetText(() => AppManagers.Localization.GetString(SeasonHuntTopBanner.SeasonNames + theme));
    }

    private void ShowChallenge()
    {
        var city = ThemeSystem.Instance.GetCityId(AppManagers.Challenges.GetChallenge(_relatedData)?.TargetCity);
        _challengeCity.OrNull()?.SetText(() => LocalizationHelper.GetCityName(city));
        _challengePicture.OrNull()?.Request($"pictures/icons/icon_city_{city}_01", null);
    }

    protected void RefreshIfShown()
    {
        // Until both item and skin are known there is no state to work out. GetTypeBySource relies
        // on this, as it takes Item to be set.
        if (Item != null && SelectedSkin.Length > 0) RefreshButton();
    }

    /// <summary>By the best way there is to it.</summary>
    protected string GetTypeBySource()
    {
        var source = Item!.GetPrioritizedSource(SelectedSkin);
        // Must come before the related data is read, which depends on the source. If payments are
        // off, FirstIAP becomes Purchase, and both _relatedData and the returned state follow
        // Purchase.
        if (source == ItemSource.FirstIAP && !AppManagers.IAP.CanMakePayments) source = ItemSource.Purchase;
        _relatedData = Item.GetRelatedSourceData(source, SelectedSkin);
        return ActionButtonType.FromItemSource(source);
    }
}
