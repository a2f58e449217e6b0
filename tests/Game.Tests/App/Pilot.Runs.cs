/*
 * Carries out the pilot's orders for runs, missions, boards and play by chance. PlayRun returns
 * false for an order it doesn't know, so that Do can refuse it. The Play that takes seconds is the
 * core: a ScriptedPlayer looks at the track, its keys go out as input events, and the stage runs a
 * frame; Fumble and PairPowers build on it. State lasts from order to order: books must come
 * before balance and pairs, home applies the seed again, and _mutators remembers what is switched
 * on.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Challenges.Data;
using MAVRO.DevTools.TestLab;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Missions.Sets;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;
using MAVRO.Track.Mutators;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.App;

/// <summary>Orders for whole runs.</summary>
public sealed partial class Pilot
{
    /// <summary>
    /// Filled by the listener that count adds; what happened before that order is not in the sums.
    /// </summary>
    private readonly Dictionary<MissionTarget, int> _counted = [];
    private readonly Dictionary<string, Mutator> _mutators = [];
    private Bookkeeper? _books;
    /// <summary>
    /// Set before it plays, so that the handler for failures can tell its story when the game
    /// throws on the way.
    /// </summary>
    private Monkey? _monkey;
    private int? _seed;

    private static CharacterInfo Courier => SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;

    /// <returns>Whether it knows the order.</returns>
    private bool PlayRun(string[] order)
    {
        switch (order[0])
        {
            case "mode": GoTo(order[1]); return true;
            case "books": _books = new(_game.Stage); return true;
            case "balance": Console.WriteLine($"balance {(_books!.IsRight ? "right" : "wrong")}: {_books.Balance}"); return true;
            case "play": Play(float.Parse(order[1], CultureInfo.InvariantCulture)); return true;
            case "fumble": Fumble(float.Parse(order[1], CultureInfo.InvariantCulture)); return true; // as on a first evening, until caught
            case "timeleft": AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()!.TimeLeft = float.Parse(order[1], CultureInfo.InvariantCulture); return true;
            case "courier": TakeCourier(order[1]); return true;
            case "trick": Courier.Graphics.ModelGraphics.Animator.Play("IdleGadget"); return true;
            case "board": TakeBoard(order[1].Split(' ')); return true;
            case "charm": Charm(); return true;
            case "monkey": // monkey SEED MINUTES
                var (first, minutes) = order[1].Split(' ') is [var given, var length] ? (int.Parse(given, CultureInfo.InvariantCulture), float.Parse(length, CultureInfo.InvariantCulture)) : throw new ArgumentException("monkey SEED MINUTES");
                _monkey = new(_game.Stage, first);
                // An empty text is the good end; any other says what stopped it.
                var end = _monkey.Play(minutes);
                Console.WriteLine($"seen {string.Join(' ', _monkey.Seen)}");
                Console.WriteLine(end.Length == 0 ? "monkey home" : $"monkey {end} after: {_monkey.Story}");
                return true;
            case "seed": // from now on, and again from home on, chance goes the same way
                _seed = int.Parse(order[1], CultureInfo.InvariantCulture);
                Seed();
                return true;
            case "count": MissionTargetHelper.Instance.TargetUpdate.Add((target, amount) => _counted[target] = _counted.GetValueOrDefault(target) + amount); return true;
            case "counted": Console.WriteLine($"counted {string.Join(", ", _counted.OrderBy(entry => entry.Key).Select(entry => $"{entry.Key} {entry.Value}"))}"); return true;
            case "missions": TakeAllMissions(); return true;
            case "feed": Feed(order[1].Split(": ")); return true;
            case "unfinished": Console.WriteLine($"unfinished {string.Join(", ", AppManagers.Profiles.Current.Missions.ActiveMissions.Where(mission => !mission.Completed).Select(mission => $"{mission.Target} {mission.Condition} {mission.Progress}/{mission.Goal}"))}"); return true;
            case "mutator": Toggle(order[1]); return true;
            case "keys": // by keys alone, and what each chooses: keys Down Down Enter
                foreach (var name in order[1].Split(' '))
                {
                    // Goes through Do, so the key is pressed and released as by the press order.
                    // The quarter of a second lets the choice move before it is read.
                    Do(["press", name]);
                    Pass(0.25f);
                    Console.WriteLine($"keys {name}: {UIManager.Instance!.Keys.Chosen?.Parent?.Name}.{UIManager.Instance.Keys.Chosen?.Name} on {CurrentView}");
                }
                return true;
            case "hint": EventProvider.Ui_ShowHint.DispatchEvent(GameDataManager.Instance.Challenges!.Common.RunHints[order[1]]); return true; // hint takeBoard
            case "pairs": PairPowers(order[1]); return true;
            default: return false;
        }
    }

    private void Seed()
    {
        // Without a seed order chance is left as it is. With one, both generators are set, the
        // engine's and the game's own; with either left out, two runs could differ.
        if (_seed is not { } seed) return;
        EngineRandomGen.Reseed(seed);
        MavroRandomContainer.Instance.Random.SetGenerator(MavroRandom.MakeRandomGen((uint)seed));
    }

    /// <summary>In place of the round at hand: whatever some round asks for, once for each condition. A few are enough.</summary>
    private static void TakeAllMissions()
    {
        const int Few = 3;
        var (missions, data) = (AppManagers.Profiles.Current.Missions.ActiveMissions, GameDataManager.Instance.Missions!);
        missions.Clear();
        // Missions of both kinds of sets are grouped by target and condition, so each pair is
        // asked for once. The smallest goal of the group counts and is cut to 3: a 10 becomes 3, a
        // 2 stays 2. LoseBefore and StayInLane keep theirs, as it is a number of seconds. Index
        // takes the count before the mission is added, so the first is 0.
        foreach (var kind in data.StorySets.Concat(data.RepeatableSets).SelectMany(set => set.Missions).GroupBy(mission => (mission.Target, mission.Condition)))
        {
            var (goal, isOfSeconds) = (kind.Min(mission => mission.Goal), kind.Key.Target is MissionTarget.LoseBefore or MissionTarget.StayInLane);
            missions.Add(new() { Target = kind.Key.Target, Condition = kind.Key.Condition, Goal = isOfSeconds ? goal : Math.Min(goal, Few), Index = missions.Count });
        }
    }

    /// <summary><c>feed Roll Exactly: press Down, wait 1</c>: does that again and again until the mission has what it asks for. Some stretches are full of coins, so it may take a while.</summary>
    private void Feed(string[] order)
    {
        // A single word means the condition None: Roll looks for "Roll None", Jump OnRightLane for
        // just these two words.
        var (target, condition) = order[0].Split(' ') is [var one, var two] ? (one, two) : (order[0], "None");
        var mission = AppManagers.Profiles.Current.Missions.ActiveMissions.Find(mission => $"{mission.Target} {mission.Condition}" == $"{target} {condition}") ?? throw new ArgumentException($"No round asks for '{order[0]}'.");
        // Commas become semicolons, which the Play for scripts splits into orders again. It ends
        // after 60 tries without an error; the order unfinished shows how far the mission came.
        for (var tries = 0; mission.Progress < mission.Goal && tries < 60; tries++) Play(order[1].Replace(',', ';'));
    }

    /// <summary>A change of the rules begins as if its event did, and ends when it is named again.</summary>
    private void Toggle(string template)
    {
        // Remove hands back the very mutator that was enabled, so that one is disabled and not a
        // new one of the same name.
        if (_mutators.Remove(template, out var known)) known.Disable();
        else (_mutators[template] = MutatorFactory.CreateMutator(new() { TemplateId = template })).Enable();
    }

    /// <summary>Loads the street anew for another way to play.</summary>
    private void GoTo(string mode)
    {
        var data = new SceneData().Add(new BaseRunnerSceneInfo(ThemeSystem.Instance.GetFeaturedOrBuiltInCityID(), RouteSystem.DefaultRoute)).Add(GameModeInfo.FromName(mode))
            .Add(ChallengeInfo.FromName(ChallengeInfo.Daily)).Add(MainMenuViewInfo.AsDefault());
        var isThere = false;
        SceneLoading.Instance.LoadScene(Scene.MainRunner, new DefaultLoadingData(), data, () => isThere = true);
        // The callback alone is not enough: the scene also has to be activated and have its state
        // machine before orders such as run can work on it.
        Until(() => isThere && AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true });
        Pass(1);
    }

    /// <summary>One gesture in six goes wrong.</summary>
    private void Fumble(float longest)
    {
        // This generator takes its seed from EngineRandomGen, so a seed order makes the slips
        // repeat as well.
        var chance = new Random(EngineRandomGen.Range(0, int.MaxValue));
        // Next(6) gives 0 to 5, so one key in six is exchanged for one from Left to Down in the
        // enum. The + 1 includes Down, as the upper bound is exclusive. Play also ends early once
        // no run is active or the revive view is shown.
        Play(longest, key => chance.Next(6) == 0 ? (Key)chance.Next((int)Key.Left, (int)Key.Down + 1) : key, () => !AppManagers.CoreRunner.IsInActiveRun || CurrentView == ViewConfigIds.UiRunReviveView);
    }

    /// <summary>Somebody quick plays for a while.</summary>
    private void Play(float seconds, Func<Key, Key>? slip = null, Func<bool>? isOver = null)
    {
        var (input, pressed) = (_game.Stage.Part<InputEvents>(), default(Key?));
        var player = new ScriptedPlayer(_game.Stage, Courier.Motor, key =>
        {
            // The slip is applied before the key is sent and remembered, so the key released later
            // is the one that went down.
            key = slip?.Invoke(key) ?? key;
            input.Send(new KeyEvent(key, IsDown: true));
            pressed = key;
        });
        for (var time = 0f; time < seconds && isOver?.Invoke() != true; time += FrameTime)
        {
            // A key is let go one frame after it was pressed, before the player looks again, so
            // the game sees it held for a frame.
            if (pressed is { } key) input.Send(new KeyEvent(key, IsDown: false));
            pressed = null;
            player.Look(FrameTime);
            _game.Stage.RunFrame(FrameTime);
        }
    }

    private void TakeCourier(string id)
    {
        // The id names a courier with an outfit, such as petra.glacier.
        var who = CharacterOutfitIdentifier.FromID(id);
        AppManagers.Characters.AddCharacter(who, RewardOrigin.Default);
        AppManagers.Characters.SelectCharacter(who);
        Pass(1);
    }

    /// <summary><c>board oar bell rowlock</c>: owns and chooses it, with these extras fitted.</summary>
    private static void TakeBoard(string[] ids)
    {
        // The first id is the board, the others are extras for it: "oar bell rowlock" adds oar
        // without upgrades, then bell and rowlock to it, and selects oar.
        AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], HoverboardConstants.NoUpgrades), RewardOrigin.Default);
        foreach (var extra in ids[1..]) AppManagers.Boards.AddBoardOrUpgrade(new(ids[0], extra), RewardOrigin.Default);
        AppManagers.Boards.SelectBoard(ids[0]);
    }

    /// <summary>Nothing ends the run any more: what is hit goes.</summary>
    private void Charm()
    {
        Courier.Stumble.AddAutoReviveOwner(this);
        // After a revive the way is cleared and the motor may speed up again, so the courier
        // doesn't meet the same obstacle once more. Courier is looked up when the event comes, not
        // now.
        EventProvider.Game_CharacterAutoRevive.AddListener(() =>
        {
            SystemProvider.Instance.GetSystem<ReviveSystem>()!.ClearArea();
            Courier.Motor.CanAccelerateForward = true;
        });
    }

    /// <param name="share">"2/5": the second fifth of all pairs.</param>
    private void PairPowers(string share)
    {
        // "2/5" gives 2 and 5 and keeps the pairs whose number leaves 1 when divided by 5, such as
        // 1, 6 and 11. The shares 1/5 to 5/5 together cover all pairs without overlap.
        var parts = Array.ConvertAll(share.Split('/'), int.Parse);
        foreach (var fault in new PowerPairs(seconds => Play(seconds), _books!).Try(number => number % parts[1] == parts[0] - 1)) Console.WriteLine($"pair {fault}");
        Console.WriteLine("pairs done");
    }
}
