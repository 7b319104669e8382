namespace Town;

/// <summary>The town's stage, as large as the screen.</summary>
static class Stage
{
    const int BackdropImage = 89, Curtain = 90, Spotlight = 91, CurtainWidth = 120;

    static AppData Game => AppData.GetInstance();

    public static void Draw(Graphics g, GameView view)
    {
        int width = view.GetGameWidth();
        g.PushOrigin(0, 0, false);
        if (SpritePart.FindImage(Game.resGame_, BackdropImage) is { } backdrop)
            g.DrawScaledImage(backdrop, 0, 0, width, view.GetGameHeight() + 1, 0, 0, backdrop.GetWidth(), backdrop.GetHeight());
        // Drawn further aside where the stage is narrow.
        int drawn = Math.Min(width / 6, CurtainWidth);
        Game.DrawSeb(g, drawn - CurtainWidth, 0, AppData.RSRES_GAME, Curtain, 0, -1, -1);
        Game.DrawSeb(g, width - drawn, 0, AppData.RSRES_GAME, Curtain, 1, -1, -1);
        g.PopOrigin();
    }

    /// <param name="x">The lit spot on the floor.</param>
    public static void DrawLight(Graphics g, int x, int y)
    {
        g.PushRenderMode(Graphics.OP_ADD, 255, 255);
        Game.DrawSeb(g, x, y, AppData.RSRES_GAME, Spotlight, 0, -1, -1);
        g.PopRenderMode();
    }
}
