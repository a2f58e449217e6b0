/*
 * Draws the missions as they stood, claims what has been earned, then plays the steps from the old
 * state to the new. UpdatePanel and RefreshPanel both take a snapshot and draw it before Process
 * runs; UpdatePanel first lets DoShow wait. Process claims, moves to the next set if it can, and
 * fills the feedback queue, whose end comes back through HandleFeedbackDone. The snapshot must be
 * taken before the claim, or there would be no old state to start from. While the queue runs,
 * _isFeedbackQueueExecuting turns both entry points away.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Missions.Sets;
using MAVRO.Run.Display;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Feedback;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Missions;

/// <summary>
/// The current set of missions. Showing it is what claims: progress becomes seen, a finished set pays and makes way for the next.
/// What is drawn starts from how things stood before, and steps lead to how they stand now.
/// </summary>
public sealed class MissionStatusOverview : TabbedPanel, IPausePanel
{
    private const string TitleKey = "ui.missions.set_format", SubTitleKey = "ui.missions.increase_multiplier", SubTitleBonusKey = "ui.missions.get_bonus_reward";
    private const string ScoreMultiplierKey = "ui.shortTexts.increaseMultiplierTip", InfoHeaderKey = "ui.missions_info_popup.header";
    private const string InfoTipTitleKey1 = "ui.missions_info_popup.tip_title_01", InfoTipDescriptionKey1 = "ui.missions_info_popup.tip_description_01";
    private const string InfoTipTitleKey2 = "ui.missions_info_popup.tip_title_02", InfoTipDescriptionKey2 = "ui.missions_info_popup.tip_description_02";

    /// <summary>The first popup that says the same.</summary>
    [Authored] private string _id = "missions";

    /// <summary>Explains missions to who sees them for the first time.</summary>
    [Authored] private bool _showInfoPopup;
    [Authored] private bool _showFlyingMultiplier = true, _showRewardFlow = true, _showSetTransition = true;
    [Authored] private RichTextLocalized _headerText, _currentMultiplierText;
    [Authored] private RichTextLocalized? _subTitleText;

    /// <summary>What the set brings: a higher multiplier, or a prize once there is none.</summary>
    [Authored] private SceneObject _scoreMultiplierIconRoot;
    [Authored] private ModularRewardWidget _bonusRewardWidget;
    [Authored] private RichTextLocalized _nextMultiplierText;

    /// <summary>Thrown when a round has raised the multiplier.</summary>
    [Authored] private SceneObject? _confetti;

    /// <summary>In the order of the set.</summary>
    [Authored] private MissionDisplayWidget[] _missionDisplays = [];

    /// <summary>Lies over the missions while something is shown. A press on it is for <see cref="Hurry"/>.</summary>
    [Authored] private SceneObject _inputBlocker;
    [Authored] private MAVROButton? _infoButton;

    private readonly UIFeedbackQueue _feedbackQueue = new();
    /// <summary>
    /// Taken before Process claims, so it keeps the old set index, missions and reward while the
    /// steps run. It is null until the first UpdatePanel or RefreshPanel.
    /// </summary>
    private ActiveMissionsSnapshot _missionsStateSnapshot = null!;
    private Routine? _showRoutine;
    /// <summary>
    /// The last two hold the results of the latest Process, and PrepareUIFeedback chooses its steps
    /// by them.
    /// </summary>
    private bool _isFeedbackQueueExecuting, _isProgressClaimed, _isSetUpdated;

    public ListenerList<Action> OnFeedbackStarted { get; } = new(1);
    public ListenerList<Action> OnFeedbackDone { get; } = new(1);
    /// <summary>
    /// Goes by the blocker and not by the queue, so it is false also while DoShow waits and no step
    /// has been queued yet.
    /// </summary>
    public bool HasShownAll => !_inputBlocker.Active;

    private static MissionsManager Missions => AppManagers.Missions;
    private static int MaxMissionSet => AppManagers.ScoreMultiplier.MaxMissionMultiplier;

    private bool ShouldShowOnBoarding => _showInfoPopup && !AppManagers.Profiles.Current.Missions.HasVisitedMissionsScreen;
    /// <summary>
    /// The index is the old one and counts from 0. With a maximum of 30, index 28 (set 29) still
    /// has a multiplier to gain, while index 29 (set 30) has none and shows no flying score.
    /// </summary>
    private bool ShouldShowFlyingScore => _showFlyingMultiplier && _isSetUpdated && _missionsStateSnapshot.CurrentMissionSet < MaxMissionSet - 1;
    private bool ShouldShowSetTransition => _showSetTransition && _isSetUpdated;

    public override void UpdatePanel()
    {
        if (_isFeedbackQueueExecuting) return; // something was shown in between, and the old round is still being told
        _missionsStateSnapshot = Missions.GetStateSnapshot();
        InitDisplay();
        // A second showing within the wait of DoShow would otherwise let two routines reach
        // Process.
        _showRoutine?.Stop();
        _showRoutine = Run(DoShow());
    }

    /// <summary>A mission was paid for.</summary>
    public override void RefreshPanel()
    {
        // A change that comes while steps are playing is dropped, not kept for later; the next
        // call that gets through takes a fresh snapshot.
        if (_isFeedbackQueueExecuting) return;
        _missionsStateSnapshot = Missions.GetStateSnapshot();
        InitDisplay();
        Process();
    }

    /// <summary>Nobody has to watch: the first press completes the missions, the next one all that comes after them.</summary>
    [Authored]
    public void Hurry()
    {
        // The kind of the step at the moment of the press is held fast, and the loop ends at the
        // first step of the other kind, at an empty queue, or when TryFinish refuses. With
        // progress, completed, progress, prize and swap in the queue, one press can finish the
        // first three and the next press the other two.
        var isCounting = IsCounting(_feedbackQueue.Current);
        while (_feedbackQueue.Current is { } step && IsCounting(step) == isCounting && step.TryFinish()) { }
    }

    public void PrepareHide()
    {
        _showRoutine?.Stop();
        _feedbackQueue.Clear();
        // Left true, this would make the next UpdatePanel return at its first line.
        _isFeedbackQueueExecuting = false;
        foreach (var display in _missionDisplays) display.TerminateDisplay();
    }

    protected override void OnCreated()
    {
        _feedbackQueue.OnDone += HandleFeedbackDone;
        if (_infoButton.IsAlive()) _infoButton.OnClick.Add(HandleShowInfoPopup);
    }

    private void HandleShowInfoPopup()
    {
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMissionInfoPopupView, GetStateInfo());
        // Marked at the press already, so Process queues no popup of its own from here on.
        HandleOnBoardingShown();
    }

    /// <summary>
    /// Null is neither of the two, so an empty queue counts as not counting.
    /// </summary>
    private static bool IsCounting(UIEnqueueFeedback? step) => step is MissionProgressUIFeedback or MissionCompletedUIFeedback;
    private static void HandleOnBoardingShown() => AppManagers.Profiles.Current.Missions.SetHasVisitedMissionsScreen(true);

    /// <summary>Who has read it here needs no popup about it.</summary>
    private void SendFtue()
    {
        AppManagers.Profiles.Current.UISeen.AddFTUEPopup(_id);
        AppManagers.Analytics.LogEvent(new FTUEStepEvent().Configure(FTUEStep.GetHigherScores));
    }

    /// <summary>
    /// Serves the button and the queued step alike. Opening the popup notes _id as seen and logs
    /// the event; closing it marks the screen as visited, which ends ShouldShowOnBoarding.
    /// </summary>
    private InfoPopupStateInfo GetStateInfo()
    {
        var info = InfoPopupStateInfo.Build(InfoHeaderKey, "pellor_full", null,
        [
            new() { TitleKey = InfoTipTitleKey1, TextKey = InfoTipDescriptionKey1, Icon = "pictures/icons/letter" },
            new() { TitleKey = InfoTipTitleKey2, TextKey = InfoTipDescriptionKey2, Icon = "pictures/icons/kite" }
        ]);
        (info.OnOpen, info.OnClose) = (SendFtue, HandleOnBoardingShown);
        return info;
    }

    /// <summary>
    /// Keeps presses out until the frame is over and the next has begun, so that claiming starts
    /// only after the old state has been set up.
    /// </summary>
    private IEnumerator<Wait> DoShow()
    {
        _inputBlocker.Active = true;
        yield return Wait.EndOfFrame;
        yield return Wait.NextFrame;
        _inputBlocker.Active = false;
        Process();
    }

    /// <summary>
    /// Expects InitDisplay to have run on the old snapshot. The claim comes before the change of
    /// set, and both before PrepareUIFeedback, which reads their results.
    /// </summary>
    private void Process()
    {
        _isProgressClaimed = Missions.TryClaimSetProgress(SharedFeaturePlacementType.MissionMenu);
        _isSetUpdated = Missions.TryUpdateMissionSet();
        // Steps left from an earlier round must not be told again.
        _feedbackQueue.Clear();
        PrepareUIFeedback();
        ExecuteFeedback();
    }

    private void ExecuteFeedback()
    {
        OnFeedbackStarted.Raise();
        // Set before Execute: if the queue is done within that call, HandleFeedbackDone clears
        // both, and setting them afterwards would leave the panel blocked.
        _inputBlocker.Active = _isFeedbackQueueExecuting = true;
        _feedbackQueue.Execute();
    }

    private void HandleFeedbackDone()
    {
        // Cleared before the listeners hear of it, so that HasShownAll is true for them and a
        // refresh from there gets through.
        _inputBlocker.Active = _isFeedbackQueueExecuting = false;
        OnFeedbackDone.Raise();
    }

    private void InitDisplay()
    {
        UpdateHeader(_missionsStateSnapshot.CurrentMissionSet + 1);
        for (var i = 0; i < _missionDisplays.Length; i++)
        {
            // Widgets beyond the missions are hidden, and missions beyond the widgets are not
            // drawn.
            var hasMission = i < _missionsStateSnapshot.MissionEntries.Count;
            _missionDisplays[i].SceneObject.Active = hasMission;
            if (!hasMission) continue;
            _missionDisplays[i].InitDisplay(_missionsStateSnapshot.MissionEntries[i]);
            // Assigned and not added, so drawing again does not make one change refresh the panel
            // several times.
            _missionDisplays[i].OnMissionStateChanged = RefreshPanel;
        }
    }

    /// <param name="number">Of the set, from 1.</param>
    private void UpdateHeader(int number)
    {
        // With a maximum of 30, number 5 shows 5/30 and x6 with the multiplier icon. Number 30
        // shows 30/30 and x30 with the prize instead, and number 31 still shows 30/30, as both
        // values are capped.
        var (max, texts) = (MaxMissionSet, AppManagers.Localization);
        _subTitleText.OrNull()?.SetText(() => texts.GetString(number < max ? SubTitleKey : SubTitleBonusKey));
        _scoreMultiplierIconRoot.Active = number < max;
        _bonusRewardWidget.SceneObject.Active = number >= max;
        // GetMissionSet counts from 0, hence the minus one. A set that is not found gives a null
        // reward.
        if (number >= max) _bonusRewardWidget.SetData(Missions.GetMissionSet(number - 1)?.Reward);
        _headerText.SetText(() => texts.FormatString(TitleKey, number));
        _currentMultiplierText.SetText(() => texts.FormatString(ScoreMultiplierKey, $"{Math.Min(number, max)}/{max}"));
        _nextMultiplierText.SetText(() => $"x{Math.Min(number + 1, max)}");
    }

    /// <summary>
    /// The order here is the order on screen: counting, multiplier, prize, new missions, popup.
    /// Hurry needs the counting steps to stand together at the front.
    /// </summary>
    private void PrepareUIFeedback()
    {
        if (_isProgressClaimed)
        {
            foreach (var display in _missionDisplays)
            {
                Enqueue(display.TryGetProgressEnqueueFeedback());
                Enqueue(display.TryGetCompletedEnqueueFeedback());
            }
        }
        if (ShouldShowFlyingScore)
        {
            // The 2 leads from the old index to the number of the next set: index 4 is set 5, so
            // the step is given 6.
            if (_scoreMultiplierIconRoot.Transform is Rect kite)
                _feedbackQueue.Enqueue(new RoundFinishedUIFeedback(kite, _nextMultiplierText, _confetti, _missionsStateSnapshot.CurrentMissionSet + 2));
            _feedbackQueue.Enqueue(new FlyingScoreMultiplierUIFeedback(ScoreMultiplierType.PermanentMissionSetMultiplier, 1));
        }
        // The snapshot is older than the change of set, so this is the reward it held before.
        if (_showRewardFlow && _isSetUpdated && _missionsStateSnapshot.Reward is { } reward) _feedbackQueue.Enqueue(new ShowRewardViewUIFeedback([reward]));
        if (ShouldShowSetTransition)
        {
            // TryUpdateMissionSet has already run, so these are the missions of the new set.
            var next = AppManagers.Profiles.Current.Missions.ActiveMissions;
            // With no missions this is -1, and the loop does not run.
            var last = Math.Min(next.Count, _missionDisplays.Length) - 1;
            for (var i = 0; i <= last; i++)
            {
                // Only the last swap carries the header along, so the old number stays while the
                // earlier missions change. With three missions that is the one at index 2.
                Action? whenSwapped = i < last ? null : () => UpdateHeader(Missions.CurrentMissionSetIndex + 1);
                Enqueue(_missionDisplays[i].TryGetSwapEnqueueFeedback(next[i], whenSwapped));
            }
        }
        if (ShouldShowOnBoarding)
            _feedbackQueue.Enqueue(new ShowViewWithCallbackUIFeedback(GetStateInfo(), ViewConfigIds.UiMissionInfoPopupView)); // first the feast, then the popup
    }

    private void Enqueue(UIEnqueueFeedback? step)
    {
        // A display answers null when it has nothing to tell.
        if (step != null) _feedbackQueue.Enqueue(step);
    }
}
