/*
 * Turns the slots of a chunk into streaks, first those of the left side, then those of the right.
 * Join walks one side once and either lengthens the current streak or closes it and opens the
 * next, as Continues decides. Nothing is sorted, so the slots have to be listed from near to far.
 */
using MAVRO.Base.Logging;
using MAVRO.Track.Blocks;
using MAVRO.Track.World;

namespace MAVRO.Track.Boundaries;

/// <summary>Joins the slots along each side of a chunk to streaks.</summary>
public static class BoundaryStreaks
{
    public static List<BoundarySlotStreak> Of(IReadOnlyList<ChunkBoundarySlot> slots)
    {
        var streaks = new List<BoundarySlotStreak>();
        foreach (var side in (SideType[])[SideType.Left, SideType.Right]) Join(slots.Where(slot => slot.Side == side), streaks);
        return streaks;
    }

    private static void Join(IEnumerable<ChunkBoundarySlot> slots, List<BoundarySlotStreak> streaks)
    {
        BoundarySlotStreak? current = null;
        foreach (var slot in slots)
        {
            // A piece shorter than one slot comes to 0 slots. The rest of this side is then given
            // up, the open streak with it; streaks closed before stay.
            if (current is { Constraint: { } constraint } && constraint.CellDepth / WorldConstants.ChunkBorderCellDepth == 0)
            {
                EngineLog.Error($"The constraint '{constraint.Name}' has an incompatible cell depth");
                return;
            }
            if (current != null && Continues(current, slot))
            {
                // With slots of 4 cells, a constraint 8 cells long takes 8 / 4 = 2 slots, whatever
                // the second one asks for.
                current.Length++;
                continue;
            }
            if (current != null) streaks.Add(current);
            current = new() { Side = slot.Side, StartOffset = slot.Offset, Constraint = slot.Constraint, Length = 1 };
        }
        if (current != null) streaks.Add(current);
    }

    /// <summary>A constrained streak takes in what follows until one piece fits; others go on as long as the slots lie in line.</summary>
    private static bool Continues(BoundarySlotStreak streak, ChunkBoundarySlot slot) => streak.Constraint is { } constraint
        ? streak.Length < constraint.CellDepth / WorldConstants.ChunkBorderCellDepth
        : slot.Constraint is null && (slot.Offset.x, slot.Offset.y) == (streak.StartOffset.x, streak.StartOffset.y);
}
