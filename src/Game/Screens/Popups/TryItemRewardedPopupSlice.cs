/*
 * Runs both halves of a trial: lending an item for a film, and offering it for sale afterwards.
 * InitializeRewardedPopup finds or makes the Offer, whose IsPurchase decides texts and buttons,
 * and Load fetches the assets before any content is shown. A watched film grants the courier and
 * starts a short wait in UpdateSlice, which then closes the popup and starts the run. It also sets
 * ShouldOfferPurchase in the saved state, which makes the next offer for the same data a purchase.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Events;
using MAVRO.Notices.Popups;
using MAVRO.Presentation.Boards;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Character;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Popups;

/// <summary>Lends a courier for a film, and begins the run at once. After that run it asks whether they shall stay.</summary>
public sealed class TryItemRewardedPopupSlice : RewardedPopupSlice<TryItemPopupData>
{
    private const string KeepTitle = "ui.tryCharacter.offer_header_getNow", KeepText = "ui.tryCharacter.offer_description_getNow";
    private const string TryTitle = "ui.tryCharacter.trial_subheader_trial", TryText = "ui.tryCharacter.trial_description";

    /// <summary>For the courier to get dressed.</summary>
    private const float SecondsToDress = 0.25f;

    [Authored] private SceneObject _loadingContent, _contentRoot, _adsButton, _failedState;
    [Authored] private RichTextLocalized _headerLocale, _subHeaderLocale, _descriptionLocale;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private MeshPreviewController _previewController;

    private readonly AbstractAssetLoaderGroup _assetLoader;
    private readonly PurchaseFlowController _purchaseController;
    private Offer? _offer;
    /// <summary>
    /// _isWaitingToStart covers only the wait before the run, while _didAccept stays true until
    /// closing, where the report reads it.
    /// </summary>
    private bool _didAccept, _isWaitingToStart;
    private float _waitingTimer;

    /// <summary>
    /// Both helpers need this slice, which a field initializer can't pass, so the constructor makes
    /// them.
    /// </summary>
    public TryItemRewardedPopupSlice() => (_assetLoader, _purchaseController) = (new(this), new(this));

    private static RewardedPopupModel Model => AppManagers.Profiles.Current.RewardedPopups;

    /// <summary>
    /// Looked up by popup ID, so each try popup keeps its own list of offers and its own cooldown.
    /// </summary>
    private TryItemPopupState State => Model.GetOrCreateTryItemState(RewardedPopupData.ID);

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        if (!_isWaitingToStart) return;
        var runner = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull();
        // Each frame that finds the outfit still loading sets the wait back to the full 0.25
        // seconds. At 0.05 seconds a frame the last such frame leaves 0.20, which about four more
        // use up. Without a runner only the timer counts.
        if (runner?.Graphics.LoadingStatus == AssetLoadingStatus.Loading) _waitingTimer = SecondsToDress;
        _waitingTimer -= VantorTime.unscaledDeltaTime;
        if (_waitingTimer > 0) return;
        _isWaitingToStart = false;
        // Set only here, when the run really begins, so a dismissed trial never leads to a
        // purchase offer. The model is told by hand, because the flag is changed on the state
        // behind its back.
        State.ShouldOfferPurchase = true;
        Model.NotifyChanges();
        // Closes before the run is announced, so the popup's exit and its report come ahead of
        // whatever answers the event.
        ClosePopup(PopupClosedEvent.ActionClaim);
        EventProvider.State_PlayerStartedRun.DispatchEvent();
    }

    public override void Hide()
    {
        base.Hide();
        _assetLoader.ReleaseAll();
    }

    public override void HandleOnClosePopup()
    {
        // Refused during the wait, as UpdateSlice will close the popup itself. Otherwise the
        // callback runs once at most, because ClosePopup is true only the first time; a finished
        // purchase comes through here as well.
        if (!_isWaitingToStart && ClosePopup(PopupClosedEvent.ActionDismiss)) ResultCallback?.Invoke();
    }

    /// <summary>By the time that the prize was seen, this slice may have gone: then a method of it would no longer be called.</summary>
    [Authored]
    public void BuyTriedItem()
    {
        // A lambda that used this directly would have the slice as its target. Capturing a local
        // gives it a closure object instead.
        var popup = this;
        _purchaseController.DoPurchase(_offer!.Product, () => popup.HandleOnClosePopup());
    }

    protected override void InitializeRewardedPopup()
    {
        // MakeOffer changes the profile, so it must not run twice for one popup. The first call
        // may return a purchase and clear the flag; a second would then lend another item in the
        // middle of the sale.
        if (NavigationContext!.TryGet<Offer>(out var made)) _offer = made;
        else
        {
            _offer = MakeOffer();
            NavigationContext.Set(_offer);
        }
        // Everything but the loading sign is hidden until ShowContent or ShowFailure decides what
        // may be seen.
        foreach (var part in (ReadOnlySpan<SceneObject>)[_contentRoot, _adsButton, _failedState, _priceDisplay.SceneObject]) part.Active = false;
        _loadingContent.Active = true;
        if (_offer.Product is not { } product) return;
        _headerLocale.SceneObject.Active = !_offer.IsPurchase;
        _headerLocale.SetText(() => product.GetMainItem() is { IsCharacter: true } item
            ? AppManagers.Localization.GetString("characters", item.GetCharacterOutfitId().Character ?? "", "description")
            : "");
        _subHeaderLocale.SetText(() => AppManagers.Localization.FormatString(_offer.IsPurchase ? KeepTitle : TryTitle, GetName(product)));
        _descriptionLocale.SetText(() => AppManagers.Localization.FormatString(_offer.IsPurchase ? KeepText : TryText, GetName(product)));
        Load(product);
    }

    protected override void HandleOnWatchedAdSuccess()
    {
        // A second success would restart the wait and grant the trial again.
        if (_didAccept || _offer?.Product?.GetMainItem() is not { IsCharacter: true } item) return;
        (_didAccept, _isWaitingToStart, _waitingTimer) = (true, true, SecondsToDress);
        _adsButton.Active = false;
        AppManagers.Characters.TryCharacter(
            item.GetCharacterOutfitId(), RewardOrigin.TryAnItem, RewardedPopupData.ItemExpirationType, RewardedPopupData.ItemExpirationValue);
        AppManagers.Characters.SelectCharacter(item.GetCharacterOutfitId()); // not everybody steps forward by themselves
    }

    protected override void OnClosed()
    {
        // The report needs both the product and its reference product; if either is missing,
        // nothing is logged. It runs inside ClosePopup, so after a dismissal _didAccept is still
        // false.
        if (_offer?.Product is not { } product || TryItemOffers.Find(RewardedPopupData.GetReferenceProductId(product.Id)) is not { } reference) return;
        TryItemEvent? report = product.ProductType switch
        {
            ProductType.Character => new TryCharacterEvent(),
            ProductType.Hoverboard => new TryBoardEvent(),
            _ => null
        };
        if (report != null) AppManagers.Analytics.LogEvent(report.Configure(_offer.IsPurchase, _didAccept, reference, product));
    }

    private static string GetName(ProductData product) => product.GetMainItem() is { IsCharacter: true } item
        ? LocalizationHelper.GetCharacterFirstName(item.GetCharacterOutfitId().Character ?? "")
        : ProductLook.GetName(product);

    /// <summary>Once a popup: after a purchase its slice is made anew.</summary>
    private Offer MakeOffer()
    {
        var state = State;
        if (state.ShouldOfferPurchase)
        {
            // Spent as the offer is made, so one trial run brings one offer to buy, whether the
            // player takes it or not.
            state.ShouldOfferPurchase = false;
            Model.ResetLastTriedPopupIndex();
            return new(TryItemOffers.FindProductToKeep(state), IsPurchase: true);
        }
        // Counts from the opening, not from the film: at 40 runs and a cooldown of 5,
        // IsAnythingLeft refuses this popup until run 45.
        state.MinRunToShow = AppManagers.Profiles.Current.Stats.TotalRuns + RewardedPopupData.GetRandomCooldown();
        var product = RewardedPopupData.GetNextProductId(state.LastOfferedProducts);
        // FindTried reads this as a position in the same array, so the third popup is stored as 2.
        // IndexOf gives -1 for data that isn't in it, which FindTried takes as nobody tried.
        Model.LastTriedPopupIndex = Array.IndexOf(Backend.GameData.GameDataManager.Instance.RewardedPopups!.TryItemPopups, RewardedPopupData);
        // Noted before any film is watched, so an offer that is turned down is recorded too.
        if (product != null) Model.AddTriedItemTo(RewardedPopupData.ID, product);
        return new(TryItemOffers.Find(product), IsPurchase: false);
    }

    /// <summary>What the run will need is there before it begins.</summary>
    private void Load(ProductData product)
    {
        // Both handlers are attached before Load is called, so even a load that ends at once is
        // heard.
        _assetLoader.OnRequestsSuccess += ShowContent;
        _assetLoader.OnRequestsError += ShowFailure;
        switch (product.GetMainItem())
        {
            // The type decides the case; "is var" always matches and only names the id for the
            // lines below.
            case { Type: RewardType.Hoverboard } item when item.GetBoardUpgradeId() is var board:
                foreach (var purpose in (ReadOnlySpan<BoardPurpose>)[BoardPurpose.Run, BoardPurpose.Menu])
                    _assetLoader.Register<SceneObject>(HoverboardLoader.BoardTemplateId(board.Board!, purpose));
                // A default board has no upgrade, so its templates are all there is to fetch.
                if (!board.IsDefault) _assetLoader.Register<BoardUpgradeConfig>(HoverboardLoader.UpgradeConfigId(board.Board!, board.Upgrade!));
                break;
            case { Type: RewardType.Character } item when item.GetCharacterOutfitId() is var outfit:
                foreach (var mode in (ReadOnlySpan<OutfitVisualMode>)[OutfitVisualMode.Run, OutfitVisualMode.Menu])
                    _assetLoader.Register<OutfitBaseConfig>(OutfitBaseConfig.IdToOutfitConfig(outfit.Character!, outfit.Outfit, mode));
                break;
            default: return;
        }
        _assetLoader.Load();
    }

    /// <summary>
    /// Reached only from the loader, after InitializeRewardedPopup has set _offer and found a
    /// product.
    /// </summary>
    private void ShowContent()
    {
        (_loadingContent.Active, _contentRoot.Active) = (false, true);
        (_adsButton.Active, _priceDisplay.SceneObject.Active) = (!_offer!.IsPurchase, _offer.IsPurchase);
        if (_offer is { IsPurchase: true, Product: { } product }) _priceDisplay.SetPrice(product);
        _previewController.ShowFromRewardItem(_offer.Product!);
    }

    /// <summary>
    /// The ad button stays hidden, so no film can be spent on an item that didn't load.
    /// </summary>
    private void ShowFailure() => (_loadingContent.Active, _failedState.Active) = (false, true);

    /// <summary>
    /// Kept in the navigation context rather than in the slice, so it lasts as long as the popup.
    /// Product is null when there is nothing to lend or to keep.
    /// </summary>
    private sealed class Offer(ProductData? product, bool IsPurchase) : StateInfo
    {
        public ProductData? Product => product;
        public bool IsPurchase { get; } = IsPurchase;
    }
}
