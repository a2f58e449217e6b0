/*
 * Heads a group of offers with a countdown to the earliest end among them, or with the expired
 * view when none runs. RefreshWidget goes to the expired view at once if the group id is missing
 * or, where asked for, everything is owned; otherwise UpdateExpirationTime decides, and it runs
 * again when the timer expires. Show switches the views and sets the height of the scrolling slot.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.UI.Common;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>Begins a group of offers: how long the next of them lasts, or that there are none.</summary>
public sealed class PromotionGroupSectionHeaderWidget : SectionHeaderWidget
{
    private const string CountDownTextKey = "ui.eventShop.endsIn";
    private const float RunningHeight = 72, ExpiredHeight = 236;

    [Authored] private UITimeUpdater _timeIndicator;
    [Authored] private SceneObject _timerContainerRoot, _expiredOffersRoot, _titleGroup;
    [Authored] private bool _showExpiredWhenAllAreOwned;

    private DateTime _currentExpirationTime;

    public override bool IsNothingAlone => false;

    public override void RefreshWidget()
    {
        base.RefreshWidget();
        if (string.IsNullOrEmpty(ShopWidgetData!.PromotionGroupId))
        {
            AppLegacyLoggers.Instance.UI.Error("[PromotionGroupSectionHeaderWidget] Attempt to use a groupHeaderWidget without a 'promotionGroupId' set in ShopWidgetData! Check game data!");
            Show(isRunning: false);
        }
        else if (_showExpiredWhenAllAreOwned && AppManagers.Shop.AllPromotionsInGroupOwned(ShopWidgetData.PromotionGroupId)) Show(isRunning: false);
        else UpdateExpirationTime();
    }

    private void UpdateExpirationTime()
    {
        var promotions = AppManagers.Shop.FindPromotionsByGroupId(ShopWidgetData!.PromotionGroupId);
        // With offers ending at 10:00 and 12:00 the countdown runs to 10:00. The count is tested
        // first because Min throws on an empty list of times.
        if (promotions.Count > 0) _currentExpirationTime = promotions.Min(promotion => AppManagers.Scheduler.GetTimeSlotStatus(promotion.TimeSlot).EndTime);
        // Unhooked before the outcome is known, so a group that has run out isn't listened to and
        // a running one is hooked just once.
        _timeIndicator.OnTimeExpired.Remove(UpdateExpirationTime);
        var isRunning = promotions.Count > 0 && _currentExpirationTime > AppCore.Time.ClientTime;
        Show(isRunning);
        if (!isRunning) return;
        _timeIndicator.Init(_currentExpirationTime, showBackground: false, CountDownTextKey, updateTimer: true, usesLocalTime: false);
        _timeIndicator.OnTimeExpired.Add(UpdateExpirationTime);
    }

    private void Show(bool isRunning)
    {
        _timerContainerRoot.Active = _titleGroup.Active = isRunning;
        _expiredOffersRoot.Active = !isRunning && ShopWidgetData!.ShowDescription;
        if (!isRunning) _timeIndicator.UpdateTimer = false;
        if (SceneObject.Parent?.Get<UIRecycleScrollingSlot>() is not { } slot) return;
        // Read after Active has been set above: an expired group without ShowDescription gets
        // height 0 instead of 236.
        var restHeight = _expiredOffersRoot.Active ? ExpiredHeight : 0;
        slot.LayoutElement.PreferredHeight = isRunning ? RunningHeight : restHeight;
    }
}
