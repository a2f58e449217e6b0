/*
 * Follows a game from start to end and reports its lives, revive offers and account links.
 * Initialize hooks the handlers once; plain counting goes straight to AnalyticsHelper, whose
 * statistics the events later read. A start resets those statistics, a crash ends a life, and
 * leaving, quitting or running out of time ends the life and then the game. A taken revive starts
 * a new life and lets run_finished be sent again. Two flags in the helper, along with the play
 * state, keep each ending from being reported twice.
 */
using MAVRO.Accounts.Auth;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.Revive;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Powers;

namespace MAVRO.Analytics.Runs;

/// <summary>Listens to the game and turns what happens into events. Lives as long as the program.</summary>
public sealed partial class AnalyticsEventController
{
    private readonly AnalyticsHelper _analyticsHelper = AnalyticsHelper.Instance;
    /// <summary>
    /// Looked up when the singleton is built, so the variable must be registered before Instance is
    /// first touched.
    /// </summary>
    private readonly GlobalBool _isInPlayState = VariableProvider.Instance.GetBool(BoolVariableId.IsInPlayState)!;
    private readonly GameStartedEvent _gameStarted = new();
    private readonly RunFinishedEvent _runFinished = new();
    private readonly GameEndedEvent _gameEnded = new();
    private readonly ReviveOfferedEvent _reviveOffered = new();
    private readonly SocialProviderLinkEvent _socialLink = new();
    private bool _isListening;

    public static AnalyticsEventController Instance { get; } = new();

    public void Initialize()
    {
        // A second call would hook the handlers again and count and report things twice. The
        // managers used below must exist before the first call.
        if (_isListening) return;
        _isListening = true;
        FollowEconomy();
        FollowFeatures();
        // Passes no value along; the helper reads the current points itself.
        AppManagers.CoreRunner.RunSessionData.Points.Current.OnChanged.Add(_analyticsHelper.HandlePointsChanged);
        AppManagers.Auth.OnProviderFailed.Add(HandleSocialProviderLinkError);
        AppManagers.Auth.OnProviderConnected.Add(HandleSocialProviderAccountLinked);
        AppManagers.Auth.OnProviderDisconnected.Add(HandleSocialProviderAccountUnlinked);
        if (AppCore.Instance.LifeCycle is { } lifeCycle) lifeCycle.OnApplicationQuitEvent.Add(HandleApplicationQuit);
        EventProvider.State_GameStartedRun.AddListener(HandleGameStarted);
        EventProvider.ReviveChoiceMade.AddListener(NotifyOfReviveChoice);
        // Two stumble events are followed: this one ends the life, while Game_CharacterStumbled
        // further down only adds to the stumble count.
        EventProvider.Game_CharacterStumbledTwice.AddListener(HandleRunEventStumbleTwice);
        EventProvider.Game_CharacterHitByMovingTrain.AddListener(HandleRunEventHit);
        EventProvider.Game_CharacterHit.AddListener(HandleRunEventHit);
        EventProvider.State_PlayerQuitRun.AddListener(HandlePlayerQuitRun);
        EventProvider.State_TLR_RunEndedDueToTime.AddListener(HandlePlayerRanOutOfTime);
        EventProvider.Powerup_StateChanged.AddListener(OnPowerupState);
        EventProvider.Game_CharacterStumbled.AddListener(_analyticsHelper.HandleStumble);
        EventProvider.Game_CharacterAutoRevive.AddListener(_analyticsHelper.HandleHoverboardHit);
        EventProvider.Powerup_HeadstartEnded.AddListener(_analyticsHelper.HandleHeadstartUsed);
        EventProvider.Powerup_ScoreBoosterAdded.AddListener(_analyticsHelper.HandleScoreBoosterUsed);
        EventProvider.Gained_SeasonTokens.AddListener(_analyticsHelper.HandleTokenCollected);
        EventProvider.Gained_Keys.AddListener(_analyticsHelper.HandleKeyCollected);
        EventProvider.Gained_Coins.AddListener(_analyticsHelper.HandleCoinsCollected);
        EventProvider.Pickups_MysteryBox.AddListener(_analyticsHelper.HandleBoxCollected);
        EventProvider.Pickups_Letter.AddListener(_analyticsHelper.HandleLetterCollected);
        EventProvider.Pickups_TimeBooster.AddListener(_analyticsHelper.HandleTimeBoosterCollected);
    }

