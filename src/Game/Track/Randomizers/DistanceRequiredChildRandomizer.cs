using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Shows something special, but never twice on a short stretch; something plain otherwise.</summary>
public sealed class DistanceRequiredChildRandomizer : ChunkRandomizer
{
    /// <summary>Where each special thing was shown last, by its name.</summary>
    private static readonly Dictionary<string, float> _lastShown = [];

    [Authored] private SceneObject _uniqueFiller;
    [Authored] private SceneObject _fallbackFiller;
    [Authored] private float _minimumDistance;

    /// <summary>Up to here a run waits for the first one.</summary>
    [Authored] private float _initialRandomizedDistance;
    private string _nameKey = "";

    /// <summary>Not when it is created: what chance has switched off until now is asked as well.</summary>
    public override void Initialize()
    {
        _nameKey = _uniqueFiller.Name;
        _lastShown.TryAdd(_nameKey, DrawStart());
    }

    public override void ApplyRandomizer(MavroRandom random)
    {
        var (z, last) = (Transform.Position.Z, _lastShown[_nameKey]);
        var isUnique = z >= last && z - last > _minimumDistance;
        if (isUnique) _lastShown[_nameKey] = z;
        else if (z < last) _lastShown[_nameKey] = DrawStart(); // a new run, or the world went back
        (_uniqueFiller.Active, _fallbackFiller.Active) = (isUnique, !isUnique);
    }

    private float DrawStart() => _initialRandomizedDistance * EngineRandomGen.Value;
}
