namespace Town;

/// <summary>The main menu: a button for each of the game's lists and screens. What has no window isn't offered.</summary>
[WindowKindOf(SubForm.TYPE_MENU)]
public sealed class MainMenuWindow : WindowKind
{
    const int Columns = 2;
    const int ButtonWidth = 94;
    const int ButtonHeight = 28;
    const int ButtonSpace = 4;
    const int ListX = 24;
    const int ListY = 82;

    const int ButtonSeb = 147;
    const int PointPlateSeb = 225;

    /// <summary>Shorter texts only fill the column of a rank without an event.</summary>
    const int ShortestBonusText = 3;

    readonly record struct Row(int Menu, string Name, int Window, bool IsNew, bool IsEnabled);

    readonly List<Row> rows_ = [];
    NewsBanner? banner_;
    int frame_;

    /// <summary>The cursor shows while the player chooses with the keys.</summary>
    bool showsCursor_;

    public override void Init()
    {
        frame_ = 0;
        showsCursor_ = false;
        banner_ = new(70);
        SetMenuList();
        int room = Form.GetMaxListHeight(), lines = (rows_.Count + Columns - 1) / Columns;
        bool scrolls = lines * (ButtonHeight + ButtonSpace) > room;
        Form.scrollList_ = new ScrollList(Columns, (room / ButtonHeight) + 1, rows_.Count, rows_.Count, ButtonHeight, ButtonSpace, GameView.VALUE_SELECT, ButtonSpace, scrolls)
            .SetElementSize(ButtonWidth, ButtonHeight)
            .SetListAreaHeightMax(room);
        Form.ScrollListElementRender = DrawMenuListBox;
    }

    void SetMenuList()
    {
        rows_.Clear();
        for (int menu = 0; menu <= SubForm.MAIN_MENU_EXIT; menu++)
        {
            object[] state = SubForm.NEW_MENU_STATES[menu];
            int window = (int)state[1];
            if (IsFriendScreen(window) ? !VeltaBase.OfflineMode : WindowKinds.Exists(window))
                rows_.Add(new(menu, (string)state[0], window, (int)state[2] == 0 && IsNew(menu), IsEnabled(menu)));
        }
    }

    /// <summary>Friends and letters have a screen of their own, which lives on the server.</summary>
    static bool IsFriendScreen(int window) => window is SubForm.MENU_TYPE_FRIEND or SubForm.MENU_TYPE_MAIL;

    bool IsNew(int menu) => menu switch
    {
        SubForm.MAIN_MENU_EXPART => Array.Exists(Data.combinationData, corner => corner is { new_: true }),
        SubForm.MAIN_MENU_MAIL => Game.mailAlertCount_ > 0,
        SubForm.MAIN_MENU_FRIEND => MyFriend.GetInstance().HasNews,
        _ => Game.IsMenuNewState(menu),
    };

    bool IsEnabled(int menu) => GameForm.IsNetMode()
        ? menu is not (SubForm.MAIN_MENU_RANK_EVENT or SubForm.MAIN_MENU_WEEK_RANKING or SubForm.MAIN_MENU_BINGO or SubForm.MAIN_MENU_NOTICE or SubForm.MAIN_MENU_HERO_CHANGE)
        : menu != SubForm.MAIN_MENU_RANK_EVENT || HasRankEvent(Game.GetSaveI(AppData.SAVEI_TOWN_RANK));

    static bool HasRankEvent(int rank) =>
        Array.Exists(Data.townRankData, row => row != null && row.id >= rank && row.rankBonusText is { Length: >= ShortestBonusText });