    private void HandleGameStarted()
    {
        // The reset comes first because it also fills ChallengeSetsActive, which the start event
        // reads from the same statistics.
        _analyticsHelper.Reset();
        AppManagers.Analytics.LogEvent(_gameStarted.Configure(SystemProvider.Instance.GetSystem<HoverboardSystem>(), _analyticsHelper.Stats));
    }

    private void HandleRunEventStumbleTwice() => HandleRunFinished(RunEndedReason.Stumble);
    private void HandleRunEventHit() => HandleRunFinished(RunEndedReason.Hit);
    private void HandlePlayerQuitRun() => HandleGameEnded(RunEndedReason.Leave);
    private void HandlePlayerRanOutOfTime() => HandleGameEnded(RunEndedReason.OutOfTime);
    private void HandleApplicationQuit() => HandleGameEnded(RunEndedReason.Quit);

    /// <summary>A life ends once, whatever else happens to it.</summary>
    private void HandleRunFinished(RunEndedReason reason)
    {
        // Refreshed before the check, so speed and frame rate are updated even when no life event
        // follows. A crash at speed 30 and a later quit at speed 0 give run_finished 30 and
        // game_ended 0.
        _analyticsHelper.UpdateRunEndStats();
        if (!_isInPlayState.Value || _analyticsHelper.HasSentRunFinishedEvent) return;
        AppManagers.Analytics.LogEvent(_runFinished.Configure(reason, _analyticsHelper.Stats));
        // Stays set until a revive or a new game clears it, so the first cause wins: a hit
        // followed by a quit is reported as Hit.
        _analyticsHelper.HasSentRunFinishedEvent = true;
    }

    /// <summary>There is no other life after this one.</summary>
    private void HandleGameEnded(RunEndedReason reason)
    {
        // The life is closed first, so run_finished precedes game_ended. If a crash has already
        // ended the life, this sends nothing and only the game event follows. That event has no
        // reason of its own; the cause is found in run_finished.
        HandleRunFinished(reason);
        if (!_isInPlayState.Value || _analyticsHelper.HasSentGameEndedEvent) return;
        AppManagers.Analytics.LogEvent(_gameEnded.Configure(_analyticsHelper.Stats));
        _analyticsHelper.HasSentGameEndedEvent = true;
    }

    private void NotifyOfReviveChoice(ReviveChoiceEventInfo choice)
    {
        var revives = SystemProvider.Instance.GetSystem<ReviveSystem>();
        // Logged before HandleRevive below, so the offer carries the run number of the life that
        // crashed. The game number comes from the profile's CurrentRun, whereas RunNumber counts
        // within the game. The hint type is sent as HighScore even when there is no hint, with a
        // value of 0 if no milestone provider exists.
        AppManagers.Analytics.LogEvent(_reviveOffered.Configure(
            choice.Info,
            AppManagers.Profiles.Current.Stats.CurrentRun,
            _analyticsHelper.Stats.RunNumber,
            revives?.HasMilestoneHint == true,
            nameof(ReviveHintType.HighScore),
            revives?.CurrentMilestoneProvider?.GetDifference() ?? 0));
        // Both flags must be true before a new life begins; a choice that fails either is reported
        // but leaves the counts alone.
        if (choice is { ActualRevive: true, Info.Revived: true }) _analyticsHelper.HandleRevive(choice.Info.Choice);
    }

    /// <summary>Counts getting on and getting off.</summary>
    private void OnPowerupState(PowerupStateData data)
    {
        // The state itself is not looked at, so one ride that starts and ends adds two.
        if (data.Type == PowerType.DefaultBoard) _analyticsHelper.HandleHoverboardUsed();
    }

    private void HandleSocialProviderLinkError(AuthProvider provider) => ReportLink(provider, SocialProviderLinkEvent.LinkFailedStatusDescription);
    private void HandleSocialProviderAccountLinked(AuthProvider provider) => ReportLink(provider, SocialProviderLinkEvent.AccountLinkedStatusDescription);
    private void HandleSocialProviderAccountUnlinked(AuthProvider provider) => ReportLink(provider, SocialProviderLinkEvent.AccountUnlinkedStatusDescription);
    /// <summary>
    /// The three link outcomes share one event and differ only in the status text.
    /// </summary>
    private void ReportLink(AuthProvider provider, string status) => AppManagers.Analytics.LogEvent(_socialLink.Configure(provider, status));
}
