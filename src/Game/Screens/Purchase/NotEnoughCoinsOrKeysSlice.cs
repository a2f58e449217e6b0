/*
 * Offers up to three ways to get missing coins or keys, and counts down StateInfo.AmountNeeded as
 * they come in. Refresh redraws everything from the current StateInfo: header, wanted product,
 * then film and packs through BuildEntries. TurnTo lays the current request on a stack and shows
 * another, and TurnBack takes it up again. Purchases come back through the shop's PurchaseComplete
 * and films through their own callback; both end in Answer of the base class once enough is there.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Screens.Films;
using MAVRO.Screens.Shop.Products;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Purchase;

/// <summary>So many coins or keys are missing: a film, the smallest pack that suffices, the next larger one. Packs cost the other currency, and if that is missing too, the same popup turns to it and back.</summary>
public sealed class NotEnoughCoinsOrKeysSlice : NotEnoughCurrencySlice
{
    /// <summary>
    /// Places in the list, shared by the film and the packs.
    /// </summary>
    private const int WidgetCount = 3;

    [Authored] private SceneObject _coinsHeaderIcon, _keysHeaderIcon, _firstPaidCharacterWidget;
    [Authored] private RewardedAdWatchingControl _freeCoinsTemplate, _freeKeysTemplate;
    [Authored] private CurrencyPackWidget _packTemplate;
    [Authored] private RichTextLocalized _currencyTypeText;
    [Authored] private Label _currencyNeededText;
    [Authored] private Transform _layoutRoot;

    /// <summary>What the player wanted to buy, and how far that is paid.</summary>
    [Authored] private SceneObject _product;
    [Authored] private RichTextLocalized _productName;
    [Authored] private ImageLoader _productIcon;
    [Authored] private ProgressBar _productProgress;
    [Authored] private Label _productProgressText;

    private readonly PurchaseFlowController _purchaseFlowController;
    /// <summary>
    /// Requests waiting beneath the current one, the latest on top. IsSought reads them too, so
    /// their currencies are ruled out as a price for packs.
    /// </summary>
    private readonly Stack<NotEnoughCurrencyStateInfo> _covered = [];

    public NotEnoughCoinsOrKeysSlice() => _purchaseFlowController = new(this);

    protected override CurrencyType UsualType => CurrencyType.Coins;
    /// <summary>
    /// A pack may bring more than was needed and push the amount below zero, which counts as
    /// enough.
    /// </summary>
    protected override bool HasWhatWasMissing => StateInfo.AmountNeeded < 1;

    public override void PrepareShow()
    {
        // The base sets StateInfo, which Refresh reads, so it has to come first.
        base.PrepareShow();
        ListenWhileShown(AppManagers.Shop.PurchaseComplete, OnPurchaseComplete);
        // New game data can change the shop layout and the film placements, so the entries are
        // built anew.
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, Refresh);
        Refresh();
    }

    [Authored] public void CloseButtonClicked() => Close();

    /// <summary>The popup is open already: it speaks of something else until <see cref="TurnBack"/>.</summary>
    public void TurnTo(NotEnoughCurrencyStateInfo info)
    {
        // The old request must be pushed before StateInfo is replaced. Setting StateInfo also
        // clears the mark that an answer was given, so the new request can be answered in its
        // turn.
        _covered.Push(StateInfo);
        StateInfo = info;
        Refresh();
    }

    /// <returns>False if there is nothing to turn back to.</returns>
    public bool TurnBack()
    {
        if (!_covered.TryPop(out var info)) return false;
        StateInfo = info;
        Refresh();
        return true;
    }

    /// <summary>None if the product has none of it.</summary>
    private static RewardItemData? FindItem(ProductData product, CurrencyType type) => product.Items.Find(item => item.IsCurrency && item.GetCurrencyType() == type);

    private void Refresh()
    {
        // Purchases may leave the amount negative: 100 needed less a pack of 500 is -400, shown as
        // 0. The text function below keeps these two locals, not whatever StateInfo holds later.
        var (type, missing) = (StateInfo.CurrencyType, Math.Max(0, StateInfo.AmountNeeded));
        (_coinsHeaderIcon.Active, _keysHeaderIcon.Active) = (type == CurrencyType.Coins, type != CurrencyType.Coins);
        _currencyTypeText.SetText(() => LocalizationHelper.GetCurrencyRewardName(type, missing));
        _currencyNeededText.Text = missing.ToFormattedNumber();
        _firstPaidCharacterWidget.Active = FirstPaidCharacterShopWidget.IsSomebodyOffered;
        ShowProduct();
        BuildEntries(type, GetPacks(type));
    }

    private void ShowProduct()
    {
        // A price above zero is required here because the progress below divides by it.
        _product.Active = StateInfo.Product is { Items.Count: > 0, Cost.Value: > 0 };
        if (!_product.Active) return;
        var (product, price) = (StateInfo.Product!, StateInfo.Product!.Cost!.Value);
        // Capped at the price, so the bar ends at full: 120 of 300 gives 0.4 and "120/300", while
        // 450 of 300 gives 1 and "300/300".
        var balance = Math.Min(price, AppManagers.Profiles.Current.Wallet.GetCurrency(StateInfo.CurrencyType));
        _productName.SetText(() => ProductLook.GetName(product));
        ProductLook.Show(product, _productIcon);
        _productProgress.SetValueNormalized((float)balance / price, updateImmediately: true);
        _productProgressText.Text = string.Format(CultureInfo.InvariantCulture, "{0}/{1}", balance.ToFormattedNumber(), price.ToFormattedNumber());
    }

    /// <summary>All that the shop sells now, the smallest first. Never for what is missing itself: coins for keys for coins would only lose some.</summary>
    private List<ProductData> GetPacks(CurrencyType type)
    {
        var packs = new List<ProductData>();
        foreach (var layout in GameDataManager.Instance.Shop?.GetShopLayout() ?? [])
        {
            // An empty layout is logged and adds nothing; the remaining layouts are still read.
            if (layout.Widgets.Length == 0) AppLegacyLoggers.Instance.UI.Warning("Not Enough Currency View was unable to fetch proper Shop Layout Data");
            foreach (var widget in layout.Widgets)
            {
                if (widget.Product is not { ProductType: ProductType.CurrencyPack, Cost: { CurrencyType: not CurrencyType.None } cost } product) continue;
                // The price may be neither the currency on show nor one waiting in the stack. If
                // coins were asked for first and the popup has turned to keys, packs of keys that
                // cost coins are left out.
                if (IsOffered(product) && !IsSought(cost.CurrencyType) && FindItem(product, type) != null) packs.Add(product);
            }
        }
        // BuildEntries relies on this rising order to find the smallest sufficient pack. Each pack
        // here has passed the FindItem check above, so the item is there.
        return [.. packs.OrderBy(product => FindItem(product, type)!.Value)];
    }

    private bool IsSought(CurrencyType type) => StateInfo.CurrencyType == type || _covered.Any(info => info.CurrencyType == type);

    private static bool IsOffered(ProductData product)
    {
        if (!ShopManager.CanBePaid(product)) return false;
        // What can be bought only once drops out as soon as it is owned or its social media reward
        // is claimed.
        return !product.CanOnlyBeBoughtOnce || !(AppManagers.Shop.IsProductOwned(product) || AppManagers.Shop.IsSocialMediaRewardClaimed(product.Id));
    }

    /// <summary>From the smallest pack that suffices up; where there are too few, the next smaller ones too.</summary>
    private void BuildEntries(CurrencyType type, List<ProductData> packs)
    {
        // The children are copied into an array first, so that destroying them doesn't disturb the
        // walk.
        foreach (var entry in (SceneObject[])[.. _layoutRoot.SceneObject.Children]) entry.Destroy();
        // With packs of 100, 500, 1000 and 5000 and 400 needed, this is 1: the list begins at 500.
        // It is -1 if no pack suffices, and then the start is three from the end, or 0 if there
        // are fewer.
        var enough = packs.FindIndex(product => FindItem(product, type)!.Value >= StateInfo.AmountNeeded);
        var first = enough >= 0 ? enough : Math.Max(0, packs.Count - WidgetCount);
        var room = WidgetCount;
        if (TryAddFilm(type))
        {
            room--;
            // The film has taken a place. With four packs of keys, none sufficient, the start
            // moves from 1 to 2, so the two largest fill the two places left.
            if (type == CurrencyType.Keys && enough < 0) first++;
        }
        for (var i = first; i < packs.Count && room > 0; i++, room--) AddPack(packs[i], type, isEnough: i == enough);
        // Fills remaining places downwards from just below the start. The start can lie past the
        // end after the step above: with one pack it is 1, and Math.Min brings the walk back to
        // index 0.
        for (var i = Math.Min(first, packs.Count) - 1; i >= 0 && room > 0; i--, room--) AddPack(packs[i], type, isEnough: false);
    }

    private void AddPack(ProductData product, CurrencyType type, bool isEnough)
    {
        // Tells whether the currency this pack costs is itself on sale, by the same rules: for a
        // pack of coins that costs keys, packs of keys priced in coins don't count.
        var leadsOn = GetPacks(product.Cost!.CurrencyType).Count > 0;
        _packTemplate.Copy(_layoutRoot.SceneObject).SetData(product, FindItem(product, type)!.Value, isEnough, leadsOn, Buy);
    }

    /// <summary>
    /// True only if a film entry was really added, since BuildEntries gives up a place for it.
    /// </summary>
    private bool TryAddFilm(CurrencyType type)
    {
        var (adverts, template) = (AppManagers.AdPlacements, type == CurrencyType.Coins ? _freeCoinsTemplate : _freeKeysTemplate);
        if (adverts.GetAdPlacementData(template.GetAdPlacementOptionsId) is not { } placement || adverts.IsAdPlacementCapped(placement)) return false;
        if (type == CurrencyType.Keys && GameDataManager.Instance.General is { EnableNotEnoughKeysAds: false }) return false;
        // For keys the next film must pay keys; a placement with no next reward is refused as
        // well.
        if (type == CurrencyType.Keys && adverts.GetNextVideoReward(placement)?.ID != nameof(CurrencyType.Keys)) return false;
        var film = template.Copy(_layoutRoot.SceneObject);
        film.ShowrewardViewAfterWatch = StateInfo.ShouldShowRewardScreen;
        film.OnAdWatchedSuccess.Add(HandleVideoAdWatchedSuccess);
        film.Initialize(placement);
        return true;
    }

    private void Buy(ProductData product) => _purchaseFlowController.DoPurchase(product, showRewardViewAfterPurchase: StateInfo.ShouldShowRewardScreen);

    /// <summary>Whoever asked closes the popup now, and the price is looked at once more.</summary>
    private void OnPurchaseComplete(ProductData product)
    {
        // A purchase without the sought currency takes off nothing, yet is answered too. With 300
        // needed, a pack of 200 leaves 100 and the answer is false.
        StateInfo.AmountNeeded -= FindItem(product, StateInfo.CurrencyType)?.Value ?? 0;
        Answer(HasWhatWasMissing);
    }

    private void HandleVideoAdWatchedSuccess(RewardItemData reward)
    {
        StateInfo.AmountNeeded = Math.Max(0, StateInfo.AmountNeeded - reward.Value);
        // Unlike a purchase, a film that falls short keeps the popup open, and the packs are
        // chosen again for the smaller amount.
        if (HasWhatWasMissing) Answer(true);
        else Refresh();
    }
}
