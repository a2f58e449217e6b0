/*
 * Holds the extensions and states that TimeLimitedStateMachine hangs into a run. When the clock is
 * empty, TimeLimitedStateTimeOut waits a moment, then ends the run or queues the offer of extra
 * time. A watched advert leads to TimeLimitedStateCountdown, which refills the clock and puts the
 * character back on a cleared track. They share the scene's TimeLimitedRunInfo and the
 * TimeLimitedRun key of TimeScaleController, which has to be back at 1 before play goes on.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.State;
using MAVRO.Backend.GameData;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;
using MAVRO.Run.TimeScales;
using MAVRO.Runner.Character;
using MAVRO.Runner.Input;
using MAVRO.Runner.Pursuit;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Run.TimeLimits;

/// <summary>Shows the clock over the views of the run.</summary>
public sealed class TimeLimitedShowUIExtension : StateExtension
{
    public override void PostEnterState() => UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiRunViewTimeLimited, null);
}

/// <summary>Ends a slowdown when the run is over.</summary>
public sealed class TimeLimitedDeadStateExtension : StateExtension
{
    /// <summary>
    /// The duration of 0 also removes a slowdown still in progress, which would otherwise go on
    /// lowering the pace.
    /// </summary>
    public override void EnterState() => TimeScaleController.ChangeTimeScale(TimeScaleKey.TimeLimitedRun, 1, 0);
}

/// <summary>Who was caught in the last moment, and paid for another chance, has time for one.</summary>
public sealed class TimeLimitedReviveExtension : StateExtension
{
    public override void EnterState()
    {
        // Raises the time to at least one booster's worth and adds nothing beyond: with a value of
        // 5, 0.5 becomes 5 and 12 stays 12. So it does no harm that both Revive and
        // ReviveCountdown run it.
        if (AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>() is { } info) info.TimeLeft = Math.Max(info.TimeLeft, info.PickupTimeValue);
    }
}

/// <summary>The time is up. After a moment more time is offered, once.</summary>
public sealed class TimeLimitedStateTimeOut : RunnerStateMachineState
{
    private const string BonusTable = "tlr_ReviveTimesUp";

    private TimeLimitedRunInfo _info = null!;
    private float _waitTimeLeft;
    /// <summary>
    /// The state goes on updating while the player looks at the offer; this keeps the decision to a
    /// single time.
    /// </summary>
    private bool _waitOver;

    private CharacterInputController Input => GetSystem<MainCharacterSystem>().MainCharacter!.InputController;

    protected override void OnEnterState()
    {
        _info = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()!;
        (_waitOver, _waitTimeLeft) = (false, _info.TimeOutDelay);
        Input.Enabled = false; // what is pressed now answers the offer, and takes no board
    }

    protected override void OnStateUpdate()
    {
        // The clock has usually stopped the game by now, so the wait and the camera must count in
        // real time.
        _waitTimeLeft -= Stage.Current.Clock.UnscaledDelta;
        SharedScene.MainCamera.UpdateGameplay(Stage.Current.Clock.UnscaledDelta);
        if (_waitOver || _waitTimeLeft > 0) return;
        _waitOver = true;
        // No offer if this run has had one or the placement is capped; the run then ends by the
        // same event as a dismissed offer.
        if (_info.ExtraTimeReviveOffered || AppManagers.AdPlacements.IsAdPlacementCapped(AdPlacementOptionsId.ExtraTimeForAd)) EventProvider.State_TLR_RunEndedDueToTime.DispatchEvent();
        else OfferExtraTime();
    }

    protected override void OnExitState()
    {
        // Runs on each way out, to the end of the run as well as to the countdown, so neither
        // inherits the blocked input or the stopped pace.
        Input.Enabled = true;
        TimeScaleController.ChangeTimeScale(TimeScaleKey.TimeLimitedRun, 1, 0);
    }

    private void OfferExtraTime()
    {
        // Stays set until TimeLimitedRunStateExtension resets it at the start of the next run.
        _info.ExtraTimeReviveOffered = true;
        // Takes the time-is-up message away before the offer is queued.
        EventProvider.State_TLR_LimboDone.DispatchEvent();
        var data = GameDataManager.Instance.RunConfiguration!.ReviveWithSingleBonusData;
        var bonus = new ActiveSingleReviveBonus(data, AppManagers.Rewards.GetRewardItemFromLootTable(BonusTable));
        var offer = new RunReviveStateInfo(bonus) { ReviveForAds = true, CurrentKeys = AppManagers.CoreRunner.GetAvailableKeysForUse() };
        Navigation.QueueNavigation(ViewConfigIds.UiRunReviveTimeLimitedView, offer);
    }
}

/// <summary>The extra time was earned: a countdown, then the run goes on from a clear stretch.</summary>
public sealed class TimeLimitedStateCountdown : RunStateCountdown
{
    protected override int GetCountdownTime() => 5;

    protected override void OnEnterState()
    {
        base.OnEnterState();
        var info = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()!;
        // Sets the time instead of adding to it.
        info.TimeLeft = info.ExtraTimeForAd;
        // The argument is a time step, as in the time-out state: a whole second at once lets the
        // camera catch up.
        SharedScene.MainCamera.UpdateGameplay(1);
        var character = GetSystem<MainCharacterSystem>().MainCharacter!;
        // Input pressed before the countdown must not be carried out once the run goes on.
        character.InputController.ClearQueuedInput();
        character.Stumble.ResetStumbleState();
    }

    protected override void DispatchExitStateEvent()
    {
        // Both keys have to return to 1, since the pace is a product and either of them at 0 would
        // keep the game stopped.
        TimeScaleController.ChangeTimeScale(TimeScaleKey.Pause, 1, 0);
        TimeScaleController.ChangeTimeScale(TimeScaleKey.TimeLimitedRun, 1, 0);
        EventProvider.State_GameUnpaused.DispatchEvent();
        var motor = GetSystem<MainCharacterSystem>().MainCharacter!.Motor;
        motor.MoveToNearestLane();
        SharedScene.MainCamera.Effects?.PlayReviveEffect();
        // The position is read after the move to the lane, so the clearing is centred on where the
        // character goes on.
        GetSystem<ReviveSystem>().ClearArea(motor.WorldPlacerPosition);
        GetSystem<EnemySystem>().GuardAndDogBehaviour?.ReviveReset();
    }

    protected override void OnExitState()
    {
        base.OnExitState();
        EventProvider.Audio_Revive.DispatchEvent();
    }
}
