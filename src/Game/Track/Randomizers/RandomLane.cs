/*
 * Moves its object sideways to an allowed lane and keeps Y and Z; with no lane allowed it stays
 * put.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;
using MAVRO.Track.World;

namespace MAVRO.Track.Randomizers;

/// <summary>Stands in one of the lanes that are allowed.</summary>
public sealed class RandomLane : ChunkRandomizer
{
    [Authored] private bool _left = true;
    [Authored] private bool _middle = true;
    [Authored] private bool _right = true;

    public override void ApplyRandomizer(MavroRandom random)
    {
        var count = (_left ? 1 : 0) + (_middle ? 1 : 0) + (_right ? 1 : 0);
        if (count == 0) return;
        var drawn = random.Range(0, count);
        // Only allowed lanes count down. With left and right allowed and 1 drawn, left lowers it
        // to 0, the middle is passed over and right is taken.
        for (var lane = -1; lane <= 1; lane++)
            if (IsAllowed(lane) && drawn-- == 0) Transform.LocalPosition = Transform.LocalPosition with { X = lane * WorldConstants.CellWidth };
    }

    private bool IsAllowed(int lane) => lane < 0 ? _left : lane > 0 ? _right : _middle;
}