    public override void Update()
    {
        banner_?.Update();
        frame_ = (frame_ + 1) % int.MaxValue;
        if (GameForm.IsNetMode())
            Form.SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
        if (Form.scrollList_ is { } list && list.Update(true) != 0)
        {
            Form.select_ = list.GetCursorIndex();
            showsCursor_ = true;
        }

        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Choose(Form.select_);
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1))
            OpenPage(SubForm.MAIN_MENU_VELTA_APP, Config.PAGE_DESKTOP_STORE);
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
            OpenPage(SubForm.MAIN_MENU_VELTA_INFO, Config.URL_SITE);
        else if (Game.IsPushSoftLabel(AppData.SOFT_SAVE))
            Game.Push(new SubForm(SubForm.TYPE_SAVE));
    }

    void Choose(int index)
    {
        if ((uint)index < (uint)rows_.Count && rows_[index] is { IsEnabled: true } row)
        {
            Game.SetMenuNewState(row.Menu, false);
            Game.Push(row.Window switch
            {
                SubForm.MENU_TYPE_FRIEND => new FriendForm(FriendForm.TYPE_FRIEND_LIST),
                SubForm.MENU_TYPE_MAIL => new FriendForm(FriendForm.TYPE_FRIEND_MESSAGE_LIST),
                SubForm.TYPE_JOB_BINGO => SubForm.MakeJobBingo(null),
                SubForm.TYPE_WEEK_FRIEND_RANKING => SubForm.MakeWeekFriendRanking(0, GameNetwork.GetWeekNumber()),
                SubForm.TYPE_BULLETIN_BOARD => SubForm.MakeBulletinBoard(GameNetwork.eventSchedleData.dataId ?? -1, false),
                _ => new SubForm(row.Window),
            });
        }
        SetMenuList();
    }

    /// <summary>Leaves for the player's browser, with the town saved.</summary>
    void OpenPage(int menu, string? address)
    {
        if (string.IsNullOrEmpty(address))
            return;
        Game.SetMenuNewState(menu, false);
        Game.SetSysSaveI(AppData.SYSSAVEI_VELTA_CLUB_DISP, Game.GetSysSaveI(AppData.SYSSAVEI_VELTA_CLUB_DISP) + 1);
        if (SavedGame.TrySave(Game) is { } failure)
            Form.Push(failure);
        else if (!Canvas.OpenBrowser(address))
            Form.Push(Language.LT("通信に失敗しました"));
        SetMenuList();
    }

    public override void Draw(Graphics g)
    {
        Form.DrawWindow(g, Language.LT("メニュー"), 0, 0);
        Form.DrawStatusBar(g);
        int right = View.GetGameWidth();
        g.PushOrigin(0, g.GetOriginY(), false);
        Game.DrawSeb(g, right - 86, 53, AppData.RSRES_COM, PointPlateSeb, 0, -1, -1);
        Game.DrawNumImage(g, Game.GetVeltaPoint(), AppData.RESCOM_SEB_NUM_BLUE, right - 6, 59, Graphics.ANCHOR_RIGHT, false, 100);
        g.PopOrigin();
        Form.DrawScrollList(g, ListX, ListY, false);
        banner_?.Draw(g);
    }

    void DrawMenuListBox(Graphics g, int index, int x, int y)
    {
        if ((uint)index >= (uint)rows_.Count)
            return;
        var row = rows_[index];
        if (!row.IsEnabled)
            g.SetRenderMode(Graphics.OP_REPL, 128, 128);
        Game.resCom_?.DrawSebEx(g, x, y + 4, ButtonSeb, 0);
        g.SetRenderMode();
        g.SetColor(row.IsEnabled ? AppData.ColorWhite : AppData.ColorLightGray);
        bool isLong = g.StringWidth(row.Name) > ButtonWidth - 6;
        if (isLong)
            g.PushFont(9);
        g.DrawStringBoldFast(row.Name, x + (ButtonWidth / 2), y + 16, AppData.ColorBlack, Middle);
        if (isLong)
            g.PopFont();
        if (row is { IsEnabled: true, IsNew: true })
            Game.DrawSeb(g, x, y + 1, AppData.RSRES_COM, NewMark, frame_, -1, -1);
        if (showsCursor_ && index == Form.select_)
            Form.DrawCursorRect(g, x, y + 4, ButtonWidth, ButtonHeight - ButtonSpace);
    }
}
