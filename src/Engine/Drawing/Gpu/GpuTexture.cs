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

    ~GpuTexture() => Discard();

    public Graphics Owner { get; }
    public uint Id { get; }

    /// <summary>When it was last drawn with, by <see cref="Environment.TickCount64"/>.</summary>
    public long LastUse { get; set; }

    /// <summary>Only if it can be drawn into.</summary>
    public GpuTarget? Target { get; }

    /// <summary>Sooner than its finalizer would.</summary>
    public void Release()
    {
        GC.SuppressFinalize(this);
        Discard();
    }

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
        var unmipped = texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest;
        Set(TextureParameterName.TextureMinFilter, (int)(mipmaps ? TextureMinFilter.LinearMipmapLinear : unmipped));
        Set(TextureParameterName.TextureMagFilter, (int)(texture.Smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        Set(TextureParameterName.TextureWrapS, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
        Set(TextureParameterName.TextureWrapT, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
    }

    private void Discard()
    {
        var (id, target) = (Id, Target);
        Owner.Discard(gl =>
        {
            gl.DeleteTexture(id);
            target?.Delete(gl);
        });
    }

    /// <summary>All of it the first time, then only what changed.</summary>
    private void Upload(Texture texture)
    {
        var levels = texture.Mipmaps ? Math.Min(texture.MipmapLevels, BitOperations.Log2((uint)Math.Max(texture.Width, texture.Height))) : 0;
        Owner.Gl.BindTexture(TextureTarget.Texture2D, Id);
        if (_version == -1) MakeRoom(texture, levels);
        if (texture is SpritePage page)
        {
            foreach (var sprite in page.Missing(all: _version == -1)) Send(page, sprite, levels);
            page.TellSent();
            return;
        }
        var (first, end) = texture.TakeChangedRows();
        if (_version == -1) (first, end) = (0, texture.Height);
        else (first, end) = (first >> levels << levels, Math.Min(((end - 1 >> levels) + 1) << levels, texture.Height)); // whole rows of the smallest copy
        if (end <= first) return;
        var row = texture.Width * (texture.Format == TextureFormat.Rgba ? 4 : 1);
        var smaller = levels > 0 ? (byte*)NativeMemory.Alloc((nuint)(row * Half(end - first))) : null;
        fixed (byte* pixels = texture.Pixels) Send(texture, pixels + first * row, smaller, 0, first, texture.Width, end - first, levels);
        NativeMemory.Free(smaller);
        texture.LetGo();
    }

    private void MakeRoom(Texture texture, int levels)
    {
        Set(TextureParameterName.TextureMaxLevel, levels);
        var (format, stored) = texture.Format == TextureFormat.Rgba ? (PixelFormat.Rgba, InternalFormat.Rgba8) : (PixelFormat.Red, InternalFormat.R8);
        for (var (level, width, height) = (0, texture.Width, texture.Height); level <= levels; level++, width = Half(width), height = Half(height))
            Owner.Gl.TexImage2D(TextureTarget.Texture2D, level, stored, (uint)width, (uint)height, 0, format, PixelType.UnsignedByte, null);
    }

    private void Send(SpritePage page, in PlacedSprite sprite, int levels)
    {
        var pixels = Owner.Pixels(sprite.Width * sprite.Height * 4);
        sprite.Draw(pixels);
        fixed (byte* from = pixels) Send(page, from, from, sprite.X, sprite.Y, sprite.Width, sprite.Height, levels);
    }

    /// <summary>Sends a part and its smaller copies. Those are made here: a driver would compile shaders for that, and redo a whole atlas for one new sprite.</summary>
    /// <param name="smaller">Room for them. It may be where the pixels are.</param>
    private void Send(Texture texture, byte* pixels, byte* smaller, int x, int y, int width, int height, int levels)
    {
        var (channels, format) = texture.Format == TextureFormat.Rgba ? (4, PixelFormat.Rgba) : (1, PixelFormat.Red);
        for (var level = 0; ; level++)
        {
            if (y >> level < Math.Max(texture.Height >> level, 1))
                Owner.Gl.TexSubImage2D(TextureTarget.Texture2D, level, x >> level, y >> level, (uint)width, (uint)height, format, PixelType.UnsignedByte, pixels);
            if (level == levels) return;
            Shrink(pixels, smaller, width, height, channels);
            pixels = smaller;
            (width, height) = (Half(width), Half(height));
        }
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
