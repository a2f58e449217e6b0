/*
 * Lets authored controls call up popups, banners and tooltips filled with sample contents. Popups
 * pass through Open, which queues a view and its state with the navigation manager. The banner and
 * the warning go out as events, and the busy overlay is run by a timed iterator. Tooltips pass
 * through Point, which hides the tip shown last before it stores the number of the new one in
 * _shown. The other state kept between calls is _arrow, which turns the arrow of some tips to
 * another side each time.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.RoofRace;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;

namespace MAVRO.DevTools.Gallery;

/// <summary>Opens one of everything that lies over a screen.</summary>
public sealed class GalleryPopups : Component
{
    private static readonly RewardItemData[] _rewards = [Give("Coins", 2000), Give("Keys", 2), Give("Hoverboards", 1)];

    /// <summary>
    /// Top and bottom take turns, so two tips in a row that use NextArrow point opposite ways.
    /// </summary>
    private static readonly TooltipArrowAnchor[] _upAndDown =
    [
        TooltipArrowAnchor.TopCenter, TooltipArrowAnchor.BottomCenter, TooltipArrowAnchor.TopLeft,
        TooltipArrowAnchor.BottomLeft, TooltipArrowAnchor.TopRight, TooltipArrowAnchor.BottomRight
    ];

    /// <summary>The layer in which tooltips lie.</summary>
    [Authored] private Rect _tips;

    /// <summary>
    /// The number of the tip shown last, needed to hide it again. It is -1 until the first tip, and
    /// Point hands that -1 to HideTooltip too.
    /// </summary>
    private int _shown = -1;
    /// <summary>
    /// Goes up with each reading of NextArrow, so read that once per tip. The remainder by 6 picks
    /// the side: 0 gives TopCenter, 5 BottomRight and 6 TopCenter again.
    /// </summary>
    private int _arrow;

    /// <summary>
    /// Looked up at each use. A UIManager must exist by then, or the access throws.
    /// </summary>
    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    /// <summary>The side of the arrow, another one each time.</summary>
    private TooltipArrowAnchor NextArrow => _upAndDown[_arrow++ % _upAndDown.Length];

    [Authored]
    public void ShowMessage() => Open(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
        Text("ui.errors.errorHeaderOops"), Text("ui.myData.dataError"), UIDialogWindowHelper.DefaultOKText, showCornerButton: false, default, null));

    [Authored]
    public void AskQuestion() => Open(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
        Text("ui.flow.leaving"), Text("ui.shortTexts.runProgressLost"),
        UIDialogWindowHelper.DefaultStayText, UIDialogWindowHelper.DefaultLeaveText, showCornerButton: true, default, null));

    /// <summary>
    /// ClientTime is read at each call, so the end lies seven hours after the click.
    /// </summary>
    [Authored]
    public void Explain() => Open(ViewConfigIds.UiInfoStandardPopupView, InfoPopupStateInfo.Build(
        "ui.missions_info_popup.header", "pellor", AppCore.Time.ClientTime.AddHours(7), "ui.missions.increase_multiplier",
        [
            new() { TitleKey = "ui.missions_info_popup.tip_title_01", TextKey = "ui.missions_info_popup.tip_description_01", Icon = "icon_info_list" },
            new() { TitleKey = "ui.missions_info_popup.tip_title_02", TextKey = "ui.missions_info_popup.tip_description_02", Icon = "icon_info_multiplier" },
        ]));

    [Authored] public void BeBusy() => Run(WaitAMoment());
    [Authored] public void ShowBanner() => EventProvider.Ui_DropdownShown.DispatchEvent(Text("ui.run.wordHuntCompleted"));
    [Authored] public void Warn() => EventProvider.Ui_UserWarning.DispatchEvent(new UserWarning(Text("ui.dropdown.connectionError"), Text("ui.dropdown.checkSettings")));

    [Authored]
    public void ShowTip(Rect at) => Point(at, TooltipIdentifier.GenericDismissable,
        GenericTooltip.CreateData(Locale("ui.store.upgradeBoostTooltip"), NextArrow));

    [Authored]
    public void ShowDouble(Rect at) => Point(at, TooltipIdentifier.GenericDouble,
        GenericDoubleTooltip.CreateData(Locale("ui.toprun.title"), Locale("ui.endRun.newHighScoreText"), NextArrow));

    /// <summary>
    /// 430 minutes make 7 hours and 10 minutes. The arrow is fixed, so this tip doesn't move _arrow
    /// on.
    /// </summary>
    [Authored]
    public void ShowTimer(Rect at) => Point(at, TooltipIdentifier.GenericTimer,
        GenericTimerTooltip.CreateData(Locale("ui.dailyChallenge.header_01"), showTimer: true, TimeSpan.FromMinutes(430), TooltipArrowAnchor.MiddleLeft));

    [Authored]
    public void ShowRewards(Rect at) => Point(at, TooltipIdentifier.CoinMeterAwardCenter,
        CoinMeterRewardTooltip.CreateData(Locale("ui.missions.get_bonus_reward"), [.. _rewards.Select(reward => new RewardWithFallback { Reward = reward })]));

    [Authored]
    public void ShowBracket(Rect at) => Point(at, TooltipIdentifier.TopRunBracketReward,
        new TopRunRewardsTooltipData { Rewards = _rewards, BracketNameKey = "ui.home.best", ThreshHold = 120_000, MaxUsers = 3 });

    [Authored] public void ShowMultiplier(Rect at) => Point(at, TooltipIdentifier.ScoreMultiplier, new());
    /// <summary>
    /// HideTip goes along as the callback. It reads _shown only when it runs, so it hides the tip
    /// that is the latest by then.
    /// </summary>
    [Authored] public void ShowReminder(Rect at) => Point(at, TooltipIdentifier.EliteChallenge, GenericCallbackTooltip.CreateData(HideTip));

    private static RewardItemData Give(string currency, int amount) => new() { Type = RewardType.Currency, ID = currency, Value = amount };

    private static void Open(string view, StateInfo info) => Navigation.QueueNavigation(view, info);
    private static string Text(string key) => AppManagers.Localization.GetString(key);
    private static TooltipLocalesRaw Locale(string key) => new(key);

    private static IEnumerator<Wait> WaitAMoment()
    {
        ThinkingOverlay.Show();
        yield return Wait.RealSeconds(2);
        ThinkingOverlay.Hide();
    }

    private void Point(Rect at, TooltipIdentifier identifier, TooltipData data)
    {
        // Must come first: the next line overwrites _shown, and without the old number the older
        // tip could no longer be hidden from here.
        HideTip();
        _shown = AppManagers.Tooltips.ForceShowTooltip(identifier, at, _tips, data);
    }

    private void HideTip() => AppManagers.Tooltips.HideTooltip(_shown);
}
