namespace MAVRO.Presentation.World;

/// <summary>Names of the shader values that code sets.</summary>
public static class ShaderConstants
{
    public const string _BendX = "_BendX";
    public const string _BendY = "_BendY";
    public const string _Color = "_Color";
    public const string _GradientA = "_GradientA";
    public const string _GradientB = "_GradientB";
    public const string _ZWrite = "_ZWrite";
    public const string _MainTex = "_MainTex";
    public const string _BGDistanceFromPlayer = "_BGDistanceFromPlayer";
    public const string _Displacement = "_Displacement";
    public const string _FrameTime = "_FrameTime";
    public const string _SecondsPerFrame = "_SecondsPerFrame";
    public const string _Offset = "_Offset";
    public const string PlayerPos = "_PlayerPos";
    public const string MeshSize = "_MeshSize";
    public const string ColorSize = "_ColorSize";
    public const string _AlternateColorRatio = "_AlternateColorValue";
    public const string IndentTex = "_IndentTex";
}

/// <summary>Ways of colouring a material, of which one is on at a time.</summary>
public static class ShaderKeywords
{
    public const string COLOR_MODE_FULL = "COLOR_MODE_FULL";
    public const string COLOR_MODE_GRADIENT = "COLOR_MODE_GRADIENT";
    public const string COLOR_MODE_VERTEX_COLOR = "COLOR_MODE_VERTEX_COLOR";
}
