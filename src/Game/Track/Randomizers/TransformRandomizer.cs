using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Stands and faces a little differently each time.</summary>
public sealed class TransformRandomizer : ChunkRandomizer
{
    /// <summary>At most this far, to either side.</summary>
    [Authored] private Vector3 _offsetJitter;

    /// <summary>In degrees.</summary>
    [Authored] private Vector3 _rotationJitter;
    private (Vector3 Position, Quaternion Rotation)? _initial;

    /// <summary>Scenery calls it before every use: only the first one finds the authored place.</summary>
    public override void Initialize() => _initial ??= (Transform.LocalPosition, Transform.LocalRotation);

    public override void ApplyRandomizer(MavroRandom random)
    {
        var (position, rotation) = _initial!.Value;
        Transform.LocalPosition = position + Jitter(_offsetJitter);
        Transform.LocalRotation = rotation * Rotation.FromAngles(Jitter(_rotationJitter));
    }

    private static Vector3 Jitter(Vector3 most) => most * new Vector3(Share(), Share(), Share());
    private static float Share() => EngineRandomGen.Value * 2 - 1;
}
