using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>A texture's copy on the graphics card.</summary>
internal sealed unsafe class GpuTexture
{
    private int _version = -1;
    private (bool, bool, bool) _look;

    public GpuTexture(Graphics owner, Texture texture)
    {
        Owner = owner;
        Id = owner.Gl.GenTexture();
        if (texture is RenderTexture target) Target = new(owner, target, Id);
    }

    ~GpuTexture()
    {
        var (id, target) = (Id, Target);
        Owner.Discard(gl =>
        {
            gl.DeleteTexture(id);
            target?.Delete(gl);
        });
    }

    public Graphics Owner { get; }
    public uint Id { get; }

    /// <summary>Only if it can be drawn into.</summary>
    public GpuTarget? Target { get; }

    public void Refresh(Texture texture)
    {
        var isNew = _version != texture.Version && Target == null;
        if (isNew) Upload(texture);
        var look = (texture.Smooth, texture.Repeat, texture.Mipmaps);
        if (look == _look && _version != -1 && !isNew) return;
        _look = look;
        _version = texture.Version;
        Owner.Gl.BindTexture(TextureTarget.Texture2D, Id);
        var mipmaps = texture.Mipmaps && Target == null;
        Set(TextureParameterName.TextureMinFilter, mipmaps ? (int)TextureMinFilter.LinearMipmapLinear : (int)(texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest));
        Set(TextureParameterName.TextureMagFilter, (int)(texture.Smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        Set(TextureParameterName.TextureWrapS, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
        Set(TextureParameterName.TextureWrapT, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
    }

    /// <summary>All of it the first time, then only the rows that changed. The smaller copies are made here: a driver would compile shaders for that, and redo a whole atlas for one new sprite.</summary>
    private void Upload(Texture texture)
    {
        var (width, height, channels) = (texture.Width, texture.Height, texture.Format == TextureFormat.Rgba ? 4 : 1);
        var levels = texture.Mipmaps ? Math.Min(texture.MipmapLevels, BitOperations.Log2((uint)Math.Max(width, height))) : 0;
        var (first, end) = texture.TakeChangedRows();
        (first, end) = _version == -1 ? (0, height) : (first >> levels << levels, Math.Min(((end - 1 >> levels) + 1) << levels, height)); // whole rows of the smallest copy
        if (end <= first) return;

        var gl = Owner.Gl;
        var (format, stored) = channels == 4 ? (PixelFormat.Rgba, InternalFormat.Rgba8) : (PixelFormat.Red, InternalFormat.R8);
        gl.BindTexture(TextureTarget.Texture2D, Id);
        Set(TextureParameterName.TextureMaxLevel, levels);
        var smaller = (byte*)NativeMemory.Alloc((nuint)(levels > 0 ? Half(width) * Half(end - first) * channels : 0));
        fixed (byte* pixels = texture.Pixels)
        {
            var band = pixels + first * width * channels;
            for (var (level, rows) = (0, end - first); ; level++)
            {
                if (_version == -1) gl.TexImage2D(TextureTarget.Texture2D, level, stored, (uint)width, (uint)rows, 0, format, PixelType.UnsignedByte, band);
                else if (first >> level < height) gl.TexSubImage2D(TextureTarget.Texture2D, level, 0, first >> level, (uint)width, (uint)rows, format, PixelType.UnsignedByte, band);
                if (level == levels) break;
                Shrink(band, smaller, width, rows, channels);
                band = smaller;
                (width, height, rows) = (Half(width), Half(height), Half(rows));
            }
        }
        NativeMemory.Free(smaller);
        texture.LetGo();
    }

    private static int Half(int pixels) => Math.Max(pixels / 2, 1);

    /// <summary>Each pixel is the mean of four. It may write where it reads: it never overtakes itself.</summary>
    private static void Shrink(byte* from, byte* to, int width, int height, int channels)
    {
        var (right, below) = (width > 1 ? channels : 0, height > 1 ? width * channels : 0);
        for (var y = 0; y < Half(height); y++)
        {
            var at = from + 2 * y * below;
            for (var x = Half(width); x > 0; x--, at += right)
                for (var channel = 0; channel < channels; channel++, at++) *to++ = (byte)((at[0] + at[right] + at[below] + at[below + right] + 2) / 4);
        }
    }

    private void Set(TextureParameterName name, int value) => Owner.Gl.TexParameter(TextureTarget.Texture2D, name, value);
}
