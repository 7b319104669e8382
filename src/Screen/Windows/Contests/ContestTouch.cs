namespace Town;

/// <summary>A touch anywhere hastens a scene, and goes on from its end.</summary>
static class ContestTouch
{
    public static void Add(Graphics g, GameView view, bool isOver)
    {
        if (isOver)
        {
            SceneTouch.Add(g, view);
            return;
        }
        g.PushOrigin(0, 0, false);
        GameView.AddTouch(g, GameView.ID_KEYPRESS, 0, 0, view.GetGameWidth(), view.GetGameHeight(), Canvas.KEYID_USER1);
        g.PopOrigin();
    }
}
