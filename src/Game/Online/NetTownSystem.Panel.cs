namespace Town;

// Over the map: the buttons that call visitors and lead to a battle, the place in the ranking, and what the town has gathered.
public partial class NetTownSystem
{
    const int GoButton = 166, Banner = 204, CounterBox = 216;
    const int ButtonWidth = 102, ButtonHeight = 36, ButtonDistance = 60, ButtonBottom = 96;
    const int BannerWidth = 240;
    const int GuideFrames = 90, CounterFrames = 60;
    const int Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    // Names of the event's things are part of these texts, and a stay has one event.
    readonly KeptText ticketText_ = new(static count => Language.LT("×<0>", count)!);
    readonly KeptText summonText_ = new(static cost => Language.LT("<0>(<1>枚)", $"{Named(Define.NET_TOWN_SUMMON_BUTTON_NAMES)}\t{cost}")!);
    readonly KeptText strengthText_ = new(static points => $"{Named(Define.NET_TOWN_BUILD_POINT_NAMES)} : {points}");
    readonly KeptText placeText_ = new(static place => Language.LT("参加中のマップ ただいま全国<co=2020f0><0></co>位", place)!);
    readonly KeptText beatenText_ = new(static count => Language.LT("<0>匹", count)!);
    readonly KeptText beatenBonusText_ = new(static points => Language.LT("撃破ﾎﾞｰﾅｽ <co=2020f0><0></co>ﾎﾟｲﾝﾄ", points)!);
    readonly KeptText caughtBonusText_ = new(static points => Language.LT("捕獲ﾎﾞｰﾅｽ <co=2020f0><0></co>ﾎﾟｲﾝﾄ", points)!);
    readonly KeptText visitorText_ = new(static count => Language.LT("<0>人", count)!);
    readonly KeptText callsText_ = new(static count => count >= 1
        ? Language.LT("あと<0>人呼べます", count)!
        : Language.LT("<0>不足", AppData.LT(Data.itemData[ItemData.NET_TICKET_ITEM_ID].name))!);

    static string Named(string[] names) => nowEvent is { } town && Lib.CheckLength(names, town.playTown) ? AppData.LT(names[town.playTown]) : "";

    public void Draw(Graphics g)
    {
        if (!apdat_.IsTopFormGame() || apdat_.frmGame_ is not { } form || nowEvent is not { } town)
            return;
        if (mode == MODE_AREA_SELECT)
        {
            DrawGuide(g);
            return;
        }
        if (form.state_ != TownView.STATE_MAIN)
            return;
        if (form.GetShownBuilding() == null)
            DrawButtons(g, town);
        if (apdat_.netTownRanking_ > 0 && !PopUpSystem.ExsitPopup())
            DrawBanner(g, form);
        DrawCounters(g, town);
    }

    /// <summary>What the player chooses among, a piece at a time.</summary>
    void DrawGuide(Graphics g)
    {
        var map = HasMap ? GameNetwork.evMapData : null;
        string text = (frame_ % GuideFrames / (GuideFrames / 3)) switch
        {
            1 when map != null => Language.LT("現在の街ﾎﾟｲﾝﾄ <0>pt", AppData.Comma(map.point))!,
            2 when map != null => Language.LT("【<0>】", HostSettings.Comment(map.commentid))!,
            _ => AppData.LT("どの区画に参加しますか。<br>場所を選んでください。"),
        };
        PopUpSystem.DrawComment(g, text, EventCommands.COM_CHARA_ASSIST, frame_, 0, "");
        if (map != null && HostSettings.Exist)
            PopUpSystem.DrawComment(g, Language.LT("難易度:<0><br><1>", $"{HostSettings.Difficulty(map.difficult)}\t{HostSettings.DifficultyExplained(map.difficult)}")!,
                EventCommands.COM_CHARA_ASSIST, frame_, -36, "");
    }

