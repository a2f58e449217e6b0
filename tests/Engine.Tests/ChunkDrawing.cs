namespace MAVRO.Engine.Tests;

/// <summary>What each sign of a chunk's drawing stands for.</summary>
public sealed class ChunkLegend : DataAsset { [Authored] public Sign[] Signs { get; private set; } = []; }

[Authored] public sealed class Sign { public string As = "", Of = ""; public int Cells = 1; }

/// <summary>Turns a chunk drawn from above, running direction to the right, into objects. A sign is a cell. A lane may have several lines, "left+2" lies two cells up, and what follows the cells is a remark.</summary>
public sealed class ChunkDrawing(ContentLibrary content)
{
    public ContentNode Expand(ContentNode chunk)
    {
        var drawing = chunk.Children.Find(child => child.Name == "Lanes") ?? throw chunk.Mistake("a Chunk needs its drawing: <Lanes>...</Lanes>");
        var rows = drawing.Text.Split('\n')
            .Select((text, i) => (Words: text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Line: drawing.Line + i))
            .Where(row => row.Words.Length > 0)
            .ToList();
        var depth = rows.Max(row => row.Words.ElementAtOrDefault(1)?.Length ?? 0);
        var slots = Node("BoundarySlots", drawing.Line, []);
        var mirror = Node("MirrorRandomizer", chunk.Line, [], ("MirrorProbability", chunk["Mirror"] ?? "0.5"));
        var lanes = Node("Object", drawing.Line, [mirror], ("Name", "Lanes"));
        foreach (var (words, line) in rows)
        {
            if (words is not [var lane, var cells, ..] || cells.Length != depth)
                throw new Mistake($"a line is a lane and its {depth} cells, like: left {new string('.', depth)}", chunk.File, line);
            if (lane == "edge") AddSlots(cells, line, words == rows[0].Words ? "Left" : "Right");
            else AddThings(lane.Split('+'), cells, line);
        }
        var info = Node("Info", chunk.Line, [slots], ("ExitAnchorOffset", $"0 0 {depth}"));
        return Node("Object", chunk.Line, [Node("VantorChunk", chunk.Line, [info]), lanes, .. chunk.Children.Where(child => child != drawing)]);

        ContentNode Node(string name, int line, List<ContentNode> children, params (string Name, string Text)[] fields)
        {
            var node = new ContentNode(name, chunk.File, line);
            node.Fields.AddRange(fields.Select(field => (field.Name, field.Text, line)));
            node.Children.AddRange(children);
            return node;
        }

        void AddSlots(string cells, int line, string side)
        {
            for (var z = 0; z < depth; z += 4)
            {
                if (cells[z] == '_') continue;
                var constraint = cells[z].ToString().Trim('-');
                slots.Children.Add(Node("BoundarySlot", line, [], ("Side", side), ("Offset", $"0 0 {z}"), ("Constraint", constraint)));
            }
        }

        void AddThings(string[] lane, string cells, int line)
        {
            var x = Array.IndexOf(["left", "mid", "right"], lane[0]) - 1;
            var y = lane is [_, var up] ? int.Parse(up) : 0;
            if (x < -1) throw new Mistake($"there is no lane '{lane[0]}': write left, mid, right or edge", chunk.File, line);
            for (var z = 0; z < depth; z++)
            {
                if (cells[z] == '.') continue;
                var sign = content.Get<ChunkLegend>("track/legend").Signs.FirstOrDefault(s => s.As[0] == cells[z])
                    ?? throw new Mistake($"the legend has no '{cells[z]}': see track/legend.xml", chunk.File, line);
                var drawn = cells[z..].TakeWhile(cell => cell == sign.As[0]).Count();
                if (drawn < sign.Cells) throw new Mistake($"{sign.Of} is {sign.Cells} cells long, but only {drawn} are drawn", chunk.File, line);
                var position = FormattableString.Invariant($"{x * 20} {y * 14} {z * 11.25}");
                lanes.Children.Add(Node("Copy", line, [], ("Of", sign.Of), ("Position", position)));
                z += sign.Cells - 1;
            }
        }
    }
}
