/*
 * Hides the children, then shows at most one of those listed, chosen by weight if the activation
 * chance is met.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Randomizers;

/// <summary>Shows one of some children, some more often than others.</summary>
public sealed class WeightedChildRandomizer : ChunkRandomizer
{
    [Authored] private float _activationProbability = 1;
    [Authored] private List<WeightedChild> _children = [];

    public override void Initialize() => HideChildren();

    public override void ApplyRandomizer(MavroRandom random)
    {
        // The choice from the last use must go dark before a new one is shown.
        foreach (var child in _children) child.SceneObject.Active = false;
        // An empty list or a failed chance ends the test before the weighted draw.
        if (_children.Count > 0 && random.Value <= _activationProbability && random.WeightedElement(_children) is { } drawn) drawn.SceneObject.Active = true;
    }
}

[Authored]
public sealed class WeightedChild : IWeightedElement
{
    [Authored] public SceneObject SceneObject { get; private set; } = null!;
    [Authored] public int Weight { get; private set; } = 1;
}
