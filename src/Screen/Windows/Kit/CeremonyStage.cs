namespace Town;

/// <summary>Where places are announced. On a tall screen a curtain hangs above its lights, and the floor goes on below.</summary>
static class CeremonyStage
{
    const int BackdropSeb = 229, Top = 15, Height = 219, Braid = 3;

    static readonly int
        curtain_ = Graphics.GetColorOfRGB(0x94, 0x2E, 0x40), braid_ = Graphics.GetColorOfRGB(0xFF, 0xEA, 0x88), floor_ = Graphics.GetColorOfRGB(0xFD, 0xEE, 0xCA);

    public static void Draw(Graphics g, GameView view)
    {
        var game = AppData.GetInstance();
        int left = -(int)g.GetOriginX(), top = -(int)g.GetOriginY(), width = view.GetGameWidth(), bottom = top + view.GetGameHeight();
        if (SpritePart.FindSeb(game.resCom_, BackdropSeb) is { } backdrop)
            game.DrawSebScale(g, left, Top, backdrop, 0, width, -1);
        if (top < Top)
        {
            g.FillRect(left, top, width, Top - top, curtain_);
            g.FillRect(left, Top - Braid, width, Braid, braid_);
        }
        if (bottom > Top + Height)
            g.FillRect(left, Top + Height, width, bottom - Top - Height, floor_);
    }
}
