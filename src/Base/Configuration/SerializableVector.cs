/*
 * Holds vectors as plain named numbers for settings files: a, b, c, d stand for X, Y, Z, W in that
 * order, and only the three-part class converts back to a vector.
 */
namespace MAVRO.Base.Configuration;

/// <summary>A vector in a settings file.</summary>
public sealed class SerializableVector3
{
    public float a, b, c;

    public Vector3 AsVector3 => new(a, b, c);

    public static implicit operator SerializableVector3(Vector3 vector) => new() { a = vector.X, b = vector.Y, c = vector.Z };
}

/// <inheritdoc cref="SerializableVector3"/>
public sealed class SerializableVector4
{
    public float a, b, c, d;

    public static implicit operator SerializableVector4(Vector4 vector) => new() { a = vector.X, b = vector.Y, c = vector.Z, d = vector.W };
}
