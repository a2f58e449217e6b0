using System.Numerics;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>What a camera can see, made once a frame.</summary>
internal readonly struct Sight
{
    private readonly float _near, _far, _wide, _high, _slantWide, _slantHigh;

    public Sight(Camera camera, WorldLook look, float aspect)
    {
        (Eye, var rotation) = (camera.Transform.Position, camera.Transform.Rotation);
        (Right, Up, Ahead) = (Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation), Vector3.Transform(Vector3.UnitZ, rotation));
        Bend = camera.Bends ? new(look.GetFloat("_BendX"), look.GetFloat("_BendY")) : default;
        (_near, _far, IsFlat) = (camera.Near, camera.Far, camera.Orthographic);
        _high = IsFlat ? camera.OrthographicSize : MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        _wide = _high * aspect;
        (_slantWide, _slantHigh) = IsFlat ? (1, 1) : (MathF.Sqrt(1 + _wide * _wide), MathF.Sqrt(1 + _high * _high));
    }

    public Vector3 Eye { get; }

    /// <summary>What lies one unit ahead at the right and the upper edge of the picture.</summary>
    public Vector2 Reach => new(_wide, _high);
    public Vector3 Right { get; }
    public Vector3 Up { get; }
    public Vector3 Ahead { get; }
    public Vector2 Bend { get; }

    /// <summary>Without perspective.</summary>
    public bool IsFlat { get; }

    /// <summary>Whether any of a ball may be in view, and how far ahead its middle is.</summary>
    public bool Sees(Vector3 center, float radius, out float depth)
    {
        var to = center - Eye;
        depth = Vector3.Dot(to, Ahead);
        if (depth + radius < _near || depth - radius > _far) return false;
        if (depth > 0 && Bend != default)
        {
            to += new Vector3(Bend * depth * depth, 0);
            radius *= 1 + 2 * Bend.Length() * depth; // the far side sinks more than the near one
        }
        var reach = IsFlat ? 1 : Math.Max(Vector3.Dot(to, Ahead), 0);
        return MathF.Abs(Vector3.Dot(to, Right)) <= reach * _wide + radius * _slantWide && MathF.Abs(Vector3.Dot(to, Up)) <= reach * _high + radius * _slantHigh;
    }

    /// <summary>The same for a box, which costs more and tells better: a row of houses fills little of its ball.</summary>
    /// <param name="reach">How much nearer than its middle it begins.</param>
    public bool Sees(in Placement placement, (Vector3 Min, Vector3 Max) box, out float reach)
    {
        var (to, half) = (placement.Apply((box.Min + box.Max) / 2) - Eye, (box.Max - box.Min) / 2);
        var depth = Vector3.Dot(to, Ahead);
        reach = placement.Reach(half, Ahead);
        if (depth + reach < _near || depth - reach > _far) return false;
        var (first, last) = (BendAt(depth - reach), BendAt(depth + reach));
        foreach (var (side, opening) in (ReadOnlySpan<(Vector3, float)>)[(Right, _wide), (-Right, _wide), (Up, _high), (-Up, _high)])
        {
            var (outwards, edge) = IsFlat ? (side, opening) : (side - Ahead * opening, 0);
            if (Math.Min(Vector3.Dot(to + first, outwards), Vector3.Dot(to + last, outwards)) - placement.Reach(half, outwards) > edge) return false;
        }
        return true;
    }

    /// <summary>From where a box is seen, in its own space. That is no point: what sinks away is seen as from lower down, and its far end sinks more.</summary>
    public (Vector3 Min, Vector3 Max) EyeFor(in Placement placement, (Vector3 Min, Vector3 Max) box)
    {
        var (depth, reach) = (Vector3.Dot(placement.Apply((box.Min + box.Max) / 2) - Eye, Ahead), placement.Reach((box.Max - box.Min) / 2, Ahead));
        var (first, last) = (placement.Undo(Eye + BendAt(depth - reach)), placement.Undo(Eye + BendAt(depth + reach)));
        return (Vector3.Min(first, last), Vector3.Max(first, last));
    }

    private Vector3 BendAt(float depth) => depth > 0 ? new(Bend * depth * depth, 0) : default;
}
