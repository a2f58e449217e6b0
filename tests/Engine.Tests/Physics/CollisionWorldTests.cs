using System.Numerics;
using MAVRO.Engine.Physics;

namespace MAVRO.Engine.Tests.Physics;

public sealed class CollisionWorldTests : IDisposable
{
    private readonly Playground _place = new();
    private readonly List<Collider> _found = [];

    public void Dispose() => _place.Dispose();

    [Fact]
    public void A_ray_meets_the_nearest_first_and_sees_this_frame()
    {
        var far = _place.Box(new(0, 0, 900), new(10, 10, 10), name: "far");
        var near = _place.Box(new(0, 0, 50), new(10, 10, 10), name: "near");
        var volume = _place.Trigger(new(0, 0, 30), new(10, 10, 10));
        near.SceneObject.Layer = new(3);
        _place.Runner.SceneObject.Active = false;

        Assert.Equal("trigger 25, near 45, far 895", Names());
        Assert.Equal("near 45, far 895", Names(rule: TriggerRule.Ignore));
        Assert.Equal("near 45", Names(mask: 1 << 3));
        Assert.Equal("near 45", Names(from: 30, mask: 1 << 3, shift: 30)); // from within the trigger

        far.Transform.Position = new(0, 0, 20);
        volume.SceneObject.Destroy();
        near.Enabled = false;
        Assert.Equal("far 15", Names());

        string Names(float from = 0, int mask = CollisionWorld.AllLayers, TriggerRule rule = TriggerRule.Hit, float shift = 0)
        {
            var hits = new RayHit[5];
            var count = _place.World.Raycast(new(0, 0, from), new(0, 0, 2), 1000, mask, hits, rule);
            return string.Join(", ", hits.Take(count).Select(hit => $"{hit.Collider.Name} {hit.Distance + shift}"));
        }
    }

    [Theory]
    [InlineData(0, 0, 14, "tilted ball")]
    [InlineData(0, 0, 10, "ball")] // the tilted one is above and below
    [InlineData(10.5f, 6, 0, "ball")]
    [InlineData(11.5f, 7, 0, "")] // past its corner
    public void A_box_finds_what_reaches_into_it(float x, float y, float z, string expected)
    {
        _place.Runner.SceneObject.Active = false;
        _place.Box(new(0, 0, 20), new(2, 2, 20), 45, "tilted");
        new SceneObject("ball").Add<SphereCollider>().Radius = 8;
        _place.World.OverlapBox(new(x, y, z), new(5, 1, 7), CollisionWorld.AllLayers, _found);
        Assert.Equal(expected, string.Join(' ', _found.Select(collider => collider.Name)));
    }

    /// <summary>What a trigger 1 deep notes. The runner starts 20 before it.</summary>
    public static TheoryData<string, Action<Playground, Visits>, string> Passages => new()
    {
        { "Too fast to be seen inside", (p, _) => { p.Runner.Move(new(0, 0, 90)); p.Frame(); p.Frame(); }, "+runner -runner" },
        { "Stopping inside", (p, _) => { p.Runner.Move(new(0, 0, 20)); p.Frame(); p.Frame(); p.Runner.Move(new(0, 0, 20)); p.Frame(); }, "+runner -runner" },
        { "Put behind it without a way", (p, _) => { p.At = new(0, 0, 40); p.Frame(); }, "" },
        { "The trigger comes", (p, t) => { t.Transform.Position -= new Vector3(0, 0, 90); p.Frame(); p.Frame(); }, "+runner -runner" },
        { "Switched off meanwhile", (p, t) => { p.Runner.Move(new(0, 0, 20)); p.Frame(); t.SceneObject.Active = false; p.Frame(); t.SceneObject.Active = true; p.Frame(); }, "+runner +runner" },
        { "The world moves", (p, _) => { p.Stage.ShiftWorld(new(0, 0, -5000)); p.Frame(); p.Runner.Move(new(0, 0, 15)); p.Stage.ShiftWorld(new(0, 0, 5000)); p.Frame(); }, "" },
        { "The runner leaves by becoming air", (p, _) => { p.Runner.Move(new(0, 0, 20)); p.Frame(); p.Runner.DetectCollisions = false; p.Frame(); }, "+runner -runner" },
        { "Other colliders are nobody", (p, _) => { p.Box(new(0, 5, 20), Vector3.One); p.Frame(); }, "" },
    };

    [Theory, MemberData(nameof(Passages))]
    public void A_trigger_hears_of_each_visit_once(string case_, Action<Playground, Visits> act, string expected)
    {
        var trigger = _place.Trigger(new(0, 5, 20), new(60, 10, 1));
        _place.Frame();
        act(_place, trigger);
        Assert.True(expected == trigger.Log.Trim(), $"{case_}: {trigger.Log}");
    }

    [Fact]
    public void A_magnet_finds_what_lies_there_and_what_it_passes()
    {
        var magnet = _place.Trigger(Vector3.Zero, new(40, 40, 20), sensesAll: true);
        magnet.SceneObject.Active = false;
        foreach (var z in new[] { 5, 300 }) _place.Box(new(3, 0, z), Vector3.One, name: $"coin{z}").IsTrigger = true;
        _place.Runner.SceneObject.Active = false;
        _place.Frame();

        magnet.SceneObject.Active = true;
        _place.Frame();
        magnet.Transform.Position = new(0, 0, 600);
        _place.Frame();
        Assert.Equal("+coin5 +coin300 -coin5 -coin300 ", magnet.Log);
    }
}
