using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.LiveEvents.Calendars;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Calendar;

/// <summary>A gift a day, and a large one for many of them.</summary>
public sealed class CalendarPopupSlice : Slice
{
    private const float CompletedDelay = 2.5f, CheckInterval = 1, SheetEdges = 174;
    private const int MegaRewardCells = 2;
    private const string NextKey = "ui.calendar.completeText";

    [Authored] private MAVROButton _closeButton;
    [Authored] private MAVROButton? _claimToday;
    [Authored] private ImageLoader? _headerImage;
    [Authored] private RichTextLocalized _headerText, _bodyText;

    /// <summary>When there is more, once all was collected.</summary>
    [Authored] private RichTextLocalized? _nextText;
    [Authored] private DailyRewardWidget _dayTemplate;
    [Authored] private MegaRewardWidget _megaReward;
    [Authored] private SceneObject _gridRoot, _completedRoot;
    [Authored] private Grid _grid;
    [Authored] private CalendarWidgetColorReceiver? _colorReceiver;

    /// <summary>As long as the days on it.</summary>
    [Authored] private Rect _sheet;

    private readonly List<DailyRewardWidget> _days = [];
    private CalendarInstanceData? _calendar;
    private DateTime _deactivationDate;
    private float _sinceCheck;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    private static CalendarManager Manager => AppManagers.Calendars;

    /// <summary>None for a calendar that looks as usual.</summary>
    internal static CalendarWidgetColorSchema? GetSchema(CalendarUI? look) =>
        look?.ColorSchemaId is { Length: > 0 } id ? UIManager.Instance?.Schemas?.Get<CalendarWidgetColorSchema>(id) : null;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (NavigationContext!.TryGet<CalendarStateInfo>(out var info)) _calendar = info!.InstanceData;
        _calendar ??= Manager.GetActiveCalendar();
        if (_calendar == null) // it has ended on the way here
        {
            Navigation.QueueGoBackNavigation();
            return;
        }
        NavigationContext.Set(new CalendarStateInfo(_calendar)); // whoever comes back with the last gift finds it, though it is no longer active
        _deactivationDate = _calendar.DeactivationDate;
        ListenWhileShown(_closeButton.OnClick, ClosePopup);
        if (_claimToday.IsAlive()) ListenWhileShown(_claimToday.OnClick, ClaimToday);
        ListenWhileShown(Manager.OnCalendarUpdate, Refresh);
        Refresh();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        _sinceCheck += Stage.Current.Clock.UnscaledDelta;
        if (_sinceCheck < CheckInterval || _calendar == null) return;
        _sinceCheck = 0;
        if (AppCore.Time.ClientTime >= _deactivationDate && IsOnTop) ClosePopup(); // not what lies on it: a film there may still have to pay
    }

    private static void ClosePopup() => Navigation.GoBack();

    private void Refresh()
    {
        _calendar = Manager.GetCalendar(_calendar!.CalendarID) ?? _calendar; // a merge may have put another one in its place
        var (calendar, look) = (_calendar, _calendar.UIData);
        _headerImage.OrNull()?.SceneObject.Active = look?.HeaderImage is { Length: > 0 };
        if (look?.HeaderImage is { Length: > 0 } picture) _headerImage.OrNull()?.Request(picture, null);
        var colors = GetSchema(look);
        if (colors != null) _colorReceiver.OrNull()?.ApplySchema(colors);
        _headerText.SetText(() => AppManagers.Localization.GetString(look?.HeaderTitleKey ?? ""));
        _bodyText.SetText(() => AppManagers.Localization.GetString(look?.SubtitleKey ?? ""));
        Populate(calendar, colors);
        RefreshMegaReward(calendar, colors);
        _claimToday.OrNull()?.SceneObject.Active = !Manager.IsDailyGiftCollected(calendar);
        _completedRoot.Active = false;
        if (calendar.IsCompleted) Run(ShowCompleted());
    }

    private void RefreshMegaReward(CalendarInstanceData calendar, CalendarWidgetColorSchema? colors)
    {
        _megaReward.SceneObject.Active = calendar.MegaReward != null;
        if (calendar.MegaReward != null) _megaReward.SetData(calendar, colors);
    }

    private void Populate(CalendarInstanceData calendar, CalendarWidgetColorSchema? colors)
    {
        var columns = _grid.Columns;
        var rows = (calendar.DailyRewardStates.Count + (calendar.MegaReward == null ? 0 : MegaRewardCells) + columns - 1) / columns;
        _sheet.Height = SheetEdges + rows * (_grid.Cell.Y + _grid.Gap.Y);
        for (var i = 0; i < calendar.DailyRewardStates.Count; i++)
        {
            if (i == _days.Count)
            {
                _days.Add(_dayTemplate.Copy(_gridRoot));
                _days[i].SceneObject.SetSiblingIndex(i);
            }
            _days[i].SetData(calendar.DailyRewardStates[i], calendar, colors, i % columns == 0, i % columns == columns - 1);
        }
        FillLastRow(calendar, rows);
    }

    /// <summary>Where one day is missing in the last row and no large gift stands there, the special day at the end takes two places.</summary>
    private void FillLastRow(CalendarInstanceData calendar, int rows)
    {
        var (days, step) = (calendar.DailyRewardStates, _grid.Cell + _grid.Gap);
        if (days.Count == 0) return;
        var last = _days[days.Count - 1];
        var isWide = calendar.MegaReward == null && days[^1].IsSpecial && days.Count % _grid.Columns == _grid.Columns - 1;
        last.SceneObject.Get<LayoutElement>()!.IgnoreLayout = isWide;
        if (!isWide) return;
        var rect = (Rect)last.Transform;
        (rect.Anchors, rect.Pivot) = (Anchors.At(0, 1), new(0, 1));
        rect.SizeDelta = _grid.Cell with { X = _grid.Cell.X + step.X };
        rect.AnchoredPosition = new(step.X * (_grid.Columns - 2), -step.Y * (rows - 1));
    }

    private void ClaimToday()
    {
        if (Manager.GetDailyGiftIndex(_calendar!) is >= 0 and var today) Manager.ClaimDailyGift(_calendar!, today, CalendarClaimMethod.Regular);
    }

    private IEnumerator<Wait> ShowCompleted()
    {
        yield return Wait.RealSeconds(CompletedDelay);
        var now = AppCore.Time.ClientTime;
        var next = Manager.IsAnotherWaiting(now) ? null : Manager.GetFutureCalendars(now).MinBy(static calendar => calendar.LocalStartTime);
        _nextText.OrNull()?.SceneObject.Active = next != null;
        if (next != null) _nextText.OrNull()?.SetText(() => AppManagers.Localization.FormatString(NextKey, AppManagers.Localization.FormatDateSimplified(next.LocalStartTime)));
        _megaReward.HideTooltips();
        foreach (var day in _days) day.HideTooltips();
        _completedRoot.Active = true;
    }
}
