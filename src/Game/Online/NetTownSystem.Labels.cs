namespace Town;

// On the map: whose area is whose.
public partial class NetTownSystem
{
    const int CellMark = 0, ChosenMark = 9, TakenMark = 10;
    const int AreaBadge = 111, LabelPlate = 155, AreaLine = 162, OwnLine = 200;

    // How far beyond the view something may stand and still reach into it.
    const int CellWidth = 60, CellHeight = 29, LineWidth = 48, LineHeight = 36;

    const int LabelWidth = 80, LabelHeight = 50;
    const int Centre = Graphics.ANCHOR_CENTER;

    static readonly KeptText[] areaTexts_ = [.. Enumerable.Range(0, 9).Select(static _ => new KeptText(static area => Language.LT("<0>区画", area)!))];

    public void DrawDynamic(Graphics g)
    {
        if (splitRect is not { } areas || apdat_.frmGame_ is not { } form)
            return;
        for (int area = 0; area < areas.Length; area++)
            DrawArea(g, form, area);
        g.SetColor(AppData.ColorBlack);
        int own = GameNetwork.eventData?.personArea ?? NoArea;
        for (int area = 0; area < areas.Length; area++)
            if (area != own)
                DrawLine(g, area, AreaLine, own: false);
        if (own >= 0 && own < areas.Length)
            DrawLine(g, own, OwnLine, own: true);
    }

