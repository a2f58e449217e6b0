/*
 * Helps out when boards, headstarts, score boosters, other currencies or outfit tokens run short.
 * PrepareShow splits into two layouts: ShowTokenBox for tokens, and ShowRegular for the rest,
 * which offers a product and, for the three named kinds, a film as well. Gains in the regular
 * layout pass through NoteGain, which keeps the popup open and makes its closing answer true. The
 * token box instead ends the popup, either through the late answer or through Leave.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Screens.Films;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>No board, tailwind or express stamp is left: one costs coins, another a film. Keepsakes come in tins.</summary>
public sealed class NotEnoughOtherCurrencySlice : NotEnoughCurrencySlice
{
    private const string HoverboardProductId = "hoverboard_single", HeadstartProductId = "headstart_single";
    private const string ScoreboosterProductId = "scoreBooster_single", TokenBoxProductId = "token_box";
    private const string NeedHoverboardTitle = "needHoverboardsTitle", NeedHoverboardDescription = "needHoverboardsDescription";
    private const string NeedHeadStartTitle = "needHeadstartsTitle", NeedHeadStartDescription = "needHeadstartsDescription";
    private const string NeedScoreBoosterTitle = "needScoreBoostersTitle", NeedScoreBoosterDescription = "needScoreBoostersDescription";
    private const string FreePurchaseKey = "ui.store.free", FreeWithNumberKey = "ui.store.freeWithNumber", YouHave = "youHave";

    [Authored] private RichTextLocalized _titleText, _footerText, _youHaveText, _tokensTitleText;
    [Authored] private Label _adWatchButtonText;
    [Authored] private PriceDisplay _tokenBoxPriceDisplay, _currencyPriceDisplay;
    [Authored] private MAVROButton _purchaseTokenBoxButton, _purchaseButton;
    [Authored] private AdsButtonWidget _adWatchWidget;
    [Authored] private SceneObject _regularWidget, _tokenBoxWidget, _hoverboardModel, _scoreBoosterModel, _headStartModel;
    [Authored] private CurrencyImage _otherModel;

    private readonly PurchaseFlowController _purchaseFlowController;
    /// <summary>
    /// Null if the game data has no such product; the price is hidden then.
    /// </summary>
    private ProductData? _buyableProduct;
    private AdPlacementData? _adPlacementData;
    /// <summary>
    /// What the last film paid, kept until Hide reads it.
    /// </summary>
    private CurrencyType _freeCurrencyWithAds;
    /// <summary>
    /// Set by a purchase or a film, and read as the answer when the player closes the popup.
    /// </summary>
    private bool _boughtCurrency;

    public NotEnoughOtherCurrencySlice() => _purchaseFlowController = new(this) { ShouldUnpauseAfterFlow = false }; // the run goes on when this popup closes

    protected override CurrencyType UsualType => CurrencyType.HeadStarts;
    protected override bool HasWhatWasMissing => _boughtCurrency;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Exactly one of the two layouts is active, and only its buttons are wired.
        var isToken = Currency.IsTokenType(StateInfo.CurrencyType);
        (_regularWidget.Active, _tokenBoxWidget.Active) = (!isToken, isToken);
        if (isToken) ShowTokenBox();
        else ShowRegular();
    }

    public override void Hide()
    {
        base.Hide();
        // Only a film that paid headstarts or score boosters opens the booster window; bought ones
        // don't set this field. It is cleared afterwards so that another Hide doesn't open the
        // window again.
        if (_freeCurrencyWithAds is CurrencyType.HeadStarts or CurrencyType.ScoreBoosters) EventProvider.Ui_OpenBoosterWindow.DispatchEvent();
        _freeCurrencyWithAds = CurrencyType.None;
    }

    private static ProductData? GetProduct(string id) => GameDataManager.Instance.Products?.GetProduct(id);

    private void ShowRegular()
    {
        // All models go dark first, as each branch below lights just its own.
        foreach (var model in (ReadOnlySpan<SceneObject>)[_hoverboardModel, _headStartModel, _scoreBoosterModel, _otherModel.SceneObject]) model.Active = false;
        // Stays hidden unless RequestAd finds a reward; OfferPack asks for no film at all.
        _adWatchWidget.Hide();
        RefreshBalance();
        _purchaseButton.OnClick.Add(Buy);
        // Both listeners are in place before the switch, because Offer may already initialize the
        // film button. A failed film asks for the next one.
        _adWatchWidget.OnWatchedAdSuccess.Add(OnRewardedAdSuccessful);
        _adWatchWidget.OnWatchedAdFailure.Add(RequestAd);
        switch (StateInfo.CurrencyType)
        {
            case CurrencyType.Hoverboards:
                Offer(NeedHoverboardTitle, NeedHoverboardDescription, HoverboardProductId, _hoverboardModel, AdPlacementOptionsId.NeedHoverBoardsID);
                break;
            case CurrencyType.HeadStarts:
                Offer(NeedHeadStartTitle, NeedHeadStartDescription, HeadstartProductId, _headStartModel, AdPlacementOptionsId.NeedHeadStartID);
                break;
            case CurrencyType.ScoreBoosters:
                Offer(NeedScoreBoosterTitle, NeedScoreBoosterDescription, ScoreboosterProductId, _scoreBoosterModel, AdPlacementOptionsId.NeedScoreBoosterID);
                break;
            default:
                OfferPack(StateInfo.CurrencyType);
                break;
        }
    }

    private void Offer(string title, string footer, string productId, SceneObject model, AdPlacementOptionsId placement)
    {
        var type = StateInfo.CurrencyType; // one may come for more without having run out
        // The title is a function, run again by NoteGain: after the first gain the wallet has some
        // of the currency, and the words change from what is missing to the plain name.
        Offer(
            () => AppManagers.Profiles.Current.Wallet.HasCurrency(type) ? LocalizationHelper.GetCurrencyName(type) : LocalizationHelper.GetNotEnoughOtherCurrencyText(title),
            () => LocalizationHelper.GetNotEnoughOtherCurrencyText(footer),
            GetProduct(productId));
        model.Active = true;
        _adPlacementData = AppManagers.AdPlacements.GetAdPlacementData(placement);
        // Only the film is lost then: RequestAd returns without a placement, and the product can
        // still be bought.
        if (_adPlacementData == null) AppLegacyLoggers.Instance.UI.Warning($"[NotEnoughOtherCurrencySlice] Error trying to fetch AdPlacementData. Id {placement} not valid");
        RequestAd();
    }

    /// <summary>What has no words of its own here, such as tickets. Those that come free once a week aren't meant.</summary>
    private void OfferPack(CurrencyType type)
    {
        // Looks for packs whose main item is the currency sought and which have a price that can
        // be paid. Without game data the result is null, and without a match MinBy gives null;
        // both lead Offer to hide the price.
        var packs = GameDataManager.Instance.Products?.Products.Values.Where(product =>
            product is { ProductType: ProductType.CurrencyPack, Cost.CurrencyType: not CurrencyType.None } &&
            ShopManager.CanBePaid(product) &&
            product.GetMainItem()?.GetCurrencyType() == type);
        Offer(() => LocalizationHelper.GetCurrencyRewardName(type), () => LocalizationHelper.GetCurrencyRewardSubtitle(type), packs?.MinBy(product => product.Cost?.Value));
        _otherModel.SetCurrency(type);
        _otherModel.SceneObject.Active = true;
    }

    private void Offer(Func<string> title, Func<string> footer, ProductData? product)
    {
        _titleText.SetText(title);
        _footerText.SetText(footer);
        _buyableProduct = product;
        _currencyPriceDisplay.SceneObject.Active = product != null;
        // The price display is filled only when there is a product to price.
        if (product != null) _currencyPriceDisplay.SetPrice(product);
    }

    /// <summary>For as many films as there may be.</summary>
    private void RequestAd()
    {
        // Called at the start and after each film, watched or failed. Without a placement or a
        // reward it leaves the button as it is.
        if (_adPlacementData?.Reward is not { } reward) return;
        _adWatchButtonText.Text = AppManagers.Localization.FormatString(FreeWithNumberKey, reward.Value.ToFormattedNumber());
        _adWatchWidget.Initialize(_adPlacementData);
    }

    private void RefreshBalance()
    {
        // The number is read once and kept by the text function, so this must be called again
        // after each gain.
        var balance = AppManagers.Profiles.Current.Wallet.GetCurrency(StateInfo.CurrencyType);
        _youHaveText.SetText(() => string.Format(CultureInfo.InvariantCulture, "{0}: {1}", LocalizationHelper.GetUIFlowText(YouHave), balance.ToFormattedNumber()));
    }

    /// <summary>
    /// The reward screen is left out, and the popup stays open with its new balance; whoever asked
    /// hears of it on closing.
    /// </summary>
    private void Buy() => _purchaseFlowController.DoPurchase(_buyableProduct, NoteGain, showRewardViewAfterPurchase: false);

    private void NoteGain()
    {
        _boughtCurrency = true;
        // Runs the title function from Offer again, so the wallet must hold the gain by now.
        _titleText.UpdateText();
        RefreshBalance();
    }

    private void OnRewardedAdSuccessful()
    {
        // A film can only succeed after RequestAd has found a placement with a reward, so neither
        // is null here.
        var reward = _adPlacementData!.Reward!;
        _freeCurrencyWithAds = reward.GetCurrencyType();
        // The wallet is credited before NoteGain, which reads the balance from it.
        AppManagers.Profiles.Current.Wallet.AddCurrency(_freeCurrencyWithAds, reward.Value, RewardOrigin.RewardedVideo);
        NoteGain();
        RequestAd();
    }

    private void ShowTokenBox()
    {
        var token = StateInfo.CurrencyType;
        var next = AppManagers.Characters.GetNextTokenUnlockableOutfit(token, out _);
        // The title changes only if there is a next outfit to unlock; otherwise the text stays as
        // it was.
        if (next.Character != null) _tokensTitleText.SetText(() => LocalizationHelper.GetTokenCollectToUnlockText(token, StateInfo.AmountNeeded, next.Character, next.Outfit));
        // Until the free box has been collected, the same button hands that out and shows the word
        // for free instead of a price.
        if (AppManagers.Shop.HasCollectedFreeTokenBox)
        {
            if (GetProduct(TokenBoxProductId) is { } box) _tokenBoxPriceDisplay.SetPrice(box);
            _purchaseTokenBoxButton.OnClick.Add(BuyTokenBox);
        }
        else
        {
            _tokenBoxPriceDisplay.ForcePriceText(static () => AppManagers.Localization.GetString(FreePurchaseKey), showIcon: false);
            _purchaseTokenBoxButton.OnClick.Add(CollectFreeTokenBox);
        }
    }

    /// <summary>
    /// The late answer is made before the purchase begins, and later reports true only if the
    /// popup's context is still the current one.
    /// </summary>
    private void BuyTokenBox() => _purchaseFlowController.DoPurchase(GetProduct(TokenBoxProductId), GetLateAnswer());

    /// <summary>The popup makes room for the tin, and comes to its end before that is paid: so somebody else buys it.</summary>
    private void CollectFreeTokenBox()
    {
        // Leave marks the request as answered, so unlike the bought box, the free one never calls
        // the callback of whoever asked.
        Leave();
        // This controller belongs to the UIManager, not to the slice, and so can go on after the
        // popup is dismissed.
        new PurchaseFlowController(UIManager.Instance!).FetchFreeTokenBox();
    }
}
