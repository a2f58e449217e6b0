using System.Numerics;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>
/// Takes triangles out of a mesh where they are missed least: a place moves onto a neighbour, and the triangles between them are gone.
/// Corners at one position share a place, named by the first of them; a slot is one of the three ends of a triangle.
/// </summary>
internal sealed class MeshThinner
{
    private const int None = -1, Sweeps = 4;

    /// <summary>The world bends at corners only: an edge that grew longer would cut through what lies on it.</summary>
    private const float LongestEdge = 24;

    /// <summary>From this difference on, two triangles that meet draw a line.</summary>
    private const float Contrast = 0.25f;

    /// <summary>A soft change of colour that shifts is this much of an outline that does.</summary>
    private const float ShadeWeight = 0.7f;

    /// <summary>Two surfaces nearer than this take turns in the distance.</summary>
    private const float Relief = 0.03f;

    private readonly Mesh _mesh;
    private readonly int[] _placeOf, _cornerIn, _firstSlot, _nextSlot;
    private readonly Deviation[] _deviations;
    private readonly (int To, float Cost)?[] _moves;
    private readonly bool[] _isGone;

    /// <summary>Where the surface ends. There a panel or a lamp meets what it stands out from.</summary>
    private readonly bool[] _isRim;

    public MeshThinner(Mesh mesh)
    {
        var corners = mesh.Positions.Length;
        (_mesh, _cornerIn) = (mesh, [.. mesh.Triangles.SelectMany(part => part)]);
        _placeOf = new int[corners];
        _firstSlot = new int[corners];
        _deviations = new Deviation[corners];
        _moves = new (int, float)?[corners];
        _nextSlot = new int[_cornerIn.Length];
        _isGone = new bool[_cornerIn.Length / 3];
        _isRim = new bool[corners];
        Triangles = _cornerIn.Length / 3;

        var places = new Dictionary<Vector3, int>(corners);
        for (var i = 0; i < corners; i++) _placeOf[i] = places.TryAdd(mesh.Positions[i], i) ? i : places[mesh.Positions[i]];
        Array.Fill(_firstSlot, None);
        for (var slot = 0; slot < _cornerIn.Length; slot++) Link(slot);
        for (var slot = 0; slot < _cornerIn.Length; slot++) Anchor(slot);
    }

    /// <summary>How many are left.</summary>
    public int Triangles { get; private set; }

    /// <summary>Goes on until any more would put a surface or a line further off than this, in units.</summary>
    public MeshThinner Thin(float tolerance)
    {
        for (var sweep = 1; sweep <= Sweeps; sweep++) // the cheap moves first
        {
            var limit = tolerance * Math.Min(0.25f + 0.25f * sweep, 1);
            for (var place = 0; place < _moves.Length; place++)
                if (_firstSlot[place] != None && (_moves[place] ??= BestMove(place)) is var (to, cost) && cost <= limit * limit) Move(place, to);
        }
        return this;
    }

    /// <summary>What is left, without other forms.</summary>
    public Mesh ToMesh()
    {
        var (kept, numbers, parts, slot) = (new List<int>(), new int[_placeOf.Length], new int[_mesh.Triangles.Length][], 0);
        Array.Fill(numbers, None);
        for (var part = 0; part < parts.Length; part++)
        {
            var left = new List<int>(Triangles * 3);
            for (var end = slot + _mesh.Triangles[part].Length; slot < end; slot++)
                if (!_isGone[slot / 3]) left.Add(NumberOf(_cornerIn[slot]));
            parts[part] = [.. left];
        }
        var places = kept.ConvertAll(corner => _placeOf[corner]);
        return new()
        {
            Name = _mesh.Name,
            Positions = Pick(_mesh.Positions, places),
            Normals = Pick(_mesh.Normals, kept),
            Uvs = Pick(_mesh.Uvs, kept),
            Colors = Pick(_mesh.Colors, kept),
            Skin = _mesh.Skin is { } skin ? skin with { Bones = Pick(skin.Bones, places, 4), Weights = Pick(skin.Weights, places, 4) } : null,
            Triangles = parts,
            Bounds = _mesh.Bounds,
        };

        int NumberOf(int corner)
        {
            if (numbers[corner] != None) return numbers[corner];
            kept.Add(corner);
            return numbers[corner] = kept.Count - 1;
        }
    }

    private static T[] Pick<T>(T[] all, List<int> corners, int each = 1)
    {
        var picked = new T[all.Length == 0 ? 0 : corners.Count * each];
        for (var i = 0; i < picked.Length; i++) picked[i] = all[corners[i / each] * each + i % each];
        return picked;
    }

    /// <summary>The next end of the same triangle.</summary>
    private static int After(int slot) => slot % 3 == 2 ? slot - 2 : slot + 1;
    private static int Before(int slot) => slot % 3 == 0 ? slot + 2 : slot - 1;

    private int PlaceIn(int slot) => _placeOf[_cornerIn[slot]];
    private Vector3 PointIn(int slot) => _mesh.Positions[PlaceIn(slot)];

    /// <summary>The end of a slot's triangle that is at a place.</summary>
    private int EndAt(int place, int slot) => PlaceIn(After(slot)) == place ? After(slot) : PlaceIn(Before(slot)) == place ? Before(slot) : None;

    private void Link(int slot) => (_nextSlot[slot], _firstSlot[PlaceIn(slot)]) = (_firstSlot[PlaceIn(slot)], slot);

    /// <summary>The first slot from this one on, among those of its place, whose triangle is still there.</summary>
    private int Living(int slot)
    {
        while (slot != None && _isGone[slot / 3]) slot = _nextSlot[slot];
        return slot;
    }

