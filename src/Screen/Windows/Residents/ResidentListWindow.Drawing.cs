namespace Town;

public sealed partial class ResidentListWindow
{
    const int NewsSeb = 9, Stand = 1;
    const int CandidateWidth = 40;

    static readonly int candidate_ = Graphics.GetColorOfRGB(0xFF, 0xE4, 0xE4);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, titles_[Form.page_], 0, 3))
            return;
        if (entries_.Count == 0)
        {
            g.SetColor(AppData.DEF_COLOR_WHITE);
            g.DrawStringBold("住民はまだいません。", 120, 100, AppData.DEF_COLOR_RED, Centre);
            return;
        }
        Form.DrawArrowLR(g, 63, 172, 24, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        if (Game.IsTopForm(Form))
        {
            g.PushOrigin(0, g.GetOriginY(), false);
            StatusRenderSystem.Draw(g, View.GetGameWidth() - 145, 0);
            g.PopOrigin();
            PopUpSystem.DrawTopAnnounce(g, frame_ % (2 * AnnounceFrames) < AnnounceFrames ? capacity_ : sorting_);
        }
        Form.DrawScrollList(g, 5 - Form.SpreadList(1), 80, false);
        if (Form.page_ >= averages_.Length)
            return;
        if (Game.IsPortrait())
            DrawAverages(g, averages_[Form.page_], View.GetGameHeight() - 42);
        else
            DrawAverageLine(g, averages_[Form.page_], View.GetGameHeight() - 22);
    }

    /// <summary>On a wide screen they stand side by side between the soft keys and leave more room to the list.</summary>
    static void DrawAverageLine(Graphics g, (string Name, string Value)[] averages, int y)
    {
        Plate.Draw(g, 14, y, 212, 20, Plate.Cream);
        int x = 18;
        foreach (var (name, value) in averages)
        {
            DrawPair(g, name, value, x, x + 98, y + 10);
            x += 106;
        }
    }

    static void DrawAverages(Graphics g, (string Name, string Value)[] averages, int y)
    {
        Plate.Draw(g, 54, y, 130, 34, Plate.Cream);
        foreach (var (name, value) in averages)
        {
            g.DrawFitted(name, 58, y + 10, 72, AppData.ColorBlack);
            g.DrawString(value, 181, y + 4, Right, AppData.ColorBlack);
            y += 14;
        }
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var entry = entries_[index];
        int frame = Form.loopCounter_;
        entry.Row.Draw(g, x, y, frame);
        if (entry.HasNews)
            Game.DrawSeb(g, x + 1, y + 2, AppData.RSRES_GAME, NewsSeb, 0, -1, -1);
        switch (Form.page_)
        {
            case Money: DrawMoney(g, entry.Facts, x, y); break;
            case Homes: DrawHome(g, entry, x, y); break;
            case Abilities:
                entry.Row.DrawAbilities(g, x, y, frame, -1);
                entry.Row.DrawFirstAbility(g, x, y, frame, -1);
                break;
            case Love: DrawLove(g, entry, x, y); break;
            case Wealth: DrawWealth(g, entry, x, y); break;
        }
        if (showsCursor_ && index == Form.select_)
            Form.DrawCursorRect(g, x, y, ResidentRow.Width, ResidentRow.Height);
    }

    static void DrawMoney(Graphics g, ResidentFacts facts, int x, int y)
    {
        g.DrawFitted(facts.Name, x + 23, y + 10, 116, AppData.ColorBlack);
        g.DrawFitted(facts.Job.name, x + 23, y + 26, 116, AppData.ColorBlack);
        DrawPair(g, "給料", facts.Salary, x + 142, x + 217, y + 10);
        DrawPair(g, "貯金", facts.Savings, x + 142, x + 217, y + 26);
    }

    void DrawHome(Graphics g, RegisterEntry entry, int x, int y)
    {
        var facts = entry.Facts;
        Game.DrawContestClearProgress(g, x + 27, y + 2, facts.Chara);
        g.DrawFitted(entry.Reach, x + 53, y + 10, 72, AppData.ColorBlack);
        g.DrawFitted(facts.HomeName, x + 217, y + 10, -90, AppData.ColorBlack, Right);
        g.DrawFitted(entry.Comfort, x + 23, y + 26, 116, AppData.ColorBlack);
        DrawPair(g, "地価", facts.LandPrice, x + 142, x + 217, y + 26);
    }

    void DrawLove(Graphics g, RegisterEntry entry, int x, int y)
    {
        g.PushFont(10);
        g.DrawFitted(entry.Facts.Name, x + 23, y + 8, 76, AppData.ColorBlack);
        g.DrawString(entry.Rank, x + 102, y + 3, Left, AppData.ColorBlack);
        if (entry.Facts.Person.human.IsMarried())
            g.DrawString("既婚", x + 170, y + 3, Left, Plate.Accent);
        g.PopFont();
        g.PushFont(9);
        for (int i = 0; i < RegisterEntry.MostCandidates; i++)
        {
            int right = x + 57 + CandidateWidth * i;
            Plate.Draw(g, right - 36, y + 15, 38, 19, candidate_);
            if (i >= entry.Candidates.Count)
                continue;
            var (chara, points) = entry.Candidates[i];
            g.ClipRect(right - 36, y + 15, 37, 18, true);
            Game.DrawHuman(g, right - 28, y + 43, Stand, 0, chara, 0, 100, -1, -1, -1, false);
            g.PopClip();
            Game.DrawSeb(g, right - 27, y + 15, AppData.RSRES_COM, HeartIcon, 0, -1, -1);
            g.DrawString(points, right, y + 24, Right, AppData.ColorBlack);
        }
        g.PopFont();
    }

    static void DrawWealth(Graphics g, RegisterEntry entry, int x, int y)
    {
        DrawPair(g, "夢達成", entry.Dreams, x + 30, x + 118, y + 10);
        DrawPair(g, "お宝", entry.Treasures, x + 30, x + 118, y + 26);
        DrawPair(g, "ﾍﾟｯﾄ", entry.Facts.Pet, x + 128, x + 216, y + 10);
        DrawPair(g, "乗物", entry.Vehicles, x + 128, x + 216, y + 26);
    }

    /// <summary>A name at the left end of a line and its value at the right end.</summary>
    static void DrawPair(Graphics g, string name, string value, int left, int right, int middle)
    {
        int room = right - left, valueWidth = Math.Min(g.StringWidth(Language.LT(value)), room * 2 / 3);
        g.DrawFitted(name, left, middle, room - valueWidth - 3, AppData.ColorBlue);
        g.DrawFitted(value, right, middle, -valueWidth - 1, AppData.ColorBlack, Right);
    }
}
