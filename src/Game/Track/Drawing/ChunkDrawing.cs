/*
 * Builds the content nodes of a chunk from its text drawing. Expand splits the text into lines,
 * checks that they are equally long, and keeps one array of heights per lane. AddThings turns each
 * line into placed copies and raises those heights, so the order of the lines matters. The result
 * also holds the ground pieces, the chunk's components and its boundary slots, followed by the
 * remaining children of the source node.
 */
using MAVRO.Engine.Authoring;
using MAVRO.Track.World;

namespace MAVRO.Track.Drawing;

/// <summary>
/// Turns a chunk drawn from above, running direction to the right, into objects. A sign is a cell.
/// A lane may have several lines: each stands on the roofs and ramps of the lines before it. What follows the cells is a remark.
/// </summary>
public sealed class ChunkDrawing(ContentLibrary content)
{
    private const int GroundCells = 16, SlotCells = WorldConstants.ChunkBorderCellDepth;
    private static readonly string[] _lanes = ["left", "mid", "right"];

    public ContentNode Expand(ContentNode chunk)
    {
        var drawing = chunk.Children.Find(child => child.Name == "Lanes") ?? throw chunk.Mistake("a Chunk needs its drawing: <Lanes>...</Lanes>");
        // Numbers the lines before empty ones are dropped, so that a mistake names the right line.
        var rows = drawing.Text.Split('\n')
            .Select((text, i) => (Words: text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Line: drawing.Line + i))
            .Where(row => row.Words.Length > 0).ToList();
        // The longest line sets the length, and the loop below rejects lines that differ from it.
        var depth = rows.Max(row => row.Words.ElementAtOrDefault(1)?.Length ?? 0);
        if (depth == 0 || depth % GroundCells != 0) throw drawing.Mistake($"a chunk is a multiple of {GroundCells} cells long, not {depth}");

        var things = new ContentNode("Object", chunk.File, drawing.Line).With("Name", "Lanes");
        things.Children.Add(new ContentNode("MirrorRandomizer", chunk.File, chunk.Line).With("MirrorProbability", chunk["Mirror"] ?? "0.5"));
        // One height more than there are cells, since a roof also writes the edge behind its last
        // cell.
        var ground = _lanes.ToDictionary(lane => lane, _ => new float[depth + 1]);
        foreach (var (words, line) in rows)
        {
            if (words is not [var lane, var cells, ..] || cells.Length != depth)
                throw new Mistake($"a line is a lane and its {depth} cells, like: left {new string('.', depth)}", chunk.File, line);
            if (!ground.TryGetValue(lane, out var heights)) throw new Mistake($"there is no lane '{lane}': write left, mid or right", chunk.File, line);
            // Turns left, mid and right into -1, 0 and 1.
            AddThings(things, Array.IndexOf(_lanes, lane) - 1, cells, heights, line);
        }

        var made = new ContentNode("Object", chunk.File, chunk.Line);
        made.Children.Add(new ContentNode("VantorChunk", chunk.File, chunk.Line)
            .With("ChunkBlockRenderer", "#").With("TrackHandler", "#").With("Tracks", Grounds(depth)).Holding(InfoOf(chunk, depth)));
        made.Children.Add(new("ChunkBlockRenderer", chunk.File, chunk.Line));
        made.Children.Add(new ContentNode("ChunkTrackHandler", chunk.File, chunk.Line).With("TrackControllers", Grounds(depth)));
        for (var z = 0; z < depth; z += GroundCells)
            made.Children.Add(new ContentNode("Copy", chunk.File, chunk.Line)
                .With("Of", "track/ground").With("Name", $"Ground{z / GroundCells}").With("Position", Place(0, 0, z)));
        made.Children.Add(things);
        made.Children.AddRange(chunk.Children.Where(child => child != drawing));
        return made;
    }

    /// <summary>
    /// Must match the names given to the ground copies: 32 cells give "#Ground0, #Ground1".
    /// </summary>
    private static string Grounds(int depth) => string.Join(", ", Enumerable.Range(0, depth / GroundCells).Select(i => $"#Ground{i}"));

    /// <summary>
    /// Only the last value is in cells; x and y are already world units. Invariant formatting keeps
    /// the decimal point under every culture.
    /// </summary>
    private static string Place(float x, float y, float cell) => FormattableString.Invariant($"{x} {y} {cell * WorldConstants.CellDepth}");

    /// <summary>Scenery may stand along all of it, on both sides.</summary>
    private static ContentNode InfoOf(ContentNode chunk, int depth)
    {
        var slots = new ContentNode("BoundarySlots", chunk.File, chunk.Line);
        foreach (var side in (string[])["Left", "Right"])
            for (var z = 0; z < depth; z += SlotCells)
                slots.Children.Add(new ContentNode("ChunkBoundarySlot", chunk.File, chunk.Line).With("Side", side).With("Offset", $"0 0 {z}"));
        return new ContentNode("Info", chunk.File, chunk.Line).With("ExitAnchorOffset", $"0 0 {depth}").Holding(slots);
    }

    private void AddThings(ContentNode into, int lane, string cells, float[] heights, int line)
    {
        // A copy, so that things on one line don't stand on each other. A roof over cells 0 to 3
        // also raises edge 4, but its neighbour at cell 4 still starts from the old height.
        var below = heights.ToArray();
        for (int z = 0, length; z < cells.Length; z += length)
        {
            length = 1;
            if (cells[z] == '.') continue;
            var sign = Array.Find(content.Get<ChunkLegend>("track/legend").Signs, sign => sign.As == cells[z])
                ?? throw new Mistake($"the legend has no '{cells[z]}': see track/legend.xml", into.File, line);
            // Counts equal signs from here on. With Cells at 3, six signs make two things, while
            // four fail at the second, which has only one left.
            var drawn = cells[z..].TakeWhile(cell => cell == sign.As).Count();
            if (drawn < sign.Cells) throw new Mistake($"{sign.Of} is {sign.Cells} cells long, but only {drawn} are drawn", into.File, line);
            length = sign.Cells == 0 ? drawn : sign.Cells;
            // A thing of 3 cells drawn at cell 4 stands at 5.5 if Middle is set, otherwise at 4.
            var at = Place(lane * WorldConstants.CellWidth, below[z] + sign.Lift, sign.Middle ? z + length / 2f : z);
            into.Children.Add(new ContentNode("Copy", into.File, line).With("Of", sign.Of).With("Position", at));
            // A ramp with a roof of 3 over 4 cells gives 0, 0.75, 1.5, 2.25 and 3 above what lies
            // below it; a flat roof gives 3 throughout.
            for (var i = 0; sign.Roof > 0 && i <= length; i++) heights[z + i] = below[z] + (sign.Ramp ? sign.Roof * i / length : sign.Roof);
        }
    }
}
