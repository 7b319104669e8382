namespace Town;

/// <summary>A resident in a list, with what it can do.</summary>
sealed class ResidentRow
{
    public const int Width = 222, Height = 36;
    const int Stand = 1, LimitSeb = 146, LimitFrame = 1, LimitWidth = 16, Blink = 30;
    const int Column = 32, Font = 12, SmallFont = 8;

    public readonly Entity Person;

    /// <summary>The five abilities, as they count now.</summary>
    public readonly int[] Statuses;

    readonly CharaData chara_;
    readonly string rank_;
    readonly bool[] isFull_;
    int nameFont_;

    public ResidentRow(Entity person)
    {
        Person = person;
        Statuses = HumanSystem.GetPrimaryStatusList(person, false);
        chara_ = person.human.GetChara();
        rank_ = Language.LT("ランク <0>", chara_.charaRank_)!;
        int[] limits = CharaRankData.GetRankLimitData(chara_.charaRank_);
        isFull_ = new bool[Statuses.Length];
        for (int kind = 0; kind < isFull_.Length; kind++)
            isFull_[kind] = chara_.GetCharaParameter(kind) >= limits[kind];
    }

    /// <summary>The resident on its plate.</summary>
    public void Draw(Graphics g, int x, int y, int frame)
    {
        Plate.Draw(g, x, y, Width, Height, AppData.ColorWhite);
        AppData.GetInstance().DrawHuman(g, x + 12, y + 32, Stand, frame, chara_, 0, 100, -1, -1, -1, false);
    }

    /// <summary>Rank and abilities, but for the first one: its place is below the rank, where some lists have a button.</summary>
    /// <param name="wanted">The ability that matters, or −1.</param>
    public void DrawAbilities(Graphics g, int x, int y, int frame, int wanted)
    {
        g.DrawString(rank_, x + 23, y + 4, Graphics.ANCHOR_LEFT, AppData.ColorBlack);
        for (int kind = 1; kind < Statuses.Length; kind++)
        {
            int cx = x + 94 + Column * (kind - 1);
            DrawName(g, kind, cx, y + 4, Centre, wanted);
            DrawValue(g, kind, cx, y, frame);
        }
    }

    public void DrawFirstAbility(Graphics g, int x, int y, int frame, int wanted)
    {
        DrawName(g, 0, x + 23, y + 20, Graphics.ANCHOR_LEFT, wanted);
        DrawValue(g, 0, x + (nameFont_ == Font ? 61 : 70), y, frame);
    }

    /// <summary>In some languages the names are wider than their columns.</summary>
    int ChooseFont(Graphics g)
    {
        for (int kind = 1; kind < Statuses.Length; kind++)
            if (g.StringWidth(CharaData.GetStatusName(kind)) >= Column)
                return SmallFont;
        return Font;
    }

    void DrawName(Graphics g, int kind, int x, int y, int anchor, int wanted)
    {
        if (nameFont_ == 0)
            nameFont_ = ChooseFont(g);
        g.PushFont(nameFont_);
        g.DrawString(CharaData.GetStatusName(kind), x, y, anchor, kind == wanted ? Plate.Accent : AppData.ColorBlue);
        g.PopFont();
    }

    /// <summary>A mark blinks under what can't grow any more at this rank.</summary>
    void DrawValue(Graphics g, int kind, int cx, int y, int frame)
    {
        g.DrawString(NumberTexts.Of(Statuses[kind]), cx, y + 20, Centre, AppData.ColorBlack);
        if (isFull_[kind] && frame % Blink > Blink / 2)
            AppData.GetInstance().DrawSeb(g, cx - LimitWidth / 2, y + 30, AppData.RSRES_COM, LimitSeb, LimitFrame, -1, -1);
    }
}
