using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>All enabled colliders of a stage, and the questions one can ask of them. Every answer counts what moved in the same frame, and none allocates.</summary>
public sealed class CollisionWorld : StagePart
{
    public const int AllLayers = -1;

    private readonly ColliderSlices _colliders = new();
    private readonly List<Collider> _following = new(2048);
    private readonly int[] _partners = new int[32];
    private readonly TriggerPairs _triggers;
    private int _lastSerial;

    public CollisionWorld()
    {
        Array.Fill(_partners, AllLayers);
        _triggers = new(this);
    }

    internal List<Collider> Colliders => _colliders.All;
    internal List<CharacterController> Characters { get; } = [];
    internal List<Collider> Sensors { get; } = [];

    /// <summary>Who moved in this round.</summary>
    internal List<Collider> Moved { get; } = new(2048);

    /// <summary>A round is the time between two looks at the triggers.</summary>
    internal int Round { get; set; } = 1;

    /// <summary>From now on a layer meets these others and no more. Characters collide with, and triggers notice, only what their layer meets; queries have masks of their own.</summary>
    public void LetMeet(LayerId layer, int others)
    {
        _partners[layer.Index] = others;
        for (var i = 0; i < _partners.Length; i++)
            _partners[i] = (others >> i & 1) != 0 ? _partners[i] | layer.Mask : _partners[i] & ~layer.Mask;
    }

    /// <summary>The layers that a layer meets.</summary>
    public int PartnersOf(LayerId layer) => _partners[layer.Index];

    /// <summary>The nearest thing on a ray.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float length, int mask, out RayHit hit, TriggerRule triggers = TriggerRule.Hit)
    {
        hit = default;
        return Raycast(origin, direction, length, mask, new Span<RayHit>(ref hit), triggers) > 0;
    }

    /// <summary>Fills <paramref name="hits"/> with what is on a ray, the nearest first, and returns their number. A ray does not meet what it starts in.</summary>
    public int Raycast(Vector3 origin, Vector3 direction, float length, int mask, Span<RayHit> hits, TriggerRule triggers = TriggerRule.Hit)
    {
        Settle();
        var ray = new Ray(origin, direction = Vector3.Normalize(direction));
        var end = ray.At(MathF.Min(length, 1e7f));
        var count = 0;
        foreach (var collider in _colliders.Around(Vector3.Min(origin, end), Vector3.Max(origin, end), mask))
        {
            if (collider.IsTrigger && triggers == TriggerRule.Ignore) continue;
            if (!ray.Meets(collider.Volume, length, out var distance, out var normal)) continue;
            if (count == hits.Length && !IsBefore(distance, collider, hits[^1])) continue;
            var i = count < hits.Length ? count++ : count - 1;
            for (; i > 0 && IsBefore(distance, collider, hits[i - 1]); i--) hits[i] = hits[i - 1];
            hits[i] = new(collider, ray.At(distance), normal, distance);
        }
        return count;
    }

    /// <summary>Fills the list with all that reaches into a ball, the nearest to its centre first. Triggers too.</summary>
    public void OverlapSphere(Vector3 center, float radius, int mask, List<Collider> found) => Overlap(new(center, radius, 0), mask, found);

