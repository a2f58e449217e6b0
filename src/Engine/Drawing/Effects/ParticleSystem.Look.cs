using System.Numerics;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing.Effects;

/// <summary>How particles begin, and how they look along their life.</summary>
public sealed partial class ParticleSystem
{
    /// <summary>From the eye. Twice as far everything that is passed shows in full.</summary>
    private const float Closest = 15;

    [Authored] public ParticleShape Shape { get; set; } = ParticleShape.Cone;

    /// <summary>How wide the shape is; of a box, half of each side.</summary>
    [Authored] public Vector3 Extent { get; set; } = Vector3.One;

    /// <summary>How far a cone opens to each side, in degrees.</summary>
    [Authored] public float Opening { get; set; } = 25;

    /// <summary>How long each particle lives, in seconds.</summary>
    [Authored] public Vector2 Life { get; set; } = new(1, 1);
    [Authored] public Vector2 StartSpeed { get; set; } = new(5, 5);
    [Authored] public Vector2 StartSize { get; set; } = new(1, 1);

    /// <summary>Width in place of the size, if over 0.</summary>
    [Authored] public float StartSizeX { get; set; }

    /// <summary>Degrees.</summary>
    [Authored] public Vector2 StartAngle { get; set; }

    /// <summary>Degrees a second.</summary>
    [Authored] public Vector2 Spin { get; set; }

    /// <summary>Each particle draws a mixture of the two.</summary>
    [Authored] public Color StartColor { get; set; } = Color.White;
    [Authored] public Color? OtherColor { get; set; }

    /// <summary>Downwards, in units per squared second.</summary>
    [Authored] public float Gravity { get; set; }

    /// <summary>How much of the speed a second takes.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>Factors along the life from 0 to 1.</summary>
    [Authored] public KeyCurve? SizeOverLife { get; set; }

    /// <summary>Colours along the life, as in <c>0:#FFFFFF 1:#FFFFFF00</c>.</summary>
    [Authored] public KeyTable? ColorOverLife { get; set; }

    /// <summary>Draws each particle out along its way, by this many seconds of it.</summary>
    [Authored] public float Stretch { get; set; }

    /// <summary>What drifts before the camera pales before it fills the picture.</summary>
    [Authored] public bool PalesNearby { get; set; }

    /// <summary>How fast the camera passes by, in units a second of the world. That draws particles out, too, and they pale nearby.</summary>
    public Vector3 Passing { get; set; }

    /// <summary>Lies on the ground in place of facing the camera.</summary>
    [Authored] public bool LiesFlat { get; set; }

    internal override int QuadCount => _count;

    internal override (Vector3 Center, float Radius) Sphere
    {
        get
        {
            var (center, radius) = (InWorld ? Transform.Position : default, 0f);
            for (var i = 0; i < _count; i++) radius = Math.Max(radius, Vector3.DistanceSquared(_particles[i].Position, center));
            radius = MathF.Sqrt(radius) + Math.Max(StartSize.Y, StartSizeX);
            return (Transform.Position, InWorld ? radius : radius * Placement.Of(Transform).Stretch);
        }
    }

    internal override void Shift(Vector3 by)
    {
        _lastPlace += by;
        for (var i = 0; i < _count && InWorld; i++) _particles[i].Position += by;
    }

