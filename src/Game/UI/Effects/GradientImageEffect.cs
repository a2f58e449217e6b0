/*
 * Samples a colour gradient across the bounds of a graphic and combines the result with each
 * vertex's own colour. Change measures the shape with MeshEffects, takes the fraction along one
 * axis, shifts it by the offset and asks the gradient there. The setters and ApplyColors only
 * store values, which Change picks up when it next runs.
 */
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>Colours a graphic along a gradient. A change shows with the next rebuild of the graphic: mark it dirty, or switch the effect off and on.</summary>
public sealed class GradientImageEffect : MeshEffect
{
    public enum Type { Horizontal, Vertical }

    public enum Blend { Override, Add, Multiply }

    [Authored] private Type _gradientType;
    [Authored] private Blend _blendMode = Blend.Multiply;
    [Authored] private float _offset;
    [Authored] private ColorGradient? _effectGradient = new([(new(0, 0, 0), 0), (Color.White, 1)], [(1, 0), (1, 1)]);

    public Type GradientType { get => _gradientType; set => _gradientType = value; }
    public Blend BlendMode { get => _blendMode; set => _blendMode = value; }
    public float Offset { get => _offset; set => _offset = value; }
    public ColorGradient? EffectGradient { get => _effectGradient; set => _effectGradient = value; }

    /// <summary>
    /// Keeps the caller's object, not a copy: later edits to it count here too.
    /// </summary>
    public void ApplyColors(ColorGradient gradient) => _effectGradient = gradient;

    public void ApplyColors(Color begin, Color end) => _effectGradient = new([(begin, 0), (end, 1)], [(begin.A, 0), (end.A, 1)]);

    public (Color Begin, Color End) GetColors()
    {
        // No gradient, or one without colour keys, yields two default colours. Alpha is read from
        // its own keys, not from the colour ones.
        if (_effectGradient is not { Colors: { Count: > 0 } colors, Alphas: var alphas }) return default;
        return (colors[0].Color with { A = alphas[0].Alpha }, colors[^1].Color with { A = alphas[^1].Alpha });
    }

    protected override void Change(FlatShape shape)
    {
        if (shape.VertexCount == 0 || _effectGradient == null || _gradientType is not (Type.Horizontal or Type.Vertical)) return;
        var bounds = MeshEffects.GetBounds(shape);
        foreach (ref var vertex in shape.Vertices.AsSpan(0, shape.VertexCount))
        {
            var at = MeshEffects.Fraction(vertex.Position, bounds);
            // A positive offset moves the gradient right or up: with 0.25, the colour of its start
            // lies at a quarter of the width.
            var tint = _effectGradient.At((_gradientType == Type.Horizontal ? at.X : at.Y) - _offset);
            var own = MeshEffects.ToColor(vertex.Color);
            vertex.Color = _blendMode switch
            {
                Blend.Add => new(own.R + tint.R, own.G + tint.G, own.B + tint.B, own.A + tint.A),
                Blend.Multiply => new(own.R * tint.R, own.G * tint.G, own.B * tint.B, own.A * tint.A),
                _ => tint,
            };
        }
    }
}
