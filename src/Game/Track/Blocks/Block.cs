using MAVRO.Foundation.Geometry;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Blocks;

/// <summary>A solid piece of the track, so many cells large. It makes its own collider.</summary>
public class Block : Component
{
    [Authored] private Vector3i _size = new(3, 18, 4);
    [Authored] private BlockConfig? _config;

    public Chunk? Parent { get; private set; }
    public Vector3i CellSize => _size;
    public BlockConfig? Config => _config;
    public BlockColliderType ColliderType => _config?.ColliderType ?? BlockColliderType.Box;
    public bool GenerateThinCollider => _config is { GenerateThinCollider: true };
    public bool UseBlockModel => _config is { UseBlockModel: true };
    public bool IsClimbable => _config is { IsClimbable: true };

    /// <summary>Called once, when the chunk is made.</summary>
    public void Initialize(Chunk? chunk)
    {
        Parent = chunk;
        new SceneObject("Collider", SceneObject).Add<BlockCollider>().Initialize(this);
    }

    public void Spawn() => SceneObject.Active = true;
    public void Despawn() => SceneObject.Active = false;
}
