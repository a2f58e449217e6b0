using MAVRO.Engine.Device;
using MAVRO.Engine.Drawing;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>Connects the services of a stage with the system that its window belongs to.</summary>
internal static unsafe class SystemServices
{
    public static void Join(Stage stage, Device device)
    {
        var clipboard = stage.Part<Clipboard>();
        clipboard.System = (SDL_GetClipboardText, text => SDL_SetClipboardText(text));
        stage.Part<WebLinks>().Opener ??= address => SDL_OpenURL(address); // one argument for the system's opener, no shell
        stage.Part<Screen>().DotsPerInch = 96 * SDL_GetWindowDisplayScale(device.Handle);
    }

    public static GraphicsCard Describe(GL gl) => new(
        gl.GetStringS(StringName.Renderer) ?? "",
        "OpenGL " + gl.GetStringS(StringName.Version),
        ShaderLevel: gl.GetInteger(GetPName.MajorVersion) * 100 + gl.GetInteger(GetPName.MinorVersion) * 10,
        LargestTexture: gl.GetInteger(GetPName.MaxTextureSize),
        HasInstancing: true);
}
