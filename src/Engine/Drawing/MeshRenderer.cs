namespace MAVRO.Engine.Drawing;

/// <summary>Shows a mesh that keeps its form.</summary>
public sealed class MeshRenderer : Renderer;
