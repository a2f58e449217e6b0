/*
 * Keeps one challenge card in step with the challenge manager. Initialize stores the challenge,
 * draws the card and then listens for changes; Refresh works out the state with FindState,
 * switches on the visuals mapped to it and has ShowStrip and ShowButtons fill them in. They share
 * _state, as does UpdateNotifications, so it has to be found before any of them runs. FindState
 * can also move the challenge on to its next stage, so a refresh may do more than draw.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.CityTour;

/// <summary>A challenge as a postcard: its city above, and on the strip below what comes next. Each state has a strip of its own.</summary>
public sealed partial class CityTourEventWidget : Component
{
    [Authored] private List<StateVisualsMap> _stateVisuals = [];
    [Authored] private List<BreadcrumbNotificationNode> _notificationNodes = [];
    [Authored] private RichTextLocalized _tittleText, _subTitleText;
    [Authored] private ImageLoader _challengeImageLoader;
    [Authored] private UITimeIndicator? _timer;
    [Authored] private UIElementColorReceiver? _colorReceiver;

    [Authored] private SceneObject _buttonsGroupRoot, _viewSingleOptionVisuals, _viewMultipleOptionVisuals;
    [Authored] private MAVROButton _viewButton, _claimButton, _joinButton;
    [Authored] private ChallengeTravelWidget _travelWidget;

    private ChallengeInstanceData _challengeInstance = null!;
    private EventState _state;

    private static ChallengeManager Manager => AppManagers.Challenges;
    private static DateTime Now => AppCore.Time.ClientLocalTime;

    public void Initialize(ChallengeInstanceData challenge)
    {
        _challengeInstance = challenge;
        _challengeImageLoader.Request(ChallengeUIHelper.GetEventWidgetIconId(challenge));
        ChallengeUIHelper.Paint(_colorReceiver, challenge);
        _tittleText.SetText(() => ChallengeUIHelper.GetChallengeTitle(challenge));
        _subTitleText.SetText(() => ChallengeUIHelper.GetChallengeSubTitle(challenge));
        DoFullRefresh();
        Listen(AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated, DoFullRefresh);
        Listen(Manager.OnEliteChallengeJoined, joined => RefreshIfOwn(joined.Instance));
        // This event names its challenge by id, and Refresh sorts out those of other cards. Events
        // that bring an instance go through RefreshIfOwn instead.
        Listen(Manager.OnChallengeUpdated, Refresh);
        Listen(Manager.OnChallengeGroupUpdated, RefreshIfOwn);
        Listen(Manager.OnUpdateChallengeNotifications, OnUpdateChallengeNotifications);
    }

    /// <summary>The challenge with all its prizes.</summary>
    public void Open() => HandleOnClickView();

    /// <summary>How long the line itself lasts counts down without being asked.</summary>
    public void UpdateTimes()
    {
        _nextText.UpdateText();
        _travelWidget.UpdateTimes();
    }

    protected override void OnCreated()
    {
        // View, claim and join differ in when they show, not in what they do: all three open the
        // challenge popup.
        _viewButton.OnClick.Add(HandleOnClickView);
        _claimButton.OnClick.Add(HandleOnClickView);
        _joinButton.OnClick.Add(HandleOnClickView);
        _missionsButton.OnClick.Add(static () => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMissionsView, null));
        _infoButton.OnClick.Add(() => ChallengeUIHelper.ShowHowToPlay(_challengeInstance));
        _offersButton.OnClick.Add(static () => MultiplierOffer.Find().Raise());
        _stageGatedTime.OnTimeExpired.Add(TimeExpired);
    }

    private void HandleOnClickView() => GameShortcut.Open(ShortcutLocation.ChallengePopup, _challengeInstance.ChallengeID);
    /// <summary>
    /// A missing id passes the check in Refresh, so the card redraws itself.
    /// </summary>
    private void TimeExpired() => Refresh(null, default);

    private void DoFullRefresh()
    {
        // The state comes first, because UpdateNotifications marks the challenge as seen only if
        // it isn't locked.
        Refresh(_challengeInstance.ChallengeID, default);
        UpdateNotifications();
    }

    private void OnUpdateChallengeNotifications()
    {
        UpdateNotifications();
        ShowButtons();
    }

    private void RefreshIfOwn(ChallengeInstanceData changed)
    {
        if (changed == _challengeInstance) Refresh(changed.ChallengeID, default);
    }

    /// <param name="id">None: this one.</param>
    private void Refresh(string? id, RewardState _)
    {
        // News of other challenges ends here. Ids match regardless of upper and lower case.
        if (!string.IsNullOrEmpty(id) && !id.Equals(_challengeInstance.ChallengeID, StringComparison.OrdinalIgnoreCase)) return;
        // RefreshNeed means that FindState has just raised the stage, so it is asked again for the
        // state of the new one.
        do _state = FindState();
        while (_state == EventState.RefreshNeed);
        var hasEnd = _state is not (EventState.Locked or EventState.Completed) && Manager.IsRunning(_challengeInstance);
        _timer.OrNull()?.SceneObject.Active = hasEnd; // else a lock or the postmark lies there
        _timer.OrNull()?.SetTargetTime(_challengeInstance.EndDate);
        // First all off, then the matching ones on. In a single pass, a root shared by two states
        // could be switched on and then off again by a later entry.
        foreach (var visuals in _stateVisuals) visuals.StateVisualsRoot!.Active = false;
        foreach (var visuals in _stateVisuals)
            if (visuals.State == _state) visuals.StateVisualsRoot!.Active = true;
        ShowStrip();
        ShowButtons();
    }

    /// <summary>
    /// The first match wins, so the order is the rule: Locked comes before everything, an elite
    /// offer or unclaimed elite reward before Completed, and Completed before Ended. A challenge
    /// that no longer runs is Ended only if there is still something to claim.
    /// </summary>
    private EventState FindState()
    {
        var (challenge, elite) = (_challengeInstance, Manager.GetEliteChallengeStatus(_challengeInstance));
        if (!challenge.AccessRequirementsMet()) return EventState.Locked;
        if (elite == EliteChallengeStatus.Eligible || challenge.HasUnclaimedEliteReward()) return EventState.Elite;
        if (Manager.IsCompleteAndClaimed(challenge)) return EventState.Completed;
        if (!Manager.IsRunning(challenge) && Manager.NeedsToClaimPreviousChallenge(challenge)) return EventState.Ended;
        // Without a gate the card is in progress, except that a joined elite challenge stays Elite
        // until it has a reward to claim.
        if (Manager.Access.GetAccessState(challenge) != AccessState.Gated)
            return elite == EliteChallengeStatus.Joined && !challenge.HasClaimableRewards() ? EventState.Elite : EventState.InProgress;
        if (challenge.GetNextGroupRemainingTime(Now) > TimeSpan.Zero) return EventState.Gated;
        // Still gated, but with no time left to wait: the next stage is opened here. If that
        // works, the state must be found anew; if not, InProgress is the answer, which also lets
        // the loop in Refresh end.
        return Manager.IncreaseChallengeGroup(challenge) ? EventState.RefreshNeed : EventState.InProgress;
    }

    private void ShowButtons()
    {
        _buttonsGroupRoot.Active = _state != EventState.Locked;
        if (_state == EventState.Locked) return;
        // The default challenge gets no travel button on its card, nor does one that has ended or
        // waits for its next stage.
        var canTravel = !_challengeInstance.Default && _state is not (EventState.Ended or EventState.Gated);
        // Joining goes before the rest: if the player can join and also has a prize to claim,
        // claim and travel stay hidden. The single view visuals show only when travel, claim and
        // join all fall away.
        var canJoin = Manager.GetEliteChallengeStatus(_challengeInstance) == EliteChallengeStatus.Eligible;
        var canClaim = Manager.HasUnclaimedExclusiveRewards(_challengeInstance);
        _joinButton.SceneObject.Active = canJoin;
        _claimButton.SceneObject.Active = canClaim && !canJoin;
        _viewSingleOptionVisuals.Active = !canTravel && !canClaim && !canJoin;
        _viewMultipleOptionVisuals.Active = canTravel;
        _travelWidget.SceneObject.Active = canTravel && !canJoin;
        if (!_travelWidget.SceneObject.Active) return;
        _travelWidget.Initialize(_challengeInstance, forceTravel: false);
        // UpdateVisuals sets the widget's visibility itself from the access state, so it has to
        // come after the line that switches it on, and may switch it off again.
        _travelWidget.UpdateVisuals(Manager.Access.GetAccessState(_challengeInstance));
    }

    /// <summary>Whoever sees the card has seen that it is new.</summary>
    private void UpdateNotifications()
    {
        var id = _challengeInstance.ChallengeID!;
        // A locked card doesn't count as seen: its notice stays until the challenge is open to the
        // player.
        if (_state != EventState.Locked)
        {
            if (!_challengeInstance.MarkAsSeen) AppManagers.Profiles.Current.Challenge.MarkAsSeen(_challengeInstance, seen: true);
            Manager.RemoveNewChallengeAccessNotification(id);
        }
        foreach (var node in _notificationNodes)
        {
            node.SetPath(InGameNotificationsHelper.ChallengeActionPath(id));
            // The related challenge gets its turn only if this one has nothing to report. The node
            // keeps the path that was checked last.
            if (node.CheckForNotifications() || string.IsNullOrEmpty(_challengeInstance.RelatedChallenge)) continue;
            node.SetPath(InGameNotificationsHelper.ChallengeActionPath(_challengeInstance.RelatedChallenge));
            node.CheckForNotifications();
        }
    }
}
