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
        Set(TextureParameterName.TextureMaxLevel, texture.MipmapLevels);
        if (mipmaps && isNew) Owner.Gl.GenerateMipmap(TextureTarget.Texture2D);
        Set(TextureParameterName.TextureMinFilter, mipmaps ? (int)TextureMinFilter.LinearMipmapLinear : (int)(texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest));
        Set(TextureParameterName.TextureMagFilter, (int)(texture.Smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        Set(TextureParameterName.TextureWrapS, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
        Set(TextureParameterName.TextureWrapT, (int)(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge));
    }

    /// <summary>All of it the first time, then only the rows that changed.</summary>
    private void Upload(Texture texture)
    {
        var gl = Owner.Gl;
        var (format, bytes) = texture.Format == TextureFormat.Rgba ? (PixelFormat.Rgba, 4) : (PixelFormat.Red, 1);
        var (first, end) = texture.TakeChangedRows();
        gl.BindTexture(TextureTarget.Texture2D, Id);
        fixed (byte* pixels = texture.Pixels)
        {
            if (_version == -1) gl.TexImage2D(TextureTarget.Texture2D, 0, bytes == 4 ? InternalFormat.Rgba8 : InternalFormat.R8, (uint)texture.Width, (uint)texture.Height, 0, format, PixelType.UnsignedByte, pixels);
            else if (end > first) gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, first, (uint)texture.Width, (uint)(end - first), format, PixelType.UnsignedByte, pixels + first * texture.Width * bytes);
        }
        texture.LetGo();
    }

    private void Set(TextureParameterName name, int value) => Owner.Gl.TexParameter(TextureTarget.Texture2D, name, value);
}
