/*
 * Mirrors the vertices of a graphic on one axis or both, by changing their positions in place; a
 * new Flip value marks the graphic dirty, and the same value does nothing.
 */
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>Mirrors a graphic through the middle of its rectangle.</summary>
public sealed class FlipEffect : MeshEffect
{
    public enum FlipType { None, Horizontal, Vertical, Both }

    [Authored] private FlipType _flip;

    public FlipType Flip
    {
        get => _flip;
        set
        {
            if (_flip == value) return;
            _flip = value;
            MarkDirty();
        }
    }

    protected override void Change(FlatShape shape)
    {
        // Twice the centre, as a mirrored point is 2c - p: with the centre at 5, an x of 2 becomes
        // 10 - 2 = 8.
        var center = Rect.Area.Center * 2;
        foreach (ref var vertex in shape.Vertices.AsSpan(0, shape.VertexCount))
        {
            if (_flip is FlipType.Horizontal or FlipType.Both) vertex.Position.X = center.X - vertex.Position.X;
            if (_flip is FlipType.Vertical or FlipType.Both) vertex.Position.Y = center.Y - vertex.Position.Y;
        }
    }
}
