namespace Town;

/// <summary>The pictures of the angels and devils that visit the town.</summary>
static class VisitorFigure
{
    /// <summary>The sprites: towards the player, and to the side.</summary>
    public const int Faces = 185, Turns = 186;

    /// <param name="type">One of the types of <see cref="HappeningSlotData"/>.</param>
    /// <param name="x">Of the feet.</param>
    public static void Draw(Graphics g, int type, int x, int y, int sprite, int frame, int layer = 0, int scale = 100) =>
        AppData.GetInstance().GetResourceManager(AppData.RSRES_GAME)?.DrawSebImg(g, x, y, sprite, frame, HappeningSlotData.IMAGE_LIST[type], layer, scale, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP);
}
