using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Schemas;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Calendar;

/// <summary>The large gift, for so many small ones.</summary>
public sealed class MegaRewardWidget : Component
{
    private const string UnclaimedKey = "ui.calendar.mega_reward_unclaimed", WaitsKey = "ui.seasonHunt.claimRewardAllCaps", ClaimedKey = "ui.calendar.mega_reward_claimed",
        LockedTipKey = "ui.calendar.mega_reward_locked", ClaimedTipKey = "ui.calendar.tooltip_mega_reward_claimed";

    [Authored] private MAVROButton _button;
    [Authored] private Transform _tipAnchor;
    [Authored] private ModularRewardWidget _reward;
    [Authored] private RichTextLocalized _notClaimedText, _claimedText;
    [Authored] private SceneObject _defaultRoot, _claimedRoot, _counterBackground, _stars;
    [Authored] private Label _counterText;
    [Authored] private string _counterFormat = "{0}/{1}";
    [Authored] private SkinnedRewardWidgetColorReceiver? _colorReceiver;
    [Authored] private float _bounceAmount = 0.4f, _bounceTime = 0.2f;

    private CalendarInstanceData _calendar = null!;
    private CalendarWidgetColorSchema? _colors;
    private int _claims = -1, _tip = int.MinValue;

    private static CalendarManager Manager => AppManagers.Calendars;

    public bool ShouldShowTooltip => !_calendar.HasUnclaimedMegaReward;

    public void SetData(CalendarInstanceData calendar, CalendarWidgetColorSchema? colors)
    {
        (_calendar, _colors) = (calendar, colors);
        Refresh();
    }

    public void HideTooltips()
    {
        if (_tip != int.MinValue) AppManagers.Tooltips.HideTooltip(_tip);
        _tip = int.MinValue;
    }

    protected override void OnCreated() => _button.OnClick.Add(HandleButtonClick);

    private void Refresh()
    {
        var (calendar, status, needed) = (_calendar, _calendar.MegaRewardStatus, _calendar.TotalClaimsToUnlockMegaReward);
        _claimedRoot.Active = status == CalendarRewardStatus.Claimed;
        _defaultRoot.Active = status != CalendarRewardStatus.Claimed;
        _stars.Active = status == CalendarRewardStatus.Unclaimed;
        _counterBackground.Active = status != CalendarRewardStatus.Claimed;
        if (_colors != null) _colorReceiver.OrNull()?.ApplyStateColorData(_colors.MegaReward, CalendarManager.GetMegaRewardSkinStateFromStatus(status));
        var name = Manager.GetMegaRewardNameLocalized(calendar);
        if (status == CalendarRewardStatus.Claimed) _claimedText.SetText(() => AppManagers.Localization.FormatString(ClaimedKey, name));
        else if (status == CalendarRewardStatus.Unclaimed) _notClaimedText.SetText(() => AppManagers.Localization.GetString(WaitsKey));
        else _notClaimedText.SetText(() => AppManagers.Localization.FormatString(UnclaimedKey, needed, name));
        _reward.SetData(Manager.ResolveMegaReward(calendar.MegaReward));
        var claims = Math.Min(calendar.TotalRegularRewardsClaimed, needed);
        _counterText.Text = string.Format(CultureInfo.InvariantCulture, _counterFormat, claims, needed);
        if (_claims >= 0 && _claims != claims) _counterText.Transform.PunchScale(new(_bounceAmount), _bounceTime, swings: 1).Unscaled();
        _claims = claims;
    }

    private void HandleButtonClick()
    {
        if (!ShouldShowTooltip)
        {
            Manager.ClaimMegaReward(_calendar);
            Refresh();
            return;
        }
        ITooltipLocale text = _calendar.MegaRewardStatus == CalendarRewardStatus.Claimed ? new TooltipLocalesRaw(ClaimedTipKey)
            : new TooltipLocalesRaw(LockedTipKey, [_calendar.TotalClaimsToUnlockMegaReward, Manager.GetMegaRewardNameLocalized(_calendar)]);
        var data = GenericTooltip.CreateData(text, TooltipArrowAnchor.BottomCenter);
        _tip = AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, _tipAnchor, SceneObject.Parent!.Transform, data);
    }
}
