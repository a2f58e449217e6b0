using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Calendar;

/// <summary>A day of the calendar: touch today's gift to take it, a missed one to catch up, any other to hear when it comes.</summary>
public sealed class DailyRewardWidget : Component
{
    private const string DayKey = "ui.calendar.format_day", ClaimKey = "ui.common.claim", CatchUpKey = "ui.calendar.catchUp", ClaimedKey = "ui.common.claimed",
        LockedKey = "ui.calendar.tooltip_reward_locked_date", SpecialLockedKey = "ui.calendar.tooltip_special_reward_locked";

    [Authored] private MAVROButton _button;
    [Authored] private Transform _tipLeft, _tipCenter, _tipRight;

    /// <summary>For what shows no gift of its own: one of these.</summary>
    [Authored] private SceneObject _staticRoot, _locked, _specialLocked, _severalUnclaimed, _severalClaimed;
    [Authored] private ModularRewardWidget _reward;
    [Authored] private SceneObject _itemRoot;
    [Authored] private RichTextLocalized _bottomText;
    [Authored] private SceneObject _claimedRoot, _missedRoot, _stars;
    [Authored] private SceneObject? _specialRoot;
    [Authored] private SkinnedRewardWidgetColorReceiver _colorReceiver;

    /// <summary>For the states that the calendar has no colours for. None is that of a special day to come.</summary>
    [Authored] private SkinRewardColorData[] _skins = [];

    private CalendarInstanceData? _calendar;
    private CalendarWidgetColorSchema? _colors;
    private CalendarRewardStateData _day = null!;
    private List<RewardItemData> _rewards = [];
    private bool _isLeftmost, _isRightmost;
    private int _tip = int.MinValue;

    private static CalendarManager Manager => AppManagers.Calendars;
    private bool IsToday => _day.IsDailyGift(AppCore.Time.ClientTime);

    public void SetData(CalendarRewardStateData day, CalendarInstanceData calendar, CalendarWidgetColorSchema? colors, bool isLeftmost, bool isRightmost)
    {
        _day = day;
        _calendar = calendar;
        _colors = colors;
        _isLeftmost = isLeftmost;
        _isRightmost = isRightmost;
        _rewards = Manager.GetValidRewards(day.Rewards);
        Refresh();
    }

    public void Refresh()
    {
        if (_calendar == null) return;
        var (state, isWaiting) = (CalendarManager.GetSkinStateFromStatus(_day.Status, IsToday), _day.Status == CalendarRewardStatus.Unclaimed);
        (_claimedRoot.Active, _missedRoot.Active, _stars.Active) = (_day.Status == CalendarRewardStatus.Claimed, state == SkinState.Past, state == SkinState.Current);
        var isSpecial = _day.IsSpecial && _day.Status == CalendarRewardStatus.Locked;
        _specialRoot.OrNull()?.Active = isSpecial;
        Paint(isSpecial ? SkinState.None : state);
        ShowRewards();
        _bottomText.SetText(() => isWaiting ? AppManagers.Localization.GetString(state == SkinState.Current ? ClaimKey : CatchUpKey) : GetDate());
    }

    [Authored]
    public void HandleButtonClick()
    {
        if (_calendar == null) return;
        if (_day.Status != CalendarRewardStatus.Unclaimed) ShowTooltip();
        else if (IsToday) Manager.ClaimDailyGift(_calendar, _day.Index, CalendarClaimMethod.Regular);
        else OpenLateClaimPopup();
    }

    public void HideTooltips()
    {
        if (_tip != int.MinValue) AppManagers.Tooltips.HideTooltip(_tip);
        _tip = int.MinValue;
    }

    protected override void OnCreated()
    {
        _button.OnClick.Add(HandleButtonClick);
        Listen(Manager.OnCalendarUpdate, Refresh);
    }

    private void Paint(SkinState state)
    {
        var own = _colors?.RegularReward ?? [];
        _colorReceiver.ApplyStateColorData(Array.Exists(own, block => block.State == state) ? own : _skins, state);
    }

    private void OpenLateClaimPopup() => UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiClaimCalendarRewardView, new ClaimMissedRewardStateInfo
    {
        Index = _day.Index,
        CalendarInstanceData = _calendar!,
        Rewards = _rewards,
        SkipPrices = Manager.GetUnclaimedRewardCost(_calendar!, _day.Index)
    });

    private void ShowRewards()
    {
        var (isLocked, isSeveral, isClaimed) = (_day.Status == CalendarRewardStatus.Locked, _rewards.Count > 1, _day.Status == CalendarRewardStatus.Claimed);
        (_staticRoot.Active, _itemRoot.Active) = (isLocked || isSeveral, !isLocked && !isSeveral);
        (_locked.Active, _specialLocked.Active) = (isLocked && !_day.IsSpecial, isLocked && _day.IsSpecial);
        (_severalUnclaimed.Active, _severalClaimed.Active) = (!isLocked && isSeveral && !isClaimed, !isLocked && isSeveral && isClaimed);
        if (!isLocked && _rewards is [var single]) _reward.SetData(single);
    }

    private string GetDate() => _calendar!.ShowRealDate
        ? AppManagers.Localization.FormatDateSimplified(_day.ClaimDate)
        : AppManagers.Localization.FormatString(DayKey, _day.Index + 1);

    private void ShowTooltip()
    {
        ITooltipLocale text = _day.Status == CalendarRewardStatus.Claimed ? new TooltipLocalesRaw(ClaimedKey)
            : _day.IsSpecial ? new TooltipLocalesRaw(SpecialLockedKey) : new TooltipLocalesFunc(() => AppManagers.Localization.FormatString(LockedKey, GetDate()));
        var anchor = _isLeftmost ? _tipRight : _isRightmost ? _tipLeft : _tipCenter;
        var data = GenericTooltip.CreateData(text, TooltipArrowAnchor.BottomCenter);
        _tip = AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, anchor, SceneObject.Parent!.Parent!.Transform, data);
    }
}
