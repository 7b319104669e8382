/*
 * Raises a shop's level and then plays the scene for it. Init does the lasting work at once: it
 * checks the visits, raises the chip, notes the changed figures, receives the presents and asks
 * for a save. Update and Draw then go through the steps Rises, Walks, Presents and Lock, skipping
 * the middle two without guests and the last without a lock. The event for the shops' surroundings
 * is held back in owesValue_ until Settle sends it.
 */
namespace Town;

/// <summary>Raises the level of a kind of shop. Neighbours bring presents, and some levels lock the next ones.</summary>
[WindowKindOf(SubForm.TYPE_SHOP_LEVEL_UP)]
public sealed class ShopLevelUpWindow : ShopSceneWindow, IUnfinished
{
    const int Rises = 0, Walks = 1, Presents = 2, Lock = 3;
    const int MostGuests = 9, Columns = 3, PerPage = 3, NextPageFrame = 10;
    const int HappySprite = 29, Sparkle = 192, ItemSound = 17, LockSound = 19;

    readonly List<Present> presents_ = [];
    readonly List<(string Label, string Value, string Gain)> lines_ = [];
    int page_;

    /// <summary>The land around the shops doesn't know of the new level yet.</summary>
    bool owesValue_;

    public override void Init()
    {
        presents_.Clear();
        lines_.Clear();
        page_ = 0;
        if (!Form.entity_.IsAlive() || Form.entity_.mapChip.getBuildingData() is not { } record)
        {
            Form.PopAtOnce();
            return;
        }
        Begin(Form.entity_);
        // Too few visits close the window before anything has changed; exactly the needed number
        // is enough.
        if (Chip.exp_ < record.GetNextExp(Chip.level_) || Chip.level_ > MapChipData.GetMaxChipLevel())
        {
            Form.PopAtOnce();
            return;
        }
        Game.eventCheckTownChange_ = true;
        // The old level has to be kept before LevelUp, because the lines below compare its prices
        // with those the chip gives afterwards.
        int level = Chip.level_;
        Chip.LevelUp();
        owesValue_ = true;
        AddLine("商品価格", MapChipData.GetProductPrice(Chip.id, level), Chip.GetProductPrice(), false);
        AddLine("地価", MapChipData.GetLandPrice(Chip.id, level), Chip.GetLandPrice(), false);
        AddLine("維持費", MapChipData.GetMonthlyCost(Chip.id, level), MapChipData.GetMonthlyCost(Chip.id, Chip.level_), true);
        var neighbours = FindNeighbours(Form.entity_);
        int guests = Math.Min(neighbours.Count, MostGuests);
        // Guests stand in rows of three, and the block moves up by 8 for each full row: nine
        // guests get rows at 97, 113 and 129, four get 113 and 129.
        for (int i = 0; i < guests; i++)
            Invite(neighbours[i], i % Columns, 121 + 16 * (i / Columns) - 8 * (guests / Columns), 0);
        // Every neighbour counts here, not only those who walk: of 12, nine are seen but 12 tries
        // are made.
        ReceivePresents(neighbours.Count);
        Game.SetAutoSave();
    }

    void AddLine(string label, int before, int after, bool monthly)
    {
        // A figure that didn't change gets no line. A rise from 100 to 120 adds a plus to the 20;
        // for a fall, YEN alone writes the amount.
        if (after != before)
            lines_.Add((AppData.LT(label), monthly ? Language.LT("<0>/月", AppData.YEN(after))! : AppData.YEN(after), (after > before ? "+" : "") + AppData.YEN(after - before)));
    }

    void ReceivePresents(int count)
    {
        var presents = new NeighbourPresents(Chip.level_);
        // Receive may give nothing, and then no present is added. X and Speed are in hundredths of
        // a pixel, so 5000 is drawn at 50. The negative Timer makes the items drop one after
        // another: the third try starts at -8 and waits.
        for (int i = 0; i < count; i++)
            if (presents.Receive() is { } item)
                presents_.Add(new(item) { X = 5000 + Lib.Random(500), Timer = -4 * i, Speed = 100 + Lib.Random(150) });
    }

    public override void Update()
    {
        base.Update();
        switch (Step)
        {
            // The conditions are calls that run only in their own step; while one gives false, no
            // case is taken and the step stays.
            case Rises when GoesOn(ButtonFrame):
                if (Guests.Count > 0)
                    Go(Walks);
                else
                    LockOrEnd();
                break;
            case Walks when Walk(160, 18, Columns):
                Go(Presents);
                foreach (var guest in Guests)
                    guest.Sprite = HappySprite;
                break;
            case Presents:
                UpdatePresents();
                break;
            case Lock:
                // The sound falls on the frame in which the lock in DrawLock ends its 30-frame way
                // down.
                if (Frame == 30)
                    Game.PlaySe(LockSound);
                if (GoesOn(41))
                    End();
                break;
        }
    }

    void UpdatePresents()
    {
        foreach (var present in presents_)
            present.Fall();
        // The last page may be shorter: with 7 presents, page 2 shows one. The sound plays at
        // frames 15, 20 and 25, once for each line shown, in time with DrawPresents.
        int shown = Math.Min(presents_.Count - PerPage * page_, PerPage);
        if (Frame >= 15 && Frame % 5 == 0 && (Frame - 15) / 5 < shown)
            Game.PlaySe(ItemSound);
        if (!GoesOn(26))
            return;
        if (presents_.Count > PerPage * (page_ + 1))
        {
            page_++;
            // Later pages begin at frame 10, so their first line, due at frame 15, comes sooner
            // than on the first page.
            Go(Presents, NextPageFrame);
        }
        else
            LockOrEnd();
    }

