namespace VeltaLibrary;

public partial class Canvas
{
    const int ProbeSize = 32;
    const int FineDepth = 24, CoarseDepth = 16;

    /// <summary>
    /// Draws a row of pictures that only their depths keep apart. Where two of them can't be told, the card counts depths coarsely, and
    /// what is drawn is spread wider.
    /// </summary>
    internal static void ProbeDepth()
    {
        // Without pictures there is nothing to look at.
        bool isFine = VeltaPlugin.SupportsDepth24() && !Config.LOWDEPTH_TEST;
        SetDepthBits(isFine ? FineDepth : CoarseDepth);
        if (!isFine || !GameHost.Current.Graphics.CanDraw)
            return;
        using var target = Image.CreateImage(ProbeSize, ProbeSize, Image.Format.RGB24, Image.Filter.Point);
        using var red = Image.CreateImage(ProbeSize, ProbeSize, Image.Format.RGB24, Image.Filter.Point);
        using var green = Image.CreateImage(ProbeSize, ProbeSize, Image.Format.RGB24, Image.Filter.Point);
        red.Clear(Graphics.RED);
        green.Clear(Graphics.LIME);
        Offscreen.Render(target, (g, picture) =>
        {
            picture.Clear(Graphics.BLACK);
            for (int row = 0; row < ProbeSize; row++)
                g.DrawImage(row % 2 == 0 ? red : green, 0, row);
            return true;
        });
        for (int row = 1; row < ProbeSize; row++)
            if (target.GetRGBPixel(ProbeSize / 2, row) == target.GetRGBPixel(ProbeSize / 2, row - 1))
                SetDepthBits(CoarseDepth);
    }

    static void SetDepthBits(int bits)
    {
        // What has drawn so far reckons with other depths.
        if (Graphics.DepthBits != bits)
            graphicsBuffer_ = null;
        Graphics.DepthBits = Offscreen.DepthBits = bits;
    }
}
