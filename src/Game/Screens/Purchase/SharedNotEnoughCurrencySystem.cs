/*
 * Routes each request for missing currency to the view for its type, and pauses a run where that
 * is needed. The public ways in differ only in what they fill in and meet in the private Show,
 * which packs the request and queues the view or hands it to a popup already open. Dismiss is the
 * counterpart that goes back and resumes the run. Setup has to come before Show, which reads the
 * variables fetched there.
 */
using MAVRO.App.Scenes;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>Opens the popup for what is missing, and stops the run for it.</summary>
public sealed class SharedNotEnoughCurrencySystem : BaseThemeSystem<NotEnoughCurrencySystem>, NotEnoughCurrencySystem
{
    private GlobalBool _isInPlayVariable = null!, _isGamePaused = null!;
    /// <summary>
    /// True from the pause sent by Show until a Dismiss with unpause, so that a pause made by
    /// others is not ended here.
    /// </summary>
    private bool _isPausedByThis;

    public override void Setup()
    {
        var variables = VariableProvider.Instance;
        (_isInPlayVariable, _isGamePaused, _isPausedByThis) = (variables.GetBool(BoolVariableId.IsInPlayState)!, variables.GetBool(BoolVariableId.RunPaused)!, false);
    }

    public void ShowWithProduct(CurrencyType type, int amount, ProductData? product, Action<bool>? onDone) => Show(type, amount, product, onDone, showRewardScreen: true);
    public void Show(CurrencyType type, Action<bool>? onDone, bool showRewardScreen) => Show(type, 1, product: null, onDone, showRewardScreen);
    public void Show(CurrencyType type, int amount, Action<bool>? onDone, bool showRewardScreen) => Show(type, amount, product: null, onDone, showRewardScreen);

    public void Dismiss(bool unpause)
    {
        // When the popup turns back by itself, it stays open: no navigation is queued and the
        // pause remains.
        if (FindOpenPopup()?.TurnBack() == true) return;
        UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
        // With unpause false the flag stays set, so a later Dismiss can still resume the run.
        if (!_isPausedByThis || !unpause) return;
        _isPausedByThis = false;
        EventProvider.State_PlayerGetCurrencyUnpause.DispatchEvent();
    }

    /// <summary>No view can lie on itself: keys that are missing for a pack of coins stand in the popup of the coins.</summary>
    private static NotEnoughCoinsOrKeysSlice? FindOpenPopup() =>
        UIManager.Instance?.NavigationManager is { HasCurrentView: true, CurrentViewId: ViewConfigIds.UiNotEnoughCoinsOrKeysView } navigation
            ? navigation.SliceManager.ActiveSlices.OfType<NotEnoughCoinsOrKeysSlice>().FirstOrDefault() : null;

    private static string GetView(CurrencyType type) => type switch
    {
        CurrencyType.Coins or CurrencyType.Keys => ViewConfigIds.UiNotEnoughCoinsOrKeysView,
        CurrencyType.EventCoins => ViewConfigIds.UiNotEnoughEventCoinsView,
        _ => ViewConfigIds.UiNotEnoughOtherCurrencyView,
    };

    private void Show(CurrencyType type, int amount, ProductData? product, Action<bool>? onDone, bool showRewardScreen)
    {
        // Coins and keys never pause from here. For event coins in a moving run the pause is sent
        // once; a second Show before Dismiss finds the flag set and sends none.
        if (_isInPlayVariable.Value && type is not (CurrencyType.Coins or CurrencyType.Keys) && !_isPausedByThis && !_isGamePaused.Value)
        {
            EventProvider.State_PlayerGetCurrencyPause.DispatchEvent();
            _isPausedByThis = true;
        }
        // Without a callback the popup is told to dismiss itself; a caller that passes one calls
        // Dismiss in it, as Purse does.
        var info = new NotEnoughCurrencyStateInfo
        {
            Product = product,
            AmountNeeded = amount,
            CurrencyType = type,
            Callback = onDone,
            DismissWhenClosing = onDone == null,
            ShouldShowRewardScreen = showRewardScreen,
        };
        var view = GetView(type);
        if (view == ViewConfigIds.UiNotEnoughCoinsOrKeysView && FindOpenPopup() is { } popup) popup.TurnTo(info);
        else UIManager.Instance?.NavigationManager.QueueNavigation(view, info);
    }
}
