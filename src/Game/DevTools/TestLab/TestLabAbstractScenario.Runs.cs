using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Foundation.Bus;
using MAVRO.Foundation.Systems;
using MAVRO.Menus.Home;
using MAVRO.Run.Results;
using MAVRO.Runner.Character;
using MAVRO.Runner.Powers;

namespace MAVRO.DevTools.TestLab;

/// <summary>Runs, played from home to home.</summary>
public abstract partial class TestLabAbstractScenario
{
    private const float BetweenTaps = 0.25f, PictureAfter = 3;

    private ScriptedPlayer? _player;
    private Key? _pressed;

    /// <summary>Plays one run and goes home. Who plays stops looking after a while, so that every run ends.</summary>
    /// <param name="seconds">On the clock of the game.</param>
    /// <param name="board">Steps onto the chosen board on the way.</param>
    protected async Task WaitForRunCompleted(string identifier, bool disable3DRendering, float seconds, CancellationToken token, bool board = false)
    {
        var (profile, runs) = (AppManagers.Profiles.Current, AppManagers.CoreRunner);
        var times = GameDataManager.Instance.RunConfiguration?.ReviveTime;
        if (times != null) times.FirstAllowedRunForAdsRevive = times.FirstAllowedRunForKeysRevive = int.MaxValue; // the first crash ends the run
        var purse = profile.Wallet.GetCurrency(CurrencyType.Coins);

        var home = await SliceShown<BaseMainMenuSlice>(token);
        BeginAverageFPSSample(identifier + "_run");
        home.StartRun();
        if (SharedSceneContext.Current is { } shared) shared.MainCamera.Camera.Enabled = !disable3DRendering;
        while (!runs.IsInActiveRun) await NextFrame(token);

        var stage = Stage.Current;
        _player = new(stage, SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor, Press);
        var (start, isPictured) = (stage.Clock.Time, false);
        while (Find<EndRunSlice>() == null)
        {
            var time = stage.Clock.Time - start;
            if (time > seconds) _player = null;
            if (time > PictureAfter && !isPictured)
            {
                isPictured = true;
                TakePicture(identifier + "_run");
            }
            if (board && time > 1)
            {
                board = false;
                SystemProvider.Instance.GetSystem<PowerSystem>()!.TriggerDoubleTap();
            }
            await NextFrame(token);
        }
        _player = null;
        EndAverageFPSSample(identifier + "_run");
        AddStat(identifier + "_distance", (long)runs.RunSessionData.Distance);
        AddStat(identifier + "_coins", runs.RunSessionData.Coins.Current.Value);
        AddStat(identifier + "_purse_grown", profile.Wallet.GetCurrency(CurrencyType.Coins) - purse);
        await GoHome(identifier, token);
    }

    /// <summary>Past everything that is celebrated, as somebody who taps Back now and then.</summary>
    private async Task GoHome(string identifier, CancellationToken token)
    {
        await Pause(1, token);
        TakePicture(identifier + "_end");
        for (; Find<BaseMainMenuSlice>() == null; await Pause(BetweenTaps, token))
            if (Navigation!.IsReadyForNavigation) EventProvider.Game_StateEscapeInput.DispatchEvent();
        await SliceShown<BaseMainMenuSlice>(token);
        await TrackLaid(token);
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
