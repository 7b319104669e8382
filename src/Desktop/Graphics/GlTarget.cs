/*
 * Adds a framebuffer and a depth and stencil buffer to a texture, so that drawing lands in the
 * texture's pixels. The constructor joins them and checks the result; Free takes them apart when
 * the device runs the release.
 */
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A texture to draw into, with 24 bits of depth and 8 of stencil.</summary>
sealed class GlTarget : GlTexture, IRenderTarget
{
    readonly GlDevice device_;
    readonly uint depth_;

    public GlTarget(GlDevice device, int width, int height, HostPixelFormat format) : base(device, width, height, format)
    {
        device_ = device;
        var gl = device.Gl;
        // The framebuffer found here is bound again before the check can throw, so drawing
        // elsewhere goes on either way.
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

    protected override void Free()
    {
        // Goes first: if this is the current target, the device returns to the screen before the
        // framebuffer is deleted. The texture itself goes last, in base.Free.
        device_.DropTarget(this);
        device_.Gl.DeleteFramebuffer(Framebuffer);
        device_.Gl.DeleteRenderbuffer(depth_);
        base.Free();
    }
}
