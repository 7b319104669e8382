namespace Town;

/// <summary>The slots of running research, one of them in focus, and the switch of the high-speed mode.</summary>
public sealed partial class UnderInfoSystem
{
    const int ResearchHeight = 48;
    const int SlotFrame = 74, Present = 75, Tab = 123, DoneMark = 191, SpeedSwitch = 173;
    const int EmptySlot = 7, LastRank = 6;
    const int SkipableSeconds = 20;

    static readonly KeptText researchTime_ = new(static seconds => AppData.FormatDateTime(seconds, 1, false, false));
    static readonly KeptText speedMinutes_ = new(static seconds => AppData.FormatDateTime(seconds, 0, false, true)[3..]);
    static readonly KeptText speedSeconds_ = new(static seconds => AppData.FormatDateTime(seconds, 0, false, true)[6..]);

    /// <summary>The slot in focus, or −1.</summary>
    internal static int industySelect_;

    /// <summary>The question whether to end a research early.</summary>
    SubForm? dialog_;

    static bool OffersResearch => apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK) >= 2 && WindowKinds.Exists(SubForm.TYPE_INDUSTRY_SELECT);

    /// <summary>What the slots held when the focus was last chosen for them.</summary>
    int slotStates_ = -1;

    /// <summary>When a research begins, ends or is taken, an empty slot in focus gives way to what is done, or else to what runs.</summary>
    void FollowResearch()
    {
        int states = 0, running = -1, done = -1;
        for (int slot = IndustyStackSystem.industyStackData_.Length - 1; slot >= 0; slot--)
        {
            states = 3 * states + (IsDone(slot) ? 2 : IndustyStackSystem.IsSetting(slot) ? 1 : 0);
            if (IsDone(slot))
                done = slot;
            else if (IndustyStackSystem.IsSetting(slot))
                running = slot;
        }
        if (states == slotStates_)
            return;
        slotStates_ = states;
        if (industySelect_ != -1 && !IndustyStackSystem.IsSetting(industySelect_) && Math.Max(done, running) != -1)
            industySelect_ = done != -1 ? done : running;
    }

    static bool IsDone(int slot) => IndustyStackSystem.IsSetting(slot) && IndustyStackSystem.IsOpen(slot);

    void TouchResearch(int slot)
    {
        int left = IndustyStackSystem.GetRestTime(slot);
        if (!IndustyStackSystem.IsSetting(slot))
            formMan_.Push(new SubForm(SubForm.TYPE_INDUSTRY_SELECT));
        else if (left > SkipableSeconds)
        {
            dialog_ = SubForm.MakeDialog(SubForm.DIALOG_INDUSTRY_DISCOVER, "", SubForm.ButtonHaiIIe, 1, Language.LT("産業の発見"), AppData.CalcCostForTime(left), 12, false);
            formMan_.Push(dialog_);
        }
    }

    public static void DrawIndustry(Graphics g, int x, int y)
    {
        if (apdat_.resGame_ is not { } game || apdat_.resCom_ is not { } com)
            return;
        int slots = IndustyStackSystem.industyStackData_.Length;
        industySelect_ = Math.Clamp(industySelect_, -1, slots - 1);
        bool portrait = apdat_.IsPortrait();
        if (!portrait)
            x -= 8;
        if (industySelect_ != -1)
            DrawFocus(g, game, com, x, y, portrait);
        DrawTab(g, game, x, y, portrait);
    }

    static void DrawFocus(Graphics g, ResourceManager game, ResourceManager com, int x, int y, bool portrait)
    {
        int focus = industySelect_, slots = IndustyStackSystem.industyStackData_.Length;
        bool set = IndustyStackSystem.IsSetting(focus), open = IndustyStackSystem.IsOpen(focus);
        game.DrawSeb(g, x, y, SlotFrame, !set ? 0 : open ? 2 : 1);

        int top = AppData.IsSC() ? y - 5 : y;
        g.PushRenderMode(Graphics.OP_ADD, 80, 175);
        for (int i = 1; i < slots; i++)
            if (IndustyStackSystem.IsSetting((focus + i) % slots))
                DrawSlot(g, game, com, (focus + i) % slots, x, top);
        g.PopRenderMode();
        DrawSlot(g, game, com, focus, x, top);

        com.DrawNum(g, focus + 1, x + (portrait ? 5 : 10), y + 3, AppData.RESCOM_SEB_NUM_S_01, Graphics.ANCHOR_LEFT);
        if (set && !open)
            com.DrawNum(g, researchTime_.Of(IndustyStackSystem.GetRestTime(focus)), x + (portrait ? 24 : 29), y + 45, AppData.RESCOM_SEB_NUM_S_02,
                Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM);
        AddKey(g, x, y, 46, view_.GetGameHeight() - y, open && set ? Canvas.KEYID_USER2 : Canvas.KEYID_USER3, 0, 0);
    }

    static void DrawSlot(Graphics g, ResourceManager game, ResourceManager com, int slot, int x, int y)
    {
        x -= 10 * slot;
        y -= 5 * (slot % 2);
        int frame = EmptySlot;
        if (IndustyStackSystem.GetInsustyStack(slot) is { } research && Lib.CheckLength(Data.shopData, (int)research[IndustyStackSystem.INDUSTY_KEY_DATAID]))
            frame = Math.Clamp(Data.shopData[(int)research[IndustyStackSystem.INDUSTY_KEY_DATAID]].dispRank, 0, LastRank);
        game.DrawSebAnchor(g, x + 32, y + 14, Present, frame, -1, Middle);
        if (frame != EmptySlot)
            com.DrawSebEx(g, x + 25, y + 13, RankBadge, frame, 50);
    }

    /// <summary>The tab that moves the focus on.</summary>
    static void DrawTab(Graphics g, ResourceManager game, int x, int y, bool portrait)
    {
        bool closed = industySelect_ == -1;
        int height = view_.GetGameHeight() - y;
        if (portrait)
        {
            x -= closed ? 48 : 3; // it sticks out from behind the slot
            height -= 14;
        }
        else
        {
            x -= 40;
            height = closed ? height + 33 : 36;
            y -= 47;
        }
        game.DrawSeb(g, x + 48 + frame_ / 20 % 2, y + 18, Tab, 0);
        for (int i = 0; i < IndustyStackSystem.industyStackData_.Length; i++)
            if (IsDone(i))
            {
                game.DrawSeb(g, x + 49, y + 5, DoneMark, 0);
                break;
            }
        AddKey(g, x + 48, y + 14, portrait ? 36 : 40, height, Canvas.KEYID_USER4, 0, portrait && closed ? 48 : 0);
    }

    static void AddKey(Graphics g, int x, int y, int width, int height, int key, int margin, int right) =>
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x, y, width, height, GameView.VALUE_KEY | key,
            TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY).Margin(margin, margin + right, margin, margin));

    public static void DrawHiSpeedTime(Graphics g)
    {
        if (apdat_.resGame_ is not { } game || apdat_.resCom_ is not { } com)
            return;
        int width = view_.GetGameWidth();
        bool portrait = apdat_.IsPortrait(), english = Language.English();
        int y = !portrait ? 52 : view_.GetGameHeight() * 100 / Math.Max(1, width) < 151 ? 229 : 268;
        int x = width - (portrait ? 20 : 105) - (english ? 8 : 0);
        bool playing = apdat_.IsHighspeedModePlaying();
        game.DrawTouchButton(g, GameView.ID_BUTTON, x, y, SpeedSwitch, playing ? 0 : 1, GameView.VALUE_HIGH_SPEED_BUTTON, option: TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY));
        if (!playing)
            return;
        int frames = apdat_.GetHiSpeedTime();
        com.DrawNum(g, (frames < 1200 ? speedSeconds_ : speedMinutes_).Of(frames / 20), x + (english ? 15 : 10), y + 8, AppData.RESCOM_SEB_NUM_S_02, Graphics.ANCHOR_CENTER);
    }
}
