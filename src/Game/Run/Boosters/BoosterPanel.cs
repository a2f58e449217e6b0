/*
 * Decides when the two booster buttons appear, glow, can be used and go. Events of the run start
 * the view timers in BoosterSystem, RefreshActiveBoosterPanels sets both buttons by those timers,
 * and OnUpdate takes a button away when its time is over. Clicks and keys meet in the same two
 * handlers, which check the state of the run before they ask BoosterSystem for anything. Without a
 * BoosterSystem both buttons are switched off in OnCreated.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Missions.Tutorial;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;
using MAVRO.Runner.Powers;

namespace MAVRO.Run.Boosters;

/// <summary>When boosters are offered: at the start of a run, after a revive for keys, after buying more.</summary>
public sealed class BoosterPanel : Component
{
    private const float EarlyRunDistance = 5;

    [Authored] private ActivePowerups _activePowerups;
    [Authored] private BoosterButton _headstart, _scoreBooster;
    [Authored] private float _initialDelay = 1, _buttonInterval = 1;
    private readonly GlobalBool _runPaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused)!;
    private readonly GlobalBool _isAlive = VariableProvider.Instance.GetBool(BoolVariableId.IsAlive)!;
    private readonly GlobalBool _countdownActive = VariableProvider.Instance.GetBool(BoolVariableId.CountdownActive)!;
    private BoosterSystem? _boosters;
    private PowerSystem? _powers;
    private TutorialSystem? _tutorial;

    /// <summary>
    /// The limit itself still counts: 5 is early, 5.1 is not. Later in a run boosters can be
    /// offered, after a revive for instance, but without a glow.
    /// </summary>
    private static bool IsEarly => AppManagers.CoreRunner.RunSessionData.Distance <= EarlyRunDistance;
    private bool CanUse => !_runPaused && !_countdownActive && _isAlive;

    /// <summary>The screen is about to show.</summary>
    public void Prepare()
    {
        if (_boosters == null) return;
        _headstart.Speedometer.Tier = _activePowerups.HeadstartTier.Value;
        _scoreBooster.Speedometer.Tier = _activePowerups.ScoreBoosterTier.Value;
        RefreshActiveBoosterPanels();
    }

    [Authored]
    public void StartTimersAndRefresh()
    {
        // The timers must start before the refresh, which shows a button only while its timer is
        // above 0.
        if (_boosters == null) return;
        _boosters.StartHeadstartTimer();
        _boosters.StartScoreBoosterTimer();
        RefreshActiveBoosterPanels();
    }

    [Authored]
    public void HandleOnHeadstartButtonPressed()
    {
        // A key press gets here even when no button can be seen, so everything is checked again.
        // The pattern on the timer also turns away a missing BoosterSystem, while a missing
        // PowerSystem blocks nothing.
        if (!CanUse || !_headstart.SceneObject.Active || _boosters is not { HeadstartViewTimer: > 0 } || _powers is { IsJetpackPowerActive: true }) return;
        _headstart.StopGlow();
        _boosters.TryToUseHeadstart();
    }

    [Authored]
    public void HandleOnScoreBoosterButtonPressed()
    {
        // Unlike the headstart, this one isn't held back by a jetpack.
        if (!CanUse || !_scoreBooster.SceneObject.Active || _boosters is not { ScoreBoosterViewTimer: > 0 }) return;
        _scoreBooster.StopGlow();
        _boosters.TryToUseScoreBooster();
    }

    protected override void OnCreated()
    {
        _boosters = SystemProvider.Instance.GetSystem<BoosterSystem>();
        _powers = SystemProvider.Instance.GetSystem<PowerSystem>();
        _tutorial = SystemProvider.Instance.GetSystem<TutorialSystem>();
        // Without information on the game mode this is null, and both buttons stay off.
        var mode = AppManagers.Scenes.GetInfo<GameModeInfo>()?.Entry;
        _headstart.SceneObject.Active = _boosters != null && mode is { AllowHeadstarts: true };
        _scoreBooster.SceneObject.Active = _boosters != null && mode is { AllowScoreBoosters: true };
    }

    protected override void OnEnabled()
    {
        Listen(_activePowerups.HeadstartTier, OnHeadstartTierChanged);
        Listen(_activePowerups.ScoreBoosterTier, OnScoreBoosterTierChanged);
        Listen(EventProvider.Powerup_HeadstartEnded, UpdateSpeedometers);
        Listen(EventProvider.Ui_OpenBoosterWindow, RefreshActiveBoosterPanels);
        Listen(EventProvider.State_RunStatePlayEntered, OnPlayEntered);
        Listen(EventProvider.Pickups_Jetpack, CloseHeadstart);
        Listen(EventProvider.Pickups_PogoStick, CloseHeadstart);
        Listen(EventProvider.State_PlayerStartedRevive, OfferAfterKeys);
        if (_tutorial != null) Listen(_tutorial.TutorialCompleted, StartTimersAndRefresh);
        // A revive may have begun before this panel was listening, so its state is asked for as
        // well.
        OfferAfterKeys();
    }

    protected override void OnUpdate()
    {
        if (_boosters == null) return;
        ReadKeys();
        // The headstart also goes once it is at its maximum or while the player flies, even with
        // time left on its timer.
        var isHeadstartOver = _boosters.HeadstartViewTimer <= 0 || _boosters.HeadstartMaxed || _powers is { IsFlightPowerActive: true };
        if (_headstart.IsShowing && isHeadstartOver) _headstart.Show(false);
        if (_scoreBooster.IsShowing && (_boosters.ScoreBoosterViewTimer <= 0 || _boosters.ScoreBoosterMaxed)) _scoreBooster.Show(false);
        // The timer runs out without an event that is listened for here, so it is watched each
        // frame. The speedometers still stay if a headstart is active.
        if (_scoreBooster.Speedometer.Visible && _boosters.ScoreBoosterViewTimer <= 0) UpdateSpeedometers();
        if (_headstart.IsShowing || _scoreBooster.IsShowing) UpdateCounts();
    }

    private void ReadKeys()
    {
        var keys = Stage.Current.Part<InputEvents>().Keys;
        for (var i = 0; i < keys.Count; i++)
        {
            // Repeats are left out, so that holding a key down counts as one press.
            if (keys[i] is not { IsDown: true, IsRepeat: false, Key: var key }) continue;
            if (key == _headstart.Key) HandleOnHeadstartButtonPressed();
            else if (key == _scoreBooster.Key) HandleOnScoreBoosterButtonPressed();
        }
    }

    private void RefreshActiveBoosterPanels()
    {
        if (_boosters == null) return;
        // Both buttons are set before any glow starts: Show(false) would stop it again, and the
        // headstart's delay depends on whether the score booster is showing.
        _headstart.Show(_boosters.HeadstartViewTimer > 0);
        _scoreBooster.Show(_boosters.ScoreBoosterViewTimer > 0);
        if (IsEarly && !_boosters.ScoreBoosterActive) _scoreBooster.StartGlow(_initialDelay);
        // The glows take turns. With the default values the score booster starts after 1 second
        // and the headstart after 1 + 1 = 2, or after 1 if it is alone.
        if (IsEarly && !_boosters.HeadstartActive) _headstart.StartGlow(_initialDelay + (_scoreBooster.IsShowing ? _buttonInterval : 0));
        UpdateCounts();
        UpdateSpeedometers();
    }

    private void UpdateCounts()
    {
        _headstart.UpdateCount();
        _scoreBooster.UpdateCount();
    }

    private void UpdateSpeedometers()
    {
        // Both speedometers appear and vanish together, even if only one booster is in use. An
        // active score booster counts only while its view timer runs; a headstart counts
        // regardless of its timer.
        var isInUse = _boosters is { HeadstartActive: true } or { ScoreBoosterActive: true, ScoreBoosterViewTimer: > 0 };
        _headstart.Speedometer.Visible = _scoreBooster.Speedometer.Visible = isInUse;
        if (!isInUse) return;
        _headstart.HideWord();
        _scoreBooster.HideWord();
    }

    private void OnHeadstartTierChanged(int tier)
    {
        _headstart.Speedometer.Tier = tier;
        UpdateSpeedometers();
    }

    private void OnScoreBoosterTierChanged(int tier)
    {
        _scoreBooster.Speedometer.Tier = tier;
        UpdateSpeedometers();
    }

    private void OnPlayEntered()
    {
        // During the run tutorial nothing is offered here; TutorialCompleted starts the timers
        // instead. Without a TutorialSystem only the distance decides.
        if (IsEarly && _tutorial is not { IsRunTutorialActive: true }) StartTimersAndRefresh();
    }

    /// <summary>Not after an advert: that brings a gift of its own.</summary>
    private void OfferAfterKeys()
    {
        if (SystemProvider.Instance.GetSystem<ReviveSystem>() is { DidJustKeyRevive: true }) StartTimersAndRefresh();
    }

    private void CloseHeadstart()
    {
        // The system is told first, because the refresh reads the headstart's timer from it. The
        // score booster is refreshed too, by its own timer.
        _boosters?.HideHeadstart();
        RefreshActiveBoosterPanels();
    }
}
