/*
 * Describes one hit as a value that the stumble code can copy and amend with a mark or an
 * animation. FromCollisionEventData sorts a collision into wall, entity or boundary, and IsHeadOn
 * is worked out from the two impacts.
 */
using MAVRO.Runner.Motor;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Stumble;

public enum DeathCauseType { Unknown, Wall, Entity, Boundary, NonCollision }

/// <summary>What made the character stumble or ended its run.</summary>
public record struct DeathCause(
    DeathCauseType Type, EntityType? EntityType, HorizontalImpactType HorizontalImpact, VerticalImpactType VerticalImpact, Block? Block, DeathAnimationSet? DeathAnimation = null)
{
    /// <summary>The character was stumbling already when this struck.</summary>
    public bool WasStumbling { get; set; }

    /// <summary>Met with the whole body, not only tripped over.</summary>
    public readonly bool IsHeadOn => HorizontalImpact == HorizontalImpactType.Frontal && VerticalImpact != VerticalImpactType.Legs;

    /// <summary>
    /// The order of the cases decides: a hit with a block is a wall even if it names an entity as
    /// well, and one with neither is the boundary. Type therefore tells which of the two references
    /// is set.
    /// </summary>
    public static DeathCause FromCollisionEventData(CollisionEventData hit) => hit switch
    {
        { Block: { } block } => new(DeathCauseType.Wall, null, hit.HorizontalImpact, hit.VerticalImpact, block),
        { EntityType: { } entityType } => new(DeathCauseType.Entity, entityType, hit.HorizontalImpact, hit.VerticalImpact, null),
        _ => new(DeathCauseType.Boundary, null, hit.HorizontalImpact, hit.VerticalImpact, null)
    };

    public override readonly string ToString() => Type == DeathCauseType.Entity
        ? $"[DeathCause: Entity ({EntityType?.Name ?? "NULL"})]"
        : $"[DeathCause: {Type} {HorizontalImpact} {VerticalImpact} {Block}]";
}
