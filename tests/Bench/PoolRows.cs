using MAVRO.Base.Pools;
using MAVRO.Engine.Authoring;

namespace MAVRO.Bench;

/// <summary>The track comes and goes as 2,000 objects a second, all of them from pools. Each stays for a second.</summary>
public static class PoolRows
{
    private const int Objects = 2000, Frames = 60;

    public static IEnumerable<Row> Measure()
    {
        using var stage = new Stage();
        var content = new ContentLibrary(typeof(InstancePool).Assembly);
        content.Add("tram", () => """<Object><Object><Object /></Object><Object /><Object /></Object>""");
        var template = content.Get<SceneObject>("tram").Transform;
        var pool = PoolRegistry.Pools.Create("Trams")!;
        var parent = new SceneObject("Track").Transform;
        var spawned = new Queue<Transform>();
        yield return new("2000 spawns in the first second, none made ahead", Timing.First(Fill) / Frames, "ms", 4);
        yield return new("2000 spawns a second and as many returns, a frame", Timing.Medians(15, Second)[0] / Frames, "ms", 0.5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Second();
        yield return new("  memory for each of them", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Objects, "bytes", 0);

        void Fill()
        {
            for (var i = 0; i < Objects; i++) Spawn();
        }

        void Spawn() => spawned.Enqueue(pool.Spawn(template, new Vector3(0, 0, spawned.Count), Quaternion.Identity, parent)!);

        void Second()
        {
            for (var i = 0; i < Objects; i++)
            {
                pool.Despawn(spawned.Dequeue());
                Spawn();
            }
        }
    }
}
