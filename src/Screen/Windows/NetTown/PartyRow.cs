namespace Town;

/// <summary>A resident who goes to an event town, or is there already.</summary>
sealed class PartyRow
{
    public const int Width = 160, Height = 25;

    /// <summary>What a row tells.</summary>
    public const int Money = 0, Abilities = 1, Dreams = 2;

    const int Plate = 167, AreaBadge = 198, DreamPitch = 40;

    readonly CharaData chara_;
    readonly string name_, rank_, job_, savings_;
    readonly string[] abilities_;

    /// <summary>−1 for the player's own resident.</summary>
    readonly int area_ = -1;

    /// <summary>A resident of the player.</summary>
    public PartyRow(Entity person)
    {
        chara_ = person.human.GetChara();
        Id = person.human.dataId;
        name_ = person.human.GetName();
        rank_ = NumberTexts.Of(chara_.charaRank_);
        job_ = Data.jobData[person.parameter[Param.Job].value].name;
        savings_ = AppData.YEN(person.parameter[Param.PocketMoney].value);
        abilities_ = [.. Enumerable.Range(1, 4).Select(status => NumberTexts.Of(HumanSystem.GetStatus(person, status, 0, false)))];
    }

    /// <summary>A resident of a fellow player.</summary>
    public PartyRow(GameNetwork.activeChara_t resident, int area)
    {
        chara_ = Data.charaData[resident.charaId];
        Id = resident.charaId;
        area_ = area;
        name_ = "";
        rank_ = NumberTexts.Of(resident.rank);
        job_ = Data.jobData[resident.job].name;
        savings_ = AppData.YEN(resident.pocketMoney);
        abilities_ = [NumberTexts.Of(resident.iQ), NumberTexts.Of(resident.lean), NumberTexts.Of(resident.charm), NumberTexts.Of(resident.talent)];
    }

    /// <summary>Of the character.</summary>
    public int Id { get; }

    bool IsOwn => area_ < 0;

    public void Draw(Graphics g, SubForm form, int x, int y, int topic)
    {
        var game = AppData.GetInstance();
        if (!IsOwn)
            g.PushRenderMode(Graphics.OP_REPL, 160, 160);
        game.DrawSeb(g, x, y, AppData.RSRES_GAME, Plate, 0, -1, -1);
        if (!IsOwn)
            g.PopRenderMode();
        g.ClipRect(x + 1, y + 1, 28, 23, true);
        game.DrawHuman(g, x + 16, y + 31, 1, 0, chara_, 0, 100, -1, -1, -1, !IsOwn);
        g.PopClip();
        if (!IsOwn)
            game.DrawSeb(g, x + 9, y + 1, AppData.RSRES_COM, AreaBadge, area_, -1, -1);
        g.PushFont(9);
        switch (topic)
        {
            case Money:
                DrawMoney(g, x, y);
                break;
            case Abilities:
                DrawAbility(g, "IQ", abilities_[0], x + 38, x + 88, y + 7);
                DrawAbility(g, "勤勉", abilities_[1], x + 98, x + 148, y + 7);
                DrawAbility(g, "魅力", abilities_[2], x + 38, x + 88, y + 18);
                DrawAbility(g, "才能", abilities_[3], x + 98, x + 148, y + 18);
                break;
            default:
                DrawDreams(g, form, x, y);
                break;
        }
        g.PopFont();
    }

    void DrawMoney(Graphics g, int x, int y)
    {
        g.DrawFitted("ﾗﾝｸ", x + 34, y + 7, 19, AppData.ColorBlue);
        g.DrawFitted(rank_, x + 54, y + 7, 20, AppData.ColorBlack);
        g.DrawFitted(job_, x + 156, y + 7, -80, AppData.ColorBlack, Right);
        g.DrawFitted(name_, x + 34, y + 18, 62, AppData.ColorBlack);
        g.DrawFitted("貯金", x + 98, y + 18, 20, AppData.ColorBlue);
        g.DrawFitted(savings_, x + 156, y + 18, -37, AppData.ColorBlack, Right);
    }

    static void DrawAbility(Graphics g, string name, string value, int left, int right, int middle)
    {
        g.DrawFitted(name, left, middle, 30, AppData.ColorBlue);
        g.DrawString(value, right, middle, Right | Graphics.ANCHOR_MIDDLE, AppData.ColorBlack);
    }

    /// <summary>Where the resident longs to be: a visit there counts more.</summary>
    void DrawDreams(Graphics g, SubForm form, int x, int y)
    {
        for (int i = 0; i < chara_.dreamPlace.Length; i++)
        {
            int left = x + 36 + DreamPitch * i;
            g.ClipRect(left, y + 1, DreamPitch, 23, true);
            form.DrawWidthFitMapchipImage(g, left + 20, y + 32, chara_.dreamPlace[i], DreamPitch, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
            g.PopClip();
        }
    }
}
