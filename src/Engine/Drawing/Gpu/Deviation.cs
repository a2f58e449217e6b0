using System.Numerics;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Tells how far a point is from any number of planes, as the sum of the squared distances, without keeping the planes.</summary>
internal struct Deviation
{
    // In single precision the sum would drown in its own terms a hundred units from the origin.
    private double _xx, _yy, _zz, _xy, _xz, _yz, _x, _y, _z, _rest;

    /// <param name="normal">Of any length. None adds nothing.</param>
    /// <param name="weight">How much a unit of distance from this plane counts.</param>
    public void Add(Vector3 point, Vector3 normal, float weight = 1)
    {
        if (normal.LengthSquared() < 1e-12f) return;
        normal = Vector3.Normalize(normal) * weight;
        double x = normal.X, y = normal.Y, z = normal.Z, d = -(x * point.X + y * point.Y + z * point.Z);
        Add(new() { _xx = x * x, _yy = y * y, _zz = z * z, _xy = x * y, _xz = x * z, _yz = y * z, _x = x * d, _y = y * d, _z = z * d, _rest = d * d });
    }

    public void Add(in Deviation other)
    {
        _xx += other._xx;
        _yy += other._yy;
        _zz += other._zz;
        _xy += other._xy;
        _xz += other._xz;
        _yz += other._yz;
        _x += other._x;
        _y += other._y;
        _z += other._z;
        _rest += other._rest;
    }

    public readonly float At(Vector3 point)
    {
        double x = point.X, y = point.Y, z = point.Z;
        return (float)(x * (x * _xx + 2 * (y * _xy + z * _xz + _x)) + y * (y * _yy + 2 * (z * _yz + _y)) + z * (z * _zz + 2 * _z) + _rest);
    }
}
