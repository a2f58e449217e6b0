using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Pools;
using MAVRO.Challenges.Data;
using MAVRO.Content;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.ThemeEffects;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Stumble;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;
using MAVRO.Track.Entities;
using MAVRO.Track.Mutators;
using MAVRO.Track.Pickups;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;
using MAVRO.Track.World;
using MAVRO.UI.Navigation;

namespace MAVRO.Pilot;

/// <summary>Orders for runs, and what stands in their way.</summary>
public sealed partial class PilotedGame
{
    private readonly Dictionary<string, Mutator> _mutators = [];

    private static CharacterInfo Courier => SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;

    private bool DoRuns(string[] order)
    {
        switch (order[0])
        {
            case "run": EventProvider.State_PlayerStartedRun.DispatchEvent(); break;
            case "mode": GoTo(order[1]); break;
            case "play": Play(Number(order[1])); break;
            case "fumble": Fumble(Number(order[1])); break; // as on a first evening, until caught
            case "travel":
                var city = order.ElementAtOrDefault(1);
                SceneLoadingDefault.Load(() => Console.WriteLine($"travel arrived {city}"), () => Console.WriteLine($"travel never arrived {city}"), null, city);
                break;
            case "arrive": Until(() => !SceneLoading.Instance.Loading); break; // somewhere
            case "lost": SceneLoading.Instance.LoadScene(Scene.DummyScene, new DefaultLoadingData(), new()); break; // there is no such place
            case "find": AppManagers.CoreRunner.RunSessionData.AddCoins(Whole(order[1])); break;
            case "score": AppManagers.CoreRunner.RunSessionData.AddPoints(Whole(order[1])); break;
            case "timeleft": AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()!.TimeLeft = Number(order[1]); break;
            case "send": // another courier, and how long the run has gone on: send petra 170
                var (courier, ran) = order[1].Split(' ') is [var who, var since] ? (who, Number(since)) : (order[1], 0);
                var runner = Courier;
                runner.Graphics.ReloadCharacter(courier, "default", "default", []);
                Until(() => runner.Graphics.LoadingStatus == AssetLoadingStatus.Done);
                if (ran > 0) runner.Motor.StartMotor(ran);
                runner.Graphics.PrepareForRun();
                runner.Graphics.OnStartRunTransition();
                break;
            case "trick": Courier.Graphics.ModelGraphics.Animator.Play("IdleGadget"); break;
            case "charm": Charm(); break;
            case "clear": SystemProvider.Instance.GetSystem<ReviveSystem>()!.ClearArea(); break;
            case "grant": SystemProvider.Instance.GetSystem<PowerSystem>()!.ActivateOrAddPower(GameContent.Library.Get<PowerConfig>(order[1])); break;
            case "put": Put(order[1].Split(' ')); break;
            case "die": // of what, hit where: die entities/moving_train Frontal Center
                var cause = order[1].Split(' ');
                Courier.Stumble.Kill(HitBy(cause[0], Enum.Parse<HorizontalImpactType>(cause[1]), Enum.Parse<VerticalImpactType>(cause[2])));
                break;
            case "stumble": EventProvider.Motor_Stumble.DispatchEvent(HitBy("entities/bush", HorizontalImpactType.Frontal, VerticalImpactType.Center)); break;
            case "around": // an effect of a city that goes along with the runner
                var theme = new ThemeConfig();
                theme.ThemeEffects.Add(GameContent.Library.Get<ThemeEffect>(order[1]));
                Courier.Graphics.SetTheme(theme);
                break;
            case "mutator": Toggle(order[1]); break;
            case "beside": // which of the city's models stand along the street
                var models = _game.Stage.Root.GetAllBelow<ThemedAsset>().Select(static model => model.SceneObject.Name.Split('(')[0]);
                Console.WriteLine($"beside {string.Join(' ', models.Distinct().Order())}");
                break;
            case "hint": EventProvider.Ui_ShowHint.DispatchEvent(GameDataManager.Instance.Challenges!.Common.RunHints[order[1]]); break; // hint takeBoard
            default: return false;
        }
        return true;
    }

    private static DeathCause HitBy(string entity, HorizontalImpactType horizontal, VerticalImpactType vertical) =>
        new(DeathCauseType.Entity, GameContent.Library.Get<EntityType>(entity), horizontal, vertical, null);

