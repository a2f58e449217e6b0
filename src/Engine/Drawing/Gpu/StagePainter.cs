using System.Numerics;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Draws what a stage shows: cameras with a target of their own, then the others from low to high, each with its flat pictures, then the pictures above all.</summary>
internal sealed class StagePainter(Graphics graphics)
{
    private const int MeshesAFrame = 4;

    private readonly WorldPainter _world = new(graphics);
    private readonly FlatPainter _flat = new(graphics);
    private readonly List<Camera> _cameras = [];
    private readonly uint _nothing = graphics.Gl.GenVertexArray();
    private readonly RenderTexture _rehearsal = new(4, 4);
    private RenderTexture? _rough;
    private int _primed, _fineness = 1;
    private bool _isPrimed;

    public Graphics Graphics => graphics;

    /// <summary>Softens the edges of the world after it was drawn, where several samples a pixel would cost too much.</summary>
    public bool SmoothsEdges { get; set; }

    public void Draw(Stage stage, uint framebuffer)
    {
        graphics.BeginFrame();
        var (scenery, screen) = (stage.Part<Scenery>(), stage.Part<Screen>());
        var isWiped = !stage.IsLoading && DrawWorld(stage, framebuffer); // the picture that stands before it hides all of it
        if (!isWiped) Wipe(framebuffer, screen, default);
        graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        graphics.Gl.Viewport(0, 0, (uint)(screen.Width * _fineness), (uint)(screen.Height * _fineness));
        _flat.Draw(scenery.Pictures, null, screen.Size);
    }

    /// <summary>To call after each frame of a window: makes ready a little of what will be drawn later.</summary>
    public void Prime(Stage stage)
    {
        var expected = stage.Part<Scenery>().Expected;
        for (var i = 0; i < MeshesAFrame && expected.TryDequeue(out var mesh); i++)
        {
            if (mesh.IsDead) continue;
            if (mesh.Far is null or { IsReady: true }) graphics.Expect(mesh);
            else expected.Enqueue(mesh);
        }
    }

    /// <summary>Whether shaders are left for <see cref="PrimeShader"/>.</summary>
    public bool HasUnprimed => !_isPrimed;

    /// <summary>Where shaders are primed. A card draws with several samples a pixel, and some drivers compile a shader once more for that.</summary>
    private uint Rehearsal => graphics.IsSoftware ? 0 : graphics.CopyOf(_rehearsal).Target!.Framebuffer;

