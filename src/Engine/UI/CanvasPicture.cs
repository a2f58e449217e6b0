using System.Numerics;
using System.Runtime.InteropServices;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>What a canvas draws: its graphics in order, and the triangles made of them. Those are put together anew only in a frame in which something changed.</summary>
internal sealed class CanvasPicture
{
    private readonly List<Piece> _pieces = new(64);
    private Canvas _canvas = null!;
    private int _count;
    private bool _hasChanged;

    public FlatPicture Picture { get; } = new();

    /// <summary>Walks all graphics below the canvas and renews the triangles if one moved, changed, came or went.</summary>
    public void Refresh(Canvas canvas)
    {
        (_canvas, _count) = (canvas, 0);
        Walk(canvas.SceneObject, new() { ToCanvas = Matrix3x2.Identity, Alpha = 1, Clip = FlatClip.None, TakesPointers = true });
        if (_count < _pieces.Count)
        {
            _pieces.RemoveRange(_count, _pieces.Count - _count);
            _hasChanged = true;
        }
        var center = canvas.PixelArea.Center;
        Picture.ToPixels = canvas.InWorld ? Matrix3x2.Identity : Matrix3x2.CreateScale(canvas.PixelsPerUnit) * Matrix3x2.CreateTranslation(center);
        if (!_hasChanged && !canvas.InWorld) return;
        _hasChanged = false;
        Assemble();
    }

    /// <summary>The front-most graphic that takes pointers at a point of the canvas.</summary>
    public Graphic? Find(Vector2 point)
    {
        for (var i = _pieces.Count - 1; i >= 0; i--)
        {
            ref readonly var piece = ref CollectionsMarshal.AsSpan(_pieces)[i];
            if (!piece.State.TakesPointers || piece.Graphic is not { TakesPointer: true, IsActiveAndEnabled: true }) continue;
            if (piece.State.IsCutOff(point) || !Matrix3x2.Invert(piece.State.ToCanvas, out var toGraphic)) continue;
            if (piece.Graphic.IsHit(Vector2.Transform(point, toGraphic))) return piece.Graphic;
        }
        return null;
    }

