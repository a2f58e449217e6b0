using System.Numerics;
using MAVRO.Engine.Physics;

namespace MAVRO.Engine.Tests.Physics;

public sealed class CharacterControllerTests : IDisposable
{
    private const float Skin = 0.05f;
    private readonly Playground _place = new();

    public void Dispose() => _place.Dispose();

    /// <summary>One move over a floor whose top is at 0: what is built, the start and the motion; then the end and the normals told.</summary>
    public static TheoryData<string, Action<Playground>, Vector3, Vector3, Vector3, Vector3[]> Moves => new()
    {
        { "A free way ends exactly at the goal", _ => { }, new(0, 20, 0), new(3.3f, 1.7f, -7.1f), new(3.3f, 21.7f, -7.1f), [] },
        { "Falling ends on the floor", _ => { }, new(0, 1, 0), new(0, -5, 0), new(0, Skin, 0), [Vector3.UnitY] },
        { "Standing is told in a level move", _ => { }, new(0, Skin, 0), new(0, 0, 2), new(0, Skin, 2), [Vector3.UnitY] },
        { "Who jumps off feels no ground", _ => { }, new(0, Skin, 0), new(0, 0.3f, 2), new(0, Skin + 0.3f, 2), [] },
        { "A wall ahead stops the run", p => p.Box(new(0, 10, 10), new(20, 20, 4)), new(0, Skin, 0), new(0, 0, 20), new(0, Skin, 8 - 1.8f - Skin), [-Vector3.UnitZ, Vector3.UnitY] },
        { "A wall beside leaves the way ahead", p => p.Box(new(-10, 10, 10), new(10, 20, 100)), new(0, 5, 0), new(-6, 0, 3), new(-5 + 1.8f + Skin, 5, 3), [Vector3.UnitX] },
        { "A slope keeps the ground speed", p => p.Box(new(0, 0, 20), new(20, 60, 60), -45), new(0, 22.3f, -1), new(0, -0.01f, 4), new(0, 26.2427f, 3), [Vector3.Normalize(new(0, 1, -1))] },
        { "Who stands up under a bar walks out", p => p.Box(new(0, 9, 0), new(20, 5, 4)), new(0, Skin, 0), new(0, 0, 2), new(0, Skin, 2), [Vector3.UnitY] },
        { "A tram that drives into him is felt", p => { var tram = p.Box(new(0, 10, 20), new(10, 20, 16)); p.Frame(); tram.Transform.Position += new Vector3(0, 0, -10); }, new(0, Skin, 0), new(0, 0, 1), new(0, Skin, 2 - 1.8f - Skin), [-Vector3.UnitZ, Vector3.UnitY] },
        { "With detection off all is air", p => p.Runner.DetectCollisions = false, new(0, 1, 0), new(0, -5, 0), new(0, -4, 0), [] },
        { "Layers that don't meet are air", p => p.World.LetMeet(new(0), 0), new(0, 1, 0), new(0, -5, 0), new(0, -4, 0), [] },
    };

    [Theory, MemberData(nameof(Moves))]
    public void Moves_end_and_tell_as_promised(string rule, Action<Playground> build, Vector3 start, Vector3 motion, Vector3 end, Vector3[] normals)
    {
        _place.Box(new(0, -5, 0), new(200, 10, 200));
        build(_place);
        _place.At = start;
        _place.Runner.Move(motion);

        var told = string.Join(' ', _place.Hits.Select(hit => hit.Normal));
        Assert.True(_place.Hits.Count == normals.Length && normals.All(normal => _place.Hits.Exists(hit => Vector3.Distance(hit.Normal, normal) < 0.01f)), $"{rule}: told {told}");
        for (var i = 0; i < 3; i++)
            if (!float.IsNaN(end[i])) Assert.True(MathF.Abs(end[i] - _place.At[i]) < (normals.Length == 0 ? 1e-6f : 2e-3f), $"{rule}: ended at {_place.At}, told {told}");
    }

    [Fact]
    public void Nobody_trips_over_the_seams_of_an_endless_floor()
    {
        var floor = Enumerable.Range(0, 40).Select(i => _place.Box(new(0, -1 - i % 3, 5 + i * 11.25f), new(60, 2 + 2 * (i % 3), 11.25f))).ToList();
        _place.At = new(0, Skin, 0);
        var (tripped, lowest, allocated, next) = (0, 1f, 0L, 0);
        _place.Runner.Hit += hit => tripped += hit.Normal.Y < 0.999f ? 1 : 0;
        for (var frame = 0; frame < 15_000; frame++)
        {
            if (frame == 2000) allocated = GC.GetAllocatedBytesForCurrentThread();
            _place.Hits.Clear();
            _place.Runner.Move(new(MathF.Sin(frame * 0.1f), -0.01f / 60, 3.4f));
            lowest = MathF.Min(lowest, _place.Hits.Count == 0 ? -1 : _place.At.Y);
            while (_place.At.Z > floor[next].Transform.Position.Z + 60)
            {
                floor[next].Transform.Position += new Vector3(0, 0, 40 * 11.25f);
                next = (next + 1) % floor.Count;
            }
            if (_place.At.Z > 5000) _place.Stage.ShiftWorld(new(0, 0, -5000));
            _place.Frame();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        Assert.Equal(0, tripped);
        Assert.InRange(lowest, Skin - 1e-3f, Skin + 1e-3f);
    }

    [Fact]
    public void Random_ways_never_lead_into_a_solid()
    {
        var random = new Random(7);
        Vector3 Any(float reach) => new((random.NextSingle() - 0.5f) * reach, (random.NextSingle() - 0.5f) * reach, (random.NextSingle() - 0.5f) * reach);
        for (var i = 0; i < 60; i++)
        {
            var solid = new SceneObject("solid");
            if (i % 3 == 0) solid.Add<SphereCollider>().Radius = 2 + 6 * random.NextSingle();
            else solid.Add<BoxCollider>().Size = Any(20) + new Vector3(12);
            if (i % 3 == 1) solid.Transform.LocalAngles = Any(360);
            solid.Transform.Position = Any(100);
        }
        List<Collider> near = [];
        var (tries, touches) = (0, 0);
        for (var i = 0; i < 20_000; i++)
        {
            if (i % 20 == 0) _place.At = Any(100);
            if (i % 20 == 0 && IsInside(1.9f)) { i += 19; continue; }
            _place.Hits.Clear();
            _place.Runner.Move(Any(i % 2 == 0 ? 4 : 60));
            tries++;
            touches += _place.Hits.Count > 0 ? 1 : 0;
            Assert.False(IsInside(1.7f), $"move {i} ended inside at {_place.At}");
        }
        Assert.True(touches > tries / 20 && tries > 5000, $"{touches} of {tries} touched");

        bool IsInside(float radius)
        {
            for (var height = 1.8f; height <= 9.2f; height += 0.74f)
            {
                _place.World.OverlapSphere(_place.At + new Vector3(0, height, 0), radius, CollisionWorld.AllLayers, near);
                if (near.Exists(collider => collider != _place.Runner)) return true;
            }
            return false;
        }
    }
}
