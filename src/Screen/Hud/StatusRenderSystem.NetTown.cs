namespace Town;

// The bar of a net town tells how long its event goes on. At home, calls from there hang at the left edge.
public sealed partial class StatusRenderSystem
{
    const int CallSign = 214;
    const int Day = 86400, Hour = 3600, Minute = 60;
    const int LastMinuteBlink = 30;
    const int CallWidth = 50, CallHeight = 46;

    /// <summary>What follows an exchange with the server, on the UI thread.</summary>
    volatile Action? next_;

    SubForm? dialog_;

    static bool IsCalledForHelp => apdat_.challengeEventId_ == -1 && GameNetwork.recruitData != null && apdat_.EnableNetTown();
    static bool HasTicketsWaiting => apdat_.challengeEventId_ != -1 && apdat_.stackSupplyTicket_ > 0;

    /// <summary>A sign hangs below the buttons of the upper left corner.</summary>
    internal static bool ShowsCall => !VeltaBase.OfflineMode && (IsCalledForHelp || HasTicketsWaiting);

    void DrawEventTime(Graphics g, ResourceManager digits, int x, int y)
    {
        if (GameNetwork.eventSchedleData is not { eventId: not 0 } schedule)
            return;
        long rest = Math.Max(0, schedule.endDate - apdat_.GetTime());
        DrawNumber(g, digits, rest / Day, x + 86, y + 4);
        DrawNumber(g, digits, rest % Day / Hour, x + 110, y + 4);
        if (rest >= Minute)
            DrawNumber(g, digits, rest % Hour / Minute, x + 135, y + 4);
        else if (blinkWait_ % LastMinuteBlink < LastMinuteBlink / 2)
            DrawNumber(g, digits, 1, x + 135, y + 4);
        g.PushFont(UnitFont);
        g.DrawString("日", x + 85, y + 6, Graphics.ANCHOR_LEFT, AppData.DEF_COLOR_BLACK);
        g.DrawString("時", x + 109, y + 6, Graphics.ANCHOR_LEFT, AppData.DEF_COLOR_BLACK);
        g.DrawString("分", x + 134, y + 6, Graphics.ANCHOR_LEFT, AppData.DEF_COLOR_BLACK);
        g.PopFont();
    }

    void DrawCalls(Graphics g, int y)
    {
        if (!ShowsCall || apdat_.CurrentGameForm()?.state_ != GameForm.STATE_MAIN)
            return;
        if (IsCalledForHelp)
            DrawNetTownRecruit(g, 0, y, frame_);
        else
            DrawSupplyTicket(g, 0, y);
    }

    /// <summary>Another player looks for helpers.</summary>
    static void DrawNetTownRecruit(Graphics g, int x, int y, int frame)
    {
        const int Standing = 1;

        apdat_.resGame_?.DrawSeb(g, x, y, CallSign, 0);
        g.PushImageClip(x, y, CallWidth, CallHeight);
        g.PushFont(9);
        TextLayout.Draw(g, AppData.LT("求む!<br>参加者"), x + 8, y + 5, 40, 20, AppData.ColorBlack, 0, Graphics.ANCHOR_LEFT, false);
        g.PopFont();
        apdat_.DrawHuman(g, x + 9, y + 50, Standing, frame, GameNetwork.recruitData!.learderId, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, true);
        g.PopImageClip();
        AddCall(g, x, y, GameView.VALUE_NET_TOWN_RECRUIT);
    }

    /// <summary>Fellow players have sent tickets.</summary>
    static void DrawSupplyTicket(Graphics g, int x, int y)
    {
        apdat_.resGame_?.DrawSeb(g, x, y, CallSign, 0);
        g.PushFont(8);
        TextLayout.Draw(g, AppData.LT("となり町<br>に行こう"), x + 2, y + 8, 40, 18, AppData.ColorBlack, 0, Graphics.ANCHOR_CENTER, false);
        apdat_.resCom_?.DrawSeb(g, x - 5, y + 28, AppData.RESCOM_SEB_NET_TICKET_ICON, 1);
        apdat_.resCom_?.DrawNum(g, apdat_.stackSupplyTicket_, x + 22, y + 34, DigitsM, Graphics.ANCHOR_CENTER);
        g.DrawString("GET", x + 28, y + 36, Graphics.ANCHOR_LEFT, AppData.ColorBlack);
        g.PopFont();
        AddCall(g, x, y, GameView.VALUE_SUPPLY_TICKET_BUTTON);
    }

    static void AddCall(Graphics g, int x, int y, int value) =>
        GameView.AddTouch(g, GameView.ID_BUTTON, x, y, CallWidth, CallWidth, value, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY).Margin(2, 2, 2, 2));

    /// <returns>True when an answer has come, of the player or of the server.</returns>
    bool TakeAnswer()
    {
        if (Interlocked.Exchange(ref next_, null) is { } next)
        {
            next();
            return true;
        }
        if (dialog_ is not { } question)
            return false;
        dialog_ = null;
        if (question.result_ == SubForm.ButtonResultYes)
            GoToHelp();
        else if (question.result_ == SubForm.ButtonResultNo)
            GameNetwork.recruitData = null;
        return true;
    }

    void Connect(Func<Action?> exchange)
    {
        next_ = TellFailure;
        apdat_.Push(ConnectForm.MakeConnectForm(() => next_ = exchange(), 0, ConnectForm.DISP_TYPE_LOAD, true));
    }

    /// <summary>The event may be over: then the call is, too.</summary>
    void CheckCall() => Connect(() =>
    {
        if (VeltaService.GetInstance().CheckVersionUp(false))
            return static () => apdat_.Push(SubForm.MakeAppliVersionUp());
        if (GameNetwork.GetInstance().GetEventScheduleData() == 1 && GameNetwork.recruitData is { } call)
            return () => AskToHelp(call);
        GameNetwork.recruitData = null;
        return null;
    });

    void AskToHelp(GameNetwork.recruit_t call) => apdat_.Push(dialog_ = SubForm.MakeDialog(
        Language.LT("<0>さんがとなり町の<br>参加者を募集しています。<br><si=8>※行き違いで満員の場合があります※</si>", call.friendName)!,
        "見送る\t参加する", 0, "メッセージ", 12, false));

    void GoToHelp()
    {
        apdat_.ExecEvent(AppData.EVENT_NET_TOWN_FIRST_EVENT_START);
        apdat_.netTownRanking_ = 0;
        Connect(() =>
        {
            if (GameNetwork.recruitData is not { } call)
                return TellFailure;
            GameNetwork.evMapData = null;
            GameNetwork.GetInstance().GetMapInfo(call.mapId);
            if (GameNetwork.evMapData is not { maximum: > 0 })
                return TellFailure;
            return static () =>
            {
                GameForm.transNetTown_ = GameForm.TRANS_NET_HELPER;
                apdat_.SwitchToNetGame();
            };
        });
    }

    static void TellFailure() => Tell(AppData.LT("通信に失敗しました"));

    static void Tell(string text) => apdat_.Push(SubForm.MakeDialog(text, "了解", 0, "メッセージ", 12, false));
}