    void DrawButtons(Graphics g, EventMapData town)
    {
        int middle = view_.GetGameWidth() / 2, y = view_.GetGameHeight() - ButtonBottom;
        if (town.isBattleEvent)
        {
            int x = middle + ButtonDistance;
            DrawButton(g, x, y, netBuilPoint_ < 1, GameView.ID_BUTTON, GameView.VALUE_NET_ACTION_GO);
            g.DrawFitted(Named(Define.NET_TOWN_GO_BUTTON_NAMES), x - 48, y + 9, 96, AppData.ColorBlack, Centre);
            g.DrawFitted(strengthText_.Of(netBuilPoint_), x - 48, y + 24, 96, AppData.ColorBlack, Centre);
            middle -= ButtonDistance;
        }
        int cost = SummonCost, tickets = apdat_.GetNetTicket();
        bool isUsable = tickets >= cost && VisitorCount < LIMIT_BATTLE_MAP_HUMAN;
        DrawButton(g, middle, y, !isUsable || buttonPush_, GameView.ID_KEYPRESS, SummonKey);
        apdat_.DrawSeb(g, middle - 25, y + 2, AppData.RSRES_COM, AppData.RESCOM_SEB_NET_TICKET_ICON, 0, -1, -1);
        g.DrawFitted(ticketText_.Of(tickets), middle, y + 9, 48, isUsable ? AppData.ColorBlack : AppData.ColorRed);
        g.DrawFitted(summonText_.Of(cost), middle - 48, y + 24, 96, isUsable ? AppData.ColorBlack : AppData.ColorGray, Centre);
    }

    static void DrawButton(Graphics g, int x, int y, bool isDown, int id, int value)
    {
        apdat_.DrawSebAnchor(g, x, y, AppData.RSRES_GAME, GoButton, isDown ? 1 : 0, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_TOP, -1);
        GameView.AddTouch(g, id, x - ButtonWidth / 2, y, ButtonWidth, ButtonHeight, value, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY));
    }

    void DrawBanner(Graphics g, TownView form)
    {
        int x = (view_.GetGameWidth() - BannerWidth) / 2, y = form.GetMessageBottom() - 20;
        apdat_.DrawSeb(g, x, y, AppData.RSRES_COM, Banner, 1, -1, -1);
        string text = SpritePart.At(Data.eventMapHintPopData, swichTextId_) is { } hint ? AppData.LT(hint.text) : placeText_.Of(apdat_.netTownRanking_);
        TextLayout.Draw(g, text, x, y, BannerWidth, 19, AppData.DEF_COLOR_BLACK, 0, Middle, false);
    }

    void DrawCounters(Graphics g, EventMapData town)
    {
        apdat_.DrawSeb(g, 0, 45, AppData.RSRES_GAME, CounterBox, 0, -1, -1);
        bool showsBonus = frame_ % CounterFrames < CounterFrames / 2;
        if (showsBonus && town.playTown == EventMapData.PLAY_TOWN_FANTASY)
        {
            DrawCounter(g, "討伐数", beatenText_.Of(netAddBonusCount_), beatenBonusText_.Of(netAddBonusPoint_), AppData.DEF_COLOR_BLACK);
            return;
        }
        if (showsBonus && town.playTown == EventMapData.PLAY_TOWN_PRIMITIVE)
        {
            DrawCounter(g, "捕獲数", beatenText_.Of(netAddBonusCount_), caughtBonusText_.Of(netAddBonusPoint_), AppData.DEF_COLOR_BLACK);
            return;
        }
        int calls = apdat_.GetNetTicket() / Math.Max(1, SummonCost);
        DrawCounter(g, "出現中", visitorText_.Of(VisitorCount), callsText_.Of(calls), calls >= 1 ? AppData.DEF_COLOR_BLACK : AppData.DEF_COLOR_RED);
    }

    static void DrawCounter(Graphics g, string label, string count, string text, int color)
    {
        g.PushFont(11);
        g.DrawFitted(label, 3, 54, 46, AppData.ColorBlack);
        g.DrawFitted(count, 82, 54, -32, AppData.ColorBlack, Graphics.ANCHOR_RIGHT);
        g.PopFont();
        g.PushFont(8);
        TextLayout.Draw(g, text, 2, 61, 80, 12, color, 0, Middle, false);
        g.PopFont();
    }
}
