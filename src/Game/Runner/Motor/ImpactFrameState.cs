/*
 * Carries what one move ran into to the states, which receive it read-only in OnCollision and
 * OnAfterMovement. The details fall into three groups, frontal, side and bottom, and each group
 * has a flag that says whether its details mean anything. Blocks, entities and their types may be
 * null even where the flag is set. ToString writes the same groups out as text and leaves out
 * those without a hit.
 */
using System.Text;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Motor;

/// <summary>
/// Middle is the zero value, so a frame without a frontal hit reads Middle too: test Frontal first.
/// </summary>
public enum FrontalImpactOffset { Middle, LeftCorner, RightCorner }
public enum SideImpactDepth { Middle, FrontCorner, BackCorner }

/// <summary>What one move ran into, sorted by where it met the body.</summary>
public struct ImpactFrameState
{
    public Vector3 ImpactVelocity;

    public bool Frontal;
    public Block? FrontalBlock;
    public IEntityProvider? FrontalEntity;
    public EntityType? FrontalEntityType;
    public FrontalImpactOffset FrontalOffset;

    /// <summary>Low enough to step onto.</summary>
    public bool LowerFrontal;

    /// <summary>Where the feet go then.</summary>
    public float LowerFrontalTargetRootY;
    public EntityType? LowerFrontalEntityType;
    public bool UpperFrontal;

    /// <summary>The low side of a ramp: it lifts.</summary>
    public bool LowerSide;
    public bool Left;
    public bool Right;
    public float SideImpactY;
    public Block? SideBlock;
    public IEntityProvider? SideEntity;
    public EntityType? SideEntityType;
    public SideImpactDepth SideDepth;

    /// <summary>It stands on something.</summary>
    public bool Bottom;
    public Block? BottomBlock;
    public EntityType? BottomEntityType;

    /// <summary>
    /// Worked out from the two flags, so it can't disagree with them. They don't exclude each
    /// other: ToString asks for each on its own.
    /// </summary>
    public readonly bool Side => Left || Right;

    public override readonly string ToString()
    {
        var text = new StringBuilder("Impact velocity:").AppendLine().AppendLine($"{ImpactVelocity}");
        if (Frontal)
        {
            text.AppendLine("Frontal impact");
            Describe(text, "Frontal block: ", FrontalBlock, FrontalEntity, FrontalEntityType).AppendLine($"ImpactOffset: {FrontalOffset}");
        }
        if (Side)
        {
            text.AppendLine().AppendLine("Side impact");
            if (Left) text.AppendLine("Left");
            if (Right) text.AppendLine("Right");
            text.AppendLine($"Side impact y:{SideImpactY}");
            Describe(text, "Side block: ", SideBlock, SideEntity, SideEntityType).AppendLine($"SideDepth: {SideDepth}");
        }
        if (Bottom)
        {
            text.AppendLine().AppendLine("Bottom impact");
            text.AppendLine($"Bottom block: {BottomBlock?.Name ?? "null"}").AppendLine($"EntityType: {BottomEntityType?.Name ?? "null"}");
        }
        return text.ToString();
    }

    /// <summary>
    /// Hands back the builder it was given, so that the caller can add its offset or depth line to
    /// the same chain.
    /// </summary>
    private static StringBuilder Describe(StringBuilder text, string title, Block? block, IEntityProvider? entity, EntityType? entityType) => text
        .AppendLine($"{title}{block?.Name ?? "null"}")
        .AppendLine($"Entity: {entity?.GetType().Name ?? "null"}")
        .AppendLine($"EntityType: {entityType?.Name ?? "null"}");
}
