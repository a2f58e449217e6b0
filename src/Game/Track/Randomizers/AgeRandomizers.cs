using MAVRO.App;
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Shows its children to players of a safe age only.</summary>
public sealed class NonCoppaOnlyChildRandomizer : ChunkRandomizer
{
    private SceneObject[] _children = [];

    public override void Initialize() => _children = HideChildren();

    public override void ApplyRandomizer(MavroRandom random)
    {
        foreach (var child in _children) child.Active = AppManagers.DataProtection.IsOfSafeAge;
    }
}

/// <summary>Shows one thing to players of a safe age, and another to the younger ones.</summary>
public sealed class CoppaObjectSwitcher : ChunkRandomizer
{
    [Authored] private SceneObject? _aboveAge;
    [Authored] private SceneObject? _underAge;

    public override void ApplyRandomizer(MavroRandom random)
    {
        var isSafeAge = AppManagers.DataProtection.IsOfSafeAge;
        if (_aboveAge != null) _aboveAge.Active = isSafeAge;
        if (_underAge != null) _underAge.Active = !isSafeAge;
    }
}
