using System.Numerics;

namespace MAVRO.Engine.UI;

/// <summary>An upright rectangle between its lower left and its upper right corner.</summary>
public readonly record struct Area(Vector2 Min, Vector2 Max)
{
    public static Area Everywhere => new(new(float.MinValue), new(float.MaxValue));

    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;
    public float Width => Max.X - Min.X;
    public float Height => Max.Y - Min.Y;
    public bool IsEmpty => Max.X <= Min.X || Max.Y <= Min.Y;

    public static Area OfSize(Vector2 corner, Vector2 size) => new(corner, corner + size);

    public static Area operator /(Area area, float by) => new(area.Min / by, area.Max / by);

    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    /// <summary>The part that lies in both; empty if there is none.</summary>
    public Area Cut(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The smallest one around both.</summary>
    public Area Join(Area other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>Moves the edges inwards: left, bottom, right, top.</summary>
    public Area Inset(Vector4 by) => new(Min + new Vector2(by.X, by.Y), Max - new Vector2(by.Z, by.W));
}
