namespace MAVRO.Engine.Drawing;

/// <summary>A picture that cameras draw into, with depth. It lives on the graphics card only: its pixels in memory stay empty.</summary>
/// <param name="samples">How many points of a pixel are drawn, for smooth edges.</param>
public sealed class RenderTexture(int width, int height, int samples = 4) : Texture(width, height)
{
    public int Samples => samples;

    /// <summary>Gives its room on the graphics card back. The garbage collector doesn't see how large that is, and would let many pile up.</summary>
    public void Release()
    {
        Copy?.Release();
        Copy = null;
    }
}
