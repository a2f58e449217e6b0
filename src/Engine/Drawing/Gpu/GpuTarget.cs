using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>What drawing into a texture needs: a depth buffer, and a second picture with several samples a pixel if edges shall be smooth.</summary>
internal sealed class GpuTarget
{
    private readonly uint _plain, _sampled, _color, _depth;
    private readonly int _width, _height;

    public GpuTarget(Graphics graphics, RenderTexture texture, uint id)
    {
        var gl = graphics.Gl;
        (_width, _height) = (texture.Width, texture.Height);
        gl.BindTexture(TextureTarget.Texture2D, id);
        unsafe { gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)_width, (uint)_height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null); }
        var bound = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding); // somebody may be drawing there
        _plain = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _plain);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, id, 0);

        var samples = (uint)Math.Min(texture.Samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        if (samples > 1)
        {
            _sampled = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _sampled);
            _color = Attach(gl, FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8, samples);
        }
        _depth = Attach(gl, FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8, samples);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics card can't draw into a texture of {_width} x {_height}.");
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, bound);
    }

    /// <summary>Where to draw.</summary>
    public uint Framebuffer => _sampled != 0 ? _sampled : _plain;

    /// <summary>Where the finished picture is.</summary>
    public uint Finished => _plain;

    /// <summary>After drawing: brings the samples together.</summary>
    public void Resolve(GL gl)
    {
        if (_sampled != 0) Copy(gl, _sampled, _plain);
    }

    /// <summary>Puts the finished picture into another framebuffer of the same size.</summary>
    public void CopyTo(GL gl, uint framebuffer) => Copy(gl, _plain, framebuffer);

    private void Copy(GL gl, uint from, uint to)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void Delete(GL gl)
    {
        gl.DeleteFramebuffer(_plain);
        gl.DeleteFramebuffer(_sampled);
        gl.DeleteRenderbuffer(_color);
        gl.DeleteRenderbuffer(_depth);
    }

    private uint Attach(GL gl, FramebufferAttachment place, InternalFormat format, uint samples)
    {
        var id = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, id);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples > 1 ? samples : 0, format, (uint)_width, (uint)_height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, id);
        return id;
    }
}
