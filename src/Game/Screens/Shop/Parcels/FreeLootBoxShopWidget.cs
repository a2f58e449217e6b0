/*
 * Gives out a free parcel and is in one of three states: ready to collect, available for a film,
 * or waiting. RefreshWidget picks the state from the seconds left and from what the shop allows.
 * OnUpdate asks the shop for the time again and refreshes when it runs out. Both buttons lead to
 * Collect, which starts a purchase, and HandlePurchaseCompleted counts the parcel and refreshes.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Animation;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Parcels;

/// <summary>A parcel that comes again after some hours. While one waits, films bring a few more.</summary>
public sealed class FreeLootBoxShopWidget : LootBoxProductShopWidget
{
    [Authored] private SceneObject _adsContainer, _collectedCheckmark, _timerRoot;
    [Authored] private MAVROButton _collectButton;
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] private RichTextLocalized _nameText;

    /// <summary>Shown while a parcel is ready.</summary>
    [Authored] private SceneObject _maskGroup;
    [Authored] private ClipPlayer? _starsFX, _groupFX;

    /// <summary>How many hours lie between two parcels, and when the next one comes.</summary>
    [Authored] private RichTextLocalized _howOftenText, _nextInText;

    /// <summary>
    /// Made once in the constructor, so that repeated refreshes pass the same delegates and don't
    /// allocate new ones.
    /// </summary>
    private readonly Func<string> _getName, _getHowOften, _getNextIn;
    private int _shownMinutes;

    public FreeLootBoxShopWidget() => (_getName, _getHowOften, _getNextIn) = (GetNameText, GetHowOften, GetNextIn);

    private static ShopManager Shop => AppManagers.Shop;
    private bool IsReady => _timeLeft <= 0;

    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => InGameNotificationsHelper.FreeLootboxNotification;

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData!.Product;
        // Has to be set first, as IsReady reads it and the rest of the method depends on that.
        _timeLeft = Shop.GetTimeToNextFreeLootBox();
        var isForFilm = !IsReady && Shop.CanGetFreeLootBoxFromAds;
        _maskGroup.Active = _collectButton.SceneObject.Active = IsReady;
        _adsContainer.Active = isForFilm;
        if (isForFilm) _adsButton.Initialize(AdPlacementOptionsId.FreeLootBoxID);
        // Together with the two groups above, exactly one is on: collect button, film button or
        // timer.
        _timerRoot.Active = _collectedCheckmark.Active = !IsReady && !isForFilm;
        _nameText.SetText(_getName);
        _howOftenText.SetText(_getHowOften);
        _nextInText.SetText(_getNextIn);
        // Called here because this override doesn't run the base method, which would do it.
        RefreshNotification();
        FormatTimeLeft();
        Play(_starsFX);
        Play(_groupFX);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _adsButton.OnWatchedAdSuccess.Add(Collect);
        _adsButton.Gifts = () => ProductData?.Items ?? [];
        _collectButton.OnClick.Add(Collect);
    }

    protected override void OnUpdate()
    {
        // A ready parcel needs no more polling. The base method isn't called, so the time is read
        // from the shop and not counted down by frames.
        if (IsReady) return;
        _timeLeft = Shop.GetTimeToNextFreeLootBox(); // the machine may have slept
        if (IsReady) RefreshWidget();
        else FormatTimeLeft();
        // Compares whole minutes, so the text is set again when the minute changes: 179 and 120
        // seconds both give 2, 119 gives 1.
        if (_shownMinutes != (int)_timeLeft / 60) _nextInText.SetText(_getNextIn);
    }

    /// <summary>The time says which of the two it was. A widget on another page may show the same parcel: the one that bought counts it.</summary>
    protected override void HandlePurchaseCompleted(ProductData product)
    {
        // Purchases of other products leave this widget alone.
        if (product.Id != ShopWidgetData?.Product?.Id) return;
        if (IsPurchaseInProgress && Shop.IsFreeLootBoxAvailable) Shop.HandleCollectFreeLootBox();
        else if (IsPurchaseInProgress) Shop.HandleCollectFreeAdLootBox();
        // Comes after the counting, so that the state is read from a shop that knows of this
        // parcel. It also runs when another widget made the purchase.
        RefreshWidget();
    }

    private void Collect()
    {
        ClearNotification();
        TryToPurchase(ProductData, RewardOrigin.Default, showRewardView: true);
    }

    private void Play(ClipPlayer? effect)
    {
        if (!effect.IsAlive()) return;
        if (IsReady) effect.Play();
        else effect.Stop();
    }

    /// <summary>
    /// Reads the visibility of the film group, so RefreshWidget has to set that group before it
    /// sets this text.
    /// </summary>
    private string GetNameText() => AppManagers.Localization.GetString(IsReady ? ShopWidgetData!.Text! : _adsContainer.Active ? "ui.store.oneMore" : "ui.flow.collected");

    /// <summary>
    /// The setting is in seconds: 28800 gives 8 hours. Without shop data it says 0.
    /// </summary>
    private static string GetHowOften() => AppManagers.Localization.FormatString("ui.store.everyHours", (GameDataManager.Instance.Shop?.FreeStuff.FreeLootBoxTime ?? 0) / 3600);

    private string GetNextIn()
    {
        // Remembers the minute that the text states; OnUpdate compares against it.
        _shownMinutes = (int)_timeLeft / 60;
        UIHelper.TryFormatTime(TimeSpan.MinValue, TimeSpan.FromSeconds(_timeLeft), out var text);
        return AppManagers.Localization.FormatString("ui.store.nextIn", text);
    }
}
