/*
 * Holds the property names through which code reads and writes values of materials and of the
 * world's look. Each text has to match the name declared in the shader exactly, and the compiler
 * can't check that. A constant can therefore be renamed freely in code, while its text may change
 * only together with the shaders and materials that use it.
 */
namespace MAVRO.Presentation.World;

/// <summary>The names of shader values: those that code sets, and those that only materials know.</summary>
public static class ShaderConstants
{
    public const string _Displacement = "_Displacement";
    public const string _BGDistanceFromPlayer = "_BGDistanceFromPlayer";
    public const string _MainTex = "_MainTex";
    public const string _Color = "_Color";
    public const string _RefColor = "_RefColor";
    public const string _RefCube = "_RefCube";
    public const string _RefDir = "_RefDir";
    public const string _ScrollSpeed = "_ScrollSpeed";
    public const string _FogMultiplier = "_FogMultiplier";
    public const string _RimPower = "_RimPower";
    public const string _RimAmount = "_RimAmount";
    public const string _LightDirect = "_LightDirect";
    public const string _LightAmbient = "_LightAmbient";
    public const string _LightDirection = "_LightDirection";
    public const string _SunColor = "_SunColor";
    /// <summary>
    /// BackgroundLayerController sets this pair only on layers in gradient mode.
    /// </summary>
    public const string _GradientA = "_GradientA";
    public const string _GradientB = "_GradientB";
    public const string _TextScale = "_TextScale";
    public const string _TopColor = "_TopColor";
    public const string _BottomColor = "_BottomColor";
    public const string _Multiplier = "_Multiplier";
    public const string _Power = "_Power";
    public const string _TextureScrollSpeed = "_TextureScrollSpeed";
    public const string _DisplaceScrollSpeed = "_DisplaceScrollSpeed";
    public const string _DisplaceStrength = "_DisplaceStrength";
    public const string _ReflectionDistortion = "_ReflectionDistortion";
    public const string _MainColor = "_MainColor";
    public const string _FoamColor = "_FoamColor";
    public const string _AlphaKillValue = "_AlphaKillValue";
    /// <summary>
    /// BendShaderController writes and reads this pair on the world's look, not on single
    /// materials.
    /// </summary>
    public const string _BendX = "_BendX";
    public const string _BendY = "_BendY";
    public const string _MaskProgress = "_MaskProgress";
    public const string _IconMap = "_IconMap";
    public const string _SrcMode = "_SrcMode";
    public const string _DstMode = "_DstMode";
    public const string _CullMode = "_CullMode";
    /// <summary>
    /// Set to 0 for a skyline that is forced to the back, so that its visible objects leave no
    /// depth.
    /// </summary>
    public const string _ZWrite = "_ZWrite";
    public const string _ZTest = "_ZTest";
    /// <summary>
    /// This name lacks the underscore that its text has, as do a few below; look up the text, not
    /// the name, when searching in shaders.
    /// </summary>
    public const string PlayerPos = "_PlayerPos";
    public const string MeshSize = "_MeshSize";
    public const string ColorSize = "_ColorSize";
    /// <summary>
    /// Here the text ends in Value, although the constant ends in Ratio.
    /// </summary>
    public const string _AlternateColorRatio = "_AlternateColorValue";
    public const string _AlternateRefColor = "_AlternateRefColor";
    /// <summary>
    /// Receives the texture of an indent map, on a material cloned for each ground segment so that
    /// the two trails stay apart.
    /// </summary>
    public const string IndentTex = "_IndentTex";
    public const string _FrameTime = "_FrameTime";
    public const string _SecondsPerFrame = "_SecondsPerFrame";
    public const string _OutlineWidth = "_OutlineWidth";
    public const string _OutlineColor = "_OutlineColor";

    /// <summary>How far a leap has swept over who leaps.</summary>
    public const string _Offset = "_Offset";
}
