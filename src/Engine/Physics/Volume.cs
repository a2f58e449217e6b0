using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>A convex shape placed in the world: a box turned any way, or an upright capsule. A sphere is a capsule without length.</summary>
internal readonly struct Volume
{
    public readonly Vector3 Center, Min, Max;

    /// <summary>Box: half its size. Round: x is the radius, y half the length of the core.</summary>
    public readonly Vector3 Half;
    public readonly bool IsRound, IsAligned;
    private readonly Vector3 _x, _y, _z;

    public Volume(Vector3 center, Vector3 half, Quaternion rotation)
    {
        (Center, Half, IsAligned) = (center, half, rotation.IsIdentity);
        (_x, _y, _z) = IsAligned
            ? (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ)
            : (Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation), Vector3.Transform(Vector3.UnitZ, rotation));
        var reach = IsAligned ? half : Vector3.Abs(_x) * half.X + Vector3.Abs(_y) * half.Y + Vector3.Abs(_z) * half.Z;
        (Min, Max) = (center - reach, center + reach);
    }

    public Volume(Vector3 center, float radius, float coreLength)
    {
        Center = center;
        Half = new(radius, coreLength / 2, 0);
        IsRound = true;
        IsAligned = true;
        (_x, _y, _z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        var reach = new Vector3(radius, radius + Half.Y, radius);
        (Min, Max) = (center - reach, center + reach);
    }

    public float Radius => Half.X;
    public float CoreLength => 2 * Half.Y;

    /// <summary>Lower end of a capsule's core.</summary>
    public Vector3 Foot => Center - new Vector3(0, Half.Y, 0);

    /// <summary>The world's up, as the box sees it.</summary>
    public Vector3 Up => new(_x.Y, _y.Y, _z.Y);

    public Vector3 Axis(int index) => index == 0 ? _x : index == 1 ? _y : _z;
    public Vector3 ToWorld(Vector3 local) => Center + ToWorldDirection(local);
    public Vector3 ToLocalDirection(Vector3 v) => new(Vector3.Dot(v, _x), Vector3.Dot(v, _y), Vector3.Dot(v, _z));
    public Vector3 ToWorldDirection(Vector3 v) => _x * v.X + _y * v.Y + _z * v.Z;
}
