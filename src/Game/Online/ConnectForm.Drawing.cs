namespace Town;

// Walls that rise while one waits, and a hint below them.
public partial class ConnectForm
{
    const int PanelWidth = 240;
    const int PanelHeight = 120;
    const int RESCONNECT_SEB_CONNECT_BG = 0;
    const int RESCONNECT_SEB_CONSTRUCT_WALL = 1;
    const int Cycle = 60;
    const int FramesToRead = 20;

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.SetOrigin((view_.GetGameWidth() - PanelWidth) / 2, (view_.GetGameHeight() - PanelHeight) / 2);
        try
        {
            DrawPanel(g);
        }
        finally
        {
            g.SetOrigin(0, 0);
        }
    }

    static void DrawPanel(Graphics g)
    {
        resConnect_?.DrawSeb(g, 40, 0, RESCONNECT_SEB_CONNECT_BG, 0);
        g.SetColor(30, 30, 30);
        g.PushImageClip(44, 15, 152, 38);
        string word;
        if (dispType_ == DISP_TYPE_CONNECT)
        {
            word = LT(frame_ < FramesToRead ? "通信中" : "読込中");
            if (TownView.IsNetMode())
                DrawWalkers(g, NetTownSystem.GetHumanList());
        }
        else
        {
            word = LT(dispType_ == DISP_TYPE_GET_TIME ? "時刻取得中" : "読込中");
            if (rate_ != -1)
            {
                rate_ = Math.Clamp(rate_, 0, 100);
                word += $" {rate_}%";
            }
            DrawWalls(g);
        }
        g.PopImageClip();

        g.PushFont(10);
        g.SetColor(AppData.ColorBlack);
        g.DrawString(word + new string('.', frame_ / 4 % 4), 101, 4);
        g.PopFont();
        if (frame_ % Cycle == 0)
            LotHintData();
        if (SpritePart.At(Data.hintsData, hintId_) is not { } hint)
            return;
        g.SetColor(240, 240, 240);
        g.DrawString(LT("ヒント"), 120, 56, Graphics.ANCHOR_CENTER);
        TextLayout.Draw(g, hint.text, 45, 72, 150, 44, AppData.ColorWhite, 2, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
    }

    static void DrawWalls(Graphics g)
    {
        int step = frame_ % Cycle / 4;
        for (int wall = 0; wall <= step / 5; wall++)
            resConnect_?.DrawSeb(g, 80 + 40 * wall, 48, RESCONNECT_SEB_CONSTRUCT_WALL, Math.Min(Math.Max(step - 5 * wall, 0), 4));
    }

    static void DrawWalkers(Graphics g, List<Entity> people)
    {
        const int Walk = 5;

        for (int i = 0; i < people.Count; i++)
            if (people[(randValue_ % people.Count + i) % people.Count] is { hasHuman: true } person)
                AppData.GetInstance().DrawHuman(g, (frame_ * 2 + i * 50) % 320 - 40, 50, Walk, frame_ + i * 3, person.human.GetChara(),
                    AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
    }

    /// <summary>Chooses a hint by weight.</summary>
    static void LotHintData()
    {
        if (Data.hintsData == null)
            return;
        int sum = 0;
        foreach (var hint in Data.hintsData)
            if (IsShown(hint))
                sum += hint.rate;
        foreach (var hint in Data.hintsData)
        {
            if (!IsShown(hint))
                continue;
            if (hint.rate > 0 && Lib.Lottery(sum, hint.rate))
            {
                hintId_ = hint.id;
                return;
            }
            sum -= hint.rate;
        }
    }

    static bool IsShown(HintsData? hint)
    {
        if (hint == null)
            return false;
        if (hintFlag_ != 0)
            return hint.Check(hintFlag_);
        return !hint.Check(HintsData.FLAG_BEFORE_TOWN_BATTLE) && !hint.Check(TownView.IsNetMode() ? HintsData.FLAG_MAIN_TOWN : HintsData.FLAG_NET_TOWN);
    }
}