    private void Walk(SceneObject o, State state)
    {
        foreach (var component in o.Components)
        {
            if (!component.Enabled) continue;
            if (component is CanvasGroup group)
            {
                state.Alpha *= Math.Clamp(group.Alpha, 0, 1); // movements overshoot
                state.TakesPointers &= group.TakesPointers;
            }
            else if (component is HoleMask hole)
            {
                var area = hole.GetArea(_canvas.Transform);
                state.Clip = new(area.Min, area.Max, hole.Radius, IsHole: true);
                state.HoleIsClosed = !hole.LetsPointersThrough;
            }
        }
        var below = state;
        foreach (var component in o.Components)
        {
            if (!component.Enabled) continue;
            if (component is Graphic graphic) Note(graphic, state);
            else if (component is RectMask mask) below.Clip = Cut(state.Clip, mask, state.ToCanvas);
        }
        (o.Transform as Rect)?.NoticeSize();

        var children = o.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].Active) continue;
            var child = below;
            child.ToCanvas = ToParent(children[i].Transform) * below.ToCanvas;
            Walk(children[i], child);
        }
    }

    private void Note(Graphic graphic, in State state)
    {
        graphic.Refresh();
        var piece = new Piece(graphic, graphic.Version, state);
        if (_count == _pieces.Count) _pieces.Add(piece);
        else if (_pieces[_count] == piece)
        {
            _count++;
            return;
        }
        else _pieces[_count] = piece;
        _count++;
        _hasChanged = true;
    }

    private static Matrix3x2 ToParent(Transform transform)
    {
        var (position, rotation, scale) = (transform.LocalPosition, transform.LocalRotation, transform.LocalScale);
        if (rotation.IsIdentity) return new(scale.X, 0, 0, scale.Y, position.X, position.Y);
        var right = Vector3.Transform(new(scale.X, 0, 0), rotation);
        var up = Vector3.Transform(new(0, scale.Y, 0), rotation);
        return new(right.X, right.Y, up.X, up.Y, position.X, position.Y);
    }

    private static FlatClip Cut(in FlatClip outer, RectMask mask, in Matrix3x2 toCanvas)
    {
        var area = mask.Rect.Area.Inset(mask.Padding);
        var (a, b) = (Vector2.Transform(area.Min, toCanvas), Vector2.Transform(area.Max, toCanvas));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        return outer.IsHole ? outer : new(Vector2.Max(min, outer.Min), Vector2.Min(max, outer.Max), mask.Radius * MathF.Abs(toCanvas.M11));
    }

    private void Assemble()
    {
        Picture.VertexCount = Picture.IndexCount = 0;
        Picture.Batches.Clear();
        Picture.Version++;
        var half = _canvas.Rect.Size / 2;
        var view = _canvas.InWorld ? Area.Everywhere : new Area(-half, half);
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(_pieces))
            if (piece.State.Alpha > 0 && piece.Graphic.Shape.IndexCount > 0) Append(piece, view);
    }

    private void Append(in Piece piece, in Area view)
    {
        var (shape, state, first) = (piece.Graphic.Shape, piece.State, Picture.VertexCount);
        Reserve(shape.VertexCount, shape.IndexCount);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var vertices = Picture.Vertices.AsSpan(first, shape.VertexCount);
        shape.Vertices.AsSpan(0, shape.VertexCount).CopyTo(vertices);
        foreach (ref var vertex in vertices)
        {
            vertex.Position = Vector2.Transform(vertex.Position, state.ToCanvas);
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
            if (state.Alpha == 1) continue;
            vertex.Color = vertex.Color with { A = (byte)(vertex.Color.A * state.Alpha + 0.5f) };
            vertex.Line = vertex.Line with { A = (byte)(vertex.Line.A * state.Alpha + 0.5f) };
        }
        var seen = state.Clip.IsHole ? view : view.Cut(new(state.Clip.Min, state.Clip.Max));
        if (new Area(min, max).Cut(seen).IsEmpty) return; // scrolled out of sight

        var clip = state.Clip;
        if (_canvas.InWorld && !Project(vertices, ref clip)) return;
        Picture.VertexCount += shape.VertexCount;
        for (var i = 0; i < shape.Parts.Count; i++)
        {
            var part = shape.Parts[i];
            var end = i + 1 < shape.Parts.Count ? shape.Parts[i + 1].FirstIndex : shape.IndexCount;
            if (end == part.FirstIndex) continue;
            if (part.Picture == null) MakePlain(shape, part.FirstIndex, end, first);
            foreach (var index in shape.Indices.AsSpan(part.FirstIndex, end - part.FirstIndex)) Picture.Indices[Picture.IndexCount++] = first + index;
            AddBatch(end - part.FirstIndex, part, piece.Graphic.Material, clip);
        }
    }

    /// <summary>A picture without a texture may share its batch with one that has a texture.</summary>
    private void MakePlain(FlatShape shape, int from, int to, int first)
    {
        for (var i = from; i < to; i++)
        {
            ref var vertex = ref Picture.Vertices[first + shape.Indices[i]];
            if (vertex.Outline == FlatVertex.Picture) vertex.Outline = FlatVertex.Plain;
        }
    }

    private void AddBatch(int indexCount, in FlatPart part, Material? material, in FlatClip clip)
    {
        var batches = Picture.Batches;
        if (batches.Count > 0 && batches[^1] is var last && last.Material == material && last.Clip == clip
            && (part.Picture == null || last.Texture == null || last.Texture == part.Picture)
            && (part.Letters == null || last.Letters == null || last.Letters == part.Letters))
            batches[^1] = last with { IndexCount = last.IndexCount + indexCount, Texture = last.Texture ?? part.Picture, Letters = last.Letters ?? part.Letters };
        else
            batches.Add(new(Picture.IndexCount - indexCount, indexCount, part.Picture, part.Letters, material, clip));
    }

    /// <summary>From a canvas that stands in the world to the pixels of its camera.</summary>
    private bool Project(Span<FlatVertex> vertices, ref FlatClip clip)
    {
        if (_canvas.Camera is not { } camera) return false;
        foreach (ref var vertex in vertices)
        {
            var seen = camera.ToScreen(_canvas.Transform.ToWorld(new(vertex.Position, 0)));
            if (seen.Z < camera.Near) return false;
            vertex.Position = new(seen.X, seen.Y);
        }
        if (clip == FlatClip.None) return true;
        var (a, b) = (camera.ToScreen(_canvas.Transform.ToWorld(new(clip.Min, 0))), camera.ToScreen(_canvas.Transform.ToWorld(new(clip.Max, 0))));
        clip = clip with { Min = new(a.X, a.Y), Max = new(b.X, b.Y) };
        return true;
    }

    private void Reserve(int vertices, int indices)
    {
        Reserve(ref Picture.Vertices, Picture.VertexCount + vertices);
        Reserve(ref Picture.Indices, Picture.IndexCount + indices);
    }

    private static void Reserve<T>(ref T[] row, int needed)
    {
        if (needed > row.Length) Array.Resize(ref row, Math.Max(row.Length * 2, needed));
    }

    /// <summary>What the objects above decide for a graphic.</summary>
    private record struct State
    {
        public Matrix3x2 ToCanvas;
        public float Alpha;
        public FlatClip Clip;
        public bool TakesPointers, HoleIsClosed;

        public readonly bool IsCutOff(Vector2 point) =>
            Clip.IsHole ? !HoleIsClosed && new Area(Clip.Min, Clip.Max).Contains(point) : !new Area(Clip.Min, Clip.Max).Contains(point);
    }

    private readonly record struct Piece(Graphic Graphic, int Version, State State);
}
