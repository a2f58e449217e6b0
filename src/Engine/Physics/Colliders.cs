using System.Numerics;

namespace MAVRO.Engine.Physics;

public sealed class BoxCollider : Collider
{
    [Authored] public Vector3 Size { get; set { field = value; Reshape(); } } = Vector3.One;

    private protected override Volume Measure(Transform transform) => new(transform.ToWorld(Center), Vector3.Abs(Size * transform.Scale) / 2, transform.Rotation);
}

public sealed class SphereCollider : Collider
{
    [Authored] public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    private protected override Volume Measure(Transform transform)
    {
        var scale = Vector3.Abs(transform.Scale);
        return new(transform.ToWorld(Center), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 0);
    }
}

/// <summary>Always upright, whichever way its object is turned.</summary>
public sealed class CapsuleCollider : Collider
{
    [Authored] public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    /// <summary>From end to end.</summary>
    [Authored] public float Height { get; set { field = value; Reshape(); } } = 2;

    private protected override Volume Measure(Transform transform)
    {
        var scale = Vector3.Abs(transform.Scale);
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        return new(transform.ToWorld(Center), radius, MathF.Max(0, Height * scale.Y - 2 * radius));
    }
}
