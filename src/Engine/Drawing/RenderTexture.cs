namespace MAVRO.Engine.Drawing;

/// <summary>A picture that cameras draw into, with depth. It lives on the graphics card only: its pixels in memory stay empty.</summary>
/// <param name="samples">How many points of a pixel are drawn, for smooth edges.</param>
public sealed class RenderTexture(int width, int height, int samples = 4) : Texture(width, height)
{
    public int Samples => samples;
}
