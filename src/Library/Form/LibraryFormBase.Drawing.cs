namespace VeltaLibrary;

// What the windows of the library's screens have in common.
public partial class LibraryFormBase
{
    protected const int Centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    protected const string BackLabel = "戻る";

    const int FrameMargin = 8;
    const int TitleLayer = 9;

    protected static readonly int textColor_ = Graphics.GetColorOfRGB(44, 21, 10);
    protected static readonly int titleColor_ = Graphics.GetColorOfRGB(250, 250, 225);
    protected static readonly int selectedColor_ = Graphics.GetColorOfRGB(48, 181, 236);

    /// <summary>Darkens what lies below, and answers the size of the screen.</summary>
    protected static (int Width, int Height) Dim(Graphics g, int alpha)
    {
        var (width, height) = GetScreenSize();
        g.SetColor(0, 0, 0, alpha);
        g.FillRect(0, 0, width, height);
        return (width, height);
    }

    /// <summary>The library's window with its title bar.</summary>
    protected static void DrawWindow(Graphics g, int x, int y, int width, int height)
    {
        Veltalib.Window?.DrawRectLayer(g, x - FrameMargin, y - FrameMargin, width + 2 * FrameMargin, height + 2 * FrameMargin, 0, 0);
        Veltalib.Window?.DrawHorizontalLayer(g, x, y, width, 0, TitleLayer);
    }

    /// <summary>The strip behind a row or a button.</summary>
    protected static void DrawStrip(Graphics g, int x, int y, int width, bool isSelected) => Veltalib.Window?.DrawHorizontalLayer(g, x, y, width, isSelected ? 2 : 1, 0);
}
