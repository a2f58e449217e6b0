namespace MAVRO.Track.Entities;

/// <summary>On which sides of a thing a hit near the edge counts as a corner, not as a wall.</summary>
[Flags]
public enum CollisionDirectionForEntity { None = 0, Left = 1, Right = 2, All = -1 }

/// <summary>Tells whoever runs into a collider what it belongs to.</summary>
public interface IEntityProvider
{
    EntityType? EntityType { get; }
    CollisionDirectionForEntity CollisionDirections { get; }
}
