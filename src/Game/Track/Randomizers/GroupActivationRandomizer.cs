/*
 * Hides all groups, then shows the one that the weighted draw returns.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Shows one of several groups of objects.</summary>
public sealed class GroupActivationRandomizer : ChunkRandomizer
{
    [Authored] private Group[] _groups = [];

    public override void Initialize()
    {
        foreach (var group in _groups) group.Show(false);
    }

    public override void ApplyRandomizer(MavroRandom random)
    {
        var drawn = random.WeightedElement(_groups);
        // Groups are switched in order, so an object belongs in one group only: shared by the
        // first and second, it ends up hidden when the first is drawn.
        foreach (var group in _groups) group.Show(group == drawn);
    }

    [Authored]
    public sealed class Group : IWeightedElement
    {
        [Authored] public int Weight { get; private set; } = 1;
        [Authored] public SceneObject[] SceneObjects { get; private set; } = [];

        internal void Show(bool isShown)
        {
            foreach (var one in SceneObjects) one.Active = isShown;
        }
    }
}
