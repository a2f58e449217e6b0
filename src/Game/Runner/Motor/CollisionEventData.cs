using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Motor;

public enum HorizontalImpactType { Unknown = -1, Left, CornerLeft, Frontal, CornerRight, Right }
public enum VerticalImpactType { Unknown = -1, Head, Center, Legs }

/// <summary>What the character ran into, and with what. A hit on the boundary of the track has neither block nor entity.</summary>
public readonly record struct CollisionEventData(Block? Block, EntityType? EntityType, HorizontalImpactType HorizontalImpact, VerticalImpactType VerticalImpact);
