namespace Town;

/// <summary>The first shop of a kind opens: those who live beside it learn from it.</summary>
[WindowKindOf(SubForm.TYPE_SHOP_NEW_OPEN)]
public sealed class ShopOpeningWindow : ShopSceneWindow
{
    const int Opens = 0, Walks = 1, Gains = 2;
    const int MostGuests = 10, Columns = 5, BadgeSeb = 152;

    readonly List<(string Label, string Value)> lines_ = [];
    string statusName_ = "", result_ = "";

    public override void Init()
    {
        lines_.Clear();
        if (!Form.entity_.IsAlive() || Form.entity_.mapChip.getBuildingData() is not { } record)
        {
            Form.PopAtOnce();
            return;
        }
        var shop = Form.entity_;
        Begin(shop);
        var place = shop.mapChipRect;
        AddLine("商品価格", Chip.GetProductPrice(), false);
        AddLine("地価", LandParameterSystem.CalcLandPrice(place.xi, place.yi, Chip, shop.direction?.dir ?? 0) + Chip.GetLandPrice(), false);
        AddLine("維持費", MapChipData.GetMonthlyCost(shop), true);
        int status = Math.Max(0, Array.FindIndex(record.addPointParam, static gain => gain != 0));
        statusName_ = CharaData.GetStatusName(status);
        result_ = Language.LT("<0>が上がった!", statusName_)!;
        var neighbours = FindNeighbours(shop);
        int guests = Math.Min(neighbours.Count, MostGuests);
        for (int i = 0; i < neighbours.Count; i++)
        {
            int before = HumanSystem.GetJobStatus(neighbours[i], status, 0);
            HumanSystem.UpdateStatus(neighbours[i], status, record.rank + 1);
            if (i < guests)
                Invite(neighbours[i], i % Columns, 121 + 36 * (i / Columns) - 18 * ((guests - 1) / Columns), Math.Max(0, HumanSystem.GetJobStatus(neighbours[i], status, 0) - before));
        }
    }

    void AddLine(string label, int value, bool monthly)
    {
        if (value != 0)
            lines_.Add((AppData.LT(label), monthly ? Language.LT("<0>/月", AppData.YEN(value))! : AppData.YEN(value)));
    }

    public override void Update()
    {
        base.Update();
        switch (Step)
        {
            case Opens when GoesOn(ButtonFrame):
                if (Guests.Count > 0)
                    Go(Walks);
                else
                    Form.Pop();
                break;
            case Walks when Walk(115, 24, Columns):
                Go(Gains);
                break;
            case Gains when GoesOn(ButtonFrame):
                Form.Pop();
                break;
        }
    }

    public override void Draw(Graphics g)
    {
        if (Chip == null || !DrawStage(g, AppData.LT("新装開店!!"), Chip.level_))
            return;
        if (Step == Opens)
        {
            DrawCelebration(g, AppData.LT("オープン"), AppData.ColorWhite);
            for (int i = 0; i < lines_.Count && Frame >= 20 + 5 * i; i++)
            {
                g.DrawString(lines_[i].Label, 70, 144 + 14 * i, Left, AppData.ColorBlue);
                g.DrawString(lines_[i].Value, 170, 144 + 14 * i, Right, AppData.ColorBlack);
            }
            DrawNext(g, "次へ", ButtonFrame);
            return;
        }
        DrawShopAt(g, 60);
        DrawGuests(g, Step == Gains ? 1 : 0);
        if (Step != Gains)
        {
            AddHurry();
            return;
        }
        foreach (var guest in Guests)
            DrawGain(g, guest);
        g.DrawString(AppData.LT("街に新しいお店が誕生!"), 120, 146, Centre, AppData.ColorBlack);
        g.DrawString(AppData.LT("周囲の住民も喜んでいます!"), 120, 160, Centre, AppData.ColorBlack);
        g.DrawString(result_, 120, 174, Centre, AppData.ColorBlack);
        DrawNext(g, "OK", ButtonFrame);
    }

    /// <summary>A badge rises over the head.</summary>
    void DrawGain(Graphics g, Guest guest)
    {
        int rise = Graph.Easing(20, 43, 10, Frame, -100), alpha = Graph.Easing(0, 255, 10, Frame, -100), y = guest.Y - rise;
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Game.DrawSeb(g, guest.X - 10, y, AppData.RSRES_GAME, BadgeSeb, 0, -1, -1);
        if (alpha < 255)
            g.PopRenderMode();
        if (Frame < 10)
            return;
        g.PushFont(8);
        g.DrawFitted(statusName_, guest.X - 8, y + 6, 17, AppData.ColorBlack, Centre);
        g.PopFont();
        if (guest.Gain < 1)
            Game.DrawSeb(g, guest.X - 8, y + 12, AppData.RSRES_COM2, AppData.RESCOM_SEB_MAX_MINI, 0, -1, -1);
        else
            Game.DrawNumImage(g, "+" + NumberTexts.Of(guest.Gain), AppData.RESCOM_SEB_NUM_BLUE, guest.X, y + 10, Centre, false, 100);
    }
}
