/*
 * Carries the common life of a popup that gives something for a film. PrepareShow takes the state
 * info from the navigation context, wires the ad button and then lets the subclass fill its
 * content. Film results come back through the handlers, and the subclass answers by giving rewards
 * or closing. Each of these ways ends in ClosePopup, which lets only the first one through.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Notices.Popups;
using MAVRO.Screens.Films;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Popups;

/// <summary>A popup with a gift for a film. However it closes, it says so once.</summary>
public abstract class RewardedPopupSlice<T> : Slice where T : RewardedPopupData
{
    [Authored] protected AdsButtonWidget _adsButtonWidget;
    private RewardedPopupStateInfo? _stateInfo;

    /// <summary>Outlives the slice, where that makes room for a purchase.</summary>
    private NavigationContext? _popup;
    private bool _isClosed;

    /// <summary>For a film, unless the popup comes again anyway.</summary>
    protected virtual List<RewardItemData> Gifts => [];

    /// <summary>
    /// Needs _stateInfo, so it may be read only after PrepareShow has found it. The cast holds only
    /// if the view was opened with data of type T.
    /// </summary>
    protected T RewardedPopupData => (T)_stateInfo!.RewardedPopupData;
    protected Action? ResultCallback => _stateInfo?.ResultCallback;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _popup = NavigationContext;
        // Without state info nothing is wired and the subclass is never initialized, so code that
        // runs each frame must not touch RewardedPopupData before InitializeRewardedPopup.
        if (NavigationContext != null && NavigationContext.TryGet<RewardedPopupStateInfo>(out var info)) _stateInfo = info;
        else
        {
            AppLegacyLoggers.Instance.UI.Warning("[RewardedPopupSlice] Opened popup slice without providing state info. Please use the RewardedPopupsHelper.");
            UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
            return;
        }
        ListenForBack(HandleOnClosePopup);
        _adsButtonWidget.OnAdRequestedManually.Add(HandleOnAdButtonClicked);
        _adsButtonWidget.OnWatchedAdSuccess.Add(HandleOnWatchedAdSuccess);
        // Passed as a lambda, so the gifts are looked up when the button asks. A list copied here
        // would be empty, as subclasses fill theirs in InitializeRewardedPopup below.
        _adsButtonWidget.Gifts = () => Gifts;
        _adsButtonWidget.OnWatchedAdFailure.Add(HandleOnWatchedAdFailure);
        // A film that could not be requested ends like one that broke off, so a subclass has one
        // place to recover.
        _adsButtonWidget.OnAdRequestFailure.Add(HandleOnWatchedAdFailure);
        _adsButtonWidget.Initialize(RewardedPopupData.AdPlacementID ?? "");
        InitializeRewardedPopup();
    }

    [Authored] public virtual void HandleOnClosePopup() => ClosePopup(PopupClosedEvent.ActionDismiss);

    protected abstract void InitializeRewardedPopup();
    protected abstract void HandleOnWatchedAdSuccess();
    protected virtual void HandleOnAdButtonClicked() { }
    protected virtual void HandleOnWatchedAdFailure() { }
    protected virtual void OnClosed() { }

    /// <returns>False if it was closed before: nothing may be given twice.</returns>
    protected bool ClosePopup(string action)
    {
        if (_isClosed || _stateInfo == null) return false;
        _isClosed = true;
        NotifyPopupClosed(action);
        // Runs before the popup is closed and before the callers below pay out, so an override
        // still finds the data and the offer in place.
        OnClosed();
        PopupCloser.Close(_popup);
        return true;
    }

    private void NotifyPopupClosed(string action) => AppManagers.Analytics.LogEvent(new PopupClosedEvent().Configure(RewardedPopupData.ID, _stateInfo!.ParentViewConfig, action));

    /// <summary>It flies to its purse.</summary>
    protected void GiveCurrencyAndClosePopup(RewardItemData reward, Transform start, RewardOrigin origin, string action)
    {
        // Closing comes first because its result is the guard: on a second tap it returns false
        // and the wallet stays as it is.
        if (!ClosePopup(action)) return;
        UIManager.Instance?.FlyingSpriteController?.TriggerFlyingSprite(reward, start);
        AppManagers.Rewards.AddRewardToWallet(reward, origin, forceQueue: false);
    }

    protected void GiveRewardsAndClosePopup(List<RewardItemData> rewards, RewardOrigin origin, string action)
    {
        if (!ClosePopup(action)) return;
        // The wallet gets all rewards before the view that shows them is asked for, so a missing
        // view system costs no gift.
        foreach (var reward in rewards) AppManagers.Rewards.AddRewardToWallet(reward, origin, forceQueue: false);
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(rewards, RewardPlacement.Default);
    }
}
