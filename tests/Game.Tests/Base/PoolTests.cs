/*
 * Exercises InstancePool and PoolRegistry on a stage whose frames are run by hand: spawning,
 * returning, limits, delayed returns, balancing and naming. The constructor sets up the clock, a
 * "spark" template and a pool called "Effects"; Run then moves time on in steps of 1/60 second.
 * Spark writes its life-cycle calls to a shared list, from which the tests read what the pool did
 * and in which order. The registry and the frame budget are static, so what a test changes there
 * outlives its own objects unless it is set anew.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Sound;

namespace MAVRO.Game.Tests.Base;

public sealed class PoolTests : IDisposable
{
    /// <summary>
    /// Static because the pool creates the sparks and they have no way to a test instance; the
    /// constructor empties it for each test.
    /// </summary>
    private static readonly List<string> _heard = [];
    private readonly Stage _stage = new();
    private readonly ContentLibrary _content = new(typeof(InstancePool).Assembly, typeof(Spark).Assembly);
    private readonly Transform _spark;
    private readonly InstancePool _pool;

    public PoolTests()
    {
        _heard.Clear();
        // Ties VantorTime to this stage's clock, so time moves only when a frame is run.
        _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));
        _content.Add("spark", () => "<Object><Spark /></Object>");
        _spark = _content.Get<SceneObject>("spark").Transform;
        _pool = PoolRegistry.Pools.Create("Effects")!;
        PoolRegistry.PoolBalancingBehaviour = new SceneObject("Host").Add<Host>();
    }

    public void Dispose()
    {
        // One group of steps is set to 2 per frame by a balancing test; the static value must not
        // reach the tests that follow.
        FrameBudget.StepsPerFrame = Surroundings.StepsPerFrame;
        _stage.Dispose();
    }

    [Fact]
    public void What_returns_is_handed_out_again()
    {
        _pool.sendEngineEvents = true;
        var first = _pool.Spawn(_spark, new Vector3(1, 2, 3), Quaternion.Identity)!;
        Assert.Equal("spark(Copy)001", first.Name);
        var second = _pool.Spawn(_spark)!;
        PoolRegistry.Despawn(first);
        Assert.False(first.SceneObject.Active);
        // Enumerating a pool yields the spawned instances only, not those waiting.
        Assert.Equal([second], _pool);

        var parent = new SceneObject("Tram").Transform;
        parent.Position = new(0, 0, 50);
        Assert.Same(first, _pool.Spawn(_spark, new Vector3(4, 5, 6), Quaternion.Identity, parent));
        // The position is meant in world space: it stays (4, 5, 6) although the parent stands at z
        // = 50.
        Assert.Equal(new Vector3(4, 5, 6), first.Position);
        Assert.Same(parent.SceneObject, first.SceneObject.Parent);
        // Reuse creates nothing: after the two creations the first spark is only enabled and
        // spawned again. An instance hears of its return before it is disabled, and of its
        // spawning after it is enabled.
        Assert.Equal("created, enabled, spawned, created, enabled, spawned, despawned, disabled, enabled, spawned", string.Join(", ", _heard));
    }

    [Theory]
    [InlineData(false, "001 002 -")]
    [InlineData(true, "001 002 001")]
    public void A_limit_gives_none_or_takes_the_oldest(bool fifo, string expected)
    {
        var templatePool = _pool.GetTemplatePool(_spark);
        (templatePool.limitInstances, templatePool.limitAmount, templatePool.limitFIFO) = (true, 2, fifo);
        // Three spawns against a limit of two. The third gives null, shown as "-", or with
        // limitFIFO takes back 001, the oldest. The last three characters of a name are its
        // number.
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 3).Select(_ => _pool.Spawn(_spark)?.Name[^3..] ?? "-")));
    }

    [Fact]
    public void An_instance_destroyed_by_others_spoils_nothing()
    {
        var (waiting, used) = (_pool.Spawn(_spark)!, _pool.Spawn(_spark)!);
        _pool.Despawn(waiting);
        // One instance is destroyed while waiting and one while in use. The next spawn must pass
        // over the dead one, and the count of 1 at the end shows that both were struck off.
        waiting.SceneObject.Destroy();
        used.SceneObject.Destroy();
        Assert.True(_pool.Spawn(_spark)!.IsAlive());
        _pool.DespawnAll();
        Assert.Empty(_pool);
        Assert.Equal(1, _pool.GetTemplatePool(_spark).totalCount);
    }

    [Fact]
    public void What_has_played_to_its_end_returns_by_itself()
    {
        _content.Add("puff", () => """<Object> <ParticleSystem Loops="false" Duration="0.05" Life="0.05 0.05" /> <ParticleSystemRecycler /> </Object>""");
        _content.Add("bell", () => "<Object><AudioSource /></Object>");
        var bell = _content.Get<AudioSource>("bell");
        // A twentieth of a second of silence, or three frames. The puff emits for 0.05 s and its
        // particles live another 0.05 s, so both are still there after two frames and gone after
        // twelve.
        bell.Clip = AudioClip.Of(SoundPlayer.Rate, 1, new float[SoundPlayer.Rate / 20]);
        var (puff, sound) = (_pool.Spawn(_content.Get<SceneObject>("puff"))!, _pool.Spawn(bell)!);
        Run(2);
        Assert.Equal((true, true, true), (sound.IsPlaying, _pool.IsSpawned(sound.Transform), _pool.IsSpawned(puff)));
        Run(10);
        Assert.Equal((false, false), (_pool.IsSpawned(sound.Transform), _pool.IsSpawned(puff)));
    }

    [Fact]
    public void A_late_return_takes_nothing_from_the_next_user()
    {
        var spark = _pool.Spawn(_spark)!;
        _pool.Despawn(spark, 0.05f);
        Run(2);
        Assert.True(_pool.IsSpawned(spark));
        // Returning by hand must cancel the delayed return. Otherwise the old timer, due at three
        // frames, would take the spark from its next user during the ten frames below.
        _pool.Despawn(spark);
        Assert.Same(spark, _pool.Spawn(_spark));
        Run(10);
        Assert.True(_pool.IsSpawned(spark));

        _pool.Despawn(spark, 0.05f);
        Run(4);
        Assert.False(_pool.IsSpawned(spark));
    }

    [Fact]
    public void Balancing_prepares_and_clears_a_little_in_each_frame()
    {
        // With two steps per frame, five instances take three frames: 2, 4 and 5 made, reported as
        // 0.4, 0.8 and 1 after the initial 0.
        FrameBudget.StepsPerFrame = 2;
        var templatePool = _pool.CreateAndSetPreloadAmount(_spark, 5);
        var reports = new List<float>();
        PoolRegistry.BeginBalancing(reports.Add);
        PoolRegistry.BalancingEnabled = true;
        Run(1);
        Assert.Equal(2, templatePool.totalCount);
        Run(3);
        Assert.Equal([0, 0.4f, 0.8f, 1], reports);
        Assert.Equal(5, templatePool.despawned.Count);
        // Prepared instances are created but never enabled until somebody spawns them.
        Assert.All(_heard, what => Assert.Equal("created", what));

        (templatePool.preloadAmount, templatePool.cullDespawned, templatePool.cullAbove) = (0, true, 3);
        // The spawn reuses a waiting instance, so there are still five; with cullAbove at 3, two
        // of them are removed.
        _pool.Despawn(_pool.Spawn(_spark)!);
        Run(3);
        Assert.Equal(3, templatePool.totalCount);
        Assert.False(PoolRegistry.Working);
    }

    [Fact]
    public void Balancing_lives_with_a_limit_below_the_preload_amount()
    {
        var templatePool = _pool.CreateAndSetPreloadAmount(_spark, 5);
        (templatePool.limitInstances, templatePool.limitAmount) = (true, 2);
        // Only two of the five wanted instances may exist. Balancing has to finish there and not
        // wait for the other three.
        PoolRegistry.BalancingEnabled = true;
        Run(3);
        Assert.Equal(2, templatePool.totalCount);
        Assert.False(PoolRegistry.Working);
    }

    [Fact]
    public void Balancing_passes_over_what_has_gone_and_makes_nothing_in_vain()
    {
        var gone = new SceneObject("Gone");
        _pool.CreateAndSetPreloadAmount(gone.Transform, 3);
        gone.Destroy();
        // Five are to be prepared but only two may wait. Just two "created" notes show that the
        // surplus is never made, rather than made and culled.
        var templatePool = _pool.CreateAndSetPreloadAmount(_spark, 5);
        (templatePool.cullDespawned, templatePool.cullAbove) = (true, 2);
        PoolRegistry.BalancingEnabled = true;
        Run(4);
        Assert.Equal((2, false), (templatePool.totalCount, PoolRegistry.Working));
        Assert.Equal(2, _heard.Count);
    }

    [Fact]
    public void Names_lead_to_pools_that_are_there()
    {
        // The pool drops the ending "Pool" from its name while the object gains one, so "CarPool"
        // becomes pool "Car" on object "CarPoolPool". Asking for "Car" afterwards gives null
        // because the name is taken.
        var car = PoolRegistry.Pools.Create("CarPool")!;
        Assert.Equal(("Car", "CarPoolPool"), (car.poolName, car.Name));
        Assert.Null(PoolRegistry.Pools.Create("Car"));
        var twin = new SceneObject("EffectsPool(Copy)").Add<InstancePool>();
        Assert.Equal("Effects", twin.poolName);
        // The twin claims a name already in use; its end must not remove the first pool's entry.
        twin.SceneObject.Destroy();
        Run(1);
        Assert.Same(_pool, PoolRegistry.Pools["Effects"]);

        var spark = _pool.Spawn(_spark, new SceneObject("Tram").Transform)!;
        PoolRegistry.Pools.Destroy("Effects");
        // The name is free at once, before the destroyed pool is gone. The frame after it then
        // removes the old pool with its spark, even though that one hangs under another parent,
        // and must leave the new entry alone.
        Assert.NotSame(_pool, PoolRegistry.Pools.GetOrCreate("Effects"));
        Run(1);
        Assert.False(spark.IsAlive());
        Assert.Equal(["Car", "Effects"], PoolRegistry.Pools.Select(entry => entry.Key).Order());
    }

    [Fact]
    public void Content_says_what_a_pool_holds()
    {
        _content.Add("pools", () => """
            <Object>
              <InstancePool PoolName="Authored" SpawnPriority="1">
                <TemplatePoolGroups>
                  <TemplatePoolGroup Name="Small"> <TemplatePools> <TemplatePool Template="spark" PreloadAmount="3" /> </TemplatePools> </TemplatePoolGroup>
                </TemplatePoolGroups>
              </InstancePool>
            </Object>
            """);
        // The authored object is only a template; its copy brings the pool to life, with template
        // pools reachable by template or by index.
        var authored = _content.Get<SceneObject>("pools").Copy().Get<InstancePool>()!;
        Assert.Equal(3, authored.GetTemplatePool(_spark).preloadAmount);
        PoolRegistry.BalancingEnabled = true;
        Run(2);
        Assert.Equal(3, authored.GetTemplatePool(0).totalCount);
    }

    [Fact]
    public void A_storm_of_instances_makes_no_garbage()
    {
        var all = new Transform[100];
        // The first round creates the hundred instances and lets lists grow to their size; only
        // the second, which merely reuses them, is measured.
        Storm();
        Run(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Storm();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Storm()
        {
            for (var i = 0; i < all.Length; i++) all[i] = _pool.Spawn(_spark, Vector3.UnitX, Quaternion.Identity)!;
            foreach (var spark in all) _pool.Despawn(spark);
        }
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _stage.RunFrame(1 / 60f);
    }

    private sealed class Host : Component;

    public sealed class Spark : Component, IPoolable
    {
        protected override void OnCreated() => Note("created");
        protected override void OnEnabled() => Note("enabled");
        protected override void OnDisabled() => Note("disabled");
        public void OnSpawned(InstancePool pool) => Note("spawned");
        public void OnDespawned(InstancePool pool) => Note("despawned");

        private void Note(string what)
        {
            // The cap keeps the list from growing during the measured storm: the hundred creations
            // of the first one already fill it.
            if (_heard.Count < 100) _heard.Add(what);
        }
    }
}
