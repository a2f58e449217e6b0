namespace MAVRO.Track.Blocks;

public enum BlockColliderType { Box, Ramp, ReverseRamp }

/// <summary>What kind of solid a block is, and what it does to who runs on it.</summary>
public sealed class BlockConfig : DataAsset
{
    /// <summary>Below 0 it divides: -2 is half the speed.</summary>
    [Authored] private float _speedModifier = 1;
    [Authored] private int _changeLaneSpeedModifier = 1;

    [Authored] public BlockColliderType ColliderType { get; private set; }

    /// <summary>Solid only at the top, one cell high.</summary>
    [Authored] public bool GenerateThinCollider { get; private set; }
    [Authored] public bool IsClimbable { get; private set; }
    [Authored] public bool UseBlockModel { get; private set; }
    [Authored] public bool ShouldClearOnRevive { get; private set; }

    public float SpeedModifier => _speedModifier >= 0 ? _speedModifier : 1 / -_speedModifier;

    /// <summary>0 forbids lane changes.</summary>
    public float LaneChangeSpeedModifier => _changeLaneSpeedModifier >= 0 ? _changeLaneSpeedModifier : 1f / -_changeLaneSpeedModifier;
}
