using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>An OpenGL context and what lives on it. Textures and meshes get their copies here when first drawn; a lost context is replaced by a new one of these, and the copies make themselves anew.</summary>
internal sealed unsafe class Graphics
{
    /// <summary>Milliseconds for which a picture stays that nobody sees.</summary>
    private const long Kept = 300_000;
    private const int FramesBetweenLooks = 1000;

    private readonly Dictionary<(string Shader, string Switches), GpuProgram> _programs = [];
    private readonly Dictionary<(string Shader, string Switches, bool IsSkinned), GpuProgram> _surfaces = new(32);
    private readonly bool _canReset;
    private readonly List<WeakReference<Texture>> _pictures = new(256);
    private GpuTexture? _room;
    private int _frame;
    private long _now;
    private MeshVertex[] _corners = [];
    private ushort[] _indices = [];
    private byte[] _pixels = [];
    private readonly ConcurrentQueue<Action<GL>> _discarded = new();

    public Graphics(Func<string, nint> find)
    {
        Gl = GL.GetApi(find);
        Card = Gl.GetStringS(StringName.Renderer) ?? "unknown";
        IsSoftware = Card.Contains("llvmpipe") || Card.Contains("softpipe") || Card.Contains("SwiftShader") || Card.Contains("Basic Render") || Card.Contains("Software Renderer");
        if (Environment.GetEnvironmentVariable("GL_DEBUG") == "1") Listen();
        _canReset = Gl.IsExtensionPresent("GL_KHR_robustness");
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        Gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        Layout = new(Gl);
        White = new Texture(4, 4) { Name = "white", Mipmaps = true };
        White.Pixels.AsSpan().Fill(255);
    }

    public GL Gl { get; }

    public MeshLayout Layout { get; }

    /// <summary>What draws, as the driver names it.</summary>
    public string Card { get; }

    /// <summary>No card but the processor: every pixel counts.</summary>
    public bool IsSoftware { get; }

    /// <summary>The driver lost everything: this context draws no more.</summary>
    public bool IsReset => _canReset && Gl.GetGraphicsResetStatus() != GLEnum.NoError;

    /// <summary>Stands in for a texture that is not set.</summary>
    public Texture White { get; }

    /// <summary>Stands in for letters: of their kind, or a driver compiles the shader once more.</summary>
    public Texture NoLetters { get; } = new(1, 1, TextureFormat.Single) { Name = "no letters" };

    /// <summary>Draw calls since the frame began.</summary>
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>How long they took: next to nothing with a card, nearly everything without.</summary>
    public TimeSpan CardTime { get; private set; }

    /// <summary>A shader by name, with the switches it is compiled for.</summary>
    public GpuProgram Program(string shader, string switches = "")
    {
        if (!_programs.TryGetValue((shader, switches), out var program)) _programs[(shader, switches)] = program = new(Gl, shader, switches);
        return program;
    }

    public GpuTexture CopyOf(Texture texture)
    {
        if (texture.Copy is not { } copy || copy.Owner != this)
        {
            texture.Copy = copy = texture is SpritePage && _room is { } room ? room : new(this, texture);
            if (copy == _room) _room = null;
            if (texture.Source != null) _pictures.Add(new(texture));
        }
        copy.Refresh(texture);
        copy.LastUse = _now;
        return copy;
    }

    /// <summary>A driver may take a while to make room for a page of sprites: the next page gets that of this one.</summary>
    public void KeepRoom(SpritePage page) => (_room, page.Copy) = (page.Copy, null);

    public void BeginFrame()
    {
        Tidy();
        _now = Environment.TickCount64;
        if (++_frame % FramesBetweenLooks == 0) Forget();
        (Calls, Triangles, CardTime) = (0, 0, default);
    }

