/*
 * Checks how coins are laid out, collected and cleared away, by letting a runner cross what the
 * library's spawners place. The constructor registers the cast and the spawn system and listens
 * for coin pickups, which gives the tests two results to compare: _coins, the number collected,
 * and the children of _place, the coins still lying there. Tests spawn first, switch powers
 * through events, then advance the RunnerGround and assert. The flight trail and the arc are
 * judged by coin positions instead. Dispose undoes the registrations, because the providers
 * outlive the test object.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Pools;
using MAVRO.Content;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Game.Tests.Runner;
using MAVRO.Runner.Powers;
using MAVRO.Track.Coins;
using MAVRO.Track.Despawners;
using MAVRO.Track.Spawning;

namespace MAVRO.Game.Tests.Track;

public sealed class PickupTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    private readonly List<int> _systems = [];
    private readonly SceneObject _place = new("place");
    /// <summary>
    /// Kept in a field because RemoveListener needs the delegate that was added; a new lambda in
    /// Dispose would not match it.
    /// </summary>
    private readonly VantorDelegate _count;
    private int _coins;

    public PickupTests()
    {
        var data = GameContent.Library.Get<SceneObject>("spawning/systems").Copy().Add<SystemDataContainer>();
        foreach (var system in (IGenericSystem[])[new Cast(_ground.Character), new MainSpawnSystem()])
        {
            _systems.Add(SystemProvider.Instance.Register(system));
            system.InitializeData(data);
            system.Setup();
        }
        EventProvider.Pickups_Coin.AddListener(_count = () => _coins++);
    }

    public void Dispose()
    {
        EventProvider.Pickups_Coin.RemoveListener(_count);
        _ground.Dispose();
        _systems.ForEach(SystemProvider.Instance.Unregister);
    }

    [Theory]
    [InlineData(0, 1 / 60f, 20)]
    [InlineData(180, 1 / 60f, 20)]
    [InlineData(180, 1 / 25f, 20)]
    public void A_row_of_coins_is_taken_whole_at_every_speed_and_frame_rate(float runTime, float frame, int expected)
    {
        _ground.Motor.StartMotor(runTime);
        // The last coin lies 50 + 19 * 11.25 = 263.75 ahead, so a run of 300 passes the whole row.
        for (var i = 0; i < 20; i++) Spawn("coin", new(0, 5, _ground.At.Z + 50 + i * 11.25f));
        _ground.RunTo(_ground.At.Z + 300, seconds: frame);
        Assert.Equal(expected, _coins);
        Assert.Equal(0, _place.Children.Count);
    }

    [Fact]
    public void Coins_on_a_jump_are_had_by_jumping()
    {
        Spawn("jump", new(0, 5, 100));
        // At the first speed an arc begins 40 before its middle, here at 60, which is where the
        // jump is pressed.
        _ground.RunTo(200, "60:Up");
        Assert.Equal(5, _coins);
    }

    [Fact]
    public void A_magnet_draws_coins_from_all_lanes_but_not_through_a_floor()
    {
        for (var i = 0; i < 10; i++) Spawn("coin", new(i % 2 == 0 ? 20 : -20, 5, 100 + i * 11.25f));
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Magnet, true));
        // The floor covers Z 300 to 400 at height 12, below the coin at height 20. That coin must
        // stay behind as the one remaining child.
        var floor = _ground.Solid(new(0, 12, 350), new(60, 1, 100));
        floor.Layer = MAVRO.Track.World.Layers.UpperFloor;
        Spawn("coin", new(0, 20, 350));
        _ground.RunTo(450);
        Assert.Equal((10, 1), (_coins, _place.Children.Count));

        // Without the magnet the coin in the side lane is passed by, so the count stays at ten.
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Magnet, false));
        Spawn("coin", new(20, 5, 500));
        _ground.RunTo(560);
        Assert.Equal(10, _coins);
    }

    [Fact]
    public void A_coin_shrinks_on_its_way_to_the_magnet_and_is_whole_when_it_is_laid_out_again()
    {
        Spawn("coin", new(20, 5, 100));
        var coin = _place.Children[0].Transform;
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Magnet, true));
        while (coin.LocalScale.X > 0.5f && _coins == 0) _ground.Step();
        // Zero shows that the loop ended because the coin had shrunk, not because it was
        // collected.
        Assert.Equal(0, _coins);

        PoolRegistry.Despawn(coin); // in mid-flight
        Spawn("coin", new(20, 5, 900));
        // The same transform shows that the pool handed out the very coin that had shrunk, so its
        // full scale comes from a reset.
        Assert.Equal((coin, Vector3.One), (_place.Children[0].Transform, coin.LocalScale));
    }

    [Fact]
    public void The_dead_gain_nothing()
    {
        Spawn("coin", new(0, 5, _ground.At.Z + 20));
        VariableProvider.Instance.SetBool(BoolVariableId.IsAlive, false);
        _ground.RunTo(100);
        // Set back before the assertion, so that a failure can't leave the shared variable false
        // for later tests.
        VariableProvider.Instance.SetBool(BoolVariableId.IsAlive, true);
        Assert.Equal((0, 0), (_coins, _place.Children.Count));
    }

    [Fact]
    public void The_trail_of_a_flight_leads_to_the_landing_across_a_world_shift()
    {
        var trail = GameContent.Library.Get<JetpackCoinSpawner>("spawning/flight_coins");
        var holder = GameContent.Library.Get<SceneObject>("spawning/flight").Copy().Get<JetpackEventDespawner>()!;
        trail.FlightHeight = 90;
        trail.Spawn(new(0, 0, 1000), holder.SceneObject, holder, null);
        trail.SetTarget(3000, holder.SceneObject);
        holder.Init();
        for (var i = 0; i < 30; i++) _ground.Step();
        // The shift moves the start from 1000 to 100 and the target from 3000 to 2100; the spacing
        // of 22 must hold across it.
        trail.WorldReposition(900);
        for (var i = 0; i < 100; i++) _ground.Step();

        var places = new List<float>();
        foreach (var coin in holder.SceneObject.Children) places.Add(coin.Transform.Position.Z);
        Assert.Equal(100, places[0]);
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.Equal(22, pair.Second - pair.First, 0.1f));
        Assert.InRange(places[^1], 2078 - 22, 2100 + 22);

        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Jetpack, false));
        for (var i = 0; i < 40; i++) _ground.Step();
        Assert.False(holder.IsAlive());
    }

    [Fact]
    public void An_arc_gets_longer_and_fuller_with_the_speed_and_keeps_its_top()
    {
        _ground.Motor.StartMotor(elapsedRunTime: 180);
        _ground.Step();
        var faster = _ground.Motor.SpeedModifier;
        Assert.Equal(200 / 110f, faster, 0.01f);
        var arc = GameContent.Library.Get<CurveSpawner>("spawning/jump");
        arc.Spawn(new(0, 0, 1000), _place, null, _ground.Motor);
        // The ratio is about 1.818, so 4.5 * 1.818 = 8.18 gives 8 + 1 = 9 coins, with the ends
        // 72.7 to either side of 1000. A ratio of 1 gives 5.
        Assert.Equal((int)(4.5f * faster) + 1, _place.Children.Count);
        Assert.Equal(1000 - 40 * faster, _place.Children[0].Transform.Position.Z, 0.1f);
        Assert.Equal(1000 + 40 * faster, _place.Children[^1].Transform.Position.Z, 0.1f);
    }

    private void Spawn(string spawner, Vector3 at) => GameContent.Library.Get<Spawner>("spawning/" + spawner).Spawn(at, _place, null, _ground.Motor);
}
