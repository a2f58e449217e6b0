using System.Numerics;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Draws flat pictures in their order, one call a batch.</summary>
internal sealed class FlatPainter(Graphics graphics)
{
    private const float Endless = 1e6f;
    private readonly List<FlatPicture> _sorted = [];

    /// <summary>Those bound to this camera, or the ones above all.</summary>
    public void Draw(List<FlatPicture> pictures, Camera? camera, Vector2 target)
    {
        _sorted.Clear();
        foreach (var picture in pictures)
        {
            if (picture.Copy?.Owner != graphics) picture.Copy = new(graphics); // also while it is empty: it may fill in the middle of a run
            if (picture.Camera != camera || picture.Batches.Count == 0) continue;
            var place = _sorted.Count;
            while (place > 0 && _sorted[place - 1].Order > picture.Order) place--; // equals stay in the order they came
            _sorted.Insert(place, picture);
        }
        if (_sorted.Count == 0) return;
        Begin();
        foreach (var picture in _sorted) Draw(picture, target);
    }

    /// <summary>Draws nothing of a texture: its copy and the shader for its kind are there when somebody waits for them.</summary>
    public void Prime(Texture texture)
    {
        var picture = new FlatPicture { VertexCount = 4, IndexCount = 6, Copy = new(graphics) };
        picture.Batches.Add(new(0, picture.IndexCount, texture, null, null, FlatClip.None));
        Begin();
        Draw(picture, Vector2.One);
    }

    private void Begin()
    {
        var gl = graphics.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    private void Draw(FlatPicture picture, Vector2 target)
    {
        picture.Copy!.Bind(picture);
        var m = picture.ToPixels;
        var (rowX, rowY) = (new Vector3(m.M11, m.M21, m.M31) * 2 / target.X, new Vector3(m.M12, m.M22, m.M32) * 2 / target.Y);
        var pixelsPerUnit = new Vector2(m.M11, m.M12).Length();

        GpuProgram? last = null;
        foreach (var batch in picture.Batches)
        {
            if (batch.IndexCount == 0) continue;
            var program = ProgramFor(batch.Material);
            if (program != last)
            {
                program.Use();
                program.Set("_RowX", rowX - Vector3.UnitZ);
                program.Set("_RowY", rowY - Vector3.UnitZ);
                last = program;
            }
            Clip(program, batch.Clip, pixelsPerUnit);
            if (batch.Material is { } material) graphics.Apply(program, material);
            program.Set("_TopDown", batch.Texture is RenderTexture ? 0 : 1);
            graphics.Bind(0, batch.Texture);
            graphics.Bind(1, batch.Letters ?? graphics.NoLetters);
            graphics.Draw(batch.IndexCount, DrawElementsType.UnsignedInt, batch.FirstIndex * sizeof(int));
        }
    }

    private GpuProgram ProgramFor(Material? material) => material?.Shader switch
    {
        "shine" => graphics.Program("flat", " SHINE"),
        "tint" => graphics.Program("flat", " TINT"),
        _ => graphics.Program("flat"),
    };

    private static void Clip(GpuProgram program, in FlatClip clip, float pixelsPerUnit)
    {
        var (min, max) = (Vector2.Max(clip.Min, new(-Endless)), Vector2.Min(clip.Max, new(Endless)));
        var half = Vector2.Max(max - min, default) / 2;
        program.Set("_Clip", new Vector4(min + half, half.X, half.Y));
        program.Set("_ClipEdge", new Vector3(Math.Min(clip.Radius, Math.Min(half.X, half.Y)), pixelsPerUnit, clip.IsHole ? -1 : 1));
    }
}