    /// <summary>Draws triangles of what is bound.</summary>
    /// <param name="offset">Where the indices begin, in bytes.</param>
    public void Draw(int indices, DrawElementsType type, int offset, int instances = 0)
    {
        var start = Stopwatch.GetTimestamp();
        if (instances > 0) Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indices, type, (void*)offset, (uint)instances);
        else Gl.DrawElements(PrimitiveType.Triangles, (uint)indices, type, (void*)offset);
        Calls++;
        Triangles += indices / 3 * Math.Max(instances, 1);
        CardTime += Stopwatch.GetElapsedTime(start);
    }

    /// <summary>Draws several stretches of the triangles that are bound, in one call.</summary>
    /// <param name="offsets">Where the indices of each begin, in bytes.</param>
    public void Draw(ReadOnlySpan<uint> indices, DrawElementsType type, ReadOnlySpan<nint> offsets)
    {
        var start = Stopwatch.GetTimestamp();
        fixed (uint* counts = indices)
        fixed (nint* firsts = offsets) Gl.MultiDrawElements(PrimitiveType.Triangles, counts, type, (void**)firsts, (uint)indices.Length);
        Calls++;
        foreach (var count in indices) Triangles += (int)count / 3;
        CardTime += Stopwatch.GetElapsedTime(start);
    }

    /// <summary>Room for the corners of one mesh on its way to the card, used again for the next: a new street must not leave garbage.</summary>
    public Span<MeshVertex> Corners(int count)
    {
        if (_corners.Length < count) _corners = new MeshVertex[Math.Max(count, 8192)];
        return _corners.AsSpan(0, count);
    }

    /// <inheritdoc cref="Corners"/>
    public Span<ushort> Indices(int count)
    {
        if (_indices.Length < count) _indices = new ushort[Math.Max(count, 32768)];
        return _indices.AsSpan(0, count);
    }

    /// <inheritdoc cref="Corners"/>
    public Span<byte> Pixels(int count)
    {
        if (_pixels.Length < count) _pixels = new byte[Math.Max(count, 1 << 18)];
        return _pixels.AsSpan(0, count);
    }

    public GpuMesh CopyOf(Mesh mesh)
    {
        if (mesh.Copy is not { } copy || copy.Owner != this) mesh.Copy = copy = new(this);
        copy.Refresh(mesh);
        return copy;
    }

    /// <summary>Copies a mesh, and what stands for it in the distance.</summary>
    public void Expect(Mesh mesh)
    {
        if (mesh.Far == null || mesh.Skin != null) CopyOf(mesh);
        foreach (var level in mesh.Far?.Levels ?? []) CopyOf(level ?? mesh);
    }

    /// <summary>The shader of a surface, compiled for the keywords of its material.</summary>
    public GpuProgram ProgramFor(Material material, bool isSkinned)
    {
        var kept = isSkinned ? material.SkinnedProgram : material.Program;
        if (kept.Owner == this && kept.Version == material.Version) return kept.Program;
        var kind = (material.Shader, material.Switches, isSkinned);
        if (!_surfaces.TryGetValue(kind, out var program))
            _surfaces[kind] = program = SurfaceProgram(material.Shader, material.Switches + (isSkinned ? " SKINNED" : ""));
        if (isSkinned) material.SkinnedProgram = new(this, program, material.Version);
        else material.Program = new(this, program, material.Version);
        return program;
    }

    public void Bind(int unit, Texture? texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        var copy = CopyOf(texture ?? White);
        Gl.BindTexture(TextureTarget.Texture2D, copy.Id);
    }

    /// <summary>Hands a material's own values to a shader. Those it doesn't read are ignored.</summary>
    public void Apply(GpuProgram program, Material material)
    {
        program.Set("_Color", new Vector4(material.Color.R, material.Color.G, material.Color.B, material.Color.A));
        foreach (var (name, value) in material.Values) program.SetAny(name, value);
        foreach (var (name, texture) in material.Textures)
            if (program.UnitOf(name) is > 1 and var unit) Bind(unit, texture);
    }

    /// <summary>Called from finalizers, on any thread: the next frame deletes.</summary>
    public void Discard(Action<GL> delete) => _discarded.Enqueue(delete);

    private GpuProgram SurfaceProgram(string shader, string switches) =>
        shader is "swatches" or "unlit" or "backdrop" or "depth" ? Program("world", $"{switches} {shader.ToUpperInvariant()}") : Program(shader, switches);

    /// <summary>A picture that nobody has seen for some minutes is read again when it is shown: an evening among couriers would fill the card.</summary>
    private void Forget()
    {
        var kept = 0;
        for (var i = 0; i < _pictures.Count; i++)
        {
            if (!_pictures[i].TryGetTarget(out var picture) || picture.Copy is not { } copy || copy.Owner != this) continue;
            if (picture.Source != null && _now - copy.LastUse >= Kept) picture.Copy = null; // whose finalizer deletes it
            else _pictures[kept++] = _pictures[i];
        }
        _pictures.RemoveRange(kept, _pictures.Count - kept);
    }

    private void Tidy()
    {
        while (_discarded.TryDequeue(out var delete)) delete(Gl);
    }

    private void Listen()
    {
        Gl.Enable(EnableCap.DebugOutput);
        Gl.Enable(EnableCap.DebugOutputSynchronous);
        Gl.DebugMessageCallback((_, _, _, severity, length, message, _) =>
        {
            if (severity != GLEnum.DebugSeverityNotification) Console.Error.WriteLine($"OpenGL: {Marshal.PtrToStringUTF8(message, length)}");
        }, null);
    }
}
