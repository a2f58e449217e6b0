/*
 * Plays the powers of a run against the game's own content: pickups, boards, head start, jetpack
 * and the speed effect. The constructor registers three systems fed by one data container and
 * steps the ground once. Tests then raise events or add power configs, let time go by, and read
 * the outcome from States, the ground's log or the particle systems on the stage. Pass moves stage
 * time and powers but not the runner's motor, so tests in which he has to get somewhere use
 * _ground.Step or RunTo instead. Dispose has to take everything back, since the providers are
 * shared between tests.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Upgrades;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.Revive;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Powers.Effects;
using MAVRO.Track.Routes;

namespace MAVRO.Game.Tests.Runner;

public sealed class PowerTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    private readonly MainPowerSystem _powers = new();
    private readonly List<int> _systems = [];

    public PowerTests()
    {
        // All three systems read the same copy. Each gets its data and its Setup before it is
        // registered, so none can be found half built through SystemProvider. The number that
        // Register returns is kept because Unregister asks for it.
        var data = GameContent.Library.Get<SceneObject>("powers/systems").Copy().Add<SystemDataContainer>();
        foreach (var system in (IGenericSystem[])[new Cast(_ground.Character), _powers, new MainUpgradeSystem()])
        {
            system.InitializeData(data);
            system.Setup();
            _systems.Add(SystemProvider.Instance.Register(system));
        }
        GameContent.Library.Get<SceneObject>("powers/events").Copy();
        _ground.Step();
    }

    /// <summary>
    /// Powers end first, while the character and the systems they act on still exist, and the
    /// systems leave last. The bought levels are cleared because the profile is reached through
    /// AppManagers and would carry a longer magnet into the next test.
    /// </summary>
    public void Dispose()
    {
        _powers.DeactivateAndRemoveAllPowers(); // or they go on listening
        _ground.Dispose();
        Upgrades.PowerupLevels.Clear();
        _systems.ForEach(SystemProvider.Instance.Unregister);
    }

    /// <summary>
    /// Clears by switching off the one obstacle it was given, whatever position is asked for, so
    /// that the runner does not meet the same train again after the blow.
    /// </summary>
    private sealed class Clearing(SceneObject obstacle) : MainReviveSystem
    {
        public override void ClearArea(Vector3 position) => obstacle.Active = false;
    }

    private static UpgradesModel Upgrades => AppManagers.Profiles.GetCurrentOrDebugDummy().Upgrades;

    /// <summary>
    /// A system counts only while it is playing, and its name is compared by its beginning, so a
    /// longer name with the same start matches too.
    /// </summary>
    private bool IsShown(string effect) => _ground.Stage.Root.GetAllBelow<ParticleSystem>()
        .Exists(system => system.IsPlaying && system.SceneObject.Name.StartsWith(effect, StringComparison.Ordinal));

    /// <summary>
    /// An id may lead to a set of levels or to a single config; of a set the lowest level, 0, is
    /// taken. Anything else fails at the cast.
    /// </summary>
    private static PowerConfig Config(string id)
    {
        var found = GameContent.Library.Get<DataAsset>(id);
        return found is PowerConfigSet levels ? levels.GetPowerAtLevel(0) : (PowerConfig)found;
    }

    /// <summary>
    /// Goes in tenths of a second: 7.5 seconds are 75 frames, each followed by one update of the
    /// powers.
    /// </summary>
    private void Pass(float seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            _ground.Stage.RunFrame(0.1f);
            _powers.UpdatePowers();
        }
    }

    private string States
    {
        get
        {
            // The order of these ids, not the order of pickup, is the order in the expected
            // strings. A power that the system does not hold comes back as null and is dropped by
            // OfType, so no powers at all give an empty string.
            string[] ids = ["Hoverboard", "RandomBoard", "SpringShoes", "Jetpack", "Magnet"];
            return string.Join(' ', ids.Select(_powers.GetPower).OfType<Power>().Select(power => $"{power.PowerId}:{power.Status}"));
        }
    }

    /// <summary>What is done, one thing after the other with a second between, and how the powers stand then.</summary>
    public static TheoryData<string, Action<PowerTests>[], string> Courses => new()
    {
        { "A magnet lasts ten seconds", [_ => EventProvider.Pickups_Magnet.DispatchEvent(), t => t.Pass(7.5f)], "Magnet:Active" },
        { "and then it is gone", [_ => EventProvider.Pickups_Magnet.DispatchEvent(), t => t.Pass(9.5f)], "" },
        { "unless the player has bought a level", [_ => Upgrades.UpgradePowerupLevel("magnet", 1, RewardOrigin.Shop), _ => EventProvider.Pickups_Magnet.DispatchEvent(), t => t.Pass(9.5f)], "Magnet:Active" },
        { "A second one starts it anew", [_ => EventProvider.Pickups_Magnet.DispatchEvent(), t => t.Pass(5), _ => EventProvider.Pickups_Magnet.DispatchEvent(), t => t.Pass(7)], "Magnet:Active" },
        { "A board waits for the double tap", [t => t._powers.AddPower(Config("powers/board"))], "Hoverboard:Inactive" },
        { "and is ridden after it", [t => t._powers.AddPower(Config("powers/board")), _ => EventProvider.Powerup_InputDoubleTab.DispatchEvent()], "Hoverboard:Active" },
        { "The lent board stops the own one", [t => t._powers.AddPower(Config("powers/board")), t => t._powers.TriggerDoubleTap(), t => t._powers.AddPower(Config("powers/random_board"))], "Hoverboard:Paused RandomBoard:Active" },
        { "until it is over", [t => t._powers.AddPower(Config("powers/board")), t => t._powers.TriggerDoubleTap(), t => t._powers.AddPower(Config("powers/random_board")), t => t.Pass(31)], "Hoverboard:Active RandomBoard:Inactive" },
        { "A head start stops the own board, whoever stopped it before", [t => t._powers.AddPower(Config("powers/board")), t => t._powers.TriggerDoubleTap(), t => t._powers.AddPower(Config("powers/random_board")), t => t.Pass(31), _ => EventProvider.Powerup_HeadstartEngaged.DispatchEvent()], "Hoverboard:Paused RandomBoard:Inactive" },
        { "The end of the run leaves the boards, ready", [t => t._powers.AddPower(Config("powers/board")), t => t._powers.TriggerDoubleTap(), _ => EventProvider.Pickups_SpringShoes.DispatchEvent(), _ => EventProvider.State_GameEndedRun.DispatchEvent()], "Hoverboard:Inactive" },
    };

    /// <summary>
    /// The second after each act counts into every duration. The magnet course with Pass(7.5f) is
    /// read after 1 + 7.5 + 1 = 9.5 seconds, just under ten; with Pass(9.5f) it is 11.5 and the
    /// magnet is gone, unless a level was bought. With two magnets the reading comes 16 seconds
    /// after the first but 9 after the second, so only a fresh start explains Active.
    /// </summary>
    [Theory, MemberData(nameof(Courses))]
    public void Powers_run_their_course(string name, Action<PowerTests>[] acts, string expected)
    {
        foreach (var act in acts)
        {
            act(this);
            Pass(1);
        }
        Assert.True(expected == States, $"{name}: {States}");
    }

    [Fact]
    public void A_board_takes_the_blow()
    {
        _powers.AddPower(Config("powers/board"));
        _powers.TriggerDoubleTap();
        // The clearing system joins _systems so that Dispose unregisters it with the rest. The
        // train stands 40 ahead in the runner's lane and is 28 high, so he runs into its front.
        _systems.Add(SystemProvider.Instance.Register(new Clearing(_ground.Obstacle("train", 0, _ground.At.Z + 40, 17.4f, 28, 5))));
        while (!_ground.Log.Contains("jump")) _ground.Step();
        // The story must be "jump" and nothing else: a "stumble" or "dead" beside it would mean
        // that the board had not taken the whole blow.
        Assert.Equal(("jump", "Hoverboard:OnCooldown", true), (_ground.Story, States, VariableProvider.Instance.GetBool(BoolVariableId.IsAlive)!.Value));
        Assert.True(IsShown("Splinters"));
    }

    [Fact]
    public void A_fast_board_brings_speed_lines_and_takes_them_along()
    {
        GameContent.Library.Get<SceneObject>("cameras/run_camera").Copy();
        var speed = GameContent.Library.Get<SpeedupPowerEffect>("powers/effects/board_speed").Copy();
        // Errors thrown inside a frame are reported to Failed, so without this line they would not
        // fail the test by themselves.
        _ground.Stage.Failed = (owner, e) => Assert.Fail($"{owner}: {e}");
        speed.OnDeactivated(); // before it was ever ridden
        _ground.Step();
        speed.OnActivated();
        Assert.True(IsShown("speed_lines"));
        speed.OnDeactivated();
        Assert.False(IsShown("speed_lines"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_jetpack_flies_to_the_landing_that_the_track_gives_it_and_a_second_one_ends_there_too(bool second)
    {
        var asked = 0f;
        // The listener is there only during the pickup. The wish for a landing must therefore come
        // while the event is dispatched, and a second jetpack later cannot change asked.
        VantorDataDelegate<RouteLandingInfo> plan = landing => asked = landing.Position;
        EventProvider.Route_LandingScheduled.AddListener(plan);
        EventProvider.Pickups_Jetpack.DispatchEvent();
        EventProvider.Route_LandingScheduled.RemoveListener(plan);
        Assert.Equal(_ground.At.Z + 6 * 220, asked, 10f);

        _ground.RunTo(_ground.At.Z + 50);
        Assert.False(_ground.Motor.IsFlying);
        // The test plays the track's part and puts the landing 100 further on than was asked. The
        // flight must end at the place given, not at the one wished for.
        EventProvider.Route_LandingPlaced.DispatchEvent(new(asked + 100, FlightMode.Jetpack));
        while (_powers.GetPower("Jetpack") != null)
        {
            _ground.Step();
            _powers.UpdatePowers();
            // The second jetpack is picked up once, in the first frame less than 300 before the
            // wished landing; clearing the flag keeps later frames from doing it again.
            if (!second || _ground.At.Z < asked - 300) continue;
            EventProvider.Pickups_Jetpack.DispatchEvent();
            second = false;
        }
        Assert.Equal(asked + 100, _ground.At.Z, 12f);
        Assert.Equal(90, _ground.At.Y, 3f);
    }

    [Fact]
    public void All_content_of_the_runner_is_sound() => Assert.DoesNotContain(
        GameContent.Library.Check(), mistake => mistake.StartsWith("runner/") || mistake.StartsWith("powers/") || mistake.StartsWith("entities/"));
}