    /// <summary>The same for flat pictures: their shader, the picture that is shown first, and room for the sprites that come with it.</summary>
    public void PrimeFlat(Texture first)
    {
        graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Rehearsal);
        _flat.Prime(first);
        var page = new SpritePage();
        _flat.Prime(page);
        graphics.KeepRoom(page);
    }

    /// <summary>Compiles one of the usual shaders. It touches no stage: any thread that holds the device may do it.</summary>
    public void PrimeShader()
    {
        graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Rehearsal);
        _isPrimed = !_world.Prime(_primed++);
    }

    /// <summary>Into a texture in place of the window. One that is so many times as large gets the same picture, only finer.</summary>
    public void Draw(Stage stage, RenderTexture texture)
    {
        var target = graphics.CopyOf(texture).Target!;
        _fineness = Math.Max(texture.Width / stage.Part<Screen>().Width, 1);
        try { Draw(stage, target.Framebuffer); }
        finally { _fineness = 1; }
        target.Resolve(graphics.Gl);
    }

    /// <summary>Copies a finished picture to the window.</summary>
    public void Show(RenderTexture texture) => graphics.CopyOf(texture).Target!.CopyTo(graphics.Gl, 0);

    /// <summary>One colour all over it.</summary>
    public void Wipe(uint framebuffer, Screen screen, Color color)
    {
        graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Clear(new(0, 0, screen.Width * _fineness, screen.Height * _fineness), true, color with { A = 1 });
    }

    /// <summary>Brings a drawn picture back into memory.</summary>
    public unsafe Texture Read(RenderTexture texture)
    {
        var (gl, read) = (graphics.Gl, new Texture(texture.Width, texture.Height));
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, graphics.CopyOf(texture).Target!.Finished);
        var row = texture.Width * 4;
        fixed (byte* pixels = read.Pixels)
        {
            for (var y = 0; y < texture.Height; y++) // its rows start at the bottom
                gl.ReadPixels(0, texture.Height - 1 - y, (uint)texture.Width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, pixels + y * row);
        }
        return read;
    }

    /// <returns>Whether a camera has drawn into the window, and wiped it before.</returns>
    private bool DrawWorld(Stage stage, uint framebuffer)
    {
        var scenery = stage.Part<Scenery>();
        Sort(scenery.Cameras);
        foreach (var model in scenery.Models)
            if (model.Camera.IsActiveAndEnabled && model.Subject.IsAlive()) Draw(stage, model);

        var isWiped = false;
        foreach (var camera in _cameras)
        {
            if (camera.Target == null && !isWiped) Wipe(framebuffer, stage.Part<Screen>(), camera.ClearColor);
            isWiped |= camera.Target == null;
            Draw(stage, camera, framebuffer);
        }
        return isWiped;
    }

    private void Draw(Stage stage, Camera camera, uint framebuffer)
    {
        var gl = graphics.Gl;
        var target = camera.Target is { } texture ? graphics.CopyOf(texture).Target : null;
        var (rect, fineness) = (camera.PixelRect, camera.Target == null ? _fineness : 1);
        var isSmoothed = SmoothsEdges && target == null && camera.Viewport == new Vector4(0, 0, 1, 1) && camera.Clear is CameraClear.Color or CameraClear.Sky;
        if (isSmoothed) target = Rough((int)rect.Z, (int)rect.W);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target?.Framebuffer ?? framebuffer);
        ShowIn(rect * fineness);
        if (camera.Clear != CameraClear.Nothing) Clear(rect * fineness, camera.Clear is CameraClear.Color or CameraClear.Sky || target != null, camera.ClearColor);

        var scenery = stage.Part<Scenery>();
        _world.Draw(stage, camera, camera.Aspect, rect.W);
        if (isSmoothed)
        {
            Smooth(framebuffer);
            target = null;
        }

        ShowIn(new(0, 0, rect.Z / camera.Viewport.Z * fineness, rect.W / camera.Viewport.W * fineness)); // flat pictures know the whole target
        _flat.Draw(scenery.Pictures, camera, new(rect.Z / camera.Viewport.Z, rect.W / camera.Viewport.W));
        ShowIn(rect * fineness);
        _world.DrawOver(stage, camera);
        target?.Resolve(gl);
        if (camera.IsRecorded) camera.Hand(Read(camera.Target!));
    }

    private void ShowIn(Vector4 rect) => graphics.Gl.Viewport((int)rect.X, (int)rect.Y, (uint)rect.Z, (uint)rect.W);

    private GpuTarget Rough(int width, int height)
    {
        if (_rough == null || _rough.Width != width || _rough.Height != height)
        {
            _rough?.Release();
            _rough = new(width, height, samples: 1);
        }
        return graphics.CopyOf(_rough).Target!;
    }

    private void Smooth(uint framebuffer)
    {
        var gl = graphics.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        var program = graphics.Program("smooth");
        program.Use();
        program.Set("_Pixel", new Vector2(1f / _rough!.Width, 1f / _rough.Height));
        graphics.Bind(0, _rough);
        gl.BindVertexArray(_nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private void Draw(Stage stage, ModelPicture model)
    {
        var (gl, texture) = (graphics.Gl, model.Target);
        var target = graphics.CopyOf(texture).Target!;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        gl.Viewport(0, 0, (uint)texture.Width, (uint)texture.Height);
        Clear(new(0, 0, texture.Width, texture.Height), true, new(0, 0, 0, 0));
        _world.Draw(stage, model.Camera, model.Aspect, texture.Height, model.Subject);
        target.Resolve(gl);
    }

    private void Clear(Vector4 rect, bool withColor, Color color)
    {
        var gl = graphics.Gl;
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)rect.X, (int)rect.Y, (uint)rect.Z, (uint)rect.W);
        gl.DepthMask(true);
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | (withColor ? ClearBufferMask.ColorBufferBit : 0));
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Few and nearly sorted: insertion keeps equals in order and makes no garbage.</summary>
    private void Sort(List<Camera> cameras)
    {
        _cameras.Clear();
        foreach (var camera in cameras)
        {
            var place = _cameras.Count;
            while (place > 0 && Comes(camera, _cameras[place - 1])) place--;
            _cameras.Insert(place, camera);
        }
    }

    private static bool Comes(Camera a, Camera b) => (a.Target != null) == (b.Target != null) ? a.Depth < b.Depth : a.Target != null;
}