    /// <summary>A change of the rules begins as if its event did, and ends when it is named again.</summary>
    private void Toggle(string template)
    {
        if (_mutators.Remove(template, out var known))
        {
            known.Disable();
            return;
        }
        _mutators[template] = MutatorFactory.CreateMutator(new() { TemplateId = template });
        _mutators[template].Enable();
    }

    /// <summary>Loads the street anew for another way to play.</summary>
    private void GoTo(string mode)
    {
        var data = new SceneData()
            .Add(new BaseRunnerSceneInfo(ThemeSystem.Instance.GetFeaturedOrBuiltInCityID(), RouteSystem.DefaultRoute))
            .Add(GameModeInfo.FromName(mode))
            .Add(ChallengeInfo.FromName(ChallengeInfo.Daily))
            .Add(MainMenuViewInfo.AsDefault());
        var isThere = false;
        SceneLoading.Instance.LoadScene(Scene.MainRunner, new DefaultLoadingData(), data, () => isThere = true);
        Until(() => isThere && IsStreetReady);
        Pass(1);
    }

    /// <summary>One gesture in six goes wrong.</summary>
    private void Fumble(float longest)
    {
        var chance = new Random(EngineRandomGen.Range(0, int.MaxValue));
        Key Slip(Key meant) => chance.Next(6) == 0 ? (Key)chance.Next((int)Key.Left, (int)Key.Down + 1) : meant;
        Play(longest, Slip, () => !AppManagers.CoreRunner.IsInActiveRun || CurrentView == ViewConfigIds.UiRunReviveView);
    }

    /// <summary>Somebody quick plays for a while.</summary>
    private void Play(float seconds, Func<Key, Key>? slip = null, Func<bool>? isOver = null)
    {
        var (input, pressed) = (_game.Stage.Part<InputEvents>(), default(Key?));
        var player = new ScriptedPlayer(_game.Stage, Courier.Motor, key =>
        {
            key = slip?.Invoke(key) ?? key;
            input.Send(new KeyEvent(key, IsDown: true));
            pressed = key;
        });
        for (var time = 0f; time < seconds && isOver?.Invoke() != true; time += FrameTime)
        {
            if (pressed is { } key) input.Send(new KeyEvent(key, IsDown: false));
            pressed = null;
            player.Look(FrameTime);
            _game.Stage.RunFrame(FrameTime);
        }
    }

    /// <summary>Nothing ends the run any more: what is hit goes.</summary>
    private void Charm()
    {
        Courier.Stumble.AddAutoReviveOwner(this);
        EventProvider.Game_CharacterAutoRevive.AddListener(() =>
        {
            SystemProvider.Instance.GetSystem<ReviveSystem>()!.ClearArea();
            Courier.Motor.CanAccelerateForward = true;
        });
    }

    /// <summary>
    /// Something to run into: <c>put track/things/hurdle 0 60</c> stands it into a lane, so many units ahead; a third number lifts it.
    /// The lanes are -1, 0 and 1, between them is possible, and <c>here</c> is where the runner is.
    /// A <c>wall</c> or a <c>beam</c> can't be seen, so that the runner can.
    /// </summary>
    private void Put(string[] order)
    {
        while (order[1] == "here" && Courier.Motor.IsFlying) Pass(FrameTime); // nobody gets past what stands in the sky
        var runner = Courier.Motor.WorldPlacerPosition;
        var (lane, ground) = order[1] == "here" ? (runner.X / WorldConstants.CellWidth, runner.Y) : (Number(order[1]), 0);
        var place = new Vector3(lane * WorldConstants.CellWidth, order.Length > 3 ? Number(order[3]) : ground, runner.Z + Number(order[2]));
        if (order[0] is "wall" or "beam" && !GameContent.Library.Has(order[0]))
        {
            var middle = order[0] == "wall" ? "4.7" : "12.7";
            GameContent.Library.Add(order[0], () => $"""
                <Object Layer="Environment"> <VantorEntity EntityType="entities/blocker" /> <BoxCollider Center="0 {middle} 0.7" Size="17.4 9.4 1.4" /> </Object>
                """);
        }
        var thing = GameContent.Library.Get<SceneObject>(order[0]);
        if (thing.GetBelow<Pickup>() == null) thing.Copy(position: place);
        else PoolRegistry.Pools.GetOrCreate(Spawner.DefaultPool)!.Spawn(thing, place, Quaternion.Identity); // once taken it goes back there, or it would be found again
    }
}