    /// <summary>Ties a place to the plane of its triangle, to the line of equal shade that runs through it, and to the edge that leaves it where that can be seen.</summary>
    private void Anchor(int slot)
    {
        var point = PointIn(slot);
        var (edge, otherEdge) = (PointIn(After(slot)) - point, PointIn(Before(slot)) - point);
        var (change, otherChange) = (Difference(_cornerIn[slot], _cornerIn[After(slot)]), Difference(_cornerIn[slot], _cornerIn[Before(slot)]));
        var normal = Vector3.Cross(edge, otherEdge);
        ref var deviation = ref _deviations[PlaceIn(slot)];
        deviation.Add(point, normal);
        deviation.Add(point, Vector3.Cross(edge * otherChange - otherEdge * change, normal), Math.Max(change, otherChange) * ShadeWeight);
        if (!IsLine(slot, out var isRim)) return;
        if (isRim) _isRim[PlaceIn(slot)] = _isRim[PlaceIn(After(slot))] = true;
        deviation.Add(point, Vector3.Cross(edge, normal));
        _deviations[PlaceIn(After(slot))].Add(point, Vector3.Cross(edge, normal));
    }

    /// <summary>Whether the surface ends at the edge that leaves a slot, or goes on in another colour.</summary>
    private bool IsLine(int slot, out bool isRim)
    {
        isRim = true;
        for (var other = _firstSlot[PlaceIn(slot)]; other != None; other = _nextSlot[other])
        {
            if (PlaceIn(Before(other)) != PlaceIn(After(slot))) continue;
            isRim = false;
            if (Difference(_cornerIn[slot], _cornerIn[other]) < Contrast) return false;
        }
        return true;
    }

    /// <summary>How unlike two corners are, about 1 for wholly. Of what has bones only the outline is kept, so there it is how they move.</summary>
    private float Difference(int a, int b)
    {
        if (_mesh.Skin is { } skin) return 1 - skin.Shared(a, b);
        var (colors, uvs) = (_mesh.Colors, _mesh.Uvs);
        var shade = colors.Length == 0 ? 0 : Difference(colors[a], colors[b]);
        var paint = uvs.Length == 0 ? 0 : Vector2.Dot(Vector2.Abs(uvs[a] - uvs[b]), new(8, 1.5f)); // colours lie side by side, their shades above each other
        return Math.Min(shade / 255f + paint, 1);
    }

    private static int Difference(Color32 a, Color32 b) =>
        Math.Max(Math.Max(Math.Abs(a.R - b.R), Math.Abs(a.G - b.G)), Math.Max(Math.Abs(a.B - b.B), Math.Abs(a.A - b.A)));

    private (int To, float Cost) BestMove(int place)
    {
        var best = (To: None, Cost: float.MaxValue);
        for (var slot = Living(_firstSlot[place]); slot != None; slot = Living(_nextSlot[slot]))
        {
            var to = PlaceIn(After(slot));
            var cost = _deviations[place].At(_mesh.Positions[to]);
            if (to != place && cost < best.Cost && CanMove(place, to)) best = (to, cost);
        }
        return best;
    }

    /// <summary>No triangle may be turned over, stretched too far, or pressed flat on what it stands out from.</summary>
    private bool CanMove(int place, int to)
    {
        var (from, goal) = (_mesh.Positions[place], _mesh.Positions[to]);
        var canSink = !_isRim[to] || _isRim[place] || _mesh.Normals.Length == 0;
        for (var slot = Living(_firstSlot[place]); slot != None; slot = Living(_nextSlot[slot]))
        {
            if (EndAt(to, slot) != None) continue;
            if (!canSink && Vector3.Dot(_mesh.Normals[_cornerIn[slot]], from - goal) > Relief) return false;
            var (b, c) = (PointIn(After(slot)), PointIn(Before(slot)));
            if (Vector3.Dot(Vector3.Cross(b - from, c - from), Vector3.Cross(b - goal, c - goal)) < 0 || IsStretched(b) || IsStretched(c)) return false;
        }
        return true;

        bool IsStretched(Vector3 end) => Vector3.DistanceSquared(end, goal) > Math.Max(LongestEdge * LongestEdge, 1.2f * Vector3.DistanceSquared(end, from));
    }

    private void Move(int place, int to)
    {
        for (var slot = Living(_firstSlot[place]); slot != None; slot = Living(_nextSlot[slot]))
        {
            _moves[PlaceIn(After(slot))] = _moves[PlaceIn(Before(slot))] = null;
            if (EndAt(to, slot) is not None and var end) Drop(slot, end);
        }
        for (int slot = Living(_firstSlot[place]), next; slot != None; slot = next)
        {
            next = Living(_nextSlot[slot]);
            _placeOf[_cornerIn[slot]] = to;
            Link(slot);
        }
        _firstSlot[place] = None;
        _deviations[to].Add(_deviations[place]);
        _moves[to] = null;
    }

    /// <summary>A triangle goes. Those that shared its moving corner take over the one it meets, unless that faces another way: flat sides stay flat.</summary>
    private void Drop(int slot, int end)
    {
        _isGone[slot / 3] = true;
        Triangles--;
        var (moving, met) = (_cornerIn[slot], _cornerIn[end]);
        if (_mesh.Normals.Length > 0 && Vector3.Dot(_mesh.Normals[moving], _mesh.Normals[met]) < 0.95f) return;
        for (var other = Living(_firstSlot[PlaceIn(slot)]); other != None; other = Living(_nextSlot[other]))
            if (_cornerIn[other] == moving) _cornerIn[other] = met;
    }
}
