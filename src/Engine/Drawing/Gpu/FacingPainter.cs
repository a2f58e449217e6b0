using MAVRO.Engine.Drawing.Effects;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Draws particles and trails, all from one buffer, those of the same material in one call where nothing lies between.</summary>
internal sealed unsafe class FacingPainter
{
    private static readonly string[] _forms = ["SPOT", "DISC", "RING", "STAR", "KITE", "STREAK"];
    private readonly Graphics _graphics;
    private readonly uint _array, _vertexBuffer, _indexBuffer;
    private readonly List<(FacingRenderer Renderer, float Depth)> _seen = new(256);
    private readonly List<(Material Material, int First, int Count)> _runs = new(64);
    private FacingVertex[] _vertices = new FacingVertex[1024];
    private int _indexedQuads;

    public FacingPainter(Graphics graphics)
    {
        _graphics = graphics;
        var gl = graphics.Gl;
        (_array, _vertexBuffer, _indexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        for (var i = 0u; i < 3; i++) gl.EnableVertexAttribArray(i);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(FacingVertex), (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, (uint)sizeof(FacingVertex), (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(FacingVertex), (void*)20);
    }

    /// <param name="over">Those over the flat pictures, or all others.</param>
    public void Draw(List<FacingRenderer> renderers, int layerMask, in Sight sight, bool over)
    {
        _seen.Clear();
        foreach (var renderer in renderers)
        {
            if (renderer.QuadCount == 0 || renderer.OverPictures != over || (renderer.SceneObject.Layer.Mask & layerMask) == 0) continue;
            var (center, radius) = renderer.Sphere;
            if (sight.Sees(center, radius, out var depth)) _seen.Add((renderer, depth));
        }
        if (_seen.Count == 0) return;
        _seen.Sort(static (a, b) =>
        {
            var order = a.Renderer.SharedMaterial.Queue.CompareTo(b.Renderer.SharedMaterial.Queue);
            return order != 0 ? order : b.Depth.CompareTo(a.Depth);
        });
        var quads = Write(sight);
        if (quads == 0) return;
        Send(quads);
        if (over) _graphics.Gl.Disable(EnableCap.DepthTest);
        else _graphics.Gl.Enable(EnableCap.DepthTest);
        Paint();
    }

    /// <summary>Draws nothing, so that the first particle of a run doesn't wait for its shader.</summary>
    public void Prime(Material material)
    {
        _runs.Clear();
        _runs.Add((material, 0, 1));
        _vertices.AsSpan(0, 4).Clear();
        Send(1);
        Paint();
    }

    private static int FormOf(Material material)
    {
        for (var i = 0; i < _forms.Length; i++)
            if (material.Keywords.Contains(_forms[i])) return i + 1;
        return 0;
    }

    private int Write(in Sight sight)
    {
        _runs.Clear();
        var quads = 0;
        foreach (var (renderer, _) in _seen)
        {
            var needed = (quads + renderer.QuadCount) * 4;
            if (needed > _vertices.Length) Array.Resize(ref _vertices, Math.Max(needed, _vertices.Length * 2));
            var written = renderer.Write(_vertices.AsSpan(quads * 4), sight);
            var material = renderer.SharedMaterial;
            if (_runs.Count > 0 && _runs[^1].Material == material) _runs[^1] = _runs[^1] with { Count = _runs[^1].Count + written };
            else _runs.Add((material, quads, written));
            quads += written;
        }
        return quads;
    }

    private void Send(int quads)
    {
        var gl = _graphics.Gl;
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        gl.BufferData<FacingVertex>(BufferTargetARB.ArrayBuffer, _vertices.AsSpan(0, quads * 4), BufferUsageARB.StreamDraw);
        if (quads <= _indexedQuads) return;
        _indexedQuads = _vertices.Length / 4;
        var indices = new int[_indexedQuads * 6];
        for (var i = 0; i < indices.Length; i++) indices[i] = i / 6 * 4 + (i % 6) switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 };
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    private void Paint()
    {
        var gl = _graphics.Gl;
        gl.Enable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        foreach (var (material, first, count) in _runs)
        {
            if (count == 0) continue;
            var program = _graphics.Program(material.Shader);
            program.Use();
            program.Set("_Form", FormOf(material));
            program.Set("_Adds", material.Keywords.Contains("FADE_MODE_ADDITIVE_SCREEN") ? 1f : 0f);
            _graphics.Apply(program, material);
            _graphics.Bind(0, material.Texture);
            _graphics.Draw(count * 6, DrawElementsType.UnsignedInt, first * 6 * sizeof(int));
        }
        gl.DepthMask(true);
    }
}
