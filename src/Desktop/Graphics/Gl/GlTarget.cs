using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A texture to draw into, with 24 bits of depth and 8 of stencil.</summary>
sealed class GlTarget : GlTexture, IRenderTarget
{
    readonly GlDevice device_;
    readonly uint depth_;

    public GlTarget(GlDevice device, int width, int height, HostPixelFormat format, bool isForWindow = false) : base(device, width, height, format, isForWindow)
    {
        device_ = device;
        IsForWindow = isForWindow;
        var gl = device.Gl;
        int active = gl.GetInteger(GetPName.DrawFramebufferBinding);
        Framebuffer = gl.GenFramebuffer();
        depth_ = gl.GenRenderbuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Handle, 0);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth_);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth_);
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)active);
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics card refuses a target of {width} x {height} pixels: {status}.");
    }

    public uint Framebuffer { get; }

    /// <summary>
    /// It is kept as software drivers keep a window: the top row first, each pixel with an alpha that stays 1.
    /// They show it by copying plain memory, at a tenth of the price.
    /// </summary>
    public bool IsForWindow { get; }

    /// <summary>The first row of an area, as the card counts them.</summary>
    public int FindRow(in Area area) => IsForWindow ? Height - area.Top : area.Bottom;

    protected override void Free()
    {
        device_.DropTarget(this);
        device_.Gl.DeleteFramebuffer(Framebuffer);
        device_.Gl.DeleteRenderbuffer(depth_);
        base.Free();
    }
}
