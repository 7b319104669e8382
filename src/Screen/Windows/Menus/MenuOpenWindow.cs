namespace Town;

/// <summary>A button that has just joined the menu bar grows over the darkened town, flashes and takes its place.</summary>
[WindowKindOf(SubForm.TYPE_MENU_OPEN_PRODUCTION)]
public sealed class MenuOpenWindow : WindowKind
{
    const int ButtonSeb = 71;
    const int Darkness = 128;

    /// <summary>Updates of each step: it grows dark, the button comes, the button settles.</summary>
    static readonly int[] stepLengths_ = [22, 22, 12];

    int index_;
    int processStep_;
    int frame_;

    public override void Init()
    {
        processStep_ = frame_ = 0;
        index_ = Array.FindIndex(MenuSystem.MENU_LIST, menu => menu[0] == Form.value1_);
        if (index_ < 0 || GameForm.IsNetMode())
            Form.PopAtOnce();
    }

    public override void Update()
    {
        if (++frame_ < stepLengths_[processStep_])
            return;
        if (processStep_ < stepLengths_.Length - 1)
        {
            processStep_++;
            frame_ = 0;
            return;
        }
        Game.OpenMenu(Form.value1_, true);
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        if (index_ < 0)
            return;
        g.PushOrigin(0, 0, false);
        int dark = processStep_ == 0 ? Graph.Easing(0, Darkness, 20, frame_, 80) : Darkness;
        g.SetRenderMode(Graphics.OP_ADD, dark, 255 - dark);
        g.FillRect(0, 0, View.GetGameWidth(), View.GetGameHeight(), AppData.ColorBlack);
        g.SetRenderMode();
        if (processStep_ > 0)
            DrawButton(g);
        GameView.AddTouch(GameView.ID_DLGCMD);
        g.PopOrigin();
    }

    void DrawButton(Graphics g)
    {
        int scale = processStep_ == 1 ? Easing.BackOut(0, 50, 10, frame_) : Graph.Easing(50, 25, 10, frame_, 100);
        var place = MenuSystem.GetMenuPos(index_);
        int left = Numeric.ToInt(place.x), top = Numeric.ToInt(place.y), grown = (136 * scale) - 3400;
        // At the edges it grows into the screen.
        int x = Math.Max(left + 17 - (left >= 201 ? grown / 100 : 0) - (top <= 49 ? grown / 400 : 0), 17 * scale / MenuSystem.ButtonScale);
        int y = top + 17 + (top <= 49 ? grown / 100 : 0);
        int picture = MenuSystem.MENU_LIST[index_][3];
        var pictures = Game.GetResourceManager(AppData.RSRES_GAME2);
        pictures?.DrawSebEx(g, x, y, ButtonSeb, picture, scale, Middle);
        if (processStep_ == 1)
        {
            g.SetRenderMode(Graphics.OP_ADD, Graph.Easing(255, 0, 10, frame_ - 10, -100), 255);
            pictures?.DrawSebEx(g, x, y, ButtonSeb, picture, scale, Middle);
            g.SetRenderMode();
        }
        if (scale >= MenuSystem.ButtonScale)
            MenuSystem.DrawLabel(g, Form.value1_, x, y, scale);
    }
}