    void LockOrEnd()
    {
        // The chip already has its new level here, so this is the lock that the new level brings.
        if (Chip.IsLockShopLevel())
            Go(Lock);
        else
            End();
    }

    void End()
    {
        Settle(false);
        Form.Pop();
    }

    public void Settle(bool ends)
    {
        if (!owesValue_)
            return;
        // The flag is cleared before sending, so the event goes out once for each level-up, even
        // if Settle is called again.
        owesValue_ = false;
        // The level belongs to the kind, so every building with the same chip id is sent, not just
        // the one that was opened.
        World.world.Send(EventType.ShopLevelUp, BuildingSystem.GetBuildingList().Where(building => building.hasMapChip && building.mapChip.dataId == Chip.id).ToList());
    }

    public override void Draw(Graphics g)
    {
        // Chip is tested because Init can close the window before Begin. The chip is already
        // raised, so the first frames, up to 14, subtract 1 to show the old level.
        if (Chip == null || !DrawStage(g, AppData.LT("レベルアップボーナス"), Step == Rises && Frame <= 14 ? Chip.level_ - 1 : Chip.level_))
            return;
        switch (Step)
        {
            case Rises: DrawRise(g); break;
            case Lock: DrawLock(g); break;
            default:
                DrawShopAt(g, 60);
                DrawGuests(g, 0);
                if (Step == Presents)
                    DrawPresents(g);
                else
                    AddHurry();
                break;
        }
    }

    void DrawRise(Graphics g)
    {
        SubForm.DrawEffectSeb(g, Frame - 15, 150, 36, Sparkle, AppData.RSRES_COM);
        DrawCelebration(g, AppData.LT("レベルアップ"), AppData.ColorYellow);
        // The frame test in the loop lets the lines appear one by one: the first at frame 20, the
        // second at 25.
        for (int i = 0; i < lines_.Count && Frame >= 20 + 5 * i; i++)
        {
            int y = 144 + 14 * i;
            g.DrawString(lines_[i].Label, 46, y, Left, AppData.ColorBlue);
            g.DrawString(lines_[i].Value, 105, y, Left, AppData.ColorBlack);
            g.DrawString(lines_[i].Gain, 155, y, Left, AppData.ColorBlack);
        }
        DrawNext(g, "次へ", ButtonFrame);
    }

    void DrawPresents(Graphics g)
    {
        // Presents still waiting have a Timer of 0 or less and stay unseen.
        foreach (var present in presents_)
            if (present.Timer > 0)
            {
                Game.DrawItemIcon(g, present.Item.resNum, present.X / 100, present.Y, Centre, 100);
                SubForm.DrawEffectSeb(g, present.Timer - 1, 50, 92, Sparkle, AppData.RSRES_COM);
            }
        g.PushFont(10);
        for (int i = 0; i < PerPage && PerPage * page_ + i < presents_.Count && Frame >= 15 + 5 * i; i++)
        {
            g.DrawString(presents_[PerPage * page_ + i].Text, 120, 147 + 14 * i, Centre, AppData.ColorBlack);
            SubForm.DrawEffectSeb(g, Frame - 15 - 5 * i, 120, 150 + 14 * i, Sparkle, AppData.RSRES_COM);
        }
        g.PopFont();
        DrawNext(g, presents_.Count > PerPage * (page_ + 1) ? "次へ" : "ゲット", 26);
    }

    void DrawLock(Graphics g)
    {
        DrawShopAt(g, 120);
        int alpha = Graph.Easing(0, 255, 30, Frame, -100), y = Graph.Easing(20, 86, 30, Frame, 100);
        // The lock keeps its size until frame 30, swells to 120 percent by frame 34 and is back at
        // 100 by frame 39, just before the texts appear.
        int scale = Frame < 30 ? 100 : Frame <= 34 ? Graph.Easing(100, 120, 4, Frame - 30, -50) : Graph.Easing(120, 100, 5, Frame - 34, -100);
        // The push and the pop test the same alpha, so they stay paired.
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Game.resCom_?.DrawSebEx(g, 120, y, AppData.RESCOM_SEB_LOCK, 0, scale, Middle);
        if (alpha < 255)
            g.PopRenderMode();
        if (Frame < 40)
        {
            AddHurry();
            return;
        }
        g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(AppData.LT("レベルロック中"), 120, 102, AppData.ColorBlack, Centre);
        g.PopFont();
        g.DrawString(AppData.LT("レベルにロックがかかった。"), 120, 152, Centre, AppData.ColorBlack);
        g.DrawString(AppData.LT("施設を研究で発見しよう"), 120, 168, Centre, AppData.ColorBlack);
        DrawNext(g, "閉じる", 41);
    }

    /// <summary>An item that falls, bounces and rolls to a stop.</summary>
    sealed class Present(ItemData item)
    {
        const int Top = 92, Floor = 108;

        public readonly ItemData Item = item;
        public readonly string Text = Language.LT("<0>   ゲット", item.name)!;
        public int X, Y = Top, Timer, Speed;
        bool landed_;

        public void Fall()
        {
            // Fall must run once per update, as it is the item's clock. Once landed_ is set, Speed
            // drops by 10 each time before it is added: from 100 the item still rolls 90 + 80 +
            // ... + 0 = 450, or 4.5 pixels.
            if (++Timer < 0)
                return;
            if (!landed_)
                Y = AppData.GravityMoving(Top, Floor, 0.3f, Timer, ref landed_, -4.9f, 9.8f);
            else
                Speed = Math.Max(0, Speed - 10);
            X += Speed;
        }
    }
}
