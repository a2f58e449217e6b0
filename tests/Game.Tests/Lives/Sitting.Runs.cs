/*
 * Plays a run from the street to the crash and tells the ledger what it should have brought.
 * BeginRun starts it from home, lets Steer play the first seconds with real key events, and has
 * FindTheRest raise the pickup events for the remaining way. Crash then ends the run, and after
 * that Run promises the coins and keys counted meanwhile. RideLine wraps the same run in a trip to
 * another challenge. A run that can't start or end throws StuckException, which ends the sitting's
 * visits.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges;
using MAVRO.Content;
using MAVRO.DevTools.TestLab;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Missions.Sets;
using MAVRO.Pilot;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Screens.Home;
using MAVRO.Track.Entities;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Lives;

// Runs: the first seconds are played, the rest is found at once.
internal sealed partial class Sitting
{
    /// <summary>
    /// Seconds of game time, as _time counts them. At 60 frames a second, an ordinary run is
    /// steered for about 300 frames.
    /// </summary>
    private const float Played = 5, LongestLesson = 90;

    private Bookkeeper? _books;
    private int _keys;

    private void Run()
    {
        BeginRun();
        Crash();
        // BeginRun adds the listener for each run, so it goes here, lest a later run count one key
        // twice.
        EventProvider.Gained_Keys.RemoveListener(CountKeys);
        // Settle matches promises by exact amount, so the sum is promised once, when the run is
        // over and nothing more can be added.
        _ledger!.Promise("the run", CurrencyType.Coins, _books!.Coins);
        _ledger.Promise("the run", CurrencyType.Keys, _keys);
    }

    private void BeginRun()
    {
        _books ??= new(_game.Stage);
        if (View != ViewConfigIds.UiMainMenuCityView) ComeHome(); // a popup may have come
        if (_game.Stage.Root.GetBelow<BaseMainMenuSlice>() is not { } home) throw new StuckException("there is no way to run");
        _keys = 0;
        EventProvider.Gained_Keys.AddListener(CountKeys);
        home.StartRun();
        var (run, tutorial) = (AppManagers.CoreRunner, AppManagers.Profiles.Current.Tutorial);
        Until("the run", () => run.IsInActiveRun && run.RunSessionData.Distance > 0);
        var isLesson = !tutorial.RunTutorialCompleted;
        // A first run is steered until the tutorial is completed, at most 90 seconds; in other
        // runs the condition stays false and time alone ends it.
        Steer(isLesson ? LongestLesson : Played, () => isLesson && tutorial.RunTutorialCompleted);
        if (isLesson && !tutorial.RunTutorialCompleted) Fault("the first run never ends");
        FindTheRest();
    }

    /// <summary>To another city, with a ticket where that takes one; one run there, and what it brings.</summary>
    private void RideLine()
    {
        var lines = AppManagers.Challenges;
        // A line without requirements passes too, because null is not true.
        var line = lines.GetActiveMainChallenges().Find(line => !line.Default && !line.IsCompleteAndClaimed() && line.Requirements?.HasRequiredItems() != true
            && lines.Access.GetAccessState(line) is AccessState.FreeAccess or AccessState.PurchaseAccessAvailable or AccessState.TravelStarted);
        if (line == null) return;
        if (lines.Access.GetAccessState(line) == AccessState.PurchaseAccessAvailable)
        {
            var cost = line.ParticipationCost!;
            _ledger!.Promise($"a ticket to {line.ChallengeID}", cost.Cost!.CurrencyType, -cost.Cost.Value);
            lines.PurchaseChallengeAccess(line, cost.Cost, cost.Duration);
        }
        SceneLoadingChallenge.LoadChallenge(line, null);
        Until(line.ChallengeID!, () => View == ViewConfigIds.UiMainMenuCityView && IsStreetReady);
        Pass(2); // the curtain rises
        Run();
        ComeHome();
        // The run may just have reached new tiers, so they are taken after it.
        TakeTiers(line);
    }

    private void CountKeys(int keys) => _keys += keys;

    private void Steer(float seconds, Func<bool> isDone)
    {
        var (input, pressed) = (_game.Stage.Part<InputEvents>(), default(Key?));
        var player = new ScriptedPlayer(_game.Stage, SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor, key =>
        {
            input.Send(new KeyEvent(key, IsDown: true));
            pressed = key;
        });
        for (var end = _time + seconds; _time < end && !isDone() && AppManagers.CoreRunner.IsInActiveRun && View != ViewConfigIds.UiRunReviveView;)
        {
            // The key of the frame before is let go before the player looks again, so a press
            // lasts one frame.
            if (pressed is { } key) input.Send(new KeyEvent(key, IsDown: false));
            pressed = null;
            player.Look(RunFrameTime);
            Step(RunFrameTime);
        }
    }

    /// <summary>What lies on the rest of the way.</summary>
    private void FindTheRest()
    {
        if (!AppManagers.CoreRunner.IsInActiveRun) return;
        // One event for each coin: at 1200 coins a run, between 600 and 1799 of them.
        for (var coins = (int)(_person.Coins * (0.5 + _chance.NextDouble())); coins > 0; coins--) EventProvider.Pickups_Coin.DispatchEvent();
        if (AppManagers.SeasonHunt.shouldSpawnTokens) EventProvider.Gained_SeasonTokens.DispatchEvent(_chance.Next(_person.Tokens * 2));
        if (_chance.Next(4) == 0) EventProvider.Gained_Keys.DispatchEvent(1);
        if (_chance.Next(3) == 0) EventProvider.Pickups_MysteryBox.DispatchEvent();
        // A copy is walked, since progress may finish a mission and change the list. With a goal
        // of 20 the progress is 0 to 6; the 2 lets even a goal of 1 be reached.
        foreach (var mission in AppManagers.Profiles.Current.Missions.ActiveMissions.ToList())
            MissionTargetHelper.Instance.TargetUpdate.Raise(mission.Target, _chance.Next(mission.Goal / 4 + 2));
        while (!AppManagers.WordHunt.WordHuntInstance.HasCompletedHunt && _chance.NextDouble() < _person.Letters)
        {
            // Read before the letter is picked up, because the last letter completes the hunt and
            // the reward belongs to the state before it.
            var reward = AppManagers.WordHunt.WordHuntInstance.CurrentReward;
            EventProvider.Pickups_Letter.DispatchEvent();
            if (AppManagers.WordHunt.WordHuntInstance is { HasCompletedHunt: true, CurrentWord: var word } && reward != null)
                _ledger!.Promise($"the word {word}", [reward]);
        }
        AppManagers.CoreRunner.RunSessionData.AddPoints(_person.Coins * 20f * AppManagers.ScoreMultiplier.BaseMultiplierSum);
        Pass(0.3f);
    }

    private void Crash()
    {
        // Steering may have ended in a crash already; then there is nobody left to kill.
        if (View != ViewConfigIds.UiRunReviveView && AppManagers.CoreRunner.IsInActiveRun)
        {
            var bush = GameContent.Library.Get<EntityType>("entities/bush");
            var character = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
            character.Stumble.Kill(new(DeathCauseType.Entity, bush, HorizontalImpactType.Frontal, VerticalImpactType.Center, null));
        }
        // Offers to revive are declined with Back until the run is over, for 60 seconds of game
        // time at most.
        for (var end = _time + LongestWait; AppManagers.CoreRunner.IsInActiveRun && _time < end; Pass(0.5f))
            if (View is ViewConfigIds.UiRunReviveView or ViewConfigIds.UiRunReviveMultipleView) Press(Key.Back);
        if (AppManagers.CoreRunner.IsInActiveRun) throw new StuckException("the run never ends");
    }
}
