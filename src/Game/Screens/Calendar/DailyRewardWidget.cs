using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Calendar;

/// <summary>The ground of a day in one state.</summary>
[Authored]
public sealed class CalendarDaySkin
{
    public SkinState State;
    public Color Field = Color.White, Text = Color.White;
}

/// <summary>A day of the calendar: touch today's gift to take it, a missed one to catch up, any other to hear when it comes.</summary>
public sealed class DailyRewardWidget : Component
{
    private const string DayKey = "ui.calendar.format_day", ClaimKey = "ui.common.claim", CatchUpKey = "ui.calendar.catchUp", ClaimedKey = "ui.common.claimed", LockedKey = "ui.calendar.tooltip_reward_locked_date", SpecialLockedKey = "ui.calendar.tooltip_special_reward_locked";

    [Authored] private MAVROButton _button;
    [Authored] private Transform _tipLeft, _tipCenter, _tipRight;

    /// <summary>For what shows no gift of its own: one of these.</summary>
    [Authored] private SceneObject _staticRoot, _locked, _specialLocked, _severalUnclaimed, _severalClaimed;
    [Authored] private ModularRewardWidget _reward;
    [Authored] private SceneObject _itemRoot;
    [Authored] private RichTextLocalized _bottomText;
    [Authored] private SceneObject _claimedRoot, _missedRoot, _stars;
    [Authored] private SceneObject? _specialRoot;
    [Authored] private Image _field;
    [Authored] private CalendarDaySkin[] _skins = [];
    [Authored] private Color _specialField = Color.White;

    private CalendarInstanceData? _calendar;
    private CalendarRewardStateData _day = null!;
    private List<RewardItemData> _rewards = [];
    private bool _isLeftmost, _isRightmost;
    private int _tip = int.MinValue;

    private static CalendarManager Manager => AppManagers.Calendars;
    private bool IsToday => _day.IsDailyGift(AppCore.Time.ClientTime);

    public void SetData(CalendarRewardStateData day, CalendarInstanceData calendar, bool isLeftmost, bool isRightmost)
    {
        (_day, _calendar, _isLeftmost, _isRightmost, _rewards) = (day, calendar, isLeftmost, isRightmost, Manager.GetValidRewards(day.Rewards));
        Refresh();
    }

    public void Refresh()
    {
        if (_calendar == null) return;
        var (state, isWaiting) = (CalendarManager.GetSkinStateFromStatus(_day.Status, IsToday), _day.Status == CalendarRewardStatus.Unclaimed);
        (_claimedRoot.Active, _missedRoot.Active, _stars.Active) = (_day.Status == CalendarRewardStatus.Claimed, state == SkinState.Past, state == SkinState.Current);
        _specialRoot.OrNull()?.Active = _day.IsSpecial && _day.Status == CalendarRewardStatus.Locked;
        var skin = Array.Find(_skins, skin => skin.State == state) ?? _skins[0];
        _field.Color = _day.IsSpecial && _day.Status == CalendarRewardStatus.Locked ? _specialField : skin.Field;
        ShowRewards();
        _bottomText.SetColor(skin.Text);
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
        _button.OnClick += HandleButtonClick;
        Listen(Manager.OnCalendarUpdate, Refresh);
    }

    private void OpenLateClaimPopup() => UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiClaimCalendarRewardView,
        new ClaimMissedRewardStateInfo { Index = _day.Index, CalendarInstanceData = _calendar!, Rewards = _rewards, SkipPrices = Manager.GetUnclaimedRewardCost(_calendar!, _day.Index) });

    private void ShowRewards()
    {
        var (isLocked, isSeveral, isClaimed) = (_day.Status == CalendarRewardStatus.Locked, _rewards.Count > 1, _day.Status == CalendarRewardStatus.Claimed);
        (_staticRoot.Active, _itemRoot.Active) = (isLocked || isSeveral, !isLocked && !isSeveral);
        (_locked.Active, _specialLocked.Active) = (isLocked && !_day.IsSpecial, isLocked && _day.IsSpecial);
        (_severalUnclaimed.Active, _severalClaimed.Active) = (!isLocked && isSeveral && !isClaimed, !isLocked && isSeveral && isClaimed);
        if (!isLocked && _rewards is [var single]) _reward.SetData(single);
    }

    private string GetDate() => _calendar!.ShowRealDate ? AppManagers.Localization.FormatDateSimplified(_day.ClaimDate) : AppManagers.Localization.FormatString(DayKey, _day.Index + 1);

    private void ShowTooltip()
    {
        ITooltipLocale text = _day.Status == CalendarRewardStatus.Claimed ? new TooltipLocalesRaw(ClaimedKey)
            : _day.IsSpecial ? new TooltipLocalesRaw(SpecialLockedKey) : new TooltipLocalesFunc(() => AppManagers.Localization.FormatString(LockedKey, GetDate()));
        var anchor = _isLeftmost ? _tipRight : _isRightmost ? _tipLeft : _tipCenter;
        _tip = AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, anchor, SceneObject.Parent!.Parent!.Transform, GenericTooltip.CreateData(text, TooltipArrowAnchor.BottomCenter));
    }
}
