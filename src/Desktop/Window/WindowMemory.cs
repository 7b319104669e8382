using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The memory that the system shows in a window.</summary>
sealed unsafe class WindowMemory
{
    readonly SDL_Window* window_;
    SDL_Rect[] parts_ = new SDL_Rect[16];

    public WindowMemory(SDL_Window* window)
    {
        window_ = window;
        // Otherwise this memory would be a texture, and its way to the window OpenGL.
        if (SDL_GetCurrentVideoDriver() == "x11")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }

    public bool Exists => SDL_GetWindowSurface(window_) != null;

    /// <summary>Copies parts of a picture of the window's size and shows them.</summary>
    public void Show(Sheet picture, ReadOnlySpan<Area> parts)
    {
        var surface = SDL_GetWindowSurface(window_);
        // The window may have got another size that nobody has been told yet.
        if (surface == null || surface->w != picture.Width || surface->h != picture.Height)
            return;
        if (parts_.Length < parts.Length)
            parts_ = new SDL_Rect[parts.Length];
        int count = 0;
        foreach (var area in parts)
        {
            var part = area.Cut(picture.Whole);
            if (part.IsEmpty)
                continue;
            int width = part.Right - part.Left;
            for (int y = part.Bottom; y < part.Top; y++)
                CopyRow(picture.Pixels + y * picture.Width + part.Left, surface, part.Left, picture.Height - 1 - y, width);
            parts_[count++] = new() { x = part.Left, y = picture.Height - part.Top, w = width, h = part.Top - part.Bottom };
        }
        fixed (SDL_Rect* shown = parts_)
            SDL_UpdateWindowSurfaceRects(window_, shown, count);
    }

    static void CopyRow(uint* from, SDL_Surface* surface, int x, int y, int width)
    {
        byte* to = (byte*)surface->pixels + y * surface->pitch + x * SDL_BYTESPERPIXEL(surface->format);
        if (surface->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888)
            SwapRedAndBlue(new(from, width), new(to, width));
        else
            SDL_ConvertPixels(width, 1, SDL_PIXELFORMAT_RGBA32, (nint)from, width * sizeof(uint), surface->format, (nint)to, surface->pitch);
    }

    // Runs for every pixel that is shown.
    static void SwapRedAndBlue(ReadOnlySpan<uint> from, Span<uint> to)
    {
        const uint Others = 0xFF00_FF00, Lowest = 0xFF;
        var blocks = MemoryMarshal.Cast<uint, Vector<uint>>(from);
        var shown = MemoryMarshal.Cast<uint, Vector<uint>>(to);
        for (int i = 0; i < shown.Length; i++)
            shown[i] = blocks[i] & new Vector<uint>(Others) | blocks[i] >>> 16 & new Vector<uint>(Lowest) | (blocks[i] & new Vector<uint>(Lowest)) << 16;
        for (int i = shown.Length * Vector<uint>.Count; i < to.Length; i++)
            to[i] = from[i] & Others | from[i] >> 16 & Lowest | (from[i] & Lowest) << 16;
    }
}
