namespace Town;

/// <summary>From the home town: the player takes part in no event town yet.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_FIRST_SELECT)]
public sealed class FirstEntryWindow : EntryWindow
{
    const int FirstLookEvent = 55, NoTicketEvent = 109, NextEventTalk = 97;

    public override void Init()
    {
        if (!Game.IsFirstExecEvent(FirstLookEvent) && Game.GetNetTicket() == 0)
            Game.ExecEvent(NoTicketEvent);
        if (!Game.IsFirstExecEvent(AppData.EVENT_NET_TOWN_CHANGE_END))
            Game.ExecEvent(NextEventTalk);
        if (LastEvent.Close(Game))
        {
            NetTownSystem.NetStartInit(-1);
            Game.endTalkFlag_ = false;
        }
        TitleCheck.Run(Game);
        Game.ExecEvent(AppData.EVENT_NET_TOWN_FIRST_EVENT_START);
        Game.netTownRanking_ = 0;
        Game.FirstExecuteEvent(FirstLookEvent, false, -1, -1);
        Begin(ChoiceView);
        Game.AsyncSaveGame();
    }

    protected override void Choose(int view) => Show(view);

    protected override void HostAlone()
    {
        int difficulty = Game.createMapDifficult_;
        Ask(() =>
        {
            var network = GameNetwork.GetInstance();
            if (network.AddEventData(-1, 0, 1, 0, difficulty, 0) != 1)
                return Fail;
            network.GetEventData();
            return () =>
            {
                if (GameNetwork.eventSchedleData.eventId is not 0 and var id)
                    NetTownSystem.NetStartInit(id);
                SavedGame.KeepSystem(Game);
                Enter(GameForm.TRANS_NET_SELF);
            };
        }, Fail);
    }

    void Fail() => Replace("更新に失敗しました。前の画面からやり直してください");

    protected override void HostTeam() => Enter(GameForm.TRANS_NET_RECRUIT, NewTown);

    protected override void Join(GameNetwork.evMapData_t town) => Enter(GameForm.TRANS_NET_HELPER, town);

    /// <summary>The play screen goes on from here once it shows the net town. The home town waits in its save: without one nobody leaves.</summary>
    void Enter(int way, GameNetwork.evMapData_t? town = null)
    {
        if (SavedGame.TrySave(Game) is { } failure)
        {
            Replace(failure);
            return;
        }
        if (town != null)
            GameNetwork.GetInstance().SetMapStructData(town);
        GameForm.transNetTown_ = way;
        Game.SwitchToNetGame();
        Form.Pop();
    }

    protected override void Refuse(string? reason)
    {
        if (reason != null)
            Replace(reason);
        else
            Form.Pop();
    }
}
