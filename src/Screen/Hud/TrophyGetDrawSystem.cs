namespace Town;

/// <summary>Announces trophies whose conditions have just been met, one banner after another.</summary>
public sealed class TrophyGetDrawSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IPausable
{
    const int SearchInterval = 100;
    const int ShownFrames = 100, SlideFrames = 10, SlideWay = 30;
    const int Width = 240, Top = 55;
    const int Banner = 196, ClappingFigure = 43;

    readonly KeptText title_ = new(static id => Data.trophyData[id].GetTrophyTitle());

    int loopCounter;
    int prodctionFrame;

    /// <summary>Numbers of the trophies to announce; the first is shown.</summary>
    readonly List<int> stackProcTropy = [];

    static TrophyGetDrawSystem? Current => World.world.HasSystem(typeof(TrophyGetDrawSystem)) ? World.world.GetSystem<TrophyGetDrawSystem>() : null;

    internal IReadOnlyList<int> Announced => stackProcTropy;

    public void Init(World world)
    {
        loopCounter = prodctionFrame = 0;
        stackProcTropy.Clear();
        world.AddEventHandler<TouchEvent>(EventType.ButtonTouch, OnButtonTouch);
    }

    public bool NeedsUpdate(int frameCount) => enabled;
    public bool NeedsDraw() => enabled;
    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        loopCounter = (loopCounter + 1) % int.MaxValue;
        DropReceived();
        if (stackProcTropy.Count == 0)
        {
            prodctionFrame = 0;
            if (loopCounter % SearchInterval == 0)
                FindReceivable();
        }
        else if (++prodctionFrame > ShownFrames)
        {
            stackProcTropy.RemoveAt(0);
            prodctionFrame = 0;
        }
    }

    void DropReceived()
    {
        for (int i = 0; i < stackProcTropy.Count;)
        {
            if (Lib.CheckLength(Data.trophyData, stackProcTropy[i]) && Data.trophyData[stackProcTropy[i]] is { IsComplete: false })
            {
                i++;
                continue;
            }
            stackProcTropy.RemoveAt(i);
            if (i == 0)
                prodctionFrame = 0;
        }
    }

    /// <summary>Tests the found trophies again and marks those whose conditions all hold.</summary>
    public static void CehckTrophyReceivable() => Current?.FindReceivable();

    void FindReceivable()
    {
        for (int i = 0; i < Data.trophyData.Length; i++)
            if (Data.trophyData[i] is { isFound: true, IsComplete: false, IsReceivable: false } trophy && (trophy.clearCond.Length == 0 || apdat_.CheckTerm(trophy.clearCond, true)))
            {
                stackProcTropy.Add(i);
                trophy.ChangeReceivable();
            }
    }

    /// <summary>Shows every banner, for developers.</summary>
    public void AddAllTropiesToStackProcTrophy()
    {
        if (!Config.DEBUG)
            return;
        for (int i = 0; i < Data.trophyData.Length; i++)
            if (Data.trophyData[i] != null && !stackProcTropy.Contains(i))
                stackProcTropy.Add(i);
    }

    public void Draw(Graphics g) => Draw(g, (view_.GetGameWidth() - Width) / 2, Top);

    public void Draw(Graphics g, int x, int y)
    {
        if (stackProcTropy.Count == 0 || !apdat_.IsTopFormGame())
            return;
        int opacity = 255;
        if (prodctionFrame <= SlideFrames)
        {
            y += Graph.Easing(-SlideWay, 0, SlideFrames, prodctionFrame, 100);
            opacity = Graph.Easing(0, 255, SlideFrames, prodctionFrame, 100);
        }
        else if (prodctionFrame >= ShownFrames - SlideFrames)
        {
            int leaving = prodctionFrame - (ShownFrames - SlideFrames);
            y += Graph.Easing(0, -SlideWay, SlideFrames, leaving, 100);
            opacity = Graph.Easing(255, 0, SlideFrames, leaving, 100);
        }

        if (opacity != 255)
            g.PushRenderMode(Graphics.OP_ADD, opacity, 255 - opacity);
        apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, Banner, 0, -1, -1);
        if (opacity == 255)
            DrawTrophy(g, Data.trophyData[stackProcTropy[0]], x, y);
        GameView.AddTouch(g, GameView.ID_BUTTON, x + 40, y, 160, 64, GameView.VALUE_TROPY_GET_WND);
        if (opacity != 255)
            g.PopRenderMode();
    }

    void DrawTrophy(Graphics g, TrophyData trophy, int x, int y)
    {
        g.PushClip(x + 40, y + 18, 160, 28);
        apdat_.DrawChara(g, x + 68, y + 44, ClappingFigure, prodctionFrame, 34, 100);
        apdat_.DrawChara(g, x + 88, y + 44, ClappingFigure, prodctionFrame, 28, 100);
        g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        apdat_.DrawChara(g, x + 152, y + 44, ClappingFigure, prodctionFrame, 37, 100);
        g.SetFlipMode(Graphics.FLIP_NONE);
        g.PopClip();
        apdat_.DrawSebAnchor(g, x + 120, y + 45, AppData.RSRES_COM, TrophyIcon, trophy.icon, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, -1);
        g.PushFont(10);
        g.DrawString(AppData.LT("トロフィ獲得!"), x + 120, y + 3, Graphics.ANCHOR_CENTER, AppData.ColorWhite);
        g.DrawString(title_.Of(stackProcTropy[0]), x + 120, y + 49, Graphics.ANCHOR_CENTER, AppData.ColorWhite);
        g.PopFont();
    }

    public void OnButtonTouch(TouchEvent e)
    {
        if (e.type == TouchEvent.TYPE_CLICK && e.component is { id: GameView.ID_BUTTON } area && (area.value & ~0xFFFF) == GameView.VALUE_TROPY_GET_WND
            && WindowKinds.Exists(SubForm.TYPE_TROPHY))
            formMan_.Push(new SubForm(SubForm.TYPE_TROPHY));
    }
}
