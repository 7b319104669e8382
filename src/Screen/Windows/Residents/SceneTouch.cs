namespace Town;

/// <summary>Scenes go on wherever they are touched.</summary>
static class SceneTouch
{
    public static void Add(Graphics g, GameView view)
    {
        g.PushOrigin(0, 0, false);
        GameView.AddTouch(g, GameView.ID_DLGCMD, 0, 0, view.GetGameWidth(), view.GetGameHeight(), 0);
        g.PopOrigin();
    }
}
