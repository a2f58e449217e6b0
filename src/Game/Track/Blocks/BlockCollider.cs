using MAVRO.Engine.Physics;
using MAVRO.Track.World;

namespace MAVRO.Track.Blocks;

/// <summary>The solid of a block, on an object of its own.</summary>
public sealed class BlockCollider : Component
{
    public const float KThinColliderHeight = WorldConstants.CellHeight;

    /// <summary>Ramps are known by it.</summary>
    public const string RampTag = "Ramp";

    public BoxCollider? boxCollider { get; private set; }
    public Block? Block { get; private set; }

    /// <summary>The height of its far upper edge in the world.</summary>
    public float FrontalTopEdgeY => boxCollider == null ? 0 : boxCollider.Transform.ToWorld(boxCollider.Center + boxCollider.Size / 2).Y;

    public float DistanceToTopEdge(float worldY) => FrontalTopEdgeY - worldY;

    public void Initialize(Block block)
    {
        Block = block;
        Transform.LocalPosition = Vector3.Zero;
        SceneObject.Layer = Layers.Environment;
        boxCollider = SceneObject.Add<BoxCollider>();
        if (block.ColliderType == BlockColliderType.Box) MakeBox(block);
        else MakeRamp(block, isReverse: block.ColliderType == BlockColliderType.ReverseRamp);
    }

    private void MakeBox(Block block)
    {
        var (center, size) = WorldConstants.GetBlockLocalBounds(block.CellSize);
        if (block.GenerateThinCollider) (center.Y, size.Y) = (size.Y - KThinColliderHeight / 2, KThinColliderHeight);
        (boxCollider!.Center, boxCollider.Size) = (center, size);
    }

    /// <summary>A box turned so that its top leads from the near lower to the far upper edge, or down from the near upper one.</summary>
    private void MakeRamp(Block block, bool isReverse)
    {
        var size = WorldConstants.WorldFromCellPosition(block.CellSize);
        var length = MathF.Sqrt(size.Y * size.Y + size.Z * size.Z);
        var angle = float.RadiansToDegrees(MathF.Atan2(size.Y, size.Z));
        var thickness = block.GenerateThinCollider ? KThinColliderHeight : size.Y;
        if (isReverse) Transform.LocalPosition = new(0, size.Y, 0);
        Transform.LocalAngles = new(isReverse ? angle : -angle, 0, 0);
        (boxCollider!.Center, boxCollider.Size) = (new(size.X / 2 - WorldConstants.CellWidth / 2, -thickness / 2, length / 2), new(size.X, thickness, length));
        SceneObject.Tag = RampTag;
    }
}
