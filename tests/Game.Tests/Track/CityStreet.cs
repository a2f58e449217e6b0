using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Json;
using MAVRO.Base.Pools;
using MAVRO.Content;
using MAVRO.Game.Tests.Runner;
using MAVRO.Runner.Powers;
using MAVRO.Track.Coins;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;

namespace MAVRO.Game.Tests.Track;

/// <summary>The real route through the real city, with all that lies on it.</summary>
public sealed class CityStreet : IDisposable
{
    private const float FarEnough = 5000;

    private readonly MainSpawnSystem _spawns = new();
    private readonly MainRouteGenerationSystem _route = new();
    private readonly MainPowerSystem _powers = new();
    private readonly List<int> _systems = [];
    private readonly SpawnData? _shipped = GameDataManager.Instance.SpawnData;

    /// <param name="only">A chunk that comes again and again, with a rest between.</param>
    public CityStreet(int seed, string? only = null, string city = "galewick")
    {
        if (AppManagers.Profiles.Current is { } player) // an earlier test may have left a newcomer, whose runs begin with lessons
            player.Tutorial.RunTutorialCompleted = true;
        MavroRandomContainer.Instance.Random.SetGenerator(MavroRandom.MakeRandomGen((uint)seed));
        Ground = new(); // only now: the runner draws how to stand about from the same generator as the track
        EngineRandomGen.Reseed(seed);
        var settings = GameContent.Library.Get<SceneObject>("spawning/systems").Copy();
        settings.Add<MainRouteGenerationSystemData>();
        GameContent.Library.Get<SceneObject>("powers/systems").Copy(settings);
        PoolRegistry.PoolBalancingBehaviour = settings.Transform;
        var data = settings.Add<SystemDataContainer>();
        foreach (var system in (IGenericSystem[])[new Cast(Ground.Character), _spawns, _powers, new MainUpgradeSystem(), _route])
        {
            _systems.Add(SystemProvider.Instance.Register(system));
            system.InitializeData(data);
            system.Setup();
        }
        GameDataManager.Instance.DataObject!.SpawnData = JsonApi.Deserialize<SpawnData>(File.ReadAllText(Path.Combine(GameContent.Folder, "data/gamedata/spawnChances.json")));
        foreach (var id in (string[])["spawnSet_Rare", "spawnSet_Powerups"]) _spawns.AddCustomSpawnSet(id);
        _route.PrepareTheme(GameContent.Library.Get<ThemeConfig>($"city/{city}_config"));
        var (route, sections) = ($"test/route{seed}{only}", only == null ? "routes/galewick" : "test/only_" + only);
        if (only != null && !GameContent.Library.Has(sections)) GameContent.Library.Add(sections, () => $"""
            <Sections Intro="intro" Tutorial="intro" Fallback="fallback" JetpackLanding="fallback" HeadstartLanding="fallback" MinimumRepeatDistance="1" Edges="houses houses">
              <Sequence Name="intro">intro</Sequence> <Sequence Name="fallback">fallback</Sequence> <Sequence Name="only" Weight="1">rest_three {only}</Sequence>
            </Sections>
            """);
        if (!GameContent.Library.Has(route))
            GameContent.Library.Add(route, () => $"""<RouteConfig Scheduler="{sections}"> <ForceSeed On="true" Value="{seed}" /> </RouteConfig>""");
        _route.PrepareRoute(GameContent.Library.Get<RouteConfig>(route));
        for (var i = 0; i < 60; i++)
        {
            Lay(0);
            Ground.Stage.RunFrame(1 / 60f);
        }
        _spawns.ResetSpawnController();
        GameContent.Library.Get<SceneObject>("powers/events").Copy();
    }

    public RunnerGround Ground { get; }

    /// <summary>From the start of the route, across all world shifts.</summary>
    public float RouteStart => _route.StartPos.Z;

    /// <summary>What a frame of a run does for the track.</summary>
    /// <returns>By how much the world went back.</returns>
    public float Lay(float observer)
    {
        _powers.UpdatePowers();
        _route.Process(new(0, 0, observer));
        _spawns.UpdateSpawns();
        if (observer < FarEnough || _route.IsWorking) return 0;
        _route.WorldReposition(FarEnough);
        _spawns.WorldReposition(FarEnough);
        GameContent.Library.Get<JetpackCoinSpawner>("spawning/flight_coins").WorldReposition(FarEnough);
        return FarEnough;
    }

    /// <summary>Takes the runner along when the world went back.</summary>
    public void Follow(float back)
    {
        Ground.Motor.WorldReposition(back);
        Ground.Stage.ShiftParts(new(0, 0, -back));
    }

    public void Dispose()
    {
        Ground.Dispose();
        _systems.ForEach(SystemProvider.Instance.Unregister);
        GameDataManager.Instance.DataObject!.SpawnData = _shipped;
    }
}
