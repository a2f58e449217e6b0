using MAVRO.Base.Geometry;
using MAVRO.Track.Chunks;
using MAVRO.Track.Randomizers;
using MAVRO.Track.World;

namespace MAVRO.Track.Blocks;

/// <summary>A solid piece of a chunk, measured in cells: something to stand on, to run up or to crash into. Its collider is made when its chunk is.</summary>
public class Block : Component, IMirrorableCallback, ICellMirrorable
{
    [Authored] private Vector3i _size = new(3, 18, 4);

    /// <summary>Which of the theme's models it takes. Negative: any.</summary>
    [Authored] private int _visualVariant;
    [Authored] private BlockConfig? _config;
    [Authored] private BlockAssetType? _assetType;
    private bool _hasRevivePlacementOverride;
    private SideType _side;

    public Chunk? Parent { get; private set; }
    public Vector3i CellSize => _size;
    public int VisualVariant => _visualVariant;
    public BlockConfig? Config => _config;
    public BlockAssetType? AssetType => _assetType;
    public BlockColliderType ColliderType => _config?.ColliderType ?? BlockColliderType.Box;
    public bool GenerateThinCollider => _config is { GenerateThinCollider: true };
    public bool UseBlockModel => _config is { UseBlockModel: true };
    public bool IsClimbable => _config is { IsClimbable: true };
    public int MirrorCellWidth => _size.x;

    /// <summary>Keeps characters from leaving the track at a slot of its edge.</summary>
    public static Block MakeInvisibleBoundaryCollider(Chunk chunk, Vector3i offset, int depth, SideType side)
    {
        var made = new SceneObject("BoundaryBlock", chunk.SceneObject);
        var block = made.Add<Block>();
        (block._size, block._hasRevivePlacementOverride, block._side) = (new(6, 30, depth), true, side);
        var x = side == SideType.Left ? offset.x - 5 : offset.x;
        made.Transform.LocalPosition = WorldConstants.WorldFromCellPosition(new Vector3i(x, offset.y - 10, offset.z));
        block.Initialize(chunk);
        return block;
    }

    /// <summary>Called once, when the chunk is made.</summary>
    public void Initialize(Chunk? chunk)
    {
        Parent = chunk;
        new SceneObject("Collider", SceneObject).Add<BlockCollider>().Initialize(this);
    }

    public void Spawn() => SceneObject.Active = true;
    public void Despawn() => SceneObject.Active = false;

    /// <summary>Whoever comes back to life inside an edge stands beside it.</summary>
    public Vector3 GetRevivePosition(Vector3 position)
    {
        if (_hasRevivePlacementOverride) position.X = Transform.Position.X + WorldConstants.CellWidth * (_side == SideType.Right ? -1 : _size.x);
        return position;
    }

    public void MirrorCallback() => _side = _side == SideType.Left ? SideType.Right : SideType.Left;
}
