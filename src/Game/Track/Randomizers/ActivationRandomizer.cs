using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Leaves its object out of some uses of a chunk.</summary>
public sealed class ActivationRandomizer : ChunkRandomizer
{
    [Authored] private float _activationProbability = 0.5f;

    public override void Initialize() => SceneObject.Active = false;
    public override void ApplyRandomizer(MavroRandom random) => SceneObject.Active = random.Value < _activationProbability;
}
