using System.Numerics;
using System.Runtime.InteropServices;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Where something stands in the world, as the three rows that shaders multiply with.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Placement
{
    public Vector4 X, Y, Z;

    /// <summary>The longest side of a unit cube placed so.</summary>
    public readonly float Stretch => MathF.Sqrt(Math.Max(Column(X.X, Y.X, Z.X), Math.Max(Column(X.Y, Y.Y, Z.Y), Column(X.Z, Y.Z, Z.Z))));

    /// <summary>Turned inside out: fronts run the other way round.</summary>
    public readonly bool IsMirrored => Vector3.Dot(Vector3.Cross(X.AsVector3(), Y.AsVector3()), Z.AsVector3()) < 0;

    public static Placement Of(Transform transform)
    {
        var (position, q, scale) = (transform.Position, transform.Rotation, transform.Scale);
        var (x, y, z) = (q.X + q.X, q.Y + q.Y, q.Z + q.Z);
        var (xx, yy, zz, xy, xz, yz, wx, wy, wz) = (q.X * x, q.Y * y, q.Z * z, q.X * y, q.X * z, q.Y * z, q.W * x, q.W * y, q.W * z);
        return new()
        {
            X = new((1 - yy - zz) * scale.X, (xy - wz) * scale.Y, (xz + wy) * scale.Z, position.X),
            Y = new((xy + wz) * scale.X, (1 - xx - zz) * scale.Y, (yz - wx) * scale.Z, position.Y),
            Z = new((xz - wy) * scale.X, (yz + wx) * scale.Y, (1 - xx - yy) * scale.Z, position.Z),
        };
    }

    public static Placement Of(in Matrix4x4 m) => new() { X = new(m.M11, m.M21, m.M31, m.M41), Y = new(m.M12, m.M22, m.M32, m.M42), Z = new(m.M13, m.M23, m.M33, m.M43) };

    public readonly Vector3 Apply(Vector3 point)
    {
        var p = new Vector4(point, 1);
        return new(Vector4.Dot(X, p), Vector4.Dot(Y, p), Vector4.Dot(Z, p));
    }

    /// <summary>From the world into its own space.</summary>
    public readonly Vector3 Undo(Vector3 point)
    {
        var (x, y, z) = (new Vector3(X.X, Y.X, Z.X), new Vector3(X.Y, Y.Y, Z.Y), new Vector3(X.Z, Y.Z, Z.Z));
        point -= new Vector3(X.W, Y.W, Z.W);
        return new(Vector3.Dot(point, x) / x.LengthSquared(), Vector3.Dot(point, y) / y.LengthSquared(), Vector3.Dot(point, z) / z.LengthSquared());
    }

    /// <summary>How far a box of its own space reaches from its middle in a direction of the world.</summary>
    public readonly float Reach(Vector3 half, Vector3 direction) => Vector3.Dot(half, Vector3.Abs((X * direction.X + Y * direction.Y + Z * direction.Z).AsVector3()));

    /// <summary>Moves it along its own z.</summary>
    public void Advance(float by) => (X.W, Y.W, Z.W) = (X.W + X.Z * by, Y.W + Y.Z * by, Z.W + Z.Z * by);

    private static float Column(float x, float y, float z) => x * x + y * y + z * z;
}
