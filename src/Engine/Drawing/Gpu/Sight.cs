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
}
