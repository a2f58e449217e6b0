/*
 * Keeps the list of children from Initialize, then lets two draws decide whether one shows and
 * which.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Shows one of its children, or none.</summary>
public sealed class RandomChildRandomizer : ChunkRandomizer
{
    [Authored] private float _activationProbability = 1;
    private SceneObject[] _children = [];

    public override void Initialize() => _children = HideChildren();

    public override void ApplyRandomizer(MavroRandom random)
    {
        if (_children.Length == 0) return;
        var isShown = random.Value <= _activationProbability;
        // Drawn even if nothing will show, so both outcomes ask random for the same numbers.
        var drawn = random.Range(0, _children.Length);
        for (var i = 0; i < _children.Length; i++) _children[i].Active = isShown && i == drawn;
    }
}
