/*
 * Runs the whole street with its spawns and checks what lies there, how runners fare and whether a
 * run can be repeated. The first test lays track for an observer without moving the runner, while
 * the others let a player steer. Whoever calls Lay has to take account of the distance it returns,
 * because the world goes back now and then. Numbers are ranges around what the seeds give, so a
 * change to track, spawns or motor may move them.
 */
using MAVRO.Base.Pools;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Track.Spawning;

namespace MAVRO.Game.Tests.Track;

public sealed class CityTests
{
    [Fact]
    public void What_lies_on_the_track_is_what_the_economy_counts_on()
    {
        const int Stretch = 900, Stretches = 100;
        using var street = new CityStreet(seed: 3);
        PoolRegistry.BalancingEnabled = true; // as in the game, every chunk is made ahead, whenever chance first asks for it
        var (at, objects, found) = (0f, 0, new Dictionary<SpawnerVisual, int>());
        for (var i = 1; i <= Stretches; i++)
        {
            // Counted halfway, when the street has long been in use, as the measure for the end.
            if (i == Stretches / 2) objects = CountObjects();
            // Sixty frames of 15 each make a stretch of 900.
            for (var way = 0; way < Stretch; way += 15)
            {
                at += 15;
                // When the world goes back, the observer goes with it.
                at -= street.Lay(at);
                street.Ground.Stage.RunFrame(1 / 60f);
            }
            foreach (var place in street.Ground.Stage.Root.GetAllBelow<SpawnLocation>())
            {
                var z = place.Transform.Position.Z;
                // Only the stretch just ahead is counted, its end excluded, so the next count
                // begins where this one stops and no place is counted twice.
                if (place.Spawner is not { Visual: var visual } || z < at || z >= at + Stretch) continue;
                found[visual] = found.GetValueOrDefault(visual) + place.SceneObject.Children.Count;
            }
        }
        // 90,000 in all are 500 pieces of 180, so 7,500 to 10,500 coins are expected.
        Assert.InRange(found[SpawnerVisual.Coin] / (Stretch * Stretches / 180f), 15, 21);
        var powerups = found.Where(thing => thing.Key is not (SpawnerVisual.Coin or SpawnerVisual.Key or SpawnerVisual.MysteryBox or SpawnerVisual.SuperMysteryBox));
        // Whole numbers: 90,000 by 4000 gives 22, by 3000 gives 30.
        Assert.InRange(powerups.Sum(thing => thing.Value), Stretch * Stretches / 4000, Stretch * Stretches / 3000);
        Assert.InRange(CountObjects(), 0, objects * 1.25);

        // Inactive objects count too, or a growing store of them would go unnoticed.
        int CountObjects() => street.Ground.Stage.Root.GetAllBelow<Transform>(inactive: true).Count;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(5)]
    public void Quick_eyes_find_a_way_and_some_of_the_coins(int seed)
    {
        using var street = new CityStreet(seed);
        var runner = new QuickRunner(street);
        runner.Run(seconds: 45);
        Assert.True(runner.Seconds >= 45, runner.End);
        Assert.InRange(runner.Coins, 100, 600);
    }

    [Fact]
    public void The_same_seed_and_swipes_give_the_same_run_across_world_shifts()
    {
        List<(int Frame, Key Key)> swipes = [];
        // The first run is steered by sight and writes down each key with its frame. The second
        // never looks and only presses the same keys in the same frames.
        var first = Run((street, frame, player) => player.Look(1 / 60f), swipes);
        var answers = new Queue<(int Frame, Key Key)>(swipes);
        var second = Run((street, frame, _) =>
        {
            while (answers.TryPeek(out var next) && next.Frame == frame) street.Ground.Press(answers.Dequeue().Key);
        }, []);
        // Compares place and coins frame by frame, so the first frame that differs fails.
        Assert.Equal(first, second);

        static List<(Vector3 At, int Coins)> Run(Action<CityStreet, int, ScriptedPlayer> steer, List<(int, Key)> swipes)
        {
            using var street = new CityStreet(seed: 4);
            var (frame, coins, shifts) = (0, 0, 0);
            // Kept in a variable because the event is static: the same delegate has to be removed,
            // or it would go on counting after this run.
            VantorDelegate count = () => coins++;
            EventProvider.Pickups_Coin.AddListener(count);
            var player = new ScriptedPlayer(street.Ground.Stage, street.Ground.Motor, key =>
            {
                swipes.Add((frame, key));
                street.Ground.Press(key);
            });
            List<(Vector3, int)> way = [];
            for (; shifts < 2 && !street.Ground.Log.Contains("dead"); frame++)
            {
                steer(street, frame, player);
                street.Ground.Step();
                if (street.Lay(street.Ground.At.Z) is > 0 and var back)
                {
                    // Lay has moved only the track and what lies on it. The runner has to follow
                    // before the next step.
                    street.Follow(back);
                    shifts++;
                }
                way.Add((street.Ground.At, coins));
            }
            EventProvider.Pickups_Coin.RemoveListener(count);
            return way;
        }
    }

    [Fact]
    public void Who_does_nothing_is_soon_caught()
    {
        using var street = new CityStreet(seed: 2);
        // The same runner as in the other tests, but it gives no answer to what comes.
        var runner = new QuickRunner(street) { IsAsleep = true };
        runner.Run(seconds: 15);
        Assert.Contains("dead", street.Ground.Story);
    }

    [Theory]
    [InlineData(EventId.Pickups_Jetpack, 85, 95)]
    [InlineData(EventId.Pickups_PogoStick, 100, 115)]
    public void Flights_rise_over_the_city_find_coins_and_come_down_where_one_can_stand(EventId pickup, float lowest, float highest)
    {
        using var street = new CityStreet(seed: 7);
        var runner = new QuickRunner(street);
        runner.Run(seconds: 8);
        EventProvider.Instance.TryDispatchEvent(pickup);
        var (top, coins) = (0f, runner.Coins);
        for (var i = 0; i < 10; i++)
        {
            // Run takes the second to stop at, not a duration, so half a second is added to the
            // time so far. Ten rounds watch five seconds of the flight.
            runner.Run(runner.Seconds + 0.5f);
            top = MathF.Max(top, street.Ground.At.Y);
        }
        Assert.InRange(top, lowest, highest);
        Assert.InRange(runner.Coins, coins + 4, coins + 60);
        runner.Run(runner.Seconds + 6);
        Assert.InRange(street.Ground.At.Y, 0, 50);
        // 8, 5 and 6 seconds make 19. The little less leaves room for rounding, while a runner who
        // died on the way falls short.
        Assert.True(runner.Seconds > 18.9f, runner.End);
    }
}
