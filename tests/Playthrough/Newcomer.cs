/*
 * Plays from the first question to home: the tutorial, runs until the first set of missions is
 * done, the missions screen and the settings. It tells what it added up along the way and then
 * what home shows, so that a test can hold one against the other. Tutorial hints arrive as events
 * and are answered by listeners, while everything else is found by looking at the current view.
 * The steps are protected where derived players use them in another order, and OpenParcel can be
 * replaced.
 */
using MAVRO.App;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Run.Results;
using MAVRO.UI.Navigation;

namespace MAVRO.Playthrough;

/// <summary>Knows nothing of the game: answers what is asked, follows the arrows, and goes on until the first round of missions is done.</summary>
internal class Newcomer : Player
{
    private const int MostRuns = 12;

    /// <summary>Seconds for what comes between the end of a run and its results.</summary>
    private const double MostTimeAfterRun = 120;
    private const double ReactionTime = 0.35;

    /// <summary>
    /// Set at the first revive paid with a key and not reset, so this player pays only once.
    /// </summary>
    private bool _wasCaught;

    protected override async Task Play()
    {
        await AnswerQuestions();
        // Has to come before the first run, as the test adds the coins found to it.
        Tell("Start", AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Coins));
        await Tap("Run");
        await FollowTheArrows();
        await FinishMissions();
        await TryMissionsScreen();
        await ChangeSettings();
        await TellWhatHomeShows();
        await Leave();
    }

    protected async Task AnswerQuestions()
    {
        await Slide("Years", 0.5f);
        await Tap("AgeOk");
        await Tap("NoticeOk");
        await Tap("Agree");
        await Until(() => View == ViewConfigIds.UiMainMenuFtueView, "the first home");
    }

    protected override void OnQuit()
    {
        base.OnQuit();
        // Told at the quit, so that it holds all that the play changed. The test compares it with
        // what the next play finds.
        TellFiles("left", AppManagers.Profiles.Current);
    }

    protected async Task FollowTheArrows()
    {
        var tutorial = AppManagers.Profiles.Current.Tutorial;
        EventProvider.Tutorial_ArrowUp.AddListener(Up);
        EventProvider.Tutorial_ArrowDown.AddListener(Down);
        EventProvider.Tutorial_ArrowLeft.AddListener(Left);
        EventProvider.Tutorial_ArrowRight.AddListener(Right);
        EventProvider.Tutorial_ShowDoubleTabForHoverboard.AddListener(TapTwice);
        // The keys are pressed by the listeners while this waits. If it runs out of patience the
        // listeners stay, but the exception ends the play anyway.
        await Until(() => tutorial.RunTutorialCompleted, "the end of the first lessons");
        EventProvider.Tutorial_ArrowUp.RemoveListener(Up);
        EventProvider.Tutorial_ArrowDown.RemoveListener(Down);
        EventProvider.Tutorial_ArrowLeft.RemoveListener(Left);
        EventProvider.Tutorial_ArrowRight.RemoveListener(Right);
        EventProvider.Tutorial_ShowDoubleTabForHoverboard.RemoveListener(TapTwice);
    }

    /// <summary>Run after run. The first time that the warden has them, a key helps.</summary>
    private async Task FinishMissions()
    {
        var (runs, coins, best) = (0, 0, 0);
        while (true)
        {
            await RunOnce();
            runs++;
            // Read while the results are still on the screen, before "Again" or "Home" is tapped.
            // A label that can't be read would count as -1.
            coins += Number("Coins/Count");
            best = Math.Max(best, Number("Score"));
            if (AppManagers.Missions.CurrentMissionSetIndex > 0) break;
            // Stands behind the check for success, so the twelfth run may still finish the
            // missions; only then does it give up.
            if (runs == MostRuns) throw new TimeoutException("The first round of missions takes too long.");
            await Tap("Again");
        }
        Tell("Runs", runs);
        Tell("Coins found", coins);
        Tell("Best score", best);
        await Tap("Home");
        await GoBackHome();
    }

    protected async Task RunOnce()
    {
        await Until(() => AppManagers.CoreRunner.IsInActiveRun, "the run");
        StartRunning();
        // For thirty seconds the scripted runner steers. Then it is dropped, and the character
        // goes on without any keys until a view other than the three below shows that the run is
        // over.
        await Seconds(30);
        LookAway();
        await Until(() => View is not (ViewConfigIds.UiRunView or ViewConfigIds.UiRunViewHints or ViewConfigIds.UiTutorialView), "a crash");
        var latest = Stage.Current.Clock.UnscaledTime + MostTimeAfterRun;
        // The results may be there before they can be left, so CanLeave decides and not the view.
        while (Stage.Current.Root.GetBelow<EndRunSlice>() is not { CanLeave: true })
        {
            if (Stage.Current.Clock.UnscaledTime > latest) throw new TimeoutException($"No way leads on from '{View}'.");
            // Handles one view in each round and then looks again. Where a guard fails, as with a
            // button that isn't shown yet, the default waits ten frames and the next round tries
            // anew.
            switch (View)
            {
                case ViewConfigIds.UiRunReviveView when !_wasCaught && Shows("Keys"): // the very first runs ask for a film only
                    _wasCaught = true;
                    await Tap("Keys");
                    await Until(() => View != ViewConfigIds.UiRunReviveView, "another chance");
                    break;
                case ViewConfigIds.UiNewHighScoreView when Shows("Tap"): await Tap("Touch"); break;
                case ViewConfigIds.UiOpenLootboxView when Shows("Tap"): await OpenParcel(); break;
                // The guard holds for both views, since "when" applies to the whole pattern.
                case ViewConfigIds.UiMissionsOverlayView or ViewConfigIds.UiMissionInfoPopupView when Shows("Close"): await Tap("Close"); break;
                case { } popup when popup.StartsWith("ui_ftue", StringComparison.Ordinal) && Shows("Later"): await Tap("Later"); break;
                default: await Frames(10); break;
            }
        }
    }

    protected virtual Task OpenParcel() => Tap("Touch");

    private async Task TryMissionsScreen()
    {
        await Tap("Missions");
        await Until(() => View != ViewConfigIds.UiMainMenuView, "the missions");
        await GoBackHome();
    }

    /// <summary>Popups open by themselves there, and screens explain themselves the first time.</summary>
    protected async Task GoBackHome()
    {
        await Seconds(2);
        for (var tries = 0; View != ViewConfigIds.UiMainMenuView; await Seconds(1))
        {
            // Allows five presses of Back, a second apart, and throws in the sixth round. If home
            // is there after the first two seconds, nothing is pressed.
            if (++tries > 5) throw new TimeoutException($"No way leads home from '{View}'.");
            Type(Key.Back);
        }
    }

    protected async Task ChangeSettings()
    {
        await Tap("Settings");
        await Tap("MusicOn");
        await Slide("SoundVolume", 0.4f);
        await Tap("Language");
        await Tap("de");
        await Tap("Yes");
        // The title proves that the new language has arrived. Only then does Back lead to the
        // settings, whose title is checked in the same way.
        await Until(() => Read("Title") == "Sprache", "German words");
        Type(Key.Back);
        await Until(() => Read("Title") == "Einstellungen", "the settings, in German");
        Type(Key.Back);
        await Until(() => View == ViewConfigIds.UiMainMenuView, "home");
    }

    /// <summary>
    /// Methods with names, because RemoveListener needs the same method that AddListener got, and a
    /// fresh lambda would not be that.
    /// </summary>
    private void Up() => Answer(Key.Up);
    private void Down() => Answer(Key.Down);
    private void Left() => Answer(Key.Left);
    private void Right() => Answer(Key.Right);

    /// <summary>
    /// A listener returns nothing, so nobody awaits this: the key follows after the reaction time
    /// while the game runs on.
    /// </summary>
    private async void Answer(Key key)
    {
        await Seconds(ReactionTime);
        Type(key);
    }

    private async void TapTwice()
    {
        await Seconds(ReactionTime);
        Type(Key.Space);
        await Frames(8);
        Type(Key.Space);
    }
}
