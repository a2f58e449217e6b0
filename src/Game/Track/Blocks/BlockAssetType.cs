using MAVRO.Base.Geometry;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Blocks;

/// <summary>Models that fit blocks of this size and form.</summary>
public sealed class BlockAssetType : ThemedAssetType
{
    [Authored] public Vector3i Size { get; private set; }
    [Authored] public BlockColliderType ColliderType { get; private set; }
    [Authored] public BlockConfig? Config { get; private set; }
}
