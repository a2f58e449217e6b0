using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Run;
using MAVRO.Run.Results;
using MAVRO.Runner.Character;
using MAVRO.Runner.Powers;
using MAVRO.Screens.Home;
using MAVRO.UI.Navigation;

namespace MAVRO.DevTools.TestLab;

/// <summary>Runs, played from home to home.</summary>
public abstract partial class TestLabAbstractScenario
{
    /// <summary>In seconds, for what may answer late.</summary>
    protected const float BetweenTaps = 0.25f;

    private const float PictureAfter = 3;

    /// <summary>So often back leads nowhere before the player takes what the screen offers.</summary>
    private const int PatienceWithBack = 3;

    private ScriptedPlayer? _player;
    private string? _viewToLeave;
    private int _triedToLeave;
    private Key? _pressed;

    private static CoreRunnerManager Runs => AppManagers.CoreRunner;

    /// <summary>Plays one run and goes home. Who plays stops looking after a while, so that every run ends.</summary>
    /// <param name="seconds">On the clock of the game.</param>
    protected async Task WaitForRunCompleted(string identifier, bool disable3DRendering, float seconds, CancellationToken token)
    {
        var home = await HomeShown(token);
        if (SharedSceneContext.Current is { } shared) shared.MainCamera.Camera.Enabled = !disable3DRendering;
        await PlayRun(identifier, home.StartRun, seconds, token);
        await HomeShown(token);
        await TrackLaid(token);
    }

    /// <summary>Straight from the results into the next run, once there is nothing left to celebrate.</summary>
    protected async Task PlayAgain(string identifier, float seconds, CancellationToken token)
    {
        for (; Find<EndRunSlice>() is not { CanLeave: true }; await Pause(BetweenTaps, token))
            if (Navigation!.CurrentViewId != ViewConfigIds.UiEndRunView) GoBack();
        await PlayRun(identifier, EventProvider.State_PlayerStartedRun.DispatchEvent, seconds, token);
    }

    /// <summary>The player takes another chance when one is offered.</summary>
    protected virtual bool AcceptsHelp => false;

    /// <summary>Every frame from the start to the result.</summary>
    /// <param name="time">Seconds since the start.</param>
    protected virtual void WhileRunning(float time) { }

    /// <summary>As two quick taps do: onto the board.</summary>
    protected static void TapTwice() => SystemProvider.Instance.GetSystem<PowerSystem>()!.TriggerDoubleTap();

    /// <summary>Ends with the results on the screen.</summary>
    protected async Task PlayRun(string identifier, Action start, float seconds, CancellationToken token)
    {
        var (stage, wallet) = (Stage.Current, AppManagers.Profiles.Current.Wallet);
        if (GameDataManager.Instance.RunConfiguration?.ReviveTime is { } times)
        {
            var firstRun = AcceptsHelp ? 0 : int.MaxValue; // without help the first crash ends the run
            (times.FirstAllowedRunForAdsRevive, times.FirstAllowedRunForKeysRevive) = (firstRun, firstRun);
        }
        var purse = wallet.GetCurrency(CurrencyType.Coins);

        BeginSample(identifier + "_to_running");
        start();
        while (!Runs.IsInActiveRun || Find<EndRunSlice>() != null || Runs.RunSessionData.Distance <= 0) await NextFrame(token);
        EndSample(identifier + "_to_running");

        BeginAverageFPSSample(identifier + "_run");
        _player = new(stage, SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor, Press);
        var (begun, isPictured) = (stage.Clock.Time, false);
        while (Find<EndRunSlice>() == null)
        {
            var time = (float)(stage.Clock.Time - begun);
            if (time > seconds) _player = null;
            if (time > PictureAfter && !isPictured)
            {
                isPictured = true;
                TakePicture(identifier + "_run");
            }
            WhileRunning(time);
            await NextFrame(token);
        }
        _player = null;
        EndAverageFPSSample(identifier + "_run");
        AddStat(identifier + "_seconds", (long)Runs.RunSessionData.PlayTime);
        AddStat(identifier + "_distance", (long)Runs.RunSessionData.Distance);
        AddStat(identifier + "_coins", Runs.RunSessionData.Coins.Current.Value);
        AddStat(identifier + "_purse_grown", wallet.GetCurrency(CurrencyType.Coins) - purse);
        await Pause(1, token);
        TakePicture(identifier + "_end");
    }

    /// <summary>Goes back to it, also from the popups that come when somebody gets there.</summary>
    protected async Task<BaseMainMenuSlice> HomeShown(CancellationToken token)
    {
        _viewToLeave = null; // another day at the same screen: patience begins anew
        for (var calm = 0; calm < 3; await Pause(BetweenTaps, token))
        {
            if (Find<BaseMainMenuSlice>() != null && Navigation is { IsReadyForNavigation: true }) calm++;
            else
            {
                calm = 0;
                GoBack();
            }
        }
        return Find<BaseMainMenuSlice>()!;
    }

    /// <summary>As somebody does who has seen it all. From a parcel or a prize there is no way back: it wants to be taken.</summary>
    private void GoBack()
    {
        if (Navigation is not { IsReadyForNavigation: true } navigation) return;
        if (navigation.CurrentViewId == ViewConfigIds.UiEndRunView && Find<EndRunSlice>() is { CanLeave: false }) return; // Enter would run again
        _triedToLeave = navigation.CurrentViewId == _viewToLeave ? _triedToLeave + 1 : 0;
        _viewToLeave = navigation.CurrentViewId;
        var mustTake = _viewToLeave == ViewConfigIds.UiOpenLootboxView || _triedToLeave % PatienceWithBack == PatienceWithBack - 1;
        Press(mustTake ? Engine.Input.Key.Enter : Engine.Input.Key.Back);
    }

    private void Steer(float seconds)
    {
        if (_pressed is { } key) Stage.Current.Part<InputEvents>().Send(new KeyEvent(key, IsDown: false));
        _pressed = null;
        _player?.Look(seconds);
    }

    private void Press(Key key)
    {
        _pressed = key;
        Stage.Current.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
    }
}