    internal override int Write(Span<FacingVertex> into, in Sight sight)
    {
        var placement = Placement.Of(Transform);
        var scale = InWorld ? 1 : placement.Stretch;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var particle = ref _particles[i];
            var life = particle.Age / particle.Life;
            var size = particle.Size * scale * (SizeOverLife?.At(life) ?? 1) / 2;
            var wide = StartSizeX > 0 ? size / particle.Size * StartSizeX : size;
            var at = InWorld ? particle.Position : placement.Apply(particle.Position);
            var (right, up) = Sides(particle, at, placement, sight, wide, size);
            var own = particle.Color;
            if (PalesNearby || Passing != default) own = own with { A = own.A * Math.Clamp((Vector3.Distance(at, sight.Eye) - Closest) / Closest, 0, 1) };
            var color = ColorAt(own, life);
            into[i * 4] = new() { Position = at - right - up, Uv = new(0, 1), Color = color };
            into[i * 4 + 1] = new() { Position = at + right - up, Uv = new(1, 1), Color = color };
            into[i * 4 + 2] = new() { Position = at + right + up, Uv = new(1, 0), Color = color };
            into[i * 4 + 3] = new() { Position = at - right + up, Uv = new(0, 0), Color = color };
        }
        return _count;
    }

    private (Vector3 Right, Vector3 Up) Sides(in Particle particle, Vector3 at, in Placement placement, in Sight sight, float wide, float high)
    {
        if (Stretch > 0)
        {
            var way = (InWorld ? particle.Velocity : placement.Apply(particle.Velocity) - placement.Apply(default)) - Passing;
            var side = Vector3.Cross(way, sight.IsFlat ? sight.Ahead : at - sight.Eye); // what flies straight past the lens is long, too
            if (side.LengthSquared() > 1e-6f) return (Vector3.Normalize(side) * wide, Vector3.Normalize(way) * high + way * Stretch / 2);
        }
        var (right, up) = LiesFlat ? (Vector3.UnitX, Vector3.UnitZ) : (sight.Right, sight.Up);
        if (particle.Angle == 0) return (right * wide, up * high);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(particle.Angle));
        return ((right * cos + up * sin) * wide, (up * cos - right * sin) * high);
    }

    private Color32 ColorAt(Color color, float life)
    {
        if (ColorOverLife is not { Width: 4 } keys) return color;
        var over = keys.At(life, KeyPath.Linear);
        return new Color(color.R * over.X, color.G * over.Y, color.B * over.Z, color.A * over.W);
    }

    internal override void Anticipate()
    {
        if (_particles.Length < Most) Array.Resize(ref _particles, Most);
    }

    /// <param name="share">How far along the emitter's way of this frame it leaves: a fast emitter leaves no gaps.</param>
    private void Add(float share)
    {
        if (_count >= Most) return;
        if (_count == _particles.Length) Array.Resize(ref _particles, Math.Min(Math.Max(_count * 2, 16), Most));
        var (from, way) = Begin();
        var velocity = way * _dice.Between(StartSpeed);
        if (InWorld)
        {
            var placement = Placement.Of(Transform);
            from = placement.Apply(from) + (_lastPlace - Transform.Position) * (1 - share);
            velocity = Vector3.Transform(velocity, Transform.Rotation);
        }
        _particles[_count++] = new()
        {
            Position = from,
            Velocity = velocity,
            Life = Math.Max(_dice.Between(Life), 0.01f),
            Size = _dice.Between(StartSize),
            Angle = _dice.Between(StartAngle),
            Spin = _dice.Between(Spin),
            Color = OtherColor is { } other ? Mix(StartColor, other, _dice.Next()) : StartColor,
        };
    }

    private (Vector3 From, Vector3 Way) Begin()
    {
        var turn = _dice.Next() * MathF.Tau;
        var around = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
        switch (Shape)
        {
            case ParticleShape.Cone:
                var open = MathF.Sqrt(_dice.Next());
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Opening) * open);
                return (around * open * Extent, around * sin + Vector3.UnitY * cos);
            case ParticleShape.Sphere:
                var way = _dice.OnSphere();
                return (way * MathF.Cbrt(_dice.Next()) * Extent, way);
            case ParticleShape.Ring:
                return (around * Extent, around);
            case ParticleShape.Tube:
                return (around * Extent, Vector3.UnitY);
            case ParticleShape.Box:
                return (new Vector3(_dice.Next() * 2 - 1, _dice.Next() * 2 - 1, _dice.Next() * 2 - 1) * Extent, Vector3.UnitY);
            default:
                return (default, Vector3.UnitY);
        }
    }

    private static Color Mix(Color a, Color b, float share) =>
        new(float.Lerp(a.R, b.R, share), float.Lerp(a.G, b.G, share), float.Lerp(a.B, b.B, share), float.Lerp(a.A, b.A, share));
}
