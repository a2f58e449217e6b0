using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>What a character touched, while it moves. The normal points away from the obstacle.</summary>
public readonly record struct ControllerHit(Collider Collider, Vector3 Point, Vector3 Normal);

/// <summary>An upright capsule that slides along solids. It has no speed of its own: who moves it decides on everything, also on steps and falls.</summary>
public sealed class CharacterController : Collider
{
    /// <summary>How far down a character at rest still feels the ground.</summary>
    private const float Rest = 0.01f;
    private readonly (Collider Collider, Vector3 Normal)[] _told = new (Collider, Vector3)[16];
    private CollisionWorld? _world;
    private int _tellings, _mask;
    private Vector3 _position, _toFoot;
    private float _length, _reach, _walkable;
    private bool _isStanding;

    /// <summary>Told of every contact at once, inside <see cref="Move"/>, also of the ground under a character at rest.</summary>
    public event Action<ControllerHit>? Hit;

    /// <summary>From end to end. Less than two radii is a ball.</summary>
    [Authored] public float Height { get; set { field = value; Reshape(); } } = 2;
    [Authored] public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    /// <summary>The distance kept to solids.</summary>
    [Authored] public float SkinWidth { get; set; } = 0.05f;

    /// <summary>Up to this many degrees a slope is ground: it turns the motion but doesn't slow it. Anything steeper is a wall.</summary>
    [Authored] public float SlopeLimit { get; set; } = 60;

    /// <summary>While off it moves through everything, and triggers count it as gone.</summary>
    public bool DetectCollisions { get; set; } = true;

    /// <summary>The straight pieces of its way in this round.</summary>
    internal List<(Vector3 From, Vector3 By)> Way { get; } = new(16);

    private Vector3 Foot => _position + _toFoot;

    /// <summary>Moves as far as solids allow. The object's place is right at every contact told. Setting the place directly reports nothing.</summary>
    public void Move(Vector3 motion)
    {
        Prepare();
        if (!DetectCollisions)
        {
            Go(motion);
            return;
        }
        var raised = Slide(motion);
        if (motion.Y > 0) return;
        if (raised > 1e-4f) ComeDown(raised);
        if (!_isStanding) FeelGround();
    }

    internal void ShiftWay(Vector3 by)
    {
        for (var i = 0; i < Way.Count; i++) Way[i] = (Way[i].From + by, Way[i].By);
    }

    private protected override Volume Measure(Transform transform)
    {
        var scale = Vector3.Abs(transform.Scale);
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        return new(transform.ToWorld(Center), radius, MathF.Max(0, Height * scale.Y - 2 * radius));
    }

    private void Prepare()
    {
        _world ??= Stage.Current.Part<CollisionWorld>();
        _world.Settle();
        ref readonly var volume = ref Volume;
        _position = Transform.Position;
        (_toFoot, _length, _reach) = (volume.Foot - _position, volume.CoreLength, volume.Radius + SkinWidth);
        (_tellings, _isStanding) = (0, false);
        _mask = _world.PartnersOf(SceneObject.Layer);
        _walkable = MathF.Cos(float.DegreesToRadians(SlopeLimit));
    }

    /// <summary>Returns how far slopes lifted it.</summary>
    private float Slide(Vector3 motion)
    {
        var (left, last, raised) = (motion, Vector3.Zero, 0f);
        for (var i = 0; i < 8 && left.LengthSquared() > 1e-12f; i++)
        {
            if (!Cast(left, out var hit))
            {
                Go(left);
                break;
            }
            Go(left * hit.Time + hit.Normal * MathF.Max(0, _reach - hit.Gap)); // and out of what it sank into
            left *= 1 - hit.Time;
            var normal = hit.Normal;
            _isStanding |= normal.Y >= _walkable;
            Tell(hit);
            if (normal.Y >= _walkable)
            {
                left.Y = -(left.X * normal.X + left.Z * normal.Z) / normal.Y;
                raised += MathF.Max(0, left.Y);
            }
            else left -= normal * Vector3.Dot(left, normal);
            if (i > 0 && Vector3.Dot(left, last) < -1e-6f) left = AlongCrease(left, normal, last);
            if (Vector3.Dot(left, motion) < 0) break; // never back
            last = normal;
        }
        return raised;
    }

    /// <summary>Between two solids only the way along both is left.</summary>
    private static Vector3 AlongCrease(Vector3 motion, Vector3 one, Vector3 other)
    {
        var crease = Vector3.Cross(one, other);
        var length = crease.LengthSquared();
        return length > 1e-8f ? crease * (Vector3.Dot(motion, crease) / length) : Vector3.Zero;
    }

    /// <summary>A slope lifts only as far as it reaches: past its top edge it goes down to the ground again.</summary>
    private void ComeDown(float raised)
    {
        var down = new Vector3(0, -raised, 0);
        if (Cast(down, out var ground)) Go(down * ground.Time);
    }

    /// <summary>Standing is a contact of every move, also of a level one.</summary>
    private void FeelGround()
    {
        if (!Cast(new(0, -Rest, 0), out var ground) || ground.Normal.Y < _walkable) return;
        Go(ground.Normal * MathF.Max(0, _reach - ground.Gap));
        Tell(ground);
    }

    private bool Cast(Vector3 motion, out CapsuleHit hit) => _world!.CastCapsule(this, Foot, _length, _reach, motion, _mask, out hit);

    private void Go(Vector3 by)
    {
        if (DetectCollisions) Way.Add((Foot, by));
        Transform.Position = _position += by;
    }

    private void Tell(in CapsuleHit hit)
    {
        foreach (var (collider, normal) in _told.AsSpan(0, _tellings))
            if (collider == hit.Collider && Vector3.Dot(normal, hit.Normal) > 0.999f) return;
        if (_tellings < _told.Length) _told[_tellings++] = (hit.Collider!, hit.Normal);
        Hit.Raise(new(hit.Collider!, hit.Point, hit.Normal));
    }
}
