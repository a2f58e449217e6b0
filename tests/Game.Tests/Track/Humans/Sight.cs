using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;
using MAVRO.Track.Blocks;
using MAVRO.Track.Pads;
using MAVRO.Track.Trains;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track.Humans;

/// <summary>A solid on the track, or a pad, as somebody knows it.</summary>
internal sealed class Thing(Collider collider)
{
    private readonly Block? _slope = collider.SceneObject.Tag == BlockCollider.RampTag ? collider.SceneObject.Get<BlockCollider>()?.Block : null;

    public static int Mask => Layers.Environment.Mask | Layers.CharacterTrigger.Mask;
    public Collider Collider => collider;
    public Vector3 Min, Max;
    public bool IsRamp => _slope != null;

    /// <summary>It throws whoever steps on it.</summary>
    public JumpPad? Pad { get; } = collider.SceneObject.Get<JumpPad>();

    /// <summary>It seems to be further off than it is.</summary>
    public MovingTrain? Oncoming { get; } = collider.SceneObject.Get<MovingTrain>();

    /// <summary>The second of the run in which it came into view.</summary>
    public float? SeenAt { get; set; }

    /// <summary>Seen, and thought about.</summary>
    public bool IsKnown { get; set; }

    public static bool Matters(Collider collider) => !collider.IsTrigger || collider.SceneObject.Get<JumpPad>() != null;

    /// <summary>Things go back with the world.</summary>
    public void Measure()
    {
        (Min, Max) = (collider.Min, collider.Max);
        if (_slope == null) return;
        var foot = _slope.Transform.Position; // most of its box lies below the ground, and behind its top
        (Min.Y, Max.Y) = (foot.Y, foot.Y + _slope.CellSize.y * WorldConstants.CellHeight);
        (Min.Z, Max.Z) = (foot.Z, foot.Z + _slope.CellSize.z * WorldConstants.CellDepth);
    }

    /// <summary>Somebody so far across the track would meet it.</summary>
    public bool IsInWay(float x, float reach) => x >= Min.X - reach && x <= Max.X + reach;

    public float Top(float z)
    {
        if (_slope == null) return Max.Y;
        var way = Math.Clamp((z - Min.Z) / (Max.Z - Min.Z), 0, 1);
        return float.Lerp(Min.Y, Max.Y, _slope.ColliderType == BlockColliderType.Ramp ? way : 1 - way);
    }
}

/// <summary>What the camera shows of the track: things too far off, and what hides behind a tram, aren't there yet.</summary>
internal sealed class Sight(Stage stage, CharacterMotor motor)
{
    private const float Reaction = 0.25f, Furthest = 560;

    private readonly CollisionWorld _world = stage.Part<CollisionWorld>();
    private readonly List<Collider> _found = [];
    private readonly Dictionary<Collider, Thing> _all = [];
    private readonly RayHit[] _hits = new RayHit[8];

    /// <summary>What has reached the mind, the near ones first.</summary>
    public List<Thing> Known { get; } = [];

    public Thing? Find(Collider collider) => _all.GetValueOrDefault(collider);

    /// <summary>True when there is something new to think about.</summary>
    public bool Look(float distance, float now)
    {
        var (at, news) = (motor.WorldPlacerPosition, false);
        _world.OverlapBox(new(0, 40, at.Z + (Furthest - 60) / 2), new(28, 39.5f, (Furthest + 60) / 2), Thing.Mask, _found);
        foreach (var gone in _all.Keys.Except(_found).ToList()) _all.Remove(gone);
        foreach (var solid in _found)
        {
            if (!Thing.Matters(solid)) continue;
            if (!_all.TryGetValue(solid, out var thing)) _all[solid] = thing = new(solid);
            thing.Measure();
        }
        var eye = new Vector3(at.X * 0.8f, (at.Y > 20 ? 28 : 0) + 27, at.Z - 38);
        foreach (var thing in _all.Values)
        {
            if (thing.SeenAt != null || !IsInSight(thing, eye, at.Z, distance)) continue;
            // A row is read as a row, even if one of it hides behind a tram.
            foreach (var other in _all.Values)
                if (MathF.Abs(other.Min.Z - thing.Min.Z) < 0.5f && other.Collider.SceneObject.Name == thing.Collider.SceneObject.Name) other.SeenAt ??= now;
        }
        Known.Clear();
        foreach (var thing in _all.Values)
        {
            if (thing.SeenAt == null || now - thing.SeenAt < Reaction) continue;
            news |= !thing.IsKnown;
            thing.IsKnown = true;
            Known.Add(thing);
        }
        Known.Sort((a, b) => a.Min.Z.CompareTo(b.Min.Z));
        return news;
    }

    private bool IsInSight(Thing thing, Vector3 eye, float feet, float distance)
    {
        var away = thing.Min.Z - feet;
        if (away < 0) return true;
        var shift = thing.Oncoming == null ? 0 : away * thing.Oncoming.Speed;
        if (away + shift > distance * (thing.Max.Y > 20 ? 1.4f : 1)) return false; // big things are read from further off
        var middle = (thing.Min + thing.Max) / 2;
        var side = MathF.Sign(eye.X - middle.X) * ((thing.Max.X - thing.Min.X) / 2 + 0.5f);
        return Sees(eye, new(middle.X, thing.Max.Y + 0.5f, thing.Min.Z - 0.5f + shift)) || Sees(eye, new(middle.X + side, thing.Max.Y / 2, middle.Z + shift));
    }

    private bool Sees(Vector3 eye, Vector3 point)
    {
        var way = point - eye;
        var count = _world.Raycast(eye, way, way.Length() - 1, Layers.Environment.Mask, _hits, TriggerRule.Ignore);
        for (var i = 0; i < count; i++)
            if (_all.GetValueOrDefault(_hits[i].Collider)?.Oncoming == null) return false;
        return true;
    }
}
