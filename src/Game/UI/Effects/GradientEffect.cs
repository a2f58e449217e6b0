/*
 * Recolours the vertices of a graphic by where each lies within the bounds of the whole shape.
 * Change measures the bounds, turns each position into a fraction per axis, derives a factor from
 * it and writes the blended colour back in place. The setters go through Set, which marks the
 * graphic dirty only when a value really differs. MeshEffects holds no state and serves the other
 * gradient effect too.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>Tints a graphic from one colour to another. Upright and level ones start halfway.</summary>
public sealed class GradientEffect : MeshEffect
{
    public enum GradientDirection { None, Vertical, Horizontal, DiagonalTopBottom, DiagonalBottomTop }

    [Authored] private Color _startColor = Color.White, _endColor = new(0, 0, 0);
    [Authored] private GradientDirection _direction;
    [Authored] private bool _blendColors;

    public Color StartColor { get => _startColor; set => Set(ref _startColor, value); }
    public Color EndColor { get => _endColor; set => Set(ref _endColor, value); }
    public GradientDirection Direction { get => _direction; set => Set(ref _direction, value); }

    /// <summary>Mixes with the graphic's own colours in place of white.</summary>
    public bool BlendColors { get => _blendColors; set => Set(ref _blendColors, value); }

    protected override void Change(FlatShape shape)
    {
        if (_direction == GradientDirection.None || shape.VertexCount == 0) return;
        var bounds = MeshEffects.GetBounds(shape);
        foreach (ref var vertex in shape.Vertices.AsSpan(0, shape.VertexCount))
        {
            var at = MeshEffects.Fraction(vertex.Position, bounds);
            // Diagonals use the full range: from top left (0, 1) to bottom right (1, 0) the factor
            // goes from (0 + 1 - 1) / 2 = 0 to (1 + 1 - 0) / 2 = 1.
            var factor = _direction switch
            {
                GradientDirection.Vertical => (at.Y + 1) / 2,
                GradientDirection.Horizontal => (at.X + 1) / 2,
                GradientDirection.DiagonalTopBottom => (at.X + 1 - at.Y) / 2,
                _ => (at.X + at.Y) / 2,
            };
            var tint = MeshEffects.Blend(_startColor, _endColor, Math.Clamp(factor, 0, 1));
            // Only half of the tint goes in: black over white gives a grey of 0.5, and alpha is
            // averaged likewise.
            vertex.Color = MeshEffects.Blend(_blendColors ? MeshEffects.ToColor(vertex.Color) : Color.White, tint, 0.5f);
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkDirty();
    }
}

internal static class MeshEffects
{
    public static Area GetBounds(FlatShape shape)
    {
        // Starts inside out, so that the first Join sets both corners. Without vertices it would
        // stay so, which is why callers check VertexCount first.
        var bounds = new Area(new(float.MaxValue), new(float.MinValue));
        foreach (ref readonly var vertex in shape.Vertices.AsSpan(0, shape.VertexCount)) bounds = bounds.Join(new(vertex.Position, vertex.Position));
        return bounds;
    }

    /// <summary>0 where the bounds have no size.</summary>
    public static Vector2 Fraction(Vector2 point, Area bounds) =>
        new(bounds.Width > 0 ? (point.X - bounds.Min.X) / bounds.Width : 0, bounds.Height > 0 ? (point.Y - bounds.Min.Y) / bounds.Height : 0);

    public static Color Blend(Color a, Color b, float part) => new(float.Lerp(a.R, b.R, part), float.Lerp(a.G, b.G, part), float.Lerp(a.B, b.B, part), float.Lerp(a.A, b.A, part));

    public static Color ToColor(Color32 color) => new(color.R / 255f, color.G / 255f, color.B / 255f, color.A / 255f);
}
