using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Window;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Tests.Drawing;

public sealed unsafe class GameWindowTests
{
    [Fact]
    public void What_happens_to_the_window_reaches_the_stage()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Offscreen = true, FixedClock = true });
        Assert.Equal(new Vector2(540, 960), stage.Part<Screen>().Size);

        var finger = new SDL_Event();
        finger.tfinger.type = SDL_EventType.SDL_EVENT_FINGER_DOWN;
        (finger.tfinger.fingerID, finger.tfinger.x, finger.tfinger.y) = ((SDL_FingerID)7, 0.25f, 0.25f);
        SDL_PushEvent(&finger);
        var key = new SDL_Event();
        key.key.type = SDL_EventType.SDL_EVENT_KEY_DOWN;
        (key.key.scancode, key.key.down) = (SDL_Scancode.SDL_SCANCODE_ESCAPE, true);
        SDL_PushEvent(&key);

        Assert.True(window.RunFrame());
        var input = stage.Part<InputEvents>();
        var pointer = Assert.Single(input.Pointers);
        Assert.Equal((1, PointerPhase.Down, new Vector2(135, 720)), (pointer.Id, pointer.Phase, pointer.Position));
        Assert.Equal(new KeyEvent(Key.Back, true), Assert.Single(input.Keys));
        Assert.Equal(1 / 60f, stage.Clock.Delta);

        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
        Assert.False(window.RunFrame());
    }

    /// <summary>Alt is let go first, as most hands do.</summary>
    [Theory]
    [InlineData(SDL_Keymod.SDL_KMOD_NONE, 2)]
    [InlineData(SDL_Keymod.SDL_KMOD_LSHIFT, 2)]
    [InlineData(SDL_Keymod.SDL_KMOD_LALT, 0)]
    [InlineData(SDL_Keymod.SDL_KMOD_RCTRL, 0)]
    [InlineData(SDL_Keymod.SDL_KMOD_LGUI, 0)]
    public void What_is_pressed_together_with_Alt_or_Control_is_no_order(SDL_Keymod held, int heard)
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Width = 200, Height = 200, Offscreen = true, FixedClock = true });
        foreach (var isDown in (bool[])[true, false])
        {
            var key = new SDL_Event();
            key.key.type = isDown ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP;
            (key.key.scancode, key.key.down, key.key.mod) = (SDL_Scancode.SDL_SCANCODE_RETURN, isDown, isDown ? held : default);
            SDL_PushEvent(&key);
        }
        window.RunFrame();
        Assert.Equal(heard, stage.Part<InputEvents>().Keys.Count);
    }

    [Fact]
    public void A_reset_of_the_graphics_driver_is_not_seen()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Width = 200, Height = 200, Offscreen = true, FixedClock = true });
        new SceneObject("Camera").Add<Camera>();
        var shade = new SceneObject("Shade").Add<GroundShadow>();
        (shade.Transform.Position, shade.Transform.LocalAngles, shade.Size) = (new(0, 0, 10), new(-90, 0, 0), new(6, 6));
        shade.SharedMaterial = new() { Shader = "unlit", Texture = new(1, 1) };
        shade.SharedMaterial.Texture.Pixels.AsSpan().Fill(200);

        var (before, after) = (Path.GetTempFileName(), Path.GetTempFileName());
        do window.RunFrame();
        while (!window.IsPrimed); // until then the device goes back and forth
        window.TakePicture(before);
        const int resetStrategy = 0x8256, loseContext = 0x8252;
        int strategy;
        ((delegate* unmanaged<int, int*, void>)SDL_GL_GetProcAddress("glGetIntegerv"))(resetStrategy, &strategy);
        Assert.Equal(loseContext, strategy); // or no driver would ever tell

        var losses = 0;
        stage.Part<Scenery>().PicturesLost.Add(() => losses++);
        SDL_GL_MakeCurrent(null, null); // the driver takes no more pictures
        for (var frame = 0; frame < 3; frame++) window.RunFrame();
        window.TakePicture(after);

        Assert.Equal(1, losses);
        Assert.Contains(PictureFile.Read("before", File.ReadAllBytes(before)).Pixels, value => value == 200);
        Assert.Equal(File.ReadAllBytes(before), File.ReadAllBytes(after));
        File.Delete(before);
        File.Delete(after);
    }
}
