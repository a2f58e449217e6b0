namespace MAVRO.Engine.Device;

/// <summary>What draws. Known once there is a window; until then all is 0 or empty.</summary>
/// <param name="Api">With its version, as the driver names it.</param>
/// <param name="ShaderLevel">330 for the shaders of OpenGL 3.3, and so on.</param>
public sealed record GraphicsCard(string Name = "", string Api = "", int MemoryMegabytes = 0, int ShaderLevel = 0, int LargestTexture = 0, bool HasInstancing = false)
{
    public static GraphicsCard Current { get; set; } = new();
}
