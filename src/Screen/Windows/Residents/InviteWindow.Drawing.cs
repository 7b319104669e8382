namespace Town;

public sealed partial class InviteWindow
{
    const int StarSeb = 87, Focus = 88, LackDigits = 112;
    const int Waits = 2, Walks = 6;
    const int Floor = 128, StageTop = 49, StageHeight = 92, CostHeight = 17;

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "転入者を選ぶ", 0, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        g.DrawFitted("誰に来てもらいますか", 15, 37, 210, AppData.ColorBlack, Centre);
        Game.DrawSeb(g, StageLeft, StageTop, AppData.RSRES_GAME, StreetBackdrop, 0, -1, -1);
        g.PushFont(10);
        g.ClipRect(StageLeft, StageTop, StageWidth, StageHeight, true);
        for (int i = 0; i < candidates_.Count; i++)
            DrawCandidate(g, candidates_[i], i);
        g.PopClip();
        g.PopFont();
        if (isWalking_)
            SceneTouch.Add(g, View);
        else if (ChosenCandidate is not { } chosen)
            g.DrawFitted("来てほしい人を選んでください", 18, 165, 204, AppData.ColorBlack, Centre);
        else
        {
            DrawFacts(g, chosen);
            Form.DrawButton2(g, AppData.LT("決定"), 71, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1,
                TouchOption.Create().Margin(10, 10, 10, 10));
        }
    }

    void DrawCandidate(Graphics g, Candidate candidate, int index)
    {
        int x = candidate.X;
        bool isChosen = candidate == ChosenCandidate;
        if (isChosen)
            Game.DrawSeb(g, x - 24, Floor - 40, AppData.RSRES_GAME, Focus, 0, -1, -1);
        Game.DrawHuman(g, x, Floor, isWalking_ && x > candidate.Target ? Walks : Waits, candidate.Frame, candidate.Chara, 0, 100, -1, -1, -1, false);
        if (isWalking_)
            return;
        DrawCost(g, candidate.Chara.moveInCost, x);
        DrawStars(g, candidate.Chara.charaRank_, x);
        if (isChosen)
        {
            // The name of who stands at the side stays on the stage.
            int half = Math.Min(g.StringWidth(candidate.Name) / 2 + 3, StageWidth / 2);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(candidate.Name, Math.Clamp(x, StageLeft + half, StageLeft + StageWidth - half), Floor - 77, AppData.ColorBlack, Centre);
        }
        // Only chooses: the decide key is for the button.
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x - 24, Floor - 40, 48, 48, GameView.VALUE_SELECT | index, TouchOption.Create(16).Margin(10, 10, 10, 10));
    }

    void DrawCost(Graphics g, int[] cost, int x)
    {
        int y = Floor - 56;
        for (int kind = 0; kind < cost.Length; kind++)
        {
            if (cost[kind] <= 0)
                continue;
            // Without the plate a price looks like the sign of the shop behind it.
            Plate.Draw(g, x - 23, y, cost[kind] < 10 ? 31 : 37, CostHeight - 1, Plate.Cream);
            Game.DrawSeb(g, x - 21, y, AppData.RSRES_COM, PointIcon, kind, -1, -1);
            Game.DrawNumImage(g, cost[kind], Game.CheckStudyPoint(cost[kind], kind) ? AppData.RESCOM_SEB_NUM_BLUE : LackDigits, x - 2, y + 5, Left, false, 100);
            y -= CostHeight;
        }
    }

    /// <summary>The more there are, the closer they stand.</summary>
    void DrawStars(Graphics g, int rank, int x)
    {
        int pitch = rank <= 4 ? 8 : Math.Max(8 - 2 * ((rank - 4) / 2), 2);
        x -= (pitch * (rank - 1) + 8) / 2;
        for (int i = 0; i < rank; i++)
            Game.DrawSeb(g, x + pitch * i, Floor + 2, AppData.RSRES_GAME, StarSeb, 0, -1, -1);
    }

    static void DrawFacts(Graphics g, Candidate chosen)
    {
        var chara = chosen.Chara;
        g.PushFont(11);
        Fact("ﾗﾝｸ", NumberTexts.Of(chara.charaRank_), 20, 54, 71, 150);
        Fact("職業", chosen.Job, 73, 98, 166, 150);
        Fact("給料", chosen.Salary, 170, 198, 224, 150);
        Fact("IQ", NumberTexts.Of(chara.param[CharaData.PARAM_KEY_IQ]), 20, 37, 53, 164);
        // The longest of these words in English has the room that the shortest leaves.
        Fact("勤勉", NumberTexts.Of(chara.param[CharaData.PARAM_KEY_LEAN]), 55, 98, 118, 164);
        Fact("魅力", NumberTexts.Of(chara.param[CharaData.PARAM_KEY_CHARM]), 120, 148, 168, 164);
        Fact("才能", NumberTexts.Of(chara.param[CharaData.PARAM_KEY_TALENT]), 170, 198, 224, 164);
        Fact("体力", NumberTexts.Of(chara.param[CharaData.PARAM_KEY_STAMINA]), 20, 54, 71, 178);
        Fact("年代", chosen.Age, 73, 98, 160, 178);
        Fact("性別", chosen.Gender, 162, 190, 224, 178);
        g.PopFont();

        void Fact(string label, string value, int x, int valueX, int end, int middle)
        {
            g.DrawFitted(label, x, middle, valueX - x - 5, AppData.ColorBlue);
            g.DrawString(":", valueX - 4, middle - 6, Left, AppData.ColorBlue);
            g.DrawFitted(value, valueX, middle, end - valueX, AppData.ColorBlack);
        }
    }
}
