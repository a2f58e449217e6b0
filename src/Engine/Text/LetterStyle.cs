using System.Numerics;

namespace MAVRO.Engine.Text;

/// <summary>What a text wears: an outline, and a shadow. Lengths are parts of its size, so that one style fits all.</summary>
public sealed class LetterStyle : DataAsset
{
    /// <summary>How far the outline reaches out of the letters. 0.12 is the most that can be drawn.</summary>
    [Authored] public float Outline { get; set; }
    [Authored] public Color OutlineColor { get; set; } = new(0.14f, 0.1f, 0.27f);

    /// <summary>Where the shadow lies. It has the outline's width.</summary>
    [Authored] public Vector2 Shadow { get; set; }
    [Authored] public Color ShadowColor { get; set; } = new(0.14f, 0.1f, 0.27f);
}
