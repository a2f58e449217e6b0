using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Core.Json;
using MAVRO.Foundation.Chance;
using MAVRO.Foundation.Pools;
using MAVRO.Foundation.Systems;
using MAVRO.Foundation.Work;
using MAVRO.Game.Tests.Runner;
using MAVRO.Runner.Character;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;

namespace MAVRO.Game.Tests.Track;

/// <summary>The real route through the real city, passed from above.</summary>
public sealed class CityTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    private readonly MainSpawnSystem _spawns = new();
    private readonly MainRouteGenerationSystem _route = new();
    private readonly List<int> _systems = [];
    private float _at;

    public CityTests()
    {
        FrameBudget.StepsPerFrame = 20;
        EngineRandomGen.Reseed(3);
        MavroRandomContainer.Instance.Random.SetGenerator(MavroRandom.MakeRandomGen(3));
        var settings = GameContent.Library.Get<SceneObject>("spawning/systems").Copy();
        settings.Add<MainRouteGenerationSystemData>();
        PoolRegistry.PoolBalancingBehaviour = settings.Transform;
        var data = settings.Add<SystemDataContainer>();
        foreach (var system in (IGenericSystem[])[new Cast(_ground.Character), _spawns, _route])
        {
            _systems.Add(SystemProvider.Instance.Register(system));
            system.InitializeData(data);
            system.Setup();
        }
        GameDataManager.Instance.SpawnData = JsonApi.Deserialize<SpawnData>(File.ReadAllText(Path.Combine(GameContent.Folder, "data/gamedata/spawnChances.json")));
        foreach (var id in (string[])["spawnSet_Rare", "spawnSet_Powerups"]) _spawns.AddCustomSpawnSet(id);
        _route.PrepareTheme(GameContent.Library.Get<ThemeConfig>("city/galewick_config"));
        _route.PrepareRoute(GameContent.Library.Get<RouteConfig>("routes/default_route_config"));
        for (var i = 0; i < 60; i++) Pass(0);
        _spawns.ResetSpawnController();
    }

    public void Dispose()
    {
        FrameBudget.StepsPerFrame = 0;
        _ground.Dispose();
        _systems.ForEach(SystemProvider.Instance.Unregister);
    }

    internal sealed class Cast(CharacterInfo character) : BaseThemeSystem<MainCharacterSystem>, MainCharacterSystem
    {
        public CharacterInfo MainCharacter => character;
    }

    [Fact]
    public void What_lies_on_the_track_is_what_the_economy_counts_on()
    {
        const int Stretch = 900, Stretches = 100;
        var found = new Dictionary<SpawnerVisual, int>();
        var objects = 0;
        for (var i = 1; i <= Stretches; i++)
        {
            if (i == Stretches / 2) objects = _ground.Stage.Root.GetAllBelow<Transform>(inactive: true).Count; // by then all chunks were there
            for (var step = 0; step < Stretch / 15; step++) Pass(15);
            foreach (var place in _ground.Stage.Root.GetAllBelow<SpawnLocation>())
                if (place.Spawner is { } spawner && place.Transform.Position.Z >= _at && place.Transform.Position.Z < _at + Stretch) found[spawner.Visual] = found.GetValueOrDefault(spawner.Visual) + place.SceneObject.Children.Count;
        }
        Assert.InRange(found[SpawnerVisual.Coin] / (Stretch * Stretches / 180f), 15, 21);
        Assert.InRange(found.Where(thing => thing.Key is not (SpawnerVisual.Coin or SpawnerVisual.Key or SpawnerVisual.MysteryBox or SpawnerVisual.SuperMysteryBox)).Sum(thing => thing.Value), Stretch * Stretches / 4000, Stretch * Stretches / 3000);
        Assert.InRange(_ground.Stage.Root.GetAllBelow<Transform>(inactive: true).Count, 0, objects * 1.25);
    }

    private void Pass(float way)
    {
        _at += way;
        if (_at > 6000 && !_route.IsWorking) ShiftWorld(5000);
        _route.Process(new(0, 0, _at));
        _spawns.UpdateSpawns();
        _ground.Stage.RunFrame(1 / 60f);
    }

    private void ShiftWorld(float amount)
    {
        _at -= amount;
        _route.WorldReposition(amount);
        _spawns.WorldReposition(amount);
    }
}
