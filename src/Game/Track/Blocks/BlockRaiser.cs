/*
 * Moves a block up to the local height it had at creation, each time the component is enabled;
 * OnCreated has to read that height before Raise starts writing over it.
 */
using MAVRO.Base.Clocks;
using MAVRO.Track.World;

namespace MAVRO.Track.Blocks;

/// <summary>Lets a block rise out of the ground when it appears.</summary>
public sealed class BlockRaiser : Component
{
    [Authored] private float _raiseDuration = 0.3f;
    private Block _block = null!;
    private float _targetY;

    private float Height { set => Transform.LocalPosition = Transform.LocalPosition with { Y = value }; }

    protected override void OnCreated() => (_block, _targetY) = (SceneObject.Get<Block>()!, Transform.LocalPosition.Y);
    protected override void OnEnabled() => Run(Raise());
    /// <summary>
    /// A rise that was cut short must not leave the block sunk.
    /// </summary>
    protected override void OnDisabled() => Height = _targetY;

    private IEnumerator<Wait> Raise()
    {
        // A block two cells high starts two cell heights lower.
        var start = _targetY - WorldConstants.CellHeight * _block.CellSize.y;
        for (var time = 0f; time < _raiseDuration; time += VantorTime.deltaTime)
        {
            Height = float.Lerp(start, _targetY, time / _raiseDuration);
            yield return Wait.NextFrame;
        }
        // The loop ends before the ratio is sure to reach 1, so the exact height is set here. A
        // duration of 0 comes straight to this line.
        Height = _targetY;
    }
}