    void DrawArea(Graphics g, TownView form, int area)
    {
        var map = GameNetwork.evMapData;
        int index = FindPlayer(map, area);
        if (mode == MODE_AREA_SELECT)
            MarkCells(g, form, area, index >= 0);
        else if (area == GameNetwork.eventData?.personArea)
            return;

        var rect = splitRect![area];
        var (x, y) = CellOnView(form, rect.x + rect.width / 2, rect.y + rect.height / 2);
        if (x < -LabelWidth || y < -LabelHeight || x > form.GetGameWidth() + LabelWidth || y > form.GetGameHeight() + 2 * LabelHeight)
            return;
        bool isDeserted = map?.deletedFriendsAreas.Contains(area) == true;
        if (!isDeserted)
        {
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, AreaBadge, 2, -1, -1);
            Write(g, areaTexts_[area].Of(area + 1), x + 10, y - 6, 38, AppData.ColorBlack);
        }
        if (index >= 0)
            DrawPlayer(g, map!.member[index].user!, index, x, y);
        else if (!isDeserted)
            DrawFreeArea(g, map, x, y);
    }

    static int FindPlayer(GameNetwork.evMapData_t? map, int area)
    {
        for (int i = 0; i < map?.member.Count; i++)
            if (map.member[i] is { user: not null } member && member.personArea == area)
                return i;
        return -1;
    }

    /// <summary>Where a cell is seen, in map pixels from the corner of the view.</summary>
    static (int X, int Y) CellOnView(TownView form, int xi, int yi) =>
        (xi * Map.stepX - yi * Map.stepZ - form.camX_, (xi * Map.stepX + yi * Map.stepZ) / 2 - form.camY_);

    static bool IsSeen(TownView form, int x, int y, int width, int height) =>
        x >= -width && y >= -height && x <= form.GetGameWidth() + width && y <= form.GetGameHeight() + height;

    void MarkCells(Graphics g, TownView form, int area, bool isTaken)
    {
        if (area != selectPersonArea_ && !isTaken)
            return;
        var rect = splitRect![area];
        for (int yi = rect.y; yi < rect.y + rect.height; yi++)
            for (int xi = rect.x; xi < rect.x + rect.width; xi++)
            {
                var (x, y) = CellOnView(form, xi, yi);
                if (IsSeen(form, x, y, CellWidth, CellHeight))
                    apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, CellMark, isTaken ? TakenMark : ChosenMark, -1, -1);
            }
    }

    void DrawFreeArea(Graphics g, GameNetwork.evMapData_t? map, int x, int y)
    {
        if (mode == MODE_AREA_SELECT)
        {
            Write(g, "参加できます", x + 10, y + 7, 56, AppData.ColorBlack);
            return;
        }
        if (map is { helpTarget: HostSettings.Everybody } && GameNetwork.eventSchedleData.endDate - apdat_.GetTime() > Define.NET_TOWN_RECRUIT_LIMIT_TIME)
            DrawRecruiting(g, map, x, y);
        Write(g, "空き", x + 10, y + 7, 56, AppData.ColorBlack);
    }

    static void DrawRecruiting(Graphics g, GameNetwork.evMapData_t map, int x, int y)
    {
        apdat_.DrawSeb(g, x, y - 10, AppData.RSRES_GAME, LabelPlate, 0, -1, -1);
        if (map.recruitAmount < 1)
        {
            Write(g, "募集する", x, y - 48, LabelWidth - 8, AppData.ColorBlack);
            apdat_.DrawItemAmount(g, ItemData.MONEY_ITEM_ID, Define.NET_TOWN_RECRUIT_COST, x, y - 42, Centre, AppData.RESCOM_SEB_NUM_BLUE, false);
            AddLabelTouch(g, x, y, GameView.VALUE_NET_TOWN_RECRUIT_SEND);
            return;
        }
        Write(g, "募集告知中", x, y - 48, LabelWidth - 8, AppData.ColorBlack);
        string? recruiter = map.member.FirstOrDefault(member => member.friendId == map.recruitid)?.user?.name_;
        Write(g, recruiter ?? (NumberTexts.Of(map.recruitid) == VeltaBase.GetInstance().GetFriendId() ? "あなた" : ""), x, y - 30, LabelWidth - 8, AppData.ColorBlack);
    }

    void DrawPlayer(Graphics g, Friend player, int index, int x, int y)
    {
        const int Standing = 1;

        g.PushImageClip(x - 30, y - 12, 20, 24);
        apdat_.DrawHuman(g, x - 20, y + 16, Standing, frame_, player.learderId_, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
        g.PopImageClip();
        Write(g, player.name_ ?? "", x + 10, y + 7, 38, AppData.ColorBlack);
        if (mode != MODE_NORMAL)
            return;
        apdat_.DrawSeb(g, x, y - 10, AppData.RSRES_GAME, LabelPlate, 0, -1, -1);
        bool isPasser = apdat_.DrawGoldPasser(g, player, x - 28, y - 50, 100);
        Write(g, "ﾌﾚﾝﾄﾞ", isPasser ? x + 14 : x, y - 48, isPasser ? 44 : LabelWidth - 8, AppData.ColorBlack);
        apdat_.DrawDegreeRank(g, x - 32, y - 18, player.degreeRank_);
        Write(g, MyFriend.GetInstance().IsFriend(player.friendId_ ?? "") ? "ﾒｰﾙする" : "申請する", x, y - 30, LabelWidth - 8, AppData.ColorBlack);
        AddLabelTouch(g, x, y, GameView.VALUE_NET_TOWN_USER + index);
    }

    /// <summary>Around a point: <paramref name="middle"/> is the middle of the line.</summary>
    static void Write(Graphics g, string text, int x, int middle, int width, int color) => g.DrawFitted(text, x - width / 2, middle, width, color, Centre);

    static void AddLabelTouch(Graphics g, int x, int y, int value)
    {
        float zoom = view_.GetScaleRatio() * (apdat_.frmGame_?.scale_ ?? 100) / 10000f;
        GameView.AddTouchDelay(g, GameView.ID_BUTTON, (int)((x - LabelWidth / 2) * zoom), (int)((y - LabelHeight) * zoom), LabelWidth, LabelHeight, value, null);
    }

    /// <summary>
    /// The outline of an area. Each draws its upper and left side, and the other two only where no neighbour does: at the border of the map, and
    /// about the own area, whose line lies on top.
    /// </summary>
    void DrawLine(Graphics g, int area, int sprite, bool own)
    {
        var rect = splitRect![area];
        int right = rect.x + rect.width, bottom = rect.y + rect.height;
        int width = Map.width, height = Map.height;
        bool hasRight = own || right >= width, hasBottom = own || bottom >= height;
        var form = apdat_.frmGame_!;
        for (int yi = rect.y; yi < bottom; yi++)
        {
            if (yi > rect.y)
                DrawPiece(rect.x, yi, yi >= height ? 1 : 0);
            if (hasRight)
                DrawPiece(right, yi, yi >= height ? 1 : 0);
        }
        for (int xi = rect.x; xi < right; xi++)
        {
            if (xi > rect.x)
                DrawPiece(xi, rect.y, xi < width ? 1 : 0);
            if (hasBottom)
                DrawPiece(xi, bottom, xi < width ? 1 : 0);
        }
        DrawPiece(rect.x, rect.y, 2);
        DrawPiece(right, bottom, 3);

        void DrawPiece(int xi, int yi, int frame)
        {
            var (x, y) = CellOnView(form, xi, yi);
            if (IsSeen(form, x, y, LineWidth, LineHeight))
                apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, sprite, frame, -1, -1);
        }
    }
}