    /// <summary>Fills the list with all that reaches into a box, the nearest to its centre first. Triggers too.</summary>
    public void OverlapBox(Vector3 center, Vector3 halfSize, int mask, List<Collider> found, Quaternion? rotation = null) =>
        Overlap(new(center, halfSize, rotation ?? Quaternion.Identity), mask, found);

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Triggers, _triggers.Look);

    protected internal override void ShiftWorld(Vector3 by)
    {
        foreach (var collider in Colliders)
            if (collider.HasMoved) collider.Place.Before += by; // what lives outside the scene stayed
        foreach (var character in Characters) character.ShiftWay(by);
    }

    internal void Add(Collider collider)
    {
        _colliders.Add(collider);
        (collider.Place.Serial, collider.Place.AddedIn) = (++_lastSerial, Round);
        if (collider is CharacterController character) Characters.Add(character);
        Enlist(collider);
        Follow(collider);
    }

    internal void Remove(Collider collider)
    {
        _colliders.Remove(collider);
        if (collider is CharacterController character) Characters.Remove(character);
        Sensors.Remove(collider);
    }

    internal void Enlist(Collider collider)
    {
        Sensors.Remove(collider);
        if (collider.SensesAll) Sensors.Add(collider);
    }

    /// <summary>Notes that a collider is to be put in a new place before the next question.</summary>
    internal void Follow(Collider collider)
    {
        if (collider.HasMoved) return;
        collider.HasMoved = true;
        _following.Add(collider);
    }

    internal ColliderSlices.Near Around(Vector3 min, Vector3 max, int mask) => _colliders.Around(min, max, mask);

    /// <summary>Puts everything that moved in its new place.</summary>
    internal void Settle()
    {
        foreach (var collider in _following)
        {
            var volume = collider.Volume;
            collider.HasMoved = false;
            if (!collider.Place.IsThere) continue;
            _colliders.Put(collider);
            NoteMotion(collider, volume.Center);
        }
        _following.Clear();
    }

    /// <summary>The first solid that an upright capsule meets. What it touches already counts when the motion leads into it.</summary>
    internal bool CastCapsule(Collider self, Vector3 foot, float length, float radius, Vector3 motion, int mask, out CapsuleHit hit)
    {
        hit = new() { Time = 1 };
        var (end, reach, top) = (foot + motion, new Vector3(radius + Sweep.Touch), new Vector3(0, length, 0));
        foreach (var solid in _colliders.Around(Vector3.Min(foot, end) - reach, Vector3.Max(foot, end) + top + reach, mask))
        {
            if (solid.IsTrigger || solid == self) continue;
            if (!Sweep.Capsule(solid.Volume, foot, length, radius, motion, hit.Time, false, out var time, out var gap, out var normal, out var point)) continue;
            if (IsStuckIn(solid, time, gap, radius)) continue;
            var isFirst = hit.Collider == null || time < hit.Time
                || time == hit.Time && (gap < hit.Gap || gap == hit.Gap && solid.Place.Serial < hit.Collider.Place.Serial);
            if (isFirst) hit = new() { Collider = solid, Time = time, Gap = gap, Normal = normal, Point = point };
        }
        return hit.Collider != null;
    }

    /// <summary>Nobody walks this deep into a solid: who grew or was put there, like a runner who stands up under a bar, may leave. A solid that came by itself still counts.</summary>
    private bool IsStuckIn(Collider solid, float time, float gap, float radius) => time == 0 && gap < radius / 2 && Round - solid.Place.MovedIn > 1;

    private static bool IsBefore(float distance, Collider collider, in RayHit hit) =>
        distance < hit.Distance || distance == hit.Distance && collider.Place.Serial < hit.Collider.Place.Serial;

    private void NoteMotion(Collider collider, Vector3 center)
    {
        ref var place = ref collider.Place;
        if (place.AddedIn == Round) place.Before = center; // whatever brought it here was no motion
        if (Vector3.DistanceSquared(place.Before, center) < 1e-4f || place.MovedIn == Round) return;
        place.MovedIn = Round;
        Moved.Add(collider);
    }

    private void Overlap(in Volume asked, int mask, List<Collider> found)
    {
        Settle();
        found.Clear();
        foreach (var collider in _colliders.Around(asked.Min, asked.Max, mask))
        {
            if (!Sweep.Meets(asked, collider.Volume)) continue;
            collider.Place.QueryDistance = Separation.Of(collider.Volume, asked.Center, 0, out _, out _);
            found.Add(collider);
        }
        found.Sort(static (a, b) => (a.Place.QueryDistance, a.Place.Serial).CompareTo((b.Place.QueryDistance, b.Place.Serial)));
    }
}

/// <summary>What a moving capsule met, after which share of its way.</summary>
internal struct CapsuleHit
{
    public Collider? Collider;
    public Vector3 Point, Normal;

    /// <summary>From the core to the solid.</summary>
    public float Gap;
    public float Time;
}
