namespace MAVRO.Base.Geometry;

/// <summary>A point of a path.</summary>
public sealed class Waypoint(Vector3 p, float t)
{
    /// <summary>Where it is.</summary>
    public Vector3 p = p;

    /// <summary>How far along the path, in whatever the path is measured in.</summary>
    public float t = t;

    public Waypoint() : this(Vector3.Zero, 0) { }

    public void CopyFrom(Waypoint w) => (p, t) = (w.p, w.t);
}
