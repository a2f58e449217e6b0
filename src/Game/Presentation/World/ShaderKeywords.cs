/*
 * Pairs the keywords that switch shader variants with the material properties that reflect them.
 * The pairs are fixed static instances, and a list gathers them for code that has to go through
 * them all. Callers that set a keyword pass on its text, as the backdrop layers do for their
 * colour mode.
 */
namespace MAVRO.Presentation.World;

/// <summary>A switch of shaders, and the value of a material that mirrors it. Those that share a value exclude each other.</summary>
public sealed class ShaderKeywords(string keyword, string propertyName)
{
    public static readonly ShaderKeywords VERTEX_COLORS = new("VERTEX_COLORS_ENABLED", "_HasVertexColors");
    public static readonly ShaderKeywords DISPLACEMENT = new("DISPLACEMENT_ENABLED", "_HasDisplacement");
    public static readonly ShaderKeywords REFLECTIONS = new("REFLECTIONS_ENABLED", "_HasReflections");
    public static readonly ShaderKeywords TINT = new("TINT_ENABLED", "_HasTint");
    public static readonly ShaderKeywords SCROLL = new("SCROLL_ENABLED", "_HasScroll");
    public static readonly ShaderKeywords RIM = new("RIM_ENABLED", "_HasRim");
    public static readonly ShaderKeywords OFFSET = new("OFFSET_ENABLED", "_HasOffset");
    public static readonly ShaderKeywords TEXTURE = new("TEXTURE_ENABLED", "_HasTexture");
    public static readonly ShaderKeywords SCREENSPACE = new("SCREENSPACE_ENABLED", "_HasScreenSpace");
    public static readonly ShaderKeywords FOG_MULTIPLIER = new("FOG_MULTIPLIER_ENABLED", "_HasFogMultiplier");
    public static readonly ShaderKeywords MULTIPLIER_ENABLED = new("MULTIPLIER_ENABLED", "_HasMultiplier");
    public static readonly ShaderKeywords ALTERNATE_COLORS_ENABLED = new("ALTERNATE_COLORS_ENABLED", "_HasAlternateColors");
    public static readonly ShaderKeywords NORMAL_OUTLINE_ENABLED = new("NORMAL_OUTLINE_ENABLED", "_HasNormalOutline");
    /// <summary>
    /// These three share one property. BackgroundLayerController sets them together, each by
    /// comparison with the layer's mode, so that two are never on at once.
    /// </summary>
    public static readonly ShaderKeywords COLOR_MODE_FULL = new("COLOR_MODE_FULL", "COLOR_MODE");
    public static readonly ShaderKeywords COLOR_MODE_GRADIENT = new("COLOR_MODE_GRADIENT", "COLOR_MODE");
    public static readonly ShaderKeywords COLOR_MODE_VERTEX_COLOR = new("COLOR_MODE_VERTEX_COLOR", "COLOR_MODE");
    public static readonly ShaderKeywords FADE_MODE_ALPHA = new("FADE_MODE_ALPHA", "FADE_MODE");
    /// <summary>
    /// The text has a suffix that the field name lacks, and it is the text that must match the
    /// shader.
    /// </summary>
    public static readonly ShaderKeywords FADE_MODE_ADDITIVE = new("FADE_MODE_ADDITIVE_SCREEN", "FADE_MODE");
    public static readonly ShaderKeywords FADE_MODE_MULTIPLY = new("FADE_MODE_MULTIPLY", "FADE_MODE");

    /// <summary>
    /// Must stay below the fields it lists: static initializers run in the order of the text, so
    /// further up it would collect nulls. A new keyword has to be added here by hand.
    /// </summary>
    public static readonly ShaderKeywords[] All =
    [
        VERTEX_COLORS, DISPLACEMENT, REFLECTIONS, TINT, SCROLL, RIM, OFFSET,
        TEXTURE, SCREENSPACE, FOG_MULTIPLIER, MULTIPLIER_ENABLED, ALTERNATE_COLORS_ENABLED, NORMAL_OUTLINE_ENABLED,
        COLOR_MODE_FULL, COLOR_MODE_GRADIENT, COLOR_MODE_VERTEX_COLOR, FADE_MODE_ALPHA, FADE_MODE_ADDITIVE, FADE_MODE_MULTIPLY,
    ];

    /// <summary>
    /// On the right stands the constructor parameter of the same name, not the field itself.
    /// </summary>
    public readonly string keyword = keyword;
    public readonly string propertyName = propertyName;
}
